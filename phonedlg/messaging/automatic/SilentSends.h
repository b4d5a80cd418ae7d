#pragma once

#include "phonedlg/messaging/automatic/DueMessage.h"
#include "phonedlg/messaging/SendRun.h"

// Sends messages that nobody confirms: each once, whatever becomes of it.
class SilentSends {
public:
    void Send(const DueMessage& due);

private:
    struct Sending {
        CString number;
        std::unique_ptr<SendRun> run;
    };
    std::vector<Sending> m_sendings;
};
