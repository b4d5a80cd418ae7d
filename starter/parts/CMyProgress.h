#pragma once

#include "platform/controls/CProgressCtrl.h"

// The progress bar of the starter's windows.
class CMyProgress : public CProgressCtrl {
public:
    void SetPos(int position);

protected:
    const MessageTable& Messages() const override;

private:
    void OnPaint();
};
