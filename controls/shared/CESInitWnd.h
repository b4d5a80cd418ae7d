#pragma once

#include "platform/window/CWnd.h"

// The grey hint that covers an empty edit until it has the focus.
class CESInitWnd : public CWnd {
public:
    BOOL Create(CWnd* edit);
    void SetHint(const char* hint);
    void SetBackColor(COLORREF colour);
    void Follow();  // covers the edit, and shows when there is nothing else to see
    void ShowWhenEmpty();

    static const MessageTable& Table();

protected:
    const MessageTable& Messages() const override { return Table(); }

private:
    void OnPaint();
    BOOL OnEraseBackground(CDC&) { return TRUE; }
    void GiveWay();

    CWnd* m_edit = nullptr;
    CString m_hint;
    COLORREF m_backColor = RGB(255, 255, 255);
};
