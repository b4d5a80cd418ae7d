#pragma once

#include "main/functions/Function.h"

// What takes more than a call to open: for a caller, or with the data of another window that asks.

template <auto Open>
void OpenForCaller(CESMainDlg& main, LPARAM caller) {
    Open(main, *reinterpret_cast<const Caller*>(caller));
}

void Call(CESMainDlg& main, const Caller& caller);

// On whichever of the user's lines it is: for those who don't use the pop-up's buttons.
void Answer(CESMainDlg& main, const Caller& caller);
void HangUp(CESMainDlg& main, const Caller& caller);
bool IsRung();
bool IsCalling();

void CallBack(CESMainDlg& main, LPARAM request);
void AnswerReservedCall(CESMainDlg& main, LPARAM request);
void ShowCallsWith(CESMainDlg& main, const Caller& caller);

void OpenCustomerCard(CESMainDlg& main, const Caller& caller);

void WriteMessage(CESMainDlg& main, const Caller& caller);
void WriteMessageTo(CESMainDlg& main, LPARAM recipient);
void AnswerMessage(CESMainDlg& main, LPARAM row);

void ResetPlaces(CESMainDlg& main, const Caller& caller);  // of windows that can't be found any more
