#pragma once

#include "platform/export.h"
#include "platform/text/CString.h"

#include <functional>

// The recordings of calls: heard here, fetched from the telecom's site, and brought to a dealer's server.

// Of the dealer who keeps the main user's recordings; empty: there is none.
PELTA_EXPORT CString DealersServer();

// Plays the one that the server knows by this name, in the list of its day; false: it isn't on this machine.
PELTA_EXPORT bool PlayKeptRecording(const CString& recording);

// A call that is over. Its moments are yyyymmddhhmmss.
struct AnsweredCall {
    CString number, answered, ended;
};
// What the site calls its recording, as soon as it says so; empty: it has none.
PELTA_EXPORT void NameRecording(const CString& userId, const AnsweredCall& call, std::function<void(const CString& path)> told);

extern "C" {

// The recordings of the user's lines; each call opens a window. Those of _Gyr are made by the program that runs the desk phone.
PELTA_EXPORT int ViewRecordFile();
PELTA_EXPORT int ViewRecordFile_Gyr();

// Each returns at once.
PELTA_EXPORT int GeRecordFile(const char* userId);  // fetches the user's recordings from the site
// Sends the report of a call, with the recording that the site has of it. ids: "user|number|when it was answered"; packet:
// tr1000.
PELTA_EXPORT int GeRecordFileName(const char* ids, const char* packet, int length);
PELTA_EXPORT int SendFTPRecord(const char* userId);  // tries again what the dealer's server hasn't got

PELTA_EXPORT void DestroyTapedeck();  // reports that still wait go out as they are

}  // extern "C"
