#pragma once

#include "transactions/BlockKeys.h"
#include "uibase/requests/QuietQuestion.h"

#include <optional>

// A list of the server's with all its blocks, or a single record.
class WholeList {
public:
    // Nothing when it can't be had; why says what the server answered.
    using Listener = std::function<void(const std::vector<TrReply>* blocks, const CString& why)>;

    const std::optional<TrReply>& Refusal() const { return m_refusal; }  // none: there is no answer

    void Ask(const TrRequest& request, const NextBlock& next, const CString& userId, Listener listener);

private:
    void AskNext(const TrRequest& request);
    void OnBlock(const TrReply* block);

    QuietQuestion m_question;
    std::optional<TrRequest> m_request;
    NextBlock m_next;
    CString m_userId;
    std::vector<TrReply> m_blocks;
    std::optional<TrReply> m_refusal;
    BlockKeys m_keys;
    Listener m_listener;
};
