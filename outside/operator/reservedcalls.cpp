#include "outside/operator/reservedcalls.h"

#include "outside/operator/answers.h"
#include "transactions/reservedcalls.h"

#include <algorithm>
#include <cstdlib>

namespace {

const FieldColumns reserved{{tr3007::customerName, "name"}, {tr3007::customerNumber, "number"},
                            {tr3007::memo, "memo"},         {tr3007::moment, "moment"},
                            {tr3007::lead, "lead"},         {tr3007::extension, "extension"}};

constexpr const char *called = "1", *cancelled = "3", *againOnceMore = "4", *another = "2";

bool IsWaiting(const Entry& call) {
    return call.Text("told").IsEmpty() && call.Text("state") != called && call.Text("state") != cancelled;
}

bool IsDue(const Entry& call) {
    constexpr double seconds = 60;
    return IsWaiting(call) && MinutesUntil(call.Text("moment")) * seconds <= std::atoi(call.Text("lead"));
}

TrRecord Alarm(Company& company, const Entry& call) {
    TrRecord event(trevent::reservedCall, tr0902::length);
    event.Text(trheader::userId, call.Text("user")).Text(tr0902::key, call.Text("key"));
    if (const Entry* user = company["users"].Find("id", call.Text("user"))) event.Text(tr0902::reservedBy, user->Text("name"));
    Fill(event,
         {{tr0902::customerName, "name"},
          {tr0902::customerNumber, "number"},
          {tr0902::memo, "memo"},
          {tr0902::moment, "moment"},
          {tr0902::lead, "lead"},
          {tr0902::extension, "extension"}},
         call);
    return event;
}

TrRecord ReserveCall(Exchange& exchange) {
    const TrRow& request = exchange.request;
    const CString key = request.Text(tr3007::key);
    CString kind = request.Text(tr3007::kind);
    Table& calls = exchange.company["reserved-calls"];
    Entry* call = calls.Find("key", key);
    if (!call && !key.IsEmpty()) return exchange.Refuse(404, "없는 예약콜입니다.");
    if (kind == againOnceMore) kind = another;
    const bool isAppointment = kind != called && kind != cancelled;
    if (isAppointment && request.Text(tr3007::moment).IsEmpty()) return exchange.Refuse(422, "예약시간이 없습니다.");
    if (!call) {
        call = &calls.FindOrAdd("key", CString::Formatted("%011d", calls.NextNumber("key")));
        call->Set("user", request.Text(tr3007::userId));
    }
    if (isAppointment) {
        Store(*call, reserved, request);
        call->Set("told", "");
    }
    if (kind == cancelled) call->Set("reason", request.Text(tr3007::reason));
    call->Set("state", kind);
    call->Set("kept-by", request.Text(tr3007::userId));
    exchange.company.Save();

    TrRecord reply = exchange.Reply(trheader::size + tr3007::reply::key.width);
    return reply.Text(tr3007::reply::key, call->Text("key")), reply;
}

}  // namespace

std::vector<DueCall> DueCalls(Company& company) {
    std::vector<DueCall> due;
    for (const Entry& call : company["reserved-calls"].entries) {
        if (IsDue(call)) due.push_back({call.Text("key"), {call.Text("user"), Alarm(company, call)}});
    }
    return due;
}

void KeepAsTold(Company& company, const DueCall& call) {
    company["reserved-calls"].FindOrAdd("key", call.key).Set("told", Now("%Y%m%d%H%M%S"));
    company.Save();
}

bool WaitsForCalls(Company& company) {
    return std::ranges::any_of(company["reserved-calls"].entries, IsWaiting);
}

Answers ReservedCallAnswers() {
    return {{3007, ReserveCall}};
}
