#include "main/log.h"

CLibWriteLog& MainLog() {
    static CLibWriteLog log;
    return log;
}
