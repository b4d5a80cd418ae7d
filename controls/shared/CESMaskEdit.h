#pragma once

#include "controls/shared/InputMask.h"
#include "controls/shared/notifications.h"
#include "controls/shared/NumberInput.h"
#include "platform/controls/standard.h"
#include "platform/paint/gdi.h"

// The single-line edit in every input control: plain text, a number with thousands separators, or a mask such as 9999/99/99.
// It tells its parent of typing, a full field, keys that leave it, Enter and the focus by WM_EDIT_... messages.
class CESMaskEdit : public CEdit {
public:
    enum class Mode { Plain, Number, Masked };
    static constexpr int CommandCut = 12001, CommandCopy = 12002, CommandPaste = 12003;

    CESMaskEdit();

    Mode GetMode() const { return m_mode; }
    void SetEditColor(COLORREF back, COLORREF text, BOOL redraw);  // -1: white and black
    void SetBackBrush(BOOL enabled);                               // the grey of a disabled field, or the back colour
    void EnableInput(BOOL enable) { m_inputEnabled = enable; }     // else typing only beeps
    void ReportEveryEnter(BOOL every) { m_everyEnter = every; }    // also one that was pressed in another window

    void SetMaskedFormat(CString mask);  // an empty one: plain text again
    void SetFixedText(CString text);
    void SetMaskedText(const CString& value);
    CString ApplyMask(const CString& value) const;
    CString RemoveMaskLiterals(const CString& text, BOOL useMask) const;
    CString GetFormalText(BOOL useMask) const;  // what was filled in; empty unless masked
    CString GetFormalTextContainSpace(BOOL useMask) const;

    void SetNumberUnit(int digits, int decimals);
    void AllowMinus(BOOL allow) { m_number.m_minus = allow; }
    void UseGrouping(BOOL use) { m_number.m_grouping = use; }
    void ReformatOnFocusLoss(BOOL reformat) { m_reformat = reformat; }
    void SetNumber(double value);
    double GetNumber() const;
    CString GetNumberString() const;     // without separators
    CString GetNumberPowString() const;  // without the decimal point: 1,234.56 is 123456
    CString FormatNumber(const CString& text) const { return m_number.Format(text); }

    static const MessageTable& Table();

protected:
    const MessageTable& Messages() const override { return Table(); }
    BOOL OnCommand(WPARAM wParam, LPARAM lParam) override;

    void OnChar(UINT character);
    void OnKeyDown(UINT key);
    void OnKeyUp(UINT key);
    void OnSetFocus();
    void OnLButtonDblClk();
    void SelectAll();
    BOOL IsInputEnabled() const { return m_inputEnabled; }

private:
    struct Selection {
        int start = 0, end = 0;
        bool IsEmpty() const { return start == end; }
    };

    Mode m_mode = Mode::Plain;
    InputMask m_mask;
    NumberInput m_number;
    BOOL m_inputEnabled = TRUE;
    BOOL m_enabledLook = TRUE;
    BOOL m_reformat = TRUE;
    BOOL m_everyEnter = FALSE;
    bool m_enterPressed = false;
    bool m_secondByte = false;  // of a refused double-byte character is still to come
    COLORREF m_backColor = CLR_NONE;
    COLORREF m_textColor = CLR_NONE;
    CBrush m_backBrush;
};
