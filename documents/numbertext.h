#pragma once

#include "platform/text/CString.h"

// Whether a number is shown as a day, as a time, or as both.
struct NumberLook {
    bool hasDay = false, hasTime = false;
};

NumberLook UsualLook(int format);               // of those that every program knows
NumberLook LookFrom(std::string_view pattern);  // such as yyyy-mm-dd hh:mm

// Whole numbers have all their digits. Days are counted since 1900 or 1904.
CString NumberText(double number, NumberLook look, bool since1904);
