#include "uibase/dialog/CDropselMng.h"

#include "common/paths.h"

BOOL CDropselMng::Create(int id, CWnd* dialog, int kind, const char* mask) {
    return Place(CreateDropselCtrl(dialog, kind, mask), id, dialog, SS_NOTIFY | WS_CLIPSIBLINGS);
}

CString CDropselMng::GetWindowText() const {
    CString text;
    ComboGetWindowText(*this, &text);
    return text;
}

CString CDropselMng::GetWindowTextFormal() const {
    CString text;
    ComboGetWindowTextFormal(*this, &text);
    return text;
}

CString CDropselMng::GetCurData() const {
    CString data;
    ComboGetCurData(*this, &data);
    return data;
}

CString CDropselMng::GetCurHideData() const {
    CString code;
    ComboGetCurHideData(*this, &code);
    return code;
}

BOOL CESCalendar::Create(int id, CWnd* dialog, const char* mask) {
    if (!CDropselMng::Create(id, dialog, ComboDate, mask)) return FALSE;
    ComboSetControlFont(*this, 9, "");
    SetToday();
    return TRUE;
}

void CESCalendar::SetToday() {
    SetDateText(GetTodayText());
}

void CESCalendar::SetDateText(const char* yyyymmdd) {
    ComboSetWindowTextFormal(*this, yyyymmdd);
}

BOOL CESMoveCalendar::Create(CWnd* dialog) {
    constexpr int item = 1016;
    if (!CDropselMng::Create(item, dialog, ComboDayStep, "9999/99/99")) return FALSE;
    ComboSetEnableEdit(*this, 0);
    ComboSetMoveMonthText(*this, GetTodayText());
    return TRUE;
}
