/*
 * Sends messages now or at their reserved moment, charges companies points for them, and passes
 * them on to users. A waiting message goes through SendDueMessages to SendNow, and if its
 * recipient is a line of the operator's own, Receive adds a second entry for that side and tells
 * whoever may see it. The "list" of an entry decides whether its line is found by sender or
 * recipient. Pay, GiveBack, SendNow and Receive change the tables without saving, so their callers
 * must save.
 */
#include "outside/operator/sentmessages.h"

#include "outside/operator/answers.h"
#include "outside/operator/companyusers.h"
#include "outside/operator/CustomerIndex.h"
#include "outside/operator/rights.h"
#include "transactions/events.h"

#include <algorithm>
#include <cstdlib>

namespace {

// Both must hold; SendNow sets the status to "0", and that keeps a message from going out twice.
bool IsWaiting(const Entry& message) {
    return message.Text("list") == "A" && message.Text("status") == "1";
}

const Entry* LineWith(Company& company, const CString& number) {
    return number.IsEmpty() ? nullptr : company["users"].Find("line", number);
}

// A received message belongs to the line it went to, any other to the line it came from.
const Entry* LineOf(Company& company, const Entry& message) {
    return LineWith(company, message.Text(message.Text("list") == "R" ? "recipient" : "sender"));
}

Entry& PayingCompany(Company& company, const Entry& message) {
    Entry* paying = company["company"].Find("id", OwnerOf(company, "messages", message));
    // If the owner isn't found, the first company pays.
    return paying ? *paying : company["company"].entries.front();
}

// Companies keep whole points while prices are in hundredths: -2000 takes 20 points off.
void AddPoints(Entry& company, int hundredths) {
    company.Set("points", CString::Formatted("%d", std::atoi(company.Text("points")) + hundredths / 100));
}

std::vector<Push> TellOf(Company& company, const Entry& message) {
    TrRecord event(trevent::message, tr0903::length);
    event.Text(tr0903::sender, message.Text("sender")).Text(tr0903::senderName, message.Text("name"));
    event.Text(tr0903::text, message.Text("text")).Text(tr0903::messageKey, message.Text("key"));
    // The moment is split after the day: 20260131093000 becomes 20260131 and 093000.
    event.Text(tr0903::date, message.Text("sent").Left(8)).Text(tr0903::time, message.Text("sent").Mid(8));
    const Entry* recipient = LineOf(company, message);
    std::vector<Push> pushes;
    for (const Entry& user : company["users"].entries) {
        if (!MaySeeMessage(company, user.Text("id"), message)) continue;
        // A message without a line goes to each user as if addressed to himself. The event is
        // reused, so both fields are written anew for every push.
        const Entry& addressed = recipient ? *recipient : user;
        event.Text(tr0903::userId, addressed.Text("id")).Text(tr0903::receiver, addressed.Text("line"));
        pushes.push_back({user.Text("id"), event});
    }
    return pushes;
}

}  // namespace

int PointsFor(const CString& kind) {
    constexpr int points[] = {2000, 5000, 20000};  // short, long, with pictures
    // Kinds outside 1 to 3 are pulled to the nearest: an empty one costs 2000, a "7" costs 20000.
    return points[std::clamp(std::atoi(kind), 1, 3) - 1];
}

bool Pay(Company& company, const Entry& message) {
    Entry& paying = PayingCompany(company, message);
    const int points = PointsFor(message.Text("kind"));
    // Compared in hundredths: with 45 points a long message fails, as 4500 < 5000, while 50 points
    // are just enough and leave 0.
    if (std::atoi(paying.Text("points")) * 100 < points) return false;
    AddPoints(paying, -points);
    return true;
}

void GiveBack(Company& company, const Entry& message) {
    AddPoints(PayingCompany(company, message), PointsFor(message.Text("kind")));
}

CString TextFor(Company& company, const Entry& message, CString text) {
    static const std::pair<const char*, const char*> words[] = {
        {"{이메일}", "email"}, {"{회사명}", "company"}, {"{부서명}", "department"}, {"{직책명}", "title"}, {"{지정1}", "own-1"},
        {"{지정2}", "own-2"},  {"{지정3}", "own-3"},    {"{지정4}", "own-4"},       {"{지정5}", "own-5"}};
    const Entry* customer = company["customers"].Find("key", message.Text("customer"));
    text.Replace("{이름}", message.Text("name"));
    // Without a customer these words vanish from the text instead of being sent as they stand; the
    // name comes from the message and is filled in either way.
    for (const auto& [word, column] : words) text.Replace(word, customer ? customer->Text(column) : CString());
    return text;
}

std::vector<Push> SendNow(Company& company, Entry& message) {
    message.Set("status", "0");
    message.Set("sent", Now("%Y%m%d%H%M%S"));
    return LineWith(company, message.Text("recipient")) ? Receive(company, message) : std::vector<Push>();
}

std::vector<Push> SendDueMessages(Company& company) {
    std::vector<Push> pushes;
    bool hasSent = false;
    // By index, since Receive appends to this very table, which iterators wouldn't survive. The
    // size is read anew each time, but the added entries are in list "R" and get passed over.
    for (std::size_t i = 0; i < company["messages"].entries.size(); ++i) {
        Entry& message = company["messages"].entries[i];
        if (!IsWaiting(message) || MinutesUntil(message.Text("reserved")) > 0) continue;
        std::ranges::move(SendNow(company, message), std::back_inserter(pushes));
        hasSent = true;
    }
    if (hasSent) company.Save();
    return pushes;
}

bool WaitsForMessages(Company& company) {
    return std::ranges::any_of(company["messages"].entries, IsWaiting);
}

std::vector<Push> Receive(Company& company, const Entry& sent) {
    Table& messages = company["messages"];
    // A copy, so the sender's entry keeps its own list, key and status.
    Entry received = sent;
    received.Set("key", CString::Formatted("%020d", messages.NextNumber("key")));
    received.Set("list", "R");
    received.Set("status", "0");
    received.Set("reserved", "");
    received.Set("reservation", "0");
    // Only works after "list" has become "R", as LineOf would otherwise look up the sender's line.
    const Entry* line = LineOf(company, received);
    const Entry* sender = LineWith(company, received.Text("sender"));
    const CString companyId = line ? CompanyOf(company, *line) : CString();
    // The sender is looked up among the customers of the receiving company, not of his own.
    const Entry* customer = CustomerIndex(company).WithNumber(received.Text("sender"), companyId);
    received.Set("company", companyId);
    received.Set("customer", customer ? customer->Text("key") : CString());
    // The name the receiving company gave him goes before the one of his own line.
    received.Set("name", customer ? customer->Text("name") : sender ? sender->Text("name") : CString());
    return TellOf(company, messages.entries.emplace_back(received));
}

// A message without a line is for everybody in its company.
bool MaySeeMessage(Company& company, const CString& userId, const Entry& message) {
    if (!SameText(CompanyOfUser(company, userId), OwnerOf(company, "messages", message))) return false;
    const Entry* line = LineOf(company, message);
    // Belonging to the company isn't enough: if the message has a line, the user must also be
    // allowed to see that colleague's calls.
    return !line || MaySeeCallsOf(company, userId, line);
}
