#pragma once

#include "uibase/dialog/GridForm.h"
#include "uibase/lists/codes.h"

// The panel of a company's lines.
namespace companylines {

enum Item {
    ForAllTicked = 4088,
    Count = 4089,
    AddButton = 4073,
    SaveButton = 4072,
    DeleteButton = 4074,
    StatisticsTitle = 4119,
    StatisticsCount = 4116,
    StatisticsUnit = 4118,
    AddStatisticsButton = 4117,
    Lines = 4087
};

struct Column {
    const char* head;
    int rate;
    ColumnKind kind;
    Field field;          // of tr9004
    int longest = 0;      // of what is typed
    CodeNames codes{};    // of a choice
    bool forAll = false;  // what is chosen or typed goes to all ticked lines
};
const std::vector<Column>& Columns();

const DialogForm& Form();

}  // namespace companylines
