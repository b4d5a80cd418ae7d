#pragma once

#include "starter/parts/CESNCDrawDlg.h"

// Tells that the program was changed and goes on by itself after ten seconds.
class CDialogWait : public CESNCDrawDlg {
public:
    CDialogWait();

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void OnTimer();
    void Continue() { EndDialog(IDOK); }
    BOOL OnEraseBkgnd(CDC& dc);
    CBrush* OnCtlColor(CtlColorRequest& request);

    int m_ticks = 0;
    CBrush m_ground;
};
