#pragma once

#include "platform/text/CString.h"

#include <string>
#include <string_view>

// The one place that knows how names in the system's texts, settings and replies stand on this disk.

// For open(), std::filesystem and their like. "\" separates as "/" does; "Bootbay.exe" is Bootbay, "Formbench.dll" is
// libFormbench.so; where no file has exactly this name, one that differs only in letter case is meant.
std::string DiskPath(std::string_view name);
// The way back. DiskPath leads to the same file again, also when its name has characters that the code page lacks.
CString PathText(std::string_view diskPath);

CString ProgramFile();                       // of the running program, with its path
CString ModuleFile(const void* codeInside);  // of the library or program that holds this function
CString FolderOf(const char* path);          // without the last "/"
CString FileNameOf(const char* path);        // behind the last "/"
