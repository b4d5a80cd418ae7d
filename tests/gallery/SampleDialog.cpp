/*
 * Shows a small form for registering a customer, with a required name. Clicks reach the handlers
 * through the message table: the two kinds exclude each other, the close button ends the dialog,
 * and saving does so once the name is filled in.
 */
#include "tests/gallery/SampleDialog.h"

#include "uibase/dialog/finished.h"

namespace {

// These run from 100 to 109 and the form's labels start at 120, so ten more names fit before the
// two meet.
enum Id { Name = 100, Phone, Group, Birthday, Person, Company, Memo, Important, SaveButton, CloseButton };

const DialogForm form("고객 등록", 260, 149,
                      {
                          {120, 10, 10, 37, 15, "고객명"},
                          {Name, 50, 10, 132, 15,
                           TextField().With(EditSetLimitText, 50).With(EditSetInitailText, "이름 또는 상호")},
                          {121, 10, 27, 37, 15, "전화번호"},
                          {Phone, 50, 27, 132, 15, TextField(FieldNumberSearch)},
                          {122, 10, 44, 37, 15, "고객그룹"},
                          {Group, 50, 44, 132, 15, Combo()},
                          {123, 10, 61, 37, 15, "생년월일"},
                          {Birthday, 50, 61, 132, 15, Combo(ComboDate, "9999/99/99")},
                          {124, 10, 78, 37, 15, "구분"},
                          {Person, 50, 78, 50, 15, Button(RadioButton, "개인").With(ButtonSetCurrentState, 1)},
                          {Company, 103, 78, 50, 15, Button(RadioButton, "기업")},
                          {125, 10, 95, 37, 15, "메모"},
                          {Memo, 50, 95, 132, 27, TextField(FieldPlain, ES_MULTILINE | ES_WANTRETURN)},
                          {Important, 50, 124, 132, 15, Button(CheckButton, "중요 고객으로 표시")},
                          {SaveButton, 195, 10, 55, 15, Becomes<CESFlatButton>("저장")},
                          {CloseButton, 195, 27, 55, 15, Becomes<CESFlatButton>("닫기")},
                      });

}  // namespace

const MessageTable& SampleDialog::Table() {
    static const MessageTable table = MessageTable::After(CESBaseDlgEx::Table())
                                          .On(WM_BUTTON_CLICK, Person, &SampleDialog::ChooseKind)
                                          .On(WM_BUTTON_CLICK, Company, &SampleDialog::ChooseKind)
                                          .On(WM_BUTTON_CLICK, SaveButton, &SampleDialog::Save)
                                          .On(WM_BUTTON_CLICK, CloseButton, &SampleDialog::CloseDialog);
    return table;
}

SampleDialog::SampleDialog(CWnd* parent) : CESBaseDlgEx(form, parent) {}

BOOL SampleDialog::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    // Entries go in before the first is chosen. The base has to have run by then, as Control needs
    // the box to exist.
    CDropselMng& groups = Control<CDropselMng>(Group);
    for (const char* name : {"일반", "단골", "거래처"}) ComboAddString(groups, name, name, "");
    ComboSetCurSel(groups, 0);
    // TRUE leaves the first focus to the dialog.
    return TRUE;
}

void SampleDialog::ChooseKind(WPARAM id, LPARAM) {
    // Lists both buttons of the group, so that choosing one clears the other.
    ChooseRadioButton(*this, {Person, Company}, static_cast<int>(id));
}

void SampleDialog::Save(WPARAM, LPARAM) {
    if (TypedText(Name).IsEmpty()) {
        Tell("고객명을 입력하세요.");
        // The dialog stays open, with the focus in the field that has to be filled in.
        GetDlgItem(Name)->SetFocus();
        return;
    }
    // Reached once there is a name; the other fields may be empty.
    CloseDialog();
}
