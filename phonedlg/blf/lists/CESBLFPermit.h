#pragma once

#include "common/keys.h"
#include "store/records.h"
#include "uibase/lists/OrderedListDialog.h"
#include "uibase/requests/PendingReply.h"

// Which lines a user's busy lamps show, and in which order: lines of the company, and those that others share with it.
class CESBLFPermit : public OrderedListDialog {
public:
    CESBLFPermit(CWnd* parent, const CString& targetId);  // targetId: whose lamps they are

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;
    std::vector<CString> TextsOf(int item) const override;
    void OnRemoved(const std::vector<int>& items) override;
    TrRequest SaveRequest(bool withList) const override;
    std::function<void()> WhenSaved() const override;

private:
    void OnCompanyLines(const TrReply& reply);
    void OnSavedLines(const TrReply& reply);
    void ShowLists();
    void OnPartners(const TrReply& reply);
    void OnCompanyChosen();
    void OnSharedLines(const TrReply& reply);
    void OnTicked(GridCell cell);
    void Permit();

    const _ESBLFList& Line(int item) const { return m_lines[item]; }
    bool IsOwnLine(const _ESBLFList& line) const { return SameKey(line.userKey.Text(), m_user.userKey.Text()); }
    bool IsPermitted(const _ESBLFList& line) const;
    bool ShowsOwnCompany() const;
    std::vector<int> UnpermittedColleagues() const;
    void ShowBlocked();
    void ShowTicked();

    CString m_targetId;
    std::vector<_ESBLFList> m_lines;  // all that are known; the lists name them by their index
    std::vector<int> m_colleagues;    // the company's own lines
    std::vector<_ESBLFList> m_saved;
    std::vector<int> m_blocked;  // those of the left list, which have no lamp
    PendingReply m_loading{*this};
    PendingReply m_partners{*this, PendingReply::Input::Free};
    PendingReply m_sharedLines{*this};
};
