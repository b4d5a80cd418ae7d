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
    bool MaySend();
    void SendNext();
    void OnAnswer(const TrReply* reply, std::size_t count);
    void OnGroups(const TrReply& reply) { m_groups.Take(reply); }
    void Enable(std::initializer_list<int> buttons, bool enable);

    CString m_path;
    CustomerSheet m_sheet;
    std::size_t m_saved = 0;      // how many of them
    bool m_isUnanswered = false;  // the next ones are on their way, or perhaps saved
    QuietQuestion m_saving;
    Hold m_hold;
    CustomerGroups m_groups{*this};
    Errands m_errands;
};
