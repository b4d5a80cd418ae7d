#pragma once

#include "transactions/layout.h"
#include "transactions/TrRow.h"
#include "transactions/TrWriter.h"

// A whole record being written. Its length follows what is put into it.
class TrRecord : public TrWriter {
public:
    TrRecord(int code, int length);
    TrRecord(const TrRecord& other);
    TrRecord& operator=(const TrRecord& other);

    bool HasRoom(const RowBlock& rows) const;  // for one more row
    TrWriter AddRow(const RowBlock& rows);
    // Behind all that stands there: a text of at most so many bytes and the zero that ends it.
    TrRecord& AddText(const CString& text, int most);

    char* Record() { return m_record; }
    int Length() const { return m_length; }
    TrRow Row() const { return TrRow({m_record, static_cast<std::size_t>(m_length)}); }  // what has been written
    bool IsComplete() const { return m_complete; }                                       // nothing was left out for want of room

private:
    bool Extend(int length);

    char m_record[trheader::longestRecord];
    int m_length = 0;
    bool m_complete = true;
};
