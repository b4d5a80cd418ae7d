#pragma once

#include "phonedlg/webevents/PushDecision.h"
#include "store/records.h"

// Has the operator show the other party a page, as the user's settings want it. False: something is against it.
bool PushWebPage(const PushedCall& call);
void SendWebPage(const _ESAutoPavletInfo& settings, const CString& address);
