#include "stats/pages/CESCountPage.h"

#include "common/days.h"
#include "stats/choosing/choosing.h"
#include "stats/condition/CESSearchOption.h"
#include "stats/pages/pageforms.h"
#include "stats/result/statschart.h"
#include "uibase/dialog/CClickpadMng.h"
#include "uibase/messagebox/messages.h"

#include <array>

namespace {

constexpr std::array results = {CESCountPage::Connected, CESCountPage::Missed, CESCountPage::MissedWhileBusy, CESCountPage::Failed};

CString CaptionOf(CountedBy by) {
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
    ForgetResult();
    return TRUE;
}

void CESCountPage::EditOptions() {
    EditCondition(*this, OfferedOptions::All, m_condition, [this](const StatsCondition& edited) {
        StatsCondition condition = edited;
        condition.targets = m_condition.targets;
        TakeCondition(condition);
    });
}

void CESCountPage::ChooseTargets() {
    ::ChooseTargets(m_by, *this, m_condition.targets,
                    [this](std::vector<StatsTarget> chosen) { m_condition.targets = std::move(chosen); });
}

void CESCountPage::ChooseAllResults() {
    const int isAll = ButtonGetCurrentState(GetDlgItem(AllResults));
    for (const int result : results) ButtonSetCurrentState(GetDlgItem(result), !isAll && result == Connected);
}

void CESCountPage::ChooseResult() {
    const CallResults chosen = ChosenResults();
    ButtonSetCurrentState(GetDlgItem(AllResults), !(chosen.connected || chosen.missed || chosen.missedWhileBusy || chosen.failed));
}

CallResults CESCountPage::ChosenResults() const {
    const auto isChosen = [this](int result) {
        const CWnd* box = GetDlgItem(result);
        return box && ButtonGetCurrentState(const_cast<CWnd*>(box)) != 0;
    };
    return {isChosen(Connected), isChosen(Missed), isChosen(MissedWhileBusy), isChosen(Failed)};
}

void CESCountPage::Search() {
    if (m_condition.targets.empty()) {
        const HWND page = m_hWnd;
        Tell("검색 대상이 없습니다.");
        if (IsWindow(page)) ChooseTargets();
        return;
    }
    if (!m_shown) ShowCaption(CaptionOf(m_by), m_condition);
    m_searched.emplace(m_by, m_condition);
    m_requests = CountRequests(m_by, m_condition, ChosenResults(), m_user.companyId.Text(), m_hWnd);
    AskNext();
}

bool CESCountPage::AskNext() {
    if (m_requests.empty()) return false;
    m_blocks.clear();
    const TrRequest request = m_requests.front();
    m_requests.pop_front();
    m_search.Ask(request);
    return true;
}

void CESCountPage::OnCounts(const TrReply& reply) {
    if (!m_search.Accepts(reply)) return;
    m_searched->Add(reply);
    m_blocks.push_back(reply);
    if (reply.HasMore(callcounts::next)) {
        m_search.AskForMore(callcounts::next, reply);
        return;
    }
    if (AskNext()) return;
    if (m_searched->IsEmpty()) {
        ForgetResult();
        Tell("데이터가 없습니다.");
        return;
    }
    m_shown = std::move(m_searched);
    ShowResult();
}

void CESCountPage::ShowResult() {
    ShowFound(CaptionOf(m_by), m_shown->Condition(), TableOf(*m_shown, m_direction), {ChartOf(*m_shown, m_direction)});
}

void CESCountPage::ForgetResult() {
    m_shown.reset();
    StatsTable heads = TableOf(StatsResult(m_by, m_condition), m_direction);
    heads.rows.clear();
    ShowNothing(heads);
}

void CESCountPage::ChooseDirection(WPARAM button, LPARAM) {
    ChooseRadioButton(*this, {BothDirections, Received, Sent}, static_cast<int>(button));
    m_direction = static_cast<CallDirection>(static_cast<int>(button) - BothDirections);
    if (!m_shown) return;
    ShowResult();
    if (!FindTheSame(m_shown->Condition(), m_condition) && Confirms(*this, "검색 조건이 변경되었습니다.\r\n재검색 하시겠습니까?"))
        Search();
}

void CESCountPage::SearchAgain() {
    if (m_shown) Search();
}
