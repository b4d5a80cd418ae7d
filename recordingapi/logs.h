#pragma once

#include "common/CLibWriteLog.h"

#include <string_view>

// Off until TapWsLib.ini gives them a level. No password ever stands in them.
struct RecorderLogs {
    CLibWriteLog control;  // what was asked and told
    CLibWriteLog link;
    CLibWriteLog packets;

    RecorderLogs();
    void KeepOut(const char* secret);
};
RecorderLogs& Logs();

void LogPacket(std::string_view packet, const CString& server);
