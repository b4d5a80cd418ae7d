#pragma once

#include "platform/text/CString.h"
#include "transactions/customers.h"

#include <array>

// A customer of a spreadsheet, by the columns in which they are shown.
struct ImportedCustomer {
    enum Column { Name, Group, Mobile, Phone, Fax, Email, Postcode, Address, Company, Department, Title, Memo, columns };
    std::array<CString, columns> texts;

    bool IsSomebody() const { return !texts[Name].IsEmpty() || !texts[Mobile].IsEmpty() || !texts[Phone].IsEmpty(); }
    bool IsBlank() const { return texts == std::array<CString, columns>(); }
};

struct ImportColumn {
    enum class Kind { Text, Postcode, PhoneNumber };

    const char* head;  // in the window and in spreadsheets
    int width;         // in the window, in percent
    char letter;       // where it usually stands in a spreadsheet
    tr2017::Text sent;
    Kind kind = Kind::Text;
    const char* otherHead = head;  // in spreadsheets, too
};

// In the order of ImportedCustomer::Column.
constexpr ImportColumn importColumns[] = {
    {"이름", 8, 'A', tr2017::name},
    {"그룹명", 8, 'B', tr2017::group},
    {"이동전화", 10, 'C', tr2017::mobile, ImportColumn::Kind::PhoneNumber},
    {"회사전화", 10, 'D', tr2017::phone, ImportColumn::Kind::PhoneNumber},
    {"FAX", 10, 'F', tr2017::fax, ImportColumn::Kind::PhoneNumber, "팩스"},
    {"이메일", 9, 'M', tr2017::email},
    {"우편번호", 7, 'K', tr2017::postcode, ImportColumn::Kind::Postcode},
    {"주소", 10, 'L', tr2017::address},
    {"회사명", 8, 'G', tr2017::companyName},
    {"부서명", 6, 'H', tr2017::department},
    {"직책", 5, 'I', tr2017::title},
    {"메모", 9, 'N', tr2017::memo, ImportColumn::Kind::Text, "인물메모"},
};
static_assert(std::size(importColumns) == ImportedCustomer::columns && std::size(importColumns) == tr2017::texts);
