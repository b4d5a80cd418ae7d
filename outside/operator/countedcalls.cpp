#include "outside/operator/countedcalls.h"

#include "common/days.h"
#include "outside/operator/companyusers.h"

#include <algorithm>

namespace {

// When users were talking. For each user: by the moment at which a call was answered, the latest end of all calls up to that one.
class Talks {
public:
    explicit Talks(Company& company) {
        for (const Entry& call : company["calls"].entries)
            if (const CString answered = call.Text("answered"); !answered.IsEmpty()) {
                CString& end = m_ends[call.Text("user")][answered];
                end = std::max(end, call.Text("ended"));
            }
        for (auto& [user, ends] : m_ends)
            for (CString latest; auto& [answered, end] : ends) latest = end = std::max(latest, end);
    }
    bool Has(const CString& user, const CString& moment) const {
        const auto ends = m_ends.find(user);
        if (ends == m_ends.end()) return false;
        const auto later = ends->second.upper_bound(moment);
        return later != ends->second.begin() && moment < std::prev(later)->second;
    }

private:
    std::map<CString, std::map<CString, CString>> m_ends;
};

int StateOf(const Talks& talks, const Entry& call) {
    constexpr int connected = 11, missed = 21, missedWhileBusy = 22, failed = 31;
    if (!call.Text("answered").IsEmpty()) return connected;
    if (call.Text("direction") == "out") return failed;
    return talks.Has(call.Text("user"), call.Text("begun")) ? missedWhileBusy : missed;
}

}  // namespace

std::vector<CountedCall> CallsOf(Company& company, const CString& companyId) {
    std::vector<CountedCall> calls;
    const std::vector<const Entry*> users = UsersOf(company, companyId);
    const Talks talks(company);
    for (const Entry& call : company["calls"].entries) {
        const auto user = std::ranges::find(users, call.Text("user"), [](const Entry* each) { return each->Text("id"); });
        if (user == users.end() || call.Text("ended").IsEmpty()) continue;
        calls.push_back({&call, *user, call.Text("begun"), call.Text("direction") == "out", StateOf(talks, call)});
    }
    return calls;
}

std::vector<CountedCall> Callbacks(Company& company, const CString& companyId) {
    std::vector<CountedCall> callbacks;
    for (const Entry* callback : OfCompany(company, "callbacks", companyId))
        callbacks.push_back({callback, company["users"].Find("id", callback->Text("line")), callback->Text("asked")});
    return callbacks;
}

SearchedTime::SearchedTime(const CString& unit, const CString& from, const CString& to)
    : m_unitLength(2 + 2 * std::atoi(unit)), m_from(UnitOf(from)), m_to(UnitOf(to)) {}

SearchedTime::SearchedTime(const TrRow& request, CountedOver over)
    : SearchedTime(request.Text(callcounts::unit), request.Text(callcounts::from), request.Text(callcounts::to)) {
    using namespace callcounts;
    m_onlyEnds = over == CountedOver::TwoUnits;
    m_option = request.Text(option);
    for (int i = 0; i < weekdays; ++i) m_marks += request.Text(detail.InGroup(i, detailLength)) == "1" ? "1" : "0";
    if (m_option != "4") return;
    m_firstHour = request.Number(detail);
    m_lastHour = request.Number(detail.InGroup(1, detailLength));
}

bool SearchedTime::Has(const CString& moment) const {
    const CString unit = UnitOf(moment);
    return (m_onlyEnds ? unit == m_from || unit == m_to : !(unit < m_from) && !(m_to < unit)) && HasDetail(moment);
}

bool SearchedTime::HasDetail(const CString& moment) const {
    if (m_option == "2") return m_marks[(std::atoi(moment.Mid(4, 2)) - 1) / 3] == '1';
    if (m_option == "3") return m_marks[ReadDay(moment.Left(8)).value_or(SYSTEMTIME()).wDayOfWeek] == '1';
    const int hour = std::atoi(moment.Mid(8, 2));
    const bool isAfterFirst = m_firstHour <= hour, isBeforeLast = hour <= m_lastHour;
    return m_firstHour <= m_lastHour ? isAfterFirst && isBeforeLast : isAfterFirst || isBeforeLast;  // over midnight
}
