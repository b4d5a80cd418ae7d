#include "main/server/PostedNotices.h"

#include "common/paths.h"
#include "notices/Bulletin.h"
#include "store/Ledgerbase.h"
#include "transactions/notices.h"

void PostedNotices::Show() {
    ShowNoticeNormal(0);
    TrRequest request(9012, tr9012::length, m_question.m_hWnd);
    request.Number(tr9012::most, 20);
    m_keys.Clear();
    Ask(request);
}

void PostedNotices::Ask(const TrRequest& request) {
    m_question.Ask(request, GetMainID(), [this, request](const TrReply* reply) {
        if (!reply) return;
        ShowPages(*reply);
        if (reply->HasMore(tr9012::next) && m_keys.Take(tr9012::next, *reply))
            Ask(TrRequest(request).Continue(tr9012::next, *reply));
    });
}

void PostedNotices::ShowPages(const TrReply& reply) {
    const CString today = GetTodayText();
    for (const TrRow& notice : reply.Rows(tr9012::reply::notices)) {
        const bool isPosted = !(today < notice.Text(tr9012::notice::from)) && !(notice.Text(tr9012::notice::to) < today);
        if (isPosted) ShowNoticeHtml(notice.Bytes({0, tr9012::reply::notices.rowLength}).data());
    }
}
