#include "platform/system/shell.h"

#include "platform/system/ChildProcess.h"
#include "platform/system/paths.h"
#include "platform/text/codepage.h"

#include <strings.h>

#include <filesystem>

namespace {

BOOL OpenByDesktop(std::string target) {
    return ChildProcess().StartInstalled("xdg-open", {std::move(target)});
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
