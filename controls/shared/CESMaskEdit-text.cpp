#include "controls/shared/CESMaskEdit.h"

#include "platform/system/clipboard.h"

#include <algorithm>
#include <cmath>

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

void CESMaskEdit::Count(double step, double bound) {
    const double number = static_cast<double>(NumberInput::Value(GetWindowText()));
    if (step > 0 ? number >= bound : number <= bound) return;
    const double next = step > 0 ? std::min(number + step, bound) : std::max(number + step, bound);
    const CString text = m_mode == Mode::Number ? m_number.Print(next) : NumberInput{.m_grouping = false}.Print(next);
    if (!CanType() || m_mode == Mode::Masked || !Fits(text)) return MessageBeep();
    SetWindowText(text);
    SelectAll();
}

CString CESMaskEdit::GetNumberString() const {
    return m_mode == Mode::Number ? RemoveComma(GetWindowText()) : CString();
}

CString CESMaskEdit::GetNumberPowString() const {
    return CString::Formatted("%.0f", GetNumber() * std::pow(10, m_number.m_decimals));
}

// The text and its selection

TypedText CESMaskEdit::GetField() const {
    TypedText field{.text = GetWindowText()};
    GetSel(field.start, field.end);
    return field;
}

void CESMaskEdit::ShowField(const TypedText& field) {
    if (m_mode == Mode::Number && NumberInput::HasSign(field.text) != m_signRoom) {
        m_signRoom = !m_signRoom;
        SetLimitText(m_signRoom ? GetLimitText() + 1 : GetLimitText() - 1);
    }
    if (field.text != GetWindowText()) SetWindowText(field.text);
    SetSel(field.start, field.end);
}

bool CESMaskEdit::Fits(const CString& text) const {
    const int sign = NumberInput::HasSign(text) && !m_signRoom ? 1 : 0, limit = static_cast<int>(GetLimitText());
    return limit == 0 || text.GetLength() - sign <= limit;
}

void CESMaskEdit::SelectAll() {
    SetSel(0, -1);
}

void CESMaskEdit::PostIfFull() {
    if (GetField().end == static_cast<int>(GetLimitText())) Post(WM_EDIT_FULL);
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
    if (m_mode == Mode::Plain && CanType()) {
        Default();
        return;
    }
    SendMessage(WM_COPY);
    SendMessage(WM_CLEAR);
}

void CESMaskEdit::OnClear() {
    if (!CanType()) return MessageBeep();
    TypedText field = GetField();
    if (m_mode == Mode::Plain) {
        Default();
        return;
    }
    if (!field.HasSelection()) return;
    if (m_mode == Mode::Number)
        m_number.Delete(field);
    else
        m_mask.Delete(field);
    ShowField(field);
}

void CESMaskEdit::OnPaste() {
    if (!CanType()) return MessageBeep();
    if (m_mode == Mode::Plain) {
        Default();
        return;
    }
    TypedText field = GetField();
    if (m_mode == Mode::Masked)
        m_mask.Paste(field, GetClipboardText());
    else if (!m_number.Paste(field, GetClipboardText()) || !Fits(field.text))
        return Refuse();
    ShowField(field);
}
