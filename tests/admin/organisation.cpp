/*
 * Tests the administrator's windows for departments, their members, the names of ranks and duties,
 * and the permissions to see colleagues' calls. The fixtures build on one another: the login comes
 * first, then the window, and for ranks and duties a second window on top of the chart. Tests send
 * the windows the messages that the tree and the grids would send, wait until the saving is over,
 * and compare the screen with the company file. Many first change that file as a colleague would,
 * so that a save has to cope with data newer than what the window has loaded.
 */
#include "admin/organisation/CESAdminManager.h"
#include "admin/organisation/CESAdminRankDuty.h"
#include "admin/organisation/chartform.h"
#include "admin/permissions/CESAdminPermit.h"
#include "admin/permissions/permissionsform.h"
#include "tests/admin/AdminWindows.h"
#include "tests/support/LateAnswer.h"
#include "tests/support/ScriptedServer.h"

namespace {

class Administrator : public AdminWindows {
protected:
    // Gives pointers into the table of the company passed in, so that object has to outlive the
    // result and its table must not change meanwhile. SameText matches numbers despite leading
    // zeros, so "3" also finds a padded 3.
    std::vector<const Entry*> Kept(Company& company, const char* table, const char* column, const char* text) {
        std::vector<const Entry*> found;
        for (const Entry& entry : company[table].entries)
            if (SameText(entry.Text(column), text)) found.push_back(&entry);
        return found;
    }

    // Being a member of the base class, it is built before the windows of the derived fixtures,
    // which need the login when they open.
    LoggedInUser user;  // who has the administrator's right
};

class OrganisationChart : public Administrator {
protected:
    OrganisationChart() {
        Until([&] { return RowCount(window, chart::Members) == 2; });
    }
    CWnd* Tree() { return window.GetDlgItem(chart::Tree); }
    // Searches depth first and returns the first item with this label, or null if there is none.
    // Without from it starts at the root; the recursive call passes the current item and so goes
    // on among its children. Of two items with the same label, the upper one in the tree is found.
    HTREEITEM Item(const char* name, HTREEITEM from = nullptr) {
        for (HTREEITEM item = from ? TreeGetChildItem(Tree(), from) : TreeGetRootItem(Tree()); item;
             item = TreeGetNextSiblingItem(Tree(), item)) {
            CString text;
            TreeGetItemText(Tree(), item, &text);
            if (text == name) return item;
            if (const HTREEITEM below = Item(name, item)) return below;
        }
        return nullptr;
    }
    // Sends what the tree's menu would send, without opening the menu. SendMessage returns after
    // the window has handled the message, so chosen may live on the stack. The department is
    // looked up by its label at the time of the call.
    LRESULT Command(int command, const char* department) {
        const PopupMenu_st chosen{.command = command, .text = {}, .item = Item(department)};
        return window.SendMessage(WM_TREE_MENUCOMMAND, chart::Tree, reinterpret_cast<LPARAM>(&chosen));
    }
    // Stands in for the end of an edit in the tree: the item is named by its present label and the
    // new one goes along as the edited text.
    LRESULT Rename(const char* department, const char* name) {
        NMTVDISPINFO edit{};
        edit.item.hItem = Item(department);
        edit.item.pszText = name;
        return window.SendMessage(WM_TREE_ENDLABELEDIT, chart::Tree, reinterpret_cast<LPARAM>(&edit));
    }
    CString Shown() {
        CString name;
        LabelGetText(window.GetDlgItem(chart::DepartmentName), &name);
        return name;
    }

    // Initialised before the constructor's body runs, which therefore can wait for the members of
    // the department shown first.
    CESAdminManager& window = *OpenDialog<CESAdminManager>();
};

TEST_F(OrganisationChart, ShowsTheFirstDepartmentWithMembersAndMovesOne) {
    EXPECT_EQ(Shown(), "판매");
    const TreeDropInfo_st drop{.value = 12, .item = Item("판매"), .target = Item("검안"), .text = "00000000012"};
    // While the server is asked, another department is chosen: the member leaves the one it was in.
    window.SendMessage(WM_TREE_DROP, chart::Tree, reinterpret_cast<LPARAM>(&drop));
    // Selecting another department now must not change where the member is taken from: 판매 goes
    // from two members to one, and 검안, which is department 3, ends with two.
    TreeSelectItem(Tree(), Item("검안"));
    ASSERT_TRUE(Until([&] { return RowCount(window, chart::Members) == 2; }));
    TreeSelectItem(Tree(), Item("판매"));
    EXPECT_TRUE(Until([&] { return RowCount(window, chart::Members) == 1; }));
    Company company(user.server.CompanyFile());
    EXPECT_EQ(Kept(company, "members", "department", "3").size(), 2u);
}

TEST_F(OrganisationChart, PutsADraggedMemberWhereItIsDropped) {
    // The second pass drags the same member back up. Rows count from 0 but the stored order counts
    // from 1, so the drop on row 1 gives order 2 and the drop on row 0 gives order 1.
    for (const auto& [from, to] : {std::pair{0, 1}, {1, 0}}) {
        const CString dragged = CellText(window, chart::Members, from, chart::Name);
        window.SendMessage(WM_GRID_ROWDROP, chart::Members, PackCell(from, to));
        // Waiting for the save as well keeps the second drag from starting too early and lets the
        // next line read the finished order.
        EXPECT_TRUE(Until([&] { return CellText(window, chart::Members, to, chart::Name) == dragged && !window.IsSaving(); }));
        EXPECT_EQ(user.Kept("members", "key", "1", "order"), CString::Formatted("%d", to + 1));
    }
}

TEST_F(OrganisationChart, AddsTheLinesThatAreInNoDepartment) {
    Click(window, chart::AddButton);
    CWnd* lines = nullptr;
    // The window with the lines is known just by being the active one, so the wait stores each
    // candidate and goes on until it is another window than the chart and has its one row.
    ASSERT_TRUE(Until([&] { return (lines = CWnd::GetActiveWindow()) != &window && lines && RowCount(*lines, 4074) == 1; }));
    TickRow(*lines, 4074, 0);
    BoxReader boxes;
    // The second click must add nothing: the test expects a single box and a single member for
    // user 14.
    for (int i = 0; i < 2; ++i) Click(*lines, 4072);
    Until([&] { return window.IsSaving(); });
    // Closing during the save has to wait for it. The new member comes after the two already in
    // the department, hence the order 3 below.
    window.CloseDialog();
    EXPECT_TRUE(Until([&] { return !FirstOpen<CESAdminManager>(); }));
    EXPECT_EQ(boxes.texts, std::vector<CString>{"총 선택 [1]중 성공 [1], 중복 [0] 입니다."});
    Company company(user.server.CompanyFile());
    ASSERT_EQ(Kept(company, "members", "user", "14").size(), 1u);
    EXPECT_EQ(Kept(company, "members", "user", "14")[0]->Text("department"), "2");
    EXPECT_EQ(Kept(company, "members", "user", "14")[0]->Text("order"), "3") << "though the window was closed at once";
}

TEST_F(OrganisationChart, DeletesOnlyWhatIsEmptyAndNamesNothingTwice) {
    // Runs one action with a box reader of its own and returns the first text. If no box comes,
    // the result is empty, so the comparison fails instead of reading from an empty vector.
    const auto told = [&](const std::function<void()>& act) {
        BoxReader boxes;
        act();
        Until([&] { return !boxes.texts.empty(); });
        return boxes.texts.empty() ? CString() : boxes.texts[0];
    };
    EXPECT_EQ(told([&] { Command(chart::Delete, "본점"); }), "최상위 부서는 삭제할수 없습니다.");
    EXPECT_EQ(told([&] { Command(chart::Delete, "판매"); }), "부서에 팀원이 존재하므로 삭제할수 없습니다.");
    // The spaces round the name are dropped before the comparison, so this counts as the existing
    // 판매.
    EXPECT_EQ(told([&] { Rename("검안", " 판매 "); }), "부서명 (판매)은 존재합니다.");
    Rename("검안", "렌즈");
    EXPECT_TRUE(Until([&] { return Item("렌즈") != nullptr; }));
    BoxReader boxes(BoxReader::Yes);
    Command(chart::Delete, "분점");
    EXPECT_TRUE(Until([&] { return !Item("분점"); }));
}

TEST_F(OrganisationChart, KeepsWhatAColleagueHasChangedMeanwhile) {
    // Writes one column of one entry on the server. The open window is not told, so it goes on
    // with the values it loaded.
    const auto change = [&](const char* table, const char* by, const char* text, const char* column, const char* value) {
        user.ChangeCompany([&](Company& company) { company[table].Find(by, text)->Set(column, value); });
    };
    change("members", "key", "1", "mobile", "01099998888");
    // The window still has the former mobile number. Saving the duty must send that one change and
    // leave the colleague's number alone.
    ChooseInCell(window, chart::Members, 0, chart::Duty, "2");
    EXPECT_TRUE(Until([&] { return SameText(user.Kept("members", "1", "duty"), "2"); }));
    EXPECT_EQ(user.Kept("members", "1", "mobile"), "01099998888");

    change("members", "key", "1", "department", "3");
    // The member is in department 3 by now, though the window still lists it here. The number is
    // kept as digits only, and the department stays 3.
    TypeIntoCell(window.GetDlgItem(chart::Members), 0, chart::Mobile, "010-1234-5678");
    EXPECT_TRUE(Until([&] { return user.Kept("members", "1", "mobile") == "01012345678"; }));
    EXPECT_TRUE(SameText(user.Kept("members", "1", "department"), "3"));

    change("departments", "code", "00003", "parent", "00004");
    Rename("검안", "렌즈");
    EXPECT_TRUE(Until([&] { return user.Kept("departments", "code", "00003", "name") == "렌즈"; }));
    EXPECT_TRUE(SameText(user.Kept("departments", "code", "00003", "parent"), "4"));

    // 분점 is department 4. It now has 검안 below it and member 2 in it, and the check for departments
    // below comes first. Once 검안 is back under department 1, the member is the reason for the
    // refusal.
    change("members", "key", "2", "department", "4");
    BoxReader boxes(BoxReader::Yes);
    Command(chart::Delete, "분점");  // was empty, and had nothing below it
    EXPECT_TRUE(Until([&] { return !boxes.texts.empty(); }));
    EXPECT_EQ(boxes.texts[0], "하위 부서가 존재하므로 삭제할수 없습니다.");
    change("departments", "code", "00003", "parent", "00001");
    Command(chart::Delete, "분점");
    EXPECT_TRUE(Until([&] { return boxes.texts.size() == 2; }));
    EXPECT_EQ(boxes.texts[1], "부서에 팀원이 존재하므로 삭제할수 없습니다.");
}

TEST_F(OrganisationChart, SavesTheCellThatTheUserTypesInWhenItCloses) {
    CWnd* const members = window.GetDlgItem(chart::Members);
    GridworkSetBodyEditFocus(members, 0, chart::Mobile);
    // Leaves the text in the cell's open editor. No other cell is chosen afterwards, so the
    // closing itself has to take the text over and save it.
    GridworkSetGridEditText(members, 0, chart::Mobile, "010-1234-5678");
    window.CloseDialog();
    EXPECT_TRUE(Until([&] { return !FirstOpen<CESAdminManager>(); }));
    EXPECT_EQ(user.Kept("members", "1", "mobile"), "01012345678");
}

TEST_F(OrganisationChart, SavesTheCellThatAClickOnDeleteLeaves) {
    // With answers of this code held back, the save of the cell is still pending when Delete is
    // pressed. The box must then speak of the earlier change, and the number must still arrive
    // after the release.
    LateAnswer late(user, [](const TrRow& row) { return row.Text(trheader::code) == "9104"; });
    TickRow(window, chart::Members, 1);
    TypeIntoCell(window.GetDlgItem(chart::Members), 0, chart::Mobile, "010-1234-5678");
    EXPECT_EQ(Press(&window, chart::DeleteButton, BoxReader::Yes).Find("앞서 변경한 내용"), 0);
    late.Release();
    EXPECT_TRUE(Until([&] { return user.Kept("members", "1", "mobile") == "01012345678"; }));
}

// Inherits the chart's window too and opens the names window from it, so both are open during
// these tests.
class RanksAndDuties : public OrganisationChart {
protected:
    enum { Duties = 4111, AddDuty = 4116 };
    enum Column { Name = 1, Save, Delete, Up, Down };
    RanksAndDuties() {
        Until([&] { return RowCount(names, Duties) == 2; });
    }
    // Joins a column over the whole table in stored order, with a space after each entry, hence
    // the space at the end of the expected texts. It does not filter by company.
    CString Saved(const char* table, const char* column) {
        CString all;
        Company company(user.server.CompanyFile());
        for (const Entry& entry : company[table].entries) all += entry.Text(column) + " ";
        return all;
    }

    CESAdminRankDuty& names = *OpenDialog<CESAdminRankDuty>(window);
};

TEST_F(RanksAndDuties, LeaveMembersTheirDutiesWhenTheOrderChanges) {
    ClickCell(names, Duties, 0, Up);
    ClickCell(names, Duties, 0, Down);
    EXPECT_TRUE(names.IsSaving()) << "a second click waits";
    EXPECT_TRUE(Until([&] { return CellText(names, Duties, 0, Name) == "검안"; }));
    // The codes stay in their places and the names change over, so members' codes have to follow.
    // From "1 1 2 1", the next test's unchanged state, the first three become 2 2 1; the fourth is
    // not touched.
    EXPECT_EQ(Saved("members", "duty"), "2 2 1 1 ");
    EXPECT_EQ(Saved("duties", "name"), "검안 판매 진료 ");
}

TEST_F(RanksAndDuties, ExchangeOnlyWhatTheUserSees) {
    // The server now has the order that the user is about to ask for. Exchanging again would undo
    // it, so the window must show a box, load the new names and leave the members' duties as they
    // are.
    user.ChangeCompany([](Company& company) {  // as a colleague who presses the same button
        company["duties"].entries[0].Set("name", "검안");
        company["duties"].entries[1].Set("name", "판매");
    });
    const BoxReader boxes;
    ClickCell(names, Duties, 0, Down);
    EXPECT_TRUE(Until([&] { return !boxes.texts.empty(); }));
    EXPECT_EQ(CellText(names, Duties, 0, Name), "검안");
    EXPECT_EQ(Saved("members", "duty"), "1 1 2 1 ");
}

TEST_F(RanksAndDuties, AskBeforeAColleaguesNameIsReplaced) {
    user.ChangeCompany([](Company& company) { company["duties"].entries[0].Set("name", "상담"); });
    TypeIntoCell(names.GetDlgItem(Duties), 0, Name, "접수");
    const BoxReader boxes(BoxReader::No);
    // The server's name is no longer the one loaded, so saving asks first. No drops the typed 접수
    // and brings 상담 into the cell.
    ClickCell(names, Duties, 0, Save);
    EXPECT_TRUE(Until([&] { return CellText(names, Duties, 0, Name) == "상담"; }));
    EXPECT_EQ(boxes.texts.size(), 1u);
    EXPECT_EQ(Saved("duties", "name"), "상담 검안 진료 ");
}

TEST_F(RanksAndDuties, PutBackWhatWasExchangedBeforeARefusal) {
    enum { Ranks = 4109 };
    std::vector<CString> saved;
    // Each text is added to saved before count goes up, and the test reads saved after it has seen
    // 3, so no lock is needed. Both are declared before the server and therefore outlive it.
    std::atomic<int> count = 0;
    const ScriptedServer server([&](ScriptedServer::Connection& connection) {
        // A syllable takes two bytes here, so 5 for the code, 4 for the name and 46 spaces make
        // the 55 bytes that are also read from each request.
        const std::string ranks = std::string(17, ' ') + "002" + "00001점장" + std::string(46, ' ') + "00002사원";
        for (std::string record = connection.ReceiveRecord(); !record.empty(); record = connection.ReceiveRecord()) {
            const TrRow request(record);
            if (request.Number(trheader::code) == 9107) {
                saved.push_back(request.Rows(tr9107::entries)[0].Text({0, 55}));
                // Sends the request back as its own answer, except that the second one gets an
                // error code. An exchange takes two saves, so this fails with the first half
                // already done.
                connection.Send(++count == 2 ? record.replace(63, 6, "000404") : record);
            } else {
                // The answer carries the value that the request gave as its asker, so that it
                // finds its way back.
                const auto* asker = reinterpret_cast<const void*>(request.LongNumber(trheader::replyTo));
                connection.Send(ServerRecord(9106, ranks, 260, asker));
            }
        }
    });
    ASSERT_TRUE(MTServerConnect(LoggedInUser::id, nullptr, "127.0.0.1", server.Port()));
    const BoxReader boxes;
    ClickCell(names, Ranks, 0, Down);
    EXPECT_TRUE(Until([&] { return count == 3 && !names.IsSaving(); }));
    // The first save gives code 1 the name 사원, the second is refused, and the third gives code 1
    // its 점장 back. Code 2 never changed, so nothing is sent for it.
    EXPECT_EQ(saved, (std::vector<CString>{"00001사원", "00002점장", "00001점장"}));
    EXPECT_EQ(CellText(names, Ranks, 0, Name), "점장");
}

TEST_F(RanksAndDuties, GiveANewDutyACodeThatNobodyHas) {
    user.ChangeCompany([](Company& company) {
        Entry& added = company["duties"].entries.emplace_back();  // by a colleague
        for (const auto& [column, text] : {std::pair{"code", "00003"}, {"name", "상담"}, {"company", "00000000100"}})
            added.Set(column, text);
    });
    Click(names, AddDuty);
    TypeIntoCell(names.GetDlgItem(Duties), 2, Name, "포장");
    // The window knows two duties and would take 3 as the next code, but a colleague has used that
    // meanwhile. The new duty must get 4.
    ClickCell(names, Duties, 2, Save);
    EXPECT_TRUE(Until([&] { return Saved("duties", "name").Find("포장") > 0; }));
    EXPECT_EQ(Saved("duties", "code"), "00001 00002 00001 00003 4 ");
}

TEST_F(OrganisationChart, ShowsWhatTheServerHasAfterARefusal) {
    // Takes the right away after the window has opened, so the refusal comes from the server when
    // the duty is saved.
    user.ChangeCompany([](Company& company) { company["administrators"].entries.clear(); });
    BoxReader boxes;
    ChooseInCell(window, chart::Members, 0, chart::Duty, "2");
    EXPECT_TRUE(Until([&] { return !boxes.texts.empty() && RowCount(window, chart::Members) == 2; }));
    EXPECT_EQ(boxes.texts[0], "권한이 없습니다.");
    EXPECT_EQ(CellText(window, chart::Members, 0, chart::Duty), "판매");
}

TEST_F(OrganisationChart, StaysAsItIsWhenTheServerIsAway) {
    ServerDisConnectAll();
    BoxReader boxes;
    EXPECT_NE(window.SendMessage(WM_GRID_ROWDROP, chart::Members, PackCell(0, 1)), 0) << "the row would move";
    // As the tree moves a department that the user drops on another.
    const HTREEITEM dragged = Item("검안"), target = Item("분점");
    // Both handles were looked up before this copy exists, as afterwards two items bear the same
    // label.
    const HTREEITEM created = TreeInsertItemB(Tree(), "검안", target, TVI_LAST);
    const TreeDropInfo_st copied{.created = created, .item = dragged, .text = {}};
    window.SendMessage(WM_TREE_ITEMMOVE, chart::Tree, reinterpret_cast<LPARAM>(&copied));
    TreeDeleteItem(Tree(), dragged);
    // The original is deleted by now, so the drop names the copy. As the server cannot be asked,
    // the window has to undo the move: 검안 stays and 분점 has nothing below it.
    const TreeDropInfo_st dropped{.item = created, .target = target, .text = {}};
    window.SendMessage(WM_TREE_DROP, chart::Tree, reinterpret_cast<LPARAM>(&dropped));
    EXPECT_TRUE(Item("검안"));
    EXPECT_FALSE(TreeGetChildItem(Tree(), Item("분점")));
    EXPECT_EQ(Shown(), "판매");
}

class Permissions : public Administrator {
protected:
    // Chooses the user in row 1, number 12, whose entries Seen reads, and waits for his three
    // colleagues.
    Permissions() {
        Until([&] { return RowCount(window, permissions::Users) == 4; });
        ClickCell(window, permissions::Users, 1);
        Until([&] { return RowCount(window, permissions::Permitted) == 3; });
    }
    // Reads the entries of kind 0 in stored order and shortens each line to its last two digits.
    CString Seen() {  // by user 12
        CString lines;
        Company company(user.server.CompanyFile());
        for (const Entry* lamp : Kept(company, "lamps", "user", "12"))
            if (lamp->Text("kind") == "0") lines += lamp->Text("line").Right(2) + " ";
        return lines;
    }

    CESAdminPermit& window = *OpenDialog<CESAdminPermit>();
};

TEST_F(Permissions, HideTheCallsOfOneColleagueFromAnother) {
    TickRow(window, permissions::Permitted, 0);
    Click(window, permissions::ForbidButton);
    EXPECT_EQ(RowCount(window, permissions::Forbidden), 1);
    Told(window, permissions::SaveButton, "저장 완료");
    // The rows were 11, 13 and 14. The user himself has no row but is saved as well, as the last.
    EXPECT_EQ(Seen(), "13 14 12 ");
    Company company(user.server.CompanyFile());
    EXPECT_EQ(Kept(company, "lamps", "user", "12").size(), 5u) << "his busy lamps stay";
}

TEST_F(Permissions, KeepWhatAColleagueHasDecidedMeanwhile) {
    const auto forbid = [&](int row) {
        TickRow(window, permissions::Permitted, row);
        Click(window, permissions::ForbidButton);
    };
    forbid(0);
    Told(window, permissions::SaveButton, "저장 완료");
    EXPECT_EQ(Seen(), "13 14 12 ");
    // Takes 13 off in the window without saving. The colleague then turns 14 into 11, so the save
    // has to join both changes: 13 and 14 are gone, 11 and 12 remain.
    forbid(0);
    user.ChangeCompany([](Company& company) {  // he may see line 11 again, and 14 no more
        for (Entry& lamp : company["lamps"].entries)
            if (lamp.Text("kind") == "0" && SameText(lamp.Text("user"), "12") && SameText(lamp.Text("line"), "14"))
                lamp.Set("line", "00000000011");
    });
    Told(window, permissions::SaveButton, "저장 완료");
    EXPECT_EQ(Seen(), "11 12 ");
}

// The first request of the save empties the list, and so the next one finds it.
TEST_F(Permissions, StayThoughTheAnswerToTheirFirstRequestIsLate) {
    for (const int row : {0, 1}) TickRow(window, permissions::Permitted, row);
    Click(window, permissions::ForbidButton);
    Told(window, permissions::SaveButton, "저장 완료");
    EXPECT_EQ(Seen(), "14 12 ");

    LateAnswer late(user, [](const TrRow& row) { return row.Text(trheader::code) == "9206"; });
    TickRow(window, permissions::Forbidden, 0);
    Click(window, permissions::PermitButton);
    BoxReader boxes;
    Click(window, permissions::SaveButton);
    late.LetTimePass(window);
    // Saves again while the first request's answer is still held back. The list that request
    // emptied must not count as a colleague's decision: 14 stays, 11 is added and 13 remains
    // hidden.
    Click(window, permissions::SaveButton);
    late.Release();
    EXPECT_TRUE(Until([&] { return boxes.texts.back() == "저장 완료" && !window.IsSaving(); }));
    EXPECT_EQ(Seen(), "11 14 12 ") << "and nobody else";
}

TEST_F(Permissions, AreNotSavedWhenNobodyIsLeft) {
    for (const int row : {0, 1, 2}) TickRow(window, permissions::Permitted, row);
    Click(window, permissions::ForbidButton);
    Told(window, permissions::SaveButton, "조회가능 리스트가 비어 있으면");
    Company company(user.server.CompanyFile());
    // These are the two busy lamps. No entry of kind 0 was kept before, though the window listed
    // three colleagues as permitted, and the refused save adds none.
    EXPECT_EQ(Kept(company, "lamps", "user", "12").size(), 2u);
}

}  // namespace
