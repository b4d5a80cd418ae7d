#include "platform/system/wholefile.h"

#include <fcntl.h>
#include <stdlib.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cstdio>

namespace {

bool MoveIntoPlace(int file, const std::string& draft, const std::string& path, std::string_view text, mode_t mode) {
    if (file < 0) return false;
    bool isWritten = fchmod(file, mode) == 0;
    for (std::size_t done = 0; isWritten && done < text.size();) {
        const ssize_t count = write(file, text.data() + done, text.size() - done);
        isWritten = count > 0;
        if (isWritten) done += static_cast<std::size_t>(count);
    }
    isWritten = isWritten && fdatasync(file) == 0;
    isWritten = close(file) == 0 && isWritten && rename(draft.c_str(), path.c_str()) == 0;
    if (!isWritten) unlink(draft.c_str());
    return isWritten;
}

}  // namespace

bool ReplaceFile(const std::string& path, std::string_view text) {
    std::string draft = path + ".XXXXXX";
    const int file = mkostemp(draft.data(), O_CLOEXEC);
    return MoveIntoPlace(file, draft, path, text, S_IRUSR | S_IWUSR);
}

bool ReplaceFileInTurn(const std::string& path, std::string_view text, mode_t mode) {
    const std::string draft = path + ".new";
    unlink(draft.c_str());
    const int file = open(draft.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, S_IRUSR | S_IWUSR);
    return MoveIntoPlace(file, draft, path, text, mode);
}
