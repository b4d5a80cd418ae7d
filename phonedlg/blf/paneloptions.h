#pragma once

#include "transactions/TrRequest.h"

// The options that the panel shares with the server, as the store has them now.
TrRequest PanelOptionsReport(HWND replyTo);
void KeepPanelOptions(const TrReply& reply);
