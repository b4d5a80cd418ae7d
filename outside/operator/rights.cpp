#include "outside/operator/rights.h"

#include "outside/operator/companyusers.h"
#include "transactions/companies.h"
#include "transactions/lines.h"
#include "transactions/notices.h"

#include <algorithm>

namespace {

constexpr int forStaff[] = {132, 2020, 2022, 9002, 9005, 9006, 9007, 9015, 9016, 9019, 9200, 9201, 9202, 9203, 9204, 9205};
constexpr int forAdministrators[] = {9101, 9102, 9103, 9105, 9107};

bool IsOneOf(std::span<const int> codes, int code) {
    return std::ranges::find(codes, code) != codes.end();
}

}  // namespace

bool MayAsk(const Exchange& exchange) {
    const TrRow& request = exchange.request;
    const int code = request.Number(trheader::code);
    const CString asking = request.Text(trheader::userId);
    const bool isStaff = IsOperatorsStaff(exchange.company, asking);
    if (IsOneOf(forStaff, code)) return isStaff;
    if (code == 9001 && request.Text(tr9001::mode) == "1") return isStaff;
    if (code == 3 && request.Text(tr0003::mode) == "2") return isStaff;
    const bool permitsCalls = code == 9206 && request.Text(tr9206::kind) == "0";
    if (!IsOneOf(forAdministrators, code) && !permitsCalls) return true;
    const Entry* user = exchange.company["users"].Find("id", asking);
    return user && exchange.company["administrators"].Find("user", user->Text("key"));
}

// Who has only himself in his list, or nobody, sees what the company lets everybody see.
bool MaySeeCallsOf(Company& company, const CString& userId, const Entry* colleague) {
    const Entry* user = company["users"].Find("id", userId);
    if (!user || !colleague || user == colleague) return true;
    std::vector<const Entry*> permitted = Matching(company["lamps"], "user", user->Text("key"));
    std::erase_if(permitted, [](const Entry* line) { return line->Text("kind") != "0"; });
    if (permitted.size() < 2) return company["rights"].entries.front().Text("own-calls-only") != "1";
    return std::ranges::any_of(permitted, [&](const Entry* line) { return SameText(line->Text("line"), colleague->Text("key")); });
}
