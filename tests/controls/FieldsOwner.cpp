/*
 * Gives a control under test a parent window that records its notifications. Put lays the control
 * over the placeholder's window, WindowProc notes what arrives, and Take hands over the notes and
 * starts afresh. Press, Type and Click feed input in as messages, without moving the real mouse or
 * keyboard.
 */
#include "tests/controls/FieldsOwner.h"

#include "controls/combo/Dropsel.h"

#include <gtest/gtest.h>

#include <utility>

std::ostream& operator<<(std::ostream& out, const Heard& heard) {
    return out << std::hex << "0x" << heard.message << std::dec << "(" << heard.lParam << ")";
}

FieldsOwner::FieldsOwner(CPoint place) {
    CreateEx(0, "", "", WS_POPUP, CRect(place, CSize(300, 200)), nullptr);
    m_placeholder.Create("", WS_CHILD | WS_VISIBLE | WS_TABSTOP, CRect(20, 20, 220, 44), this, controlId);
    ShowWindow(SW_SHOW);
    SetActiveWindow();
    DeliverAll();
}

FieldsOwner::~FieldsOwner() {
    // Done here because WindowProc still belongs to this class and m_heard still exists while the
    // last messages come in.
    DestroyWindow();
}

void FieldsOwner::Put(CWnd* control) {
    control->SubclassDlgItem(controlId, this);
    // Without SS_NOTIFY a static control lets the mouse through to its parent.
    control->ModifyStyle(0, SS_NOTIFY);
    control->SetWindowPos(nullptr, 0, 0, 0, 0, SWP_NOMOVE | SWP_NOSIZE | SWP_NOZORDER | SWP_FRAMECHANGED);
}

std::vector<Heard> FieldsOwner::Take() {
    return std::exchange(m_heard, {});
}

LRESULT FieldsOwner::WindowProc(UINT message, WPARAM wParam, LPARAM lParam) {
    const bool isOwn = message >= WM_APP && message < WM_REGISTERED_FIRST;
    // The control's messages carry its id in wParam, except WM_EDIT_KEYDOWN, which carries the
    // key.
    EXPECT_TRUE(!isOwn || wParam == (static_cast<WPARAM>(message == WM_EDIT_KEYDOWN ? VK_TAB : controlId))) << std::hex << message;
    // The text is copied while the message is handled, and the pointer is replaced by 0 so that
    // records can be compared.
    if (message == WM_COMBO_SELECT) selected = reinterpret_cast<const char*>(std::exchange(lParam, 0));
    if (message == WM_FIELD_SETFOCUS) lParam = 0;
    if (isOwn || message == WM_NEXTDLGCTL || message == WM_KEYDOWN)
        m_heard.push_back({message, message == WM_KEYDOWN ? 0 : lParam});
    return CWnd::WindowProc(message, wParam, lParam);
}

void Press(UINT key, char character) {
    const HWND focused = CWnd::GetFocus()->GetSafeHwnd();
    // The character travels above the usual 32 bits of lParam, with a repeat count of 1 below: a
    // tab gives 0x900000001.
    PostMessage(focused, WM_KEYDOWN, key, static_cast<LPARAM>(static_cast<std::uint64_t>(static_cast<BYTE>(character)) << 32) | 1);
    DeliverAll();
    // Goes to the window that got the key down, even if the focus has moved meanwhile.
    PostMessage(focused, WM_KEYUP, key, 1);
    DeliverAll();
}

void Type(const char* text) {
    for (; *text; ++text) CWnd::GetFocus()->SendMessage(WM_CHAR, static_cast<BYTE>(*text));
}

void Click(CWnd& window, CPoint place) {
    const LPARAM packed = MAKELPARAM(place.x, place.y);
    window.SendMessage(WM_LBUTTONDOWN, MK_LBUTTON, packed);
    window.SendMessage(WM_LBUTTONUP, 0, packed);
}
