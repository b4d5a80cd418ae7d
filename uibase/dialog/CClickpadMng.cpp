#include "uibase/dialog/CClickpadMng.h"

BOOL CClickpadMng::Create(int id, CWnd* dialog, int style) {
    if (!Place(CreateClickpadCtrl(dialog), id, dialog)) return FALSE;
    ButtonSetButtonStyle(*this, static_cast<short>(style), 0);
    return TRUE;
}

BOOL CESFlatButton::Create(int id, CWnd* dialog, const char* caption) {
    if (!Place(CreateClickpadCtrl(dialog), id, dialog)) return FALSE;
    ButtonSetButtonStyle(*this, PushButton, 1);
    ButtonSetBorderStyle(*this, FlatBorder);
    ButtonSetUseDspFocus(*this, 0);
    ButtonSetText(*this, caption, 1);
    ButtonSetControlFont(*this, 9, "");
    return TRUE;
}

void ChooseRadioButton(CWnd& dialog, std::initializer_list<int> group, int chosen) {
    for (const int id : group) ButtonSetCurrentState(dialog.GetDlgItem(id), id == chosen);
}
