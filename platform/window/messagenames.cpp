#include "platform/system/NamedFile.h"
#include "platform/window/queue.h"

#include <fcntl.h>
#include <strings.h>
#include <sys/stat.h>
#include <unistd.h>

#include <fstream>
#include <string>

namespace {
constexpr UINT firstNumber = 0xC000, lastNumber = 0xFFFF;
}

// The user's programs share one list of names: a name's line tells its number.
UINT RegisterWindowMessage(const char* name) {
    const std::string text(name ? name : "");
    if (text.empty() || text.find('\n') != std::string::npos || UserRuntimeFolder().empty()) return 0;
    const std::string path = UserRuntimeFolder() + "/message-names";
    const int file = open(path.c_str(), O_WRONLY | O_APPEND | O_CREAT | O_CLOEXEC, S_IRUSR | S_IWUSR);
    if (file < 0) return 0;
    LockPart(file, 0, F_WRLCK, true);

    UINT number = firstNumber;
    std::ifstream list(path);
    std::string known;
    while (std::getline(list, known) && strcasecmp(known.c_str(), text.c_str()) != 0) ++number;
    const std::string line = text + "\n";
    const bool isNew = !list;
    if (number > lastNumber || (isNew && write(file, line.data(), line.size()) != static_cast<ssize_t>(line.size()))) number = 0;
    close(file);
    return number;
}
