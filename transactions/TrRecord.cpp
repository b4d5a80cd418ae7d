#include "transactions/TrRecord.h"

#include "common/fields.h"
#include "platform/text/codepage.h"

#include <algorithm>
#include <cstring>

TrRecord::TrRecord(int code, int length) : TrWriter(m_record, sizeof m_record) {
    std::memset(m_record, ' ', sizeof m_record);
    Text(trheader::kind, "DATA").Number(trheader::zeros, 0).Number(trheader::code, code);
    Extend(std::max(length, trheader::size));
}

TrRecord::TrRecord(const TrRecord& other) : TrWriter(m_record, sizeof m_record) {
    *this = other;
}

TrRecord& TrRecord::operator=(const TrRecord& other) {
    std::memmove(m_record, other.m_record, sizeof m_record);
    m_length = other.m_length;
    m_complete = other.m_complete;
    return *this;
}

bool TrRecord::HasRoom(const RowBlock& rows) const {
    const int count = GetIntField(m_record + rows.count.offset, rows.count.width);
    if (rows.most > 0 && count >= rows.most) return false;
    return rows.first + (count + 1) * rows.rowLength + rows.behind <= trheader::longestRecord;
}

TrWriter TrRecord::AddRow(const RowBlock& rows) {
    const int count = GetIntField(m_record + rows.count.offset, rows.count.width);
    const int start = rows.first + count * rows.rowLength;
    if (!HasRoom(rows)) {
        m_complete = false;
        return {m_record, 0};
    }
    Extend(start + rows.rowLength + rows.behind);
    if (rows.plainCount)
        Text(rows.count, std::to_string(count + 1));
    else
        Number(rows.count, count + 1);
    return {m_record + start, rows.rowLength};
}

TrRecord& TrRecord::AddText(const CString& text, int most) {
    std::string_view fitting = WholeCharacters(text.Text(), static_cast<std::size_t>(most));
    const int start = m_length;
    const int size = static_cast<int>(fitting.size());
    if (!Extend(start + size + 1)) return *this;
    std::copy(fitting.begin(), fitting.end(), m_record + start);
    m_record[start + size] = '\0';
    return *this;
}

bool TrRecord::Extend(int length) {
    if (length > trheader::longestRecord) m_complete = false;
    if (length > trheader::longestRecord) return false;
    if (length <= m_length) return true;
    m_length = length;
    SetIntField(m_record + trheader::length.offset, length, trheader::length.width);
    SetIntField(m_record + trheader::bodyLength.offset, length - trheader::keepAliveLength, trheader::bodyLength.width);
    return true;
}
