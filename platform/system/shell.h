#pragma once

#include "platform/text/CString.h"
#include "platform/types.h"

// In the program that the user has chosen for it. FALSE when the address or file is no such thing, or nothing here can open it.
BOOL OpenWebPage(const char* address);     // http and https; a bare "www..." is taken as http
BOOL OpenFile(const char* path);           // a file or a folder
CString ProgramFor(const char* mimeType);  // that program's file; empty: there is none
