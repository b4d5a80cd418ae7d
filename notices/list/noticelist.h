#pragma once

#include "transactions/notices.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/dialog/DialogForm.h"
#include "uibase/dialog/GridForm.h"

// What lists of text notices have in common.

GridColumn NoticeDay(int rate, Field field);
GridColumn NoticeTime(int rate, Field field);
GridColumn KindOfNotice(int rate, CodeField<NoticeKind> field);
GridColumn NoticeText(const char* head, int rate, Field field);

// Whether another notice may take the place of what is being written; if not, the list stays at the former row. While the user is
// asked, the list and so that row may change.
bool GivesUpDraft(const CWnd& window, CGridworkMng& list, const int& formerRow);
constexpr const char* closesUnregistered = "등록하지 않은 공지가 있습니다. 등록하지 않고 닫으시겠습니까?";

FinishedControl NoticeReader();  // shows a notice's whole text
