/*
 * Operates the windows that assign users to departments and representative numbers, and codes to
 * industries, as a user would: choose a group, tick rows, move them between the free ones and the
 * members, and save. What counts in the end is what the server has kept, read through Kept, and
 * what the message boxes said, read through BoxReader. Answers arrive while messages are handled,
 * so the tests wait with Until before they look or click again.
 */
#include "controls/edit/Typefield.h"
#include "stats/organisation/CESstatsDirect.h"
#include "stats/organisation/CESStatsGroup.h"
#include "stats/organisation/CESStatsJobKind.h"
#include "stats/organisation/GroupInput.h"
#include "tests/support/LateAnswer.h"
#include "tests/support/windows.h"
#include "uibase/dialog/opendialogs.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace {

using testing::ElementsAre;
using C = AssignmentDialog;

// Google Test makes a new fixture for each test, so changes to a company don't carry over to the
// next one.
class Organisation : public testing::Test {
protected:
    Organisation() = default;
    explicit Organisation(LoggedInUser::Staff staff) : user_(staff) {}
    // Answers yes to whatever the windows ask on closing, such as about moves that weren't saved.
    // The windows close in this body, while user_ still exists.
    ~Organisation() override {
        BoxReader boxes(BoxReader::Yes);
        CloseOpenDialogs();
    }

    CWnd* List(int item) const { return window->GetDlgItem(item); }
    // Waits for both lists and for the join button, since a test may only tick and move once the
    // chosen group has been loaded.
    bool HasRows(int free, int members) const {
        return Until([&] {
            return GridworkGetRowCount(List(C::Free)) == free && GridworkGetRowCount(List(C::Members)) == members &&
                   IsButtonEnabled(List(C::JoinButton));
        });
    }
    // Searches the tree depth first and tries again until the item has arrived. A failed assertion
    // leaves only this method, not the test that called it. The item is kept in chosen for menu
    // commands and renaming.
    void Choose(const char* name) {
        CWnd* tree = List(C::Groups);
        HTREEITEM found = nullptr;
        const std::function<void(HTREEITEM)> look = [&](HTREEITEM item) {
            for (; item && !found; item = TreeGetNextSiblingItem(tree, item)) {
                CString text;
                TreeGetItemText(tree, item, &text);
                if (text == name) found = item;
                // Also runs after a match, but the loop inside then ends at once because found is
                // set.
                look(TreeGetChildItem(tree, item));
            }
        };
        ASSERT_TRUE(Until([&] { return look(TreeGetRootItem(tree)), found != nullptr; }));
        TreeSelectItem(tree, found);
        chosen = found;
    }
    // Finds rows by their hidden key, as their order changes when others move. A key that isn't
    // listed ticks nothing and reports nothing.
    void Tick(int list, const char* key) {
        for (int row = 0; row < GridworkGetRowCount(List(list)); ++row) {
            CString hidden;
            GridworkGetBodyHideItem(List(list), row, &hidden);
            if (SameText(hidden, key)) GridworkSetBodyCheckBox(List(list), row, 0, 1, 0);
        }
    }
    // Returns all box texts since act began. It waits until the last one is something other than
    // "?", so a message that comes after act has returned is included. If none comes, the caller's
    // comparison fails.
    std::vector<CString> Told(const std::function<void()>& act, BoxReader::Button answer = BoxReader::Ok) {
        BoxReader boxes(answer);
        act();
        Until([&] { return !boxes.texts.empty() && boxes.texts.back() != "?"; });
        return boxes.texts;
    }
    CString Member(const char* user, const char* column) { return user_.Kept("counted-users", "user", user, column); }

    // What the user types into the window that opens meanwhile.
    void Type(const std::vector<const char*>& texts, const std::function<void()>& act) {
        // The input window is open while act is still running, so a timer has to do the typing. It
        // does nothing until a GroupInput is the active window, then fills consecutive fields and
        // presses the add button.
        const TimerId timer = SetTimer(nullptr, 0, 20, [&](HWND, TimerId) {
            CWnd* input = CWnd::GetActiveWindow();
            if (!dynamic_cast<GroupInput*>(input)) return;
            int field = GroupInput::FirstField;
            for (const char* text : texts) EditSetWindowText(input->GetDlgItem(field++), text, 1);
            input->SendMessage(WM_BUTTON_CLICK, GroupInput::AddButton);
        });
        act();
        KillTimer(nullptr, timer);
    }

    LoggedInUser user_;
    CESBaseDlgEx* window = nullptr;
    HTREEITEM chosen = nullptr;
};

// Saving without a move is refused first. Then 14 joins and 13 leaves, so the counts are 1 and 1
// before and after, and only the kept entries show the exchange.
TEST_F(Organisation, SavesOnlyWhoHasMovedIntoADepartment) {
    window = OpenDialog<CESStatsGroup>();
    Choose("검안팀");
    ASSERT_TRUE(HasRows(1, 1));
    EXPECT_THAT(Told([&] { Click(*window, C::SaveButton); }), ElementsAre("변경된 내용이 없습니다."));
    Tick(C::Free, "14");
    Click(*window, C::JoinButton);
    Tick(C::Members, "13");
    Click(*window, C::LeaveButton);
    EXPECT_THAT(Told([&] { Click(*window, C::SaveButton); }), ElementsAre("저장 완료"));
    // Two columns joined into one text: the code "02" and the parent "000".
    EXPECT_EQ(Member("14", "code") + Member("14", "parent"), "02000");
    EXPECT_EQ(Member("13", "code"), "");
    EXPECT_EQ(Member("11", "code") + Member("12", "parent"), "01001") << "others stay where they are";
    EXPECT_TRUE(HasRows(1, 1)) << "the same department is shown again";
}

TEST_F(Organisation, SendsAsManyRequestsAsItsUsersTake) {
    constexpr int many = 400, first = 1000;
    // Added before the window opens, so that its first list already contains them.
    user_.ChangeCompany([](Company& company) {
        for (int i = 0; i < many; ++i) {
            Entry& user = company["users"].FindOrAdd("key", CString::Formatted("%011d", first + i));
            user.Set("id", CString::Formatted("02158%05d", first + i));
            user.Set("name", "새직원");
        }
    });
    window = OpenDialog<CESStatsGroup>();
    Choose("검안팀");
    // The 400 new users and user 14 are free, hence 401 rows, and the loop below runs up to and
    // including row 400. With the one member there already, 402 are expected at the end.
    ASSERT_TRUE(HasRows(many + 1, 1));
    for (int row = 0; row <= many; ++row) GridworkSetBodyCheckBox(List(C::Free), row, 0, 1, 0);
    Click(*window, C::JoinButton);
    EXPECT_THAT(Told([&] { Click(*window, C::SaveButton); }), ElementsAre("저장 완료"));
    // The first and the last of the new users, so that a request missing at either end would show.
    EXPECT_EQ(Member("1000", "code") + Member("1399", "code"), "0202");
    EXPECT_TRUE(HasRows(0, many + 2));
}

TEST_F(Organisation, KeepsTheMovesThatTheServerRefuses) {
    window = OpenDialog<CESStatsGroup>();
    Choose("검안팀");
    ASSERT_TRUE(HasRows(1, 1));
    // The window has loaded its lists by now and still shows user 14, so only the server can
    // notice that the user is gone.
    user_.ChangeCompany([](Company& company) { company["users"].Remove("key", "14"); });
    Tick(C::Free, "14");
    Click(*window, C::JoinButton);
    EXPECT_THAT(Told([&] { Click(*window, C::SaveButton); }), ElementsAre("에러: 사용자를 찾을 수 없습니다."));
    EXPECT_EQ(GridworkGetRowCount(List(C::Members)), 2);
}

TEST_F(Organisation, LeavesEverybodyWhereTheyAreWhileTheCompanyIsChosen) {
    window = OpenDialog<CESStatsGroup>();
    Choose("한빛안경원");
    // HasRows would wait in vain here, because it needs the join button that stays disabled for
    // the company itself.
    ASSERT_TRUE(Until([&] { return GridworkGetRowCount(List(C::Free)) == 1; }));
    EXPECT_EQ(GridworkGetRowCount(List(C::Members)), 3);
    EXPECT_FALSE(IsButtonEnabled(List(C::JoinButton)));
}

// The command carries the item that was clicked, which needn't be the one selected: the second
// removal is of another department than the chosen one.
TEST_F(Organisation, DeletesTheDepartmentThatWasClickedOnceItIsEmpty) {
    constexpr int deletes = 3;
    window = OpenDialog<CESStatsGroup>();
    Choose("렌즈");
    const HTREEITEM lenses = chosen;
    Choose("검안팀");
    ASSERT_TRUE(HasRows(1, 1));
    const auto remove = [&](HTREEITEM item) {
        const PopupMenu_st menu{.command = deletes, .text = {}, .item = item};
        window->SendMessage(WM_TREE_MENUCOMMAND, C::Groups, reinterpret_cast<LPARAM>(&menu));
    };
    BoxReader boxes(BoxReader::Yes);
    remove(chosen);
    // One box asks and the second one refuses. For the empty department only the question appears,
    // and the result has to be read from the server.
    ASSERT_TRUE(Until([&] { return boxes.texts.size() == 2; }));
    EXPECT_EQ(boxes.texts[1], "소속인원이 존재하므로 삭제할 수 없습니다.");
    boxes.texts.clear();
    remove(lenses);
    ASSERT_TRUE(Until([&] { return boxes.texts.size() == 1; }));
    ASSERT_TRUE(Until([&] { return user_.Kept("counted-departments", "3", "name") == "none"; }));
    EXPECT_EQ(user_.Kept("counted-departments", "4", "name"), "검안팀");
}

// Moves two users in one after the other and takes the second out again before saving, so only 13
// may be sent.
TEST_F(Organisation, KeepsUsersOfARepresentativeNumberAndDeletesOnlyOnesWithoutThem) {
    window = OpenDialog<CESstatsDirect>();
    ASSERT_TRUE(Until([&] { return GridworkGetRowCount(List(C::Groups)) == 2; }));
    window->SendMessage(WM_GRID_CELLCLICK, C::Groups, PackCell(1, 1));
    ASSERT_TRUE(HasRows(2, 0));
    Tick(C::Free, "13");
    Click(*window, C::JoinButton);
    Tick(C::Free, "14");
    Click(*window, C::JoinButton);
    CString first;
    GridworkGetBodyHideItem(List(C::Members), 0, &first);
    EXPECT_TRUE(SameText(first, "14")) << "the last one moved comes first";
    Tick(C::Members, "14");
    Click(*window, C::LeaveButton);
    EXPECT_THAT(Told([&] { Click(*window, C::SaveButton); }), ElementsAre("저장 완료"));
    EXPECT_EQ(Member("13", "number"), "0215881009");
    EXPECT_EQ(Member("13", "code"), "02") << "what else the user belongs to stays";

    ASSERT_TRUE(HasRows(1, 1));
    Tick(C::Groups, "1");
    BoxReader boxes(BoxReader::Yes);
    Click(*window, CESstatsDirect::DeleteButton);
    // Again a question and a refusal, as the ticked number still has users.
    ASSERT_TRUE(Until([&] { return boxes.texts.size() == 2; }));
    EXPECT_EQ(boxes.texts[1], "소속된 인원이 존재합니다.");
}

TEST_F(Organisation, LeavesTheNameThatAColleagueHasGivenANumber) {
    window = OpenDialog<CESstatsDirect>();
    ASSERT_TRUE(Until([&] { return GridworkGetRowCount(List(C::Groups)) == 2; }));
    // Changes the name on the server after the list was loaded. The ticked row still shows the old
    // name, and since a tick alone is no change, saving must not write that name back.
    user_.ChangeCompany([](Company& company) { company["counted-numbers"].FindOrAdd("key", "1").Set("name", "새 이름"); });
    Tick(C::Groups, "1");
    EXPECT_THAT(Told([&] { Click(*window, C::SaveButton); }), ElementsAre("변경된 내용이 없습니다."));
    EXPECT_EQ(user_.Kept("counted-numbers", "1", "name"), "새 이름");
}

// An answer to a save may only settle what was sent with it. Both halves hold an answer back,
// change something meanwhile and then let it through.
TEST_F(Organisation, LeavesWhatIsChangedBeforeALateAnswer) {
    constexpr int name = 2;
    window = OpenDialog<CESstatsDirect>();
    ASSERT_TRUE(Until([&] { return GridworkGetRowCount(List(C::Groups)) == 2; }));
    window->SendMessage(WM_GRID_CELLCLICK, C::Groups, PackCell(1, 1));
    ASSERT_TRUE(HasRows(2, 0));
    BoxReader boxes;
    {
        // Holds back the answer to code 6913 until Release. The block ends its life before the
        // user connects again below.
        LateAnswer late(user_, [](const TrRow& row) { return row.Text(trheader::code) == "6913"; });
        TypeIntoCell(List(C::Groups), 0, name, "처음");
        Click(*window, C::SaveButton);
        late.LetTimePass(*window);
        TypeIntoCell(List(C::Groups), 0, name, "나중");
        late.Release();
        EXPECT_TRUE(Until([&] { return boxes.texts.back() == "저장 완료" && !window->HoldsInput(); }));
    }
    EXPECT_EQ(CellText(List(C::Groups), 0, name), "나중");
    // The later name was typed after the save was sent, so it still counts as unsaved.
    EXPECT_TRUE(window->WouldLose());

    user_.Connect();
    window = OpenDialog<CESStatsGroup>();
    Choose("검안팀");
    ASSERT_TRUE(HasRows(1, 1));
    boxes.texts.clear();
    LateAnswer late(user_, [](const TrRow& row) { return row.Text(trheader::code) == "6911"; });
    NMTVDISPINFO edit{};
    edit.item.hItem = chosen;
    edit.item.pszText = "새 이름";
    // Ends a renaming in the tree, whose answer is held back while user 14 is moved. The move has
    // to survive it: one member becomes two.
    window->SendMessage(WM_TREE_ENDLABELEDIT, C::Groups, reinterpret_cast<LPARAM>(&edit));
    late.LetTimePass(*window);
    Tick(C::Free, "14");
    Click(*window, C::JoinButton);
    late.Release();
    EXPECT_TRUE(Until([&] { return boxes.texts.back() == "저장 완료" && !window->HoldsInput(); }));
    EXPECT_EQ(GridworkGetRowCount(List(C::Members)), 2);
}

// Only the operator's staff may change them.
struct Industries : Organisation {
    Industries() : Organisation(LoggedInUser::OperatorsStaff) {}
};

// Adds a code, moves one in and moves one out, and expects a single message for all three.
TEST_F(Industries, GetCodesAndLoseThemInOneSave) {
    user_.ChangeCompany([](Company& company) { company["industry-codes"].FindOrAdd("key", "90").Set("code", "47859"); });
    window = OpenDialog<CESStatsJobKind>();
    Choose("서점");
    ASSERT_TRUE(HasRows(3, 1)) << "two have the same code";
    Tick(C::Free, "4");
    Click(*window, C::JoinButton);
    Tick(C::Members, "2");
    Click(*window, C::LeaveButton);
    // A click on the grid's head opens the input window; its two fields take the name and the
    // code.
    Type({"전자책 소매업", "47619"}, [&] { window->SendMessage(WM_GRID_HEADCLICK, C::Members, PackCell(0, 3)); });
    EXPECT_THAT(Told([&] { Click(*window, C::SaveButton); }), ElementsAre("저장 완료"));
    EXPECT_EQ(user_.Kept("industry-codes", "code", "47619", "industry"), "002");
    // Group "001" and industry "002" joined into one text.
    EXPECT_EQ(user_.Kept("industry-codes", "4", "group") + user_.Kept("industry-codes", "4", "industry"), "001002");
    EXPECT_EQ(user_.Kept("industry-codes", "2", "group") + user_.Kept("industry-codes", "90", "group"), "");
}

}  // namespace
