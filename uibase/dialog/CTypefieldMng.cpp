#include "uibase/dialog/CTypefieldMng.h"

BOOL CTypefieldMng::Create(int id, CWnd* dialog, int kind) {
    return Place(CreateTypefieldCtrl(dialog, kind, 0), id, dialog, SS_NOTIFY | WS_CLIPSIBLINGS);
}

CString CTypefieldMng::GetEditText() const {
    CString text;
    EditGetEditText(*this, &text);
    return text;
}
