#pragma once

#include "uibase/requests/PendingReply.h"

struct NoticePage {
    std::string content;
    CString extension;
};

// Registers a notice with its page, or changes one: the page goes out piece by piece, the next one when the server has the last.
class PageUpload {
public:
    explicit PageUpload(CESBaseDlgEx& window) : m_question(window) {}

    bool Begin(const TrRequest& notice, NoticePage page);  // false: the one before isn't over
    void Delete(const TrRequest& notice);

    enum class State { Nothing, GoesOn, Done };  // nothing: the answer was to something else, or a refusal
    State Take(const TrReply& reply);
    const NoticePage& Page() const { return m_page; }
    int Size() const { return static_cast<int>(m_page.content.size()); }
    int Sent() const { return m_sent; }

private:
    void SendPiece(TrRequest notice, int position);

    std::optional<TrRequest> m_notice;
    NoticePage m_page;
    int m_sent = 0;
    PendingReply m_question;
};
