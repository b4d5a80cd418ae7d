/*
 * Turns a row of the server's list into a record and derives from it the file's place below the
 * program folder and its section and value in a version file.
 */
#include "starter/update/UpdateFileRecord.h"

#include "platform/text/codepage.h"
#include "transactions/TrWriter.h"
#include "transactions/update.h"

#include <algorithm>
#include <filesystem>

UpdateFileRecord::UpdateFileRecord(const TrRow& row)
    : bytes(row.Bytes({0, updatefile::length})),
      kind(row.Text(updatefile::kind)),
      version(row.Text(updatefile::version)),
      fileKey(row.Text(updatefile::fileKey)),
      folder(row.Text(updatefile::folder)),
      name(row.Text(updatefile::name)) {
    // At full length, Value can write the name into its field, and the closing "##" lands at
    // updatefile::length, where VersionFile::Find expects it.
    bytes.resize(updatefile::length, ' ');
    // A folder of "." becomes empty, which stands for the program folder itself and the section
    // CLIENT.
    folder.Remove('.');
    folder.TrimRight();
}

CString UpdateFileRecord::Section() const {
    return folder.IsEmpty() ? CString("CLIENT") : folder;
}

CString UpdateFileRecord::Place() const {
    return PlaceOf(name);
}

CString UpdateFileRecord::PlaceOf(const CString& installedName) const {
    return folder.IsEmpty() ? installedName : folder + "/" + installedName;
}

CString UpdateFileRecord::Value(const CString& installedName) const {
    std::string value = bytes;
    TrWriter(value.data(), updatefile::length).Text(updatefile::name, installedName);
    return value + "##";
}

bool StaysInside(const CString& path) {
    std::string text = Utf8FromCp949(path.Text());
    if (std::ranges::any_of(text, [](unsigned char c) { return c < ' '; })) return false;
    // Done before the split into parts, so that "a\..\b" is refused for its "..".
    std::ranges::replace(text, '\\', '/');
    if (text.empty() || text.front() == '/' || text.back() == '/' || text.find(':') != std::string::npos) return false;
    return std::ranges::none_of(std::filesystem::path(text), [](const auto& part) { return part == ".." || part == "."; });
}
