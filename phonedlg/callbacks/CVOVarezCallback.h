#pragma once

#include "phonedlg/frame/CVOVarezBase.h"
#include "uibase/dialog/MaskedField.h"
#include "uibase/requests/LatestData.h"
#include "uibase/requests/RequestSeries.h"

#include <string>

// Calls somebody back who asked for it, and keeps what became of the request.
class CVOVarezCallback : public CVOVarezBase {
public:
    // The request as a row of tr3020; the list that has it hears when it is done.
    CVOVarezCallback(std::string_view request, HWND list);

    bool HasUnsaved() const override;

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void ShowRequest();
    void OnFocus(WPARAM field, LPARAM);
    void OnFocusLost(WPARAM field, LPARAM);

    void Call();
    void WriteMessage();
    void ChooseState(WPARAM button, LPARAM);
    void Save();
    void LookForRequest(int page);
    bool MaySaveOver(const TrRow& now) const;
    void SaveAll();
    TrRequest RequestOutcome() const;
    TrRequest NewCustomer() const;
    void Send(std::deque<TrRequest> requests);
    void OnAnswered(const TrReply& reply);
    void OnSaved(SeriesEnd end);
    void Cancel();

    TrRow Request() const { return TrRow(m_request); }
    CString Number() const;
    CString Customer() const;  // his key; empty: not known
    int ChosenState() const;   // 0: none
    bool IsNewCustomer() const;

    const std::string m_request;
    const HWND m_list;
    int m_knownState;       // as the server had it
    int m_state = 0;        // as it is being saved
    bool m_isKept = false;  // by this window; a new customer may wait for his own save
    MaskedField m_name;
    bool m_isOver = false;  // saved, or given up
    LatestData m_latest{*this};
    RequestSeries m_saving{*this, &CVOVarezCallback::OnSaved, &CVOVarezCallback::OnAnswered};
};
