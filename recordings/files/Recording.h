#pragma once

#include "common/StopSignal.h"
#include "platform/text/CString.h"

#include <vector>

// A recorded call on this machine, as its file's name tells it.
struct Recording {
    CString path{}, name{};
    CString extension{}, number{};
    CString direction{};  // "I" or "O", where the name tells it
    CString moment{};     // yyyymmddhhmmss
    int milliseconds = 0;
};

// Who has recorded it: the telecom's site, or the program that runs the desk phone.
enum class RecordedBy { Site, DeskPhone };

Recording NamedRecording(const CString& name, RecordedBy recorder);
Recording ReadRecording(const CString& path, RecordedBy recorder);

// All of a period, yyyymmdd to yyyymmdd, in the folders of its days. Reads the head of each file.
std::vector<Recording> RecordingsOf(const CString& folder, const CString& from, const CString& to, RecordedBy recorder,
                                    const StopSignal& stop);

// Where a user's recordings are, a folder for each day. Of a user without a place for them the usual one is chosen.
CString RecordingFolder(const CString& userId);
CString DayFolder(const CString& folder, const CString& day);
void CreatePrivateFolder(const CString& folder);  // with those above it: their files' names hold customers' numbers

// Where a recording of this name belongs; empty: no recording has such a name.
CString FileOfRecording(const CString& userId, const CString& name);
bool SaveRecording(const CString& file, const std::string& content);
bool IsWholeRecording(const CString& file);
bool IsWholeSound(const std::string& content);  // of such a file
