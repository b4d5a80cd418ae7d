#pragma once

#include "uibase/dialog/CESBaseDlgEx.h"
#include "uibase/messagebox/messages.h"

// Asks before a window closes with what its user hasn't saved. A save that is under way ends first, and then the window is asked
// again.
bool MayLoseTyped(CESBaseDlgEx& window);

// Asks before what somebody else has written meanwhile gives way to what this user has.
bool MayReplaceOthers(const CWnd& window, const CString& theirs);
// The same for a text that stood there before both, and gives way only if each has made something else of it.
bool MayReplaceOthers(const CWnd& window, const CString& before, const CString& typed, const CString& theirs);
