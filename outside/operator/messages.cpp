#include "transactions/messages.h"

#include "outside/operator/answers.h"
#include "outside/operator/companyusers.h"
#include "outside/operator/sentmessages.h"

#include <algorithm>
#include <cstdlib>

namespace {

constexpr int senderNotRegistered = 8999, recipientRefuses = 8998, tooFewPoints = 9990;

// Only the text changes; recipient, sender and time stay.
TrRecord ChangeReservedText(Exchange& exchange) {
    const TrRow& request = exchange.request;
    Entry* message = exchange.company["messages"].Find("key", request.Text(tr3023::storedKey));
    const bool isSeen = message && MaySeeMessage(exchange.company, exchange.userId, *message);
    if (!isSeen || message->Text("list") != "A") return exchange.Refuse(404, "예약된 문자가 아닙니다.");
    if (message->Text("status") != "1") return exchange.Refuse(409, "이미 발송되었거나 취소된 문자입니다.");
    if (!MayBeEdited(*message)) return exchange.Refuse(409, "예약된 시간이 10분 이내이므로 내용을 바꿀 수 없습니다.");
    GiveBack(exchange.company, *message);
    const CString former = message->Text("kind");
    message->Set("kind", request.Text(tr3023::kind));
    const bool isPaid = Pay(exchange.company, *message);
    if (!isPaid) {
        message->Set("kind", former);
        Pay(exchange.company, *message);
        return exchange.Refuse(tooFewPoints, "포인트가 부족합니다.");
    }
    message->Set("text", TextFor(exchange.company, *message, request.Text(tr3023::text)));
    exchange.company.Save();
    TrRecord reply = exchange.Reply(tr3023::reply::length);
    reply.Number(tr3023::reply::results.count, 0);
    return reply;
}

TrRecord Points(Exchange& exchange) {
    const Entry* company = exchange.company["company"].Find("id", exchange.request.Text(tr3018::companyId));
    if (!company) return exchange.RefuseMissing("회사를");
    TrRecord reply = exchange.Reply(tr3018::reply::length);
    return reply.Text(tr3018::reply::points, company->Text("points")), reply;
}

// The sending program has looked the recipient's values up.
CString TextFor(const TrRow& recipient, CString text) {
    text.Replace("{이름}", recipient.Text(tr3023::recipient::name));
    constexpr const char* words[] = {"{이메일}", "{회사명}", "{부서명}", "{직책명}", "{지정1}",
                                     "{지정2}",  "{지정3}",  "{지정4}",  "{지정5}"};
    for (std::size_t i = 0; i < std::size(words); ++i) text.Replace(words[i], recipient.Text(tr3023::recipient::details[i]));
    return text;
}

void KeepMessage(Exchange& exchange, const TrRow& recipient) {
    const TrRow& request = exchange.request;
    Table& messages = exchange.company["messages"];
    Entry& message = messages.FindOrAdd("key", CString::Formatted("%020d", messages.NextNumber("key")));
    const bool reserved = request.Text(tr3023::when) != "N";
    message.Set("list", reserved ? "A" : "S");
    message.Set("company", exchange.OwnCompany());
    message.Set("kind", request.Text(tr3023::kind));
    message.Set("sender", request.Text(tr3023::sender));
    if (const Entry* user = exchange.company["users"].Find("id", exchange.userId)) message.Set("sender-name", user->Text("name"));
    message.Set("recipient", recipient.Text(tr3023::recipient::number));
    message.Set("name", recipient.Text(tr3023::recipient::name));
    message.Set("customer", recipient.Text(tr3023::recipient::customerKey));
    message.Set("text", TextFor(recipient, request.Text(tr3023::text)));
    for (int i = 0; i < 3; ++i)
        message.Set("image-" + std::to_string(i + 1), request.Text(tr3023::firstImage.InGroup(i, tr3023::firstImage.width)));
    message.Set("automatic", request.Text(tr3023::automatic));
    message.Set("sent", Now("%Y%m%d%H%M%S"));
    message.Set("reserved", request.Text(tr3023::reservedTime));
    message.Set("reservation", reserved ? "1" : "0");
    message.Set("status", reserved ? "1" : "0");
    Pay(exchange.company, message);
    if (!reserved) std::ranges::move(SendNow(exchange.company, message), std::back_inserter(exchange.pushes));
}

TrRecord SendMessages(Exchange& exchange) {
    const TrRow& request = exchange.request;
    if (request.Text(tr3023::when) == "C") return ChangeReservedText(exchange);
    const Entry* sender = exchange.company["users"].Find("line", request.Text(tr3023::sender));
    if (!sender || !SameText(CompanyOf(exchange.company, *sender), exchange.OwnCompany()))
        return exchange.Refuse(senderNotRegistered, "등록되지 않은 발신번호입니다.");

    const int kind = std::clamp(request.Number(tr3023::kind), 1, 3), price = PointsFor(request.Text(tr3023::kind));
    const Entry* company = exchange.company["company"].Find("id", exchange.OwnCompany());
    int used = 0;
    TrRecord reply = exchange.Reply(tr3023::reply::length);
    reply.Text(tr3023::moreBatches, request.Text(tr3023::moreBatches)).Number(tr3023::reply::results.count, 0);
    for (const TrRow& recipient : request.Rows(tr3023::recipients)) {
        const CString number = recipient.Text(tr3023::recipient::number);
        const int code = RefusesMessages(exchange.company, number, exchange.OwnCompany()) ? recipientRefuses
                         : std::atoi(company->Text("points")) * 100 < price               ? tooFewPoints
                                                                                          : 0;
        if (code == 0) {
            KeepMessage(exchange, recipient);
            used += price;
        }
        TrWriter result = reply.AddRow(tr3023::reply::results);
        result.Number(tr3023::result::code, code).Text(tr3023::result::number, number).Number(tr3023::result::kind, kind);
        result.Text(tr3023::result::position, recipient.Text(tr3023::recipient::position));
        result.Text(tr3023::result::name, recipient.Text(tr3023::recipient::name));
        result.Text(tr3023::result::customerKey, recipient.Text(tr3023::recipient::customerKey));
    }
    const Field points[] = {tr3023::reply::smsPoints, tr3023::reply::lmsPoints, tr3023::reply::mmsPoints};
    for (int i = 0; i < 3; ++i) reply.Number(points[i], i + 1 == kind ? used : 0);
    exchange.company.Save();
    return reply;
}

}  // namespace

Answers MessageAnswers() {
    const Names message{{"messages", tr3023::storedKey}, {"customers", tr3023::recipient::customerKey, tr3023::recipients}};
    return {
        {3018, Points, ForUsers, {{"company", tr3018::companyId}}},
        {3023, SendMessages, {tr3023::when, "", "YNC", ForUsers}, message},
    };
}
