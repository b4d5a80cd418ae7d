#include "controls/shared/CESMaskEdit.h"

#include "controls/shared/colours.h"
#include "drawing/gdi/Paintkit.h"
#include "drawing/holders.h"
#include "platform/text/codepage.h"

#include <algorithm>
#include <utility>

namespace {

constexpr COLORREF white = RGB(255, 255, 255), black = RGB(0, 0, 0);
constexpr char ctrlA = 1, ctrlC = 3, ctrlV = 22, ctrlX = 24;

}  // namespace

const MessageTable& CESMaskEdit::Table() {
    static const MessageTable table = MessageTable()
                                          .On(WM_CHAR, &CESMaskEdit::OnChar)
                                          .On(WM_KEYDOWN, &CESMaskEdit::OnKeyDown)
                                          .On(WM_KEYUP, &CESMaskEdit::OnKeyUp)
                                          .On(WM_SETFOCUS, &CESMaskEdit::OnSetFocus)
                                          .On(WM_LBUTTONUP, &CESMaskEdit::OnLButtonUp)
                                          .On(WM_LBUTTONDBLCLK, &CESMaskEdit::OnLButtonDblClk)
                                          .On(WM_GETDLGCODE, &CESMaskEdit::OnGetDlgCode)
                                          .On(WM_COPY, &CESMaskEdit::OnCopy)
                                          .On(WM_CUT, &CESMaskEdit::OnCut)
                                          .On(WM_PASTE, &CESMaskEdit::OnPaste)
                                          .On(WM_CLEAR, &CESMaskEdit::OnClear)
                                          .On(WM_CTLCOLOR | WM_REFLECT, &CESMaskEdit::OnCtlColor)
                                          .OnReflected(EN_KILLFOCUS, &CESMaskEdit::OnLostFocus)
                                          .OnReflected(EN_CHANGE, &CESMaskEdit::OnUpdate)
                                          .OnReflected(EN_UPDATE, &CESMaskEdit::OnUpdate);
    return table;
}

CESMaskEdit::CESMaskEdit() : m_backBrush(white) {}

// How it looks

void CESMaskEdit::SetEditColor(COLORREF back, COLORREF text, BOOL redraw) {
    m_backColor = back;
    m_textColor = text;
    SetBackBrush(m_enabledLook);
    if (!redraw || !m_hWnd) return;
    Invalidate();
    UpdateWindow();
}

void CESMaskEdit::SetBackBrush(BOOL enabled) {
    m_enabledLook = enabled;
    const COLORREF back = m_backColor == CLR_NONE ? white : m_backColor;
    m_backBrush.CreateSolidBrush(enabled ? back : ESGDIGetColor(DisabledFieldColour));
}

CBrush* CESMaskEdit::OnCtlColor(CtlColorRequest& request) {
    request.dc->SetTextColor(m_textColor == CLR_NONE ? black : m_textColor);
    request.dc->SetBkMode(TRANSPARENT);
    return &m_backBrush;
}

void CESMaskEdit::CentreText() {
    CClientDC dc(this);
    Selected selected(dc, GetFont());
    CRect area = GetClientRect();
    area.top = std::max(0, (area.Height() - dc.GetTextMetrics().tmHeight + 1) / 2);
    SetRect(area);
}

// Typing

void CESMaskEdit::OnChar(UINT character) {
    const char typed = static_cast<char>(character);
    const SecondHalf half = std::exchange(m_secondHalf, SecondHalf::None);
    if (half == SecondHalf::Dropped) return;
    const bool firstHalf = half == SecondHalf::None && IsLeadByte(typed);
    if (firstHalf) m_secondHalf = SecondHalf::Dropped;

    if (character == VK_TAB || character == VK_RETURN || character == VK_ESCAPE) return;  // done at key-down
    if (half == SecondHalf::None && !Accepts(character)) return MessageBeep();
    if (!CanType()) return MessageBeep();
    if (m_mode == Mode::Plain) {
        if (firstHalf) m_secondHalf = SecondHalf::Passes;
        Default();
        if (!firstHalf && character >= ' ') PostIfFull();
        return;
    }
    if (RunShortcut(typed)) return;
    if (m_mode == Mode::Number) return TypeNumber(typed);
    TypeMasked(typed);
}

bool CESMaskEdit::CanType() const {
    return m_inputEnabled && !(GetStyle() & ES_READONLY);
}

void CESMaskEdit::Refuse() {
    MessageBeep();
    MSG queued;
    while (PeekMessage(&queued, m_hWnd, WM_CHAR, WM_CHAR, PM_REMOVE)) m_secondHalf = SecondHalf::None;
}

void CESMaskEdit::TypeNumber(char typed) {
    TypedText field = GetField();
    if (typed == VK_BACK) {
        m_number.Backspace(field);
        return ShowField(field);
    }
    if (!m_number.Type(field, typed) || !Fits(field.text)) return Refuse();
    ShowField(field);
    if (typed >= '0' && typed <= '9') PostIfFull();
}

void CESMaskEdit::TypeMasked(char typed) {
    TypedText field = GetField();
    if (typed == VK_BACK) {
        m_mask.Backspace(field);
        ShowField(field);
        Refuse();
        return Tell(WM_EDIT_INPUT, 1, 0);
    }
    switch (m_mask.Type(field, typed)) {
        case InputMask::Typed::Beyond: return MessageBeep();
        case InputMask::Typed::Ignored: return;
        case InputMask::Typed::Full: ShowField(field); return Post(WM_EDIT_FULL);
        case InputMask::Typed::Placed: ShowField(field); return Tell(WM_EDIT_INPUT, 1, field.start);
    }
}

bool CESMaskEdit::RunShortcut(char typed) {
    switch (typed) {
        case ctrlA: return SelectAll(), true;
        case ctrlC: return SendMessage(WM_COPY), true;
        case ctrlV: return SendMessage(WM_PASTE), true;
        case ctrlX: return SendMessage(WM_CUT), true;
        default: return false;
    }
}

void CESMaskEdit::OnKeyDown(UINT key) {
    switch (key) {
        case VK_TAB: Post(WM_EDIT_KEYDOWN, key); break;
        case VK_RETURN: m_enterPressed = true; break;
        case VK_PRIOR:
        case VK_NEXT:
        case VK_UP:
        case VK_DOWN: return Post(WM_EDIT_KEYDOWN, key);
        case VK_HOME:
        case VK_LEFT:
        case VK_RIGHT:
            if (MoveToPlace(key)) return;
            break;
        case VK_END: Default(); return LeaveEmptyPart();
        case VK_DELETE:
            if (!CanType()) return MessageBeep();
            if (IsKeyDown(VK_SHIFT)) break;  // cuts
            if (m_mode == Mode::Number) return DeleteNumber();
            if (m_mode == Mode::Masked && GetField().start < GetWindowTextLength()) return DeleteMasked();
            break;
    }
    Default();
}

// The keys that move the caret: TRUE when they are done, else they move it as in every edit.
bool CESMaskEdit::MoveToPlace(UINT key) {
    const TypedText field = GetField();
    if (key == VK_HOME) {
        const int first = m_mask.m_fixedText.Find('|');
        if (first >= 0) SetSel(first, first);
        return first >= 0;
    }
    if (field.HasSelection()) return false;
    if (key == VK_RIGHT) {
        if (field.start >= field.text.GetLength()) Post(WM_EDIT_KEYDOWN, key);
        return false;
    }
    if (m_mask.m_fixedText.IsEmpty()) {
        if (field.start == 0) Post(WM_EDIT_KEYDOWN, key);
        return false;
    }
    const int place = m_mask.PlaceBefore(field);
    if (place >= 0) SetSel(place, place);
    return true;
}

void CESMaskEdit::DeleteNumber() {
    TypedText field = GetField();
    const bool isSeparator = !field.HasSelection() && field.text.Mid(field.start, 1).FindOneOf(",.") == 0;
    if (!m_number.Delete(field)) return Refuse();
    ShowField(field);
    if (!isSeparator && field.start == field.text.GetLength()) Post(WM_EDIT_FULL);
}

void CESMaskEdit::DeleteMasked() {
    TypedText field = GetField();
    m_mask.Delete(field);
    ShowField(field);
    Tell(WM_EDIT_INPUT, 1, 0);
}

void CESMaskEdit::OnKeyUp(UINT key) {
    Default();
    if (key == VK_RETURN && (m_enterPressed || m_everyEnter)) Post(WM_EDIT_ENTER);
    m_enterPressed = false;
}

// Focus

void CESMaskEdit::OnSetFocus() {
    Default();
    Tell(WM_EDIT_SETFOCUS);
}

void CESMaskEdit::OnLostFocus() {
    if (m_mode == Mode::Number && m_reformat) {
        const CString text = GetWindowText(), printed = m_number.Print(NumberInput::Value(text));
        if (printed != text) SetWindowText(printed);
    }
    Tell(WM_EDIT_KILLFOCUS);
}

// Tab, Enter and Escape are reported to the parent, not used up by the dialog.
LRESULT CESMaskEdit::OnGetDlgCode() {
    return Default() | DLGC_WANTALLKEYS | DLGC_WANTCHARS;
}

void CESMaskEdit::OnLButtonUp() {
    Default();
    LeaveEmptyPart();
}

// Typing goes on behind what a mask already holds, wherever in its empty part the caret was put.
void CESMaskEdit::LeaveEmptyPart() {
    if (m_mode != Mode::Masked) return;
    const TypedText field = GetField();
    const int place = m_mask.PlaceToGoOn(field.text);
    if (!field.HasSelection() && field.start > place) SetSel(place, place);
}

void CESMaskEdit::OnLButtonDblClk() {
    Default();
    SetFocus();
    SelectAll();
}

void CESMaskEdit::Tell(UINT message, WPARAM wParam, LPARAM lParam) {
    if (CWnd* parent = GetParent()) parent->SendMessage(message, wParam, lParam);
}

void CESMaskEdit::Post(UINT message, WPARAM wParam) {
    if (CWnd* parent = GetParent()) parent->PostMessage(message, wParam);
}
