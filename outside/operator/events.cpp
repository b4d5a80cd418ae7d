#include "transactions/events.h"

#include "outside/operator/answers.h"
#include "outside/operator/events.h"

namespace {

CString Argument(const std::vector<CString>& arguments, std::size_t index) {
    return index < arguments.size() ? arguments[index] : CString();
}

// The user who is named, else all.
std::vector<const Entry*> Users(Company& company, const CString& id) {
    return id.IsEmpty() ? All(company["users"]) : Matching(company["users"], "id", id);
}

const Entry* CustomerWithNumber(Company& company, const CString& number) {
    for (const char* column : {"mobile", "phone"}) {
        if (const Entry* customer = company["customers"].Find(column, number)) return customer;
    }
    return nullptr;
}

struct Phase {
    const char* letter;
    const char* state;  // of the line's busy lamp
    Field time;
};
constexpr Phase rings{"R", "11", tr0901::ringTime}, answered{"L", "12", tr0901::beginTime}, over{"O", "00", tr0901::endTime};

std::vector<Push> TellCall(Company& company, const std::vector<CString>& arguments, const Phase& phase) {
    const CString number = Argument(arguments, 0);
    const Entry* customer = CustomerWithNumber(company, number);
    std::vector<Push> pushes;
    for (const Entry* user : Users(company, Argument(arguments, 1))) {
        TrRecord event(trevent::call, tr0901::length);
        event.Text(tr0901::companyId, company["company"].entries.front().Text("id").Right(tr0901::companyId.width));
        event.Text(tr0901::phase, phase.letter).Text(tr0901::state, phase.state).Text(phase.time, Now("%Y%m%d%H%M%S"));
        event.Text(tr0901::otherNumber, number).Text(tr0901::date, Now("%Y%m%d")).Text(tr0901::time, Now("%H%M%S"));
        event.Text(tr0901::userId, user->Text("id")).Text(tr0901::callKey, number).Text(tr0901::dialled, "0");
        event.Number(tr0901::customerCount, customer ? 1 : 0).Number(tr0901::messagesSent, 0);
        if (customer) event.Text(tr0901::customerKey, customer->Text("key"));
        pushes.push_back({user->Text("id"), event});
    }
    return pushes;
}

std::vector<Push> Call(Company& company, const std::vector<CString>& arguments) {
    for (const Entry* user : Users(company, Argument(arguments, 1))) {
        Entry& call = company["calls"].entries.emplace_back();
        call.Set("begun", Now("%Y%m%d%H%M%S"));
        call.Set("user", user->Text("id"));
        call.Set("direction", "in");
        call.Set("number", Argument(arguments, 0));
    }
    company.Save();
    return TellCall(company, arguments, rings);
}

std::vector<Push> AnswerCall(Company& company, const std::vector<CString>& arguments) {
    return TellCall(company, arguments, answered);
}

std::vector<Push> EndCall(Company& company, const std::vector<CString>& arguments) {
    return TellCall(company, arguments, over);
}

std::vector<Push> Message(Company& company, const std::vector<CString>& arguments) {
    const CString sender = Argument(arguments, 0), text = Argument(arguments, 1);
    Table& messages = company["messages"];
    Entry& message = messages.FindOrAdd("key", CString::Formatted("%020d", messages.NextNumber("key")));
    message.Set("list", "R");
    message.Set("kind", "1");
    message.Set("sender", sender);
    message.Set("text", text);
    message.Set("sent", Now("%Y%m%d%H%M%S"));
    company.Save();

    std::vector<Push> pushes;
    for (const Entry* user : Users(company, Argument(arguments, 2))) {
        TrRecord event(trevent::message, tr0903::length);
        event.Text(tr0903::userId, user->Text("id")).Text(tr0903::sender, sender).Text(tr0903::text, text);
        event.Text(tr0903::date, Now("%Y%m%d")).Text(tr0903::time, Now("%H%M%S")).Text(tr0903::messageKey, message.Text("key"));
        pushes.push_back({user->Text("id"), event});
    }
    return pushes;
}

std::vector<Push> LoginElsewhere(Company&, const std::vector<CString>& arguments) {
    return {{Argument(arguments, 0), TrRecord(trevent::loginElsewhere, trheader::size)}};
}

}  // namespace

const std::map<std::string, Command>& Commands() {
    static const std::map<std::string, Command> commands{
        {"call", {"NUMBER [USER]", Call}},
        {"answer", {"NUMBER [USER]", AnswerCall}},
        {"hangup", {"NUMBER [USER]", EndCall}},
        {"message", {"NUMBER TEXT [USER]", Message}},
        {"login-elsewhere", {"[USER]", LoginElsewhere}},
    };
    return commands;
}
