#pragma once

#include "common/CLibWriteLog.h"

CLibWriteLog& MainLog();
