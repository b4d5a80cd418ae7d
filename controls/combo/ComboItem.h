#pragma once

#include "platform/text/CString.h"

struct ComboItem {
    CString text;
    CString code;   // what callers store
    CString code2;  // also its tip in the open list
};
