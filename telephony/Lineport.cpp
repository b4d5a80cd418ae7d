/*
 * Runs the telephony of the user's lines, with one UserLine for each user id. ZlLogin creates the
 * shared Telephony object and the line; requests then find the line by user id and pass it a
 * command word, a number and a call key. Requests go through LineWith, which tells the user when
 * the line can't serve them, while queries use Find and quietly answer 0 or a call that is over.
 * Events of the lines and of the server meet in the alerts, whose buttons lead back to a line
 * through UseLineOf.
 */
#include "telephony/Lineport.h"

#include "common/formatting.h"
#include "platform/window/application.h"
#include "store/process.h"
#include "store/users.h"
#include "telephony/alert/CallAlerts.h"
#include "telephony/lines/AfterCallMessages.h"
#include "telephony/lines/UserLine.h"
#include "uibase/messagebox/messages.h"

#include <map>

namespace {

// For requests that have no service number of their own to name in a refusal.
constexpr UINT anyService = 0;

// Declared ahead because the alerts member below is initialized with it.
void UseLineOf(const AlertedCall& call, const char* what);

// Members end in reverse order, so the lines go before the reports they were given. Keep reports
// declared above lines.
struct Telephony {
    std::map<CString, CallReports> reports;  // they outlive a line that logs in anew
    std::map<CString, std::unique_ptr<UserLine>> lines;
    AfterCallMessages messages;
    CallAlerts alerts{UseLineOf};
};
std::unique_ptr<Telephony> telephony;
const LibraryHooks hooks([] {}, DestroyLineport);

UserLine* Find(const char* userId) {
    if (!telephony) return nullptr;
    // Looks up without adding; the index operator would leave an empty line behind for each
    // unknown id.
    const auto found = telephony->lines.find(userId);
    return found == telephony->lines.end() ? nullptr : found->second.get();
}

// The line, if it can do such things. None: the user has been told why not.
UserLine* LineWith(UINT service, const char* userId) {
    UserLine* line = Find(userId);
    if (line && line->HasTelephony()) return line;
    // Two refusals: a line without telephony gets the message for the service, a missing line the
    // advice to log in again.
    if (line)
        ShowMessageTapewise(service, nullptr, "", MB_OK);
    else
        ShowMessage(1, "전화 회선이 로그인되어 있지 않습니다.\n메뉴의 [다시 시작]을 눌러 다시 로그인해 주세요.", nullptr, "",
                    MB_OK);
    return nullptr;
}

// Somebody else's call is picked up by the user's own line.
void UseLineOf(const AlertedCall& call, const char* what) {
    // An own call is named by its key alone; for somebody else's, the line it rings on is added.
    if (UserLine* line = LineWith(anyService, call.userId)) line->Ask(what, call.IsOwn() ? "" : call.line, call.key);
}

void Ask(UINT service, const char* userId, const char* what, const char* number = "", const char* callKey = "") {
    if (UserLine* line = LineWith(service, userId)) line->Ask(what, number, callKey);
}

}  // namespace

void ZlLogin(const char* userId) {
    if (!telephony) telephony = std::make_unique<Telephony>();
    std::unique_ptr<UserLine>& line = telephony->lines[userId];
    // The old line has to end before the new one is built. Assignment alone would have both alive
    // at once for the same user.
    line.reset();
    // try_emplace keeps reports that already exist, so a line that logs in again carries on with
    // them. Map entries don't move, so other logins leave this reference valid.
    line = std::make_unique<UserLine>(userId, telephony->reports.try_emplace(userId, userId).first->second,
                                      [](const LineEvent& event) { telephony->alerts.Tell(event); });
    // Only the main user's line decides this; logins of further lines leave it as it is.
    if (userId == GetMainID()) SetUseZlqAPI(line->HasTelephony());
    telephony->messages.Load(userId);
}

void ZlLogout(const char* userId) {
    if (!telephony) return;
    // The line goes first, since it was built with the reports erased next.
    telephony->lines.erase(userId);
    telephony->reports.erase(userId);
}

int ZlIsConnected(const char* userId) {
    const UserLine* line = Find(userId);
    return line && line->IsConnected();
}

int ZlTakesRequests(const char* userId) {
    const UserLine* line = Find(userId);
    return line && line->HasTelephony() && line->IsConnected();
}

void DestroyLineport() {
    // From here on queries answer as if no line were logged in, until ZlLogin or ShowAlertCalling
    // creates the object anew.
    telephony.reset();
}

void ZlClick2Call(const char* userId, const char* number, const char*, const char*, const char* customerKey, int customerPopup,
                  int callKind, const char* callText) {
    // The line gets the number as given, and its plain form among the details of the call. The
    // group and display arguments are not used.
    if (UserLine* line = LineWith(DialService, userId))
        line->Call(number, {PlainNumber(number), customerKey, customerPopup != 0, callKind == 1, callText});
}

void ZlAnswer(const char* userId) {
    if (UserLine* line = LineWith(anyService, userId)) line->Answer();
}

void ZlHangUp(const char* userId) {
    Ask(HangUpService, userId, "hangup");
}

void ZlHangUpCallWith(const char* userId, const char* number) {
    UserLine* const line = LineWith(HangUpService, userId);
    const CString key = line ? line->Find("", number).callKey : CString();
    // The key is empty when there is no line or no call with this number. Without this check, a
    // request with no key would name no call in particular and could end a different one.
    if (!key.IsEmpty()) line->Ask("hangup", "", key);
}

void ZlHold(const char* userId) {
    Ask(HoldService, userId, "hold");
}

void ZlUnhold(const char* userId) {
    Ask(HoldService, userId, "unhold");
}

void ZlPickup(const char* userId, const char* number) {
    Ask(anyService, userId, "pickup", number);
}

void ZlTransfer(const char* userId, const char* number, const char* callKey) {
    Ask(anyService, userId, "transfer", number, callKey);
}

LineEvent ZlCallAtHand(const char* userId) {
    const UserLine* line = Find(userId);
    // Without a line the answer looks like that for a line without calls: phase Over and empty
    // texts.
    return line ? line->CallAtHand() : LineEvent{.phase = LineEvent::Phase::Over};
}

LineEvent ZlFindCall(const char* userId, const char* callKey, const char* number) {
    const UserLine* line = Find(userId);
    return line ? line->Find(callKey, PlainNumber(number)) : LineEvent{.phase = LineEvent::Phase::Over};
}

int ZlIsCalling(const char* userId) {
    const UserLine* line = Find(userId);
    return line && line->IsCalling();
}

int ZlIsRung(const char* userId) {
    const UserLine* line = Find(userId);
    // A line that only tells of its calls can ring too, but ZlAnswer couldn't take the call, so it
    // doesn't count here.
    return line && line->HasTelephony() && line->Has(LineEvent::Phase::Rings);
}

int ZlIsInCall(const char* userId) {
    const UserLine* line = Find(userId);
    // Dialling counts as being in a call, and so does a call on hold; one that only rings does
    // not.
    return line && (line->Has(LineEvent::Phase::Talks) || line->Has(LineEvent::Phase::Dials) || line->Has(LineEvent::Phase::Held));
}

int ZlIsHeld(const char* userId) {
    const UserLine* line = Find(userId);
    return line && line->Has(LineEvent::Phase::Held);
}

void ZlSetForward(const char* userId, const char* on, const char*, const char* number, const char*, const char*, const char*) {
    // An empty number turns forwarding off, and anything but "1" leads to that. The times, the
    // days and the condition are not passed on.
    Ask(ForwardService, userId, "forward", CString(on) == "1" ? number : "");
}

void ZlRedirectConference(const char* userId, const char* number) {
    Ask(ThreePartyService, userId, "confer", number);
}

void ZlInviteConference(const char* userId, const char*, const char* number) {
    // The same request as ZlRedirectConference; the line's own number is not needed for it.
    Ask(ThreePartyService, userId, "confer", number);
}

void ShowAlertCalling(const TrReply& event) {
    // The pop-up works before any line has logged in; its buttons then find no line, and the user
    // is told so.
    if (!telephony) telephony = std::make_unique<Telephony>();
    telephony->alerts.Tell(event);
}
