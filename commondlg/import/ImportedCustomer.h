#pragma once

#include "platform/text/CString.h"

#include <array>

// A customer of a spreadsheet, by the columns in which they are shown.
struct ImportedCustomer {
    enum Column { Name, Group, Mobile, Phone, Fax, Email, Postcode, Address, Company, Department, Title, Memo, columns };
    std::array<CString, columns> texts;

    bool IsSomebody() const { return !texts[Name].IsEmpty() || !texts[Mobile].IsEmpty() || !texts[Phone].IsEmpty(); }
    bool IsBlank() const { return texts == std::array<CString, columns>(); }
};
