#include "transactions/messages.h"

#include "outside/operator/answers.h"
#include "transactions/automessages.h"

namespace {

constexpr int pointsForMessage[] = {2000, 5000, 20000};  // hundredths, for SMS, LMS and MMS
constexpr int senderNotRegistered = 8999;

// Who gets it, when and from whom stays as it was.
TrRecord ChangeReservedText(Exchange& exchange) {
    const TrRow& request = exchange.request;
    Entry* message = exchange.company["messages"].Find("key", request.Text(tr3023::storedKey));
    if (!message || message->Text("list") != "A") return exchange.Refuse(404, "예약된 문자가 아닙니다.");
    if (!MayBeEdited(*message)) return exchange.Refuse(409, "예약된 시간이 10분 이내이므로 내용을 바꿀 수 없습니다.");
    message->Set("text", request.Text(tr3023::text));
    message->Set("kind", request.Text(tr3023::kind));
    exchange.company.Save();
    TrRecord reply = exchange.Reply(tr3023::reply::length);
    reply.Number(tr3023::reply::results.count, 0);
    return reply;
}

TrRecord SendMessages(Exchange& exchange) {
    const TrRow& request = exchange.request;
    if (request.Text(tr3023::when) == "C") return ChangeReservedText(exchange);
    const CString sender = request.Text(tr3023::sender);
    if (!exchange.company["users"].Find("line", sender))
        return exchange.Refuse(senderNotRegistered, "등록되지 않은 발신번호입니다.");

    const CString kind = request.Text(tr3023::kind);
    const bool reserved = request.Text(tr3023::when) != "N";
    const std::vector<TrRow> recipients = request.Rows(tr3023::recipients);
    TrRecord reply = exchange.Reply(tr3023::reply::length);
    const Field points[] = {tr3023::reply::smsPoints, tr3023::reply::lmsPoints, tr3023::reply::mmsPoints};
    for (int i = 0; i < 3; ++i) {
        const bool used = kind == std::to_string(i + 1).c_str();
        reply.Number(points[i], used ? pointsForMessage[i] * static_cast<double>(recipients.size()) : 0);
    }
    reply.Number(tr3023::reply::results.count, 0);

    Table& messages = exchange.company["messages"];
    messages.Remove("key", request.Text(tr3023::storedKey));
    for (const TrRow& recipient : recipients) {
        const CString number = recipient.Text(tr3023::recipient::number), name = recipient.Text(tr3023::recipient::name);
        const CString customer = recipient.Text(tr3023::recipient::customerKey);
        Entry& message = messages.FindOrAdd("key", CString::Formatted("%020d", messages.NextNumber("key")));
        message.Set("list", reserved ? "A" : "S");
        message.Set("kind", kind);
        message.Set("sender", sender);
        message.Set("recipient", number);
        message.Set("name", name);
        message.Set("customer", customer);
        message.Set("text", request.Text(tr3023::text));
        message.Set("sent", Now("%Y%m%d%H%M%S"));
        message.Set("reserved", request.Text(tr3023::reservedTime));
        message.Set("reservation", reserved ? "1" : "0");
        message.Set("status", reserved ? "1" : "0");

        TrWriter result = reply.AddRow(tr3023::reply::results);
        result.Number(tr3023::result::code, 0).Text(tr3023::result::number, number).Text(tr3023::result::kind, kind);
        result.Text(tr3023::result::position, recipient.Text(tr3023::recipient::position));
        result.Text(tr3023::result::name, name).Text(tr3023::result::customerKey, customer);
    }
    exchange.company.Save();
    return reply;
}

TrRecord Templates(Exchange& exchange) {
    const TrRow& request = exchange.request;
    std::vector<const Entry*> templates = Matching(exchange.company["templates"], "user", request.Text(tr3003::userId));
    std::erase_if(templates, [&](const Entry* each) { return each->Text("title").Find(request.Text(tr3003::title)) < 0; });

    TrRecord reply = exchange.Reply(tr3003::templates.first);
    reply.Number(tr3003::templates.count, 0);
    auto position = static_cast<std::size_t>(std::max(0, request.Number({tr3003::nextKey.offset, 9})));
    for (; position < templates.size() && reply.HasRoom(tr3003::templates); ++position) {
        TrWriter row = reply.AddRow(tr3003::templates);
        Fill(row,
             {{tr3003::row::key, "key"}, {tr3003::row::kind, "kind"}, {tr3003::row::title, "title"}, {tr3003::row::text, "text"}},
             *templates[position]);
    }
    if (position < templates.size())
        reply.Text(trheader::more, "1").Text(tr3003::replysNextKey, CString::Formatted("%09d", static_cast<int>(position)));
    return reply;
}

// The table "after-call-messages": what each user has settled for them.
const FieldColumns afterCallMessage{
    {tr3029::ownerNumber, "owner"},
    {tr3029::userKey, "user"},
    {tr3029::direction, "direction"},
    {tr3029::moment, "moment"},
    {tr3029::confirm, "confirm"},
    {tr3029::missedCalls, "missed-calls"},
    {tr3029::weekdays, "weekdays"},
    {tr3029::from, "from"},
    {tr3029::to, "to"},
    {tr3029::repeatDays, "repeat-days"},
    {tr3029::dailyLimit, "daily-limit"},
    {tr3029::advertisement, "advertisement"},
    {tr3029::imageCount, "images"},
    {tr3029::firstImage, "image-1"},
    {tr3029::firstImage.InGroup(1, tr3029::firstImage.width), "image-2"},
    {tr3029::firstImage.InGroup(2, tr3029::firstImage.width), "image-3"},
    {tr3029::sender, "sender"},
    {tr3029::text, "text"},
};

TrRecord AfterCallMessage(Exchange& exchange) {
    const TrRow& request = exchange.request;
    const CString mode = request.Text(tr3029::mode), owner = request.Text(tr3029::ownerNumber);
    Table& messages = exchange.company["after-call-messages"];
    if (mode == "2") Store(messages.FindOrAdd("owner", owner), afterCallMessage, request);
    if (mode == "3") messages.Remove("owner", owner);
    if (mode != "1") exchange.company.Save();
    const Entry* message = messages.Find("owner", owner);
    if (!message && mode == "1") return exchange.Refuse(404, "자동문자 설정이 없습니다.");
    TrRecord reply = exchange.Reply(tr3029::length);
    if (message) Fill(reply, afterCallMessage, *message);
    reply.Text(tr3029::mode, mode);
    return reply;
}

}  // namespace

Answers MessageAnswers() {
    return {{3003, Templates}, {3023, SendMessages}, {3029, AfterCallMessage}};
}
