#pragma once

#include "store/records.h"
#include "transactions/CallEvent.h"

// A call as the page for the other party depends on it.
struct PushedCall {
    CallEvent::Phase phase;
    bool isOutgoing = false, isMissed = false;
    CString line;  // the user's, by its user id
    CString number, key;
    CString begun;  // YYYYMMDDhhmmss
    bool isOfDeskPhone = false;

    static PushedCall From(const CallEvent& event);
    static PushedCall FromDeskPhone(const CString& event);  // "R|INBOUND|01012345678"
};

bool IsMomentToPush(const _ESAutoPavletInfo& settings, const PushedCall& call);
CString WhyNotPushed(const _ESAutoPavletInfo& settings, const PushedCall& call);  // empty: nothing is against it
CString PushLogText(const _ESAutoPavletInfo& settings, const CString& result);    // what becomes of it, and by which settings
CString PushAddress(const _ESAutoPavletInfo& settings, const PushedCall& call);
