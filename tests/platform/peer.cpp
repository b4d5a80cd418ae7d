/*
 * The second program of the two-program tests. It opens a window of its own, reports that window's
 * handle to the one named in its first argument, and then answers messages with sums, calls back
 * or its own sudden end.
 */
#include "tests/platform/peer.h"
#include "platform/window/application.h"
#include "platform/window/CWnd.h"

#include <unistd.h>

#include <cstdlib>

// Another program of the user, for the tests of what passes between two.
class PeerWindow : public CWnd {
public:
    explicit PeerWindow(HWND friendWindow) : m_friend(friendWindow) {
        Create("Pelta Peer", "건너편", WS_POPUP, CRect(0, 0, 10, 10), nullptr, 0);
    }

    LRESULT WindowProc(UINT message, WPARAM wParam, LPARAM lParam) override {
        static const UINT call = RegisterWindowMessage(peer::broadcast);
        if (message == call) return ::PostMessage(m_friend, peer::heardBroadcast, wParam, lParam);
        switch (message) {
            case peer::add: return static_cast<LRESULT>(wParam) + lParam;
            // The friend is still waiting for this answer when it is asked in turn: 20 and 1 come
            // back as 21, and 42 is returned.
            case peer::askBack: return ::SendMessage(m_friend, peer::add, wParam, lParam) * 2;
            case peer::callOften:
                for (WPARAM i = 0; i < wParam; ++i)
                    m_right += ::SendMessage(m_friend, peer::add, i, 1) == static_cast<LRESULT>(i) + 1;
                return ::PostMessage(m_friend, peer::calledOften, m_right);
            // Ends at once, without answering the sender or running destructors.
            case peer::vanish: _exit(0);
            default: return CWnd::WindowProc(message, wParam, lParam);
        }
    }

private:
    const HWND m_friend;
    WPARAM m_right = 0;
};

int main(int argc, char** argv) {
    return RunProgram(argc, argv, [](const ProgramArguments& arguments) {
        const HWND friendWindow = reinterpret_cast<HWND>(std::strtoull(arguments.values.at(0), nullptr, 10));
        PeerWindow window(friendWindow);
        PostMessage(friendWindow, peer::ready, reinterpret_cast<WPARAM>(window.m_hWnd));
        return RunMessageLoop();
    });
}
