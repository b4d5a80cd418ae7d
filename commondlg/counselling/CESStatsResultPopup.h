#pragma once

#include "commondlg/counselling/RatedCall.h"
#include "uibase/requests/CounsellingTypes.h"
#include "uibase/requests/Saving.h"

// Asks for the result of a call. After a call it stands at the screen's edge, without taking the keyboard, and saves by itself when
// its minutes are over.
class CESStatsResultPopup : public CESBaseDlgEx {
public:
    explicit CESStatsResultPopup(const RatedCall& call, int minutes = 0);

    static void AskFor(const RatedCall& call);  // at the user's wish; a call has one window
    static void SaveDefault(const RatedCall& call);

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void ShowCall();
    void StandAtEdge();
    void OnTypes(const TrReply& reply);
    void OnSecond();
    void Save();
    void StopCountdown();

    RatedCall m_call;
    int m_secondsLeft;
    bool m_savesItself = false;
    CounsellingTypes m_types{*this};
    Saving m_saving{*this, Saving::Harmless};
};
