/*
 * Gives out the installation's folders and files as texts; each getter writes into its first
 * argument. The two setters change what later calls build on, while paths already written stay as
 * they are.
 */
#pragma once

#include "platform/export.h"

// Enough for the references below; a caller that passes a CString includes its header itself.
class CString;

// Folders and files of the installation; nothing here looks at the disk.
PELTA_EXPORT void ESPATHSetExecPath(const char* folder);
// An empty text puts the user's files directly into the User folder.
PELTA_EXPORT void ESPATHSetUserPath(const char* subFolder);
PELTA_EXPORT void ESPATHGetExecPath(CString& path);
PELTA_EXPORT void ESPATHGetSystemPath(CString& path);
PELTA_EXPORT void ESPATHGetImagePath(CString& path);
PELTA_EXPORT void ESPATHGetUserPath(CString& path);
PELTA_EXPORT void ESPATHGetCodePath(CString& path);
PELTA_EXPORT void ESPATHGetDataPath(CString& path);
PELTA_EXPORT void ESPATHGetScreenPath(CString& path);
PELTA_EXPORT void ESPATHGetDownloadPath(CString& path);
PELTA_EXPORT void ESPATHGetMakeSystemFilePath(CString& path, const char* name);
PELTA_EXPORT void ESPATHGetMakeImageFilePath(CString& path, const char* name);
PELTA_EXPORT void ESPATHGetMakeUserFilePath(CString& path, const char* name);
PELTA_EXPORT void ESPATHGetMakeCodeFilePath(CString& path, const char* name);
PELTA_EXPORT void ESPATHGetThemeImagePath(CString& path, short theme);
PELTA_EXPORT void ESPATHGetMakeThemeFile(CString& name, int theme, const char* file);  // within the image folder
PELTA_EXPORT void ESPATHGetMakeScreenFilePath(CString& path, const char* code, int length);
