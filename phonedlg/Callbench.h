#pragma once

#include "common/FixedText.h"
#include "platform/export.h"
#include "platform/text/CString.h"
#include "store/records.h"

class CWnd;
struct _ESAutoLetterInfo;
struct _ESBLFAutoLetterInfo;
class TrReply;
struct MessageResendRow;
struct _ESWebLinkInfo;

// The windows of the phone: calls, busy lamps, messages. With several lines the user first chooses the one that a window works for;
// 0: none chosen.

// Whose number is dialled: a call to one of the two numbers is kept as a call to this customer.
struct CallDialInfo {
    FixedText<11> customerKey, firstNumber, secondNumber;
};
static_assert(sizeof(CallDialInfo) == 33);

extern "C" {

PELTA_EXPORT int DestroyVOVarez();  // closes them all

// Calls somebody back who asked for it. request: his row of tr3020, copied. The list hears by WM_OPEN_FUNCTION what became of it.
PELTA_EXPORT int ShowCallbackDlg(CWnd* list, const char* request);

// Places a call; there is one such window, which gets the new number. customerPopup: the customer's card may open with the call.
PELTA_EXPORT int ShowCallDlg(const char* number, const CallDialInfo* customer, int customerPopup);
PELTA_EXPORT int ChangePhoneCallNunber(const char* number, const CallDialInfo* customer, int customerPopup);

PELTA_EXPORT int ShowThreeDlg();   // brings a third party into a call
PELTA_EXPORT int ShowSwitchDlg();  // forwards calls to another number

// What went wrong with the user's lines: so far only that the exchange refuses their password (WM_EXCHANGE_CONNECT_FAILED).
PELTA_EXPORT void ShowMainMessageBox(unsigned problem);

// Writes a message; each call opens a window. Without a number it is for nobody yet.
PELTA_EXPORT int ShowMsgDlg(const char* name, const char* number, const char* customerKey);
// Writes a message again, or answers one: as a conversation (0), or (1) in a window that
// writes to many: one in which nothing is prepared, else a new one.
PELTA_EXPORT int ShowMsgResendDlg(const MessageResendRow* message, int windowKind);
PELTA_EXPORT int GetMsgPoint();  // the open windows for messages ask anew how many points are left. 0: there is none

// Sends messages to one person, with what was written before.
PELTA_EXPORT int ShowMsgChatDlg(const char* name, const char* number, const char* customerKey);
PELTA_EXPORT void SendMsgChatAutoTr(const char* event);  // 0903: a message came in

// The conversation with a number; each call opens a window. Without a number it is with nobody yet.
PELTA_EXPORT int ShowPhoneChatMsg(const char* name, const char* number, const char* customerKey);
PELTA_EXPORT int CheckMsgChat(const char* event);  // a message came in (0903): the open conversations show it

PELTA_EXPORT int ShowMsgPopupDlg(const char* event);  // its pop-up, which leaves the keyboard where the user types

// Sends the message that the user has settled for callers, or shows it first where the user wants that. callDate: yyyymmdd.
PELTA_EXPORT void CheckAutoLetter(const char* event);  // 0901 or 0999: if this call gets one
PELTA_EXPORT int ShowAutoMsgDlg(const char* userId, const _ESAutoLetterInfo* settled, const char* callDate);
PELTA_EXPORT int ShowBLFAutoMsgDlg(const char* userId, const _ESBLFAutoLetterInfo* settled, const char* callDate,
                                   const char* customerKey, const char* text);
PELTA_EXPORT int ShowAutoLetterOption();  // the settings for the message after a call

// Switches the forwarding of every line off and on again by the times that its user has set; to be called each minute.
PELTA_EXPORT void FollowForwardingTimes();

// Reserved calls
PELTA_EXPORT int ShowAlarmDlg(const char* customerName, const char* phone, const char* memo);  // reserves one
PELTA_EXPORT int ShowAlarmExeDlg(const char* reservedCall);                                    // that is due, as tr0902 tells it

// The page that the operator shows the other party of a call. 0: something was against it.
PELTA_EXPORT int ShowAutoPavletDlg(const char* callEvent);  // tr0901
PELTA_EXPORT int ShowAutoPavletDlg_Gyr(const char* event);  // of a desk phone: "R|INBOUND|01012345678"
PELTA_EXPORT int ShowAutoPavletOption();                    // its settings

// The web address that the company wants to be told of calls.
PELTA_EXPORT int SendWebLink(const _ESWebLinkInfo& settings, const char* callEvent);   // tr0901
PELTA_EXPORT int SendWebLink_VRK(const _ESWebLinkInfo& settings, const char* upload);  // "loginid=...|telno=...|recfilename=..."
PELTA_EXPORT int ShowWebLinkOption();                                                  // its settings

// Which lines the busy lamps of a user show
PELTA_EXPORT int ShowBLFPermitDlg(const char* userId);
PELTA_EXPORT void ShowBLFSetup();            // the settings of the busy-lamp panel
PELTA_EXPORT int ShowBLFSharingCompanies();  // that share lines with the user's

PELTA_EXPORT void ShowDownSetup();  // where recordings are kept, and how often they are fetched

}  // extern "C"

// The busy-lamp panel, in the style that the main user has chosen.
constexpr int lampPanelWidth = 160;                    // at least, as a window, in pixels at 100 percent
PELTA_EXPORT void ShowBLFMain(bool isShown);           // hidden, it still sees whether the user is at the desk
PELTA_EXPORT void RefreshBLFMain();                    // asks for all that it shows, and leaves it where it is
PELTA_EXPORT void ShowBLFPositionInit(bool reset);     // forgets the user's place for it; reset: and docks it to the main window
PELTA_EXPORT void MoveBLFDlg();                        // the main window has moved
PELTA_EXPORT void CheckBLFList(const TrReply& event);  // 0901, 0998 or 0999 of a line that the user may watch
