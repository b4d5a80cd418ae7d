/*
 * Opens the settings windows that deal with telephone lines, works them through their grids and
 * buttons, and compares what the server keeps afterwards. Each test waits until the window has its
 * data, types or ticks, and presses a button; Press returns the text of the box that appears. Kept
 * and Count read the server's side, while calls such as IsAppointerNumber ask what the program
 * itself knows. Several tests change the company's data behind an open window, to see that a save
 * touches no more than the user's own changes.
 */
#include "settings/lines/CESCallBack.h"
#include "settings/lines/CESReceptionPopup.h"
#include "settings/lines/CESRefusalLetter.h"
#include "settings/lines/CESRotatePopup.h"
#include "settings/lines/CESTurnover.h"
#include "settings/operator/CESAdminSetupMultiLogin.h"
#include "tests/settings/SettingsWindows.h"

namespace {

constexpr int save = EditedListDialog::SaveButton;

TEST_F(SettingsWindows, ChooseLinesWhoseCallsPopUpHereToo) {
    using C = LineChoiceDialog;
    CWnd* window = OpenDialog<CESReceptionPopup>();
    CWnd *lines = window->GetDlgItem(C::Lines), *chosen = window->GetDlgItem(C::Chosen);
    ASSERT_TRUE(HasRows(lines, 3)) << "all but one's own";
    // The list alone isn't enough to go on: the button is enabled once the window is ready to
    // save.
    ASSERT_TRUE(Until([=] { return IsButtonEnabled(window->GetDlgItem(C::SaveButton)) != 0; }));
    // The same line is taken twice. The second time it is in the list already, so no row is added
    // and its tick stays.
    for (int i = 0; i < 2; ++i) {
        Tick(lines, 1);
        window->SendMessage(WM_BUTTON_CLICK, C::TakeButton);
    }
    EXPECT_EQ(GridworkGetRowCount(chosen), 1);
    EXPECT_TRUE(GridworkGetBodyIsChecked(lines, 1, 0)) << "it is there already";
    EXPECT_EQ(Press(window, C::SaveButton), "정상처리 되었습니다");
    // One's own line isn't in the list, so row 0 is 0215881002 and row 1 is 0215881003, which the
    // server keeps under key 13.
    EXPECT_EQ(BareKey(user.Kept("designated", "user", "11", "line")), "13");
    EXPECT_TRUE(IsAppointerNumber(LoggedInUser::id, "0215881003"));

    Tick(chosen, 0);
    window->SendMessage(WM_BUTTON_CLICK, C::RemoveButton);
    EXPECT_EQ(Press(window, C::SaveButton), "정상처리 되었습니다");
    EXPECT_EQ(user.Count("designated"), 0u) << "no lines are a choice too";
    EXPECT_FALSE(IsAppointerNumber(LoggedInUser::id, "0215881003"));
}

TEST_F(SettingsWindows, FinishASaveThatNobodyWaitsFor) {
    using C = LineChoiceDialog;
    CWnd* window = OpenDialog<CESReceptionPopup>();
    ASSERT_TRUE(Until([=] { return IsButtonEnabled(window->GetDlgItem(C::SaveButton)) != 0; }));
    Tick(window->GetDlgItem(C::Lines), 1);
    window->SendMessage(WM_BUTTON_CLICK, C::TakeButton);
    window->SendMessage(WM_BUTTON_CLICK, C::SaveButton);
    // The window goes before the answer to its save can be handled. The save must still reach the
    // server and the program's own list of lines.
    window->DestroyWindow();
    EXPECT_TRUE(Until([] { return IsAppointerNumber(LoggedInUser::id, "0215881003") != 0; }));
    EXPECT_EQ(BareKey(user.Kept("designated", "user", "11", "line")), "13");
}

TEST_F(SettingsWindows, ShowToWhomOthersHandCallsBack) {
    using C = LineChoiceDialog;
    // The window is opened for another user's line, so it shows that user's choice and offers no
    // button to change it.
    auto* window = OpenDialog<CESRotatePopup>(nullptr, "00000000012", "0215881002");
    EXPECT_TRUE(HasRows(window->GetDlgItem(C::Chosen), 3));
    EXPECT_FALSE(window->GetDlgItem(C::SaveButton)->IsWindowVisible());
}

TEST_F(SettingsWindows, RemoveTheLastLineForCallsBack) {
    CWnd* window = OpenDialog<CESCallBack>();
    CWnd* lines = window->GetDlgItem(CESCallBack::Lines);
    ASSERT_TRUE(Until([=] { return GridworkGetRowCount(lines) > 0; }));
    // A line whose number is emptied counts as removed when it is saved, so clearing them all
    // leaves none on the server.
    for (int row = 0; row < GridworkGetRowCount(lines); ++row) TypeIntoCell(lines, row, 1, "");
    EXPECT_EQ(Press(window, save), "저장 완료");
    EXPECT_EQ(user.Count("callback-lines"), 0u);

    AddRow(lines, 2);
    TypeIntoCell(lines, 0, 1, "02-1588-1234");
    // The new row brings a name of its own, numbered from 1; the number stays as it was typed.
    EXPECT_EQ(CellText(lines, 0, 0) + CellText(lines, 0, 1), "콜백회선102-1588-1234");
    EXPECT_EQ(Press(window, save), "저장 완료");
    // The hyphens are dropped in the saved number: 02-1588-1234 becomes 0215881234, ten digits.
    EXPECT_TRUE(IsCallbackNumber(LoggedInUser::id, "0215881234", 10));
}

TEST_F(SettingsWindows, SaveMoreLinesThanOneRequestHolds) {
    CWnd* window = OpenDialog<CESTurnover>();
    CWnd* lines = window->GetDlgItem(CESTurnover::Lines);
    // Clicking the header adds nothing until the list has loaded, so the click is repeated until a
    // row appears. That row is row 0 of the loop below, which therefore adds rows from 1 on.
    ASSERT_TRUE(Until([=] {
        AddRow(lines, 4);  // once all has come
        return GridworkGetRowCount(lines) > 0;
    }));
    for (int row = 0; row < 41; ++row) {
        if (row > 0) AddRow(lines, 4);
        TypeIntoCell(lines, row, 1, CString::Formatted("02-700-%04d", row));
        Tick(lines, row);
    }
    // The second save sends the same 41 lines again, and the count must stay 41. The ticks are set
    // anew after each save, the last time for the deletion below.
    for (int i = 0; i < 2; ++i) {
        EXPECT_EQ(Press(window, save), "저장 완료");
        EXPECT_EQ(user.Count("several-numbers"), 41u);
        for (int row = 0; row < 41; ++row) Tick(lines, row);
    }
    // Keys count from 1 and rows from 0, so key 41 is row 40, whose number 02-700-0040 is kept as
    // 027000040.
    EXPECT_EQ(user.Kept("several-numbers", "key", "41", "number"), "027000040");
    EXPECT_EQ(Press(window, EditedListDialog::DeleteButton, BoxReader::Yes), "삭제하시겠습니까?");
    EXPECT_TRUE(HasRows(lines, 0));
    EXPECT_EQ(user.Count("several-numbers"), 0u);
}

TEST_F(SettingsWindows, TakeDigitsForTheRefusalLine) {
    CWnd* window = OpenDialog<CESRefusalLetter>();
    CWnd* line = window->GetDlgItem(CESRefusalLetter::Line);
    ASSERT_TRUE(Until([=] { return IsButtonEnabled(window->GetDlgItem(CESRefusalLetter::SaveButton)) != 0; }));
    TypeIntoCell(line, 0, 0, "한빛, 안경원");
    TypeIntoCell(line, 0, 1, "02-abc");
    TypeIntoCell(line, 0, 3, "080-123-4567");
    {
        // The reader answers No, so the window stays open with its changes. It ends with this
        // block, before Press has to deal with the next box.
        BoxReader boxes(BoxReader::No);
        dynamic_cast<CESRefusalLetter*>(window)->CloseDialog();
        EXPECT_EQ(boxes.texts.size(), 1u) << "it would be lost";
    }
    const char* company = "00000000100";
    // The colleague's number arrives after the window has loaded. The save must leave it alone
    // instead of writing back the empty value that the window knows.
    user.ChangeCompany(
        [=](Company& kept) { kept["refusal-line"].FindOrAdd("company", company).Set("internet-number", "0707000"); });
    EXPECT_EQ(Press(window, CESRefusalLetter::SaveButton), "저장 완료");
    EXPECT_EQ(user.Kept("refusal-line", "company", company, "internet-number"), "0707000") << "a colleague's";
    EXPECT_EQ(user.Kept("refusal-line", "company", company, "name"), "한빛, 안경원");
    // The two fields are compared as one text: if anything of "02-abc" had been kept in either,
    // more than the ten digits of 080-123-4567 would come out.
    EXPECT_EQ(user.Kept("refusal-line", "company", company, "refusal-number") +
                  user.Kept("refusal-line", "company", company, "local-number"),
              "0801234567");
}

// The destructor's body closes the windows first; the logged-in user, a member, goes after them.
class OperatorsSettings : public testing::Test {
protected:
    ~OperatorsSettings() override { CloseOpenDialogs(); }
    LoggedInUser user{LoggedInUser::OperatorsStaff};
};

TEST_F(OperatorsSettings, TakeAUserAwayFromAMainUser) {
    using C = CESAdminSetupMultiLogin;
    CWnd* window = OpenDialog<C>();
    const auto rows = [=](int list) { return GridworkGetRowCount(window->GetDlgItem(list)); };
    window->SendMessage(WM_BUTTON_CLICK, C::SearchButton);
    ASSERT_TRUE(Until([=] { return rows(CompanySearch::Companies) > 0; }));
    window->SendMessage(WM_GRID_CELLCLICK, CompanySearch::Companies, PackCell(0, 1));
    // Clicking a company fetches its users, so the lists of main and sub users fill some time
    // later.
    ASSERT_TRUE(Until([=] { return rows(C::Mains) == 1 && rows(C::Subs) == 1; }));
    GridworkSetBodyCheckBox(window->GetDlgItem(C::Subs), 0, 0, 1, 0);
    window->SendMessage(WM_BUTTON_CLICK, C::UnmakeSub);
    EXPECT_EQ(rows(C::Free), 3);
    {
        BoxReader boxes(BoxReader::No);
        CWnd* companies = window->GetDlgItem(CompanySearch::Companies);
        // A click in the grid moves the focus before the window hears of it. As the answer is No,
        // the window has to put the focus back to row 0, whose users it still shows.
        GridworkSetBodyFocusRow(companies, 1);
        window->SendMessage(WM_GRID_CELLCLICK, CompanySearch::Companies, PackCell(1, 1));
        EXPECT_EQ(boxes.texts.size(), 1u) << "the changes would be lost";
        EXPECT_EQ(GridworkGetBodyFocusRow(companies), 0) << "these are still its users";
    }
    // This user was free when the window loaded. The save must send the one user that was changed
    // here, or the old state would overwrite the colleague's change.
    user.ChangeCompany([](Company& company) { company["users"].Find("id", "0215881003")->Set("main-user", "0215881001"); });
    EXPECT_EQ(Press(window, C::SaveButton), "저장되었습니다.");
    EXPECT_EQ(user.Kept("users", "id", "0215881002", "main-user"), "");
    EXPECT_EQ(user.Kept("users", "id", "0215881003", "main-user"), "0215881001") << "a colleague's";
}

}  // namespace
