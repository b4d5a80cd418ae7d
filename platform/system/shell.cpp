#include "platform/system/shell.h"

#include "platform/system/ChildProcess.h"
#include "platform/system/paths.h"
#include "platform/system/profile.h"
#include "platform/text/codepage.h"

#include <strings.h>

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <memory>
#include <sstream>

namespace {

BOOL OpenByDesktop(std::string target) {
    return ChildProcess().StartInstalled("xdg-open", {std::move(target)});
}

// The first line of what a command of the system says.
std::string AnswerOf(const std::string& command) {
    const std::unique_ptr<FILE, int (*)(FILE*)> answer(popen((command + " 2>/dev/null").c_str(), "r"), pclose);
    char line[1000];
    if (!answer || !fgets(line, sizeof line, answer.get())) return "";
    const std::string text = line;
    return text.substr(0, text.find('\n'));
}

std::vector<std::string> Folders(const char* variable, const std::string& usual) {
    const char* set = std::getenv(variable);
    std::vector<std::string> folders;
    std::stringstream all(set && *set ? set : usual);
    for (std::string folder; std::getline(all, folder, ':');) folders.push_back(folder);
    return folders;
}

std::vector<std::string> DataFolders() {
    const char* home = std::getenv("HOME");
    std::vector<std::string> folders = Folders("XDG_DATA_HOME", std::string(home ? home : "") + "/.local/share");
    std::ranges::move(Folders("XDG_DATA_DIRS", "/usr/local/share:/usr/share"), std::back_inserter(folders));
    return folders;
}

std::string FindCommand(const std::string& name) {
    if (name.find('/') != std::string::npos) return name;
    for (const std::string& folder : Folders("PATH", "/usr/bin"))
        if (const std::string file = folder + "/" + name; std::filesystem::is_regular_file(file)) return file;
    return "";
}

}  // namespace

BOOL OpenWebPage(const char* address) {
    const CString page(address);
    if (page.Find("://") < 0) return !page.IsEmpty() && page[0] != '-' && OpenByDesktop(Utf8FromCp949("http://" + page.Text()));
    const bool isWeb = strncasecmp(page, "http://", 7) == 0 || strncasecmp(page, "https://", 8) == 0;
    return isWeb && OpenByDesktop(Utf8FromCp949(page.Text()));
}

BOOL OpenFile(const char* path) {
    std::error_code error;
    const std::filesystem::path file = std::filesystem::canonical(DiskPath(path), error);
    return !error && OpenByDesktop(file.native());
}

CString ProgramFor(const char* mimeType) {
    const std::string entry = AnswerOf(std::string("xdg-mime query default ") + mimeType);
    if (entry.empty()) return "";
    for (const std::string& folder : DataFolders()) {
        const std::string file = folder + "/applications/" + entry;
        if (!std::filesystem::is_regular_file(file)) continue;
        const CString line = GetPrivateProfileString("Desktop Entry", "Exec", "", PathText(file));
        return PathText(FindCommand(Utf8FromCp949(line.Text().substr(0, line.Text().find(' ')))));
    }
    return "";
}
