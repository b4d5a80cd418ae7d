#pragma once

#include "store/recordcodes.h"
#include "uibase/dialog/choices.h"
#include "uibase/requests/CounsellingTypes.h"
#include "uibase/requests/Saving.h"

// When the user is asked for the result of a call, and which one is kept unasked.
class CESStatsOptionPopup : public CESBaseDlgEx {
public:
    enum Item {
        Asks = 4107,
        KeepsUsual,
        UsualType = 4111,
        Outgoing = 4063,
        Incoming,
        BothDirections,
        WhenRinging = 4098,
        WhenAnswered = 4101,
        WhenOver,
        AsksForMissed = 4072,
        KeepsMissed = 4109,
        MissedType = 4073,
        Minutes = 4075,
        SaveButton = 1027,
        CancelButton = 1029
    };

    CESStatsOptionPopup();
    bool HasUnsaved() const override { return !m_settled.empty() && m_settled != Chosen(); }

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    struct Settings {  // as in the record
        Code<Usage> question = Usage::Off, questionForMissed = Usage::Off;
        Code<ChosenCalls> direction = ChosenCalls::All;
        Code<CallMoment> moment = CallMoment::Over;
    };

    void OnTypes(const TrReply& reply);
    void AskForSettings();
    void ShowSettings(const TrRow& saved);
    void ShowChoices();
    void ChooseType(int list, const CString& code);
    void OnButton(WPARAM button, LPARAM);
    void Save();
    TrRequest Request(const char* mode) const;
    TrRequest SaveRequest() const;
    std::string Chosen() const;

    Settings m_settings;
    std::string m_settled;  // what was chosen when it was shown or saved
    Choices<Settings> m_choices;
    CounsellingTypes m_types{*this};
    Saving m_saving{*this, Saving::Harmless, m_user.userId.Text()};
};
