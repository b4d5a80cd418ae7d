#include "phonedlg/frame/CVOVarezBase.h"

#include "phonedlg/frame/CESWrapperDlg.h"
#include "store/users.h"

PhoneForm::PhoneForm(const char* formTitle, std::vector<FormControl> lines)
    : DialogForm(formTitle, width, height, std::move(lines), PageStyle) {
    face = unitFace;
}

CVOVarezBase::CVOVarezBase(const PhoneForm& form, const CString& userId)
    : CESBaseDlgEx(form), m_userId(userId.IsEmpty() ? GetCurrentID() : userId) {
    GetSubUserInfo(m_userId, m_user);
}

BOOL CVOVarezBase::OnInitDialog() {
    static const SharedFont font(ESGDIGetDefaultFont(m_hWnd));
    for (CWnd* item = GetWindow(GW_CHILD); item; item = item->GetWindow(GW_HWNDNEXT)) item->SetFont(font.get(), FALSE);
    CESBaseDlgEx::OnInitDialog();
    ShowWindow(SW_SHOW);
    SendMessage(WM_NEXTDLGCTL);  // to the first control; derived dialogs may choose another
    return TRUE;
}

void CVOVarezBase::CloseDialog() {
    if (CWnd* const frame = GetParent()) frame->PostMessage(WM_WRAPPER_CLOSE);
}

void CVOVarezBase::BringForward() {
    ShowAgain(*GetParent());
}
