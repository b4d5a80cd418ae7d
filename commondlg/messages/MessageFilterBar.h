#pragma once

#include "commondlg/messages/messagekinds.h"
#include "store/records.h"
#include "transactions/TrRequest.h"
#include "uibase/dialog/PeriodBar.h"

struct MessageSearch {
    std::array<int, 3> choices{};  // of the kind's filters
    CString recipient, sender;
    Period period;

    TrRequest Request(const MessageKind& kind, const _ESUserInfo& user, HWND replyTo) const;
};

// The fields in which messages are searched for; some are for some lists only.
class MessageFilterBar {
public:
    struct Choice {
        int label, combo;
    };
    struct Controls {
        std::array<Choice, 3> choices;
        int recipient, senderLabel, sender;
    };
    MessageFilterBar(CESBaseDlgEx& dialog, const Controls& controls) : m_dialog(dialog), m_controls(controls) {}

    void Show(const MessageKind& kind, const MessageSearch& search);
    MessageSearch Read() const;
    PeriodBar& PeriodControls() { return m_period; }

private:
    CESBaseDlgEx& m_dialog;
    const Controls& m_controls;
    PeriodBar m_period{m_dialog};
};
