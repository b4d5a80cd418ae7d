#pragma once

#include "commondlg/counselling/RatedCall.h"
#include "platform/export.h"
#include "uibase/messagebox/messages.h"

class CESBaseDlgEx;

// The windows of the company's records: customers, calls, messages, memos. Each call opens one of its own.

extern "C" {

PELTA_EXPORT void DestroyFormbench();  // closes them all

// The card of a customer; without a key the card of a new one with this number. A user who wants one card only gets the first one
// again.
PELTA_EXPORT int ShowAddUser(CESBaseDlgEx* owner, const char* userId, CString customerKey, CString phone);

// Asks for the result of a call, or keeps its type without asking. A call that has just ended is asked for at the screen's edge,
// and saved after these minutes.
enum ResultPopupMode { ChosenCall = 0, EndedCall = 1, KeepWithoutAsking = 10, KeepMissedWithoutAsking = 20 };
PELTA_EXPORT int ShowResultPopup(int minutes, int mode, const RatedCall& call);

}  // extern "C"
