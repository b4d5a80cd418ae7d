#include "platform/system/localtime.h"
#include "platform/window/CDialog.h"
#include "uibase/dialog/CDropselMng.h"
#include "uibase/dialog/CESGroupMng.h"
#include "uibase/dialog/CMeterbarMng.h"
#include "uibase/dialog/CTypefieldMng.h"
#include "uibase/dialog/DialogForm.h"

#include <gtest/gtest.h>

namespace {

CString TextOf(CWnd* combo) {
    CString text;
    ComboGetWindowText(combo, &text);
    return text;
}

TEST(Owners, PutControlsOverTheirPlaceholders) {
    const DialogTemplate form{
        .title = "", .cx = 200, .cy = 100, .items = {{"Static", "", 100, 10, 10, 100, 14}, {"Static", "", 101, 10, 30, 100, 14}}};
    CDialog dialog(form);
    ASSERT_TRUE(dialog.Create());
    const CRect place = dialog.GetDlgItem(100)->GetWindowRect();
    {
        CESNormalEdit edit;
        CDropsel combo;
        ASSERT_TRUE(edit.Create(100, &dialog));
        ASSERT_TRUE(combo.Create(101, &dialog));
        EXPECT_EQ(dialog.GetDlgItem(100), edit);
        EXPECT_EQ(static_cast<CWnd*>(edit)->GetWindowRect(), place);
        EXPECT_EQ(static_cast<CWnd*>(edit)->GetClientRect().Width(), place.Width() - 2);
        EditSetWindowText(edit, "가", 1);
        EXPECT_EQ(edit.GetEditText(), "가");
        ComboAddString(combo, "text", "code", "");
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
    std::vector<std::unique_ptr<ControlOwner>> owners;
    for (const FormControl& line : form.controls) owners.push_back(line.control.Create(line.id, &dialog));
    EXPECT_EQ(dialog.GetDlgItem(101)->GetWindow(GW_HWNDLAST), dialog.GetDlgItem(100));
    for (const FormControl& line : form.controls)
        EXPECT_EQ(!(dialog.GetDlgItem(line.id)->GetStyle() & WS_TABSTOP), line.id % 2 == 0) << line.id;
}

TEST(Owners, MoveCalendarsStartToday) {
    const DialogTemplate without{.title = "", .cx = 200, .cy = 100, .items = {}};
    CDialog empty(without);
    empty.Create();
    CESMoveCalendar missing;
    EXPECT_FALSE(missing.Create(&empty));

    const DialogTemplate with{.title = "", .cx = 200, .cy = 100, .items = {{"Static", "", 1016, 10, 10, 150, 14}}};
    CDialog dialog(with);
    dialog.Create();
    CESMoveCalendar calendar;
    ASSERT_TRUE(calendar.Create(&dialog));
    const SYSTEMTIME today = GetLocalTime();
    EXPECT_EQ(calendar.GetCurData(), CString::Formatted("%04d%02d%02d", today.wYear, today.wMonth, today.wDay));
    EXPECT_EQ(TextOf(calendar).Left(10), CString::Formatted("%04d.%02d.%02d", today.wYear, today.wMonth, today.wDay));
}

}  // namespace
