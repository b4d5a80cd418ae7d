#pragma once

#include "transactions/BlockKeys.h"
#include "uibase/requests/QuietQuestion.h"

// What the operator has to tell its users when the program has started.
class PostedNotices {
public:
    void Show();

private:
    void Ask(const TrRequest& request);
    void ShowPages(const TrReply& reply);

    QuietQuestion m_question;
    BlockKeys m_keys;
};
