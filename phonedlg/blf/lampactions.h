#pragma once

#include "store/records.h"

// What a click on a lamp does: it follows from what the user's own line does and what the clicked one does.

enum class LampDeed { Nothing, Answer, HangUp, Call, PickUp, HandOver };
struct LampAction {
    LampDeed deed = LampDeed::Nothing;
    CString number{};
};
LampAction ActionOnOwnLamp(const _ESBLFList& own);
LampAction ActionOnLamp(const _ESBLFList& own, const _ESBLFList& clicked);

const char* NameOf(LampDeed deed);
void Do(const LampAction& action, const CString& userId, const CString& callKey);  // callKey: of the call that the user's line has
