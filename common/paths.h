#pragma once

#include "platform/system/paths.h"

// Files and folders. Unless said otherwise folders have no slash at their end.

CString GetModuleFilePath();      // of the library or program that this code is part of
CString GetModuleFolder();        // that module's
CString GetProgramFolder();       // the running program's, with its slash
std::string GetUserDataFolder();  // where the user's programs keep what is theirs, as the disk names it
// A folder for what Pelta writes: the installation's for whom that belongs to, and for others their own of that name.
CString GetFolderToWrite(const char* name, const CString& installation = FolderOf(ProgramFile()));
CString GetPathDir(const char* path);  // up to its last slash, which it keeps
int IsDirectory(const char* path);
int GetPathType(const char* path);  // 1 file, -1 folder, 0 neither
int CreateDirectoryTree(const char* path);
int CopyFileBlocks(const char* source, const char* destination, int deleteSource);  // 0: failed, and the source stays

CString GetTodayText();  // YYYYMMDD
