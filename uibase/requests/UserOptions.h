#pragma once

#include "store/Ledgerbase.h"

class TrRow;

// Put a user's options into the store: those that came with the login, and the records of tr2007 and tr3036.
void KeepOptions(const _ESUserInfo& user);
void KeepBasicOptions(const CString& userId, const TrRow& record);
void KeepRecordingOptions(const CString& userId, const TrRow& record);

// Whether the display stays awake while the program runs; chosen for this computer.
bool IsDisplayKeptAwake();
void FollowDisplayOption();
void KeepDisplayOption(bool staysAwake);
