#pragma once

#include "common/CLibWriteLog.h"

CLibWriteLog& RecordingLog();  // what was fetched and uploaded, and what wasn't
