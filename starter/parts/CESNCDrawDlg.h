#pragma once

#include "platform/paint/gdi.h"
#include "platform/window/CDialog.h"

// A small dialog of the starter: it draws its own caption, frame, close button and BS_OWNERDRAW buttons, so that it needs none of
// the control libraries.
class CESNCDrawDlg : public CDialog {
public:
    explicit CESNCDrawDlg(const DialogTemplate& form);

    BOOL PreTranslateMessage(MSG* message) override;

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override { return Table(); }
    static const MessageTable& Table();

private:
    BOOL OnEraseBkgnd(CDC& dc);
    CBrush* OnCtlColor(CtlColorRequest& request);
    void OnDrawItem(WPARAM id, LPARAM item);
    void OnNcCalcSize(NCCALCSIZE_PARAMS& sizes);
    void OnNcPaint();
    LRESULT OnNcHitTest(CPoint screen);
    void OnNcLButtonDown(CPoint screen);
    void OnNcLButtonUp(CPoint screen);
    void OnNcMouseMove(CPoint screen);
    void OnNcMouseLeave();

    CRect CloseButton() const;  // from the window's corner
    bool IsOverClose(CPoint screen) const;

    CBrush m_white{RGB(255, 255, 255)};
    CBitmap m_close, m_closeDown;
    bool m_isPressed = false, m_isPointed = false;
};
