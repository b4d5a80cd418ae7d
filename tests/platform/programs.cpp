/*
 * Starts a second program and checks that windows of two processes can find each other, send in
 * both directions, share a broadcast and notice when one is gone; a last test checks that other
 * users get no answer. The fixture is itself a window and passes its handle on the command line,
 * and the peer posts its own handle back, so each test begins with both sides known.
 */
#include "platform/inside/window/LinkServer.h"
#include "platform/inside/window/seam.h"
#include "platform/system/ChildProcess.h"
#include "platform/system/NamedFile.h"
#include "platform/system/paths.h"
#include "platform/window/CWnd.h"
#include "tests/platform/peer.h"

#include <gtest/gtest.h>
#include <sys/socket.h>
#include <sys/stat.h>
#include <sys/un.h>
#include <sys/wait.h>
#include <unistd.h>

#include <vector>

namespace {

class TwoPrograms : public testing::Test, protected CWnd {
protected:
    void SetUp() override {
        Create("Pelta Test", "", WS_POPUP, CRect(0, 0, 10, 10), nullptr, 0);
        const CString own = CString::Formatted("%llu", reinterpret_cast<unsigned long long>(m_hWnd));
        ASSERT_TRUE(m_program.Start("platform-peer", {own}, FolderOf(ProgramFile())));
        other = reinterpret_cast<HWND>(Await(peer::ready));
    }
    void TearDown() override { m_program.Terminate(); }

    LRESULT WindowProc(UINT message, WPARAM wParam, LPARAM lParam) override {
        // Answers the peer's sums, which can arrive while this program is itself waiting for an
        // answer.
        return message == peer::add ? static_cast<LRESULT>(wParam) + lParam : CWnd::WindowProc(message, wParam, lParam);
    }
    // Routes whatever comes first and returns the awaited message's wParam without routing that
    // message.
    WPARAM Await(UINT what) const {
        MSG message;
        while (GetMessage(&message) && message.message != what) RouteMessage(message);
        return message.wParam;
    }

    HWND other = nullptr;
    ChildProcess m_program;
};

TEST_F(TwoPrograms, FindAndAnswerEachOther) {
    EXPECT_EQ(FindWindow("PELTA PEER", nullptr), other);
    EXPECT_EQ(FindWindow(nullptr, "건너편"), other);
    EXPECT_EQ(FindWindow("Pelta Peer", "상담"), nullptr);
    EXPECT_EQ(FindWindow("Pelta Test", nullptr), m_hWnd);
    EXPECT_LT(reinterpret_cast<std::uintptr_t>(other), 10000000000U);
    EXPECT_TRUE(IsWindow(other));
    EXPECT_EQ(::GetWindowText(other), "건너편");
    EXPECT_EQ(GetWindowProcessId(other), static_cast<DWORD>(m_program.ProcessId()));
    EXPECT_EQ(::SendMessage(other, peer::add, 40, 2), 42);
    EXPECT_EQ(::SendMessage(other, peer::askBack, 20, 1), 42);
}

TEST_F(TwoPrograms, SendToEachOtherAtTheSameTime) {
    ::PostMessage(other, peer::callOften, 100);
    int right = 0;
    // The peer runs its own hundred calls meanwhile, so each side has to answer the other while it
    // waits. The peer's posted result stays queued for Await.
    for (WPARAM i = 0; i < 100; ++i) right += ::SendMessage(other, peer::add, i, 2) == static_cast<LRESULT>(i) + 2;
    EXPECT_EQ(right, 100);
    EXPECT_EQ(Await(peer::calledOften), 100U);
}

// Both programs register the same text and must get the same number, or the peer would not
// recognise the call and pass its 7 back.
TEST_F(TwoPrograms, HearABroadcastUnderTheSameName) {
    const UINT message = RegisterWindowMessage(peer::broadcast);
    EXPECT_GE(message, 0xC000U);
    EXPECT_NE(message, RegisterWindowMessage("Start Recovery Message"));
    ::PostMessage(HWND_BROADCAST, message, 7, 7);
    EXPECT_EQ(Await(peer::heardBroadcast), 7U);
}

TEST_F(TwoPrograms, DoNotWaitForOneThatHasGone) {
    // The peer exits instead of answering, so the send has to give up and return 0.
    EXPECT_EQ(::SendMessage(other, peer::vanish), 0);
    EXPECT_EQ(m_program.Wait(), 0);
    EXPECT_EQ(::SendMessage(other, peer::add, 40, 2), 0);
    EXPECT_FALSE(::PostMessage(other, peer::add));
    EXPECT_FALSE(IsWindow(other));
    EXPECT_EQ(::GetWindowText(other), "");
    EXPECT_EQ(FindWindow("Pelta Peer", nullptr), nullptr);
}

// As another user, after somebody has opened the folder to all: what does the program answer?
int AskAsStranger(const LinkRequest& request) {
    const pid_t stranger = fork();
    if (stranger == 0) {
        // The group goes first, since after setuid the process may no longer change it.
        if (setgid(65534) != 0 || setuid(65534) != 0) _exit(2);
        sockaddr_un address{.sun_family = AF_UNIX, .sun_path = {}};
        LinkServer::PathOf(ProgramNumber()).copy(address.sun_path, sizeof address.sun_path - 1);
        const LinkSocket link(socket(AF_UNIX, SOCK_SEQPACKET, 0));
        if (connect(link.Handle(), reinterpret_cast<sockaddr*>(&address), sizeof address) != 0) _exit(3);
        link.Write(request);
        _exit(link.ReadReply() ? 1 : 0);
    }
    int status = 0;
    waitpid(stranger, &status, 0);
    return WEXITSTATUS(status);
}

TEST(OtherUsers, AreRefused) {
    if (geteuid() != 0) GTEST_SKIP() << "Only root can act as another user.";
    const std::string folder = UserRuntimeFolder(), session = folder + "/..";
    // 0711 lets others pass through the session folder, but the inner folder is still closed, so
    // connecting fails with 3.
    chmod(session.c_str(), 0711);
    EXPECT_EQ(AskAsStranger({}), 3);  // the folder keeps them out
    chmod(folder.c_str(), 0711);
    // Connecting to a socket file needs write permission on it, so now only the program itself can
    // refuse.
    chmod(LinkServer::PathOf(ProgramNumber()).c_str(), 0777);
    EXPECT_EQ(AskAsStranger({}), 0);  // and so does the program
    chmod(folder.c_str(), 0700);
}

}  // namespace
