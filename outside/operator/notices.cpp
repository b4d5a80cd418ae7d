#include "outside/operator/notices.h"

#include "outside/operator/answers.h"
#include "outside/operator/companyusers.h"
#include "outside/operator/registered.h"

#include <algorithm>

namespace {

bool IsFor(Company& company, const Entry& notice, const Entry& user) {
    const CString companyId = notice.Text("company"), userId = notice.Text("user");
    return (companyId.IsEmpty() || SameText(companyId, CompanyOf(company, user))) &&
           (userId.IsEmpty() || userId == user.Text("id"));
}

std::vector<const Entry*> NewestFirst(std::vector<const Entry*> notices) {
    std::ranges::sort(notices, [](const Entry* one, const Entry* other) { return RegisteredKey(*other) < RegisteredKey(*one); });
    return notices;
}

TrRecord NoticesOfUser(Exchange& exchange) {
    const Entry* user = exchange.company["users"].Find("id", exchange.request.Text(tr9011::userId));
    if (!user) return exchange.RefuseMissing("사용자를");
    std::vector<const Entry*> notices = NewestFirst(All(exchange.company["notices"]));
    std::erase_if(notices, [&](const Entry* notice) {
        return !IsFor(exchange.company, *notice, *user) || !(exchange.request.Text(tr9011::after) < RegisteredKey(*notice));
    });
    RowBlock rows = tr9011::reply::notices;
    rows.most = exchange.request.Number(tr9011::most);
    return exchange.List(rows.first, tr9011::next, rows, notices, [](TrWriter& row, const Entry& notice) {
        namespace field = tr9011::notice;
        row.Text(field::key, RegisteredKey(notice)).Text(field::time, notice.Text("registered").Mid(8));
        Fill(row, {{field::kind, "kind"}, {field::title, "title"}}, notice);
    });
}

bool MayRead(Exchange& exchange, const Entry& notice) {
    return IsOperatorsStaff(exchange.company, exchange.userId) ||
           IsFor(exchange.company, notice, *exchange.company["users"].Find("id", exchange.userId));
}

TrRecord NoticeText(Exchange& exchange) {
    const Entry* notice = FindRegistered(exchange.company["notices"], exchange.request.Text(tr9009::key));
    if (!notice || !MayRead(exchange, *notice)) return exchange.RefuseMissing("공지를");
    TrRecord reply = exchange.Reply(tr9009::reply::length);
    return reply.Text(tr9009::reply::text, notice->Text("text")), reply;
}

TrRecord RegisteredNotices(Exchange& exchange) {
    std::vector<const Entry*> notices = NewestFirst(All(exchange.company["notices"]));
    const CString day = exchange.request.Text(tr9008::date), kind = exchange.request.Text(tr9008::kind);
    std::erase_if(notices, [&](const Entry* notice) {
        return notice->Text("registered").Left(8) != day || (kind != "0" && notice->Text("kind") != kind);
    });
    RowBlock rows = tr9008::reply::notices;
    rows.most = exchange.request.Number(tr9008::most);
    return exchange.List(rows.first, tr9008::next, rows, notices, [&](TrWriter& row, const Entry& notice) {
        namespace field = tr9008::notice;
        row.Text(field::key, RegisteredKey(notice)).Text(field::time, notice.Text("registered").Mid(8));
        Fill(row, {{field::kind, "kind"}, {field::title, "title"}, {field::companyId, "company"}, {field::userId, "user"}}, notice);
        if (const Entry* company = exchange.company["company"].Find("id", notice.Text("company")))
            row.Text(field::companyName, company->Text("name"));
        if (const Entry* user = exchange.company["users"].Find("id", notice.Text("user")))
            row.Text(field::userName, user->Text("name"));
    });
}

TrRecord ChangeNotices(Exchange& exchange) {
    const TrRow& request = exchange.request;
    Table& notices = exchange.company["notices"];
    if (request.Text(tr9010::operation) == "3") {
        const CString key = request.Text(tr9010::date) + request.Text(tr9010::sequence);
        if (!FindRegistered(notices, key)) return exchange.RefuseMissing("공지를");
        RemoveRegistered(notices, key);
    } else {
        Entry& notice = Register(notices);
        Store(notice,
              {{tr9010::kind, "kind"},
               {tr9010::companyId, "company"},
               {tr9010::userId, "user"},
               {tr9010::title, "title"},
               {tr9010::text, "text"}},
              request);
        exchange.pushes = TellNotice(exchange.company, notice);
    }
    exchange.company.Save();
    return exchange.Reply(trheader::size);
}

}  // namespace

std::vector<Push> TellNotice(Company& company, const Entry& notice) {
    TrRecord event(trevent::notice, tr0906::length);
    event.Text(tr0906::key, RegisteredKey(notice)).Text(tr0906::time, notice.Text("registered").Mid(8));
    event.Text(tr0906::kind, notice.Text("kind")).Text(tr0906::title, notice.Text("title")).Text(tr0906::text, notice.Text("text"));
    std::vector<Push> pushes;
    for (const Entry& user : company["users"].entries)
        if (IsFor(company, notice, user)) pushes.push_back({user.Text("id"), event});
    return pushes;
}

Answers NoticeAnswers() {
    return {
        {9008, RegisteredNotices, ForStaff, {}},
        {9009, NoticeText, ForUsers, {}},
        {9010, ChangeNotices, {tr9010::operation, "", "13", ForStaff}, {}},
        {9011, NoticesOfUser, ForOwner, {{"users", tr9011::userId}}},
    };
}
