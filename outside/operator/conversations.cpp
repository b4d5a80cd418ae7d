#include "outside/operator/answers.h"
#include "outside/operator/companyusers.h"
#include "transactions/messages.h"

#include <algorithm>

namespace {

constexpr const char *delivered = "000006", *notDelivered = "000013";

CString PeerOf(const Entry& message) {
    return message.Text(message.Text("list") == "R" ? "sender" : "recipient");
}

// What the user has sent or received, the newest first.
std::vector<const Entry*> MessagesOf(Exchange& exchange, const CString& userKey) {
    const Entry* user = exchange.company["users"].Find("key", userKey);
    std::vector<const Entry*> messages = All(exchange.company["messages"]);
    std::erase_if(messages, [&](const Entry* message) {
        const CString list = message->Text("list"), line = message->Text(list == "R" ? "recipient" : "sender");
        return !user || list == "A" || (!line.IsEmpty() && line != user->Text("line")) ||
               !SameText(OwnerOf(exchange.company, "messages", *message), exchange.OwnCompany());
    });
    std::ranges::stable_sort(messages,
                             [](const Entry* one, const Entry* other) { return other->Text("sent") < one->Text("sent"); });
    return messages;
}

TrRecord Conversation(Exchange& exchange) {
    const TrRow& request = exchange.request;
    constexpr std::size_t page = 20;
    const CString number = request.Text(tr3034::number), before = request.Text(tr3034::before);
    const Entry* user = exchange.company["users"].Find("key", request.Text(tr3034::userKey));
    if (!user) return exchange.RefuseMissing("사용자를");
    std::vector<const Entry*> messages = MessagesOf(exchange, request.Text(tr3034::userKey));
    std::erase_if(messages, [&](const Entry* each) { return PeerOf(*each) != number || !(each->Text("sent") < before); });
    if (messages.size() > page) messages.resize(page);

    TrRecord reply = exchange.Reply(tr3034::reply::length);
    reply.Number(tr3034::reply::messages.count, 0);
    for (const Entry* message : messages) {
        using namespace tr3034::message;
        const bool isLong = message->Text("text").GetLength() > text.width;
        TrWriter row = reply.AddRow(tr3034::reply::messages);
        row.Text(key, message->Text("key")).Text(hasMore, isLong ? "1" : "0").Text(userName, user->Text("name"));
        row.Text(sentAt, message->Text("sent")).Text(kind, message->Text("kind")).Text(text, message->Text("text"));
        row.Text(result, message->Text("status") == "0" ? delivered : notDelivered);
        row.Text(isFromPeer, message->Text("list") == "R" ? "1" : "0");
        row.Text(isOnWebOnly, message->Text("phone-kind") == "1" ? "1" : "0");
    }
    return reply;
}

TrRecord LatestContacts(Exchange& exchange) {
    constexpr std::size_t most = 20;
    std::vector<const Entry*> latest;
    for (const Entry* message : MessagesOf(exchange, exchange.request.Text(tr3035::userKey))) {
        const auto isSame = [&](const Entry* other) { return PeerOf(*other) == PeerOf(*message); };
        if (message->Text("list") == "S" && std::ranges::none_of(latest, isSame)) latest.push_back(message);
    }
    if (latest.size() > most) latest.resize(most);
    TrRecord reply = exchange.Reply(tr3035::reply::length);
    reply.Number(tr3035::reply::contacts.count, 0);
    for (const Entry* message : latest) {
        using namespace tr3035::contact;
        TrWriter row = reply.AddRow(tr3035::reply::contacts);
        row.Text(number, PeerOf(*message)).Text(name, message->Text("name")).Text(customerKey, message->Text("customer"));
        row.Text(writtenAt, message->Text("sent"));
    }
    return reply;
}

}  // namespace

Answers ConversationAnswers() {
    return {
        {3034, Conversation, ForOwner, {{"users", tr3034::userKey}}},
        {3035, LatestContacts, ForOwner, {{"users", tr3035::userKey}}},
    };
}
