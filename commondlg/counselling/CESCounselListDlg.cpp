#include "commondlg/counselling/CESCounselListDlg.h"

#include "common/keys.h"
#include "common/paths.h"
#include "commondlg/counselling/counsellistform.h"
#include "transactions/counselling.h"
#include "uibase/dialog/finished.h"
#include "uibase/messagebox/unsaved.h"

#include <algorithm>

using namespace counsellist;

const MessageTable& CESCounselListDlg::Messages() const {
    using C = CESCounselListDlg;
    static const MessageTable table = [] {
        MessageTable rows = MessageTable::After(Table());
        rows.On(WM_EDIT_ENTER, SearchText, &C::Search)
            .On(WM_SERVER_REPLY, 9004, &C::OnUsers)
            .On(WM_SERVER_REPLY, 9302, &C::OnPlainCodes)
            .On(WM_SERVER_REPLY, 9304, &C::OnLevel)
            .On(WM_SERVER_REPLY, 9306, &C::OnTalks)
            .On(WM_SERVER_REPLY, 9307, &C::OnWholeText)
            .On(WM_GRID_CELLCLICK, ListGrid, &C::OnRowClicked)
            .On(WM_GRID_FOCUSROW, ListGrid, &C::OnRowClicked)
            .On(WM_GRID_DBLCLK, ListGrid, &C::OpenCard)
            .On(WM_BUTTON_CLICK, SaveButton, &C::Save)
            .On(WM_BUTTON_CLICK, DeleteButton, &C::Delete);
        for (const int level : {+FirstLevel, FirstLevel + 1})
            rows.On(WM_COMBO_SELECT, static_cast<WPARAM>(level), &C::OnComboPicked);
        return rows;
    }();
    return table;
}

CESCounselListDlg::CESCounselListDlg()
    : CESPeriodListDlg(Form()), m_texts(*this, [this](const CString& key) { return WholeTextRequest(key); }) {}

BOOL CESCounselListDlg::OnInitDialog() {
    CESPeriodListDlg::OnInitDialog();
    GridworkSetSelChangeEvent(List(), 1);
    Choose(-1);
    m_filters.Load(m_user);
    return TRUE;
}

void CESCounselListDlg::OnUsers(const TrReply& reply) {
    if (!m_filters.TakeUsers(reply)) return;
    for (int row = 0; row < static_cast<int>(m_talks.size()); ++row) ShowUser(row);
    GridworkRedrawItems(List());
}

void CESCounselListDlg::OnComboPicked(WPARAM combo, LPARAM) {
    m_filters.Pick(combo);
}

void CESCounselListDlg::Search() {
    if (!MayLeave(*this)) return;
    m_texts.Stop();
    m_isComplete = m_exports = false;
    m_talks.clear();
    GridworkDeleteAllItem(List());
    PutText(Count, "0 건");
    Choose(-1);
    const Period period = m_period.Read();
    TrRequest request(9306, tr9306::length, m_hWnd);
    request.Text(tr9306::companyId, m_user.companyId.Text()).Text(tr9306::from, period.from).Text(tr9306::to, period.to);
    m_filters.WriteTo(request);
    m_question.Ask(request);
}

void CESCounselListDlg::OnTalks(const TrReply& reply) {
    if (!m_question.Accepts(reply)) return;
    for (const TrRow& row : reply.Rows(tr9306::talks)) {
        namespace field = tr9306::talk;
        const Texts texts{row.Text(field::title), row.Text(field::text)};
        m_talks.push_back({.row = std::string(row.Bytes({0, tr9306::talks.rowLength})),
                           .key = row.Text(field::key),
                           .saved = texts,
                           .draft = texts,
                           .isWhole = row.Text(field::hasMore) != "1"});
        ShowUser(List().AddRow(row));
    }
    List().Redraw();
    PutText(Count, CString::Formatted("%d 건", static_cast<int>(m_talks.size())));
    if (reply.HasMore(tr9306::next)) {
        m_question.AskForMore(tr9306::next, reply);
        return;
    }
    m_isComplete = true;
    m_texts.Fetch(HalfTexts());
    if (m_exports) Export();
}

void CESCounselListDlg::ShowUser(int row) {
    const CString key = m_talks[row].Row().Text(tr9306::talk::userKey);
    GridworkSetBodyText(List(), row, UserColumn, m_filters.UserName(key), -1, 0);
}

std::vector<CString> CESCounselListDlg::HalfTexts() const {
    std::vector<CString> keys;
    for (const Talk& talk : m_talks)
        if (!talk.isWhole) keys.push_back(talk.key);
    return keys;
}

void CESCounselListDlg::OnWholeText(const TrReply& reply) {
    const std::optional<CString> key = m_texts.Take(reply);
    if (!key) return;
    if (const int row = RowOf(*key); row >= 0) {
        Talk& talk = m_talks[row];
        talk.saved.text = talk.draft.text = reply.Text(tr9307::reply::text);
        talk.isWhole = true;
        if (SameKey(*key, m_chosen)) Choose(row);
    }
    if (m_exports && !m_texts.IsBusy()) WriteSheet();
}

void CESCounselListDlg::Export() {
    const auto isCut = [this] { return !m_isComplete && !m_question.IsWaiting(); };  // by an error
    if (isCut()) Search();
    if (isCut()) return;
    const std::vector<CString> missing = HalfTexts();
    if (m_isComplete && missing.empty()) return WriteSheet();
    m_exports = true;
    if (m_isComplete && !m_texts.IsBusy()) m_texts.Fetch(missing);
}

// The texts, which the list has no room for, stand behind the titles.
void CESCounselListDlg::WriteSheet() {
    m_exports = false;
    SheetTable table = SheetOf(List());
    constexpr int behindTitle = TitleColumn + 1;
    table.columns[Begun] = {"상담일시"};
    table.columns[DirectionColumn] = {"IN_OUT"};
    table.columns.insert(table.columns.begin() + behindTitle, {"내용"});
    for (std::size_t row = 0; row < table.rows.size(); ++row)
        table.rows[row].insert(table.rows[row].begin() + behindTitle, m_talks[row].saved.text);
    m_sheet.Write(std::move(table), DownloadPath("상담내역(" + CString(m_user.name.Text()) + ")_" + GetTodayText()));
}

int CESCounselListDlg::RowOf(const CString& key) const {
    const auto talk = std::ranges::find_if(m_talks, HasKey(key), &Talk::key);
    return talk == m_talks.end() ? -1 : static_cast<int>(talk - m_talks.begin());
}
