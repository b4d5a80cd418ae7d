#include "common/fields.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <cstring>

namespace {

constexpr int widestField = 31;

struct FieldText {
    char text[widestField + 1] = {};

    FieldText(const char* field, int width) { std::memcpy(text, field, strnlen(field, std::clamp(width, 0, widestField))); }
};

// Zeros go between the sign and the digits; what is too long loses its end.
void CopyPadded(char* field, int width, std::string digits) {
    width = std::clamp(width, 0, widestField);
    const std::size_t sign = digits.starts_with('-') ? 1 : 0;
    if (digits.size() < static_cast<std::size_t>(width)) digits.insert(sign, static_cast<std::size_t>(width) - digits.size(), '0');
    digits.copy(field, static_cast<std::size_t>(width));
}

}  // namespace

void SetIntField(char* field, int value, int width) {
    CopyPadded(field, width, std::to_string(value));
}

int GetIntField(const char* field, int width) {
    return std::atoi(FieldText(field, width).text);
}

void SetDoubleField(char* field, double value, int width, int withDecimals) {
    CopyPadded(field, width, DecimalText(value, withDecimals ? 2 : 0));
}

double GetDoubleField(const char* field, int width) {
    return std::atof(FieldText(field, width).text);
}

std::string DecimalText(double value, int decimals) {
    const long double scale = std::pow(10.0L, decimals);
    const long double rounded = std::round(value * scale) / scale;
    char text[400];
    const int length = std::snprintf(text, sizeof text, "%.*Lf", decimals, rounded);
    return std::string(text, static_cast<std::size_t>(length));
}
