#pragma once

#include "controls/edit/CESChildEdit.h"
#include "controls/edit/CESMultiEdit.h"
#include "controls/shared/CESFieldFrame.h"
#include "controls/shared/CESInitWnd.h"
#include "controls/shared/CToolTipWnd.h"

// A text field: a frame with small buttons around a single-line or a multi-line edit.
class CTypefieldCtrl : public CESFieldFrame {
public:
    CTypefieldCtrl(CWnd* owner, int kind, DWORD editStyle);
    ~CTypefieldCtrl() override;

    CESChildEdit* Single() const { return m_single.get(); }  // one of the two
    CESMultiEdit* Multi() const { return m_multi.get(); }
    CEdit* GetEdit() override;

    void SetHint(const char* hint) { m_hint.SetHint(hint); }
    void SetBackColor(COLORREF colour);
    void SetDrawBorder(BOOL draw);
    void EnableEdit(BOOL enable);
    BOOL IsEditEnabled() const { return m_enabled; }
    void UseShownLines(BOOL use) { m_shownLines = use; }
    void SetText(const char* text, bool select);
    CString GetText();
    CBrush* GetBackBrush() { return &m_backBrush; }

    // From the inner edit.
    void EditChanged();
    void EditSized() { m_hint.Follow(); }
    void EditGotFocus(HWND from);
    void EditLostFocus(HWND to);

    BOOL PreTranslateMessage(MSG* message) override;
    static const MessageTable& Table();

protected:
    const MessageTable& Messages() const override { return Table(); }
    void BuildParts() override;
    void PlaceEdit() override;
    void ShowEnabled(BOOL enabled) override;
    COLORREF BackColor() const override;
    COLORREF BorderColor() const override;
    void OnButton(int id) override;

private:
    template <UINT message>
    void PassOn(WPARAM, LPARAM lParam) {
        Notify(message, lParam);
    }
    void OnSetFocus() { GetEdit()->SetFocus(); }

    int m_kind;
    DWORD m_editStyle;
    BOOL m_drawBorder = TRUE;
    BOOL m_shownLines = TRUE;
    COLORREF m_backColor = CLR_NONE;
    CBrush m_backBrush;
    std::unique_ptr<CESChildEdit> m_single;
    std::unique_ptr<CESMultiEdit> m_multi;
    CESInitWnd m_hint;
    CToolTipWnd m_capsLockWarning;
};
