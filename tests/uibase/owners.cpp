/*
 * Checks the owner objects that put real controls in place of the plain items of a dialog
 * template. Each one is created with the dialog and, in most cases, an item id, and takes over
 * that item's place and id. The dialog must therefore exist before its controls. Destroying an
 * owner destroys its window as well. The tests cover place, stacking and tab order, selection on
 * focus, date texts and clicks on labels.
 */
#include "common/paths.h"
#include "platform/window/CDialog.h"
#include "uibase/dialog/CCaptionkitMng.h"
#include "uibase/dialog/CDropselMng.h"
#include "uibase/dialog/CESGroupMng.h"
#include "uibase/dialog/CMeterbarMng.h"
#include "uibase/dialog/CTypefieldMng.h"
#include "uibase/dialog/DialogForm.h"

#include <gtest/gtest.h>

namespace {

TEST(Owners, PutControlsOverTheirPlaceholders) {
    const DialogTemplate form{
        .title = "", .cx = 200, .cy = 100, .items = {{"Static", "", 100, 10, 10, 100, 14}, {"Static", "", 101, 10, 30, 100, 14}}};
    CDialog dialog(form);
    ASSERT_TRUE(dialog.Create());
    // Measured while the placeholder still exists, as the control has to take exactly this
    // rectangle.
    const CRect place = dialog.GetDlgItem(100)->GetWindowRect();
    {
        CESNormalEdit edit;
        CDropsel combo;
        ASSERT_TRUE(edit.Create(100, &dialog));
        ASSERT_TRUE(combo.Create(101, &dialog));
        EXPECT_EQ(dialog.GetDlgItem(100), edit);
        EXPECT_EQ(static_cast<CWnd*>(edit)->GetWindowRect(), place);
        // The border takes two pixels of the width.
        EXPECT_EQ(static_cast<CWnd*>(edit)->GetClientRect().Width(), place.Width() - 2);
        EditSetWindowText(edit, "가", 1);
        EXPECT_EQ(edit.GetEditText(), "가");
        ComboAddString(combo, "text", "code", "");
        // Adding an entry does not select it, and the two getters below read the selected entry:
        // its text and the code hidden behind it.
        ComboSetCurSel(combo, 0);
        EXPECT_EQ(combo.GetCurData(), "text");
        EXPECT_EQ(combo.GetCurHideData(), "code");
    }
    EXPECT_EQ(dialog.GetDlgItem(100), nullptr);  // a control takes its window with it
}

TEST(Owners, KeepFramesBelowWhatTheyFrameAndOutOfTheTabOrder) {
    const DialogForm form("", 200, 100,
                          {{100, 5, 5, 190, 90, Becomes<CESGroupMng>()},
                           {101, 10, 20, 100, 14, Becomes<CTypefieldMng>()},
                           {102, 10, 40, 100, 14, Becomes<CMeterbarMng>()},
                           {103, 10, 60, 100, 14, Becomes<CTypefieldMng>()}});
    CDialog dialog(form);
    ASSERT_TRUE(dialog.Create());
    // Keeps the owners alive until the end of the test, as their windows would vanish with them.
    std::vector<std::unique_ptr<ControlOwner>> owners;
    for (const FormControl& line : form.controls) owners.push_back(line.control.Create(line.id, &dialog));
    // The group is created first but has to end up last in the stacking order, or it would cover
    // the controls that it frames.
    EXPECT_EQ(dialog.GetDlgItem(101)->GetWindow(GW_HWNDLAST), dialog.GetDlgItem(100));
    // The ids are chosen so that even ones are not for input: the group 100 and the meter 102 have
    // no tab stop, the fields 101 and 103 have one.
    for (const FormControl& line : form.controls)
        EXPECT_EQ(!(dialog.GetDlgItem(line.id)->GetStyle() & WS_TABSTOP), line.id % 2 == 0) << line.id;
}

TEST(Owners, MoveCalendarsStartToday) {
    const DialogTemplate without{.title = "", .cx = 200, .cy = 100, .items = {}};
    CDialog empty(without);
    empty.Create();
    // This calendar takes no id but looks for item 1016 itself. Without that item Create fails.
    CESMoveCalendar missing;
    EXPECT_FALSE(missing.Create(&empty));

    const DialogTemplate with{.title = "", .cx = 200, .cy = 100, .items = {{"Static", "", 1016, 10, 10, 150, 14}}};
    CDialog dialog(with);
    dialog.Create();
    CESMoveCalendar calendar;
    ASSERT_TRUE(calendar.Create(&dialog));
    const CString today = GetTodayText();
    EXPECT_EQ(calendar.GetCurData(), today);
    // The stored date has eight digits and is shown with dots, such as 20240229 as 2024.02.29.
    // Only the first ten characters are compared, so more text may follow them.
    EXPECT_EQ(calendar.GetWindowText().Left(10), today.Left(4) + "." + today.Mid(4, 2) + "." + today.Mid(6));
}

TEST(Owners, FieldsSelectTheirTextWhenTabComesToThem) {
    const DialogTemplate form{
        .title = "", .cx = 200, .cy = 100, .items = {{"Static", "", 100, 10, 10, 100, 14}, {"Static", "", 101, 10, 30, 100, 14}}};
    CDialog dialog(form);
    dialog.Create();
    CESNormalEdit edit;
    CDropsel combo;
    edit.Create(100, &dialog);
    combo.Create(101, &dialog);
    dialog.ShowWindow(SW_SHOW);
    // The focus can only go to a control once the dialog is shown and active.
    dialog.SetActiveWindow();
    EditSetWindowText(edit, "1,234,500", 1);
    ComboSetWindowText(combo, "서울");
    for (CWnd* control : {static_cast<CWnd*>(edit), static_cast<CWnd*>(combo)}) {
        dialog.GotoDlgCtrl(control);
        // Sent to the window that has the focus, which for a combo need not be the combo itself.
        // The old text is selected, so the 5 replaces it; without the selection it would stay
        // beside the 5.
        CWnd::GetFocus()->SendMessage(WM_CHAR, '5');
    }
    EXPECT_EQ(edit.GetEditText(), "5");
    EXPECT_EQ(combo.GetWindowText(), "5");
}

TEST(Owners, CalendarsShowTodayAndReadAsPlainDigits) {
    const DialogTemplate form{
        .title = "", .cx = 200, .cy = 100, .items = {{"Static", "", 100, 10, 10, 100, 14}, {"Static", "", 101, 10, 30, 100, 14}}};
    CDialog dialog(form);
    dialog.Create();
    CESCalendar from, until;
    ASSERT_TRUE(from.Create(100, &dialog));
    // The mask without slashes is for the display. Read through GetDateText, both calendars give
    // the same eight digits.
    ASSERT_TRUE(until.Create(101, &dialog, "99999999"));
    const CString today = GetTodayText();
    EXPECT_EQ(from.GetWindowText(), today.Left(4) + "/" + today.Mid(4, 2) + "/" + today.Mid(6));
    for (CESCalendar* calendar : {&from, &until}) {
        EXPECT_EQ(calendar->GetDateText(), today);
        // A leap day, which a check with a fixed length for February would refuse.
        calendar->SetDateText("20240229");
        EXPECT_EQ(calendar->GetDateText(), "20240229");
    }
}

// Writes down the clicks on its label 100.
class ClickedDialog : public CDialog {
public:
    using CDialog::CDialog;
    int told = 0, commands = 0;

protected:
    const MessageTable& Messages() const override {
        // The label reports a click in two ways, by its own message and as an ordinary command.
        // They are counted apart, so that a missing one cannot be hidden by the other sent twice.
        static const MessageTable table = MessageTable::After(CDialog::Table())
                                              .On(WM_LABEL_CLICKED, 100, &ClickedDialog::OnLabel)
                                              .OnCommand(100, STN_CLICKED, &ClickedDialog::OnLabelCommand);
        return table;
    }

private:
    void OnLabel(WPARAM, LPARAM) { ++told; }
    void OnLabelCommand() { ++commands; }
};

TEST(Owners, LabelsTellOfClicksThatEndOnThem) {
    const DialogTemplate form{.title = "", .cx = 200, .cy = 100, .items = {{"Static", "", 100, 10, 10, 100, 14}}};
    ClickedDialog dialog(form);
    dialog.Create();
    CCaptionkitMng label;
    ASSERT_TRUE(label.Create(100, &dialog));
    // Both rounds press at 5. The first releases there and counts as a click; the second releases
    // at 500, beyond the label, and must not count. Hence one of each is expected.
    for (const int end : {5, 500}) {
        static_cast<CWnd*>(label)->SendMessage(WM_LBUTTONDOWN, MK_LBUTTON, MAKELPARAM(5, 5));
        static_cast<CWnd*>(label)->SendMessage(WM_LBUTTONUP, 0, MAKELPARAM(end, 5));
    }
    EXPECT_EQ(dialog.told, 1);
    EXPECT_EQ(dialog.commands, 1);
}

}  // namespace
