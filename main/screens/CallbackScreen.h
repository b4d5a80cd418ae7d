#pragma once

#include "commondlg/callbacks/callbackstates.h"
#include "main/screens/SubScreen.h"

#include <string>

// Who asked to be called back, the latest first.
class CallbackScreen : public SubScreen {
public:
    explicit CallbackScreen(CESMainDlg& main);

    void OnShown() override { Search(); }

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;
    Caller CallerAt(int row) const override;
    void Open(int row) override;

private:
    void CallChosen();
    void Search();
    void AskForPage();
    void AskForNextPage();
    void OnRequests(const TrReply& reply);
    void OnHandled(WPARAM what, LPARAM key);
    TrRow RequestAt(int row) const { return TrRow(m_requests[row]); }

    std::vector<std::string> m_requests;  // as the list's rows; the call-back window takes them whole
    CallbackPages m_pages;
    int m_nextPage = 0;
    bool m_hasMore = false;
};
