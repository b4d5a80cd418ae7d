/*
 * Reads a version file into a map from section and name to the raw record and answers lookups from
 * it. Write changes the file but not the map, so an object keeps telling what was installed when
 * it was constructed.
 */
#include "starter/update/VersionFile.h"

#include "platform/system/paths.h"
#include "platform/system/profile.h"
#include "transactions/update.h"

#include <fstream>

namespace {

// The file keeps a name as it was first written.
std::pair<std::string, std::string> KeyOf(CString section, CString name) {
    // The parameters are copies because MakeLower changes them; lower case lets lookups ignore how
    // a name is spelled.
    return {section.MakeLower().Text(), name.MakeLower().Text()};
}

}  // namespace

VersionFile::VersionFile(const CString& path) : m_path(path) {
    std::ifstream file(DiskPath(path.Text()), std::ios::binary);
    std::string section;
    for (std::string line; std::getline(file, line);) {
        if (line.empty() || line[0] == '#' || line[0] == '/') continue;
        // For "[CLIENT]" the bracket is at 7, and the six characters from 1 on are the section.
        const std::size_t end = line[0] == '[' ? line.find(']') : line.find('=');
        if (end == std::string::npos) continue;
        if (line[0] == '[')
            section = CString(line.substr(1, end - 1)).Trim().Text();
        else
            m_records[KeyOf(section, CString(line.substr(0, end)).Trim())] = line.substr(end + 1);
    }
}

TrRow VersionFile::Find(const UpdateFileRecord& file) const {
    const auto record = m_records.find(KeyOf(file.Section(), file.name));
    // A record whose "##" stands elsewhere counts as absent; its version then reads as empty and
    // the file is fetched again.
    if (record == m_records.end() || record->second.find("##") != updatefile::length) return TrRow({});
    return TrRow(record->second);
}

CString VersionFile::InstalledVersion(const UpdateFileRecord& file) const {
    return Find(file).Text(updatefile::version);
}

CString VersionFile::InstalledName(const UpdateFileRecord& file) const {
    return Find(file).Text(updatefile::name);
}

bool VersionFile::Write(const UpdateFileRecord& file, const CString& installedName) {
    return WritePrivateProfileString(file.Section(), file.name, file.Value(installedName), m_path);
}
