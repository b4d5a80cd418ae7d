#pragma once

#include "store/records.h"
#include "transactions/TrReply.h"

#include <optional>

// The message that goes out by itself after an own call, as the user has set it. None: this event of the call asks for none.
// The settings keep what the call was at its event before; all its events have to come here.
std::optional<_ESAutoLetterInfo> MessageDueFor(const TrReply& event);
