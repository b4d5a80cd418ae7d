#pragma once

#include "transactions/TrReply.h"

// Puts the common options of the busy-lamp panel into the store, as a tr3039 reply has them.
void KeepCommonLampOptions(const TrReply& reply);
