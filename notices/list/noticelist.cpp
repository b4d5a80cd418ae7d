#include "notices/list/noticelist.h"

#include "uibase/dialog/finished.h"
#include "uibase/messagebox/messages.h"

GridColumn NoticeDay(int rate, Field field) {
    return {.head = "공지일자", .rate = rate, .field = field, .type = FieldDate};
}

GridColumn NoticeTime(int rate, Field field) {
    return {.head = "공지시간", .rate = rate, .field = field, .type = FieldTime};
}

GridColumn KindOfNotice(int rate, CodeField<NoticeKind> field) {
    return {.head = "구분", .rate = rate, .value = [field](const TrRow& row) {
                const NoticeKind kind = row.Meaning(field);
                return GridValue(kind == NoticeKind::Urgent ? "긴급" : kind == NoticeKind::Restart ? "재시작" : "일반");
            }};
}

GridColumn NoticeText(const char* head, int rate, Field field) {
    return {.head = head, .rate = rate, .align = ColumnAlign::Left, .field = field};
}

bool GivesUpDraft(const CWnd& window, CGridworkMng& list, const int& formerRow) {
    const HWND handle = window.m_hWnd;
    if (Confirms(window, "작성 중인 공지를 지우고 선택한 공지를 표시하시겠습니까?")) return IsWindow(handle);
    if (!IsWindow(handle)) return false;
    GridworkSetBodyFocusRow(list, formerRow);
    GridworkRedrawItems(list);
    return false;
}

FinishedControl NoticeReader() {
    return TextField(FieldPlain, ES_MULTILINE | ES_AUTOVSCROLL | ES_WANTRETURN).With(EditSetReadOnly, 1);
}
