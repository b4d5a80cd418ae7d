#pragma once

#include "platform/text/CString.h"

#include <deque>
#include <filesystem>
#include <map>
#include <string>
#include <vector>

// A line of a table: its values by the names of their columns.
class Entry {
public:
    // What the file says: a moment counted from now, "D-3 091500" or "M+25", stands for YYYYMMDDhhmmss and stays so in the
    // file until somebody changes the line. Minutes don't lead back into yesterday.
    struct Value {
        CString written, meant;
    };

    CString Text(const std::string& column) const;             // empty when it has none
    void Set(const std::string& column, const CString& text);  // from now on the line's moments are fixed, too
    void Read(const std::string& column, const CString& written);
    const std::map<std::string, Value>& Values() const { return m_values; }

private:
    std::map<std::string, Value> m_values;
};

struct Table {
    std::vector<std::string> notes;  // the lines under its name that are for the reader
    std::vector<std::string> columns;
    std::deque<Entry> entries;  // stay where they are while others are added
    int lastKey = 0;            // the highest that was ever saved: none is used again

    // Leading zeros make no difference: records fill numbers up with them.
    Entry* Find(const std::string& column, const CString& text);
    Entry& FindOrAdd(const std::string& column, const CString& text);
    void Remove(const std::string& column, const CString& text);
    int NextNumber(const std::string& column) const;
};

// All that the operator knows of its customers, in one file that people can read and change: tables whose columns '|' parts.
class Company {
public:
    explicit Company(std::filesystem::path file);

    Table& operator[](const std::string& name);
    std::map<std::string, Table>& Tables() { return m_tables; }
    void Save();
    const std::filesystem::path& File() const { return m_file; }

private:
    void ReadLine(const std::string& line);
    void KeepLastKeys();

    std::filesystem::path m_file;
    std::vector<std::string> m_names;  // as they follow in the file
    std::map<std::string, Table> m_tables;
    std::string m_read = "company";  // the table whose lines are being read
    std::vector<std::string> m_readColumns;
};

bool SameText(const CString& one, const CString& other);  // but for leading zeros
