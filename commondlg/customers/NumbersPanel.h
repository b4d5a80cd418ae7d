#pragma once

#include "uibase/dialog/CGridworkMng.h"
#include "uibase/requests/PendingReply.h"
#include "uibase/requests/Saving.h"

// The further numbers of a customer.
class NumbersPanel : public CESBaseDlgEx {
public:
    NumbersPanel();

    void ShowNumbersOf(const CString& customerKey);  // empty: a new customer, who has none yet
    void KeepAs(const CString& customerKey) { m_customerKey = customerKey; }

    bool HasUnsaved() const override;
    bool SaveUnsaved(std::function<void()> whenSaved);  // false: there is nothing to save

protected:
    const MessageTable& Messages() const override;

private:
    struct Entry {
        CString number, label;
        bool operator==(const Entry&) const = default;
    };
    struct Listed {
        CString number;  // the row shows it masked
        Entry saved{};   // as the server has it; without a number: not yet
    };

    void AddNumber();
    void SaveChecked();
    void DeleteChecked();
    void Save(const std::vector<int>& rows, std::function<void()> whenSaved);
    void Send(std::deque<TrRequest> requests, std::function<void()> whenChanged);
    TrRequest Request(const char* mode) const;
    static void AddEntry(TrRequest& request, const Entry& entry);
    std::vector<int> CheckedRows() const;
    Entry At(int row) const;

    void OnNumbers(const TrReply& reply);
    void ShowNumbers(const TrReply& reply);
    void OnChanged(const TrRow& request);
    void Remove(int row);
    void OnEditBegin(GridCell cell);
    void OnEditEnd(GridCell cell);
    CGridworkMng& List() const { return Control<CGridworkMng>(4079); }

    PendingReply m_loading{*this};
    Saving m_saving{*this, Saving::Harmless};
    CString m_customerKey;
    std::vector<Listed> m_numbers;  // as the rows
};
