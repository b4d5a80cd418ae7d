#pragma once

#include "store/records.h"
#include "uibase/lists/OrderedListDialog.h"
#include "uibase/requests/PendingReply.h"

// A user's speed-dial keys and their order: customers of the company, or numbers typed in.
class CESDialPermit : public OrderedListDialog {
public:
    CESDialPermit(CWnd* parent, const CString& targetId);  // targetId: whose keys they are

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;
    std::vector<CString> TextsOf(int item) const override;
    void OnRemoved(const std::vector<int>&) override {}
    TrRequest SaveRequest(bool withList) const override;
    std::function<void()> WhenSaved() const override;

private:
    TrRequest KeysRequest(const char* mode) const;
    void Load();

    void Search();
    void AskForPage();
    void OnCustomers(const TrReply& reply);

    void AddRows();

    void TakeTicked();
    _ESDialList TypedKey(int row) const;

    const _ESDialList& Key(int item) const { return m_keys[item]; }

    CString m_targetId;
    std::vector<_ESDialList> m_keys;   // all that were in the list; it names them by their index
    std::vector<_ESDialList> m_found;  // by the search
    Saving m_loading{*this, Saving::Harmless};
    PendingReply m_search{*this};
};
