#pragma once

#include "drawing/holders.h"
#include "platform/controls/CToolTipCtrl.h"

// A tip in the system's own font.
class CESToolTipCtrlEx : public CToolTipCtrl {
public:
    // Opens over a control, with its text. FALSE when it can't be made.
    BOOL Open(CWnd* control, const char* text);
    static const MessageTable& Table();

protected:
    const MessageTable& Messages() const override { return Table(); }

private:
    void OnActivateApp();
    void TakeFont();

    SharedFont m_font;
};
