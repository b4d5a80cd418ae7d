/*
 * Answers requests 9301 to 9307 about counselling codes and the records of counselling talks.
 * Plain codes and level codes share one table and the same two functions, Codes and SaveCodes; the
 * thin handlers around them only choose the list and the parent. Talks are filtered by IsAskedFor
 * and written by FillTalk, which turns stored keys into names, while WholeTalk and ChangeTalk work
 * on a single talk found by its key. Changes are saved before the reply is made.
 */
#include "transactions/counselling.h"

#include "outside/operator/answers.h"
#include "outside/operator/companyusers.h"

#include <algorithm>

namespace {

const FieldColumns code{{counsellingcode::id, "key"}, {counsellingcode::name, "name"}, {counsellingcode::order, "order"}};

// Picks the codes of one list below one parent and replies with all of them at once, without
// paging.
TrRecord Codes(Exchange& exchange, const RowBlock& rows, const CString& list, const CString& parent) {
    std::vector<const Entry*> codes = exchange.Own("counselling-codes");
    std::erase_if(codes,
                  [&](const Entry* entry) { return entry->Text("list") != list || !SameText(entry->Text("parent"), parent); });
    // The order is stored as text but compared as a number, so "9" comes before "10". An empty
    // order counts as 0, and equal ones keep their sequence.
    std::ranges::stable_sort(codes, {}, [](const Entry* entry) { return std::atoi(entry->Text("order")); });
    TrRecord reply = exchange.Reply(rows.first);
    reply.Number(rows.count, 0);
    for (const Entry* entry : codes) {
        TrWriter row = reply.AddRow(rows);
        Fill(row, code, *entry);
    }
    return reply;
}

// Plain codes have no hierarchy, so they are stored and looked up with an empty parent.
TrRecord PlainCodes(Exchange& exchange) {
    return Codes(exchange, tr9302::codes, exchange.request.Text(tr9302::list), "");
}

// The "L" keeps the levels apart from plain lists in the shared table: level "2" is the list "L2",
// not "2". SaveLevelCodes must build the same name.
TrRecord LevelCodes(Exchange& exchange) {
    return Codes(exchange, tr9304::codes, "L" + exchange.request.Text(tr9304::level), exchange.request.Text(tr9304::parent));
}

// Works in two passes: the first checks every row, the second changes the table. A refusal
// therefore leaves all codes as they were, even when only the last row is at fault.
TrRecord SaveCodes(Exchange& exchange, const RowBlock& rows, bool deletes, const CString& list, const CString& parent) {
    Table& codes = exchange.company["counselling-codes"];
    const std::vector<TrRow> changed = exchange.request.Rows(rows);
    for (const TrRow& row : changed) {
        const CString key = row.Text(counsellingcode::id);
        // A code with codes below it cannot be deleted. Since nothing is removed during the
        // checks, a request that deletes a parent together with its child is refused as well; the
        // child has to go in an earlier request.
        if (deletes && !Matching(codes, "parent", key).empty()) return exchange.Refuse(409, "하위 코드가 있어 삭제할 수 없습니다.");
        // An empty key is let through because it stands for a new code, which gets its number in
        // the second pass.
        if (!key.IsEmpty() && !exchange.FindOwn("counselling-codes", "key", key)) return exchange.RefuseMissing("상담 코드를");
    }
    for (const TrRow& row : changed) {
        CString key = row.Text(counsellingcode::id);
        if (deletes) {
            codes.Remove("key", key);
            continue;
        }
        // Numbers are padded to eleven digits, so 12 becomes "00000000012". The number is taken
        // inside the loop, after the rows before it were added.
        if (key.IsEmpty()) key = CString::Formatted("%011d", codes.NextNumber("key"));
        Entry& entry = exchange.FindOrAddOwn("counselling-codes", "key", key);
        // List and parent come from the request as a whole, not from the row, so saving an
        // existing key under another parent moves the code there.
        entry.Set("list", list);
        entry.Set("parent", parent);
        entry.Set("name", row.Text(counsellingcode::name));
        entry.Set("order", std::to_string(row.Number(counsellingcode::order)));
    }
    exchange.company.Save();
    return exchange.Reply(trheader::size);
}

// Mode "2" deletes; any other mode adds or changes.
TrRecord SavePlainCodes(Exchange& exchange) {
    const TrRow& request = exchange.request;
    return SaveCodes(exchange, tr9301::codes, request.Text(tr9301::mode) == "2", request.Text(tr9301::list), "");
}

TrRecord SaveLevelCodes(Exchange& exchange) {
    const TrRow& request = exchange.request;
    return SaveCodes(exchange, tr9303::codes, request.Text(tr9303::mode) == "2", "L" + request.Text(tr9303::level),
                     request.Text(tr9303::parent));
}

// The table "talks" has the user's id and the keys of everything else.
const FieldColumns listedTalk{{tr9306::talk::key, "key"},
                              {tr9306::talk::moment, "moment"},
                              {tr9306::talk::division, "division"},
                              {tr9306::talk::direction, "direction"},
                              {tr9306::talk::type, "type"},
                              {tr9306::talk::levels[0], "level-0"},
                              {tr9306::talk::levels[1], "level-1"},
                              {tr9306::talk::levels[2], "level-2"},
                              {tr9306::talk::title, "title"},
                              {tr9306::talk::text, "text"},
                              {tr9306::talk::customerKey, "customer"}};

// An empty key and a key that is not found both give an empty name, so callers need no check of
// their own.
CString NameOf(Company& company, const char* table, const CString& key) {
    const Entry* entry = key.IsEmpty() ? nullptr : company[table].Find("key", key);
    return entry ? entry->Text("name") : CString();
}

bool IsAskedFor(Company& company, const TrRow& request, const Entry& talk) {
    // "0" in the request means any value; everything else has to match.
    const auto matches = [](const CString& wanted, const CString& value) { return wanted == "0" || SameText(wanted, value); };
    // Only the date part of the moment is compared, and both the first and the last day are
    // included.
    const CString day = talk.Text("moment").Left(8), text = request.Text(tr9306::searchText);
    // Talks store the user's id but the request asks by key, so the user is looked up first. If
    // none is found the key is empty, and the talk passes when the request asks for any user.
    const Entry* user = company["users"].Find("id", talk.Text("user"));
    const bool isByTitle = request.Text(tr9306::searchField) == "1";
    for (int level = 0; level < 3; ++level)
        if (!matches(request.Text(tr9306::levels[level]), talk.Text("level-" + std::to_string(level)))) return false;
    // The direction has no "0" for any: it must equal the stored text. The searched text is looked
    // for in the title with search field "1", otherwise in the customer's name.
    return !(day < request.Text(tr9306::from)) && !(request.Text(tr9306::to) < day) &&
           matches(request.Text(tr9306::userKey), user ? user->Text("key") : CString()) &&
           matches(request.Text(tr9306::division), talk.Text("division")) &&
           matches(request.Text(tr9306::type), talk.Text("type")) && request.Text(tr9306::direction) == talk.Text("direction") &&
           (isByTitle ? talk.Text("title") : NameOf(company, "customers", talk.Text("customer"))).Find(text) >= 0;
}

// The stored columns are copied first; the names are then looked up one by one, since a talk keeps
// only keys. A code or customer that is not found leaves its name empty.
void FillTalk(Company& company, TrWriter& row, const Entry& talk) {
    namespace field = tr9306::talk;
    Fill(row, listedTalk, talk);
    const auto name = [&](Field target, const char* column) {
        row.Text(target, NameOf(company, "counselling-codes", talk.Text(column)));
    };
    name(field::divisionName, "division");
    name(field::typeName, "type");
    name(field::levelNames[0], "level-0");
    name(field::levelNames[1], "level-1");
    name(field::levelNames[2], "level-2");
    // Tells the receiver that the text is longer than its field in the list; request 9307 gives it
    // whole.
    row.Text(field::hasMore, talk.Text("text").GetLength() > field::text.width ? "1" : "0");
    row.Text(field::customerName, NameOf(company, "customers", talk.Text("customer")));
    // Translates the stored user id into the key; if the user is not found, the field is not
    // written.
    if (const Entry* user = company["users"].Find("id", talk.Text("user"))) row.Text(field::userKey, user->Text("key"));
}

TrRecord Talks(Exchange& exchange) {
    Company& company = exchange.company;
    std::vector<const Entry*> talks = exchange.Own("talks");
    std::erase_if(talks, [&](const Entry* talk) { return !IsAskedFor(company, exchange.request, *talk); });
    return exchange.List(tr9306::talks.first, tr9306::next, tr9306::talks, talks,
                         [&](TrWriter& row, const Entry& talk) { FillTalk(company, row, talk); });
}

TrRecord WholeTalk(Exchange& exchange) {
    const Entry* talk = exchange.company["talks"].Find("key", exchange.request.Text(tr9307::key));
    if (!talk) return exchange.RefuseMissing("상담 내역을");
    TrRecord reply = exchange.Reply(tr9307::reply::length);
    // The comma makes the record itself the returned value, not the result of the last Text call.
    return reply.Text(tr9307::key, talk->Text("key")).Text(tr9307::reply::text, talk->Text("text")), reply;
}

TrRecord ChangeTalk(Exchange& exchange) {
    const TrRow& request = exchange.request;
    Table& talks = exchange.company["talks"];
    // Looked up before the mode is tested, so deleting a talk that is not there is refused just
    // like changing it.
    Entry* talk = talks.Find("key", request.Text(tr9305::key));
    if (!talk) return exchange.RefuseMissing("상담 내역을");
    // The key is taken from the request again, and the found talk is not used after its removal. A
    // change touches only title and text; moment, user, customer and codes stay as stored.
    if (request.Text(tr9305::mode) == "2")
        talks.Remove("key", request.Text(tr9305::key));
    else
        Store(*talk, {{tr9305::title, "title"}, {tr9305::text, "text"}}, request);
    exchange.company.Save();
    return exchange.Reply(trheader::size);
}

}  // namespace

Answers TalkAnswers() {
    // The modes "1" and "2" of the three saving requests correspond to the tests for "2", which
    // deletes, in their handlers.
    return {
        {9301, SavePlainCodes, {tr9301::mode, "", "12", ForUsers}, {}},
        {9302, PlainCodes, ForUsers, {}},
        {9303, SaveLevelCodes, {tr9303::mode, "", "12", ForUsers}, {}},
        {9304, LevelCodes, ForUsers, {}},
        {9305, ChangeTalk, {tr9305::mode, "", "12", ForUsers}, {{"talks", tr9305::key}}},
        {9306, Talks, ForUsers, {}},
        {9307, WholeTalk, ForUsers, {{"talks", tr9307::key}}},
    };
}
