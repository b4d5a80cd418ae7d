/*
 * Operates the statistics pages in a real window, connected to a test server. A page keeps the
 * condition being edited apart from what it last searched, so the tests change one and check when
 * the other follows. Searches are answered later, and a caption, a count or a cell that has to
 * change tells when the new answer is shown. The option window and the list of single calls are
 * driven the same way, through their controls.
 */
#include "common/days.h"
#include "controls/combo/Dropsel.h"
#include "controls/edit/Typefield.h"
#include "stats/calls/CESStatsDetailCall.h"
#include "stats/condition/CESSearchOption.h"
#include "stats/condition/optionform.h"
#include "stats/pages/CESCountPage.h"
#include "stats/pages/CESIndustryPage.h"
#include "tests/support/LoggedInUser.h"
#include "tests/support/windows.h"
#include "tests/support/WireTap.h"
#include "uibase/dialog/CDropselMng.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/dialog/CPlotboardMng.h"
#include "uibase/dialog/opendialogs.h"
#include "uibase/requests/CounsellingTypes.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

// Makes the condition public, so that a test can set the period without going through the option
// window.
struct IndustryPage : CESIndustryPage {
    using CESStatsPage::m_condition;
};

struct CountPage : CESCountPage {
    CountPage() : CESCountPage(CountedBy::User) {}
    using CESStatsPage::m_condition;
    using CESStatsPage::TakeCondition;
};

// A page within a window of its own.
class StatisticsPages : public testing::Test {
protected:
    StatisticsPages() { window.CreateEx(0, "", "", WS_POPUP | WS_VISIBLE, CRect(0, 0, 1400, 900), nullptr); }
    // Closes the windows that pages have opened while the page's own window and the server still
    // exist.
    ~StatisticsPages() override { CloseOpenDialogs(); }

    LoggedInUser user{OperatorServer::Office::Large};
    // Declared after the user and therefore destroyed first, while the connection is still there.
    CWnd window;
};

TEST_F(StatisticsPages, ShowWhatWasSearchedUntilSomethingElseIsFound) {
    auto* page = new CountPage;
    page->Create(&window);
    page->m_condition.targets = {{"00000000011", "김하늘"}, {"00000000012", "이바다"}};
    Click(*page, CountPage::SearchButton);
    // One row for each of the two users on a single day, then the sum and the average.
    ASSERT_TRUE(HasRows(*page, CountPage::Grid, 4));
    EXPECT_EQ(CellText(*page, CountPage::Grid, 0, 4), "1");
    // Row 2 is the sum, and column 6 has both directions together.
    EXPECT_EQ(CellText(*page, CountPage::Grid, 2, 6), "3");
    const CString caption = LabelText(*page, CountPage::Caption);
    EXPECT_EQ(caption, "사용자 기간통계 (일단위 조회)");

    StatsCondition changed = page->m_condition;
    changed.kind = StatsKind::Cumulative;
    // Taking a condition doesn't search. The caption goes on naming the old kind until a search
    // has been answered.
    page->TakeCondition(changed);
    {
        BoxReader question(BoxReader::No);
        // Changing the direction needs no new data by itself, but the changed condition makes the
        // page ask first. After a no it keeps what it shows; after a yes it searches.
        Click(*page, CountPage::Received);
        ASSERT_THAT(question.texts, ElementsAre("검색 조건이 변경되었습니다.\r\n재검색 하시겠습니까?"));
    }
    EXPECT_EQ(LabelText(*page, CountPage::Caption), caption);
    BoxReader question(BoxReader::Yes);
    Click(*page, CountPage::Sent);
    EXPECT_TRUE(Until([&] { return LabelText(*page, CountPage::Caption) == "사용자 누적통계 (일단위 조회)"; }));
}

TEST_F(StatisticsPages, ShowForWhichResultsOfCallsTheyCount) {
    auto* page = new CountPage;
    page->Create(&window);
    page->m_condition.targets = {{"00000000011", "김하늘"}, {"00000000012", "이바다"}};
    // Sets the state first, because the page reads it when the click arrives.
    const auto tick = [&](int box, int isSet) {
        ButtonSetCurrentState(page->GetDlgItem(box), isSet);
        Click(*page, box);
    };
    tick(CountPage::Connected, 1);
    Click(*page, CountPage::SearchButton);
    ASSERT_TRUE(HasRows(*page, CountPage::Grid, 4));
    EXPECT_GT(LabelText(*page, CountPage::SecondCaption).Find(" / 통화성공"), 0);
    // Another result changes the condition just as another period would, so the next click on a
    // direction asks again.
    tick(CountPage::Missed, 1);
    BoxReader question(BoxReader::Yes);
    Click(*page, CountPage::Received);
    EXPECT_THAT(question.texts, ElementsAre("검색 조건이 변경되었습니다.\r\n재검색 하시겠습니까?"));
    EXPECT_TRUE(Until([&] { return LabelText(*page, CountPage::SecondCaption).Find(" / 통화성공,부재") > 0; }));
}

// A target without any calls gives a message and an empty grid, without even the rows for sum and
// average.
TEST_F(StatisticsPages, SayWhenThereIsNothingToCount) {
    auto* page = new CountPage;
    page->Create(&window);
    page->m_condition.targets = {{"99999999999", "아무도"}};
    BoxReader boxes;
    Click(*page, CountPage::SearchButton);
    EXPECT_TRUE(Until([&] { return !boxes.texts.empty(); }));
    EXPECT_THAT(boxes.texts, ElementsAre("데이터가 없습니다."));
    EXPECT_EQ(GridworkGetRowCount(page->GetDlgItem(CountPage::Grid)), 0);
}

// Ticking a single result clears the box for all of them, and clearing the last single one sets it
// again. Clearing the box for all itself falls back to connected calls.
TEST_F(StatisticsPages, AlwaysCountSomeResultOfCalls) {
    auto* page = new CountPage;
    page->Create(&window);
    const auto set = [&](int box, int isSet) {
        ButtonSetCurrentState(page->GetDlgItem(box), isSet);
        Click(*page, box);
    };
    const auto isSet = [&](int box) { return ButtonGetCurrentState(page->GetDlgItem(box)) != 0; };
    set(CountPage::Missed, 1);
    EXPECT_FALSE(isSet(CountPage::AllResults));
    set(CountPage::Missed, 0);
    EXPECT_TRUE(isSet(CountPage::AllResults));
    set(CountPage::AllResults, 0);
    EXPECT_TRUE(isSet(CountPage::Connected));
}

TEST_F(StatisticsPages, TakeAConditionWholeOrNotAtAll) {
    using Options = CESSearchOption;
    auto* page = new CountPage;
    page->Create(&window);
    const StatsCondition before = page->m_condition;
    Click(*page, CountPage::OptionsButton);
    // The second click must not open a second option window.
    Click(*page, CountPage::OptionsButton);
    ASSERT_EQ(AllOpen<Options>().size(), 1u);
    // Valid only until a save succeeds, as that closes the window; later steps ask for the open
    // one again.
    Options& options = *FirstOpen<Options>();

    Click(options, Options::Years);
    Click(options, Options::Quarters);
    BoxReader boxes;
    Click(options, Options::SaveButton);
    EXPECT_THAT(boxes.texts, ElementsAre("분기를 선택하지 않았습니다."));
    // A refused save leaves the page's condition untouched, including the unit and option clicked
    // just before.
    EXPECT_EQ(page->m_condition, before);
    ButtonSetCurrentState(options.GetDlgItem(Options::FirstQuarter + 1), 1);
    Click(options, Options::SaveButton);
    EXPECT_EQ(boxes.texts.back(), "저장되었습니다.");
    EXPECT_EQ(LabelText(*page, CountPage::OptionLabel), "분기 (2분기)");
    EXPECT_EQ(FirstOpen<Options>(), nullptr);

    Click(*page, CountPage::OptionsButton);
    // The year with three digits is refused and leaves the window open, so the second round can
    // correct it there.
    for (const auto& [year, told] : {std::pair("202", "검색기간의 날짜를 확인해 주세요."), std::pair("2025", "저장되었습니다.")}) {
        ComboSetWindowTextFormal(FirstOpen<Options>()->GetDlgItem(Options::From), year);
        Click(*FirstOpen<Options>(), Options::SaveButton);
        EXPECT_EQ(boxes.texts.back(), told);
    }

    Click(*page, CountPage::OptionsButton);
    // The option window has to close together with the page it belongs to.
    window.DestroyWindow();
    EXPECT_EQ(FirstOpen<Options>(), nullptr);
}

TEST_F(StatisticsPages, NameACompanyBesideItsIndustry) {
    auto* page = new CESIndustryPage;
    page->Create(&window);
    Click(*page, CESIndustryPage::SearchButton);
    ASSERT_TRUE(HasRows(*page, CESIndustryPage::Grid, 2));
    EXPECT_EQ(CellText(*page, CESIndustryPage::Grid, 0, 2), "안경점");
    EXPECT_EQ(CellText(*page, CESIndustryPage::Grid, 0, 3), "한빛안경원");
    EXPECT_EQ(CellText(*page, CESIndustryPage::Grid, 1, 3), "동일업종");

    // Refuses only the request with code 6917 and passes on the others, for which it returns
    // nothing.
    const WireTap refusing(user.server, [](const std::string& request) {
        const bool asksForIndustry = TrRow(request).Text(trheader::code) == "6917";
        return asksForIndustry ? std::optional(WireTap::Refused(request)) : std::nullopt;
    });
    // The earlier connection went straight to the server, so the user has to log in again through
    // the tap's port.
    ServerDisConnectAll();
    ASSERT_TRUE(ConnectAndLogIn(LoggedInUser::id, refusing.Port()));
    const BoxReader boxes;
    Click(*page, CESIndustryPage::SearchButton);
    EXPECT_TRUE(Until([&] { return CellText(*page, CESIndustryPage::Grid, 0, 2) == ""; })) << "it has none";
    EXPECT_EQ(CellText(*page, CESIndustryPage::Grid, 0, 3), "한빛안경원");
    // The missing industry leaves a cell empty and must not bring up a message.
    EXPECT_THAT(boxes.texts, testing::IsEmpty());
}

// Starts a search for a month with calls and, before it is finished, one for a month without.
// Whatever arrives late from the first must not end up in the second.
TEST_F(StatisticsPages, ShowTheLastOfSearchesThatOvertakeEachOther) {
    auto* page = new IndustryPage;
    page->Create(&window);
    const auto search = [&](int months) {
        page->m_condition.from = page->m_condition.to = WriteDay(StepMonth(GetLocalTime(), months));
        Click(*page, CESIndustryPage::SearchButton);
    };
    const auto calls = [&] { return CellText(*page, CESIndustryPage::Grid, 0, 8); };
    const auto shows = [&](int months) {
        const CString month = WriteDay(StepMonth(GetLocalTime(), months));
        return Until([&] { return CellText(*page, CESIndustryPage::Grid, 0, 4) == month.Left(4) + "/" + month.Mid(4, 2); });
    };
    search(-1);
    ASSERT_TRUE(shows(-1));
    // If last month had no calls, the zeros expected below would prove nothing.
    ASSERT_NE(calls(), "0");
    for (int delivered = 0; delivered < 12; ++delivered) {
        const int withoutCalls = -12 - delivered;
        search(-1);
        // Polls delivered + 1 times before the next search, so each round interrupts the first one
        // at a different point, from 1 to 12 polls.
        Until([left = delivered]() mutable { return left-- == 0; });
        search(withoutCalls);
        ASSERT_TRUE(shows(withoutCalls));
        EXPECT_EQ(calls(), "0") << delivered;
    }
}

TEST_F(StatisticsPages, ListSingleCallsPageByPage) {
    using Calls = CESStatsDetailCall;
    const CString yesterday = WriteDay(StepDay(GetLocalTime(), -1));
    Company company(user.server.CompanyFile());
    // The expected number comes from the company's own file: incoming calls to its numbers that
    // began yesterday and were not answered.
    int missed = 0;
    for (const Entry& call : company["calls"].entries) {
        const bool isOwn = call.Text("user").Find("0215881") == 0;
        missed +=
            isOwn && call.Text("begun").Left(8) == yesterday && call.Text("answered").IsEmpty() && call.Text("direction") == "in";
    }

    CESBaseDlgEx asking(SearchOptionForm());
    const CounsellingTypes types(asking);
    auto* page = new Calls(types);
    page->Create(&window);
    // Widens the hours to the whole day, as the file is counted without regard to the hour.
    ComboSetCurSel(page->GetDlgItem(Calls::FromHour), 0);
    ComboSetCurSel(page->GetDlgItem(Calls::ToHour), 24);
    Click(*page, Calls::SearchButton);
    // The grid holds one page of 15 rows, whereas the label gives the number of all calls found.
    ASSERT_TRUE(HasRows(*page, Calls::Grid, 15));

    ComboSetCurSel(page->GetDlgItem(Calls::State), 2);
    Click(*page, Calls::SearchButton);
    EXPECT_TRUE(Until([&] { return LabelText(*page, Calls::Count) == CString::Formatted("총 조회 : %d건", missed); }));
    EXPECT_EQ(CellText(*page, Calls::Grid, 0, 4), "부재");
    EXPECT_EQ(CellText(*page, Calls::Grid, 0, 2), "00:00:00");

    ComboSetCurSel(page->GetDlgItem(Calls::State), 0);
    ComboSetCurSel(page->GetDlgItem(Calls::SearchField), 3);
    // Taken from the grid in the form shown there, so the search has to accept that form.
    const CString number = CellText(*page, Calls::Grid, 0, 8);
    EditSetWindowText(page->GetDlgItem(Calls::SearchText), number, 1);
    Click(*page, Calls::SearchButton);
    // A count other than that of the missed calls shows that the new answer has replaced the old
    // list.
    EXPECT_TRUE(Until([&] { return LabelText(*page, Calls::Count) != CString::Formatted("총 조회 : %d건", missed); }));
    EXPECT_EQ(CellText(*page, Calls::Grid, 0, 8), number) << "as the list shows it";
}

}  // namespace
