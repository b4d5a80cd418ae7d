/*
 * Opens files that the user's programs share by name and removes them with their last holder.
 * Whoever can lock byte 0 exclusively on opening is alone, so it empties and sizes the file, then
 * lowers its lock to a shared one. Closing tries for the exclusive lock again and deletes the file
 * on success. The kernel drops the locks of a crashed program, so the next opener finds itself
 * alone and starts afresh.
 */
#include "platform/system/NamedFile.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <cstdio>
#include <cstdlib>
#include <utility>

namespace {

bool IsOwnFolder(const std::string& path) {
    struct stat folder {};
    // lstat doesn't follow links, so a symbolic link is refused. So is any right for group or
    // others: 0700 passes, 0755 doesn't.
    return lstat(path.c_str(), &folder) == 0 && S_ISDIR(folder.st_mode) && folder.st_uid == geteuid() &&
           (folder.st_mode & 077) == 0;
}

// Not in the folder for temporary files: another user could have taken its name.
std::string FindRuntimeFolder() {
    const char *const session = std::getenv("XDG_RUNTIME_DIR"), *const home = std::getenv("HOME");
    const bool hasSession = session && IsOwnFolder(session);
    const std::string kept = std::string(home ? home : "") + "/.cache";
    if (!hasSession) mkdir(kept.c_str(), S_IRWXU);
    const std::string folder = hasSession ? std::string(session) + "/pelta" : kept + "/pelta-running";
    // A failure is ignored because the folder often exists already; the check below decides.
    mkdir(folder.c_str(), S_IRWXU);
    return IsOwnFolder(folder) ? folder : std::string();
}

// A name becomes one plain file name, whatever it holds.
std::string FileName(const std::string& name) {
    std::string result;
    for (const char c : name) {
        const bool isPlain = (c >= '0' && c <= '9') || (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z') || c == '_' || c == '-';
        char code[4];
        // A space becomes %20, and % itself %25, so different names stay different. Without the
        // cast, a byte above 127 could turn negative and print too many digits.
        std::snprintf(code, sizeof code, "%%%02X", static_cast<unsigned char>(c));
        result += isPlain ? std::string(1, c) : code;
    }
    return result;
}

// Between opening and locking, the last holder may have deleted the file. Then the path is gone or
// leads to another inode, and a lock on the old file would be shared with nobody.
bool IsStillNamed(int file, const std::string& path) {
    struct stat opened {
    }, named{};
    return fstat(file, &opened) == 0 && stat(path.c_str(), &named) == 0 && opened.st_ino == named.st_ino;
}

}  // namespace

const std::string& UserRuntimeFolder() {
    static const std::string folder = FindRuntimeFolder();
    return folder;
}

bool LockPart(int file, int part, short kind, bool wait) {
    struct flock lock {};
    lock.l_type = kind;
    lock.l_whence = SEEK_SET;
    lock.l_start = part;
    lock.l_len = 1;
    int result;
    // These locks belong to the opened file, not to the process, so two openings within one
    // program exclude each other too. A signal that interrupts the wait starts it again.
    do result = fcntl(file, wait ? F_OFD_SETLKW : F_OFD_SETLK, &lock);
    while (result != 0 && errno == EINTR);
    return result == 0;
}

// Every holder keeps a shared lock on the first part: who can have it alone is the first, or the last.
NamedFile::NamedFile(const std::string& kind, const std::string& name, Open how, std::size_t size) {
    if (UserRuntimeFolder().empty()) return;
    m_path = UserRuntimeFolder() + "/" + kind + "-" + FileName(name);
    for (;;) {
        m_handle = open(m_path.c_str(), O_RDWR | O_CLOEXEC | (how == Open::JoinOrCreate ? O_CREAT : 0), S_IRUSR | S_IWUSR);
        if (m_handle < 0) return;
        const bool isAlone = LockPart(m_handle, 0, F_WRLCK, false);
        // This waits while the first holder still has the exclusive lock, so a joiner sees the
        // file only after it has its size.
        if (!isAlone) LockPart(m_handle, 0, F_RDLCK, true);
        if (IsStillNamed(m_handle, m_path)) {
            m_existed = !isAlone;
            if (m_existed) return;
            // Alone means that nobody is there to join; Close then deletes the leftover file.
            if (how == Open::Join) break;
            // Cutting to nothing first drops old contents, so the file grows back filled with
            // zeros.
            if (ftruncate(m_handle, 0) != 0 || ftruncate(m_handle, static_cast<off_t>(size)) != 0) break;
            LockPart(m_handle, 0, F_RDLCK, false);
            return;
        }
        close(m_handle);
    }
    Close();
}

NamedFile::~NamedFile() {
    Close();
}

NamedFile::NamedFile(NamedFile&& other) noexcept {
    *this = std::move(other);
}

NamedFile& NamedFile::operator=(NamedFile&& other) noexcept {
    // The other object gets this one's file and closes it when it is destroyed.
    std::swap(m_path, other.m_path);
    std::swap(m_handle, other.m_handle);
    std::swap(m_existed, other.m_existed);
    return *this;
}

void NamedFile::Close() {
    if (m_handle < 0) return;
    // Deleted while the lock is still held, so an opener waiting for it finds the name gone and
    // tries again.
    if (LockPart(m_handle, 0, F_WRLCK, false)) unlink(m_path.c_str());
    close(m_handle);
    m_handle = -1;
}
