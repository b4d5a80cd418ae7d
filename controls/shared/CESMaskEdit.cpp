#include "controls/shared/CESMaskEdit.h"

#include "controls/gdi/Paintkit.h"
#include "controls/shared/colours.h"
#include "platform/system/clipboard.h"
#include "platform/text/codepage.h"
#include "uibase/drawing/holders.h"

#include <algorithm>
#include <cmath>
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

// Masks

void CESMaskEdit::SetMaskedFormat(CString mask) {
    m_mask = {.m_mask = mask.Trim(), .m_fixedText = ""};
    m_mode = mask.IsEmpty() ? Mode::Plain : Mode::Masked;
    if (m_mode == Mode::Plain || !m_hWnd) return;
    SetLimitText(static_cast<UINT>(m_mask.Length()));
    if (m_inputEnabled) SetWindowText(m_mask.Empty());
}

void CESMaskEdit::SetFixedText(CString text) {
    m_mask.m_fixedText = text.Trim();
    if (m_inputEnabled && m_hWnd) SetWindowText(m_mask.Empty());
}

void CESMaskEdit::SetMaskedText(const CString& value) {
    if (m_mode == Mode::Masked) SetWindowText(ApplyMask(value));
}

CString CESMaskEdit::GetFormalText(BOOL useMask) const {
    return m_mode == Mode::Masked ? m_mask.Remove(GetWindowText(), useMask, false) : CString();
}

CString CESMaskEdit::GetFormalTextContainSpace(BOOL useMask) const {
    return m_mode == Mode::Masked ? m_mask.Remove(GetWindowText(), useMask, true) : CString();
}

// Numbers

void CESMaskEdit::SetNumberUnit(int digits, int decimals) {
    m_number.m_digits = digits;
    m_number.m_decimals = decimals;
    m_mode = Mode::Number;
    m_signRoom = false;
    if (m_hWnd) SetLimitText(static_cast<UINT>(m_number.Limit()));
}

void CESMaskEdit::SetNumber(double value) {
    if (m_mode == Mode::Number) SetWindowText(m_number.Print(value));
}

double CESMaskEdit::GetNumber() const {
    return m_mode == Mode::Number ? static_cast<double>(NumberInput::Value(GetWindowText())) : 0.0;
}

CString CESMaskEdit::GetNumberString() const {
    return m_mode == Mode::Number ? RemoveComma(GetWindowText()) : CString();
}

CString CESMaskEdit::GetNumberPowString() const {
    return CString::Formatted("%.0f", GetNumber() * std::pow(10, m_number.m_decimals));
}

// Typing

void CESMaskEdit::OnChar(UINT character) {
    const char typed = static_cast<char>(character);
    const SecondHalf half = std::exchange(m_secondHalf, SecondHalf::None);
    if (half == SecondHalf::Dropped) return;
    const bool firstHalf = half == SecondHalf::None && IsLeadByte(typed);
    if (firstHalf) m_secondHalf = SecondHalf::Dropped;

    if (half == SecondHalf::None && !Accepts(character)) return MessageBeep();
    if (character == VK_TAB || character == VK_RETURN || character == VK_ESCAPE) return;  // done at key-down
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
    FieldText field = GetField();
    if (typed == VK_BACK) {
        m_number.Backspace(field);
        return ShowField(field);
    }
    if (!m_number.Type(field, typed) || !Fits(field.text)) return Refuse();
    ShowField(field);
    if (typed >= '0' && typed <= '9') PostIfFull();
}

void CESMaskEdit::TypeMasked(char typed) {
    FieldText field = GetField();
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
        case VK_DELETE:
            if (!CanType()) return MessageBeep();
            if (m_mode == Mode::Number) return DeleteNumber();
            if (m_mode == Mode::Masked && GetField().start < GetWindowTextLength()) return DeleteMasked();
            break;
    }
    Default();
}

// The keys that move the caret: TRUE when they are done, else they move it as in every edit.
bool CESMaskEdit::MoveToPlace(UINT key) {
    FieldText field = GetField();
    const bool hasFixedText = !m_mask.m_fixedText.IsEmpty();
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
    if (!hasFixedText) {
        if (field.start == 0) Post(WM_EDIT_KEYDOWN, key);
        return false;
    }
    const int place = m_mask.PlaceBefore(field);
    if (place >= 0) SetSel(place, place);
    return true;
}

void CESMaskEdit::DeleteNumber() {
    FieldText field = GetField();
    const bool isSeparator = !field.HasSelection() && field.text.Mid(field.start, 1).FindOneOf(",.") == 0;
    if (!m_number.Delete(field)) return Refuse();
    ShowField(field);
    if (!isSeparator && field.start == field.text.GetLength()) Post(WM_EDIT_FULL);
}

void CESMaskEdit::DeleteMasked() {
    FieldText field = GetField();
    m_mask.Delete(field);
    ShowField(field);
    Tell(WM_EDIT_INPUT, 1, 0);
}

void CESMaskEdit::OnKeyUp(UINT key) {
    Default();
    if (key == VK_RETURN && (m_enterPressed || m_everyEnter)) Post(WM_EDIT_ENTER);
    m_enterPressed = false;
}

// Clipboard

BOOL CESMaskEdit::OnCommand(WPARAM wParam, LPARAM lParam) {
    switch (LOWORD(static_cast<LPARAM>(wParam))) {
        case CommandCut: return SendMessage(WM_CUT), TRUE;
        case CommandCopy: return SendMessage(WM_COPY), TRUE;
        case CommandPaste: return SendMessage(WM_PASTE), TRUE;
        default: return CEdit::OnCommand(wParam, lParam);
    }
}

void CESMaskEdit::OnCopy() {
    if (m_mode != Mode::Masked) {
        Default();
        return;
    }
    const CString copied = m_mask.Copy(GetField());
    if (!copied.IsEmpty()) SetClipboardText(copied);
}

void CESMaskEdit::OnCut() {
    if (m_mode == Mode::Plain) {
        Default();
        return;
    }
    SendMessage(WM_COPY);
    SendMessage(WM_CLEAR);
}

void CESMaskEdit::OnClear() {
    FieldText field = GetField();
    if (m_mode == Mode::Plain) {
        Default();
        return;
    }
    if (!CanType()) return MessageBeep();
    if (!field.HasSelection()) return;
    if (m_mode == Mode::Number)
        m_number.Delete(field);
    else
        m_mask.Delete(field);
    ShowField(field);
}

void CESMaskEdit::OnPaste() {
    if (m_mode == Mode::Plain) {
        Default();
        return;
    }
    if (!CanType()) return MessageBeep();
    FieldText field = GetField();
    if (m_mode == Mode::Masked)
        m_mask.Paste(field, GetClipboardText());
    else if (!m_number.Paste(field, GetClipboardText()) || !Fits(field.text))
        return Refuse();
    ShowField(field);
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

void CESMaskEdit::OnLButtonDblClk() {
    Default();
    SetFocus();
    SelectAll();
}

// The text and its selection

FieldText CESMaskEdit::GetField() const {
    FieldText field{.text = GetWindowText()};
    GetSel(field.start, field.end);
    return field;
}

void CESMaskEdit::ShowField(const FieldText& field) {
    if (m_mode == Mode::Number && NumberInput::HasSign(field.text) != m_signRoom) {
        m_signRoom = !m_signRoom;
        SetLimitText(m_signRoom ? GetLimitText() + 1 : GetLimitText() - 1);
    }
    if (field.text != GetWindowText()) SetWindowText(field.text);
    SetSel(field.start, field.end);
}

bool CESMaskEdit::Fits(const CString& text) const {
    const int sign = NumberInput::HasSign(text) && !m_signRoom ? 1 : 0;
    return text.GetLength() - sign <= static_cast<int>(GetLimitText());
}

void CESMaskEdit::SelectAll() {
    SetSel(0, -1);
}

void CESMaskEdit::PostIfFull() {
    if (GetField().end == static_cast<int>(GetLimitText())) Post(WM_EDIT_FULL);
}

void CESMaskEdit::Tell(UINT message, WPARAM wParam, LPARAM lParam) {
    if (CWnd* parent = GetParent()) parent->SendMessage(message, wParam, lParam);
}

void CESMaskEdit::Post(UINT message, WPARAM wParam) {
    if (CWnd* parent = GetParent()) parent->PostMessage(message, wParam);
}
