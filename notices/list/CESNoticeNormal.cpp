#include "notices/list/CESNoticeNormal.h"

#include "common/keys.h"
#include "notices/list/noticelist.h"
#include "transactions/companies.h"
#include "transactions/notices.h"
#include "uibase/dialog/finished.h"
#include "uibase/dialog/opendialogs.h"
#include "uibase/messagebox/messages.h"

#include <algorithm>

namespace {

enum Item { OpensForNewOnly = 3004, CloseButton = 3005, Text = 5000, Notices = 25008 };
constexpr short unreadMark = 30;
constexpr int rowsPerPage = 30;

GridForm ListForm() {
    namespace notice = tr9011::notice;
    return {.columns = {{.head = "공지일자", .rate = 2},
                        NoticeDay(11, notice::date),
                        NoticeTime(9, notice::time),
                        KindOfNotice(8, notice::kind),
                        NoticeText("제목", 70, notice::title)},
            .hiddenItem = [](const TrRow& row) { return row.Text(notice::key); },
            .rows = 6,
            .frame = AllLines};
}

const DialogForm& Form() {
    static const DialogForm form(
        "공지사항", 450, 254,
        {
            {Notices, 10, 10, 430, 98, Becomes<CGridworkMng>(ListForm())},
            {Text, 10, 113, 430, 112, NoticeReader()},
            {OpensForNewOnly, 10, 230, 260, 14, Button(CheckButton, "새로운 공지사항이 나올때 까지 다시 보지 않음")},
            {CloseButton, 398, 230, 42, 15, Becomes<CESFlatButton>("닫기")},
        });
    return form;
}

}  // namespace

const MessageTable& CESNoticeNormal::Messages() const {
    using C = CESNoticeNormal;
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_GRID_SCROLLEND, Notices, &C::OnLastPage)
                                          .On(WM_SERVER_REPLY, 9011, &C::OnMoreNotices)
                                          .On(WM_GRID_FOCUSROW, Notices, &C::OnRow)
                                          .On(WM_GRID_CELLCLICK, Notices, &C::OnRow)
                                          .On(WM_SERVER_REPLY, 9009, &C::OnText)
                                          .On(WM_BUTTON_CLICK, CloseButton, &C::CloseDialog)
                                          .On(WM_DESTROY, &C::OnDestroy);
    return table;
}

CESNoticeNormal::CESNoticeNormal(bool askedFor) : CESBaseDlgEx(Form()), m_askedFor(askedFor) {}

CGridworkMng& CESNoticeNormal::List() const {
    return Control<CGridworkMng>(Notices);
}

void CESNoticeNormal::Open(bool askedFor) {
    (new CESNoticeNormal(askedFor))->Create();
}

BOOL CESNoticeNormal::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    GridworkSetHeadCellMerge(List(), 0, 0, 0, 1);
    ButtonSetCurrentState(GetDlgItem(OpensForNewOnly), m_known.opensForNewOnly);
    AskSinceWhen();
    return TRUE;
}

// Users get no notices from before their company was registered. Where the server doesn't say when that was, they get all.
void CESNoticeNormal::AskSinceWhen() {
    TrRequest request(9003, tr9003::length, m_first.m_hWnd);
    request.Text(tr9003::userKey, m_user.userKey.Text()).Text(tr9003::kind, "1");
    m_first.Ask(request, m_user.userId.Text(), [this](const TrReply* reply) {
        if (!reply) return GiveUpUnanswered();
        for (const TrRow& company : reply->Rows(tr9003::reply::companies))
            if (SameKey(company.Text(tr9003::company::id), m_user.companyId.Text()))
                m_registered = company.Text(tr9003::company::registeredDate);
        AskForNotices();
    });
}

TrRequest CESNoticeNormal::ListRequest(HWND replyTo) const {
    CString after = m_known.opensForNewOnly ? m_known.Seen() : CString('0', tr9011::after.width);
    if (m_askedFor) after = m_known.Seen().Left(8) + "00000";
    TrRequest request(9011, tr9011::length, replyTo);
    request.Text(tr9011::companyId, m_user.companyId.Text()).Text(tr9011::userId, m_user.userId.Text());
    request.Text(tr9011::after, after).Number(tr9011::most, rowsPerPage);
    return request;
}

void CESNoticeNormal::AskForNotices() {
    m_first.Ask(ListRequest(m_first.m_hWnd), m_user.userId.Text(), [this](const TrReply* reply) {
        if (!reply) return GiveUpUnanswered();
        if (reply->Failed()) return GiveUp(reply->ErrorText());
        OnFirstNotices(*reply);
    });
}

// Who didn't ask for the list sees in the main window that the connection is lost.
void CESNoticeNormal::GiveUpUnanswered() {
    GiveUp(m_first.IsLost() && !m_askedFor ? "" : "서버 응답이 없습니다");
}

void CESNoticeNormal::GiveUp(const CString& why) {
    if (!why.IsEmpty()) ShowMessage(0, why, nullptr, "공지사항", MB_OK);
    DestroyWindow();
}

void CESNoticeNormal::OnFirstNotices(const TrReply& reply) {
    Add(reply);
    const int rows = GridworkGetRowCount(List());
    if (rows == 0) return GiveUp(m_askedFor ? "공지사항이 없습니다." : "");
    int first = 0;
    while (first < rows && GridworkGetBodyBitmapIdx(List(), first, 0) != unreadMark) ++first;
    opendialogs::Appear(*this, !m_askedFor);
    GridworkSetBodyFocusRow(List(), first < rows ? first : 0);
    ReadRow(first < rows ? first : 0);
}

void CESNoticeNormal::OnLastPage() {
    if (!m_lastBlock || m_more.IsWaiting()) return;
    m_more.Ask(ListRequest(m_hWnd).Continue(tr9011::next, *m_lastBlock));
}

void CESNoticeNormal::OnMoreNotices(const TrReply& reply) {
    if (m_more.Accepts(reply)) Add(reply);
}

void CESNoticeNormal::Add(const TrReply& notices) {
    for (const TrRow& notice : notices.Rows(tr9011::reply::notices)) {
        if (notice.Text(tr9011::notice::date) < m_registered) continue;
        const int row = List().AddRow(notice);
        if (m_known.List(notice.Text(tr9011::notice::key))) GridworkSetBodyBitmap(List(), row, 0, unreadMark);
    }
    GridworkRedrawItems(List());
    m_lastBlock.reset();
    if (notices.HasMore(tr9011::next)) m_lastBlock = notices;
}

void CESNoticeNormal::ReadRow(int row) {
    const bool isComing = row == m_readRow && m_reading.IsWaiting();
    if (isComing || row < 0 || row >= GridworkGetRowCount(List())) return;
    m_readRow = row;
    PutText(Text, "");
    TrRequest request(9009, tr9009::length, m_hWnd);
    request.Text(tr9009::key, List().GetBodyHideItem(row));
    m_reading.Ask(request);
}

void CESNoticeNormal::OnText(const TrReply& reply) {
    if (!m_reading.Accepts(reply)) return;
    PutText(Text, reply.Text(tr9009::reply::text));
    m_known.Read(List().GetBodyHideItem(m_readRow));
    GridworkSetBodyBitmap(List(), m_readRow, 0, 0);
    GridworkRedrawItems(List());
}

void CESNoticeNormal::OnDestroy() {
    if (GridworkGetRowCount(List()) > 0) {
        m_known.opensForNewOnly = ButtonGetCurrentState(GetDlgItem(OpensForNewOnly)) != 0;
        m_known.Keep(!m_lastBlock);
    }
    Default();
}
