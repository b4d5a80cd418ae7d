/*
 * Turns what happens on the switchboard, and calls that a line's own program reports, into entries
 * of the calls table and into two queues: news for whoever is logged in at a line, and records for
 * the programs. Switchboard changes wait until TakeNews or TakePushes asks; KeepChanges then runs
 * them through TellLine, Keep and KeepElsewhere. Reported calls go to Keep at once. Event reads a
 * line's state and status at the moment it is called, so the maps behind them must be up to date
 * before anything is told.
 */
#include "outside/operator/Telephones.h"

#include "outside/operator/answers.h"
#include "outside/operator/companyusers.h"
#include "outside/operator/CustomerIndex.h"
#include "outside/operator/forms.h"
#include "transactions/calls.h"
#include "transactions/events.h"

#include <algorithm>
#include <utility>

namespace {

constexpr int untilAnswered = 3;  // seconds
// The pattern for moments gives eight digits of date and six of time; Keep relies on that when it
// splits them with Left(8) and Mid(8).
constexpr const char *loggedOut = "98", *talksPickedUp = "32", *pickedUp = "33", *handedOver = "43", *moments = "%Y%m%d%H%M%S";

using State = CallSide::State;

// The code says already that a call comes in; who called whom, and when nobody has answered, may be left open.
void LeaveOpen(TrRecord& event) {
    // Only a ring loses its phase. Under the other code it still has to tell an answered call from
    // a held or ended one.
    if (event.Row().Number(trheader::code) == trevent::call) event.Text(tr0901::phase, "");
    event.Text(tr0901::dialled, "");
    if (event.Row().Text(tr0901::beginTime).IsEmpty()) event.Number(tr0901::beginTime, 0);
}

CString StateName(State state) {
    switch (state) {
        case State::Dials: return "dials";
        case State::Rings: return "rings";
        case State::Talks: return "talks";
        case State::Held: return "held";
        case State::Over: return "over";
    }
    return "";
}

}  // namespace

// The switchboard's keys go on from the calls table's next number: with a key used twice, Keep
// would take a new call for an old one. The first callback turns a dialled number into a line's
// id, or into an empty text if no user has it.
Telephones::Telephones(Company& company)
    : m_company(company),
      m_switchboard(company["calls"].NextNumber("key"),
                    [this](const CString& number, const CString& dialledBy) {
                        const Entry* line = FindLine(number, dialledBy);
                        return line ? line->Text("id") : CString();
                    }),
      m_recorder([this](const CString& extension, const CString& password) {
          // An empty extension is refused even if Find comes up with a user whose record-extension
          // is blank.
          const Entry* user = m_company["users"].Find("record-extension", extension);
          return user && !extension.IsEmpty() && user->Text("phone-password") == password;
      }) {
    // Do saves forwardings with the users; the switchboard is built anew at each start and has to
    // be told of them again.
    for (const Entry& user : company["users"].entries) {
        if (!user.Text("forward").IsEmpty()) m_switchboard.Forward(user.Text("id"), user.Text("forward"));
    }
    // No change from the new switchboard would ever close these entries, so they end now.
    for (Entry& call : company["calls"].entries) {
        if (call.Text("ended").IsEmpty()) call.Set("ended", Now(moments));  // with the exchange before this one
    }
}

// An extension is one of the own company.
const Entry* Telephones::FindLine(const CString& number, const CString& dialledBy) const {
    // Otherwise an empty number could match a user whose line column is blank.
    if (number.IsEmpty()) return nullptr;
    // The ids of all users are tried before any line column, so an id wins where both fit.
    for (const char* column : {"id", "line"}) {
        if (const Entry* user = m_company["users"].Find(column, number)) return user;
    }
    // Two companies may use the same extension, so it is looked up only among the caller's
    // colleagues. Without a caller who is a user here, extensions lead nowhere.
    const Entry* caller = dialledBy.IsEmpty() ? nullptr : m_company["users"].Find("id", dialledBy);
    if (!caller) return nullptr;
    const std::vector<const Entry*> colleagues = UsersOf(m_company, CompanyOf(m_company, *caller));
    const auto found = std::ranges::find_if(colleagues, [&](const Entry* each) { return each->Text("extension") == number; });
    return found == colleagues.end() ? nullptr : *found;
}

// Who has it as a further number of his own.
std::vector<const Entry*> Telephones::UsersWithNumber(const CString& number) const {
    // The rows name their user by key, not by id. Someone whose id is this very number is left
    // out, since KeepChanges keeps the call for that line already and it would be entered twice.
    std::vector<const Entry*> users;
    for (const Entry* line : Matching(m_company["several-numbers"], "number", number))
        if (const Entry* user = m_company["users"].Find("key", line->Text("user")); user && user->Text("id") != number)
            users.push_back(user);
    return users;
}

// Without a line: all lines of the first company. The line may also be somebody's further number.
std::vector<CString> Telephones::Numbers(const CString& line) const {
    if (!line.IsEmpty()) return {line};
    std::vector<CString> ids;
    for (const Entry* user : UsersOf(m_company)) ids.push_back(user->Text("id"));
    return ids;
}

// Accepts the line's own phone password or that of its main user. An empty password never fits, so
// a user without one can't log in.
bool Telephones::LogIn(const TaggedText& login) {
    Table& users = m_company["users"];
    const CString line = login["line"], password = login["password"];
    const Entry* user = users.Find("id", line);
    if (!user) return false;
    const Entry* main = users.Find("id", user->Text("main-user"));  // whose program logs this line in as well
    const auto fits = [&](const Entry* who) { return who && !password.IsEmpty() && who->Text("phone-password") == password; };
    if (!fits(user) && !fits(main)) return false;
    // Logging in again changes no lamp, so only the first time is told.
    if (m_loggedIn.insert(line).second) TellLamp(line);
    // A program that starts during a call learns of it here, as the switchboard reports changes
    // only.
    for (const CallSide& side : m_switchboard.SidesOf(line)) {
        TellLine(side);
        Keep(side);
    }
    return true;
}

// The line is erased before its lamp is told, so State can already answer "98". A call that is
// still going on shows instead, because State looks at calls first.
void Telephones::LogOut(const CString& line) {
    if (m_loggedIn.erase(line)) TellLamp(line);
}

CString Telephones::Do(const CString& line, const TaggedText& request) {
    const CString what = request["do"], number = request["number"], key = request["key"];
    Entry* const user = m_company["users"].Find("id", line);
    // Looked up at each request, since the user may have been deleted after logging in.
    if (!user) return "삭제된 회선입니다.";
    if (what == "call") return m_switchboard.Call(line, number);
    if (what == "answer") return m_switchboard.Answer(line, key);
    if (what == "hangup") return m_switchboard.HangUp(line, key);
    if (what == "hold") return m_switchboard.Hold(line);
    if (what == "unhold") return m_switchboard.Unhold(line, key);
    if (what == "pickup") return m_switchboard.Pickup(line, number, key);
    if (what == "transfer") return m_switchboard.Transfer(line, number, key);
    if (what == "confer") return m_switchboard.Confer(line, number);
    if (what != "forward") return "교환기가 지원하지 않는 기능입니다.";
    // The switchboard decides first; only a forwarding it accepts is stored and saved. An empty
    // number is stored as well, and the constructor passes over it.
    const CString why = m_switchboard.Forward(line, number);
    if (!why.IsEmpty()) return why;
    user->Set("forward", number);
    m_company.Save();
    return "";
}

// Builds a CallSide from the record, so that Keep treats the call like one of the exchange's.
// Phase "O" is over and "L" talks; any other phase rings or dials by direction: "R" with dialled
// "0" gives Rings, with "1" Dials.
void Telephones::Report(const TrRow& report) {
    const CString phase = report.Text(tr1000::phase);
    CallSide side{report.Text(tr1000::callKey), 0, report.Text(tr1000::userId), report.Text(tr1000::otherNumber)};
    side.wasCalled = report.Text(tr1000::dialled) != "1";
    side.state = phase == "O" ? State::Over : phase == "L" ? State::Talks : side.wasCalled ? State::Rings : State::Dials;
    m_loggedIn.insert(side.number);  // its program is there
    // Erased first because emplace wouldn't replace an older entry. This must come before Keep,
    // whose event takes the line's state from this map.
    m_reported.erase(side.number);
    if (side.state != State::Over) m_reported.emplace(side.number, side);
    Keep(side, report.Text(tr1000::moment));
}

void Telephones::CallFromOutside(const CString& number, const CString& line) {
    for (const CString& called : Numbers(line)) m_switchboard.Call(number, called);
}

// Answer returns an empty text when it succeeds. If the line can't answer the person outside, the
// roles are swapped, for the case that the line has dialled this number and waits.
void Telephones::AnswerWith(const CString& number, const CString& line) {
    for (const CString& called : Numbers(line)) {
        const CString ringing = m_switchboard.Called(called, number);
        if (!m_switchboard.Answer(ringing, number).IsEmpty()) m_switchboard.Answer(number, ringing);
    }
}

void Telephones::HangUpWith(const CString& number, const CString& line) {
    for (const CString& called : Numbers(line)) m_switchboard.HangUp(number, m_switchboard.Called(called, number));
}

// What this changes reaches the clients with the next TakeNews or TakePushes.
void Telephones::Pass() {
    m_switchboard.AnswerOutside(untilAnswered);
}

// A reported call goes before one at the exchange, and either goes before being logged in or not.
// Held looks the same as talking: an outgoing call shows "22" in both states, an incoming one
// "42", "32" or "12" by the way it came.
CString Telephones::State(const CString& line) const {
    const auto reported = m_reported.find(line);
    const CallSide* side = reported == m_reported.end() ? m_switchboard.At(line) : &reported->second;
    if (!side) return m_loggedIn.contains(line) ? "00" : loggedOut;
    const bool wasHandedOver = side->way == CallSide::Way::HandedOver;
    switch (side->state) {
        case State::Rings: return wasHandedOver ? "41" : "11";
        case State::Dials: return "21";
        default: break;
    }
    if (!side->wasCalled) return "22";
    return wasHandedOver ? "42" : side->way == CallSide::Way::PickedUp ? talksPickedUp : "12";
}

CString Telephones::Status(const CString& line) const {
    const auto found = m_status.find(line);
    return found == m_status.end() ? "00000" : found->second;
}

// Stored before the lamp is told, because the event reads it back through Status.
void Telephones::SetStatus(const CString& line, const CString& status) {
    m_status[line] = status;
    TellLamp(line);
}

// KeepChanges fills both queues, so it doesn't matter whether news or pushes are taken first; the
// second call finds its share waiting.
std::vector<LineNews> Telephones::TakeNews() {
    KeepChanges();
    return std::exchange(m_news, {});
}

std::vector<Push> Telephones::TakePushes() {
    KeepChanges();
    return std::exchange(m_pushes, {});
}

// Sides that aren't lines get no news and no entry of their own, but may still be somebody's
// further number. The company is saved once for the whole batch.
void Telephones::KeepChanges() {
    const std::vector<CallSide> changes = m_switchboard.TakeChanges();
    for (const CallSide& side : changes) {
        if (side.isLine) TellLine(side);
        if (side.isLine) Keep(side);
        KeepElsewhere(side);
    }
    if (!changes.empty()) m_company.Save();
}

void Telephones::TellLine(const CallSide& side) {
    TaggedText news;
    news.Set("state", StateName(side.state))
        .Set("key", side.key)
        .Set("number", side.other)
        .Set("called", side.wasCalled ? "1" : "0");
    if (side.wentOn) news.Set("taken", "1");
    m_news.push_back({side.number, news});
}

// Calls to a further number are its user's own ones, though that rings elsewhere.
void Telephones::KeepElsewhere(const CallSide& side) {
    if (!side.wasCalled) return;
    for (const Entry* user : UsersWithNumber(side.number)) {
        CallSide own = side;
        own.number = user->Text("id");
        // One key for each call and user: the ring, the answer and the end land in the same entry,
        // while two users who share the number get separate ones.
        CString& key = m_furtherKeys[side.key + own.number];
        if (key.IsEmpty()) key = m_switchboard.NewKey();
        own.key = key;
        Keep(own);
    }
}

// A call rings, is answered and ends once each; whatever else happens to it changes the lamps only. Of a call that is reported late
// only its end is told.
void Telephones::Keep(CallSide side, const CString& happened) {
    Table& calls = m_company["calls"];
    // Has to be asked before FindOrAdd, which creates the entry.
    const bool isNew = !calls.Find("key", side.key);
    Entry& call = calls.FindOrAdd("key", side.key);
    const CString now = happened.IsEmpty() ? Now(moments) : happened;
    // In minutes, so 12 seconds. A ring reported 6 seconds after it happened gives -0.1 and is
    // told; after 30 seconds it gives -0.5, and only the lamp changes, though the entry is still
    // written.
    constexpr double late = -0.2;
    if (isNew) {
        call.Set("begun", now);
        call.Set("user", side.number);
        call.Set("direction", side.wasCalled ? "in" : "out");
        call.Set("number", side.other);
        if (side.way != CallSide::Way::Called) call.Set("way", side.way == CallSide::Way::PickedUp ? "picked-up" : "handed-over");
    }
    // Coming back from hold is no second answer, since the time is already there.
    const bool isAnswered = side.state == State::Talks && call.Text("answered").IsEmpty();
    const bool isOver = side.state == State::Over;
    if (isAnswered) call.Set("answered", now);
    if (isOver) call.Set("ended", now);
    const bool isHeld = side.state == State::Held && WritesOtherForm("calls");
    const bool isTold = isOver || isHeld || ((isNew || isAnswered) && MinutesUntil(now) > late);
    if (!isTold) return TellLamp(side.number);

    TrRecord event = Event(side.state == State::Rings ? trevent::call : trevent::otherCall, side.number);
    side.other = call.Text("number");  // whoever has joined since
    const Entry* customer = CustomerIndex(m_company).Of(call, CompanyOfUser(m_company, side.number));
    // The order matters: an end wins over everything else, and "R" is what remains for a new call,
    // dialled or ringing.
    event.Text(tr0901::phase, isOver ? "O" : isAnswered ? "L" : isHeld ? "H" : "R").Text(tr0901::callKey, call.Text("key"));
    event.Text(tr0901::otherNumber, side.other).Text(tr0901::dialled, side.wasCalled ? "0" : "1");
    // Date and time are those of the call's beginning, whatever the event tells of.
    event.Text(tr0901::date, call.Text("begun").Left(8)).Text(tr0901::time, call.Text("begun").Mid(8));
    event.Text(tr0901::ringTime, call.Text("begun")).Text(tr0901::beginTime, call.Text("answered"));
    event.Text(tr0901::endTime, call.Text("ended"));
    TellAutomaticMessages(event, side);
    event.Number(tr0901::customerCount, customer ? 1 : 0);
    if (customer) event.Text(tr0901::customerKey, customer->Text("key"));
    // Replaces what Event has put in, which is the line's present state and says nothing of where
    // the call went.
    if (side.wentOn) event.Text(tr0901::state, side.way == CallSide::Way::PickedUp ? pickedUp : handedOver);
    Tell(side.number, event);
    if (!side.wentOn) return;
    // Only after Tell, and nothing may use the entry from here on. The lamp that follows replaces
    // the state set above by the line's real one.
    calls.Remove("key", side.key);  // whoever took it has it
    TellLamp(side.number);
}

// How many the line has sent today, and when this caller got one.
void Telephones::TellAutomaticMessages(TrRecord& event, const CallSide& side) const {
    int today = 0;
    CString last;
    for (const Entry& message : m_company["messages"].entries) {
        if (message.Text("automatic") != "1" || message.Text("sender") != side.number) continue;
        const CString day = message.Text("sent").Left(8);
        if (day == Now("%Y%m%d")) ++today;
        // Eight-digit days compare correctly as text; without any message to this number it stays
        // empty.
        if (message.Text("recipient") == side.other) last = std::max(last, day);
    }
    event.Number(tr0901::messagesSent, today).Text(tr0901::lastMessage, last);
    event.Text(tr0901::refusesMessages, RefusesMessages(m_company, side.other, CompanyOfUser(m_company, side.number)) ? "1" : "0");
}

void Telephones::TellLamp(const CString& line) {
    Tell(line, Event(trevent::otherLineChanged, line));
}

TrRecord Telephones::Event(int code, const CString& line) const {
    TrRecord event(code, tr0901::length);
    // An id longer than the field keeps its last characters.
    event.Text(tr0901::companyId, CompanyOfUser(m_company, line).Right(tr0901::companyId.width));
    event.Text(tr0901::userId, line).Text(tr0901::state, State(line)).Text(tr0901::status, Status(line));
    return event;
}

// Each program hears of its company's lines, and of those that another company shares with it. With whom some of them talk is for
// their own user alone.
void Telephones::Tell(const CString& line, const TrRecord& event) {
    const Entry* owner = m_company["users"].Find("id", line);
    if (!owner) return;
    const CString company = CompanyOf(m_company, *owner);
    // A user without an options entry hides nothing.
    const Entry* options = m_company["options"].Find("user", owner->Text("key"));
    const bool isSecret = options && options->Text("show-to-others") == "0";
    const std::vector<const Entry*> shared = Matching(m_company["shared-lines"], "line", owner->Text("key"));
    for (const Entry& user : m_company["users"].entries) {
        const CString hearing = CompanyOf(m_company, user);
        const bool isColleague = SameText(hearing, company);
        const auto isForHim = [&](const Entry* each) { return SameText(each->Text("partner"), hearing); };
        if (!isColleague && std::ranges::none_of(shared, isForHim)) continue;
        // Each hearer gets a copy: the header names the hearer, while the event's own userId
        // remains the line.
        Push& push = m_pushes.emplace_back(user.Text("id"), event);
        push.record.Text(trheader::userId, push.userId);
        const bool isOwn = push.userId == line;
        // Only the called user's program may take this for its own ring. It has to precede
        // LeaveOpen, which looks at the code.
        if (!isOwn && event.Row().Number(trheader::code) == trevent::call) push.record.Number(trheader::code, trevent::otherCall);
        if (WritesOtherForm("calls")) LeaveOpen(push.record);
        // Colleagues see the other number unless the owner hides it; a partner company never does.
        // The line's state goes out to all of them.
        if (!isOwn && (isSecret || !isColleague))
            push.record.Text(tr0901::otherNumber, "").Number(tr0901::customerCount, 0).Text(tr0901::customerKey, "");
    }
}
