/*
 * Checks the server's call statistics by counting the same calls a second time from its company
 * file. Ask sends the requests for a Search and gathers the reply blocks into one StatsResult;
 * AddUp goes through the calls of the file with a predicate. Compare sets the two side by side for
 * each target and unit of time. The single test varies one Search after another, by user, result,
 * weekday, hour, month, counselling type, department and number.
 */
#include "common/days.h"
#include "outside/operator/companyusers.h"
#include "stats/condition/units.h"
#include "stats/result/countrequests.h"
#include "stats/result/StatsResult.h"
#include "tests/support/Caller.h"

namespace {

using IsCounted = std::function<bool(const Entry& call)>;

// States one question twice: by and condition go to the server, the two functions decide in the
// recount. A change to one side needs the matching change to the other.
struct Search {
    CountedBy by;
    StatsCondition condition;
    std::function<bool(const Entry& call, const StatsTarget& target)> isOfTarget;
    IsCounted isCounted = [](const Entry&) { return true; };
};

// What the server counts, beside what stands in its company file.
class CountedCalls : public testing::Test {
protected:
    StatsResult Ask(const Search& search) {
        StatsResult result(search.by, search.condition);
        for (TrRequest& request : CountRequests(search.by, search.condition, "00000000100", nullptr)) {
            TrReply reply = caller.Ask(request);
            // A block without rows ends the loop even if it names a next key.
            const auto hasMore = [&] { return reply.Number(callcounts::rowCount) > 0 && reply.HasMore(callcounts::next); };
            // The comma adds each block before asking whether another follows, so the last one is
            // added too. blocks starts again at 1 for each request and ends as the count for the
            // last.
            for (blocks = 1; result.Add(reply), hasMore(); ++blocks) reply = caller.Ask(request.Continue(callcounts::next, reply));
        }
        return result;
    }

    // Counts only calls that have ended and whose user is among UsersOf. Users are compared by
    // address, as both sides point to entries of the same company. Any direction but "in" counts
    // as sent.
    CallCounts AddUp(const IsCounted& isCounted) {
        CallCounts sum;
        const std::vector<const Entry*> users = UsersOf(company);
        for (const Entry& call : company["calls"].entries) {
            if (call.Text("ended").IsEmpty() || std::ranges::find(users, &UserOf(call)) == users.end() || !isCounted(call))
                continue;
            ++(call.Text("direction") == "in" ? sum.received : sum.sent);
        }
        return sum;
    }

    void Compare(const Search& search) {
        const StatsResult result = Ask(search);
        std::int64_t all = 0;
        for (std::size_t target = 0; target < search.condition.targets.size(); ++target) {
            // A result without units still gets one pass, which compares the total over the whole
            // period.
            for (std::size_t unit = 0; unit < std::max<std::size_t>(1, result.Units().size()); ++unit) {
                const auto isCounted = [&](const Entry& call) {
                    const CString day = call.Text("begun").Left(8);
                    // Without units both ends of the period are included. With units, the day must
                    // begin with the unit's text, so a unit shorter than a day takes in all days
                    // that start with it.
                    const bool isInUnit = result.Units().empty() ? !(day < search.condition.from) && !(search.condition.to < day)
                                                                 : day.Find(result.Units()[unit]) == 0;
                    return isInUnit && search.isOfTarget(call, search.condition.targets[target]) && search.isCounted(call);
                };
                const CallCounts found = result.Units().empty() ? result.TotalOf(target) : result.CallsOf(target)[unit];
                const CallCounts expected = AddUp(isCounted);
                EXPECT_EQ(found.received, expected.received) << target << "," << unit;
                EXPECT_EQ(found.sent, expected.sent) << target << "," << unit;
                all += expected.received + expected.sent;
            }
        }
        // Zero equals zero everywhere if a condition matches no call, so the sum must show that
        // something was counted.
        EXPECT_GT(all, 0) << "nothing was compared";
    }

    // LastDays(20) runs from twenty days ago to yesterday: twenty days, without today.
    StatsCondition LastDays(int days, StatsKind kind = StatsKind::PerPeriod) {
        StatsCondition condition;
        condition.kind = kind;
        condition.from = WriteDay(StepDay(GetLocalTime(), -days));
        condition.to = WriteDay(StepDay(GetLocalTime(), -1));
        return condition;
    }
    std::vector<StatsTarget> Users() {
        std::vector<StatsTarget> users;
        for (const Entry* user : UsersOf(company)) users.push_back({user->Text("key"), user->Text("name")});
        return users;
    }
    // A call names its user by id, while targets carry the key, hence the way through this entry.
    // Each call's user must exist in the file, as the result of Find is dereferenced.
    const Entry& UserOf(const Entry& call) { return *company["users"].Find("id", call.Text("user")); }
    bool IsOfUser(const Entry& call, const StatsTarget& target) { return UserOf(call).Text("key") == target.id; }

    // Must stand before caller and company, which are initialised from it.
    OperatorServer server{OperatorServer::Office::Large};
    Caller caller{server};
    Company company{server.CompanyFile()};
    int blocks = 0;
};

TEST_F(CountedCalls, AreThoseOfTheCompanyFile) {
    const auto ofUser = [this](const Entry& call, const StatsTarget& target) { return IsOfUser(call, target); };
    const auto hourOf = [](const Entry& call) { return std::atoi(call.Text("begun").Mid(8, 2)); };

    Search users{CountedBy::User, LastDays(20), ofUser};
    users.condition.targets = Users();
    Compare(users);

    Search failed = users;
    // Without the first of the four results, only calls that have no answering time are left.
    failed.condition.results = {false, true, true, true};
    failed.isCounted = [](const Entry& call) { return call.Text("answered").IsEmpty(); };
    Compare(failed);

    Search weekdays = users;
    weekdays.condition.option = StatsOption::Weekdays;
    // The list begins with Sunday, as wDayOfWeek does with 0, so Monday, Wednesday and Friday are
    // 1, 3 and 5, the odd ones.
    weekdays.condition.weekdays = {false, true, false, true, false, true, false};
    weekdays.isCounted = [](const Entry& call) { return ReadDay(call.Text("begun").Left(8))->wDayOfWeek % 2 == 1; };
    Compare(weekdays);

    Search hours = users;
    hours.condition.option = StatsOption::Hours;
    hours.condition.firstHour = 9;
    hours.condition.lastHour = 12;
    // The last hour is included in full: a call begun at 12:59 has hour 12 and counts.
    hours.isCounted = [&](const Entry& call) { return hourOf(call) >= 9 && hourOf(call) <= 12; };
    Compare(hours);
    hours.condition.showsHours = true;
    hours.condition.firstHour = 0;
    hours.condition.lastHour = 24;
    hours.isCounted = users.isCounted;
    Compare(hours);
    // Proves that the hourly rows really came in several blocks. It has to follow this Compare
    // directly, as the next one sets blocks anew.
    EXPECT_GT(blocks, 1);

    Search months = users;
    months.condition.kind = StatsKind::Comparison;
    months.condition.unit = StatsUnit::Month;
    // Covers the previous month and this one. As the recount goes by unit here, it takes in the
    // previous month from its first day, even before "from".
    months.condition.from = WriteDay(StepMonth(GetLocalTime(), -1));
    months.condition.to = WriteDay(GetLocalTime());
    Compare(months);

    Search types{CountedBy::CounsellingType, LastDays(20, StatsKind::Cumulative),
                 [](const Entry& call, const StatsTarget& target) { return call.Text("result") == target.id; }};
    types.condition.targets = {{"00001", "주문"}, {"00002", "검안 예약"}};
    Compare(types);

    // Departments and numbers are found through the user's entry here; a user without one yields
    // null and belongs to no target.
    const auto counted = [this](const Entry& call) { return company["counted-users"].Find("user", UserOf(call).Text("key")); };
    Search departments{CountedBy::Department, LastDays(20, StatsKind::Cumulative),
                       [&](const Entry& call, const StatsTarget& target) {
                           const Entry* user = counted(call);
                           return user && DepartmentId(user->Text("code"), user->Text("parent")) == target.id;
                       }};
    departments.condition.targets = {{DepartmentId("01", "000"), "판매팀"}, {DepartmentId("01", "001"), "안경테"}};
    Compare(departments);

    Search numbers{CountedBy::Number, LastDays(20, StatsKind::Cumulative), [&](const Entry& call, const StatsTarget& target) {
                       const Entry* user = counted(call);
                       return user && user->Text("number") == target.id;
                   }};
    numbers.condition.targets = {{"0215881000", "매장"}};
    Compare(numbers);
}

}  // namespace
