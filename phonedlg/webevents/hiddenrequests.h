#pragma once

#include "web/requests.h"

#include <functional>

// Sends a request that the user doesn't see, while he works on.
void SendHidden(WebRequest request, std::function<void(const WebReply& reply)> listener);

class CLibWriteLog;
CLibWriteLog& PhoneLog();
