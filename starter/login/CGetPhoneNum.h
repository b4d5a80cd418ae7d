#pragma once

#include "starter/parts/CESNCDrawDlg.h"

// Asks for the company's representative number.
class CGetPhoneNum : public CESNCDrawDlg {
public:
    explicit CGetPhoneNum(const CString& number);

    const CString& Number() const { return m_number; }
    BOOL PreTranslateMessage(MSG* message) override;

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void Accept();

    CString m_number;
};
