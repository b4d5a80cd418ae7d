#pragma once

#include "platform/text/CString.h"

// Recordings of calls, by the names that the server has for them. False: it isn't there, or nothing here can play it.

bool PlayRecording(const CString& file);        // where the user's recordings are kept
bool PlayMobileRecording(const CString& path);  // on the company's server for mobile phones and talks face to face
