#pragma once

#include "passkeep/rules.h"

// Lets Passkeep ask the user for the present password and a new one. Empty: it stays as it is.
PasswordChange AskForNewPassword(int line, const CString& userId);
