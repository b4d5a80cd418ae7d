#pragma once

#include "uibase/dialog/CESBaseDlgEx.h"

// Asks for the texts of something new. It closes once they are good, or with its second button.
class GroupInput : public CESBaseDlgEx {
public:
    enum Item { FirstLabel = 4062, FirstField = 4106, AddButton = 1027, EndButton = 4073 };
    using FaultOf = std::function<CString(const std::vector<CString>& texts)>;  // empty: they are good

    GroupInput(CWnd& parent, const DialogForm& form, FaultOf faultOf);
    static DialogForm Form(const char* title, const std::vector<const char*>& labels);

    std::vector<CString> texts;

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void Add();

    const FaultOf m_faultOf;
};
