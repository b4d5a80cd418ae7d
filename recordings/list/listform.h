#pragma once

#include "recordings/files/Recording.h"
#include "uibase/dialog/DialogForm.h"

namespace recordinglist {

enum Item { SearchButton = 4071, Extension = 4065, Number = 4067, Recordings = 4072, Count = 4077, Direction = 4082 };
enum class Column { Date, Time, Direction, Extension, Number, Customer, Length };

// What the lists of both kinds of recordings have each in its own way.
struct Kind {
    DialogForm form;
    std::vector<Column> columns;
    bool namesCustomers;
};
const Kind& KindOf(RecordedBy recorder);

CString TextOf(Column column, const Recording& recording);  // of every column but the customer's name
CString ShownFile(const Recording& recording);              // its name, with the number as the user may see it

}  // namespace recordinglist
