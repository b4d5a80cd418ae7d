#pragma once

#include "commondlg/calls/CESCallListDlg.h"

// The window of the company's calls.
namespace callhistory {

enum Item { Direction = 4162, SearchField = 4163, SearchText = 4164, PhoneKind = 4166 };
enum Column {
    Kind,
    Begun,
    Ended,
    Duration,
    State,
    Extension,
    Number,
    CustomerName,
    UserName,
    Result,
    Memo,
    CallButton,
    MessageButton,
    Recording
};

const DialogForm& Form();
const CallListKind& Calls();
const std::vector<GridColumn>& Columns();

bool HasMobileRecording(const TrRow& call);  // false: any recording of it is the line's
CString StateName(const TrRow& call);

}  // namespace callhistory
