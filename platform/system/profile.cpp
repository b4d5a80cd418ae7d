/*
 * Reads and changes settings files line by line, so that comments, blank lines and other entries
 * stay as they stand. Reading loads the file anew at each call and takes no lock. Writing checks
 * the names, waits for its turn, and only then loads the file, edits the lines in memory and
 * replaces the file if its text has changed. The turn must last until the new file is in place, or
 * two writers could start from the same text and one change would be lost.
 */
#include "platform/system/profile.h"

#include "platform/system/paths.h"
#include "platform/system/wholefile.h"

#include <fcntl.h>
#include <strings.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <string>
#include <string_view>
#include <vector>

namespace {

std::string_view Trimmed(std::string_view text) {
    // \r counts as a blank, so lines ending in \r\n compare like those ending in \n.
    const std::size_t first = text.find_first_not_of(" \t\r");
    if (first == std::string_view::npos) return {};
    return text.substr(first, text.find_last_not_of(" \t\r") - first + 1);
}

bool SameName(std::string_view a, std::string_view b) {
    return a.size() == b.size() && strncasecmp(a.data(), b.data(), a.size()) == 0;
}

// Refuses names that would read back as something else: a leading [ makes a section head, a
// leading ; a comment, and the end character would cut the name short.
bool CanBeName(std::string_view name, char end) {
    return !name.starts_with('[') && !name.starts_with(';') && name.find(end) == std::string_view::npos;
}

// A line end inside a value would begin a new line, and with it perhaps another entry or section.
std::string OnOneLine(const char* text) {
    std::string line(text);
    std::replace_if(
        line.begin(), line.end(), [](char c) { return c == '\r' || c == '\n'; }, ' ');
    return line;
}

// The lines of a settings file as they stand, each with its own end.
class ProfileText {
public:
    using Line = std::vector<std::string>::iterator;

    explicit ProfileText(const std::string& path) {
        std::ifstream file(path, std::ios::binary);
        const std::string text{std::istreambuf_iterator<char>(file), {}};
        for (std::size_t start = 0; start < text.size();) {
            // A last line without \n gives npos, and the min then stops at the last byte: "a=1\nb"
            // is split into "a=1\n" and "b".
            const std::size_t end = std::min(text.find('\n', start), text.size() - 1) + 1;
            m_lines.push_back(text.substr(start, end - start));
            start = end;
        }
        // The first line decides the line end for the lines that Set writes.
        if (!m_lines.empty() && m_lines[0].ends_with("\r\n")) m_lineEnd = "\r\n";
    }

    // FindKey and EndOf meet at the same iterator when the key or the whole section is missing.
    // The pointer holds only until the lines change.
    const std::string* Value(std::string_view section, std::string_view key) {
        const Line line = FindKey(section, key);
        return line == EndOf(FindSection(section)) ? nullptr : &*line;
    }

    void Set(const std::string& section, const std::string& key, const std::string& value) {
        Line head = FindSection(section);
        if (head == m_lines.end()) {
            // Otherwise a last line without an end would run together with the new head.
            EndLastLine();
            m_lines.push_back("[" + section + "]" + m_lineEnd);
            // push_back may have moved the lines, so the place of the head is taken anew.
            head = m_lines.end() - 1;
        }
        const Line end = EndOf(head), line = FindKey(section, key);
        // The line keeps everything up to its = as it was typed, blanks and letter case included;
        // the rest is replaced.
        if (line != end) {
            *line = line->substr(0, line->find('=') + 1) + value + m_lineEnd;
            return;
        }
        // Goes back over blank lines, so the new key joins the section's entries and the gap
        // before the next section stays. The head is never blank and stops the loop.
        Line place = end;
        while (Trimmed(WithoutEnd(place[-1])).empty()) --place;
        // This may lengthen the last line but adds none, so place stays valid.
        if (place == m_lines.end()) EndLastLine();
        m_lines.insert(place, key + "=" + value + m_lineEnd);
    }

    void Remove(std::string_view section, std::string_view key) {
        const Line line = FindKey(section, key);
        if (line != EndOf(FindSection(section))) m_lines.erase(line);
    }

    void RemoveSection(std::string_view section) {
        const Line head = FindSection(section);
        // For a missing section both ends are end(), and erasing that empty range does nothing.
        m_lines.erase(head, EndOf(head));
    }

    std::string Text() const {
        std::string text;
        for (const std::string& line : m_lines) text += line;
        return text;
    }

private:
    static std::string_view WithoutEnd(std::string_view line) { return line.substr(0, line.find('\n')); }

    static std::string_view SectionName(std::string_view line) {
        const std::string_view text = Trimmed(WithoutEnd(line));
        const std::size_t end = text.find(']');
        return text.starts_with('[') && end != std::string_view::npos ? Trimmed(text.substr(1, end - 1)) : std::string_view();
    }

    // A head without ] has no name to be found by, yet it still ends the section before it.
    static bool IsHead(std::string_view line) { return Trimmed(line).starts_with('['); }

    // Where a section stands twice, only the first is found.
    Line FindSection(std::string_view section) {
        return std::find_if(m_lines.begin(), m_lines.end(),
                            [&](const std::string& line) { return IsHead(line) && SameName(SectionName(line), Trimmed(section)); });
    }

    Line EndOf(Line head) { return head == m_lines.end() ? head : std::find_if(head + 1, m_lines.end(), IsHead); }

    Line FindKey(std::string_view section, std::string_view key) {
        const Line head = FindSection(section), end = EndOf(head);
        // Without a section there is no head + 1 to begin from.
        if (head == end) return end;
        // Lines without = and comments are passed over, and the first match wins.
        return std::find_if(head + 1, end, [&](std::string_view line) {
            const std::size_t equals = line.find('=');
            return equals != std::string_view::npos && !Trimmed(line).starts_with(';') &&
                   SameName(Trimmed(line.substr(0, equals)), Trimmed(key));
        });
    }

    void EndLastLine() {
        if (!m_lines.empty() && !m_lines.back().ends_with('\n')) m_lines.back() += m_lineEnd;
    }

    std::vector<std::string> m_lines;
    std::string m_lineEnd = "\n";
};

// Writers take turns by a lock on the file itself, which each of them replaces.
class WritersTurn {
public:
    explicit WritersTurn(const std::string& path) {
        for (;;) {
            // Creating the file gives a first writer something to lock. Only the user may read and
            // write a file made here.
            m_handle = open(path.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, S_IRUSR | S_IWUSR);
            if (m_handle < 0) return;
            while (flock(m_handle, LOCK_EX) != 0 && errno == EINTR) continue;
            struct stat opened {
            }, named{};
            // While this writer waited, another may have put a new file under the path, and the
            // lock would then be on a file without a name. Differing inode or device numbers show
            // this, and the loop tries the new one.
            if (fstat(m_handle, &opened) == 0 && stat(path.c_str(), &named) == 0 && opened.st_ino == named.st_ino &&
                opened.st_dev == named.st_dev) {
                // The permission bits are kept for the file that takes this one's place.
                m_mode = opened.st_mode & 0777;
                return;
            }
            close(m_handle);
        }
    }
    ~WritersTurn() {
        // Closing gives up the lock. O_CLOEXEC above keeps programs started meanwhile from holding
        // on to it.
        if (m_handle >= 0) close(m_handle);
    }
    // A copy would close the same handle a second time.
    WritersTurn(const WritersTurn&) = delete;
    WritersTurn& operator=(const WritersTurn&) = delete;

    bool HasCome() const { return m_handle >= 0; }
    mode_t Mode() const { return m_mode; }

private:
    int m_handle = -1;
    mode_t m_mode = 0;
};

}  // namespace

CString GetPrivateProfileString(const char* section, const char* key, const char* fallback, const char* file) {
    ProfileText profile(DiskPath(file));
    const std::string* line = profile.Value(section, key);
    if (!line) return fallback;
    // Without a \n the length comes out huge, and substr cuts it to what is there.
    std::string_view value = Trimmed(std::string_view(*line).substr(line->find('=') + 1, line->find('\n') - line->find('=') - 1));
    // Both marks must be of the same kind and two separate characters: 'a b' gives a b, while a
    // single " stays in the value.
    const bool isQuoted = value.size() >= 2 && value.front() == value.back() && (value.front() == '"' || value.front() == '\'');
    if (isQuoted) value = value.substr(1, value.size() - 2);
    return CString(value);
}

int GetPrivateProfileInt(const char* section, const char* key, int fallback, const char* file) {
    const CString text = GetPrivateProfileString(section, key, "", file);
    // The fallback stands only for a missing or empty value. "12px" gives 12, and text without
    // leading digits gives 0.
    return text.IsEmpty() ? fallback : static_cast<int>(std::strtol(text, nullptr, 10));
}

BOOL WritePrivateProfileString(const char* section, const char* key, const char* value, const char* file) {
    std::string path = DiskPath(file);
    std::error_code error;
    // Replacing the link's target instead of the link keeps the link in place.
    if (std::filesystem::is_symlink(path, error)) path = std::filesystem::canonical(path, error);
    const bool removes = !key || !value;
    // Going on would create the file, since the lock needs one.
    if (removes && !std::filesystem::exists(path, error)) return TRUE;
    if (!removes && !(CanBeName(section, ']') && CanBeName(key, '='))) return FALSE;

    const WritersTurn turn(path);
    if (!turn.HasCome()) return FALSE;
    ProfileText profile(path);
    const std::string before = profile.Text();
    // The key is tested first, so a call with neither key nor value removes the section.
    if (!key)
        profile.RemoveSection(section);
    else if (!value)
        profile.Remove(section, key);
    else
        profile.Set(OnOneLine(section), OnOneLine(key), OnOneLine(value));
    const std::string after = profile.Text();
    // A change that alters nothing succeeds without writing.
    return after == before || ReplaceFileInTurn(path, after, turn.Mode());
}
