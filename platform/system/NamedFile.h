#pragma once

#include <string>

// A file of the user's own for what their programs share by name (private to the layer). It is there as long as a program holds
// it; what a crashed program left behind counts as gone.
class NamedFile {
public:
    enum class Open { Join, JoinOrCreate };

    NamedFile() = default;
    NamedFile(const std::string& kind, const std::string& name, Open how = Open::JoinOrCreate);
    ~NamedFile();
    NamedFile(NamedFile&& other) noexcept;
    NamedFile& operator=(NamedFile&& other) noexcept;

    bool IsOpen() const { return m_handle >= 0; }
    bool AlreadyExisted() const { return m_existed; }
    int Handle() const { return m_handle; }

private:
    std::string m_path;
    int m_handle = -1;
    bool m_existed = false;
};

// Only this user can enter it; emptied when they log out.
const std::string& UserRuntimeFolder();
