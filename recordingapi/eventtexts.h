#pragma once

#include "recordingapi/packets.h"
#include "recordingapi/TapewiseApi.h"

#include <vector>

struct RecorderEvent {
    void (RecordingEvents::*event)(const CString& text);  // none: for the log alone
    CString text;
};

// What a packet of the server says.
std::vector<RecorderEvent> EventsOf(int type, const RecServerEventBody& body);
