#include "uibase/common/UserKey.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>
#include <cstdlib>
#include <filesystem>
#include <random>

namespace {

constexpr std::size_t keyLength = 130;

std::filesystem::path KeyFile() {
    const char* data = std::getenv("XDG_DATA_HOME");
    if (data && *data == '/') return std::filesystem::path(data) / "pelta" / "key";
    const char* home = std::getenv("HOME");
    return std::filesystem::path(home ? home : "/") / ".local/share/pelta/key";
}

std::string ReadKey(const std::filesystem::path& file) {
    std::string key(keyLength, '\0');
    const int handle = open(file.c_str(), O_RDONLY | O_CLOEXEC);
    if (handle < 0) return {};
    const ssize_t length = read(handle, key.data(), key.size());
    close(handle);
    return length == static_cast<ssize_t>(keyLength) ? key : std::string();
}

std::string MakeKey() {
    std::random_device random;
    std::uniform_int_distribution<int> letter('A', 'Z');
    std::string key(keyLength, '\0');
    for (char& character : key) character = static_cast<char>(letter(random));
    return key;
}

// The file appears whole or not at all; when two programs make one at once, the first stands.
void StoreKey(const std::filesystem::path& file, const std::string& key) {
    std::error_code ignored;
    std::filesystem::create_directories(file.parent_path(), ignored);
    std::string draft = file.string() + ".XXXXXX";
    const int handle = mkstemp(draft.data());  // readable by the user alone
    if (handle < 0) return;
    const bool written = write(handle, key.data(), key.size()) == static_cast<ssize_t>(key.size());
    close(handle);
    if (written) std::filesystem::create_hard_link(draft, file, ignored);
    unlink(draft.c_str());
}

}  // namespace

const std::string& UserKey() {
    static const std::string key = [] {
        const std::filesystem::path file = KeyFile();
        std::string found = ReadKey(file);
        if (!found.empty()) return found;
        const std::string made = MakeKey();
        StoreKey(file, made);
        found = ReadKey(file);
        return found.empty() ? made : found;
    }();
    return key;
}
