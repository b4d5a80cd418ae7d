#pragma once

#include "transactions/BlockKeys.h"
#include "uibase/requests/QuietQuestion.h"

#include <set>

// What the operator has to tell its users when the program has started.
class PostedNotices {
public:
    void Show();

private:
    void Ask(const TrRequest& request);
    void Keep(const TrReply& reply);
    void ShowPages();

    QuietQuestion m_question;
    BlockKeys m_blocks;
    std::set<CString> m_keys;
    std::vector<std::string> m_notices;  // posted today, each once
};
