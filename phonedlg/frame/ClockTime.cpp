#include "phonedlg/frame/ClockTime.h"

#include "common/days.h"

#include <cstdlib>

ClockTime::ClockTime(std::time_t moment) {
    std::tm local{};
    localtime_r(&moment, &local);
    day.wYear = static_cast<WORD>(local.tm_year + 1900);
    day.wMonth = static_cast<WORD>(local.tm_mon + 1);
    day.wDay = static_cast<WORD>(local.tm_mday);
    SetHour(local.tm_hour);
    minute = local.tm_min;
}

ClockTime ClockTime::Read(const CString& text) {
    ClockTime read(0);
    read.day = ReadDay(text.Left(8)).value_or(SYSTEMTIME());
    read.SetHour(std::atoi(text.Mid(8, 2)));
    read.minute = std::atoi(text.Mid(10, 2));
    return read;
}

void ClockTime::SetHour(int ofDay) {
    isAfternoon = ofDay >= 12;
    hour = ofDay % 12 ? ofDay % 12 : 12;
}

void ClockTime::StepHour(int hours) {
    constexpr int hoursOfDay = 24;
    SetHour((HourOfDay() + hours + hoursOfDay) % hoursOfDay);
}

std::time_t ClockTime::Moment() const {
    std::tm local{};
    local.tm_year = day.wYear - 1900;
    local.tm_mon = day.wMonth - 1;
    local.tm_mday = day.wDay;
    local.tm_hour = HourOfDay();
    local.tm_min = minute;
    local.tm_isdst = -1;
    return std::mktime(&local);
}

CString ClockTime::Words() const {
    return CString::Formatted("%04d년 %02d월 %02d일 %s %02d시 %02d분", day.wYear, day.wMonth, day.wDay,
                              isAfternoon ? "오후" : "오전", hour, minute);
}

CString ClockTime::Text() const {
    return WriteDay(day) + CString::Formatted("%02d%02d00", HourOfDay(), minute);
}
