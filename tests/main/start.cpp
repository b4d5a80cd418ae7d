/*
 * Tests how the main program and its starter work together: which errors the starter hears after a
 * login, and how the starter is replaced or started again. Starter is a window that counts the
 * messages sent to it. InstallStarter puts a shell script where the starter belongs, and Noted
 * waits for what that script writes down, so a test sees both that it ran and with which argument.
 */
#include "main/CESLoginWnd.h"
#include "main/restart.h"
#include "main/startup.h"
#include "platform/window/application.h"
#include "tests/main/InstalledPelta.h"
#include "tests/support/ScriptedServer.h"
#include "tests/support/UnreachableServer.h"
#include "transactions/login.h"

#include <gtest/gtest.h>

namespace {

// Hears what the main program tells the starter.
class Starter : public CWnd {
public:
    // Not shown; it exists for its handle, to which the messages are sent.
    Starter() { CreateEx(0, "", "", WS_POPUP, CRect(), nullptr); }

    LRESULT WindowProc(UINT message, WPARAM wParam, LPARAM lParam) override {
        // lParam is the handle of a window that has the error as its text, not the text itself. It
        // is read while the message is being handled.
        if (message == WM_STARTER_ERROR_TEXT) error = ::GetWindowText(reinterpret_cast<HWND>(lParam));
        if (message == WM_STARTER_LOGIN_FAILED) ++failures;
        if (message == WM_STARTER_CLOSE) ++closings;
        return CWnd::WindowProc(message, wParam, lParam);
    }

    CString error;
    int failures = 0, closings = 0;
};

class Start : public testing::Test {
protected:
    // A starter that writes down how it was started.
    void InstallStarter(const std::string& place, const std::string& mark) {
        const std::string noted = installation.Folder().Path("noted");
        // Written under another name and then renamed, so that Noted can't find a half-written
        // file. With the mark "old" and an argument x the file holds "old x".
        installation.Folder().Write(
            "Pelta/" + place, "#!/bin/sh\necho " + mark + " \"$1\" > " + noted + ".new\nmv " + noted + ".new " + noted + "\n");
        // The script must be executable to be started.
        std::filesystem::permissions(installation.Folder().Path("Pelta/" + place), std::filesystem::perms::owner_all);
    }
    // Returns only after an installed script has run, and drops the line end that echo adds. The
    // file is removed, so the next call waits for the next start.
    std::string Noted() {
        while (!std::filesystem::exists(installation.Folder().Path("noted"))) usleep(10'000);
        std::string text = installation.Folder().Read("noted");
        text.pop_back();
        std::filesystem::remove(installation.Folder().Path("noted"));
        return text;
    }

    OperatorServer server;
    // Needs the port, so the server has to be declared before it.
    InstalledPelta installation{server.Port()};
    Starter starter;
};

TEST_F(Start, TellsTheStarterWhyALoginFailed) {
    ServerSession session(InstalledPelta::Command("wrong"));
    EXPECT_FALSE(CESLoginWnd(session, starter.m_hWnd).LogIn());
    EXPECT_STREQ(starter.error, "아이디 또는 비밀번호가 맞지 않습니다.");
    EXPECT_EQ(starter.failures, 1);
}

TEST_F(Start, TellsWhenTheServerDiesMeanwhile) {
    // Takes in one login request and returns without an answer.
    ScriptedServer dying([](auto& client) { client.Receive(tr0001::length); });
    // Replaces the settings that name the fixture's server, before the session is made.
    installation.Folder().Write("Pelta/System/AppCfg.ini",
                                "[HOST]\nCOMPANY_ADDRESS=127.0.0.1\nMAIN_PORT=" + std::string(dying.Port()) + "\n");
    ServerSession session(InstalledPelta::Command());
    EXPECT_FALSE(CESLoginWnd(session, starter.m_hWnd).LogIn());
    EXPECT_STREQ(starter.error, "서버와 연결이 끊어졌습니다. 다시 연결하세요");
    EXPECT_EQ(starter.failures, 1);
}

TEST_F(Start, GivesTheFormBackWhenThereIsNoServer) {
    // Port 1, where no server is expected to listen.
    installation.Folder().Write("Pelta/System/AppCfg.ini", "[HOST]\nCOMPANY_ADDRESS=127.0.0.1\nMAIN_PORT=1\n");
    ServerSession session(InstalledPelta::Command());
    EXPECT_FALSE(CESLoginWnd(session, starter.m_hWnd).LogIn());
    EXPECT_EQ(starter.failures, 1);
}

TEST_F(Start, EndsAtOnceWhileTheServerDoesntAnswer) {
    // Hides the fixture's server of the same name, so the port below is that of the unreachable
    // one.
    const UnreachableServer server;
    installation.Folder().Write("Pelta/System/AppCfg.ini",
                                "[HOST]\nCOMPANY_ADDRESS=127.0.0.1\nMAIN_PORT=" + std::string(server.Port()) + "\n");
    const DWORD begun = GetTickCount();
    {
        ServerSession session(InstalledPelta::Command());
        session.TryAgain(starter.m_hWnd);
        usleep(200'000);
    }
    // Includes the end of the session. The pause takes 200 ms, so about a second is left for
    // everything else. The difference is unsigned and holds even when the tick count wraps.
    EXPECT_LT(GetTickCount() - begun, DWORD{1200});
}

TEST_F(Start, GoesThroughTheStarterWithoutACommand) {
    InstallStarter("Bootbay", "anew");
    EXPECT_EQ(RunFrontdesk({}), 0);
    // The blank comes from echo, which prints it before the empty argument.
    EXPECT_EQ(Noted(), "anew ");
}

TEST_F(Start, PutsANewStarterInPlaceAndLetsItGoOn) {
    InstallStarter("Bootbay", "old");
    InstallStarter("recov/Bootbay", "new");
    CommandRecord command = InstalledPelta::Command();
    command.SetStarter(starter.m_hWnd);
    EXPECT_TRUE(ReplaceStarterFromRecov(command));
    const std::string noted = Noted();
    ASSERT_TRUE(noted.starts_with("new "));
    // Behind the four characters of "new " follows the command that the new starter was given.
    const CommandRecord passedOn(noted.substr(4).c_str());
    EXPECT_STREQ(passedOn.letter.Text(), "R");
    EXPECT_STREQ(passedOn.password.Text(), "1234");
    EXPECT_EQ(starter.closings, 1);
    // The first call has used up the starter in recov, so the same command finds nothing to put in
    // place.
    EXPECT_FALSE(ReplaceStarterFromRecov(command));
}

TEST_F(Start, RestartsOnceAndLetsAnotherUserIn) {
    InstallStarter("Bootbay", "again");
    EXPECT_EQ(RestartStarter(Restart::AnotherUser, InstalledPelta::Command()), 1);
    // Cuts off "again ", six characters, to leave the command.
    const CommandRecord command(Noted().substr(6).c_str());
    EXPECT_STREQ(command.letter.Text(), "O");
    EXPECT_STREQ(command.userId.Text(), "");
    // A second restart is refused, even one of another kind.
    EXPECT_EQ(RestartStarter(Restart::SameUser, InstalledPelta::Command()), 0);
}

}  // namespace
