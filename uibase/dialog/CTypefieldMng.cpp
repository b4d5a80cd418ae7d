#include "uibase/dialog/CTypefieldMng.h"

BOOL CTypefieldMng::Create(int id, CWnd* dialog, int kind, int editStyle) {
    return Place(CreateTypefieldCtrl(dialog, kind, editStyle), id, dialog, SS_NOTIFY | WS_CLIPSIBLINGS);
}

CString CTypefieldMng::GetEditText() const {
    CString text;
    EditGetEditText(*this, &text);
    return text;
}
