#include "transactions/counselling.h"

#include "outside/operator/answers.h"
#include "outside/operator/forms.h"

namespace {

void ChangeTypes(Exchange& exchange, bool isDeleted) {
    Table& types = exchange.company["counselling-types"];
    for (const TrRow& row : exchange.request.Rows(tr6918::savedTypes)) {
        CString sequence = row.Text(tr6918::type::sequence);
        if (isDeleted) {
            if (Entry* type = exchange.FindOwn("counselling-types", "sequence", sequence))
                type->Set("used", "0");  // older calls still have it
            continue;
        }
        if (sequence.IsEmpty()) sequence = CString::Formatted("%011d", types.NextNumber("sequence"));
        Entry& type = exchange.FindOrAddOwn("counselling-types", "sequence", sequence);
        type.Set("code", CString::Formatted("%05d", row.Number(tr6918::type::code)));
        type.Set("name", row.Text(tr6918::type::name));
        type.Set("used", "1");
    }
    exchange.company.Save();
}

TrRecord Types(Exchange& exchange) {
    if (const CString mode = exchange.request.Text(tr6918::mode); mode == "2" || mode == "3") {
        ChangeTypes(exchange, mode == "3");
        return exchange.Reply(tr6918::types.first);
    }
    const auto fill = [](TrWriter& row, const Entry& type) {
        row.Text(tr6918::type::sequence, type.Text("sequence")).Text(tr6918::type::group, "7");
        row.Text(tr6918::type::code, type.Text("code")).Text(tr6918::type::name, type.Text("name"));
        row.Text(tr6918::type::isUsed, type.Text("used"));
    };
    return exchange.List(tr6918::types.first, tr6918::next, tr6918::types, exchange.Own("counselling-types"), fill);
}

TrRecord NameOfTypes(Exchange& exchange) {
    using namespace tr6921;
    const TrRow& request = exchange.request;
    Entry& company = exchange.company["company"].FindOrAdd("id", exchange.OwnCompany());
    if (request.Text(mode) == "2") {
        company.Set("counselling-type-name", request.Text(name));
        exchange.company.Save();
    }
    const CString called = company.Text("counselling-type-name");
    TrRecord reply = exchange.Reply(reply::name.offset + reply::name.width);
    reply.Text(mode, request.Text(mode)).Text(companyId, request.Text(companyId)).Text(userKey, request.Text(userKey));
    reply.Text(item, "1").Number(reply::count, !called.IsEmpty()).Text(reply::id, "1").Text(reply::name, called);
    return reply;
}

// Kept with the user as they travel.
TrRecord ResultQuestion(Exchange& exchange) {
    const TrRow& request = exchange.request;
    Entry* user = exchange.company["users"].Find("key", request.Text(tr6919::userKey));
    if (!user) return exchange.RefuseMissing("사용자를");
    if (request.Text(tr6919::mode) == "2") {
        user->Set("asks-for-result", CString(request.Bytes(tr6919::settings)));
        exchange.company.Save();
    }
    if (user->Text("asks-for-result").IsEmpty() && !WritesOtherForm("nothing"))
        return exchange.Refuse(404, "상담유형 환경설정이 없습니다.");
    TrRecord reply = exchange.Reply(tr6919::length);
    reply.Text(tr6919::mode, request.Text(tr6919::mode)).Text(tr6919::settings, user->Text("asks-for-result"));
    return reply;
}

TrRecord SaveResult(Exchange& exchange) {
    const TrRow& request = exchange.request;
    Entry* call = exchange.company["calls"].Find("key", request.Text(tr6920::callKey));
    if (!call) return exchange.RefuseMissing("통화를");
    if (!exchange.FindOwn("counselling-types", "code", request.Text(tr6920::type))) return exchange.RefuseMissing("상담유형을");
    call->Set("result", request.Text(tr6920::type));
    exchange.company.Save();
    return exchange.Reply(trheader::size);
}

}  // namespace

Answers CounsellingAnswers() {
    return {
        {6918, Types, {tr6918::mode, "1", "23", ForUsers}, {}},
        {6919, ResultQuestion, {tr6919::mode, "1", "2", ForOwner}, {{"users", tr6919::userKey}}},
        {6920, SaveResult, ForUsers, {{"calls", tr6920::callKey}}},
        {6921, NameOfTypes, {tr6921::mode, "1", "2", ForUsers}, {}},
    };
}
