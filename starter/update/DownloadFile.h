#pragma once

#include <string>
#include <string_view>

// A file on its way into the installation. Until it is put in place nobody sees it; if it never is, it vanishes.
class DownloadFile {
public:
    explicit DownloadFile(const std::string& folder, const char* kind = "download");
    ~DownloadFile();
    DownloadFile(const DownloadFile&) = delete;
    DownloadFile& operator=(const DownloadFile&) = delete;

    const std::string& Path() const { return m_path; }
    bool Append(std::string_view bytes);
    // Complete and on the disk, it replaces what is there in one step.
    bool PutInPlace(const std::string& target);

    // What starters that were ended have left in the folder.
    static void ClearAway(const std::string& folder);

private:
    std::string m_path;
    int m_file;
};
