/*
 * Reads a number from a text after copying it without commas, on the stack or, beyond 64
 * characters, into a string.
 */
#include "grid/data/numbers.h"

#include <charconv>
#include <cmath>
#include <string>

double NumberIn(std::string_view text) {
    char digits[64];
    std::string longer;
    char* end = digits;
    if (text.size() > sizeof digits) {
        longer.resize(text.size());
        end = longer.data();
    }
    const char* begin = end;
    for (char character : text)
        if (character != ',') *end++ = character;

    while (begin != end && (*begin == ' ' || (*begin >= '\t' && *begin <= '\r'))) ++begin;
    // from_chars accepts neither leading blanks nor a plus sign. When it finds no number, the 0
    // set below stays.
    if (begin != end && *begin == '+') ++begin;
    double number = 0;
    std::from_chars(begin, end, number);
    return std::isfinite(number) ? number : 0;
}
