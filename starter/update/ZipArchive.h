#pragma once

#include "platform/text/CString.h"

#include <memory>

struct zip;

// A zip archive of one file. Anything that isn't right about it makes it refuse.
class ZipArchive {
public:
    explicit ZipArchive(const std::string& diskPath);

    // The first entry that isn't a folder, with its path in the archive; empty: there is none.
    const CString& GetFirstEntryName() const { return m_name; }
    bool ExtractFirstEntry(const std::string& diskPath) const;  // into a new file; its size and checksum must be right

private:
    struct Close {
        void operator()(zip* archive) const;
    };
    std::unique_ptr<zip, Close> m_archive;
    std::uint64_t m_entry = 0;
    CString m_name;
};
