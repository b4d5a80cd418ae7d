#pragma once

#include "common/keys.h"
#include "transactions/KeptRow.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/requests/Saving.h"

#include <map>

// What was talked about with a customer, to be read.
class TalksPage : public CESBaseDlgEx {
public:
    TalksPage();

    void ShowTalksWith(const CString& customerKey, const CString& name);  // loads them once
    void Clear();

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void LoadTalks(const char* direction);
    void ShowTalks();
    void OnRow(GridCell cell);
    void ShowText(int row, const CString& text);

    Saving m_looks{*this, Saving::Harmless};  // it only looks
    CString m_customerKey, m_name;
    std::map<CString, CString, KeyOrder> m_users;  // their names, by their keys
    std::vector<KeptRow> m_talks;                  // as the list shows them
    int m_chosen = -1;
};
