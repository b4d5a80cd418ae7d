#pragma once

#include "platform/export.h"
#include "platform/text/CString.h"
#include "platform/types.h"

class TrReply;
struct LineEvent;

// The telephony of the user's lines. Each call names the line that acts by its user id (GetCurrentID(); not the 11-character user
// key). None of them waits: what comes of it is told by WM_LINE_EVENT and by the server's events. On a line whose product can't do
// it, the user is told so.

// Logs the line in to what runs its telephony, and again whenever it is lost. The line's user must be in the store, with a
// connection to the operator's server. Also loads the user's settings for the message after a call (transaction 3029) into the
// store.
PELTA_EXPORT void ZlLogin(const char* userId);
PELTA_EXPORT void ZlLogout(const char* userId);
PELTA_EXPORT int ZlIsConnected(const char* userId);    // 1: logged in; always 0 for a product that tells nothing of its calls
PELTA_EXPORT int ZlTakesRequests(const char* userId);  // 1: logged in, and does what it is asked to; some lines only tell
PELTA_EXPORT void DestroyLineport();                   // every line, and the pop-up; before the main window ends

// Calls a number. The server's record of the call keeps the customer's key and the text; with callKind 1 the text is the key of a
// reserved call. customerPopup 0: the customer's card stays behind the window in use. group and display: "".
PELTA_EXPORT void ZlClick2Call(const char* userId, const char* number, const char* group, const char* display,
                               const char* customerKey, int customerPopup, int callKind, const char* callText);
PELTA_EXPORT void ZlAnswer(const char* userId);
PELTA_EXPORT void ZlHangUp(const char* userId);
PELTA_EXPORT void ZlHangUpCallWith(const char* userId, const char* number);  // of several; none: nothing happens
PELTA_EXPORT void ZlHold(const char* userId);
PELTA_EXPORT void ZlUnhold(const char* userId);
PELTA_EXPORT void ZlPickup(const char* userId, const char* number);                              // takes the call that rings there
PELTA_EXPORT void ZlTransfer(const char* userId, const char* number, const char* callKey = "");  // hands a call over
// Which of several a request means that doesn't name one. Over: there is none.
PELTA_EXPORT LineEvent ZlCallAtHand(const char* userId);
// With this key, or one that was asked for and has none yet; no key: one with this number. Over: there is none.
PELTA_EXPORT LineEvent ZlFindCall(const char* userId, const char* callKey, const char* number);
PELTA_EXPORT int ZlIsCalling(const char* userId);  // 1 from the first ring, or dialling, until the call is over
PELTA_EXPORT int ZlIsRung(const char* userId);     // 1: a call rings there that ZlAnswer would take
PELTA_EXPORT int ZlIsInCall(const char* userId);   // 1: a call is more than ringing there
PELTA_EXPORT int ZlIsHeld(const char* userId);     // 1: the line has a call on hold

// "1", "0", the number, "", "", "": calls go to the number. "0", "", "", "", "", "": they don't.
PELTA_EXPORT void ZlSetForward(const char* userId, const char* on, const char* when, const char* number, const char* from,
                               const char* to, const char* days);

// A third party: call it, put one's own line into a conference, invite the third party to it.
PELTA_EXPORT void ZlRedirectConference(const char* userId, const char* number);
PELTA_EXPORT void ZlInviteConference(const char* userId, const char* ownNumber, const char* number);

// The incoming-call pop-up. The main window hands over each 0901 and 0999 that it gets, for whichever line; the user's options
// decide whether, where and how long the call is shown. Its buttons ask the main window by WM_OPEN_FUNCTION.
PELTA_EXPORT void ShowAlertCalling(const TrReply& event);

// Sent to the main window when something happens to the call of one of the user's lines.
constexpr UINT WM_LINE_EVENT = 0xA550;  // lParam: a const LineEvent*, gone when the handler returns
struct LineEvent {
    enum class Phase { Dials, Rings, Talks, Held, Over } phase;
    CString userId{};
    CString callKey{};  // as in the server's events
    CString number{};   // of whom it began with
    bool cameIn = false;
    bool wasTaken = false;     // it is over here because somebody else has it now
    bool wasDeclined = false;  // the user has ended it while it rang
    CString customerKey{};     // as ZlClick2Call got it
    bool customerPopup = true;
};
constexpr UINT WM_EXCHANGE_CONNECT_FAILED = 0xA557;  // posted to it: the exchange refuses a line's password
