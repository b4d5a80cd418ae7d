#pragma once

#include "common/paths.h"

// A file of the installation's System folder: UserInfo.dat holds what the user has chosen, AppCfg.ini where the servers are. Where
// the installation isn't the user's, it is a copy of their own.
CString SettingsFile(const char* name, const CString& installation = FolderOf(ProgramFile()));

// Of UserInfo.dat.
CString GetUserInfoDat(const char* section, const char* key);                  // "FALSE" when missing
void SetUserInfoDat(const char* section, const char* key, const char* value);  // empty: removes the key

int WriteIniString(const char* section, const char* key, const char* value, const char* file);
