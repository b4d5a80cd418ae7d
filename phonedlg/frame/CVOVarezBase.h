#pragma once

#include "uibase/dialog/CESBaseDlgEx.h"

// The form of a phone window: what the frame shows inside, 216 units wide. Its title becomes the frame's.
struct PhoneForm : DialogForm {
    static constexpr int width = 216, height = 357;
    static constexpr const char* unitFace = "NanumGothicCoding";  // its letters are narrower than those that the windows show
    PhoneForm(const char* title, std::vector<FormControl> controls);
};

// The dialog of a phone window, which OpenPhoneWindow shows in its frame. CloseDialog closes the frame with it.
class CVOVarezBase : public CESBaseDlgEx {
public:
    explicit CVOVarezBase(const PhoneForm& form, const CString& userId = "");  // none: the current user

    void CloseDialog() override;
    void BringForward();
    bool WorksFor(const CString& userId) const { return userId == m_userId; }

    static const MessageTable& Table() { return CESBaseDlgEx::Table(); }

protected:
    BOOL OnInitDialog() override;

    const CString m_userId;  // for whom the window works; his record is m_user
};
