#pragma once

#include "phonedlg/messaging/RecipientList.h"
#include "uibase/requests/PendingReply.h"

// Finds customers who are to get a message. Beside a window with a list of recipients it adds to that list; without one it is
// modal and asks for one customer.
class CESFindCustomerDlg : public CESBaseDlgEx {
public:
    explicit CESFindCustomerDlg(CWnd* parent) : CESFindCustomerDlg(parent, nullptr, {}) {}
    CESFindCustomerDlg(CWnd* parent, RecipientList* recipients, std::function<void()> onAdded);

    const MessageRecipient& Chosen() const { return m_chosen; }  // after IDOK
    BOOL PreTranslateMessage(MSG* message) override;

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    struct Tally {
        int added = 0, listed = 0, withoutNumber = 0;
        int All() const { return added + listed + withoutNumber; }
        void Count(RecipientList::Added what);
        CString Text() const;
    };

    struct Wanted {
        CString group, text;
    };
    void Search();
    void TurnPage() { AskForPage(m_listed); }
    void AskForPage(const Wanted& wanted);
    TrRequest SearchRequest(int code, int length, const Wanted& wanted) const;
    void OnPage(const TrReply& reply);

    void OnCell(GridCell cell);
    void OnDoubleClick(GridCell cell);
    bool IsTicked(int row) const;

    void AddTicked();
    void Choose();
    void AddAll();
    void OnBlock(const TrReply& reply);
    void Finish(const Tally& tally);
    void OnDestroy();

    bool AsksForOne() const { return m_recipients == nullptr; }

    RecipientList* const m_recipients;
    const std::function<void()> m_onAdded;
    Wanted m_listed;                        // by which the list was filled
    std::vector<MessageRecipient> m_found;  // as the rows of the list
    MessageRecipient m_chosen;
    Tally m_tally;  // of AddAll, whose customers come in blocks
    PendingReply m_search{*this}, m_all{*this};
};
