#pragma once

#include "transactions/TrRow.h"

// A file, or a group of files, as the server's list has it.
struct UpdateFileRecord {
    explicit UpdateFileRecord(const TrRow& row);

    CString Section() const;  // of a version file
    CString Place() const;    // below the program folder
    CString PlaceOf(const CString& installedName) const;
    CString Value(const CString& installedName) const;  // in a version file
    bool IsArchive() const { return kind != "N"; }
    bool IsAlwaysNew() const { return version == "00000000000" || version == "99999999999"; }

    std::string bytes;
    CString kind, version, fileKey, folder, name;
};

// Whether a path from the server or an archive leads to a file below the folder that it is appended to.
bool StaysInside(const CString& path);
