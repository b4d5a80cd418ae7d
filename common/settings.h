#pragma once

#include "platform/text/CString.h"

// System/UserInfo.dat of the installation.
CString GetUserInfoDat(const char* section, const char* key);                  // "FALSE" when missing
void SetUserInfoDat(const char* section, const char* key, const char* value);  // empty: removes the key

int WriteIniString(const char* section, const char* key, const char* value, const char* file);
