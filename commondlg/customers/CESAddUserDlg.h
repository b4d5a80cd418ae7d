#pragma once

#include "commondlg/counselling/RatedCall.h"
#include "store/records.h"
#include "uibase/dialog/MaskedField.h"
#include "uibase/requests/Saving.h"

class CallPanel;
class CESAddUserSubScrDlg;
class NumbersPanel;
class TalksPage;

// The card of a customer, known or not yet: who it is, what can be done with the call, and all that was said before.
class CESAddUserDlg : public CESBaseDlgEx {
public:
    CESAddUserDlg(const CString& userId, const CString& customerKey, const CString& phone);

    // The card that shows the customer already; else, for a user who wants one card only, one without anything unsaved.
    static void Show(const CString& userId, const CString& customerKey, const CString& phone, bool quietly = false);
    static void ShowBehind(const CString& userId, const CString& customerKey, const CString& phone);
    static void ShowForCall(const CString& userId, const CString& customerKey, const CString& phone);
    static void ShowAnswered(const CString& userId, const CString& customerKey, const CString& phone);
    void LoadCustomer(const CString& userId, const CString& customerKey, const CString& phone);

    bool HasUnsaved() const override;

    void ShowLineState();  // whether its call is on hold

    CString GetName() const { return m_name.Value(); }
    CString GetPhone() const { return m_phone.Value(); }
    CString GetMobile() const { return m_mobile.Value(); }

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    static constexpr const char *toRead = "1", *toSave = "2", *toDelete = "3";

    void LeaveRoomForCalls();
    void ShowTab();
    void FocusFirstField();
    void ShowUserOptions();
    void ClearFields();
    void ShowNewCustomer();
    void AllowSaving(bool isLoaded);
    MaskedField* FieldOf(WPARAM id);

    TrRequest Request(const char* mode) const;
    TrRequest SaveRequest() const;
    bool IsOf(const CString& customerKey, const CString& phone) const;
    bool IsFree() const;
    void OnCustomer(const TrReply& customer);
    void ForgetCustomer();
    void Change(const TrRequest& request, std::function<void(const TrReply& reply)> whenChanged);
    void ShowCustomer(const TrReply& reply);
    void ShowFields(const TrRow& customer);
    void ShowRegistration(const CString& date, const CString& time);
    void ShowRefusal(bool refuses, const CString& since);
    void ShowRefusalMark();
    bool MayReplace(const TrRow& before, const TrRow& typed, const TrRow& now) const;
    void SaveNew();
    void Send(const TrRequest& typed, const TrRequest& merged);
    void OnSaved(const TrRequest& typed, const TrReply& reply);
    void SaveRest();
    void SaveMemos();

    void OnFocus(WPARAM id, LPARAM);
    void OnFocusLost(WPARAM id, LPARAM);
    void Save();
    void Cancel();
    void Delete();
    void CallPhone();
    void CallMobile();
    void Call(const CString& number);
    void WriteMessage();
    void WriteTemplate(WPARAM button, LPARAM);
    void SendText(const CString& text);
    void OnRated(const RatedCall& call);

    CString m_userId, m_customerKey, m_number;  // the number that the card was opened for
    CString m_goneKey;                          // of its customer who is deleted: his call may still name him by it
    _ESUserInfo m_cardUser;
    MaskedField m_name{*this, 4105, MaskedField::Name};
    MaskedField m_phone{*this, 4107, MaskedField::Number}, m_mobile{*this, 4108, MaskedField::Number};
    Saving m_saving{*this, Saving::Doubles};
    CString m_group;                   // as it was loaded; may be one that the user doesn't have
    bool m_refuses = false;            // messages
    std::optional<TrRequest> m_saved;  // the customer as the server has it; none: he hasn't come yet
    CallPanel* m_calls = nullptr;
    NumbersPanel* m_numbers = nullptr;
    CESAddUserSubScrDlg* m_history = nullptr;
    TalksPage* m_talks = nullptr;
};
