#include "main/server/PostedNotices.h"

#include "common/paths.h"
#include "notices/Bulletin.h"
#include "store/users.h"
#include "transactions/notices.h"
#include "uibase/messagebox/messages.h"

#include <algorithm>

namespace {

constexpr std::size_t blockSize = 20;

}  // namespace

void PostedNotices::Show() {
    ShowNoticeNormal(0);
    TrRequest request(9012, tr9012::length, m_question.m_hWnd);
    request.Number(tr9012::most, blockSize);
    m_blocks.Clear();
    m_keys.clear();
    m_notices.clear();
    Ask(request);
}

// A list that never ends may name any number of notices: some are shown.
void PostedNotices::Ask(const TrRequest& request) {
    m_question.Ask(request, GetMainID(), [this, request](const TrReply* reply) {
        if (reply) Keep(*reply);
        if (!reply || !reply->HasMore(tr9012::next)) return ShowPages();
        if (m_blocks.Take(tr9012::next, *reply)) return Ask(TrRequest(request).Continue(tr9012::next, *reply));
        m_notices.resize(std::min(m_notices.size(), blockSize));
        ShowPages();
        ShowMessage(0, listIsIncomplete, nullptr, "공지사항", MB_OK);
    });
}

void PostedNotices::Keep(const TrReply& reply) {
    const CString today = GetTodayText();
    for (const TrRow& notice : reply.Rows(tr9012::reply::notices)) {
        const bool isPosted = !(today < notice.Text(tr9012::notice::from)) && !(notice.Text(tr9012::notice::to) < today);
        if (isPosted && m_keys.insert(notice.Text(tr9012::notice::key)).second)
            m_notices.emplace_back(notice.Bytes({0, tr9012::reply::notices.rowLength}));
    }
}

void PostedNotices::ShowPages() {
    for (const std::string& notice : m_notices) ShowNoticeHtml(notice.data());
}
