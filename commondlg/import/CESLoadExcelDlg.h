#pragma once

#include "common/Errands.h"
#include "commondlg/import/CustomerSheet.h"
#include "uibase/requests/CustomerGroups.h"

#include <optional>

// Takes the customers of a spreadsheet over into the company's phone book, after a look at them.
class CESLoadExcelDlg : public CESBaseDlgEx {
public:
    CESLoadExcelDlg();
    bool MayClose() override;

protected:
    const MessageTable& Messages() const override;

private:
    void ChooseFile();
    bool IsPartlySaved() const { return m_saved > 0 && m_saved < m_sheet.customers.size(); }
    bool MayBeginAnew();
    void Read();
    void Show(std::optional<CustomerSheet> sheet);
    void Save();
    void SendNext();
    void OnSaved(const TrReply& reply);
    void OnGroups(const TrReply& reply) { m_groups.Take(reply); }
    void Enable(std::initializer_list<int> buttons, bool enable);

    CString m_path;
    CustomerSheet m_sheet;
    std::size_t m_saved = 0, m_sent = 0;  // how many of them
    PendingReply m_saving{*this};
    CustomerGroups m_groups{*this};
    Errands m_errands;
};
