#pragma once

#include "platform/text/CString.h"

// Who uses a line of the company, as far as the user's program knows.
struct LineOwner {
    CString name, extension;
    bool IsKnown() const { return !name.IsEmpty() || !extension.IsEmpty(); }
};
LineOwner OwnerOf(const CString& line, const CString& knownTo);
