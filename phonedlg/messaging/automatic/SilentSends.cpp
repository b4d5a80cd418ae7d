#include "phonedlg/messaging/automatic/SilentSends.h"

#include "store/users.h"

#include <algorithm>

void SilentSends::Send(const DueMessage& due) {
    const CString number = due.recipient.number;
    if (std::ranges::find(m_sendings, number, &Sending::number) != m_sendings.end()) return;  // one is on its way
    const _ESUserInfo user = UserWithId(due.userId);
    CString fault;
    const OutgoingMessage message = due.Composed(user, fault);
    if (!fault.IsEmpty()) return;
    SendRun& run = *m_sendings.emplace_back(number, std::make_unique<SendRun>(user)).run;
    run.Start(message, [this, number](const SendOutcome&) {
        std::erase_if(m_sendings, [number](const Sending& sending) { return sending.number == number; });
    });
}
