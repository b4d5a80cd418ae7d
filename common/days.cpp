#include "common/days.h"

#include <algorithm>
#include <cmath>
#include <ctime>

namespace {

constexpr int firstYear = 1900;
constexpr int hour = 9;  // no clock is put forward or back around then
constexpr const char* weekdays[] = {"일", "월", "화", "수", "목", "금", "토"};

SYSTEMTIME DayOf(std::tm time) {
    std::mktime(&time);
    return {.wYear = static_cast<WORD>(time.tm_year + 1900),
            .wMonth = static_cast<WORD>(time.tm_mon + 1),
            .wDayOfWeek = static_cast<WORD>(time.tm_wday),
            .wDay = static_cast<WORD>(time.tm_mday)};
}

std::tm TimeOf(int year, int month, int day) {
    std::tm time{};
    time.tm_year = year - 1900;
    time.tm_mon = month - 1;
    time.tm_mday = day;
    time.tm_hour = hour;
    time.tm_isdst = -1;
    return time;
}

}  // namespace

std::optional<SYSTEMTIME> ReadDay(const CString& text) {
    const std::string& digits = text.Text();
    if (digits.size() != 8 || !std::all_of(digits.begin(), digits.end(), [](char c) { return c >= '0' && c <= '9'; })) return {};
    const int year = std::stoi(digits.substr(0, 4)), month = std::stoi(digits.substr(4, 2)), day = std::stoi(digits.substr(6));
    if (year < firstYear) return {};
    const SYSTEMTIME read = DayOf(TimeOf(year, month, day));
    if (read.wMonth != month || read.wDay != day) return {};  // such as 31 February
    return read;
}

CString WriteDay(const SYSTEMTIME& day) {
    return CString::Formatted("%04d%02d%02d", day.wYear, day.wMonth, day.wDay);
}

CString WriteMoment(const SYSTEMTIME& time) {
    return WriteDay(time) + CString::Formatted("%02d%02d%02d", time.wHour, time.wMinute, time.wSecond);
}

bool IsThisMonth(const CString& day) {
    return day.Left(6) == WriteDay(GetLocalTime()).Left(6);
}

CString WriteDayInWords(const SYSTEMTIME& day) {
    return CString::Formatted("%04d.%02d.%02d (%s)", day.wYear, day.wMonth, day.wDay, weekdays[day.wDayOfWeek]);
}

SYSTEMTIME StepDay(const SYSTEMTIME& day, int days) {
    return DayOf(TimeOf(day.wYear, day.wMonth, day.wDay + days));
}

int DaysBetween(const SYSTEMTIME& from, const SYSTEMTIME& to) {
    constexpr double secondsOfDay = 86400;
    std::tm start = TimeOf(from.wYear, from.wMonth, from.wDay), end = TimeOf(to.wYear, to.wMonth, to.wDay);
    return static_cast<int>(std::lround(std::difftime(std::mktime(&end), std::mktime(&start)) / secondsOfDay));
}

SYSTEMTIME StepMonth(const SYSTEMTIME& day, int months) {
    const SYSTEMTIME last = LastOfMonth(day, months);
    return last.wDay <= day.wDay ? last : DayOf(TimeOf(last.wYear, last.wMonth, day.wDay));
}

SYSTEMTIME FirstOfMonth(const SYSTEMTIME& day, int months) {
    return DayOf(TimeOf(day.wYear, day.wMonth + months, 1));
}

SYSTEMTIME LastOfMonth(const SYSTEMTIME& day, int months) {
    return DayOf(TimeOf(day.wYear, day.wMonth + months + 1, 0));
}
