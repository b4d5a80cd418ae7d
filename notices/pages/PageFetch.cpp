/*
 * Collects a page from the pieces of successive replies: Begin asks for it from position 0, and
 * Take returns null until the last piece is in.
 */
#include "notices/pages/PageFetch.h"

#include "platform/controls/CWebView.h"
#include "store/users.h"
#include "transactions/notices.h"

void PageFetch::Begin(const CString& key) {
    const _ESUserInfo user = CurrentUser();
    // A second Begin would otherwise append to the earlier page.
    m_page.clear();
    TrRequest request(9013, tr9013::length, m_window.m_hWnd);
    request.Text(tr9013::companyId, user.companyId.Text()).Text(tr9013::userId, user.userId.Text());
    request.Text(tr9013::key, key).Number(tr9013::position, 0);
    m_question.Ask(request);
}

const std::string* PageFetch::Take(const TrReply& piece) {
    if (!m_question.Accepts(piece)) return nullptr;
    m_page += piece.Bytes({tr9013::reply::piece, piece.Number(tr9013::reply::pieceLength)});
    if (m_page.size() > CWebView::longestFile) {
        m_window.Tell("공지 페이지가 너무 커서 표시할 수 없습니다.");
        return nullptr;
    }
    // The pointer is to m_page itself, so it holds only until the next Begin or Take.
    if (piece.Text(trheader::more) != "1") return &m_page;
    m_question.AwaitMore();
    return nullptr;
}
