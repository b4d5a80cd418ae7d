#pragma once

#include "platform/text/CString.h"

// Lets Passkeep ask the user for a new password. Empty: it stays as it is.
CString AskForNewPassword(int line, const CString& userId);
