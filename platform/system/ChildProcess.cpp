/*
 * Starts other programs and follows one child at a time for each object. Both ways to start end in
 * Spawn, which first lets go of the former child. The other methods learn of a child's end through
 * Reap, which stores the exit code and sets m_process to 0. A child still running when its object
 * lets go moves to a shared list, so that a later start can collect it and no zombies pile up.
 */
#include "platform/system/ChildProcess.h"

#include "platform/system/paths.h"
#include "platform/text/codepage.h"
#include "platform/window/CWinThread.h"

#include <fcntl.h>
#include <signal.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cerrno>
#include <mutex>
#include <utility>

namespace {

// Children that nobody watches any more; they are cleared away when the next one starts.
class Unwatched {
public:
    void Add(pid_t process) {
        const std::lock_guard lock(m_lock);
        m_processes.push_back(process);
    }
    void ClearAway() {
        const std::lock_guard lock(m_lock);
        // waitpid gives 0 while a child runs; its id, or -1 when there is nothing to wait for,
        // takes it off the list.
        std::erase_if(m_processes, [](pid_t process) { return waitpid(process, nullptr, WNOHANG) != 0; });
    }

private:
    std::mutex m_lock;
    std::vector<pid_t> m_processes;
};
Unwatched unwatched;

}  // namespace

ChildProcess::~ChildProcess() {
    Forget();
}

bool ChildProcess::Start(const char* program, const std::vector<CString>& arguments, const char* folder) {
    const CString path(program);
    // A name without a slash of either kind is looked for in the folder: tool in data becomes
    // data/tool.
    const bool hasPath = path.FindOneOf("/\\") >= 0;
    std::vector<std::string> texts;
    for (const CString& argument : arguments) texts.push_back(Utf8FromCp949(argument.Text()));
    return Spawn(DiskPath((hasPath ? path : folder + ("/" + path)).Text()), std::move(texts), DiskPath(folder));
}

bool ChildProcess::StartInstalled(const char* command, std::vector<std::string> arguments) {
    return Spawn(command, std::move(arguments), "/");
}

bool ChildProcess::Spawn(const std::string& program, std::vector<std::string> arguments, const std::string& folder) {
    Forget();
    unwatched.ClearAway();
    // These pointers borrow the strings' memory, so the strings must stay unchanged until the
    // spawn. The list starts with the program and ends with null, as argv must.
    std::vector<char*> pointers{const_cast<char*>(program.c_str())};
    for (std::string& text : arguments) pointers.push_back(text.data());
    pointers.push_back(nullptr);

    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    posix_spawn_file_actions_addchdir_np(&files, folder.c_str());
    // Descriptors from 3 up are closed in the child; inherited ones would keep files open and
    // their locks held.
    posix_spawn_file_actions_addclosefrom_np(&files, STDERR_FILENO + 1);
    posix_spawnattr_t attributes;
    posix_spawnattr_init(&attributes);
    // A child inherits blocked and ignored signals. It starts with none blocked and SIGPIPE back
    // at its default.
    sigset_t none, usual;
    sigemptyset(&none);
    sigemptyset(&usual);
    sigaddset(&usual, SIGPIPE);
    posix_spawnattr_setsigmask(&attributes, &none);
    posix_spawnattr_setsigdefault(&attributes, &usual);
    posix_spawnattr_setflags(&attributes, POSIX_SPAWN_SETSIGMASK | POSIX_SPAWN_SETSIGDEF);

    pid_t process = 0;
    const bool isStarted = posix_spawnp(&process, program.c_str(), &files, &attributes, pointers.data(), environ) == 0;
    posix_spawnattr_destroy(&attributes);
    posix_spawn_file_actions_destroy(&files);
    if (isStarted) m_process = process;
    return isStarted;
}

bool ChildProcess::IsRunning() {
    Reap(WNOHANG);
    return m_process != 0;
}

int ChildProcess::Wait() {
    // The blocking wait runs on a helper thread, and Join returns only after Reap has stored the
    // exit code.
    if (m_process) CWinThread([this] { Reap(0); }).Join();
    return m_exitCode;
}

void ChildProcess::Terminate() {
    // This check collects a child that has already ended, so the signal can't reach a stale
    // process id.
    if (!IsRunning()) return;
    kill(m_process, SIGKILL);
    Reap(0);
}

void ChildProcess::Forget() {
    if (IsRunning()) unwatched.Add(m_process);
    m_process = 0;
    m_exitCode = -1;
}

void ChildProcess::Reap(int how) {
    if (!m_process) return;
    int status = 0;
    pid_t ended;
    do ended = waitpid(m_process, &status, how);
    while (ended < 0 && errno == EINTR);
    // Only with WNOHANG: the child still runs.
    if (ended == 0) return;
    m_process = 0;
    // An exit with 3 gives 3; death by a signal or a failed waitpid gives -1.
    m_exitCode = ended > 0 && WIFEXITED(status) ? WEXITSTATUS(status) : -1;
}
