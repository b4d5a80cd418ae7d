#pragma once

#include "platform/text/CString.h"

// Files of the installation that this program belongs to.
CString SystemFile(const char* name);
CString ImageFile(const char* name);  // for the scale of this screen
