#include "transactions/TrRow.h"

#include "common/fields.h"
#include "platform/text/codepage.h"

#include <algorithm>

// The server cuts long texts to the field's width, also within a character.
CString TrRow::Text(Field field) const {
    std::string_view text = Bytes(field);
    text = text.substr(0, text.find('\0'));
    text = text.substr(0, text.find_last_not_of(' ') + 1);
    if (!text.empty() && IsLeadByte(text.back()) && !SplitsCharacter(text, text.size() - 1)) text.remove_suffix(1);
    return CString(text);
}

int TrRow::Number(Field field) const {
    std::string_view digits = Bytes(field);
    return GetIntField(digits.data(), static_cast<int>(digits.size()));
}

std::int64_t TrRow::LongNumber(Field field) const {
    std::string_view digits = Bytes(field);
    const double number = GetDoubleField(digits.data(), static_cast<int>(digits.size()));
    const bool fits = number > -1e15 && number < 1e15;
    return fits ? static_cast<std::int64_t>(number) : 0;
}

CString TrRow::Moment(Field field) const {
    const CString text = Text(field);
    return text.Text().find_first_not_of('0') == std::string::npos ? CString() : text;
}

std::string_view TrRow::Bytes(Field field) const {
    const std::size_t offset = std::min(static_cast<std::size_t>(field.offset), m_bytes.size());
    return m_bytes.substr(offset, static_cast<std::size_t>(field.width));
}

std::vector<TrRow> TrRow::Rows(const RowBlock& rows) const {
    std::vector<TrRow> found;
    const int count = Number(rows.count);
    for (int row = 0; row < count; ++row) {
        const Field whole = Field{rows.first, rows.rowLength}.InGroup(row, rows.rowLength);
        if (Bytes(whole).empty()) break;
        found.emplace_back(Bytes(whole));
    }
    return found;
}

std::vector<CString> TrRow::Texts(int offset) const {
    std::vector<CString> texts;
    std::string_view rest = m_bytes.substr(std::min(static_cast<std::size_t>(offset), m_bytes.size()));
    while (!rest.empty()) {
        const std::size_t end = std::min(rest.find('\0'), rest.size());
        texts.push_back(CString(rest.substr(0, end)));
        rest.remove_prefix(std::min(end + 1, rest.size()));
    }
    return texts;
}
