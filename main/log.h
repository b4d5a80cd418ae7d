#pragma once

#include "uibase/common/CLibWriteLog.h"

CLibWriteLog& MainLog();
