#pragma once

#include <string>

// Numbers in fixed-width text fields: padded with zeros, without a terminator. Readers take a blank field for 0 and stop at a
// terminator.

void SetIntField(char* field, int value, int width);  // what does not fit is lost on the right
int GetIntField(const char* field, int width);
void SetDoubleField(char* field, double value, int width, int withDecimals);  // two decimals or none
double GetDoubleField(const char* field, int width);

// With the given number of decimals, a half rounded away from zero.
std::string DecimalText(double value, int decimals);
