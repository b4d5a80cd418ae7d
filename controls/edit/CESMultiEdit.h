/*
 * A multi-line edit that belongs to a field, reports to it and is painted with its brush. The
 * field passes itself in and must outlive the edit.
 */
#pragma once

#include "platform/controls/standard.h"

class CBrush;
class CTypefieldCtrl;

// The multi-line edit inside a field.
class CESMultiEdit : public CEdit {
public:
    explicit CESMultiEdit(CTypefieldCtrl& control) : m_control(control) {}
    BOOL Create(DWORD style, CWnd* parent, UINT id);
    // Only a flag that the handlers check: the window itself stays enabled and can still take the
    // focus.
    void EnableInput(BOOL enable) { m_inputEnabled = enable; }
    void UpdateScrollBar();
    CString GetShownLines() const;  // a line break wherever a line is shown to end

    static const MessageTable& Table();

protected:
    const MessageTable& Messages() const override { return Table(); }

private:
    void OnChar(UINT character);
    void OnKeyDown(UINT key);
    void OnEdit();
    void OnChange();
    void OnRButtonDown();
    void OnSetFocus(WPARAM from, LPARAM);
    void OnKillFocus(WPARAM to, LPARAM);
    void OnSize();
    void OnSetFont();
    LRESULT OnGetDlgCode();
    CBrush* OnCtlColor(CtlColorRequest& request);

    CTypefieldCtrl& m_control;
    BOOL m_inputEnabled = TRUE;
    // Stays 1 until the first WM_SETFONT measures it, so that dividing by it is possible from the
    // start.
    int m_lineHeight = 1;
};
