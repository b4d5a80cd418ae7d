#pragma once

#include "uibase/dialog/CDropselMng.h"

// The numbers that a user may send messages from, in a window's list.
void ListSenderNumbers(CDropselMng& list, const CString& userId, const CString& preferred);
CString ChosenSender(const CDropselMng& list);  // without dashes; empty: there is none
