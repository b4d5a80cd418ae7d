#pragma once

#include "platform/text/CString.h"
#include "store/recordcodes.h"

#include <vector>

// The company that the operator has open, for the windows that show more of it.
struct CustomerCompany {
    struct Line {
        CString userId;
        LineProduct product;
        bool operator==(const Line& other) const = default;
    };

    CString id, name;
    CString branch;  // that sells to it
    std::vector<Line> lines;
};
