/*
 * Drives the code editor and the talk list as a user would, with window messages sent to the open
 * dialogs, and then compares what the test company has kept. The fixture logs a user in, opens the
 * editor and closes it again around each of its tests. Rows come from the server after the message
 * that asks for them, so the helpers wait for row counts before the next step. Changes made
 * through ChangeCompany stand for a colleague at work while the dialog still holds the older
 * state.
 */
#include "commondlg/counselling/CESCounselKind.h"
#include "commondlg/counselling/CESCounselListDlg.h"
#include "commondlg/counselling/counsellistform.h"
#include "controls/combo/Dropsel.h"
#include "controls/edit/Typefield.h"
#include "tests/commondlg/ExportedRows.h"
#include "tests/support/LoggedInUser.h"
#include "tests/support/windows.h"
#include "uibase/dialog/opendialogs.h"

#include <gtest/gtest.h>

namespace {

class CounsellingCodes : public testing::Test {
protected:
    CounsellingCodes() : editor(OpenDialog<CESCounselKind>(nullptr)) {}
    // Some tests end with unsaved edits, so a reader that answers Yes stands ready while the
    // dialogs close. This body runs before the members are destroyed, so the dialogs go while the
    // user is still logged in.
    ~CounsellingCodes() override {
        BoxReader boxes(BoxReader::Yes);
        CloseOpenDialogs();
    }

    // The grids have consecutive control ids, so level 0 is FirstCodes itself and level 2 is
    // FirstCodes + 2.
    CWnd* Codes(int level) { return editor->GetDlgItem(CESCounselKind::FirstCodes + level); }
    bool HasRows(int level, int count) {
        return Until([&] { return GridworkGetRowCount(Codes(level)) == count; });
    }
    // An ASSERT that fails in here leaves only this helper, and the test itself goes on. The wait
    // for level 0 comes first, so that the click on the third family meets a loaded dialog.
    void ShowLevels() {
        ASSERT_TRUE(HasRows(0, 2));
        editor->SendMessage(WM_GRID_CELLCLICK, CESCounselKind::Families, PackCell(2, 0));
        ASSERT_TRUE(HasRows(2, 2));
    }
    void Click(int level, int row, int column) {
        editor->SendMessage(WM_GRID_CELLCLICK, static_cast<WPARAM>(CESCounselKind::FirstCodes + level), PackCell(row, column));
    }
    // The text is set in the grid by code, and the dialog is told of it by the WM_GRID_EDITEND
    // sent here. The message must come after the text, since it carries only the cell and not what
    // was typed.
    void Name(int level, int row, const char* name) {
        GridworkSetBodyEditFocus(Codes(level), row, 2);
        GridworkSetGridEditText(Codes(level), row, 2, name);
        editor->SendMessage(WM_GRID_EDITEND, static_cast<WPARAM>(CESCounselKind::FirstCodes + level), PackCell(row, 2));
    }

    // Members are initialised in the order of their declaration. The user has to stand before
    // editor, or the dialog would open with nobody logged in.
    LoggedInUser user;
    CESCounselKind* editor;
};

// The third family starts with codes 5 and 6. Moving the second up must swap only their order, so
// 6 is kept with order 1 and 5 with order 2, each under its old name.
TEST_F(CounsellingCodes, KeepTheirIdsWhenTheyAreMoved) {
    constexpr int up = 3;
    ShowLevels();
    Click(0, 1, up);
    // The click on the arrow also chooses its row, so level 1 now shows what is below the second
    // code.
    ASSERT_TRUE(HasRows(1, 0)) << "the second has nothing below it";
    EXPECT_EQ(Press(editor, CESCounselKind::SaveButton), "저장 완료");
    EXPECT_EQ(user.Kept("counselling-codes", "6", "name") + user.Kept("counselling-codes", "6", "order"), "렌즈1");
    EXPECT_EQ(user.Kept("counselling-codes", "5", "name") + user.Kept("counselling-codes", "5", "order"), "안경2");
}

// Codes 12 and 13 can only name their parents once these have got ids of their own, so the saves
// depend on each other: 11, then 12 below 11, then 13 below 12. The dialog is closed right after
// the click on Save, and the whole chain must still be kept.
TEST_F(CounsellingCodes, AreAddedWithThoseBelowThemThoughTheWindowIsClosedMeanwhile) {
    ShowLevels();
    for (const int level : {0, 1, 2}) {
        editor->SendMessage(WM_BUTTON_CLICK, static_cast<WPARAM>(CESCounselKind::AddButton + level));
        // At level 0 the new code follows the two that are there, in row 2. Below it nothing
        // exists yet, so the new ones at levels 1 and 2 are in row 0.
        Name(level, level == 0 ? 2 : 0, level == 0 ? "보청기" : level == 1 ? "건전지" : "소형");
    }
    editor->SendMessage(WM_BUTTON_CLICK, CESCounselKind::SaveButton);
    editor->CloseDialog();
    EXPECT_TRUE(Until([] { return !FirstOpen<CESCounselKind>(); }));
    EXPECT_EQ(user.Kept("counselling-codes", "11", "name"), "보청기");
    EXPECT_EQ(user.Kept("counselling-codes", "12", "parent"), "11");
    EXPECT_EQ(user.Kept("counselling-codes", "13", "parent"), "12");
}

TEST_F(CounsellingCodes, AreNotDeletedWhileOthersStandBelowThem) {
    ShowLevels();
    editor->SendMessage(WM_BUTTON_CLICK, CESCounselKind::AddButton);
    // The code just added has nothing below it and was never saved, so it can go at once.
    GridworkSetBodyCheckBox(Codes(0), 2, 0, 1, 0);
    editor->SendMessage(WM_BUTTON_CLICK, CESCounselKind::DeleteButton);
    EXPECT_TRUE(HasRows(2, 2)) << "those below the first code, which is chosen now";
    GridworkSetBodyCheckBox(Codes(0), 0, 0, 1, 0);
    EXPECT_GE(Press(editor, CESCounselKind::DeleteButton).Find("중분류에 데이터가 존재합니다."), 0);
    Click(0, 1, 2);
    ASSERT_TRUE(HasRows(1, 0)) << "the second, which is chosen now, has none";
    // The tick is still on the first code while the second is chosen. What counts for deletion is
    // the ticked row, so the refusal must come again although the level shown below is empty.
    EXPECT_GE(Press(editor, CESCounselKind::DeleteButton).Find("중분류에 데이터가 존재합니다."), 0);
    EXPECT_TRUE(HasRows(0, 2));
}

TEST_F(CounsellingCodes, MayBeDeletedByTwo) {
    ASSERT_TRUE(HasRows(0, 2));
    GridworkSetBodyCheckBox(Codes(0), 0, 0, 1, 0);
    editor->SendMessage(WM_BUTTON_CLICK, CESCounselKind::DeleteButton);
    // Row 0 was code 1 until it was deleted in the editor; code 2 has moved up into its place.
    Name(0, 0, "편지");
    // The colleague removes the same code before the save, which must then pass without the added
    // line about codes that were left out.
    user.ChangeCompany([](Company& company) { company["counselling-codes"].Remove("key", "1"); });
    EXPECT_EQ(Press(editor, CESCounselKind::SaveButton), "저장 완료");
    EXPECT_EQ(user.Kept("counselling-codes", "2", "name"), "편지");
}

TEST_F(CounsellingCodes, GoWithTheOneAboveThemThatAColleagueHasDeleted) {
    ShowLevels();
    Click(0, 1, 2);
    ASSERT_TRUE(HasRows(1, 0));
    editor->SendMessage(WM_BUTTON_CLICK, CESCounselKind::AddButton + 1);
    Name(1, 0, "소프트");
    user.ChangeCompany([](Company& company) { company["counselling-codes"].Remove("key", "6"); });
    // The new code hangs below code 6, which is gone by now. It is left out with its parent, and
    // the second line of the box says so.
    EXPECT_EQ(Press(editor, CESCounselKind::SaveButton), "저장 완료\n다른 사용자가 삭제한 코드는 제외되었습니다.");
    // Looks the code up by its name instead of its key; "none" means that there is no such entry.
    EXPECT_EQ(user.Kept("counselling-codes", "name", "소프트", "parent"), "none");
    EXPECT_TRUE(HasRows(1, 2)) << "those below the one that is left";
}

TEST_F(CounsellingCodes, LeaveWhatAColleagueHasChanged) {
    ASSERT_TRUE(HasRows(0, 2));
    editor->SendMessage(WM_BUTTON_CLICK, CESCounselKind::AddButton);
    // A code without a name stops the save, and the new row stays in the grid to be named in the
    // next step.
    EXPECT_EQ(Press(editor, CESCounselKind::SaveButton), "코드명이 등록되지 않았습니다.");
    Name(0, 2, "편지");
    user.ChangeCompany([](Company& company) {
        company["counselling-codes"].Remove("key", "1");
        company["counselling-codes"].Find("key", "2")->Set("name", "동료의 이름");
    });
    EXPECT_EQ(Press(editor, CESCounselKind::SaveButton), "저장 완료\n다른 사용자가 삭제한 코드는 제외되었습니다.");
    // With code 1 gone, code 2 comes first and the new one second, hence order 2 and not 3.
    EXPECT_EQ(user.Kept("counselling-codes", "name", "편지", "order"), "2");
    // The user never touched this name, so the save must not write the older one over it.
    EXPECT_EQ(user.Kept("counselling-codes", "2", "name"), "동료의 이름");
    EXPECT_EQ(user.Kept("counselling-codes", "1", "name"), "none") << "it isn't made again";
}

TEST_F(CounsellingCodes, AreKnownWhateverZerosTheirIdsBeginWith) {
    ASSERT_TRUE(HasRows(0, 2));
    Name(0, 1, "편지");
    user.ChangeCompany([](Company& company) {
        // The editor still holds the ids as they were loaded, while the company now has them
        // without their leading zeros. Both must be taken for the same code, or the save would
        // report deleted codes or add new ones to the ten.
        for (Entry& code : company["counselling-codes"].entries) code.Set("key", code.Text("key").TrimLeft('0'));
    });
    EXPECT_EQ(Press(editor, CESCounselKind::SaveButton), "저장 완료");
    EXPECT_EQ(user.Kept("counselling-codes", "2", "name"), "편지");
    EXPECT_EQ(user.Count("counselling-codes"), 10u);
}

TEST(Talks, AreChangedAndExportedWithTheirWholeTexts) {
    using namespace counsellist;
    LoggedInUser user;
    user.ChangeCompany([](Company& company) {
        for (Entry& talk : company["talks"].entries) talk.Read("moment", "M-0");
    });
    const CString whole = user.Kept("talks", "2", "text");
    auto* talks = OpenDialog<CESCounselListDlg>();
    ASSERT_TRUE(Until([&] { return ComboGetCurSel(talks->GetDlgItem(User)) == 1; })) << "the user himself";
    talks->SendMessage(WM_BUTTON_CLICK, CESCounselListDlg::SearchButton);
    CWnd *grid = talks->GetDlgItem(CESCounselListDlg::ListGrid), *text = talks->GetDlgItem(Text);
    ASSERT_TRUE(Until([&] { return GridworkGetRowCount(grid) == 1; })) << "who called in";
    const auto rows = ExportedRows(*talks);
    ASSERT_EQ(rows.size(), 2u);
    // The first exported row holds the heads, so the only talk is in rows[1].
    EXPECT_EQ(rows[1][TitleColumn + 1], whole);

    talks->SendMessage(WM_GRID_CELLCLICK, CESCounselListDlg::ListGrid, PackCell(0, 0));
    // The text can be typed into only once the talk has been taken up, which the enabled field
    // shows.
    EXPECT_TRUE(Until([&] { return EditGetEnableEdit(text); }));
    EditSetWindowText(text, whole + " 감사합니다.", 1);
    // The question about unsaved text must be how the box begins. No keeps the edit, which the
    // next step saves.
    EXPECT_EQ(Press(talks, CESCounselListDlg::SearchButton, BoxReader::No).Find("저장하지 않은 내용"), 0);
    BoxReader boxes(BoxReader::Yes);
    talks->SendMessage(WM_BUTTON_CLICK, SaveButton);
    // The reader collects boxes over the rest of the test and each save brings two, so the counts
    // to wait for are 2, 4 and 6.
    EXPECT_TRUE(Until([&] { return boxes.texts.size() == 2; }));
    EXPECT_EQ(user.Kept("talks", "2", "text"), whole + " 감사합니다.");

    talks->SendMessage(WM_GRID_CELLCLICK, CESCounselListDlg::ListGrid, PackCell(0, 0));
    // The talk is chosen before the colleague changes its text, and the user changes only the
    // title. Both changes must survive; the round after this one swaps the two fields.
    user.ChangeCompany([](Company& company) { company["talks"].Find("key", "2")->Set("text", "동료의 내용"); });
    EditSetWindowText(talks->GetDlgItem(Title), "새 제목", 1);
    talks->SendMessage(WM_BUTTON_CLICK, SaveButton);
    EXPECT_TRUE(Until([&] { return boxes.texts.size() == 4; }));
    EXPECT_EQ(user.Kept("talks", "2", "title") + user.Kept("talks", "2", "text"), "새 제목동료의 내용");
    EXPECT_EQ(boxes.texts.size(), 4u) << "nobody is asked about what can stand side by side";

    talks->SendMessage(WM_GRID_CELLCLICK, CESCounselListDlg::ListGrid, PackCell(0, 0));
    user.ChangeCompany([](Company& company) { company["talks"].Find("key", "2")->Set("title", "동료의 제목"); });
    EditSetWindowText(text, "내 내용", 1);
    talks->SendMessage(WM_BUTTON_CLICK, SaveButton);
    EXPECT_TRUE(Until([&] { return boxes.texts.size() == 6; }));
    EXPECT_EQ(user.Kept("talks", "2", "title") + user.Kept("talks", "2", "text"), "동료의 제목내 내용");
    // No fixture closes the dialogs here, and they have to go before user does.
    CloseOpenDialogs();
}

}  // namespace
