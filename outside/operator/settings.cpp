/*
 * Keeps what users and companies have set, and answers with it. The settings for recording, web
 * page push and web links share one path: a Settings value names the table, fields and columns,
 * KeepSettings finds or stores the entry, and Answer writes it back. The two web services go
 * through AnswerForService, which adds when they were applied for, changed and cancelled. Lamp
 * options and company options have their own layouts, and subject "1" of the company options means
 * partners, kept in tables of their own.
 */
#include "outside/operator/answers.h"
#include "outside/operator/companyusers.h"
#include "outside/operator/forms.h"
#include "transactions/busylamps.h"
#include "transactions/options.h"
#include "transactions/weblinks.h"

#include <algorithm>

namespace {

// What each user has set, a table for each kind of settings.
struct Settings {
    // One entry for each user, found by its column "user".
    const char* table;
    // Where the request holds these two; the reply repeats them in the same places.
    Field mode, user;
    // Used both ways: to store a request and to fill the reply.
    FieldColumns columns;
};

const Settings recording{"recording",
                         tr3036::mode,
                         tr3036::userKey,
                         {{tr3036::recordManual, "by-hand"},
                          {tr3036::recordPart, "whole-or-part"},
                          {tr3036::recordIo, "direction"},
                          {tr3036::recordPath, "folder"},
                          {tr3036::popupTitle, "popup-title"},
                          {tr3036::popupMovable, "popup-movable"},
                          {tr3036::alwaysOnTop, "on-top"},
                          {tr3036::listenType, "listen"}}};

const Settings webPagePush{"web-page-push",
                           tr3032::mode,
                           tr3032::userKey,
                           {{tr3032::userId, "id"},
                            {tr3032::lineNumber, "line"},
                            {tr3032::url, "url"},
                            {tr3032::direction, "direction"},
                            {tr3032::moment, "moment"},
                            {tr3032::confirm, "confirm"},
                            {tr3032::unconfirmed, "skip-unconfirmed"},
                            {tr3032::missedCalls, "skip-missed"},
                            {tr3032::weekdays, "weekdays"},
                            {tr3032::from, "from"},
                            {tr3032::to, "to"}}};

const Settings webLink{"web-link",
                       tr3033::mode,
                       tr3033::userKey,
                       {{tr3033::userId, "id"},
                        {tr3033::method, "method"},
                        {tr3033::platform, "platform"},
                        {tr3033::width, "width"},
                        {tr3033::height, "height"},
                        {tr3033::x, "x"},
                        {tr3033::y, "y"},
                        {tr3033::position, "position"},
                        {tr3033::url, "url"}}};

// When a service was applied for, changed and cancelled; '1': it isn't in use.
struct ServiceFields {
    // Places in the reply only. The columns behind them have the same names in both web tables.
    Field state, applied, modified, cancelled;
};

// Only mode "2" stores. Any other mode just looks, and yields null if the user has never set
// anything.
Entry* KeepSettings(Exchange& exchange, const Settings& settings) {
    const TrRow& request = exchange.request;
    Table& table = exchange.company[settings.table];
    const CString user = request.Text(settings.user);
    if (request.Text(settings.mode) != "2") return table.Find("user", user);
    Entry& kept = table.FindOrAdd("user", user);
    Store(kept, settings.columns, request);
    // Saved here already, so a plain kind of settings like recording needs nothing more.
    exchange.company.Save();
    return &kept;
}

TrRecord Answer(const Exchange& exchange, const Settings& settings, const Entry* kept, int length) {
    TrRecord reply = exchange.Reply(length);
    if (kept) Fill(reply, settings.columns, *kept);
    // Copied as bytes, so the asker gets back exactly what he sent, even if there are no settings.
    for (const Field same : {settings.mode, settings.user}) reply.Bytes(same, exchange.request.Bytes(same));
    return reply;
}

// Mode "2" puts the service in use and "3" cancels it. Cancelling leaves the settings in place, so
// they are still there when the service is used again.
TrRecord AnswerForService(Exchange& exchange, const Settings& settings, int length, const ServiceFields& fields) {
    Entry* const kept = KeepSettings(exchange, settings);
    const CString mode = exchange.request.Text(settings.mode);
    // Cancelling a service that was never set up finds no entry and stamps nothing; the reply then
    // says "1", not in use.
    if (kept && mode != "1") {
        const bool isUsed = mode == "2";
        kept->Set("unused", isUsed ? "0" : "1");
        // Set only once: a later change or a new start after cancelling keeps the first moment.
        if (kept->Text("applied").IsEmpty()) kept->Set("applied", Now("%Y%m%d%H%M%S"));
        // The first save counts as a change too, so "applied" and "modified" are both filled then.
        kept->Set(isUsed ? "modified" : "cancelled", Now("%Y%m%d%H%M%S"));
        exchange.company.Save();
    }
    // After the stamps, so that the reply already shows the new moments.
    TrRecord reply = Answer(exchange, settings, kept, length);
    reply.Text(fields.state, kept ? kept->Text("unused") : CString("1"));
    if (kept) Fill(reply, {{fields.applied, "applied"}, {fields.modified, "modified"}, {fields.cancelled, "cancelled"}}, *kept);
    return reply;
}

TrRecord Recording(Exchange& exchange) {
    return Answer(exchange, recording, KeepSettings(exchange, recording), tr3036::length);
}

TrRecord WebPagePush(Exchange& exchange) {
    using namespace tr3032::reply;
    return AnswerForService(exchange, webPagePush, length, {state, applied, modified, cancelled});
}

TrRecord WebLink(Exchange& exchange) {
    using namespace tr3033::reply;
    return AnswerForService(exchange, webLink, length, {state, applied, modified, cancelled});
}

// Each subject of a user's lamp options is an entry of its own.
TrRecord LampOptions(Exchange& exchange) {
    // The columns are named by the numbers "1" to "5". Store takes all of them from the request,
    // whatever its subject.
    static const FieldColumns options = {
        {tr3039::firstPage, "1"}, {tr3039::clickAction, "2"}, {tr3039::onTop, "3"}, {tr3039::position, "4"}, {tr3039::links, "5"}};
    const TrRow& request = exchange.request;
    Table& table = exchange.company["lamp-options"];
    // User and subject make one key: user 00000000007 and subject 3 give "00000000007-3".
    const CString key = request.Text(tr3039::userKey) + "-" + request.Text(tr3039::subject);
    // The request names the user by key, while the telephones below want his id.
    const Entry* user = exchange.company["users"].Find("key", request.Text(tr3039::userKey));
    if (!user) return exchange.RefuseMissing("사용자를");
    // Subject "1" is his presence. It goes to the telephones and isn't kept in the table.
    if (request.Text(tr3039::mode) == "2" && request.Text(tr3039::subject) == "1") {
        exchange.telephones.SetStatus(user->Text("id"), request.Text(tr3039::presence));
    } else if (request.Text(tr3039::mode) == "2") {
        Entry& kept = table.FindOrAdd("user-subject", key);
        kept.Set("user", user->Text("key"));
        Store(kept, options, request);
        exchange.company.Save();
    }
    // Looked up after the change, so the reply shows what is now kept.
    const Entry* kept = table.Find("user-subject", key);
    // Only a reading request can be refused for lack of an entry. Setting the presence also ends
    // without one, and that must still be answered.
    if (!kept && request.Text(tr3039::mode) == "1" && WritesOtherForm("nothing")) return exchange.Refuse(404, "설정이 없습니다.");
    TrRecord reply = exchange.Reply(tr3039::length);
    for (const Field same : {tr3039::mode, tr3039::companyId, tr3039::userKey, tr3039::subject, tr3039::userId})
        reply.Bytes(same, request.Bytes(same));
    if (kept) Fill(reply, options, *kept);
    return reply;
}

// Doesn't save; CompanyOptions does so once after the last record.
void SaveCompanyOption(Exchange& exchange, Table& table, const TrRow& record) {
    const CString key = record.Text(tr3040::record::key);
    if (exchange.request.Text(tr3040::mode) == "3") return table.Remove("key", key);
    // An empty key makes a new option, and a given one overwrites the entry with that key.
    Entry& kept = table.FindOrAdd("key", key.IsEmpty() ? CString::Formatted("%011d", table.NextNumber("key")) : key);
    kept.Set("company", exchange.request.Text(tr3040::companyId));
    kept.Set("subject", exchange.request.Text(tr3040::subject));
    Store(kept,
          {{tr3040::record::code, "code"},
           {tr3040::record::name, "name"},
           {tr3040::record::icon, "icon"},
           {tr3040::record::isUnused, "unused"}},
          record);
}

// Mode "3" ends partnerships, and any other mode that gets here adds them.
void ChangePartners(Exchange& exchange, const CString& owner) {
    Table &partners = exchange.company["partners"], &shared = exchange.company["shared-lines"];
    for (const TrRow& record : exchange.request.Rows(tr3040::records)) {
        const CString partner = record.Text(tr3040::record::partnerId);
        if (exchange.request.Text(tr3040::mode) == "3") {
            partners.Remove("key", record.Text(tr3040::record::key));
            // The lines shared with this partner go as well, or he could still watch them through
            // MayWatch. They are found by the partner's id, so a removal must send it along with
            // the key.
            std::erase_if(shared.entries, [&](const Entry& line) {
                return SameText(line.Text("company"), owner) && SameText(line.Text("partner"), partner);
            });
            continue;
        }
        // Always under a new number; the key in the record counts only for removals.
        Entry& added = partners.FindOrAdd("key", CString::Formatted("%011d", partners.NextNumber("key")));
        added.Set("company", owner);
        added.Set("partner", partner);
    }
    exchange.company.Save();
}

TrRecord Partners(Exchange& exchange) {
    const CString owner = exchange.request.Text(tr3040::companyId), mode = exchange.request.Text(tr3040::mode);
    Table& companies = exchange.company["company"];
    // Checked before any change, so no partnership is kept for an unknown owner.
    if (!companies.Find("id", owner)) return exchange.RefuseMissing("회사를");
    if (mode != "1") ChangePartners(exchange, owner);
    // Read after the change, since ChangePartners may have removed some of them.
    const auto lines = Matching(exchange.company["shared-lines"], "company", owner);
    const auto fill = [&](TrWriter& row, const Entry& entry) {
        const CString partner = entry.Text("partner");
        // Counts how many of the owner's lines this partner may use; the list is fetched once and
        // gone through for each row.
        const auto shared =
            std::ranges::count_if(lines, [&](const Entry* line) { return SameText(line->Text("partner"), partner); });
        row.Text(tr3040::record::key, entry.Text("key")).Text(tr3040::record::partnerId, partner);
        row.Text(tr3040::record::sharedLines, CString::Formatted("%d", static_cast<int>(shared)));
        // A partner whose company no longer exists is still listed, without name and number.
        if (const Entry* known = companies.Find("id", partner))
            row.Text(tr3040::record::partnerName, known->Text("name")).Text(tr3040::record::partnerNumber, known->Text("number"));
    };
    // Only reading lists the partners; after a change the reply comes without rows.
    const auto listed = mode == "1" ? Matching(exchange.company["partners"], "company", owner) : std::vector<const Entry*>();
    TrRecord reply = exchange.List(tr3040::records.first, tr3040::next, tr3040::records, listed, fill);
    return reply.Text(tr3040::mode, mode).Text(tr3040::subject, "1"), reply;
}

TrRecord CompanyOptions(Exchange& exchange) {
    const TrRow& request = exchange.request;
    // Partners lie in other tables and have other fields in the same records, so they leave here
    // before anything else is read.
    if (request.Text(tr3040::subject) == "1") return Partners(exchange);
    Table& table = exchange.company["company-options"];
    const CString mode = request.Text(tr3040::mode), subject = request.Text(tr3040::subject);
    if (mode != "1") {
        // A request may carry several options, and each is stored or removed by the same mode.
        for (const TrRow& record : request.Rows(tr3040::records)) SaveCompanyOption(exchange, table, record);
        exchange.company.Save();
    }
    std::vector<const Entry*> listed;
    // As with partners, a change is answered with an empty list.
    if (mode == "1") listed = OfCompany(exchange.company, "company-options", request.Text(tr3040::companyId));
    // The table holds all subjects of a company together, so the others are taken out here.
    std::erase_if(listed, [&](const Entry* each) { return each->Text("subject") != subject; });
    TrRecord reply = exchange.List(tr3040::records.first, tr3040::next, tr3040::records, listed,
                                   {{tr3040::record::key, "key"},
                                    {tr3040::record::code, "code"},
                                    {tr3040::record::name, "name"},
                                    {tr3040::record::icon, "icon"},
                                    {tr3040::record::isUnused, "unused"}});
    reply.Text(tr3040::mode, mode).Text(tr3040::subject, subject);
    return reply;
}

}  // namespace

Answers SettingsAnswers() {
    // Every user may read these options and lamp managers may change them, but changing partners,
    // subject "1", is for staff.
    const Access companyOptions = Access(tr3040::mode, "1", "23", ForUsers, ForLampManagers).But(tr3040::subject, "1", ForStaff);
    // Both the company and the key in each record are checked, so nobody but staff changes another
    // company's options by naming their keys.
    const Names companyOption{{"company", tr3040::companyId}, {"company-options", tr3040::record::key, tr3040::records}};
    return {
        {3032, WebPagePush, {tr3032::mode, "1", "23", ForOwner}, {{"users", tr3032::userKey}}},
        {3033, WebLink, {tr3033::mode, "1", "23", ForOwner}, {{"users", tr3033::userKey}}},
        {3036, Recording, {tr3036::mode, "1", "2", ForOwner}, {{"users", tr3036::userKey}}},
        {3039, LampOptions, {tr3039::mode, "1", "2", ForOwner}, {{"users", tr3039::userKey}}},
        {3040, CompanyOptions, companyOptions, companyOption},
    };
}
