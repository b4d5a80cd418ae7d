/*
 * Translates between names in code page 949 and UTF-8 paths on the disk. DiskPath decodes a name
 * and tries it as it is, then under its Linux file name, then part by part in any letter case.
 * PathText goes the other way and spells out bytes that the code page can't carry, which Decoded
 * reads back. The other functions find the running program or a module, and split paths at either
 * slash.
 */
#include "platform/system/paths.h"

#include "platform/text/codepage.h"

#include <dlfcn.h>
#include <strings.h>

#include <algorithm>
#include <charconv>
#include <filesystem>

namespace {

namespace fs = std::filesystem;

// Stands before two hexadecimal digits: a byte of a disk name that the code page can't tell.
constexpr char byteMark = '\x1A';

std::string Decoded(std::string_view name) {
    std::string result;
    while (!name.empty()) {
        // Without a further mark, all the rest is plain code page text.
        const std::size_t mark = std::min(name.find(byteMark), name.size());
        result += Utf8FromCp949(name.substr(0, mark));
        name.remove_prefix(mark);
        // A mark needs two digits behind it; one that is cut off ends the decoding.
        if (name.size() < 3) break;
        int byte = 0;
        std::from_chars(name.data() + 1, name.data() + 3, byte, 16);
        // A zero byte would end the path early in C calls, so 00 adds nothing, and neither do
        // digits that can't be read.
        if (byte) result += static_cast<char>(byte);
        name.remove_prefix(3);
    }
    return result;
}

bool EndsWith(const std::string& name, const char* ending) {
    const std::size_t length = std::char_traits<char>::length(ending);
    // The name must be longer than the ending, so a file called just ".exe" keeps its name.
    return name.size() > length && strcasecmp(name.c_str() + name.size() - length, ending) == 0;
}

std::string LinuxName(const std::string& name) {
    // Both endings have four characters. The min keeps the length of a shorter name from wrapping
    // below zero.
    const std::string stem = name.substr(0, name.size() - std::min<std::size_t>(name.size(), 4));
    if (EndsWith(name, ".exe")) return stem;
    if (EndsWith(name, ".dll")) return "lib" + stem + ".so";
    return name;
}

// The exact name goes before one in other letter case. Without a match the name comes back as
// given, so a file still to be made gets a usable path.
fs::path InAnyLetterCase(const fs::path& folder, const fs::path& name) {
    std::error_code error;
    if (fs::exists(folder / name, error)) return folder / name;
    for (const fs::directory_entry& entry : fs::directory_iterator(folder.empty() ? "." : folder, error))
        if (strcasecmp(entry.path().filename().c_str(), name.c_str()) == 0) return folder / entry.path().filename();
    return folder / name;
}

}  // namespace

std::string DiskPath(std::string_view name) {
    std::string text = Decoded(name);
    std::replace(text.begin(), text.end(), '\\', '/');
    std::error_code error;
    if (text.empty() || fs::exists(text, error)) return text;

    fs::path path(text);
    path.replace_filename(LinuxName(path.filename()));
    if (fs::exists(path, error)) return path;
    fs::path found;
    // Each part is looked for in the folder found so far, so /Data/A.TXT can lead to /data/a.txt.
    // The root is taken over as it is.
    for (const fs::path& part : path) found = found.empty() && part.is_absolute() ? part : InAnyLetterCase(found, part);
    return found;
}

CString PathText(std::string_view diskPath) {
    std::string text;
    while (!diskPath.empty()) {
        std::size_t length = 1;
        while (length < diskPath.size() && (diskPath[length] & 0xC0) == 0x80) ++length;
        // Bytes of the form 10xxxxxx continue a UTF-8 character, so this is one whole character.
        const std::string_view character = diskPath.substr(0, length);
        diskPath.remove_prefix(length);
        const std::string known = Cp949FromUtf8(character);
        // Only a character that survives the way there and back stays as text. The mark itself is
        // spelled out too, or Decoded would take it for the start of an escape.
        if (character[0] != byteMark && Utf8FromCp949(known) == character) {
            text += known;
            continue;
        }
        // A byte C3 becomes the mark followed by c3.
        for (const char byte : character) text += CString::Formatted("%c%02x", byteMark, static_cast<unsigned char>(byte)).Text();
    }
    return text;
}

CString ProgramFile() {
    std::error_code error;
    return PathText(fs::read_symlink("/proc/self/exe", error).native());
}

CString ModuleFile(const void* codeInside) {
    Dl_info module{};
    // An address that belongs to no known module counts as the program's own.
    if (!dladdr(codeInside, &module) || !module.dli_fname || !*module.dli_fname) return ProgramFile();
    std::error_code error;
    const fs::path file = fs::canonical(module.dli_fname, error);
    return error ? ProgramFile() : PathText(file.native());
}

CString FolderOf(const char* path) {
    const std::string_view text(path ? path : "");
    const std::size_t end = text.find_last_of("/\\");
    return CString(text.substr(0, end == std::string_view::npos ? 0 : end));
}

CString FileNameOf(const char* path) {
    const std::string_view text(path ? path : "");
    // Without a slash, npos + 1 wraps to 0 and the whole text is the name.
    return CString(text.substr(text.find_last_of("/\\") + 1));
}
