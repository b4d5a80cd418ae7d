#pragma once

#include "platform/text/CString.h"

CString ServerPath(const CString& recording);                        // of a recording on the dealer's server
void TellOfUpload(const CString& userId, const CString& recording);  // to the operator's server and the main window
