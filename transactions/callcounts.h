#pragma once

#include "platform/text/CString.h"
#include "transactions/layout.h"

// How many calls there were, counted by something and over some time. Twenty transactions ask for it and follow one rule.

enum class CountedBy { Department, User, Number, CallbackLine, CounsellingType };
enum class CountedOver { WholePeriod, EachUnit, HoursOfDay, TwoUnits };  // a unit is a year, a month or a day

CString DepartmentId(const CString& code, const CString& upperCode);  // "01" and "000", as departments are asked for here

namespace callcounts {

constexpr NextBlock next{{130, 11}};
constexpr Field rowCount{141, 10};  // of a reply; one without rows is the last
constexpr Field companyId{141, 11};
constexpr Field unit{152, 1};              // '1' years, '2' months, '3' days
constexpr Field option{153, 1};            // '1' the whole period, '2' quarters, '3' weekdays, '4' hours
constexpr Field from{174, 8}, to{182, 8};  // what is finer than the unit is 0: "20240300"
constexpr Field results{190, 9};           // where calls are counted by how they ended

constexpr int quarters = 4, weekdays = 7, hours = 24;
constexpr Field detail{154, 2};  // one for each quarter or weekday: '1' it counts; else the first and the last hour
constexpr int detailLength = 2;

// What differs between them. Fields of a target and of a counted row count from its start.
struct Layout {
    int code;
    bool hasResults;
    RowBlock targets;
    Field target;

    RowBlock rows;
    Field key, unit, name;      // the unit as "2024", "202403" or "20240305", when there are several
    Field firstHour, lastHour;  // of what is counted by hours
    Field received, sent;       // of the first hour; call-backs are only received
    int hourLength;
};
Layout LayoutOf(CountedBy by, CountedOver over);

constexpr int replyLength = 151;

}  // namespace callcounts
