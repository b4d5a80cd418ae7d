/*
 * Reads tables from a text file, keeps them in memory for finding and changing entries, and writes
 * them all back. The constructor turns each line from UTF-8 into CP949 and gives it to ReadLine,
 * which remembers the current table and its columns from line to line. Each value is kept both as
 * written and as meant, so that a moment counted from now survives a save. Save first settles the
 * last keys and new columns, and then writes the tables in the order in which they were first
 * named.
 */
#include "outside/operator/Company.h"

#include "outside/operator/forms.h"
#include "platform/text/codepage.h"

#include <algorithm>
#include <cstdio>
#include <ctime>
#include <fstream>
#include <utility>

namespace {

// Texts keep their line ends and separators as "\n", "\|" and "\\".
std::string Escaped(const std::string& text) {
    // Characters of several bytes are copied whole, so that only a separator or backslash of a
    // single byte gets a backslash in front.
    std::string escaped;
    for (std::size_t i = 0; i < text.size(); ++i) {
        const auto length = static_cast<std::size_t>(CharacterLength(text, i));
        if (text[i] == '\n') {
            escaped += "\\n";
            continue;
        }
        if (length == 1 && (text[i] == '|' || text[i] == '\\')) escaped += '\\';
        escaped.append(text, i, length);
        i += length - 1;
    }
    return escaped;
}

// A backslash takes the next character as it is, except that "\n" becomes a line end. So "a\|b |
// c" gives the two cells "a|b" and "c". A lone backslash at the end of the line stands for itself.
std::vector<CString> Cells(const std::string& line) {
    std::vector<CString> cells(1);
    for (std::size_t i = 0; i < line.size(); ++i) {
        const bool escaped = line[i] == '\\' && i + 1 < line.size();
        if (escaped) ++i;
        if (line[i] == '|' && !escaped) {
            cells.emplace_back();
        } else if (escaped && line[i] == 'n') {
            cells.back() += '\n';
        } else {
            const auto length = static_cast<std::size_t>(CharacterLength(line, i));
            cells.back() += CString(line.substr(i, length));
            i += length - 1;
        }
    }
    // This takes off the padding that Row adds, and with it any blanks at the ends of a value.
    for (CString& cell : cells) cell.TrimLeft(' ').TrimRight(' ');
    return cells;
}

// Each width must be at least the size of its cell, or the unsigned difference below would wrap
// around. The last cell gets no padding.
std::string Row(const std::vector<std::string>& cells, const std::vector<std::size_t>& widths) {
    std::string row;
    for (std::size_t i = 0; i < cells.size(); ++i) {
        if (i > 0) row += " | ";
        row += cells[i];
        // Two bytes are as wide as two letters, so this also aligns Korean text.
        if (i + 1 < cells.size()) row.append(widths[i] - cells[i].size(), ' ');
    }
    return row + "\n";
}

// Answers may fill columns that the file did not have yet.
void NameNewColumns(Table& table) {
    // TableText writes only the columns that the table names, so a value in any other column would
    // be lost. Columns with nothing but empty values stay out.
    for (const Entry& entry : table.entries) {
        for (const auto& [column, value] : entry.Values()) {
            if (!value.written.IsEmpty() && std::ranges::find(table.columns, column) == table.columns.end())
                table.columns.push_back(column);
        }
    }
}

// The names of the columns are the first row and so count for the widths, too.
std::string TableText(const Table& table) {
    std::vector<std::vector<std::string>> rows{table.columns};
    for (const Entry& entry : table.entries) {
        std::vector<std::string>& row = rows.emplace_back();
        for (const std::string& column : table.columns) {
            const auto value = entry.Values().find(column);
            row.push_back(value == entry.Values().end() ? "" : Escaped(value->second.written.Text()));
        }
    }
    std::vector<std::size_t> widths(table.columns.size());
    for (const auto& row : rows) {
        for (std::size_t i = 0; i < row.size(); ++i) widths[i] = std::max(widths[i], row[i].size());
    }
    std::string text;
    for (const auto& row : rows) text += Row(row, widths);
    return text;
}

// Shortly after midnight "so many minutes ago" would be yesterday: then these moments move closer together, and stay in order.
int SecondsAgo(int minutes, const std::tm& now) {
    // Up to half of the time since midnight the wish is granted; beyond it the result nears
    // midnight without passing it. At 01:00 today is 3600 and half is 1800: 20 minutes give 1200
    // seconds, 60 give 3600 - 1800 * 1800 / 3600 = 2700, and 120 give 3150. Zero minutes always
    // take the first way, so nothing is divided by zero.
    const int wanted = minutes * 60, today = (now.tm_hour * 60 + now.tm_min) * 60 + now.tm_sec, half = today / 2;
    return wanted <= half ? wanted : today - static_cast<int>(std::int64_t{half} * half / wanted);
}

CString Moment(const CString& written) {
    int steps = 0, dayEnd = 0, minuteEnd = 0;
    char sign[2] = "", time[7] = "";
    // %n is stored only if everything before it matched, and its count must then be the length of
    // the whole text: 10 for "D-3 091500", 4 for "M+25". Any other text is returned unchanged,
    // also "D-3" without a time.
    std::sscanf(written, "D%1[+-]%d %6[0-9]%n", sign, &steps, time, &dayEnd);
    if (dayEnd == 0) std::sscanf(written, "M%1[+-]%d%n", sign, &steps, &minuteEnd);
    if (written.IsEmpty() || std::max(dayEnd, minuteEnd) != written.GetLength()) return written;
    const std::time_t now = std::time(nullptr);
    std::tm local{};
    localtime_r(&now, &local);
    if (minuteEnd)
        local.tm_sec += *sign == '-' ? -SecondsAgo(steps, local) : steps * 60;
    else
        local.tm_mday += *sign == '-' ? -steps : steps;
    // Days or seconds may be out of their range by now; mktime carries them over, so that a day
    // before the first of a month falls into the month before.
    std::mktime(&local);
    char moment[16];
    std::strftime(moment, sizeof moment, dayEnd ? "%Y%m%d" : "%Y%m%d%H%M%S", &local);
    return CString(moment) + time;
}

}  // namespace

// "007" is the same as "7", and a text of zeros alone is the same as an empty one.
bool SameText(const CString& one, const CString& other) {
    return CString(one).TrimLeft('0') == CString(other).TrimLeft('0');
}

CString Entry::Text(const std::string& column) const {
    const auto found = m_values.find(column);
    return found == m_values.end() ? CString() : found->second.meant;
}

// The loop goes over all values, not just the new one: "M+25" elsewhere in the entry is saved from
// now on as the time it stood for when it was read.
void Entry::Set(const std::string& column, const CString& text) {
    m_values[column].meant = InForm(column, text);
    for (auto& [name, value] : m_values) value.written = value.meant;
}

void Entry::Read(const std::string& column, const CString& written) {
    m_values[column] = {written, InForm(column, Moment(written))};
}

// The first match counts. The pointer must not be used after Remove, which may move or destroy
// entries.
Entry* Table::Find(const std::string& column, const CString& text) {
    const auto found = std::ranges::find_if(entries, [&](const Entry& entry) { return SameText(entry.Text(column), text); });
    return found == entries.end() ? nullptr : &*found;
}

Entry& Table::FindOrAdd(const std::string& column, const CString& text) {
    if (Entry* found = Find(column, text)) return *found;
    Entry& added = entries.emplace_back();
    added.Set(column, text);
    return added;
}

void Table::Remove(const std::string& column, const CString& text) {
    std::erase_if(entries, [&](const Entry& entry) { return SameText(entry.Text(column), text); });
}

// For "key" the count starts at lastKey: if that is 9 and the highest key left is 7, the next is
// 10. Other columns go by the present entries alone.
int Table::NextNumber(const std::string& column) const {
    int highest = column == "key" ? lastKey : 0;
    for (const Entry& entry : entries) highest = std::max(highest, std::atoi(entry.Text(column)));
    return highest + 1;
}

Company::Company(std::filesystem::path file) : m_file(std::move(file)) {
    std::ifstream stream(m_file);
    for (std::string line; std::getline(stream, line);) ReadLine(Cp949FromUtf8(line));
    // This waits until all lines are read, since "last-keys" may stand before the tables it names.
    // Tables that are added meanwhile don't move the one being walked, as std::map keeps its
    // elements in place.
    for (const Entry& entry : (*this)["last-keys"].entries)
        (*this)[entry.Text("table").Text()].lastKey = std::atoi(entry.Text("last"));
}

// Merely asking for an unknown name adds a table. m_names keeps the order of the file, which the
// sorted map doesn't.
Table& Company::operator[](const std::string& name) {
    if (!m_tables.contains(name)) m_names.push_back(name);
    return m_tables[name];
}

// "[name]" begins a table, or goes on with it; its next line names the columns. Lines with '#'
// are for the reader and stay with the table they follow.
void Company::ReadLine(const std::string& line) {
    if (line.empty()) return;
    if (line.front() == '[') {
        m_read = line.substr(1, line.find(']') - 1);
        m_readColumns.clear();
        return;
    }
    Table& table = (*this)[m_read];
    if (line.front() == '#') {
        table.notes.push_back(line);
        return;
    }
    const std::vector<CString> cells = Cells(line);
    // A table that is taken up again names its columns anew, perhaps in another order; they hold
    // for the lines that follow, while the table keeps its first ones.
    if (m_readColumns.empty()) {
        for (const CString& cell : cells) m_readColumns.push_back(cell.Text());
        if (table.columns.empty()) table.columns = m_readColumns;
        return;
    }
    Entry& entry = table.entries.emplace_back();
    for (std::size_t i = 0; i < std::min(cells.size(), m_readColumns.size()); ++i) entry.Read(m_readColumns[i], cells[i]);
}

// Of tables whose last entries are gone
void Company::KeepLastKeys() {
    for (auto& [name, table] : m_tables) {
        // With lastKey at 0, NextNumber sees only the present entries. If 9 was the highest before
        // and 7 is now, 9 is noted in "last-keys"; otherwise the entries themselves show the
        // highest key.
        const int before = std::exchange(table.lastKey, 0), last = table.NextNumber("key") - 1;
        table.lastKey = std::max(before, last);
        if (before > last) (*this)["last-keys"].FindOrAdd("table", name).Set("last", std::to_string(before));
    }
}

void Company::Save() {
    KeepLastKeys();
    std::string text;
    for (const std::string& name : m_names) {
        Table& table = m_tables[name];
        NameNewColumns(table);
        // These were only asked for and never got a value.
        if (table.columns.empty()) continue;
        text += (text.empty() ? "[" : "\n[") + name + "]\n";
        for (const std::string& note : table.notes) text += note + "\n";
        text += TableText(table);
    }
    // The new text replaces the old file only after it was written and closed without an error;
    // until then the old one stays whole.
    const std::filesystem::path written = m_file.string() + ".new";
    std::ofstream stream(written);
    stream << Utf8FromCp949(text);
    stream.close();
    if (stream) std::filesystem::rename(written, m_file);
}
