#include "recordings/log.h"

CLibWriteLog& RecordingLog() {
    static struct Log : CLibWriteLog {
        Log() { InitLog("PeltaRecordings"); }
    } log;
    return log;
}
