#pragma once

#include <cstddef>
#include <string>

// A file of the user's own for what their programs share by name (private to the layer). It is there as long as somebody holds
// it; what a crashed program left behind counts as gone.
class NamedFile {
public:
    enum class Open { Join, JoinOrCreate };

    NamedFile() = default;
    NamedFile(const std::string& kind, const std::string& name, Open how = Open::JoinOrCreate, std::size_t size = 0);
    ~NamedFile();
    NamedFile(NamedFile&& other) noexcept;
    NamedFile& operator=(NamedFile&& other) noexcept;

    void Close();
    bool IsOpen() const { return m_handle >= 0; }
    bool AlreadyExisted() const { return m_existed; }
    int Handle() const { return m_handle; }

private:
    std::string m_path;
    int m_handle = -1;
    bool m_existed = false;
};

// Locks one byte of a file for its holder, F_RDLCK or F_WRLCK, or frees it, F_UNLCK. Part 0 belongs to NamedFile.
bool LockPart(int file, int part, short kind, bool wait);

// Only this user can enter it. Empty: there is no such folder.
const std::string& UserRuntimeFolder();
