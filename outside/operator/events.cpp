#include "transactions/events.h"

#include "outside/operator/answers.h"
#include "outside/operator/companyusers.h"
#include "outside/operator/events.h"
#include "outside/operator/notices.h"
#include "outside/operator/registered.h"

namespace {

CString Argument(const std::vector<CString>& arguments, std::size_t index) {
    return index < arguments.size() ? arguments[index] : CString();
}

// The user who is named, else all of the first company.
std::vector<const Entry*> Users(Company& company, const CString& id) {
    return id.IsEmpty() ? UsersOf(company) : Matching(company["users"], "id", id);
}

std::vector<Push> Call(Company&, Telephones& telephones, const std::vector<CString>& arguments) {
    telephones.CallFromOutside(Argument(arguments, 0), Argument(arguments, 1));
    return {};
}

std::vector<Push> AnswerCall(Company&, Telephones& telephones, const std::vector<CString>& arguments) {
    telephones.AnswerWith(Argument(arguments, 0), Argument(arguments, 1));
    return {};
}

std::vector<Push> EndCall(Company&, Telephones& telephones, const std::vector<CString>& arguments) {
    telephones.HangUpWith(Argument(arguments, 0), Argument(arguments, 1));
    return {};
}

// As if the line's own user did it.
std::vector<Push> UseLine(Company&, Telephones& telephones, const std::vector<CString>& arguments) {
    const TaggedText request = TaggedText().Set("do", Argument(arguments, 1)).Set("number", Argument(arguments, 2));
    telephones.Do(Argument(arguments, 0), request);
    return {};
}

// What the recording server reports of a line's calls
std::vector<Push> Record(Company&, Telephones& telephones, const std::vector<CString>& arguments) {
    telephones.Recorder().Happen(Argument(arguments, 0), Argument(arguments, 1), Argument(arguments, 2), Argument(arguments, 3));
    return {};
}

std::vector<Push> Message(Company& company, Telephones&, const std::vector<CString>& arguments) {
    const CString sender = Argument(arguments, 0), text = Argument(arguments, 1);
    Table& messages = company["messages"];
    Entry& message = messages.FindOrAdd("key", CString::Formatted("%020d", messages.NextNumber("key")));
    message.Set("list", "R");
    message.Set("kind", "1");
    message.Set("status", "0");
    message.Set("sender", sender);
    message.Set("recipient", Argument(arguments, 2));
    message.Set("text", text);
    message.Set("sent", Now("%Y%m%d%H%M%S"));
    const Entry* customer = CustomerWithNumber(company, sender);
    if (customer) {
        message.Set("customer", customer->Text("key"));
        message.Set("name", customer->Text("name"));
    }
    company.Save();

    std::vector<Push> pushes;
    for (const Entry* user : Users(company, Argument(arguments, 2))) {
        TrRecord event(trevent::message, tr0903::length);
        event.Text(tr0903::userId, user->Text("id")).Text(tr0903::sender, sender).Text(tr0903::text, text);
        event.Text(tr0903::date, Now("%Y%m%d")).Text(tr0903::time, Now("%H%M%S")).Text(tr0903::messageKey, message.Text("key"));
        event.Text(tr0903::receiver, user->Text("line"));
        if (customer) event.Text(tr0903::senderName, customer->Text("name"));
        pushes.push_back({user->Text("id"), event});
    }
    return pushes;
}

std::vector<Push> Notice(Company& company, Telephones&, const std::vector<CString>& arguments) {
    const std::map<CString, const char*> kinds = {{"urgent", "1"}, {"restart", "3"}};
    const auto kind = kinds.find(Argument(arguments, 0));
    Entry& notice = Register(company["notices"]);
    notice.Set("kind", kind == kinds.end() ? "2" : kind->second);
    notice.Set("title", Argument(arguments, 1));
    notice.Set("text", Argument(arguments, 2));
    if (const Entry* user = company["users"].Find("id", Argument(arguments, 3))) {
        notice.Set("company", CompanyOf(company, *user));
        notice.Set("user", user->Text("id"));
    }
    company.Save();
    return TellNotice(company, notice);
}

std::vector<Push> LoginElsewhere(Company&, Telephones&, const std::vector<CString>& arguments) {
    return {{Argument(arguments, 0), TrRecord(trevent::loginElsewhere, trheader::size)}};
}

}  // namespace

const std::map<std::string, Command>& Commands() {
    static const std::map<std::string, Command> commands{
        {"call", {"NUMBER [USER]", Call}},
        {"answer", {"NUMBER [USER]", AnswerCall}},
        {"hangup", {"NUMBER [USER]", EndCall}},
        {"line", {"LINE answer|hangup|hold|unhold|call|pickup|transfer|confer|forward [NUMBER]", UseLine}},
        {"recorder", {"EXTENSION rings|dials|talks|over|message NUMBER [TEXT]", Record}},
        {"message", {"NUMBER TEXT [USER]", Message}},
        {"notice", {"urgent|normal|restart TITLE TEXT [USER]", Notice}},
        {"login-elsewhere", {"[USER]", LoginElsewhere}},
    };
    return commands;
}
