#pragma once

#include "phonedlg/messaging/AttachedPictures.h"
#include "phonedlg/messaging/MessageField.h"
#include "uibase/requests/PendingReply.h"
#include "uibase/requests/QuietQuestion.h"

// What the settings of all automatic messages have in common: when they go out, from which number, and how they are kept.
class AutoMessageSettings : public CESBaseDlgEx {
public:
    bool HasUnsaved() const override;

protected:
    struct Rules {
        bool needsConfirmation;
        CString weekdays;  // '1' or '0' for each, Monday first
        CString from, to;  // HHMM
        int dailyLimit;
        CString sender;
    };

    AutoMessageSettings(const DialogForm& form, CWnd* parent, int code, int length)
        : CESBaseDlgEx(form, parent), m_code(code), m_length(length) {}

    static const MessageTable& Table();
    BOOL OnInitDialog() override;

    virtual void ShowStored() = 0;
    virtual void Store(const TrReply* reply) = 0;  // none: they are not in use
    virtual bool IsInUse() const = 0;
    virtual TrRequest Written() const = 0;  // as it would be saved
    virtual void Save() = 0;

    void ShowRules(const Rules& rules);
    Rules ReadRules() const;
    TrRequest Request(const char* mode) const { return Request(mode, m_hWnd); }
    void Ask(const TrRequest& request) { m_saving.Change(request, m_user.userId.Text()); }

private:
    TrRequest Request(const char* mode, HWND replyTo) const;
    void Load();
    void ChooseOption(WPARAM id, LPARAM);
    void Delete();
    void OnReply(const TrReply& reply);
    void ShowAll();
    std::string WrittenBytes() const;

    std::string m_settled;  // what was written when the server's settings were shown
    const int m_code, m_length;
    QuietQuestion m_loading;
    PendingReply m_saving{*this};
};

CString ReadHour(CString typed);  // "9" is 0900, "9:30" 0930
