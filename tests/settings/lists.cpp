/*
 * Tests the settings pages that are lists: customer groups, counselling types, lines and the
 * company's own customer fields. A row is typed into and ticked, then saved or deleted, and the
 * result is compared in three places: on the server, in the grid and in the lists that the program
 * keeps for its windows. Ticks decide what is sent, so text in rows without one has to survive a
 * save. Other tests let a colleague change the data meanwhile, close the page early or hold back
 * the server's answer.
 */
#include "settings/lists/CESSetupAccount.h"
#include "settings/lists/CESSetupGroup.h"
#include "settings/lists/CESSetupResult.h"
#include "settings/lists/CESUserItem.h"
#include "tests/settings/SettingsWindows.h"
#include "tests/support/LateAnswer.h"
#include "transactions/customers.h"
#include "uibase/requests/waittexts.h"

namespace {

constexpr int save = EditedListDialog::SaveButton, remove = EditedListDialog::DeleteButton;

TEST_F(SettingsWindows, AddAGroupBehindTheHighestCodeThatThereIs) {
    constexpr const char* secondLine = "0215881002";  // logged in here as well
    _ESUserInfo second;
    second.userId = secondLine;
    AddSubUserInfo(second);
    LoadUserEnvInfo(secondLine, "");
    // The highest code now stands first: 00002, then 00001. A new code made from the last entry
    // would be 00002 again, where 00003 is right.
    user.ChangeCompany([](Company& company) { std::swap(company["groups"].entries[0], company["groups"].entries[1]); });
    CWnd* page = OpenPage<CESSetupGroup>();
    CWnd* groups = page->GetDlgItem(CESSetupGroup::Groups);
    ASSERT_TRUE(HasRows(groups, 2));
    AddRow(groups, 4);
    TypeIntoCell(groups, 2, 2, "병원, 약국");
    TypeIntoCell(groups, 0, 2, "바뀐 이름");  // isn't ticked, and so isn't saved
    Tick(groups, 2);
    EXPECT_EQ(Press(page, save), "저장 완료");
    EXPECT_EQ(user.Kept("groups", "code", "00003", "name"), "병원, 약국");
    // Through the swap this group is row 0, the one that was typed into but not ticked, so the
    // server has its old name.
    EXPECT_EQ(user.Kept("groups", "code", "00002", "name"), "단체");
    EXPECT_EQ(CellText(groups, 0, 2), "바뀐 이름") << "what was typed waits for its own save";
    {
        BoxReader boxes(BoxReader::No);
        dynamic_cast<CESSetupMain*>(page->GetParent())->CloseDialog();
        EXPECT_EQ(boxes.texts.size(), 1u) << "it would be lost";
    }
    std::vector<_ESGroupMng> kept;
    // The save was made for the first user, yet the list of the second one, in the same company,
    // has to hold the new group too.
    GetGroupMngList(secondLine, kept);
    ASSERT_EQ(kept.size(), 3u);
    EXPECT_EQ(kept[0].name, "단체") << "windows know only what was saved";
}

TEST_F(SettingsWindows, LeaveWhatAColleagueHasChangedMeanwhile) {
    user.ChangeCompany([](Company& company) {
        Entry& group = company["groups"].entries.emplace_back();
        group.Set("code", "00003");
        group.Set("name", "곧 없는 그룹");
    });
    CWnd* page = OpenPage<CESSetupGroup>();
    CWnd* groups = page->GetDlgItem(CESSetupGroup::Groups);
    ASSERT_TRUE(HasRows(groups, 3));
    AddRow(groups, 4);
    TypeIntoCell(groups, 1, 2, "단체 고객");
    TypeIntoCell(groups, 2, 2, "다른 이름");
    TypeIntoCell(groups, 3, 2, "새 그룹");
    // Row 0 is ticked though nothing was typed into it, so its old name must not overwrite the one
    // that the colleague gives it below.
    for (int row = 0; row < 4; ++row) Tick(groups, row);
    // Between loading and saving, the colleague renames 00001, deletes 00003 and takes 00004, the
    // code that the new row would have had.
    user.ChangeCompany([](Company& company) {
        company["groups"].Find("code", "00001")->Set("name", "오랜 단골");
        std::erase_if(company["groups"].entries, [](const Entry& group) { return group.Text("code") == "00003"; });
        Entry& group = company["groups"].entries.emplace_back();
        group.Set("code", "00004");
        group.Set("name", "동료의 그룹");
    });
    BoxReader boxes;
    page->SendMessage(WM_BUTTON_CLICK, save);
    // Two boxes are awaited here, so the test collects the texts itself and lets the save run on
    // between them.
    EXPECT_TRUE(Until([&] { return boxes.texts.size() == 2; }));
    EXPECT_EQ(user.Kept("groups", "code", "00001", "name"), "오랜 단골");
    EXPECT_EQ(user.Kept("groups", "code", "00002", "name"), "단체 고객");
    EXPECT_EQ(user.Kept("groups", "code", "00003", "name"), "none") << "it isn't made again";
    EXPECT_EQ(user.Kept("groups", "code", "00004", "name"), "동료의 그룹");
    // The new group moves on to the next free code, because 00004 belongs to the colleague by now.
    EXPECT_EQ(user.Kept("groups", "code", "00005", "name"), "새 그룹");
}

TEST_F(SettingsWindows, KnowWhatWasSavedAlsoWhenTheyHaveClosedMeanwhile) {
    CWnd* page = OpenPage<CESSetupGroup>();
    CWnd* groups = page->GetDlgItem(CESSetupGroup::Groups);
    ASSERT_TRUE(HasRows(groups, 2));
    TypeIntoCell(groups, 0, 2, "늘 오는 손님");
    Tick(groups, 0);
    page->SendMessage(WM_BUTTON_CLICK, save);
    // Messages are handled one at a time, just until the server has the name. Waiting any longer
    // could let the page fetch its list again, which is the step that has to happen without it.
    MSG next;
    while (user.Kept("groups", "code", "00001", "name") != "늘 오는 손님" && GetMessage(&next)) RouteMessage(next);
    CloseOpenDialogs();  // before the new list has come
    // The page is gone, so it can't pass the new list on; the program's own list must be brought
    // up to date all the same.
    EXPECT_TRUE(Until([] {
        std::vector<_ESGroupMng> kept;
        GetGroupMngList(LoggedInUser::id, kept);
        return !kept.empty() && kept.front().name == "늘 오는 손님";
    }));
}

TEST_F(SettingsWindows, StayWhereTheUserIsWhenAListIsSaved) {
    user.ChangeCompany([](Company& company) {
        // Codes 10 to 39 are 30 groups and make 32 with the two that exist, enough to scroll the
        // list.
        for (int code = 10; code < 40; ++code)
            company["groups"].entries.emplace_back().Set("code", CString::Formatted("%05d", code));
    });
    CWnd* page = OpenPage<CESSetupGroup>();
    CWnd* groups = page->GetDlgItem(CESSetupGroup::Groups);
    ASSERT_TRUE(HasRows(groups, 32));
    GridworkSetBodyTopRow(groups, 12);
    GridworkSetBodyFocusRow(groups, 17);
    TypeIntoCell(groups, 17, 2, "새 이름");
    Tick(groups, 17);
    EXPECT_EQ(Press(page, save), "저장 완료");
    // A save fetches the list anew, which must put back both the scrolled position and the focus
    // instead of starting at row 0.
    EXPECT_EQ(GridworkGetBodyTopRow(groups), 12);
    EXPECT_EQ(GridworkGetBodyFocusRow(groups), 17);
}

TEST_F(SettingsWindows, AskAlsoForWhatStandsInAnOpenCell) {
    CWnd* page = OpenPage<CESSetupGroup>();
    CWnd* groups = page->GetDlgItem(CESSetupGroup::Groups);
    ASSERT_TRUE(HasRows(groups, 2));
    // The cell's edit box is left open, so the text is in that box and not yet in the grid.
    // Closing has to take it over first, or the page would see no change and ask nothing.
    GridworkSetBodyEditFocus(groups, 0, 2);
    CWnd::GetFocus()->SetWindowText("바뀐 이름");
    BoxReader boxes(BoxReader::No);
    dynamic_cast<CESSetupMain*>(page->GetParent())->CloseDialog();
    EXPECT_EQ(boxes.texts.size(), 1u);
    EXPECT_EQ(CellText(groups, 0, 2), "바뀐 이름");
}

TEST_F(SettingsWindows, DeleteGroupsWithoutCustomersOnly) {
    user.ChangeCompany([](Company& company) {
        Entry& empty = company["groups"].entries.emplace_back();
        empty.Set("code", "00003");
        empty.Set("name", "빈 그룹");
    });
    CWnd* page = OpenPage<CESSetupGroup>();
    CWnd* groups = page->GetDlgItem(CESSetupGroup::Groups);
    ASSERT_TRUE(HasRows(groups, 3));
    // Row 0 is a group that has customers, row 2 the empty one added above. The question therefore
    // names 1 that can't be deleted and 1 that remains, and Yes deletes just the latter.
    Tick(groups, 0);
    Tick(groups, 2);
    EXPECT_EQ(Press(page, remove, BoxReader::Yes),
              "고객이 있는 1건의 그룹은 삭제가 불가능합니다\r\n나머지 1개 그룹을 삭제하시겠습니까?");
    EXPECT_TRUE(HasRows(groups, 2));
    EXPECT_EQ(user.Kept("groups", "code", "00001", "name"), "단골");
    EXPECT_EQ(user.Kept("groups", "code", "00003", "name"), "none");
}

TEST_F(SettingsWindows, CountCounsellingTypesThatOnlyOlderCallsHave) {
    CWnd* page = OpenPage<CESSetupResult>();
    CWnd* types = page->GetDlgItem(CESSetupResult::Types);
    ASSERT_TRUE(HasRows(types, 3));
    AddRow(types, 4);
    // Three types are listed, yet the new one gets 5 and not 4, as codes that are found in older
    // calls count as taken.
    EXPECT_EQ(CellText(types, 3, 2), "5");
    {
        BoxReader boxes;
        // This name has 31 characters. It is refused with a box, and the cell goes back to the
        // name it had.
        TypeIntoCell(types, 0, 3, "0123456789012345678901234567890");
        EXPECT_TRUE(Until([&] { return !boxes.texts.empty(); }));
    }
    EXPECT_EQ(CellText(types, 0, 3), "주문") << "too long a name is given up";
    TypeIntoCell(types, 3, 3, "수리");
    Tick(types, 3);
    // This row is added after the tick on row 3 and gets none itself. The first save must leave it
    // in the grid with its code 6, and the second one sends it.
    AddRow(types, 4);
    TypeIntoCell(types, 4, 3, "환불");
    EXPECT_EQ(Press(page, save), "저장되었습니다.");
    EXPECT_EQ(CellText(types, 4, 2) + CellText(types, 4, 3), "6환불") << "it waits for its own save";
    Tick(types, 4);
    EXPECT_EQ(Press(page, save), "저장되었습니다.");
    EXPECT_EQ(user.Kept("counselling-types", "code", "00006", "name"), "환불");
    EXPECT_EQ(user.Kept("counselling-types", "code", "00005", "name"), "수리");
}

TEST_F(SettingsWindows, KeepWhatTheyDoNotKnowOfALine) {
    // The grid shows this line's product as a name, so the kept 9 can't be read back from the
    // cell. Saving the name must send the 9 and the password on unchanged.
    user.ChangeCompany([](Company& company) { company["users"].Find("id", "0215881002")->Set("product", "9"); });
    CWnd* page = OpenPage<CESSetupAccount>();
    CWnd* lines = page->GetDlgItem(CESSetupAccount::Lines);
    ASSERT_TRUE(HasRows(lines, 4));
    EXPECT_EQ(CellText(lines, 1, 5), "KT");
    TypeIntoCell(lines, 1, 1, "");
    Tick(lines, 1);
    // An empty name is refused with a box about required fields; Find returns a position of 0 or
    // more if the words are in its text.
    EXPECT_GE(Press(page, save).Find("필수항목"), 0);
    TypeIntoCell(lines, 1, 1, "이바다, 상담");
    EXPECT_EQ(Press(page, save), "저장 완료");
    EXPECT_EQ(user.Kept("users", "id", "0215881002", "name"), "이바다, 상담");
    EXPECT_EQ(user.Kept("users", "id", "0215881002", "product"), "9");
    EXPECT_EQ(user.Kept("users", "id", "0215881002", "password"), "1234");
}

TEST_F(SettingsWindows, SaveWhatIsTypedBeforeALateAnswer) {
    // Each row tells how to open a window, where to type, which transaction saves it and where the
    // server keeps the name. The same steps then run for all three.
    const struct {
        std::function<CESBaseDlgEx*()> open;
        int save, list, row, column;
        const char *code, *table, *keyColumn, *key;
    } windows[] = {
        {[this] { return OpenPage<CESSetupGroup>(); }, save, CESSetupGroup::Groups, 0, 2, "2002", "groups", "code", "1"},
        {[this] { return OpenPage<CESSetupAccount>(); }, save, CESSetupAccount::Lines, 1, 1, "2005", "users", "key", "12"},
        {[] { return OpenDialog<CESUserItem>(); }, CESUserItem::SaveButton, CESUserItem::Fields, 0, 1, "3014", "customer-fields",
         "number", "1"},
    };
    for (const auto& each : windows) {
        SCOPED_TRACE(each.code);
        user.Connect();
        CESBaseDlgEx& window = *each.open();
        CWnd* const list = window.GetDlgItem(each.list);
        // Rows alone don't mean that the window is ready; while it holds input back, typing would
        // come too early.
        ASSERT_TRUE(Until([&] { return GridworkGetRowCount(list) > each.row && !window.HoldsInput(); }));
        LateAnswer late(user, [&](const TrRow& row) {
            // Code 3014 both reads and saves. Requests with mode 0 read, so they are let through,
            // and just the answer to the save is held back.
            const bool onlyReads = row.Text(trheader::code) == "3014" && row.Text(tr3014::mode) == "0";
            return row.Text(trheader::code) == each.code && !onlyReads;
        });
        BoxReader boxes;
        const auto typeAndSave = [&](const char* text) {
            TypeIntoCell(list, each.row, each.column, text);
            Tick(list, each.row);
            Click(window, each.save);
        };
        // The first text is saved and its answer held back; the second is typed and saved while
        // the window still waits. Then the answer is released.
        typeAndSave("처음");
        late.LetTimePass(window);
        typeAndSave("나중");
        late.Release();
        ASSERT_TRUE(Until([&] { return !window.HoldsInput(); }));
        // The window may have left the second text unsaved. It must then have said so, and another
        // click saves it; in both cases the later text has to win.
        if (window.WouldLose()) {
            EXPECT_EQ(boxes.texts.back(), waittexts::savedBefore);
            Click(window, each.save);
        }
        EXPECT_TRUE(Until([&] { return !window.HoldsInput() && !window.WouldLose(); }));
        EXPECT_EQ(user.Kept(each.table, each.keyColumn, each.key, "name"), "나중");
    }
}

TEST_F(SettingsWindows, NameTheCompanysOwnFields) {
    CWnd* window = OpenDialog<CESUserItem>();
    CWnd* fields = window->GetDlgItem(CESUserItem::Fields);
    ASSERT_TRUE(HasRows(fields, 5));
    // Row 0 has a name of its own, while row 2 shows the name made up from its number, 3.
    EXPECT_EQ(CellText(fields, 0, 1) + CellText(fields, 2, 1), "시력고객지정3");
    TypeIntoCell(fields, 2, 1, "생일");
    GridworkSetBodyCheckBox(fields, 2, 2, 1, 0);
    TypeIntoCell(fields, 0, 1, "");
    // The second save repeats the first without a change: the fields are replaced and not added,
    // so the count stays 5.
    for (int i = 0; i < 2; ++i) EXPECT_EQ(Press(window, CESUserItem::SaveButton), "저장 완료");
    EXPECT_EQ(user.Count("customer-fields"), 5u);
    EXPECT_EQ(user.Kept("customer-fields", "number", "3", "name"), "생일");
    std::vector<_tagESTemplate> kept;
    GetUserItemList(LoggedInUser::id, kept);
    ASSERT_EQ(kept.size(), 5u);
    // The emptied name of the first field adds nothing to the text, so the third field's name and
    // its flag 1 are what remains.
    EXPECT_EQ(kept[0].first.Text() + kept[2].first.Text() + kept[2].flag.Text(), "생일1");
}

}  // namespace
