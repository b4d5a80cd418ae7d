#pragma once

#include "uibase/requests/Saving.h"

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

    using Keep = void (*)(const CString& userId, const TrRow* settings);  // in the store; none: they are not in use

    AutoMessageSettings(const DialogForm& form, CWnd* parent, int code, int length, Keep keep)
        : CESBaseDlgEx(form, parent), m_code(code), m_length(length), m_keep(keep) {}

    static const MessageTable& Table();
    BOOL OnInitDialog() override;

    virtual void ShowStored() = 0;
    virtual bool IsInUse() const = 0;
    virtual TrRequest Written() const = 0;  // as it would be saved
    virtual void Save() = 0;

    void ShowRules(const Rules& rules);
    Rules ReadRules() const;
    TrRequest Request(const char* mode) const;
    void Send(const TrRequest& request);

private:
    void TakeStored(const TrReply& now);
    void ChooseOption(WPARAM id, LPARAM);
    void Delete();
    void OnSaved(bool isDeleted, const std::string& sent);
    void ShowAll();
    void ShowState();
    std::string WrittenBytes() const;

    std::string m_settled;  // what was written when the server's settings were shown or saved
    const int m_code, m_length;
    const Keep m_keep;
    Saving m_saving{*this, Saving::Harmless};
};

CString ReadHour(CString typed);  // "9" is 0900, "9:30" 0930
