#pragma once

#include "platform/text/CString.h"

#include <cstdint>
#include <optional>

// A zip archive of one file. Anything that isn't right about it makes it refuse.
class ZipArchive {
public:
    explicit ZipArchive(const std::string& diskPath);

    // The first entry that isn't a folder, with its path in the archive; empty: there is none.
    CString GetFirstEntryName() const { return m_entry ? m_entry->name : CString(); }
    bool ExtractFirstEntry(const std::string& diskPath) const;  // into a new file; its size and checksum must be right

private:
    struct Entry {
        CString name;
        std::uint32_t method, checksum, packedSize, size, header;
    };
    std::optional<Entry> FindFirstEntry() const;

    std::string m_path;
    std::optional<Entry> m_entry;
};
