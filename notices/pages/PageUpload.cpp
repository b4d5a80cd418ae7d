#include "notices/pages/PageUpload.h"

#include "transactions/notices.h"

#include <algorithm>

bool PageUpload::Begin(const TrRequest& notice, NoticePage page) {
    if (!m_question.MayChange()) return false;  // the one before goes on with its own page
    m_notice = notice;
    m_page = std::move(page);
    SendPiece(notice, 0);
    return true;
}

void PageUpload::Delete(const TrRequest& notice) {
    if (!m_question.MayChange()) return;
    m_page = {};
    m_question.Change(notice);
}

void PageUpload::SendPiece(TrRequest notice, int position) {
    const std::string_view piece = std::string_view(m_page.content).substr(static_cast<std::size_t>(position), tr9014::piece.width);
    m_sent = position + static_cast<int>(piece.size());
    notice.Text(tr9014::moreFollows, m_sent < Size() ? "1" : "0").Text(tr9014::extension, m_page.extension);
    notice.Number(tr9014::sentBytes, m_sent).Number(tr9014::pieceLength, static_cast<double>(piece.size()));
    notice.Bytes(tr9014::piece, piece);
    m_question.Change(notice);
}

PageUpload::State PageUpload::Take(const TrReply& reply) {
    if (!m_question.Accepts(reply)) return State::Nothing;
    if (reply.Text(tr9014::reply::deleted) == "3" || reply.Text(trheader::more) == "0") return State::Done;
    TrRequest next = *m_notice;
    next.Text(tr9014::isFollowUp, "1").Text(tr9014::operation, "1").Text(tr9014::key, reply.Text(tr9014::key));
    SendPiece(next, std::clamp(reply.Number(tr9014::reply::position), 0, Size()));
    return State::GoesOn;
}
