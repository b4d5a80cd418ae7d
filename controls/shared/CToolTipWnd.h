#pragma once

#include "platform/paint/gdi.h"
#include "platform/window/CWnd.h"

// The balloon under a password field that warns while Caps Lock is on.
class CToolTipWnd : public CWnd {
public:
    BOOL Create(CWnd* owner, CWnd* field);
    void Update();  // shows or hides it; to be called for every message that passes the field

    static const MessageTable& Table();

protected:
    const MessageTable& Messages() const override { return Table(); }

private:
    void OnPaint();
    BOOL PointAt(int x);

    CWnd* m_field = nullptr;
    CRgn m_shape;
    int m_pointerX = 0;  // where the balloon's tip is
};
