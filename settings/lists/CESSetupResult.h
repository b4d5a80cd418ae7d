#pragma once

#include "uibase/lists/EditedListDialog.h"
#include "uibase/requests/PendingReply.h"

// The company's counselling types, and what it calls them in the statistics.
class CESSetupResult : public EditedListDialog {
public:
    enum Item { Types = 4043, CurrentName = 4110, NameButton = 4109 };
    CESSetupResult();

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    TrRequest ListRequest() const override;
    std::deque<TrRequest> SaveRequests(const Records& types) const override;
    std::deque<TrRequest> DeleteRequests(const Records& types) const override;
    void BeginNew(KeptRow& type) const override;
    const char* WhyNotTyped(int column, const CString& text) const override;
    const char* WhyNotSaved(const Records& types) const override;
    bool MayDelete(Records& types) override;
    bool IsListed(const KeptRow& type) const override;
    void OnLoaded(const Records& saved) override;

    std::deque<TrRequest> Requests(const char* mode, const Records& types) const;
    void OnName(const TrReply& reply);
    void ShowName(const CString& name);
    void ChangeName();

    int m_highestCode = 0;  // also of types that only older calls have
    CString m_nameId;       // of the saved name
    PendingReply m_naming{*this, PendingReply::Input::Free};
};
