#include "common/formatting.h"
#include "outside/operator/answers.h"
#include "outside/operator/companyusers.h"
#include "transactions/lines.h"

namespace {

// Finds whom a user may call: the numbers of a kind, of people whose name or number has what is searched for.
class NumberSearch {
public:
    explicit NumberSearch(const TrRow& request)
        : m_searched(request.Text(tr2014::searched)), m_byName(request.Text(tr2014::kind) == "2") {}

    void Look(const Entry& person, const char* column) {
        const CString number = person.Text(column), name = person.Text("name");
        if (number.IsEmpty() || (m_byName ? name : number).Find(m_searched) < 0) return;
        Entry& found = m_found.entries.emplace_back();
        found.Set("name", name);
        found.Set("number", number);
    }
    const Table& Found() const { return m_found; }

private:
    CString m_searched;
    bool m_byName;
    Table m_found;
};

TrRecord Numbers(Exchange& exchange) {
    const auto asksFor = [&](Field kind) { return exchange.request.Text(kind) == "1"; };
    const bool mobiles = asksFor(tr2014::mobiles), extensions = asksFor(tr2014::extensions), others = asksFor(tr2014::otherNumbers);
    if (!mobiles && !extensions && !others) return exchange.Refuse(400, "찾을 번호의 종류를 하나 이상 고르세요.");
    NumberSearch search(exchange.request);
    for (const Entry* user : UsersOf(exchange.company, exchange.request.Text(tr2014::companyId))) {
        if (extensions) search.Look(*user, "extension");
        if (others) search.Look(*user, "line");
    }
    for (const Entry* customer : exchange.Own("customers")) {
        if (mobiles) search.Look(*customer, "mobile");
        if (others) search.Look(*customer, "phone");
    }
    return exchange.List(tr2014::numbers.first, tr2014::next, tr2014::numbers, All(search.Found()),
                         {{tr2014::found::name, "name"}, {tr2014::found::number, "number"}});
}

}  // namespace

Answers NumberAnswers() {
    return {
        {2014, Numbers, ForUsers, {{"company", tr2014::companyId}}},
    };
}
