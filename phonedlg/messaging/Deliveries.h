#pragma once

#include "phonedlg/messaging/OutgoingMessage.h"

#include <map>
#include <set>

class CWnd;

// Who has got which message, so that nobody gets it twice unasked. Another text or picture makes another message.
class Deliveries {
public:
    // Asks whether to send it, and leaves out who has it; if all have it, whether to send it once more. For those who may have it
    // the user decides.
    bool MaySend(const CWnd& window, OutgoingMessage& message);
    // Whether somebody may have it already, or can't be named in it.
    bool IsDoubtful(const OutgoingMessage& message) const;

    void Renew(const OutgoingMessage& message);  // who has it is to get it once more
    void Keep(const OutgoingMessage& message, const SendOutcome& outcome);

private:
    struct Numbers {
        std::set<CString> arrived, uncertain;
    };
    std::map<CString, Numbers> m_known;  // by what was sent
};
