#pragma once

#include "uibase/dialog/CDropselMng.h"

// The numbers that a user may send messages from, in a window's list.
void ListSenderNumbers(CDropselMng& list, const CString& userId, const CString& preferred);
void ChooseSender(CDropselMng& list, const CString& number);  // also one that is no longer among them
CString ChosenSender(const CDropselMng& list);                // without dashes; empty: there is none
