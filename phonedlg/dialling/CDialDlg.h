#pragma once

#include "phonedlg/frame/ImageButtons.h"

constexpr UINT WM_DIALPAD_KEY = 0xA552;  // to the parent, wParam: the key's character

// The twelve keys of a telephone.
class CDialDlg : public CWnd {
public:
    // As large as the room allows. It begins at the top, or above that if it has to.
    BOOL Create(const CRect& room, int top, CWnd* dialog);

protected:
    const MessageTable& Messages() const override;

private:
    BOOL OnEraseBkgnd(CDC&) { return TRUE; }
    void OnPaint();
    void OnMouseMove(UINT, CPoint point) { m_keys.Move(point); }
    void OnMouseLeave() { m_keys.Leave(); }
    void OnLButtonDown(UINT, CPoint point) { m_keys.Press(point); }
    void OnLButtonUp(UINT, CPoint point);

    ImageButtons m_keys{*this};
};
