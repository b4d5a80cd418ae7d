#include "starter/update/DownloadFile.h"

#include <fcntl.h>
#include <signal.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cstdlib>
#include <filesystem>

namespace {

constexpr std::string_view mark = ".unfinished-";  // before the id of the process that writes it

// Programs and libraries are told by their first bytes: neither the protocol nor every archive carries rights.
mode_t ModeOf(int file) {
    char head[4] = {};
    const ssize_t length = pread(file, head, sizeof head, 0);
    const std::string_view start(head, length > 0 ? static_cast<std::size_t>(length) : 0);
    return start.starts_with(
               "\x7F"
               "ELF") ||
                   start.starts_with("#!")
               ? 0755
               : 0644;
}

}  // namespace

DownloadFile::DownloadFile(const std::string& folder, const char* kind)
    : m_path(folder + "/" + kind + std::string(mark) + std::to_string(getpid())) {
    unlink(m_path.c_str());
    m_file = open(m_path.c_str(), O_RDWR | O_CREAT | O_EXCL | O_CLOEXEC, 0600);
}

DownloadFile::~DownloadFile() {
    if (m_file >= 0) close(m_file);
    unlink(m_path.c_str());
}

bool DownloadFile::Append(std::string_view bytes) {
    while (!bytes.empty()) {
        const ssize_t written = write(m_file, bytes.data(), bytes.size());
        if (written <= 0) return false;
        bytes.remove_prefix(static_cast<std::size_t>(written));
    }
    return true;
}

// File systems keep renames in their order: what is written later of this file can't outlive it.
bool DownloadFile::PutInPlace(const std::string& target) {
    return fchmod(m_file, ModeOf(m_file)) == 0 && fsync(m_file) == 0 && rename(m_path.c_str(), target.c_str()) == 0;
}

void DownloadFile::ClearAway(const std::string& folder) {
    std::error_code ignored;
    for (const auto& entry : std::filesystem::directory_iterator(folder, ignored)) {
        const std::string name = entry.path().filename();
        const std::size_t place = name.find(mark);
        if (place == std::string::npos) continue;
        const int writer = std::atoi(name.c_str() + place + mark.size());
        if (writer <= 0 || kill(writer, 0) != 0) std::filesystem::remove(entry.path(), ignored);
    }
}
