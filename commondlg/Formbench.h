#pragma once

#include "commondlg/counselling/RatedCall.h"
#include "platform/export.h"
#include "uibase/messagebox/messages.h"

class CESBaseDlgEx;

// The windows of the company's records: customers, calls, messages, memos. Each call opens one of its own.

extern "C" {

// The card of a customer; without a key the card of a new one with this number. A user who wants one card only gets the first one
// again. With an owner somebody has asked for it; a card that a call opens leaves the keyboard where the user types.
PELTA_EXPORT int ShowAddUser(CESBaseDlgEx* owner, const char* userId, CString customerKey, CString phone);
PELTA_EXPORT void ShowCardBehind(const char* userId, CString customerKey, CString phone);      // the window in use
PELTA_EXPORT void ShowCardOfAnswered(const char* userId, CString customerKey, CString phone);  // in front of other cards
PELTA_EXPORT void CheckLineOfCards();  // something has happened to the call of one of the user's lines

// Asks for the result of a call, or keeps its type without asking. A call that has just ended is asked for at the screen's edge,
// and saved after these minutes.
enum ResultPopupMode { ChosenCall = 0, EndedCall = 1, KeepWithoutAsking = 10, KeepMissedWithoutAsking = 20 };
PELTA_EXPORT int ShowResultPopup(int minutes, int mode, const RatedCall& call);

// The calls of the whole company, searched at once: 0 all, 1 by customer, 2 number, 3 extensions, 4 user. A user who wants one
// such window only gets the first one again.
PELTA_EXPORT void ShowCallRecordAllDlg(const char* userId, int searchField, const char* searchText);
PELTA_EXPORT int ShowCallMemoList();
PELTA_EXPORT void ShowCallBackListDlg();  // who asked to be called back
PELTA_EXPORT int ShowAlarmListDlg();      // the reserved calls

PELTA_EXPORT void ShowCounselListDlg();               // what was talked about with customers
PELTA_EXPORT void ShowCoundselKindDlg(CWnd* parent);  // the codes by which that is sorted; returns when it is closed

// The lists of messages, with one of them in front: 0 sent, 1 reserved, 2 received.
PELTA_EXPORT int ShowLetterListDlg(int tab);
PELTA_EXPORT int ShowLetterRefListDlg();  // the numbers that refuse messages

PELTA_EXPORT void ShowAddedServiceDlg(CString askedBy);  // what companies have bought; for the operator's own company
PELTA_EXPORT int ShowLoadExcelDlg();                     // takes over a spreadsheet of customers

// The text of a reserved message. The window to notify gets WM_OPEN_FUNCTION when it has been saved.
PELTA_EXPORT void ShowLetterEdit(CString messageKey, CString text, CString customerKey, CString number, CString title,
                                 CWnd* notifyWindow, CString subject);

// Has a page of the company's recording server play a recording; 0: no page could be opened.
PELTA_EXPORT int ShowCallRecordPhone(CString recordPath);

// At the program's end: the customers' cards first, then the lists of calls, then all others.
PELTA_EXPORT void DestroyFormbench();
PELTA_EXPORT CString GetDefaultBrowser();  // the program that shows web pages; empty: there is none

}  // extern "C"
