#pragma once

#include "uibase/dialog/CESBaseDlgEx.h"

// Asks for the name of a new sales branch or department.
class CESAdminInput : public CESBaseDlgEx {
public:
    CESAdminInput(CWnd* parent, bool isBranch);

    const CString& Name() const { return m_name; }  // after IDOK

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void Take();

    const bool m_isBranch;
    CString m_name;
};
