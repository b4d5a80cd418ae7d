/*
 * Answers request 9208, which lists or saves the speed-dial keys of one user. SpeedDialKeys checks
 * the user, lets Save write the changes in the modes other than "1", and replies with the keys
 * only in mode "1".
 */
#include "outside/operator/answers.h"
#include "outside/operator/forms.h"
#include "transactions/busylamps.h"

namespace {

// Used in both directions, by Save to store a request row and by the listing to write a reply row,
// so a column changed here changes both.
const FieldColumns speedDialKey{
    {tr9208::key::name, "name"},
    {tr9208::key::number, "number"},
    {tr9208::key::customerKey, "customer"},
    {tr9208::key::position, "position"},
};

// Mode "3" replaces: the removal has to come before the loop, or it would hit the rows just added.
// Other modes append to what the user already has.
void Save(Exchange& exchange, const CString& user) {
    Table& kept = exchange.company["speed-dial"];
    if (exchange.request.Text(tr9208::mode) == "3") kept.Remove("user", user);
    for (const TrRow& key : exchange.request.Rows(tr9208::keys)) {
        Entry& entry = kept.entries.emplace_back();
        entry.Set("user", user);
        Store(entry, speedDialKey, key);
    }
    exchange.company.Save();
}

TrRecord SpeedDialKeys(Exchange& exchange) {
    const CString user = exchange.request.Text(tr9208::userKey), mode = exchange.request.Text(tr9208::mode);
    if (!exchange.company["users"].Find("key", user)) return exchange.RefuseMissing("회선을");
    if (mode != "1") Save(exchange, user);
    const auto listed = mode == "1" ? Matching(exchange.company["speed-dial"], "user", user) : std::vector<const Entry*>();
    // Only a listing can be refused for being empty; after a save the list is empty by design.
    if (mode == "1" && listed.empty() && WritesOtherForm("nothing")) return exchange.Refuse(404, "단축번호가 없습니다.");
    TrRecord reply = exchange.List(tr9208::keys.first, tr9208::next, tr9208::keys, listed, speedDialKey);
    return reply.Text(tr9208::mode, mode), reply;
}

}  // namespace

Answers SpeedDialAnswers() {
    return {
        {9208, SpeedDialKeys, {tr9208::mode, "1", "23", ForOwner}, {{"users", tr9208::userKey}}},
    };
}
