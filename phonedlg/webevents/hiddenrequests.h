#pragma once

#include "web/requests.h"

// Sends a request that the user doesn't see, while he works on. The log says what became of it, under this name.
void SendHidden(const char* name, WebRequest request);

class CLibWriteLog;
CLibWriteLog& PhoneLog();
