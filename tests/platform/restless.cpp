/*
 * Lets windows do random things to one another from inside their own message handlers and checks
 * that no active or focused window is left at the end. Restless turns to Crowd::Act before and
 * after the base class handles a message, one time in six each. A deed sends further messages,
 * which can lead back into Act. Crowd keeps handles, not pointers, and the windows enter and leave
 * its list themselves.
 */
#include "platform/window/CDialog.h"
#include "tests/support/fuzzing.h"
#include "tests/support/messages.h"

#include <vector>

// Windows that open, activate, minimise and destroy one another in the midst of whatever they are being told.

namespace {

const DialogTemplate question{.title = "?", .cx = 50, .cy = 30, .items = {{"Edit", "", 1, 0, 0, 20, 10, WS_TABSTOP}}};

class Crowd {
public:
    explicit Crowd(std::mt19937& random) : m_random(random) {}
    ~Crowd();

    void Open();
    void Act();
    void Came(HWND window) {
        m_windows.push_back(window);
        ++m_made;
    }
    // Called on WM_NCDESTROY before any further deed, so One can't pick a window that is ending.
    void Went(HWND window) { std::erase(m_windows, window); }
    int Any(int below) { return static_cast<int>(m_random() % static_cast<unsigned>(below)); }

private:
    CWnd* One() { return m_windows.empty() ? nullptr : CWnd::FromHandle(m_windows[m_random() % m_windows.size()]); }
    void Change(CWnd& window);
    void Ask(CWnd* owner);

    std::mt19937& m_random;
    std::vector<HWND> m_windows;
    // m_made only grows, so it still tells that a window was made after that window has gone.
    int m_made = 0, m_deedsLeft = 300, m_depth = 0;
};

class Restless : public CWnd {
public:
    explicit Restless(Crowd& crowd) : m_crowd(crowd) {}

    LRESULT WindowProc(UINT message, WPARAM wParam, LPARAM lParam) override {
        if (message == WM_NCCREATE) m_crowd.Came(m_hWnd);
        if (message == WM_NCDESTROY) m_crowd.Went(m_hWnd);
        if (m_crowd.Any(6) == 0) m_crowd.Act();
        const LRESULT answer = CWnd::WindowProc(message, wParam, lParam);
        if (m_crowd.Any(6) == 0) m_crowd.Act();
        // An answer of -1 to WM_CREATE would stop the creation, so it is always 0.
        return message == WM_CREATE ? 0 : answer;
    }

private:
    void PostNcDestroy() override { delete this; }
    Crowd& m_crowd;
};

Crowd::~Crowd() {
    // Stops all further deeds; otherwise a window being destroyed could open new ones and the loop
    // might not end.
    m_deedsLeft = 0;
    while (!m_windows.empty()) CWnd::FromHandle(m_windows.back())->DestroyWindow();
    DeliverAll();
}

void Crowd::Act() {
    // Depths 0 to 6 pass, so at most seven deeds nest.
    if (m_deedsLeft <= 0 || m_depth > 6) return;
    --m_deedsLeft;
    ++m_depth;
    CWnd* window = One();
    // With windows present, 1/4 of the deeds open one, 1/16 ask a question and 11/16 change
    // something.
    if (!window || Any(4) == 0)
        Open();
    else if (Any(12) == 0)
        Ask(window);
    else
        Change(*window);
    --m_depth;
}

void Crowd::Change(CWnd& window) {
    switch (Any(9)) {
        case 0: window.DestroyWindow(); return;
        case 1: window.ShowWindow(SW_MINIMIZE); return;
        case 2: window.ShowWindow(SW_RESTORE); return;
        case 3: window.ShowWindow(window.IsWindowVisible() ? SW_HIDE : SW_SHOW); return;
        case 4: window.SetActiveWindow(); return;
        case 5: window.SetFocus(); return;
        case 6: window.EnableWindow(!window.IsWindowEnabled()); return;
        case 7: window.MoveWindow(Any(300), Any(300), 20 + Any(100), 20 + Any(100)); return;
        case 8: window.PostMessage(WM_NULL); return;
    }
}

void Crowd::Open() {
    static constexpr DWORD styles[] = {WS_POPUP, WS_POPUP | WS_CAPTION | WS_SYSMENU, WS_CHILD};
    static constexpr const char* classes[] = {"", "Edit", "Button", "SysTreeView32"};
    auto* window = new Restless(*this);
    const int made = m_made;
    window->Create(classes[Any(4)], "", styles[Any(3)] | WS_VISIBLE, CRect(CPoint(Any(300), Any(300)), CSize(60, 40)), One(), 1);
    // Once made, a window deletes itself in PostNcDestroy and may already be gone here, so the
    // pointer is used only if the count stayed the same.
    if (made == m_made) delete window;  // nothing opens inside a window that is ending
}

void Crowd::Ask(CWnd* owner) {
    CDialog dialog(question, owner);
    const TimerId answer = SetTimer(nullptr, 0, 1, [&](HWND, TimerId) { dialog.EndDialog(IDOK); });
    dialog.DoModal();
    // The timer's function refers to the dialog, so it must end before the dialog does.
    KillTimer(nullptr, answer);
}

TEST(Windows, MayDoAnythingToOneAnotherInAnyHandler) {
    Fuzz([](std::mt19937& random) {
        Crowd crowd(random);
        for (int i = 0; i < 20; ++i) {
            crowd.Open();
            DeliverAll();
        }
    });
    EXPECT_FALSE(CWnd::GetActiveWindow());
    EXPECT_FALSE(CWnd::GetFocus());
}

}  // namespace
