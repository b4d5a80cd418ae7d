#pragma once

#include "platform/text/CString.h"

// Forwards the line's calls to a number, or to nobody. False: the line can't; the user has been told why.
bool ForwardCalls(const CString& userId, const CString& number);

// Switches the line's forwarding off and on again by the times that its user has set.
void FollowForwardingTimes(const CString& userId);
