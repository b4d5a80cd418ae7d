#pragma once

#include "uibase/dialog/CESBaseDlgEx.h"

// That the law wants sender numbers registered, and where that is done.
class CVOVarezMsgNotice : public CESBaseDlgEx {
public:
    CVOVarezMsgNotice(CWnd* parent, const CString& sender);

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void OpenPage();

    CString m_sender;
};
