#pragma once

#include "common/Errands.h"
#include "recordings/list/CustomerNames.h"
#include "recordings/list/listform.h"
#include "recordings/player/CEasyPlayer.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/dialog/PeriodBar.h"

// The recordings of all the user's lines from a period, and one of them to be heard.
class CRecordListDlg : public CESBaseDlgEx {
public:
    explicit CRecordListDlg(RecordedBy recorder);
    void PlayOnly(const Recording& recording);  // the one that another window has asked for, in the list of its day

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void OnButton(WPARAM button, LPARAM);
    void OnDateChosen(WPARAM date, LPARAM);
    void Search();
    void Show(std::vector<Recording> recordings);
    bool IsWanted(const Recording& recording) const;
    void MarkPlayed();
    void OnCustomers(const TrReply& reply);
    void ShowCustomers();

    void Select(GridCell cell);
    void PlayRow(GridCell cell);
    void Play() { m_player.Play(); }
    void PauseOrGoOn() { m_player.PauseOrGoOn(); }
    void Stop() { m_player.Stop(); }
    void OnTrackMove(WPARAM line, LPARAM position) { m_player.OnMove(line, position); }
    void OnTrackDrop(WPARAM line, LPARAM) { m_player.OnDrop(line); }

    CGridworkMng& List() const;

    const RecordedBy m_recorder;
    const recordinglist::Kind& m_kind;
    std::vector<Recording> m_recordings;  // as they are listed; rows move when they are sorted
    int m_search = 0;                     // the last one alone is shown
    CString m_toPlay;
    PeriodBar m_period{*this, {}, PeriodBar::Longest::Any};
    CustomerNames m_customers{*this};
    CEasyPlayer m_player{*this};
    Errands m_errands;
};
