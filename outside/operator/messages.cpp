#include "transactions/messages.h"

#include "outside/operator/answers.h"
#include "transactions/automessages.h"

#include <algorithm>

namespace {

constexpr int pointsForMessage[] = {2000, 5000, 20000};  // hundredths, for SMS, LMS and MMS
constexpr int senderNotRegistered = 8999;

// The table "messages": list S, A or R as tr3024 names them; times as YYYYMMDDhhmmss.
const FieldColumns listedMessage{
    {tr3024::message::customerKey, "customer"},
    {tr3024::message::recipient, "recipient"},
    {tr3024::message::text, "text"},
    {tr3024::message::key, "key"},
    {tr3024::message::kind, "kind"},
    {tr3024::message::customerName, "name"},
    {tr3024::message::status, "status"},
    {tr3024::message::senderName, "sender-name"},
    {tr3024::message::sender, "sender"},
    {tr3024::message::reservation, "reservation"},
};

void FillTime(TrWriter& row, Field date, Field time, const CString& moment) {
    row.Text(date, moment.Left(8)).Text(time, moment.Mid(8));
}

bool Matches(const CString& filter, const CString& value) {
    return filter.IsEmpty() || filter == "0" || filter == value;
}

// These filters are one ahead of the values they choose.
bool MatchesNext(const CString& filter, const CString& value) {
    return filter.IsEmpty() || filter == "0" || std::atoi(filter) == std::atoi(value) + 1;
}

bool IsAskedFor(const TrRow& request, const Entry& message) {
    const CString list = request.Text(tr3024::list);
    const CString day = message.Text(list == "A" ? "reserved" : "sent").Left(8);
    return message.Text("list") == list && !(day < request.Text(tr3024::from)) && !(request.Text(tr3024::to) < day) &&
           Matches(request.Text(tr3024::kind), message.Text("kind")) &&
           MatchesNext(request.Text(tr3024::status), message.Text("status")) &&
           MatchesNext(request.Text(tr3024::phoneKind), message.Text("phone-kind")) &&
           Matches(request.Text(tr3024::reservation), message.Text("reservation")) &&
           message.Text("recipient").Find(request.Text(tr3024::recipient)) >= 0 &&
           message.Text("sender").Find(request.Text(tr3024::sender)) >= 0;
}

TrRecord MessagePage(Exchange& exchange) {
    const TrRow& request = exchange.request;
    std::vector<const Entry*> messages = All(exchange.company["messages"]);
    std::erase_if(messages, [&](const Entry* message) { return !IsAskedFor(request, *message); });
    const auto ofKind = [&](const char* column, const char* value) {
        return static_cast<double>(std::ranges::count_if(messages, [&](auto* message) { return message->Text(column) == value; }));
    };

    TrRecord reply = exchange.Reply(tr3024::reply::length);
    reply.Text(tr3024::reply::list, request.Text(tr3024::list));
    reply.Number(tr3024::reply::total, static_cast<double>(messages.size())).Number(tr3024::reply::messages.count, 0);
    reply.Number(tr3024::reply::smsCount, ofKind("kind", "1")).Number(tr3024::reply::lmsCount, ofKind("kind", "2"));
    reply.Number(tr3024::reply::mmsCount, ofKind("kind", "3"));
    reply.Number(tr3024::reply::reservedCount, ofKind("reservation", "1"));
    reply.Number(tr3024::reply::cancelledCount, ofKind("reservation", "2"));

    for (const Entry* entry : PageOf(messages, request.Number(tr3024::page), request.Number(tr3024::pageSize))) {
        const Entry& message = *entry;
        const CString text = message.Text("text");
        TrWriter row = reply.AddRow(tr3024::reply::messages);
        Fill(row, listedMessage, message);
        row.Text(tr3024::message::hasMore,
                 text.GetLength() > tr3024::message::text.width || message.Text("kind") == "3" ? "1" : "0");
        row.Number(tr3024::message::phoneKind, std::atoi(message.Text("phone-kind"))).Text(tr3024::message::result, "000000");
        FillTime(row, tr3024::message::sentDate, tr3024::message::sentTime, message.Text("sent"));
        FillTime(row, tr3024::message::receivedDate, tr3024::message::receivedTime, message.Text("sent"));
        FillTime(row, tr3024::message::registeredDate, tr3024::message::registeredTime, message.Text("sent"));
        FillTime(row, tr3024::message::reservedDate, tr3024::message::reservedTime, message.Text("reserved"));
    }
    return reply;
}

TrRecord WholeMessage(Exchange& exchange) {
    const Entry* message = exchange.company["messages"].Find("key", exchange.request.Text(tr3019::messageKey));
    if (!message) return exchange.Refuse(404, "없는 문자입니다.");
    TrRecord reply = exchange.Reply(tr3019::reply::length);
    reply.Text(tr3019::reply::messageKey, message->Text("key")).Text(tr3019::reply::text, message->Text("text"));
    int images = 0;
    for (const char* column : {"image-1", "image-2", "image-3"}) {
        const CString image = message->Text(column);
        if (image.IsEmpty()) continue;
        reply.Text(tr3019::reply::firstImage.InGroup(images++, tr3019::reply::firstImage.width), image);
    }
    reply.Number(tr3019::reply::imageCount, images);
    return reply;
}

// Who gets it, when and from whom stays as it was.
TrRecord ChangeReservedText(Exchange& exchange) {
    const TrRow& request = exchange.request;
    Entry* message = exchange.company["messages"].Find("key", request.Text(tr3023::storedKey));
    if (!message || message->Text("list") != "A") return exchange.Refuse(404, "예약된 문자가 아닙니다.");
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

TrRecord RefusalLine(Exchange& exchange) {
    const TrRow& request = exchange.request;
    Table& lines = exchange.company["refusal-line"];
    const CString mode = request.Text(tr3011::mode), company = request.Text(tr3011::companyId);
    if (mode == "1") {
        Store(lines.FindOrAdd("company", company),
              {{tr3011::name, "name"},
               {tr3011::internetNumber, "internet-number"},
               {tr3011::refusalNumber, "refusal-number"},
               {tr3011::localNumber, "local-number"}},
              request);
        exchange.company.Save();
    }
    TrRecord reply = exchange.Reply(tr3011::reply::length);
    if (const Entry* line = lines.Find("company", company))
        Fill(reply,
             {{tr3011::reply::name, "name"},
              {tr3011::reply::internetNumber, "internet-number"},
              {tr3011::reply::refusalNumber, "refusal-number"},
              {tr3011::reply::localNumber, "local-number"}},
             *line);
    return reply.Text(tr3011::reply::mode, mode), reply;
}

TrRecord RefusedNumbers(Exchange& exchange) {
    const auto customers = Matching(exchange.company["customers"], "refuses-messages", "1");
    return exchange.List(tr3030::numbers.first, tr3030::next, tr3030::numbers, customers, {{tr3030::number, "mobile"}});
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
    return {{3003, Templates},   {3011, RefusalLine},      {3019, WholeMessage},  {3023, SendMessages},
            {3024, MessagePage}, {3029, AfterCallMessage}, {3030, RefusedNumbers}};
}
