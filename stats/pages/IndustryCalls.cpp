/*
 * Turns a reply with the call sums of a company and of its whole industry into averages per
 * company and per user, shown as a two-row table and two charts. The sums are kept as they were
 * read and are divided only when OfCompany or OfUser is called. Table and charts both go through
 * these two methods, so their numbers agree.
 */
#include "stats/pages/IndustryCalls.h"

#include "stats/condition/units.h"
#include "transactions/statistics.h"

namespace {

constexpr const char* sameIndustry = "동일업종";

// Each direction is divided by itself and loses its remainder: 7 received and 5 sent over 2 give 3
// and 2, so the sum shown later is 5, although 12 / 2 is 6. A count of zero or less gives zeros
// instead of a division by zero.
CallCounts Shared(const CallCounts& calls, std::int64_t count) {
    if (count <= 0) return {};
    return {calls.received / count, calls.sent / count};
}

// The order received, sent, sum has to match the IN, OUT and 합계 columns of TableOf, since cells
// are only appended.
void AddCounts(std::vector<CString>& cells, const CallCounts& calls) {
    for (const std::int64_t count : {calls.received, calls.sent, calls.received + calls.sent}) cells.push_back(ShownCount(count));
}

ChartData ChartOf(const CString& title, const IndustryNames& names, const CallCounts& company, const CallCounts& industry) {
    ChartData chart;
    chart.title = title;
    chart.categories = {names.company, sameIndustry};
    chart.series.resize(3);
    chart.series[0].name = "수신";
    chart.series[1].name = "발신";
    chart.series[2].name = "수신+발신";
    chart.series[2].isSum = true;
    // Company first, then industry, as in the categories above: the place of a value in its series
    // is what ties it to its category.
    for (const CallCounts& calls : {company, industry}) {
        chart.series[0].values.push_back(calls.received);
        chart.series[1].values.push_back(calls.sent);
        chart.series[2].values.push_back(calls.received + calls.sent);
    }
    return chart;
}

}  // namespace

IndustryCalls::IndustryCalls(const TrReply& reply) {
    using namespace tr6501::reply;
    // The company counts as one, so OfCompany gives its own calls undivided and the two rows can
    // be compared.
    company = {{reply.LongNumber(received), reply.LongNumber(sent)}, 1, reply.LongNumber(users)};
    industry = {
        {reply.LongNumber(ofAllReceived), reply.LongNumber(ofAllSent)}, reply.LongNumber(companies), reply.LongNumber(ofAllUsers)};
}

CallCounts IndustryCalls::Callers::OfCompany() const {
    return Shared(calls, companies);
}

CallCounts IndustryCalls::Callers::OfUser() const {
    return Shared(calls, users);
}

StatsTable TableOf(const IndustryCalls& calls, const IndustryNames& names, const StatsCondition& searched) {
    StatsTable table{.columns = {{.head = "순번", .rate = 6},
                                 {.head = "대그룹명", .rate = 10},
                                 {.head = "소그룹명", .rate = 10},
                                 {.head = "회사", .rate = 10},
                                 {.head = "시작일", .rate = 8},
                                 {.head = "종료일", .rate = 8},
                                 {.head = "업종IN", .rate = 8},
                                 {.head = "업종OUT", .rate = 8},
                                 {.head = "업종합계", .rate = 8},
                                 {.head = "1인IN", .rate = 8},
                                 {.head = "1인OUT", .rate = 8},
                                 {.head = "1인합계", .rate = 8}},
                     .rows = {},
                     .summaryRows = 0};
    const CString from = UnitLabel(searched.unit, searched.from), to = UnitLabel(searched.unit, searched.to);
    table.rows = {{"1", names.group, names.industry, names.company, from, to},
                  {"2", names.group, names.industry, sameIndustry, from, to}};
    // In the order of the two rows above. Each row gets six more cells after its first six, which
    // makes the twelve columns.
    const IndustryCalls::Callers* callers[] = {&calls.company, &calls.industry};
    for (std::size_t row = 0; row < table.rows.size(); ++row) {
        AddCounts(table.rows[row], callers[row]->OfCompany());
        AddCounts(table.rows[row], callers[row]->OfUser());
    }
    return table;
}

std::vector<ChartData> ChartsOf(const IndustryCalls& calls, const IndustryNames& names, const StatsCondition& searched) {
    constexpr const char* units[] = {"년단위", "월단위", "일단위"};
    // The unit's value is the index here, so these names have to follow the order of its
    // enumerators.
    const CString title = CString("동일업종 ") + units[static_cast<int>(searched.unit)];
    return {ChartOf(title + " 통화량", names, calls.company.OfCompany(), calls.industry.OfCompany()),
            ChartOf(title + " 사용자 통화량", names, calls.company.OfUser(), calls.industry.OfUser())};
}
