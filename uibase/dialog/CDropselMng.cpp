#include "uibase/dialog/CDropselMng.h"

#include "platform/system/localtime.h"

BOOL CDropselMng::Create(int id, CWnd* dialog, int kind, const char* mask) {
    return Place(CreateDropselCtrl(dialog, kind, mask), id, dialog, SS_NOTIFY | WS_CLIPSIBLINGS);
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

BOOL CESMoveCalendar::Create(CWnd* dialog) {
    constexpr int item = 1016;
    if (!CDropselMng::Create(item, dialog, ComboDayStep, "9999/99/99")) return FALSE;
    const SYSTEMTIME today = GetLocalTime();
    ComboSetEnableEdit(*this, 0);
    ComboSetMoveMonthText(*this, CString::Formatted("%04d%02d%02d", today.wYear, today.wMonth, today.wDay));
    return TRUE;
}
