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
    void EnableInput(BOOL enable) { m_inputEnabled = enable; }     // FALSE: typing only beeps
    void ReportEveryEnter(BOOL every) { m_everyEnter = every; }    // also one that was pressed in another window

    void SetMaskedFormat(CString mask);  // an empty one: plain text again
    void SetFixedText(CString text);
    void SetMaskedText(const CString& value);
    CString ApplyMask(const CString& value) const { return m_mask.Apply(value); }
    CString RemoveMaskLiterals(const CString& text, BOOL useMask) const { return m_mask.Remove(text, useMask, false); }
    CString GetFormalText(BOOL useMask) const;  // what was filled in; empty unless masked
    CString GetFormalTextContainSpace(BOOL useMask) const;

    void SetNumberUnit(int digits, int decimals);
    void AllowMinus(BOOL allow) { m_number.m_minus = allow; }
    void UseGrouping(BOOL use) { m_number.m_grouping = use; }
    void ReformatOnFocusLoss(BOOL reformat) { m_reformat = reformat; }
    void SetNumber(double value);
    double GetNumber() const;
    void Count(double step, double bound);  // on or, with a negative step, back, no further than to the bound
    CString GetNumberString() const;        // without separators
    CString GetNumberPowString() const;     // without the decimal point: 1,234.56 is 123456
    CString FormatNumber(const CString& text) const { return m_number.Format(text); }
    static CString RemoveComma(const CString& text) { return NumberInput::RemoveComma(text); }

    void CentreText();  // in its height, until the next size or font

    static const MessageTable& Table();

protected:
    const MessageTable& Messages() const override { return Table(); }
    BOOL OnCommand(WPARAM wParam, LPARAM lParam) override;

    // Which typed characters may come in at all; of a double-byte one the first byte is asked about.
    virtual bool Accepts(UINT) const { return true; }

    void OnChar(UINT character);
    void OnKeyDown(UINT key);
    void OnKeyUp(UINT key);
    void OnSetFocus();
    void OnLostFocus();  // EN_KILLFOCUS
    void OnLButtonUp();
    void OnLButtonDblClk();
    void OnPaste();
    void SelectAll();

private:
    enum class SecondHalf { None, Passes, Dropped };

    CBrush* OnCtlColor(CtlColorRequest& request);
    void OnUpdate() {}
    LRESULT OnGetDlgCode();
    void OnCopy();
    void OnCut();
    void OnClear();

    void TypeNumber(char typed);
    void TypeMasked(char typed);
    void DeleteNumber();
    void DeleteMasked();
    bool RunShortcut(char typed);
    bool MoveToPlace(UINT key);
    void LeaveEmptyPart();

    bool CanType() const;
    void Refuse();
    TypedText GetField() const;
    void ShowField(const TypedText& field);
    bool Fits(const CString& text) const;
    void PostIfFull();
    void Tell(UINT message, WPARAM wParam = 0, LPARAM lParam = 0);
    void Post(UINT message, WPARAM wParam = 0);

    Mode m_mode = Mode::Plain;
    InputMask m_mask;
    NumberInput m_number;
    BOOL m_inputEnabled = TRUE;
    BOOL m_enabledLook = TRUE;
    BOOL m_reformat = TRUE;
    BOOL m_everyEnter = FALSE;
    bool m_enterPressed = false;
    bool m_signRoom = false;  // the text limit counts a leading '-'
    SecondHalf m_secondHalf = SecondHalf::None;
    COLORREF m_backColor = CLR_NONE;
    COLORREF m_textColor = CLR_NONE;
    CBrush m_backBrush;
};
