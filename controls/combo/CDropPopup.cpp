#include "controls/combo/CDropPopup.h"

#include <algorithm>
#include <utility>

const MessageTable& CDropPopup::Table() {
    static const MessageTable table = MessageTable()
                                          .On(WM_ACTIVATEAPP, &CDropPopup::OnActivateProgram)
                                          .On(WM_MOUSEACTIVATE, &CDropPopup::OnMouseActivate)
                                          .On(WM_MOUSEWHEEL, &CDropPopup::OnMouseWheel)
                                          .On(WM_DESTROY, &CDropPopup::OnDestroy);
    return table;
}

CDropPopup::~CDropPopup() {
    DestroyWindow();
}

BOOL CDropPopup::Create(DWORD style) {
    return CreateEx(WS_EX_TOOLWINDOW | WS_EX_TOPMOST | WS_EX_NOACTIVATE, "", "", WS_POPUP | style, CRect(), &m_control);
}

void CDropPopup::ShowBelow(CSize size) {
    const CRect control = m_control.GetWindowRect();
    const CRect screen = GetWorkArea({control.left, control.bottom});
    const int below = control.bottom - 1, above = control.top + 1 - size.cy;
    const bool fitsBelow = below + size.cy <= screen.bottom || above < screen.top;
    const int left = std::max(screen.left, std::min(control.left, screen.right - size.cx));
    SetWindowPos(&wndTopMost, left, fitsBelow ? below : above, size.cx, size.cy, SWP_NOACTIVATE | SWP_SHOWWINDOW);
    if (!m_hook)
        m_hook = SetMouseHook([this](const MSG& message, int) {
            CloseOnPress(message);
            return false;
        });
}

void CDropPopup::CloseOnPress(const MSG& press) {
    constexpr UINT presses[] = {WM_LBUTTONDOWN, WM_RBUTTONDOWN, WM_NCLBUTTONDOWN, WM_NCRBUTTONDOWN};
    if (std::ranges::find(presses, press.message) == std::end(presses)) return;
    const CWnd* window = CWnd::FromHandle(press.hwnd);
    if (window != this && !IsChild(window) && window != &m_control) Close();
}

void CDropPopup::OnActivateProgram(WPARAM isActive, LPARAM) {
    if (isActive) return;
    ShowWindow(SW_HIDE);
    Close();
}

void CDropPopup::OnMouseWheel(WPARAM wParam, LPARAM) {
    OnWheel(GET_Y_LPARAM(static_cast<LPARAM>(wParam)));
}

void CDropPopup::OnDestroy() {
    if (m_hook) RemoveMouseHook(std::exchange(m_hook, 0));
}
