#include "main/restart.h"

#include "main/log.h"
#include "platform/system/ChildProcess.h"
#include "platform/system/CMutex.h"
#include "platform/system/dialogs.h"
#include "platform/system/paths.h"
#include "platform/window/queue.h"
#include "store/paths.h"

#include <unistd.h>

#include <filesystem>

namespace {

constexpr const char* starterName = "Bootbay.exe";
constexpr int waitSteps = 100, waitStep = 100'000;  // microseconds: ten seconds in all

CString ProgramFolder() {
    CString folder;
    ESPATHGetExecPath(folder);
    return folder;
}

int Start(const std::vector<CString>& arguments) {
    const bool started = ChildProcess().Start(starterName, arguments, ProgramFolder());
    WRITE_LOG(MainLog(), 0, "The starter was %sstarted", started ? "" : "not ");
    return started;
}

void WaitUntilStarterIsGone() {
    for (int step = 0; step < waitSteps && CMutex(starterMutex).AlreadyExisted(); ++step) usleep(waitStep);
}

// Replaces the starter in one step, so that there is a whole one at every moment.
std::error_code MoveIntoPlace(const std::string& from, const std::string& to) {
    using std::filesystem::perms;
    std::error_code error;
    std::filesystem::permissions(from, perms::owner_exec | perms::group_exec | perms::others_exec,
                                 std::filesystem::perm_options::add, error);
    if (!error) std::filesystem::rename(from, to, error);
    return error;
}

}  // namespace

int RestartStarter(Restart how, const CommandRecord& startedWith) {
    static bool restarted = false;
    if (restarted) return 0;
    restarted = true;
    CommandRecord command;
    if (how != Restart::AnotherUser) command = startedWith;
    command.letter.bytes[0] = static_cast<char>(how);
    command.SetStarter(nullptr);
    return Start({command.Argument()});
}

int StartStarterAnew() {
    return Start({});
}

bool ReplaceStarterFromRecov(const CommandRecord& startedWith) {
    const std::string fresh = DiskPath((ProgramFolder() + "/recov/" + starterName).Text());
    if (!std::filesystem::is_regular_file(fresh)) return false;
    SendMessage(startedWith.Starter(), WM_STARTER_CLOSE);
    WaitUntilStarterIsGone();
    if (const std::error_code error = MoveIntoPlace(fresh, DiskPath((ProgramFolder() + "/" + starterName).Text()))) {
        AfxMessageBox(CString::Formatted("File Move Error(%d)", error.value()));
        StartStarterAnew();
        return true;
    }
    CommandRecord command = startedWith;
    command.letter = "R";
    Start({command.Argument()});
    return true;
}
