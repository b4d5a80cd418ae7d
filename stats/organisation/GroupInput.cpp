/*
 * A small modal form with one text field per label, whose size and control ids follow from the
 * number of labels. Add trims what was typed into texts and lets the caller's m_faultOf judge it;
 * only an empty fault closes the form with IDOK.
 */
#include "stats/organisation/GroupInput.h"

#include "uibase/dialog/finished.h"
#include "uibase/messagebox/messages.h"

DialogForm GroupInput::Form(const char* title, const std::vector<const char*>& labels) {
    constexpr int row = 19, margin = 10, longest = 50;
    std::vector<FormControl> controls;
    int y = margin;
    // Two labels stand at y 10 and 29 and leave y at 48, so the buttons come at 51 and the form is
    // 73 high.
    for (int i = 0; i < static_cast<int>(labels.size()); ++i, y += row) {
        controls.push_back({FirstLabel + i, margin, y, 48, 15, labels[i]});
        controls.push_back({FirstField + i, 62, y, 125, 15, TextField().With(EditSetLimitText, longest)});
    }
    controls.push_back({AddButton, 102, y + 3, 42, 15, Becomes<CESFlatButton>("추  가")});
    controls.push_back({EndButton, 147, y + 3, 40, 15, Becomes<CESFlatButton>("종  료")});
    return {title, 197, y + 25, controls};
}

const MessageTable& GroupInput::Messages() const {
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_BUTTON_CLICK, AddButton, &GroupInput::Add)
                                          .On(WM_BUTTON_CLICK, EndButton, &GroupInput::CloseDialog)
                                          .On(WM_EDIT_ENTER, &GroupInput::Add);
    return table;
}

GroupInput::GroupInput(CWnd& parent, const DialogForm& form, FaultOf faultOf)
    : CESBaseDlgEx(form, &parent), m_faultOf(std::move(faultOf)) {}

BOOL GroupInput::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    CenterWindow(GetParent());
    GetDlgItem(FirstField)->SetFocus();
    // FALSE keeps the focus just set; on TRUE Windows would move it to the first control.
    return FALSE;
}

void GroupInput::Add() {
    texts.clear();
    // Stops at the first id without a control, so the field ids must have no gaps.
    for (int field = FirstField; GetDlgItem(field); ++field) texts.push_back(TypedText(field).Trim());
    const CString fault = m_faultOf(texts);
    if (fault.IsEmpty()) return EndDialog(IDOK);
    Tell(fault);
}
