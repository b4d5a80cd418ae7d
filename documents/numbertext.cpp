#include "documents/numbertext.h"

#include <cmath>

CString NumberText(double number) {
    constexpr double longest = 1e30;
    const bool isWhole = std::abs(number) < longest && number == std::trunc(number);
    return CString::Formatted(isWhole ? "%.0f" : "%.15g", number);
}
