/*
 * Follows counted calls from a search condition to the table and chart, without a window or a
 * server. CountRequests turns a condition into request records, which are checked character by
 * character. Answer builds a reply in the layout that LayoutOf gives, and StatsResult sorts its
 * rows by target and unit for TableOf and ChartOf. A result and its answers have to come from the
 * same condition, since that decides the layout. The other tests check the condition's own rules,
 * the shortcuts that move a period, and the averages of a company and its industry.
 */
#include "common/days.h"
#include "stats/condition/CESSearchOption.h"
#include "stats/condition/quickperiods.h"
#include "stats/condition/units.h"
#include "stats/pages/IndustryCalls.h"
#include "stats/result/countrequests.h"
#include "stats/result/statschart.h"
#include "stats/result/StatsTable.h"
#include "transactions/statistics.h"

#include <gmock/gmock.h>

using callcounts::LayoutOf;
using testing::ElementsAre;

namespace {

constexpr StatsUnit year = StatsUnit::Year, month = StatsUnit::Month, day = StatsUnit::Day;

// Leaves the option, the results and the hours at their defaults, and some tests rely on that: the
// hours 08 to 19 in the texts further down are set nowhere here.
StatsCondition Condition(StatsKind kind, StatsUnit unit, const char* from, const char* to, std::vector<StatsTarget> targets = {}) {
    StatsCondition condition;
    condition.kind = kind;
    condition.unit = unit;
    condition.from = from;
    condition.to = to;
    condition.targets = std::move(targets);
    return condition;
}

// Copies the characters, so the text outlives the request. Positions count from 0, and the range
// has to lie within the record.
std::string Bytes(TrRequest& request, int from, int count) {
    return std::string(request.Record() + from, static_cast<std::size_t>(count));
}

// The calls of one target in one unit of the period. The unit stays empty where a test counts the
// period as a whole.
struct Counted {
    const char *target, *unit;
    int received, sent;
    int hour = 0;
    const char* name = "";
};

// As the server would answer.
TrReply Answer(CountedBy by, const StatsCondition& condition, const std::vector<Counted>& rows) {
    const callcounts::Layout layout = LayoutOf(by, condition.Over());
    // Static, so that the bytes handed to TrReply are still there after the return. The next call
    // replaces them, so each answer is added to its result before another is made.
    static TrRecord record(0, 0);
    record = TrRecord(layout.code, callcounts::replyLength);
    record.Number(trheader::result, 0).Number(layout.rows.count, 0);
    for (const Counted& each : rows) {
        TrWriter row = record.AddRow(layout.rows);
        row.Text(layout.key, each.target).Text(layout.unit, each.unit).Text(layout.name, each.name);
        // The hour selects the group of fields that both numbers go into; rows that aren't counted
        // by the hour use group 0.
        row.Number(layout.received.InGroup(each.hour, layout.hourLength), each.received);
        row.Number(layout.sent.InGroup(each.hour, layout.hourLength), each.sent);
    }
    return TrReply(record.Record());
}

}  // namespace

// The numbers are literal so that a shift in a layout shows up. With equal targets, a request that
// isn't cumulative is one character longer than the cumulative one: 225 against 224 for two
// departments, 207 against 206 for a callback line.
TEST(CountRequests, HaveTheLengthsAndPlacesThatTheServerKnows) {
    struct Case {
        CountedBy by;
        StatsKind kind;
        int code, targets, length, first;
    };
    using enum CountedBy;
    constexpr StatsKind whole = StatsKind::Cumulative, each = StatsKind::PerPeriod, two = StatsKind::Comparison;
    for (const auto& [by, kind, code, targets, length, first] : std::vector<Case>{
             {User, whole, 6301, 3, 238, 204},
             {Department, each, 6315, 2, 225, 204},
             {Department, whole, 6305, 2, 224, 204},
             {Number, each, 6317, 1, 224, 204},
             {CallbackLine, whole, 6302, 1, 206, 195},
             {CallbackLine, two, 6322, 1, 207, 195},
             {CounsellingType, whole, 6701, 3, 210, 195},
             {CounsellingType, each, 6711, 3, 211, 195},
         }) {
        StatsCondition condition = Condition(kind, day, "20240301", "20240315");
        for (int i = 0; i < targets; ++i) condition.targets.push_back({std::to_string(i + 1), ""});
        std::deque<TrRequest> requests = CountRequests(by, condition, "00000000100", nullptr);
        ASSERT_EQ(requests.size(), 1u);
        EXPECT_EQ(requests[0].Length(), length) << code;
        EXPECT_EQ(Bytes(requests[0], 69, 4), std::to_string(code));
        // The number of targets fills the five places before the first target, padded with blanks
        // on the right. With three targets, "3    " is followed by the "1" that starts the first
        // key.
        EXPECT_EQ(Bytes(requests[0], first - 5, 6), std::to_string(targets) + "    1") << code;
    }
}

TEST(CountRequests, SayWhichPartsOfThePeriodCount) {
    StatsCondition condition = Condition(StatsKind::PerPeriod, month, "20240115", "20240331", {{"1", ""}});
    // Takes the condition by reference and builds the requests anew at each call, so every change
    // made below is seen by the next expectation.
    const auto sent = [&](int from, int count) {
        return Bytes(CountRequests(CountedBy::User, condition, "100", nullptr).front(), from, count);
    };
    EXPECT_EQ(sent(152, 16), "21              ");
    // Months are sent with 00 for the day, so 20240115 becomes 20240100. The nine flags after the
    // two dates begin with a 1 when no single result is chosen.
    EXPECT_EQ(sent(174, 25), "2024010020240300100000000");
    condition.results = {false, true, false, true};
    // Result i has the flag at i + 1: results 1 and 3 set places 2 and 4, and the first flag falls
    // to 0.
    EXPECT_EQ(sent(190, 9), "001010000");

    condition.option = StatsOption::Weekdays;
    condition.weekdays = {true, false, false, true, false, false, true};
    // The digit of the option comes first, then two places for each flag. Weekday i stands at 1 +
    // 2 * i, so 0, 3 and 6 land at 1, 7 and 13; quarters below follow the same rule.
    EXPECT_EQ(sent(153, 15), "31     1     1 ");
    condition.option = StatsOption::Quarters;
    condition.quarters = {true, false, true, false};
    EXPECT_EQ(sent(153, 15), "21   1         ");
    condition.option = StatsOption::Hours;
    condition.lastHour = 24;
    // The first hour is the default 8, written with two digits, and a last hour of 24 is sent as
    // 23.
    EXPECT_EQ(sent(153, 15), "40823          ");
}

// Collects the targets of all requests in order. A target lost or doubled where one request ends
// and the next begins would change the count of 1000 or the last key, and each request has to
// repeat the period.
TEST(CountRequests, GoOnInAnotherWhenOneIsFull) {
    StatsCondition condition = Condition(StatsKind::Cumulative, day, "20240301", "20240301");
    for (int i = 0; i < 1000; ++i) condition.targets.push_back({CString::Formatted("%011d", i), ""});
    std::vector<CString> asked;
    for (TrRequest& request : CountRequests(CountedBy::User, condition, "100", nullptr)) {
        EXPECT_TRUE(request.IsComplete());
        EXPECT_EQ(Bytes(request, 174, 8), "20240301");
        const callcounts::Layout layout = LayoutOf(CountedBy::User, CountedOver::WholePeriod);
        for (const TrRow& target : request.Row().Rows(layout.targets)) asked.push_back(target.Text(layout.target));
    }
    ASSERT_EQ(asked.size(), 1000u);
    EXPECT_EQ(asked.back(), "00000000999");
}

// Two users share a name, so only their keys can tell their rows apart.
TEST(StatsResult, KeepsPeopleOfOneNameApart) {
    const StatsCondition condition =
        Condition(StatsKind::PerPeriod, day, "20240131", "20240201", {{"11", "김하늘"}, {"12", "김하늘"}});
    StatsResult result(CountedBy::User, condition);
    result.Add(Answer(CountedBy::User, condition, {{"11", "20240131", 1200, 34}}));
    // The key matches despite its leading zeros and the day despite its slashes. The other two
    // rows belong to a target that wasn't asked for and to a day outside the period, and they must
    // not reach the totals.
    result.Add(Answer(CountedBy::User, condition,
                      {{"00000000012", "2024/02/01", 3, 4}, {"99", "20240201", 7, 7}, {"11", "20250101", 7, 7}}));

    const StatsTable table = TableOf(result, CallDirection::Both);
    // Two targets on two days make four rows, followed by the sum and the average.
    ASSERT_EQ(table.rows.size(), 6u);
    EXPECT_THAT(table.rows[0], ElementsAre("1", "김하늘", "2024/01/31", "2024/01/31", "1,200", "34", "1,234"));
    EXPECT_THAT(table.rows[3], ElementsAre("4", "김하늘", "2024/02/01", "2024/02/01", "3", "4", "7"));
    EXPECT_THAT(table.rows[4], ElementsAre("합계", "", "", "", "1,203", "38", "1,241"));
    // Each column is divided by the four rows and cut off by itself: 1203 / 4 gives 300, 38 / 4
    // gives 9 and 1241 / 4 gives 310, so the first two needn't add up to the third.
    EXPECT_THAT(table.rows[5], ElementsAre("평균", "", "", "", "300", "9", "310"));

    const ChartData chart = ChartOf(result, CallDirection::Received);
    EXPECT_THAT(chart.categories, ElementsAre("01/31", "02/01"));
    ASSERT_EQ(chart.series.size(), 2u);
    EXPECT_THAT(chart.series[0].values, ElementsAre(1200, 0));
    EXPECT_THAT(chart.series[1].values, ElementsAre(0, 3));
    EXPECT_EQ(chart.average, 300);
}

// A name that one target has decides over the key: the row with key 12 goes to target 0. The
// second row's name fits two targets once the number in brackets is left out, so there key 13
// decides.
TEST(StatsResult, KnowsCallbackLinesByTheirNamesUnlessSeveralHaveOne) {
    const StatsCondition condition = Condition(StatsKind::Cumulative, day, "20240301", "20240301",
                                               {{"11", "김하늘"}, {"12", "이바다 (602)"}, {"13", "이바다 (603)"}});
    StatsResult result(CountedBy::CallbackLine, condition);
    result.Add(Answer(CountedBy::CallbackLine, condition, {{"12", "", 5, 0, 0, "김하늘"}, {"13", "", 7, 0, 0, "이바다"}}));
    EXPECT_EQ(result.TotalOf(0).received, 5);
    EXPECT_EQ(result.TotalOf(1).received, 0);
    EXPECT_EQ(result.TotalOf(2).received, 7);
}

// The reply writes a department's two codes in one field, with a leading letter and blanks or with
// zeros. "U01  001" has to find 01 and 001, and "00001000" has to find 01 and 000.
TEST(StatsResult, KnowsDepartmentsByTheirTwoCodes) {
    const StatsCondition condition = Condition(StatsKind::Comparison, year, "20230101", "20240101",
                                               {{DepartmentId("01", "000"), "판매팀"}, {DepartmentId("01", "001"), "안경테"}});
    StatsResult result(CountedBy::Department, condition);
    result.Add(Answer(CountedBy::Department, condition, {{"U01  001", "2024", 4, 0}, {"00001000", "2023", 3, 0}}));
    EXPECT_EQ(result.CallsOf(0)[0].received, 3);
    EXPECT_EQ(result.CallsOf(1)[1].received, 4);

    const ChartData chart = ChartOf(result, CallDirection::Both);
    EXPECT_THAT(chart.categories, ElementsAre("2023", "2024"));
    EXPECT_THAT(chart.series[1].values, ElementsAre(0, 4));
}

TEST(StatsResult, ShowsOneDirectionOfEachHour) {
    StatsCondition condition = Condition(StatsKind::PerPeriod, day, "20240301", "20240331", {{"0215881000", "대표"}, {"2", "둘"}});
    condition.option = StatsOption::Hours;
    condition.showsHours = true;
    condition.firstHour = 9;
    condition.lastHour = 12;
    StatsResult result(CountedBy::Number, condition);
    result.Add(Answer(CountedBy::Number, condition, {{"0215881000", "", 5, 2, 9}, {"2", "", 4, 0, 12}}));

    const StatsTable sent = TableOf(result, CallDirection::Sent);
    // After the direction comes the total, then a column for each hour from 9 to 12, both ends
    // included.
    EXPECT_THAT(sent.rows[0],
                ElementsAre("1", "02-1588-1000", "대표", "2024/03/01", "2024/03/31", "발신", "2", "2", "0", "0", "0"));
    // Row 2 is the sum of both targets: 5 + 2 + 4 + 0 = 11.
    EXPECT_EQ(TableOf(result, CallDirection::Both).rows[2][6], "11");
    int width = 0;
    for (const GridColumn& column : sent.columns) width += column.rate;
    // The widths are shares of the grid, so they have to make up 100 however many hours are shown.
    EXPECT_EQ(width, 100);
    EXPECT_THAT(ChartOf(result, CallDirection::Both).categories, ElementsAre("9", "10", "11", "12"));
    // 11 calls over two targets and four hours are 11 / 8, cut off to 1.
    EXPECT_EQ(ChartOf(result, CallDirection::Both).average, 1);

    StatsResult others(CountedBy::Number, condition);
    others.Add(Answer(CountedBy::Number, condition, {{"2", "", 4, 3, 14}}));
    EXPECT_EQ(TableOf(others, CallDirection::Both).rows[2][6], "0") << "of an hour that isn't shown";
}

// Months count even if the period covers only a part of them. The weekday flags leave just the
// weekend of that week, and a comparison has its two ends but not the years between them.
TEST(StatsCondition, HasARowForEachUnitOfItsPeriod) {
    StatsCondition condition = Condition(StatsKind::PerPeriod, month, "20231215", "20240201");
    EXPECT_THAT(UnitKeysOf(condition), ElementsAre("202312", "202401", "202402"));
    condition = Condition(StatsKind::PerPeriod, day, "20240101", "20240107");
    condition.option = StatsOption::Weekdays;
    condition.weekdays = {true, false, false, false, false, false, true};
    EXPECT_THAT(UnitKeysOf(condition), ElementsAre("20240106", "20240107"));
    condition = Condition(StatsKind::Comparison, year, "20200229", "20230101");
    EXPECT_THAT(UnitKeysOf(condition), ElementsAre("2020", "2023"));
}

TEST(StatsCondition, IsReadBeforeItIsSearched) {
    StatsCondition condition = Condition(StatsKind::PerPeriod, day, "20240301", "20240331");
    condition.option = StatsOption::Hours;
    condition.showsHours = true;
    EXPECT_EQ(KindText(condition), "기간통계 (일단위 조회)");
    EXPECT_EQ(PeriodText(condition), "2024/03/01 - 2024/03/31");
    EXPECT_EQ(OptionText(condition), "시간 (08-19시간)  *시간대보기");
    condition.unit = year;
    // The remark about the view by hour appears with days but not with years, although showsHours
    // is still set.
    EXPECT_EQ(OptionText(condition), "시간 (08-19시간)");
    StatsCondition other = condition;
    other.to = "20240101";
    other.weekdays[0] = true;
    // Only what affects the search is compared: by years, both ends lie in 2024, and weekdays
    // don't matter while the option is hours. The first hour does matter.
    EXPECT_TRUE(FindTheSame(condition, other));
    other.firstHour = 9;
    EXPECT_FALSE(FindTheSame(condition, other));
    condition.option = StatsOption::Quarters;
    condition.quarters = {true, false, true, false};
    EXPECT_EQ(PeriodText(condition) + OptionText(condition), "2024 - 2024분기 (1,3분기)");
}

TEST(StatsCondition, IsRefusedWithTheFirstFault) {
    const CString today = WriteDay(GetLocalTime()), tomorrow = WriteDay(StepDay(GetLocalTime(), 1));
    const auto fault = [](StatsKind kind, StatsUnit unit, const CString& from, const CString& to) {
        // A null pointer means that the condition is accepted; it becomes an empty text here so
        // that all cases compare alike.
        const char* found = FaultOf(Condition(kind, unit, from, to));
        return CString(found ? found : "");
    };
    using enum StatsKind;
    EXPECT_EQ(fault(PerPeriod, day, today, today), "");
    // This start is both in the future and after the end, and the future is reported first.
    EXPECT_EQ(fault(PerPeriod, day, tomorrow, today), "시스템 일자보다 최신일자입니다..");
    EXPECT_EQ(fault(PerPeriod, month, "20240301", "20240201"), "시작일자가 종료일자보다 최신일자입니다..");
    EXPECT_EQ(fault(PerPeriod, month, "20240331", "20240301"), "") << "its days aren't shown";
    EXPECT_EQ(fault(Comparison, month, "20240301", "20240331"), "시작일자와 종료일자가 동일합니다.");
    // February has no 30th, so the start isn't a day at all.
    EXPECT_NE(fault(PerPeriod, day, "20240230", "20240301"), "");

    StatsCondition hours = Condition(PerPeriod, day, "20240301", "20240301");
    hours.option = StatsOption::Hours;
    hours.firstHour = 19;
    hours.lastHour = 8;
    EXPECT_EQ(FaultOf(hours), nullptr) << "over midnight";
    hours.showsHours = true;
    // Hours that run over midnight can be counted together but not shown in columns of their own.
    EXPECT_NE(FaultOf(hours), nullptr);
}

// Moving one end past the other takes that one along. From 1 to 5 March, a day forward moves only
// the start; from 1 to 1 March it moves the end to 2 March too.
TEST(QuickPeriods, MoveTheStartAndTakeTheEndAlong) {
    struct Case {
        int button;
        const char *from, *to, *movedFrom, *movedTo;
    };
    for (const auto& [id, from, to, movedFrom, movedTo] : std::vector<Case>{
             {1084, "20240301", "20240305", "20240229", "20240229"},  // both back
             {1103, "20231228", "20231228", "20231228", "20240104"},  // a week
             {1090, "20240301", "20240301", "20240302", "20240302"},  // the start passes the end
             {1090, "20240301", "20240305", "20240302", "20240305"},
             {1093, "20240101", "20240301", "20240201", "20240301"},
             {1097, "20231101", "20231101", "20231101", "20240201"},
             {1105, "20240101", "20240101", "20240101", "20250101"},
         }) {
        // The button has to be in the list, as the found place is read without a check.
        const Period moved = Moved({from, to}, *std::ranges::find(QuickPeriods(), id, &QuickPeriod::button));
        EXPECT_EQ(moved.from, movedFrom) << id;
        EXPECT_EQ(moved.to, movedTo) << id;
    }
}

// Both rows show calls per company, then per user. The industry's 3000 calls make 300 for each of
// 10 companies and 60 for each of 50 users.
TEST(IndustryCalls, AreSharedAmongCompaniesAndAmongUsers) {
    IndustryCalls calls;
    calls.company = {{120, 80}, 1, 4};
    calls.industry = {{3000, 1500}, 10, 50};
    const StatsCondition condition = Condition(StatsKind::Cumulative, month, "20240501", "20240501");
    const IndustryNames names{"한빛안경원", "소매업", "안경"};
    const StatsTable table = TableOf(calls, names, condition);
    EXPECT_THAT(table.rows[0],
                ElementsAre("1", "소매업", "안경", "한빛안경원", "2024/05", "2024/05", "120", "80", "200", "30", "20", "50"));
    EXPECT_THAT(table.rows[1],
                ElementsAre("2", "소매업", "안경", "동일업종", "2024/05", "2024/05", "300", "150", "450", "60", "30", "90"));
    const std::vector<ChartData> charts = ChartsOf(calls, names, condition);
    EXPECT_EQ(charts[1].title, "동일업종 월단위 사용자 통화량");
    // The third series holds both directions together per user: 30 + 20 and 60 + 30.
    EXPECT_THAT(charts[1].series[2].values, ElementsAre(50, 90));
    // Without users the average is 0 rather than a division by zero.
    EXPECT_EQ(IndustryCalls().industry.OfUser().received, 0);  // nobody there
}
