#pragma once

#include "platform/text/CString.h"

#include <map>

// Finds files by their names in any letter case. A folder is read only when it has changed, so that asking for a file that isn't
// there costs next to nothing.
class FolderListings {
public:
    CString Find(const CString& path);  // as the file is called on disk; empty: there is none

private:
    struct Listing {
        long long changed = 0;
        bool isSettled = false;
        std::map<CString, CString> files;  // by their names in small letters
    };

    std::map<std::string, Listing> m_folders;
};
