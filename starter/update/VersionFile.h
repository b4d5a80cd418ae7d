#pragma once

#include "starter/update/UpdateFileRecord.h"

#include <map>

// Which version of each file of a group is installed, as the group's file in the System folder tells.
class VersionFile {
public:
    explicit VersionFile(const CString& path);

    CString InstalledVersion(const UpdateFileRecord& file) const;  // empty: none
    CString InstalledName(const UpdateFileRecord& file) const;     // what its archive brought
    bool Write(const UpdateFileRecord& file, const CString& installedName);

private:
    TrRow Find(const UpdateFileRecord& file) const;

    CString m_path;
    std::map<std::pair<std::string, std::string>, std::string> m_records;  // by section and name
};
