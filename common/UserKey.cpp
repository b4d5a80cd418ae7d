#include "common/UserKey.h"

#include "common/paths.h"

#include <unistd.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <random>

namespace {

constexpr std::size_t keyLength = 130;

constexpr std::chrono::hours longestWait{24};  // for whoever takes a key that was left

std::string ReadKey(const std::filesystem::path& file) {
    std::ifstream stream(file, std::ios::binary);
    return {std::istreambuf_iterator<char>(stream), {}};
}

std::string MakeKey() {
    std::random_device random;
    std::uniform_int_distribution<int> letter('A', 'Z');
    std::string key(keyLength, '\0');
    for (char& character : key) character = static_cast<char>(letter(random));
    return key;
}

// The file appears whole or not at all; when two programs make one at once, the first stands.
bool StoreKey(const std::filesystem::path& file, const std::string& key) {
    std::error_code ignored;
    std::filesystem::create_directories(file.parent_path(), ignored);
    std::string draft = file.string() + ".XXXXXX";
    const int handle = mkstemp(draft.data());  // readable by the user alone
    if (handle < 0) return false;
    bool written = write(handle, key.data(), key.size()) == static_cast<ssize_t>(key.size());
    close(handle);
    if (written) {
        std::filesystem::create_hard_link(draft, file, ignored);
        written = !ignored;
    }
    unlink(draft.c_str());
    return written;
}

std::filesystem::path KeysLeft() {
    return std::filesystem::path(GetUserDataFolder()) / "handed-over";
}

void ForgetOldKeys() {
    std::error_code ignored;
    const auto now = std::filesystem::file_time_type::clock::now();
    for (const auto& entry : std::filesystem::directory_iterator(KeysLeft(), ignored)) {
        if (now - entry.last_write_time(ignored) > longestWait) std::filesystem::remove(entry.path(), ignored);
    }
}

}  // namespace

const std::string& UserKey() {
    static const std::string key = [] {
        const std::filesystem::path file = std::filesystem::path(GetUserDataFolder()) / "key";
        std::string found = ReadKey(file);
        if (found.size() == keyLength) return found;
        const std::string made = MakeKey();
        StoreKey(file, made);
        found = ReadKey(file);
        return found.size() == keyLength ? found : made;
    }();
    return key;
}

bool LeaveKey(const std::string& name, const std::string& key) {
    ForgetOldKeys();
    return StoreKey(KeysLeft() / name, key);
}

std::string TakeKey(const std::string& name) {
    const std::string key = ReadKey(KeysLeft() / name);
    std::error_code ignored;
    std::filesystem::remove(KeysLeft() / name, ignored);
    return key;
}
