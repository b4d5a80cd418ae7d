#pragma once

#include "admin/companies/CustomerCompany.h"
#include "admin/lines/CompanyLine.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/requests/PendingReply.h"
#include "uibase/requests/Saving.h"

#include <map>

// The lines of the company that the operator has open, with all that is set for them.
class LinesPage : public CESBaseDlgEx {
public:
    explicit LinesPage(std::function<void()> listener);  // hears when all lines of a company are there

    void ShowNone();  // of a new company
    void ShowLinesOf(const CString& company);
    void BelongTo(const CString& company) { m_company = company; }  // it was new
    void EnableSales(bool isBranch);
    bool HasUnsaved() const override;
    std::vector<CustomerCompany::Line> SoldTo() const;  // those that the company has saved

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void OnLines(const TrReply& reply);
    void Add(CompanyLine line, bool ticked);
    void ShowRow(int row);
    void EnableCells(int row);

    void AddNew();
    void AddForStatistics();
    void OnCell(GridCell cell);
    void OnChosen(GridCell cell);
    void OnEdited(GridCell cell);
    bool AcceptsText(int row, Field field, const CString& text);
    void SetInTicked(int except, Field field, const CString& value, bool isCode);

    void Save();
    void SaveOver(const std::vector<TrReply>& now);
    void SendTicked();
    void Delete();
    std::deque<TrRequest> Requests(const char* mode, const std::vector<int>& rows);
    void KeepAsSaved(const std::map<int, CompanyLine>& sent, const TrReply& answer);
    void RemoveDeleted(const TrReply& answer);
    void RemoveRow(int row);

    CGridworkMng& List() const;
    CompanyLine& At(int row);  // rows move when they are sorted
    bool HasCompany();

    std::function<void()> m_listener;
    CString m_company;
    std::map<int, CompanyLine> m_lines;  // by their numbers as listed items
    int m_countAdded = 0;
    bool m_isBranch = false;
    PendingReply m_reading{*this};
    Saving m_saving{*this, Saving::Doubles};
};
