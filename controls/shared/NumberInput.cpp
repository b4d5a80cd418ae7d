#include "controls/shared/NumberInput.h"

#include <algorithm>
#include <charconv>

namespace {

CString WithoutSign(const CString& text) {
    return text.Find('-') == 0 ? text.Mid(1) : text;
}

}  // namespace

int NumberInput::Limit() const {
    return IntegerWidth() + m_decimals + (m_decimals > 0 ? 1 : 0);
}

bool NumberInput::Accepts(const TypedText& field, char character) const {
    const int start = field.start;
    const CString rest = field.text.Left(start) + field.text.Mid(field.end);
    const int point = rest.Find('.'), first = HasSign(rest) ? 1 : 0;
    if (start < first) return false;
    if (character == '.') return m_decimals > 0 && point < 0;
    if (character == '-') return m_minus && start == 0;
    if (!IsDigit(character)) return false;
    if (m_decimals > 0 && start == first + 1 && rest[first] == '0' && point < 0) return false;
    if (point >= 0 && start > point) return rest.GetLength() - point - 1 < m_decimals;
    const CString integer = WithoutSign(point < 0 ? rest : rest.Left(point));
    return Format(integer).GetLength() < IntegerWidth();
}

bool NumberInput::IsNumber(const CString& text) const {
    if (text.Find('-') == 0 && !m_minus) return false;
    const CString number = WithoutSign(text);
    const int point = number.Find('.');
    const int integer = point < 0 ? number.GetLength() : point;
    const int decimals = point < 0 ? 0 : number.GetLength() - point - 1;
    if (integer > m_digits || decimals > m_decimals || integer + decimals == 0) return false;
    return std::count_if(number.Text().begin(), number.Text().end(), IsDigit) == integer + decimals;
}

CString NumberInput::Format(const CString& text) const {
    const int sign = text.GetLength() > 1 && text[0] == '-' ? 1 : 0;
    if (text.IsEmpty() || text[sign] == '0') return text;

    const int point = text.Find('.');
    CString integer = RemoveComma(point < 0 ? text : text.Left(point));
    if (m_grouping)
        for (int place = integer.GetLength() - 3; place > sign; place -= 3) integer.Insert(place, ",");
    return point < 0 || point + 1 == text.GetLength() ? integer : integer + text.Mid(point);
}

CString NumberInput::Print(long double value) const {
    char text[512];
    const auto printed = std::to_chars(text, text + sizeof text, value == 0 ? 0 : value, std::chars_format::fixed, m_decimals);
    return printed.ec == std::errc() ? Format(CString(text, static_cast<int>(printed.ptr - text))) : CString();
}

long double NumberInput::Value(const CString& text) {
    const CString number = RemoveComma(text).TrimLeft();
    long double value = 0;
    std::from_chars(number.GetString(), number.GetString() + number.GetLength(), value);
    return value;
}

CString NumberInput::RemoveComma(const CString& text) {
    CString plain = text;
    plain.Remove(',');
    return plain;
}

int NumberInput::CountCommas(const CString& text, int length) {
    const std::string& all = text.Text();
    return static_cast<int>(std::count(all.begin(), all.begin() + std::clamp(length, 0, text.GetLength()), ','));
}

void NumberInput::Replace(TypedText& field, int start, int end, const CString& text) const {
    const CString before = field.text.Left(start) + text;
    field.text = Format(before + field.text.Mid(end));

    int caret = 0;
    for (int kept = before.GetLength() - CountCommas(before, before.GetLength()); kept > 0 && caret < field.text.GetLength();
         ++caret)
        if (field.text[caret] != ',') --kept;
    field.MoveCaret(caret);
}

bool NumberInput::Type(TypedText& field, char character) const {
    if (!Accepts(field, character)) return false;
    const CString typed(character, 1);
    if (IsDigit(character)) {
        Replace(field, field.start, field.end, typed);
        return true;
    }
    field.text = field.text.Left(field.start) + typed + field.text.Mid(field.end);
    field.MoveCaret(field.start + 1);
    return true;
}

bool NumberInput::Backspace(TypedText& field) const {
    if (!field.HasSelection() && field.start == 0) return false;
    Replace(field, field.HasSelection() ? field.start : field.start - 1, field.end, "");
    return true;
}

bool NumberInput::Delete(TypedText& field) const {
    if (field.start >= field.text.GetLength()) return false;
    if (field.HasSelection()) {
        Replace(field, field.start, field.end, "");
        return true;
    }
    const bool separator = field.text[field.start] == ',' || field.text[field.start] == '.';
    const int first = field.start + (separator ? 1 : 0);
    const int caret = field.start;
    field.text.Delete(first);
    Replace(field, caret, caret, "");
    return true;
}

bool NumberInput::Paste(TypedText& field, const CString& pasted) const {
    CString number = RemoveComma(pasted);
    number.Trim();
    if (!IsNumber(RemoveComma(field.text.Left(field.start)) + number + RemoveComma(field.text.Mid(field.end)))) return false;
    Replace(field, field.start, field.end, number);
    return true;
}
