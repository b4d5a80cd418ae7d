#pragma once

#include "uibase/dialog/DialogForm.h"
#include "uibase/dialog/GridForm.h"

// What lists of text notices have in common.

GridColumn NoticeDay(int rate, Field field);
GridColumn NoticeTime(int rate, Field field);
GridColumn NoticeKind(int rate, Field field);
GridColumn NoticeText(const char* head, int rate, Field field);

FinishedControl NoticeReader();  // shows a notice's whole text
