/*
 * Finds the folders of the program and its user, and does the file work that other code needs
 * there. GetFolderToWrite joins most of it: it makes folders, checks whose they are, and falls
 * back to the user's data folder. Failures come back as results, since the file system calls get
 * an error code and don't throw for disk errors.
 */
#include "common/paths.h"

#include "platform/system/localtime.h"
#include "platform/system/paths.h"

#include <sys/stat.h>
#include <unistd.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>

namespace fs = std::filesystem;

CString GetModuleFilePath() {
    // The function's own address tells which loaded module this code is part of.
    return ModuleFile(reinterpret_cast<const void*>(&GetModuleFilePath));
}

CString GetModuleFolder() {
    return FolderOf(GetModuleFilePath());
}

CString GetProgramFolder() {
    return GetPathDir(ProgramFile());
}

std::string GetUserDataFolder() {
    const char* data = std::getenv("XDG_DATA_HOME");
    // A relative XDG_DATA_HOME is ignored, as that standard demands.
    if (data && *data == '/') return std::string(data) + "/pelta";
    const char* home = std::getenv("HOME");
    return std::string(home ? home : "") + "/.local/share/pelta";
}

namespace {

bool IsOwn(const CString& folder) {
    struct stat status;
    return stat(DiskPath(folder.Text()).c_str(), &status) == 0 && status.st_uid == geteuid();
}

}  // namespace

CString GetFolderToWrite(const char* name, const CString& installation) {
    const CString folder = installation + "/" + name;
    // The order counts: an installation folder that is still missing is made first and then
    // belongs to this user. Being able to write there isn't enough; another owner's installation
    // leads to the user's own folder.
    if (CreateDirectoryTree(installation) && IsOwn(installation) && CreateDirectoryTree(folder) &&
        access(DiskPath(folder.Text()).c_str(), W_OK) == 0)
        return folder;
    const CString own = PathText(GetUserDataFolder()) + "/" + name;
    CreateDirectoryTree(own);
    return own;
}

CString GetPathDir(const char* path) {
    const CString text = path;
    // Either slash counts, the last one decides. "/opt/pelta/a.ini" has it at 10, so 11 characters
    // stay; without a slash -1 + 1 leaves an empty text.
    return text.Left(std::max(text.ReverseFind('/'), text.ReverseFind('\\')) + 1);
}

int IsDirectory(const char* path) {
    std::error_code error;
    return fs::is_directory(DiskPath(path), error);
}

int GetPathType(const char* path) {
    if (IsDirectory(path)) return -1;
    std::error_code error;
    return fs::exists(DiskPath(path), error);
}

int CreateDirectoryTree(const char* path) {
    std::error_code error;
    fs::create_directories(DiskPath(path), error);
    // create_directories also returns false for a folder that was there before, so the folder
    // itself is asked for. An empty path counts as made.
    return *path == '\0' || IsDirectory(path);
}

int CopyFileBlocks(const char* source, const char* destination, int deleteSource) {
    const fs::path from = DiskPath(source);
    const fs::path to = DiskPath(destination);
    std::error_code error;
    if (!fs::copy_file(from, to, fs::copy_options::overwrite_existing, error)) return FALSE;
    // Only reached after a complete copy. The result speaks of the copy alone, not of this
    // removal.
    if (deleteSource) fs::remove(from, error);
    return TRUE;
}

CString GetTodayText() {
    const SYSTEMTIME now = GetLocalTime();
    return CString::Formatted("%04d%02d%02d", now.wYear, now.wMonth, now.wDay);
}
