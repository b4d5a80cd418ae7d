/*
 * Turns a cell's number into text, as a plain number, a day, a time or both. Which of them comes
 * from a NumberLook, which UsualLook derives from a known format's number and LookFrom from the
 * letters of a pattern.
 */
#include "documents/numbertext.h"

#include "common/days.h"

#include <algorithm>
#include <cmath>

namespace {

CString PlainText(double number) {
    constexpr double longest = 1e30;
    // Without this, 1,234,567,890,123,456 would lose its last digit and gain an exponent.
    const bool isWhole = std::abs(number) < longest && number == std::trunc(number);
    return CString::Formatted(isWhole ? "%.0f" : "%.15g", number);
}

}  // namespace

NumberLook UsualLook(int format) {
    const auto isFrom = [format](int first, int last) { return format >= first && format <= last; };
    return {.hasDay = isFrom(14, 17) || format == 22, .hasTime = isFrom(18, 22) || isFrom(45, 47)};
}

NumberLook LookFrom(std::string_view pattern) {
    std::string signs;
    bool isQuoted = false;
    for (const char sign : pattern) {
        if (sign == '"') isQuoted = !isQuoted;
        if (!isQuoted) signs += sign;
    }
    // A single letter may belong to a colour.
    const auto hasSomeOf = [signs = CString(signs).MakeLower()](std::string_view letters) {
        // Counts different letters: "yyyy-mm-dd" has three of ymd but just the m of hms, so it is
        // a day without a time. "[Red]" has just the d and is neither.
        return std::ranges::count_if(letters, [&](char letter) { return signs.Find(letter) >= 0; }) > 1;
    };
    return {.hasDay = hasSomeOf("ymd"), .hasTime = hasSomeOf("hms")};
}

CString NumberText(double number, NumberLook look, bool since1904) {
    constexpr double end = 2'958'466;  // the year 10000
    // Written as a negation so that NaN, too, ends up as plain text.
    if ((!look.hasDay && !look.hasTime) || !(number >= 0 && number < end)) return PlainText(number);
    constexpr int dayLength = 86'400;
    // Rounding comes before the split, so 0.999999 becomes 86,400 seconds: the next day at
    // 00:00:00, not 24:00:00.
    const long long moment = std::llround(number * dayLength);
    // Counted from the day in 1899, 61 comes to 1 March 1900, as in Excel.
    const SYSTEMTIME first =
        since1904 ? SYSTEMTIME{.wYear = 1904, .wMonth = 1, .wDay = 1} : SYSTEMTIME{.wYear = 1899, .wMonth = 12, .wDay = 30};
    const SYSTEMTIME day = StepDay(first, static_cast<int>(moment / dayLength));
    const int seconds = static_cast<int>(moment % dayLength);
    const CString dayText = CString::Formatted("%04d-%02d-%02d", day.wYear, day.wMonth, day.wDay);
    const CString time = CString::Formatted("%02d:%02d:%02d", seconds / 3600, seconds / 60 % 60, seconds % 60);
    if (!look.hasTime) return dayText;
    return look.hasDay ? dayText + " " + time : time;
}
