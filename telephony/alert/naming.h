#pragma once

#include "platform/text/CString.h"

// Who uses a line of the company, as far as the user's program knows. All empty: it is no line of the company.
struct LineOwner {
    CString name, extension;
};
LineOwner OwnerOf(const CString& line, const CString& knownTo);

CString TitleOf(const CString& line, const CString& knownTo);  // as the user wants to see lines named
