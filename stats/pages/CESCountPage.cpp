/*
 * Searches for calls by the chosen targets and shows them as a table and a chart. Search turns the
 * condition into a queue of requests; OnCounts adds each reply to m_searched, fetches further
 * pages, then sends the next request. Only when the queue is empty does m_searched become m_shown,
 * so the old result stays in view until then. A change of direction redraws m_shown without asking
 * the server.
 */
#include "stats/pages/CESCountPage.h"

#include "common/days.h"
#include "stats/condition/CESSearchOption.h"
#include "stats/pages/pageforms.h"
#include "stats/result/statschart.h"
#include "uibase/dialog/CClickpadMng.h"
#include "uibase/messagebox/messages.h"

#include <array>

namespace {

// The order counts: ChosenCondition writes the state of the box at index i into
// condition.results[i].
constexpr std::array results = {CESCountPage::Connected, CESCountPage::Missed, CESCountPage::MissedWhileBusy, CESCountPage::Failed};

CString CaptionOf(CountedBy by) {
    // Indexed by the value of CountedBy, so the order must follow that enum.
    constexpr const char* captions[] = {"그룹 ", "사용자 ", "대표번호 ", "사용자 ", "상담유형 "};
    return captions[static_cast<int>(by)];
}

// Yesterday's calls; of counselling types, this year's.
StatsCondition FirstCondition(CountedBy by) {
    StatsCondition condition;
    condition.from = condition.to = WriteDay(StepDay(GetLocalTime(), -1));
    if (by == CountedBy::CounsellingType) {
        condition.kind = StatsKind::Cumulative;
        condition.unit = StatsUnit::Year;
        // Today rather than yesterday, which on 1 January would still give the last year.
        condition.from = condition.to = WriteDay(GetLocalTime());
    }
    return condition;
}

}  // namespace

const MessageTable& CESCountPage::Messages() const {
    using C = CESCountPage;
    static const MessageTable table = [] {
        MessageTable rows = MessageTable::After(Table())
                                .On(WM_SERVER_REPLY, &C::OnCounts)
                                .On(WM_BUTTON_CLICK, TargetsButton, &C::ChooseTargets)
                                .On(WM_BUTTON_CLICK, BothDirections, &C::ChooseDirection)
                                .On(WM_BUTTON_CLICK, Received, &C::ChooseDirection)
                                .On(WM_BUTTON_CLICK, Sent, &C::ChooseDirection)
                                .On(WM_BUTTON_CLICK, Callbacks, &C::SearchAgain)
                                .On(WM_BUTTON_CLICK, AllResults, &C::ChooseAllResults);
        for (const int result : results) rows.On(WM_BUTTON_CLICK, static_cast<WPARAM>(result), &C::ChooseResult);
        return rows;
    }();
    return table;
}

CESCountPage::CESCountPage(CountedBy by) : CESStatsPage(CountPageForm(by), FirstCondition(by), {{Chart, ColourButton}}), m_by(by) {}

BOOL CESCountPage::OnInitDialog() {
    CESStatsPage::OnInitDialog();
    GrowWith({{ColourButton, 1, 0, 1, 0}, {Chart, 0, 0, 1, 1}});
    ShowNothing(EmptyTable());
    return TRUE;
}

void CESCountPage::EditOptions() {
    EditCondition(*this, OfferedOptions::All, m_condition, [this](const StatsCondition& edited) {
        StatsCondition condition = edited;
        // The options editor worked on a copy of the condition; the targets are taken from the
        // page, so that editing options can't change them.
        condition.targets = m_condition.targets;
        TakeCondition(condition);
    });
}

TargetChoice CESCountPage::Choice() {
    // Only the targets are replaced, and nothing is searched: the choice counts from the next
    // Search on.
    return {*this, m_condition.targets, [this](std::vector<StatsTarget> chosen) { m_condition.targets = std::move(chosen); }};
}

void CESCountPage::ChooseTargets() {
    ::ChooseTargets(m_by, Choice());
}

void CESCountPage::ChooseAmongLines() {
    ::ChooseAmongLines(Choice());
}

void CESCountPage::ChooseAllResults() {
    const int isAll = ButtonGetCurrentState(GetDlgItem(AllResults));
    // Ticking the box for all clears the single ones; unticking it falls back to Connected alone,
    // so that some result stays chosen.
    for (const int result : results) ButtonSetCurrentState(GetDlgItem(result), !isAll && result == Connected);
}

void CESCountPage::ChooseResult() {
    // The box for all is ticked just when the single boxes give no text of their own to show.
    ButtonSetCurrentState(GetDlgItem(AllResults), ResultText(ChosenCondition()).IsEmpty());
}

StatsCondition CESCountPage::ChosenCondition() const {
    StatsCondition condition = m_condition;
    for (std::size_t i = 0; i < results.size(); ++i) {
        CWnd* const box = GetDlgItem(results[i]);
        // A box that the form doesn't have counts as not ticked.
        condition.results[i] = box && ButtonGetCurrentState(box) != 0;
    }
    return condition;
}

void CESCountPage::Search() {
    if (m_condition.targets.empty()) {
        // The page may be destroyed while the message is open, so its handle is kept in a local
        // and checked before any member is used again.
        const HWND page = m_hWnd;
        Tell("검색 대상이 없습니다.");
        if (IsWindow(page)) ChooseTargets();
        return;
    }
    const StatsCondition condition = ChosenCondition();
    // Once a result is shown, the caption belongs to it and changes only together with it, in
    // ShowFound.
    if (!m_shown) ShowCaption(CaptionOf(m_by), condition);
    m_searched.emplace(m_by, condition);
    // Replaces what an earlier search still had to send.
    m_requests = CountRequests(m_by, condition, m_user.companyId.Text(), m_hWnd);
    AskNext();
}

bool CESCountPage::AskNext() {
    if (m_requests.empty()) return false;
    // A copy, since pop_front destroys the queue's own one.
    const TrRequest request = m_requests.front();
    m_requests.pop_front();
    m_search.Ask(request);
    return true;
}

void CESCountPage::OnCounts(const TrReply& reply) {
    if (!m_search.Accepts(reply)) return;
    m_searched->Add(reply);
    // A page without rows ends this request, even if the reply says that more follows.
    if (reply.Number(callcounts::rowCount) > 0 && reply.HasMore(callcounts::next)) {
        m_search.AskForMore(callcounts::next, reply);
        return;
    }
    if (AskNext()) return;
    if (m_searched->IsEmpty()) {
        m_shown.reset();
        ShowNothing(EmptyTable(), "이 조건으로 찾은 통화가 없습니다.");
        Tell("데이터가 없습니다.");
        return;
    }
    m_shown = std::move(m_searched);
    ShowResult();
}

void CESCountPage::ShowResult() {
    ShowFound(CaptionOf(m_by), m_shown->Condition(), TableOf(*m_shown, m_direction), {ChartOf(*m_shown, m_direction)});
}

StatsTable CESCountPage::EmptyTable() const {
    // The table of an empty result is built just for its columns; rows that it may have
    // nevertheless are dropped.
    StatsTable heads = TableOf(StatsResult(m_by, m_condition), m_direction);
    heads.rows.clear();
    return heads;
}

void CESCountPage::ChooseDirection(WPARAM button, LPARAM) {
    ChooseRadioButton(*this, {BothDirections, Received, Sent}, static_cast<int>(button));
    // The button ids run in the order of CallDirection: Received is 1014 - 1013 = 1.
    m_direction = static_cast<CallDirection>(static_cast<int>(button) - BothDirections);
    if (!m_shown) return;
    ShowResult();
    // The new direction is already on view; a search is offered only if the condition has changed
    // since the one shown.
    if (!FindTheSame(m_shown->Condition(), ChosenCondition()) &&
        Confirms(*this, "검색 조건이 변경되었습니다.\r\n재검색 하시겠습니까?"))
        Search();
}

void CESCountPage::SearchAgain() {
    if (m_shown) Search();
}
