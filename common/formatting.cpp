#include "common/formatting.h"

#include "common/fields.h"
#include "platform/system/dialogs.h"
#include "platform/text/codepage.h"

#include <algorithm>
#include <cstring>

namespace {

bool HasPrefix(const CString& text, std::initializer_list<const char*> prefixes) {
    return std::any_of(prefixes.begin(), prefixes.end(), [&](const char* prefix) { return text.Text().starts_with(prefix); });
}

bool IsPhoneNumber(const CString& number) {
    return (number.GetLength() == 10 || number.GetLength() == 11) && IsDigitString(number);
}

void MaskRange(CString& text, int first, int behind) {
    for (int index = first; index < behind; ++index) text.SetAt(index, '*');
}

// Everything from an index up to the last four characters.
void MaskMiddle(CString& text, int first) {
    MaskRange(text, first, text.GetLength() - 4);
}

void MaskOtherNumber(CString& number) {
    const int length = number.GetLength();
    if (length == 12)
        MaskRange(number, 4, 8);
    else if (length >= 9)
        MaskMiddle(number, HasPrefix(number, {"02"}) ? 2 : 4);
    else if (length >= 5)
        MaskRange(number, length - 4, length);
}

// The first syllable and the last; a name is never cut within a character.
void MaskName(CString& name) {
    const std::string& text = name.Text();
    if (text.size() < 3) return;
    CString masked(WholeCharacters(text, 2));
    masked += text.size() == 3 ? "*" : "**";
    if (text.size() >= 6) masked += text.substr(SplitsCharacter(text, 4) ? 5 : 4).c_str();
    name = masked;
}

template <class Value>
Value FromMemory(const char* source) {
    Value value;
    std::memcpy(&value, source, sizeof value);
    return value;
}

CString WithThousands(CString number) {
    FormatNumberText(number, FALSE);
    return number;
}

CString DecimalWithThousands(double value, int decimals) {
    const CString text = DecimalText(value, decimals);
    return std::atof(text) == 0 ? text : WithThousands(text);
}

bool IsNoDay(const CString& text) {
    return text.Text().find_first_not_of("0 ") == std::string::npos;
}

// Separators without anything between them would only puzzle the reader of a list.
bool IsBlank(CString text) {
    return text.Trim().IsEmpty();
}

CString WithInserted(CString text, const char* separator, int first, int second) {
    if (IsBlank(text)) return {};
    text.Insert(second, separator);
    text.Insert(first, separator);
    return text;
}

CString WithDashes(CString number) {
    const int length = number.GetLength();
    if (length < 7) return number;
    if (length == 12) return WithInserted(number, "-", 4, 8);
    number.Insert(length - 4, "-");
    if (length >= 9) number.Insert(HasPrefix(number, {"02"}) ? 2 : 3, "-");
    return number;
}

CString DateAndTime(const CString& digits) {
    if (IsNoDay(digits.Left(8))) return {};
    CString text = digits.Left(4) + "-" + digits.Mid(4, 2) + "-" + digits.Mid(6, 2) + " " + digits.Mid(8, 2) + ":" +
                   digits.Mid(10, 2) + ":" + digits.Mid(12, 2);
    return text.Trim();
}

CString AbsoluteNumber(CString number) {
    number.Remove('+');
    number.Remove('-');
    return WithThousands(number);
}

CString PhoneNumber(CString field) {
    FormatPhoneNumber(field.Trim());
    return field;
}

}  // namespace

CString FormatThousands(const char* value, int longest) {
    std::string_view digits = value;
    const bool negative = digits.starts_with('-');
    if (negative) digits.remove_prefix(1);

    const std::size_t point = std::min(digits.find('.'), digits.size());
    std::string whole(digits.substr(0, point));
    const std::string_view fraction = digits.substr(point);
    const auto plain = [](std::string_view part) { return part.find_first_not_of("0123456789") == std::string_view::npos; };
    if (digits.empty() || !plain(whole) || !plain(fraction.substr(fraction.empty() ? 0 : 1))) return {};

    whole.erase(0, std::min(whole.find_first_not_of('0'), whole.size()));
    if (whole.empty()) whole = "0";
    for (int comma = static_cast<int>(whole.size()) - 3; comma > 0; comma -= 3) whole.insert(static_cast<std::size_t>(comma), ",");
    if (fraction.size() > 1) whole += fraction;
    if (negative && whole.find_first_of("123456789") != std::string::npos) whole.insert(0, "-");
    return static_cast<int>(whole.size()) > longest ? CString() : CString(whole);
}

void FormatNumberText(CString& text, int blankZero) {
    if (std::atof(text) != 0)
        text = FormatThousands(text, 19);
    else
        text = blankZero ? "" : "0";
}

int RemoveCommas(CString& text) {
    return text.Remove(',');
}

int IsDigitString(const char* text) {
    return *text && std::strspn(text, "0123456789") == std::strlen(text);
}

int HasMobilePrefix(const char* number) {
    return HasPrefix(number, {"010", "011", "016", "017", "018", "019"});
}

int IsMobileNumber(const char* text) {
    return HasMobilePrefix(text) && IsPhoneNumber(text);
}

int IsMobileOr070Number(const char* text) {
    return IsMobileNumber(text) || (HasPrefix(text, {"070"}) && IsPhoneNumber(text));
}

CString PlainNumber(CString number) {
    number.Remove('-');
    number.Remove(' ');
    return number;
}

CString SearchedText(CString typed) {
    const CString number = PlainNumber(typed);
    return IsDigitString(number) ? number : typed.Trim();
}

void FormatPhoneNumber(CString& number) {
    CString digits = number;
    digits.Remove('-');
    if (IsDigitString(digits)) number = WithDashes(digits);
}

void MaskPhoneNumber(CString& number, int level) {
    if (number.Remove('-') > 0) {
        MaskPhoneNumber(number, level);
        number = WithDashes(number);
        return;
    }
    if (number.FindOneOf("0123456789") < 0) return;  // a caller who hides his
    const bool everyNumber = level == 2 || level == 5;
    if (IsMobileNumber(number)) {
        if (everyNumber || level == 1 || level == 4) MaskMiddle(number, 3);
    } else if (everyNumber) {
        if (IsMobileOr070Number(number))
            MaskMiddle(number, 3);
        else
            MaskOtherNumber(number);
    }
}

void MaskNameOrNumber(CString& text, int level) {
    if (level < 3 || level > 5) return;
    text.Remove('-');
    if (IsMobileOr070Number(text))
        MaskMiddle(text, 3);
    else if (IsDigitString(text))
        MaskOtherNumber(text);
    else
        MaskName(text);
}

void SplitString(const CString& text, const char* delimiter, std::vector<CString>& pieces) {
    pieces.clear();
    int start = 0;
    while (start < text.GetLength()) {
        const int end = text.Find(delimiter, start);
        if (end < 0) {
            pieces.push_back(text.Mid(start));
            return;
        }
        pieces.push_back(text.Mid(start, end - start).Trim());
        start = end + 1;
    }
}

int FormatFieldValue(CString& text, const char* source, int width, int type, const char* suffix) {
    const auto field = [source](int length) { return CString(source, static_cast<int>(strnlen(source, std::max(length, 0)))); };
    CString shown;
    if (type >= MemoryInt && type <= MemoryInt + 5) {
        constexpr int divisors[] = {1, 10, 100, 1000, 10'000, 100'000};
        shown = WithThousands(DecimalText(static_cast<double>(FromMemory<int>(source)) / divisors[type - MemoryInt], 0));
    } else if (type >= MemoryFloat && type <= MemoryFloat + 6) {
        shown = DecimalWithThousands(FromMemory<float>(source), type - MemoryFloat);
    } else if (type >= MemoryDouble && type <= MemoryDouble + 6) {
        shown = DecimalWithThousands(FromMemory<double>(source), type - MemoryDouble);
    } else {
        switch (type) {
            case FieldTrimmed: shown = field(width).Trim(); break;
            case FieldText: shown = field(width); break;
            case FieldNumber:
            case FieldNumberToo: shown = WithThousands(field(width).Trim()); break;
            case FieldDate: shown = IsNoDay(field(8)) ? CString() : WithInserted(field(8), "/", 4, 6); break;
            case FieldTime: shown = WithInserted(field(6).TrimRight(), ":", 2, 4); break;
            case FieldBusinessNumber: shown = WithInserted(field(11), "-", 3, 5).TrimRight(); break;
            case FieldWholeDouble: shown = DecimalText(GetDoubleField(source, width), 0); break;
            case FieldAbsolute: shown = AbsoluteNumber(field(width).Trim()); break;
            case FieldPhoneNumber: shown = PhoneNumber(field(width)); break;
            case FieldDateTime: shown = DateAndTime(field(14)); break;
            default: AfxMessageBox("형변환 Error"); return 0;
        }
    }
    text = shown + suffix;
    return 1;
}

CString FormattedField(const CString& text, int type) {
    CString formatted;
    FormatFieldValue(formatted, text, text.GetLength(), type, "");
    return formatted;
}
