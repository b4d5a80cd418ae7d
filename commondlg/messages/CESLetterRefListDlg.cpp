#include "commondlg/messages/CESLetterRefListDlg.h"

#include "common/days.h"
#include "commondlg/lists/caption.h"
#include "transactions/messages.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/dialog/shown.h"
#include "uibase/lists/searchfields.h"

namespace {

enum Item { Refusals = 4050, ExportButton = 4147, ReleaseButton = 4148, Count = 4150, Number = 4152, SearchButton = 4153 };

GridValue State(const TrRow& row) {
    return row.Text(tr3026::refusal::state) == "1" ? "수신거부" : "수신거부 해제";
}

GridForm ListForm() {
    namespace refusal = tr3026::refusal;
    return {.columns = {{.head = "일자", .rate = 20, .field = refusal::date, .type = FieldDate},
                        {.head = "발송일시", .rate = 20, .field = refusal::time, .type = FieldTime},
                        {.head = "수신거부등록번호", .rate = 20, .value = NumberIn(refusal::number)},
                        {.head = "수신거부 여부", .rate = 15, .value = State},
                        {.head = "해제자 명", .rate = 10, .field = refusal::releasedBy},
                        {.head = "해제일자", .rate = 15, .field = refusal::releasedDate, .type = FieldDate}},
            .hiddenItem = [](const TrRow& row) { return row.Text(refusal::key); },
            .rows = 15,
            .headLines = TopLine | BottomLine,
            .bodyLines = BottomLine,
            .frame = TopLine | BottomLine};
}

const DialogForm& Form() {
    static const DialogForm form("문자수신 거부 등록고객", 466, 341,
                                 WithPeriod({
                                     {4151, 295, 10, 38, 15, "전화번호"},
                                     {Number, 335, 10, 76, 15, NumberField()},
                                     {SearchButton, 416, 10, 40, 15, Becomes<CESFlatButton>("검색")},
                                     {Count, 10, 33, 281, 15, TextLabel("0 건")},
                                     {ReleaseButton, 335, 33, 76, 15, Becomes<CESFlatButton>("수신거부 해제")},
                                     {ExportButton, 416, 33, 40, 15, Becomes<CESFlatButton>("엑셀")},
                                     {Refusals, 10, 54, 446, 277, Becomes<CGridworkMng>(SearchedList(ListForm()))},
                                 }));
    return form;
}

}  // namespace

const MessageTable& CESLetterRefListDlg::Messages() const {
    using C = CESLetterRefListDlg;
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_BUTTON_CLICK, &C::OnPeriodButton)
                                          .On(WM_COMBO_SELECT, &C::OnPeriodPicked)
                                          .On(WM_BUTTON_CLICK, SearchButton, &C::Search)
                                          .On(WM_EDIT_ENTER, Number, &C::Search)
                                          .On(WM_SERVER_REPLY, 3026, &C::OnRefusals)
                                          .On(WM_BUTTON_CLICK, ReleaseButton, &C::Release)
                                          .On(WM_BUTTON_CLICK, ExportButton, &C::Export)
                                          .On(WM_EXPORT_DONE, &C::OnExportDone);
    return table;
}

CESLetterRefListDlg::CESLetterRefListDlg() : CESBaseDlgEx(Form()) {
    m_caption = listCaption;
}

CGridworkMng& CESLetterRefListDlg::List() const {
    return Control<CGridworkMng>(Refusals);
}

void CESLetterRefListDlg::ShowCount(const CString& text) {
    PutText(Count, text);
}

void CESLetterRefListDlg::Search() {
    m_isComplete = m_exports = false;
    GridworkDeleteAllItem(List());
    ShowCount("0 건");
    const Period period = m_period.Read();
    const CString number = PlainNumber(TypedText(Number));
    TrRequest request(3026, tr3026::length, m_hWnd);
    request.Text(tr3026::userKey, m_user.userKey.Text()).Text(tr3026::companyId, m_user.companyId.Text());
    request.Text(tr3026::from, period.from).Text(tr3026::to, period.to).Text(tr3026::number, number);
    m_search.Ask(request);
}

void CESLetterRefListDlg::OnRefusals(const TrReply& reply) {
    if (!m_search.Accepts(reply)) return;
    List().AddRows(reply.Rows(tr3026::reply::refusals));
    ShowCount(CString::Formatted("총 조회 %d 건", reply.Number(tr3026::reply::total)));
    if (reply.HasMore(tr3026::next)) {
        m_search.AskForMore(tr3026::next, reply);
        return;
    }
    m_isComplete = true;
    if (m_exports) Export();
}

void CESLetterRefListDlg::Release() {
    const int row = GridworkGetBodyFocusRow(List());
    const CString key = row < 0 ? CString() : List().GetBodyHideItem(row);
    if (key.IsEmpty()) {
        Mention("수신거부 해제할 내역을 선택하세요.");
        return;
    }
    TrRequest request(3038, tr3038::length, m_hWnd);
    request.Text(tr3038::companyId, m_user.companyId.Text()).Text(tr3038::userKey, m_user.userKey.Text());
    request.Text(tr3038::state, "0").Text(tr3038::refusalKey, key);
    m_saving.Send({request}, [this](SaveEnd end, const SavedRequests&) {
        if (end != SaveEnd::Done) return;
        Search();
        Mention("저장 완료");
    });
}

void CESLetterRefListDlg::Export() {
    if (!m_isComplete && !m_search.IsWaiting()) Search();  // an error has cut the list short
    m_exports = !m_isComplete;
    if (m_exports) return;
    SheetTable table{{{"등록일자"}, {"등록시간"}, {"수신거부등록번호"}}, {}};
    for (std::vector<CString>& row : SheetOf(List()).rows) {
        row.resize(table.columns.size());
        table.rows.push_back(std::move(row));
    }
    m_export.Write(std::move(table), DownloadPath("문자수신거부_" + WriteDay(GetLocalTime())));
}
