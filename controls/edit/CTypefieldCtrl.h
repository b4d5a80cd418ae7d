/*
 * A field that owns one of two edits and offers a common face for both. Callers set colours, text
 * and spin steps here; the inner edit calls back through the group of Edit... methods. What the
 * edit notifies by message is passed on to the owner by PassOn.
 */
#pragma once

#include "controls/edit/CESChildEdit.h"
#include "controls/edit/CESMultiEdit.h"
#include "controls/edit/Typefield.h"
#include "controls/shared/CESFieldFrame.h"
#include "controls/shared/CESInitWnd.h"
#include "controls/shared/CToolTipWnd.h"

#include <limits>

// A text field: a frame with small buttons around a single-line or a multi-line edit.
class CTypefieldCtrl : public CESFieldFrame {
public:
    CTypefieldCtrl(CWnd* owner, int kind, DWORD editStyle);
    ~CTypefieldCtrl() override;

    CESChildEdit* Single() const { return m_single.get(); }  // one of the two
    CESMultiEdit* Multi() const { return m_multi.get(); }
    // Never null: the constructor makes one of the two. It gives the part that both kinds share,
    // while Single() and Multi() are for what only one can do and need a null check.
    CEdit* GetEdit() override;

    void SetHint(const char* hint) { m_hint.SetHint(hint); }
    void SetBackColor(COLORREF colour);
    void SetDrawBorder(BOOL draw);
    void EnableEdit(BOOL enable);
    BOOL IsEditEnabled() const { return m_enabled; }
    void UseShownLines(BOOL use) { m_shownLines = use; }
    struct Spin {
        double step, bound;
    };
    void SetSpinUp(Spin spin) { m_up = spin; }
    void SetSpinDown(Spin spin) { m_down = spin; }
    void SetText(const char* text, bool select);
    void SetNumber(double number);
    CString GetText();
    CBrush* GetBackBrush() { return &m_backBrush; }

    // From the inner edit.
    void EditChanged();
    // The hint lies over the edit, so it has to move along with it.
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
    // Sends the edit's message on under the same number with its lParam; the incoming wParam is
    // dropped. The number is a template argument so that each table entry gets its own handler.
    template <UINT message>
    void PassOn(WPARAM, LPARAM lParam) {
        Notify(message, lParam);
    }
    // The frame keeps no focus for itself; whatever focuses the field ends up in the edit.
    void OnSetFocus() { GetEdit()->SetFocus(); }
    LRESULT OnGetDlgCode() { return m_single ? DLGC_HASSETSEL : 0; }  // selects its text when Tab comes to it

    // True only with a single-line edit, so those who ask may use m_single without a further
    // check.
    bool HasSpinButtons() const { return m_single && (m_kind == FieldSearchSpin || m_kind == FieldSpin); }
    void CountUp();
    void CountDown();
    void TakeBackColor();

    int m_kind;
    DWORD m_editStyle;
    BOOL m_drawBorder = TRUE;
    bool m_isSet = false;  // by the program, just now: no change to tell of
    BOOL m_shownLines = TRUE;
    // Until set otherwise, up goes by 1 with no practical limit, and down by 1 as far as 0.
    Spin m_up{1, std::numeric_limits<double>::max()}, m_down{1, 0};
    // CLR_NONE stands for no colour set, which BackColor() answers with white.
    COLORREF m_backColor = CLR_NONE;
    CBrush m_backBrush;
    // Declared before m_hint and m_capsLockWarning, which are attached to the edit: members are
    // destroyed in reverse, so the edit goes after them.
    std::unique_ptr<CESChildEdit> m_single;
    std::unique_ptr<CESMultiEdit> m_multi;
    CESInitWnd m_hint;
    CToolTipWnd m_capsLockWarning;
};
