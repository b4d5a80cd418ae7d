/*
 * Works the company window as staff would, then checks both what it shows and what the server
 * keeps. The fixture opens the window, runs the search and holds on to its two pages, whose fields
 * and grid the tests fill in. Answers come some time after the click that asks for them, so the
 * tests wait for a row count, a text or a box before they read a result. A colleague's changes are
 * written straight into the server's company file, unknown to the open window.
 */
#include "admin/companies/CESAdminMain.h"
#include "admin/companies/companyform.h"
#include "admin/lines/linesform.h"
#include "admin/registration/CESAdminProvider.h"
#include "admin/registration/registrationform.h"
#include "store/Ledgerbase.h"
#include "tests/admin/AdminWindows.h"
#include "tests/support/LateAnswer.h"

namespace {

enum Page { Data = 1, Lines = 2 };
enum LineColumn { Name = 3, UserId = 4, Password = 6, Extension = 7, Product = 11, Recording = 12 };

class Companies : public StaffWindows {
protected:
    // The member initialisers run first, so window is already open here. ASSERT_TRUE does not
    // compile in a constructor, so the result of Until is dropped.
    Companies() {
        Click(window, 4057);
        Until([&] { return RowCount(window, CompanySearch::Companies) == 20; });
        data = window.GetDlgItem(Data);
        lines = window.GetDlgItem(Lines);
    }
    // The first company has four lines.
    void OpenFirst() {
        ClickCell(window, CompanySearch::Companies, 0);
        ASSERT_TRUE(Until([&] { return RowCount(*lines, companylines::Lines) == 4; }));
    }
    // Relies on the Add button putting the new line last, hence the row count less one: after
    // OpenFirst the first call fills row 4. It saves nothing; the test has to click Save.
    void AddLine(const char* name, const char* id) {
        Click(*lines, companylines::AddButton);
        const int row = RowCount(*lines, companylines::Lines) - 1;
        for (const auto& [column, text] : {std::pair{Name, name}, {UserId, id}, {Password, "secret"}, {Extension, "609"}})
            TypeIntoCell(lines->GetDlgItem(companylines::Lines), row, column, text);
        ChooseInCell(*lines, companylines::Lines, row, Product, "1");
    }

    // Reads the company file anew on each call, so it tells what the server has and not what the
    // grid shows. A missing line gives "none", which differs from a line with an empty name.
    CString UserWithId(const char* id) {
        Company company(user.server.CompanyFile());
        const Entry* found = company["users"].Find("id", id);
        return found ? found->Text("name") : CString("none");
    }

    CESAdminMain& window = *OpenDialog<CESAdminMain>();
    CWnd *data, *lines;
};

TEST_F(Companies, ShowTheOneThatWasClickedLast) {
    ClickCell(window, CompanySearch::Companies, 0);
    // No wait comes between the clicks, so answers for the first company may still be on their
    // way. That one has four lines and this one two, so the row count tells them apart.
    ClickCell(window, CompanySearch::Companies, 2);
    ASSERT_TRUE(Until([&] { return RowCount(*lines, companylines::Lines) == 2; }));
    EXPECT_EQ(FieldContent(*data, companydata::Name), "바른치과");
    EXPECT_EQ(CellText(*lines, companylines::Lines, 0, Name), "윤바른");
    EXPECT_TRUE(Until([&] { return FieldContent(*data, companydata::Memo).Find("점심시간") == 0; }));
}

TEST_F(Companies, KeepAMemoThatIsTypedWhileTheCompanyIsSaved) {
    // Read before the save, because the privacy level chosen below belongs to the edited company
    // and must not replace the setting of the user's own.
    const int ownMasking = GetSecurityInfo(GetMainID());
    user.ChangeCompany([](Company& company) { company["company"].Find("id", "100")->Set("branch", "00000000301"); });
    OpenFirst();
    TypeInto(*data, companydata::Memo, "새 특이사항");
    TypeInto(*data, companydata::Representative, "김한결");
    ComboSetCurSel(data->GetDlgItem(companydata::Privacy), 3);
    // The memo has a save button of its own, so its text has to outlast this save in the field and
    // is sent further down.
    Told(*data, companydata::SaveButton, "저장 완료");
    EXPECT_EQ(FieldContent(*data, companydata::Memo), "새 특이사항");
    EXPECT_EQ(FieldContent(*data, companydata::BranchName), "중앙영업점") << "though the reply may lack it";
    EXPECT_EQ(GetSecurityInfo(GetMainID()), ownMasking) << "another company's";
    Told(*data, companydata::SaveMemoButton, "저장 완료");
    Company company(user.server.CompanyFile());
    EXPECT_EQ(company["company"].Find("id", "100")->Text("representative"), "김한결");
    EXPECT_EQ(company["company-memos"].Find("company", "100")->Text("text"), "새 특이사항");
}

TEST_F(Companies, AskBeforeWhatWasTypedAfterSavingIsLost) {
    OpenFirst();
    TypeInto(*data, companydata::Memo, "보낸 내용");
    Click(*data, companydata::SaveMemoButton);
    // Typed before the save's answer is waited for, so that answer confirms the former text while
    // this one is still unsaved.
    TypeInto(*data, companydata::Memo, "보낸 뒤에 쓴 내용");
    BoxReader boxes(BoxReader::No);
    ASSERT_TRUE(Until([&] { return boxes.texts.size() == 1; }));
    // The first box was the save's answer. This click brings the second, a question, and No keeps
    // the company and its memo in place.
    ClickCell(window, CompanySearch::Companies, 2);
    ASSERT_TRUE(Until([&] { return boxes.texts.size() == 2; }));
    EXPECT_EQ(boxes.texts[1].Find("저장하지 않은 내용이 있습니다"), 0);
    EXPECT_EQ(FieldContent(*data, companydata::Memo), "보낸 뒤에 쓴 내용");
}

TEST_F(Companies, ChangeUnaskedOnceANewOneIsSaved) {
    Click(*data, companydata::NewButton);
    for (const int item : {companydata::Name, companydata::Representative, companydata::RepresentativeNumber})
        TypeInto(*data, item, "0244440000");
    Told(*data, companydata::SaveButton, "저장 완료");
    EXPECT_NE(FieldContent(*data, companydata::Id), "");
    TypeInto(*data, companydata::RepresentativeNumber, "0215881000");
    Told(*data, companydata::SaveButton, "02-1588-1000 대표번호는 존재하는 번호입니다.");
    // Puts back the number that was saved, after 0215881000 was refused as taken. The fields equal
    // the saved ones again, so the click below has nothing to ask about.
    TypeInto(*data, companydata::RepresentativeNumber, "0244440000");
    BoxReader boxes;
    ClickCell(window, CompanySearch::Companies, 2);
    EXPECT_TRUE(Until([&] { return FieldContent(*data, companydata::Name) == "바른치과"; }));
    EXPECT_TRUE(boxes.texts.empty());
}

TEST_F(Companies, KeepWhatAColleagueHasChangedMeanwhile) {
    OpenFirst();
    // The memo can arrive later than the lines OpenFirst waits for, and formerMemo must hold the
    // loaded text.
    ASSERT_TRUE(Until([&] { return FieldContent(*data, companydata::Memo) != ""; }));
    const CString formerMemo = FieldContent(*data, companydata::Memo);
    user.ChangeCompany([](Company& company) {
        company["company"].Find("id", "100")->Set("address", "서울 중구 을지로 9");
        company["company-memos"].Find("company", "100")->Set("text", "동료의 메모");
        company["users"].Find("id", "0215881001")->Set("password", "theirs");
        company["users"].entries.erase(
            std::ranges::find(company["users"].entries, CString("0215881004"), [](const Entry& each) { return each.Text("id"); }));
    });
    TypeInto(*data, companydata::Representative, "김한결");
    Told(*data, companydata::SaveButton, "저장 완료");
    EXPECT_EQ(user.Kept("company", "id", "00000000100", "representative"), "김한결");
    EXPECT_EQ(user.Kept("company", "id", "00000000100", "address"), "서울 중구 을지로 9");

    TypeInto(*data, companydata::Memo, "내 메모");
    EXPECT_NE(Told(*data, companydata::SaveMemoButton, "다른 사용자가", BoxReader::No)[0].Find("동료의 메모"), -1);
    // With the loaded text back in the field the user has changed nothing, so this save leaves the
    // colleague's memo on the server and shows it.
    TypeInto(*data, companydata::Memo, formerMemo);
    Told(*data, companydata::SaveMemoButton, "저장 완료");
    EXPECT_EQ(user.Kept("company-memos", "company", "100", "text"), "동료의 메모");
    EXPECT_EQ(FieldContent(*data, companydata::Memo), "동료의 메모");

    // Row 3 is the line the colleague has erased. Row 0 takes the new name beside the new
    // password, while row 3 must not come back through the save.
    for (const int row : {0, 3}) TickRow(*lines, companylines::Lines, row);
    for (const int row : {0, 3}) TypeIntoCell(lines->GetDlgItem(companylines::Lines), row, Name, "새 이름");
    Told(*lines, companylines::SaveButton, "저장 완료");
    EXPECT_EQ(UserWithId("0215881001"), "새 이름");
    EXPECT_EQ(user.Kept("users", "id", "0215881001", "password"), "theirs");
    EXPECT_EQ(UserWithId("0215881004"), "none") << "a colleague has deleted it";
}

TEST_F(Companies, CloseOnceAnotherWindowOfTheCompanyHasSaved) {
    OpenFirst();
    Click(*data, companydata::RegistrationButton);
    auto* registrations = FirstOpen<CESAdminProvider>();
    ASSERT_TRUE(HasRows(*registrations, registration::History, 1));
    TypeInto(*registrations, registration::FirstEmail, "bill@hanbit.test");
    const BoxReader boxes;
    Click(*registrations, registration::SaveContactsButton);
    // Asks to close while the contacts are still being saved: the window is there right after the
    // call and goes by itself later.
    window.CloseDialog();
    EXPECT_TRUE(FirstOpen<CESAdminMain>());
    EXPECT_TRUE(Until([] { return !FirstOpen<CESAdminMain>(); }));
    EXPECT_EQ(user.Kept("business-records", "1", "email"), "bill@hanbit.test");
}

TEST_F(Companies, SaveThreeNewLinesOnlyWhenAllAreWhole) {
    OpenFirst();
    AddLine("하나", "0215881011");
    AddLine("둘", "0215881012");
    AddLine("셋", "0215881013");
    // Rows 0 to 3 are the kept lines, so row 6 is the third new one. Without its extension the
    // whole save is refused, and the first new line must not reach the server either.
    TypeIntoCell(lines->GetDlgItem(companylines::Lines), 6, Extension, "");
    Told(*lines, companylines::SaveButton, "선택하신 회선정보에 필수항목");
    EXPECT_EQ(UserWithId("0215881011"), "none");
    TypeIntoCell(lines->GetDlgItem(companylines::Lines), 6, Extension, "613");
    Told(*lines, companylines::SaveButton, "저장 완료");
    EXPECT_EQ(UserWithId("0215881011") + UserWithId("0215881012") + UserWithId("0215881013"), "하나둘셋");
}

TEST_F(Companies, TakeNoNewLineForADeletedOneThatIsSavedLate) {
    OpenFirst();
    LateAnswer late(user, [](const TrRow& row) { return row.Text(trheader::code) == "9002"; });
    const BoxReader boxes;
    AddLine("하나", "0215881011");
    Click(*lines, companylines::SaveButton);
    late.LetTimePass(window);
    ASSERT_TRUE(Until([&] { return boxes.texts.size() == 1; }));
    // Takes out the line whose save is unanswered, so the next one added gets the same row, 4. The
    // late answer must not be taken as that row's.
    Click(*lines, companylines::DeleteButton);
    AddLine("둘", "0215881012");
    late.Release();
    ASSERT_TRUE(Until([&] { return boxes.texts.size() == 2; }));
    EXPECT_EQ(RowCount(*lines, companylines::Lines), 5);
    Click(*lines, companylines::SaveButton);
    EXPECT_TRUE(Until([&] { return boxes.texts.size() == 3; }));
    EXPECT_EQ(UserWithId("0215881011") + UserWithId("0215881012"), "하나둘");
}

TEST_F(Companies, SaveANewLineAgainThatTheServerHasAlready) {
    OpenFirst();
    AddLine("하나", "0215881011");
    LateAnswer late(user, [](const TrRow& row) { return row.Text(trheader::code) == "9002"; });
    {
        const BoxReader boxes;
        Click(*lines, companylines::SaveButton);
        late.LetTimePass(window);
        ServerDisConnectAll();
        user.ChangeCompany([](Company& company) {  // as if it had been saved before the connection was lost
            // The copy supplies the other columns, including a name that is not yet the one typed.
            Entry& line = company["users"].entries.emplace_back(*company["users"].Find("id", "0215881001"));
            line.Set("key", "00000000090");
            line.Set("id", "0215881011");
        });
        EXPECT_TRUE(Until([&] { return boxes.texts.size() == 2; }));
    }
    // The ID is on the server already, yet the save must succeed and leave the typed name in entry
    // 90.
    Told(*lines, companylines::SaveButton, "저장 완료");
    EXPECT_EQ(user.Kept("users", "90", "name"), "하나");
}

TEST_F(Companies, DeleteALineOnlyOnYes) {
    OpenFirst();
    TickRow(*lines, companylines::Lines, 3);
    Told(*lines, companylines::DeleteButton, "[강누리]", BoxReader::No);
    EXPECT_EQ(RowCount(*lines, companylines::Lines), 4);
    EXPECT_EQ(Told(*lines, companylines::DeleteButton, "삭제 완료").size(), 2u);
    EXPECT_EQ(RowCount(*lines, companylines::Lines), 3);
    EXPECT_EQ(UserWithId("0215881004"), "none");
}

TEST_F(Companies, ApplyAChoiceOnlyToLinesThatAllowIt) {
    OpenFirst();
    for (const int row : {0, 3}) TickRow(*lines, companylines::Lines, row);  // Centrex, and an exchange's
    ButtonSetCurrentState(lines->GetDlgItem(companylines::ForAllTicked), 1);
    BoxReader boxes;
    // Both rows are ticked, but the choice suits row 0 alone: row 3 must still read Tapewise, and
    // one box comes.
    ChooseInCell(*lines, companylines::Lines, 0, Recording, "1");
    ASSERT_TRUE(Until([&] { return boxes.texts.size() == 1; }));
    EXPECT_EQ(CellText(*lines, companylines::Lines, 0, Recording), "Centrex");
    EXPECT_EQ(CellText(*lines, companylines::Lines, 3, Recording), "Tapewise");
}

}  // namespace
