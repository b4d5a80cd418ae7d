/*
 * Makes events happen on command: calls, reports of the recording server, messages, notices and a
 * login elsewhere. Commands maps each word to a usage text and a function that gets the company,
 * the telephones and the arguments. The telephone commands act on Telephones and return no pushes,
 * while the others return the pushes their event causes. Message and Notice also change the
 * company and save it before they return.
 */
#include "transactions/events.h"

#include "outside/operator/answers.h"
#include "outside/operator/companyusers.h"
#include "outside/operator/events.h"
#include "outside/operator/notices.h"
#include "outside/operator/registered.h"
#include "outside/operator/sentmessages.h"

namespace {

// An argument left out reads as an empty text, so the commands needn't check how many they got.
CString Argument(const std::vector<CString>& arguments, std::size_t index) {
    return index < arguments.size() ? arguments[index] : CString();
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
    Entry message;
    message.Set("kind", "1");
    message.Set("sender", Argument(arguments, 0));
    // The recipient is the third argument because it may be left out; the text comes second.
    message.Set("recipient", Argument(arguments, 2));
    message.Set("text", Argument(arguments, 1));
    message.Set("sent", Now("%Y%m%d%H%M%S"));
    const std::vector<Push> pushes = Receive(company, message);
    // Saving follows Receive, so that what it changes in the company is kept.
    company.Save();
    return pushes;
}

std::vector<Push> Notice(Company& company, Telephones&, const std::vector<CString>& arguments) {
    const std::map<CString, const char*> kinds = {{"urgent", "1"}, {"restart", "3"}};
    const auto kind = kinds.find(Argument(arguments, 0));
    Entry& notice = Register(company["notices"]);
    // Any word other than urgent and restart gives kind 2, also a misspelled one.
    notice.Set("kind", kind == kinds.end() ? "2" : kind->second);
    notice.Set("title", Argument(arguments, 1));
    notice.Set("text", Argument(arguments, 2));
    // The notice is tied to a company and user only if the user exists. Otherwise neither column
    // is set here, and the command still goes on.
    if (const Entry* user = company["users"].Find("id", Argument(arguments, 3))) {
        notice.Set("company", CompanyOf(company, *user));
        notice.Set("user", user->Text("id"));
    }
    company.Save();
    // TellNotice comes last, when the notice has its kind, texts and user and is saved.
    return TellNotice(company, notice);
}

std::vector<Push> LoginElsewhere(Company&, Telephones&, const std::vector<CString>& arguments) {
    // The event is a header without content, addressed to the given user, and nothing is stored.
    return {{Argument(arguments, 0), TrRecord(trevent::loginElsewhere, trheader::size)}};
}

}  // namespace

const std::map<std::string, Command>& Commands() {
    // Built once, at the first call. The usage texts name the arguments in the order in which the
    // functions index them, so the two have to change together.
    static const std::map<std::string, Command> commands{
        {"call", {"NUMBER [USER]", Call}},
        {"answer", {"NUMBER [USER]", AnswerCall}},
        {"hangup", {"NUMBER [USER]", EndCall}},
        {"line", {"LINE answer|hangup|hold|unhold|call|pickup|transfer|confer|forward [NUMBER]", UseLine}},
        {"recorder", {"EXTENSION rings|dials|talks|over|breaks|message NUMBER [TEXT]", Record}},
        {"message", {"NUMBER TEXT [USER]", Message}},
        {"notice", {"urgent|normal|restart TITLE TEXT [USER]", Notice}},
        {"login-elsewhere", {"[USER]", LoginElsewhere}},
    };
    return commands;
}
