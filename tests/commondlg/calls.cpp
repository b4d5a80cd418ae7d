/*
 * Checks the windows that list calls: searching, paging, masking, export, and changing or deleting
 * memos. The fixture logs a user in and gives the company 30 calls from one number, one of them
 * with a memo that a list brings only in part, so that the window has to fetch the rest. Tests
 * open a window, keep it in list for the helpers, send it the messages of clicks and wait with
 * Until, because answers come later. What was saved is read from the company's data and not from
 * the window.
 */
#include "common/days.h"
#include "common/formatting.h"
#include "commondlg/calls/callhistoryform.h"
#include "commondlg/calls/CESCallMemoDlg.h"
#include "commondlg/calls/CESCallRecordAll.h"
#include "controls/combo/Dropsel.h"
#include "controls/edit/Typefield.h"
#include "controls/slider/Glidebar.h"
#include "tests/commondlg/ExportedRows.h"
#include "tests/support/LoggedInUser.h"
#include "tests/support/windows.h"
#include "uibase/dialog/opendialogs.h"

#include <gmock/gmock.h>

using SearchBy = CESCallRecordAll::SearchBy;
using testing::ElementsAre;

namespace {

constexpr const char* caller = "0299998888";
// 30 calls fill two pages of 14 and leave 2, so a sheet with all of them cannot come from the page
// on show.
constexpr int pageSize = 14, calls = 30;

class CallLists : public testing::Test {
protected:
    // Each has a memo; the third's is longer than a list carries.
    CallLists() {
        // Level 0 shows names and numbers whole; a test that wants them masked sets 5.
        SetSecurityInfo(user.id, 0);
        longMemo = "금요일 오후에 방문, ";
        while (longMemo.GetLength() < 400) longMemo += longMemo;
        longMemo += "끝";
        const CString now = WriteMoment(GetLocalTime());  // the same for all, so that they keep their order
        user.ChangeCompany([this, now](Company& company) {
            for (int i = 0; i < calls; ++i) {
                // The keys run from 100 to 129, so row 2 of a list is call 102, the one with the
                // long memo.
                Entry& call = company["calls"].FindOrAdd("key", std::to_string(i + 100));
                for (const char* moment : {"begun", "answered", "ended"}) call.Set(moment, now);
                call.Set("user", user.id);
                call.Set("direction", "in");
                call.Set("number", caller);
                call.Set("memo", i == 2 ? longMemo : CString::Formatted("메모 %d", i));
            }
        });
    }
    // Runs while the user is still logged in, as the members go after it; the windows must not
    // outlive him.
    ~CallLists() override { CloseOpenDialogs(); }

    CWnd* Grid() { return list->GetDlgItem(CESCallListDlg::ListGrid); }
    CString Press(int button, BoxReader::Button answer = BoxReader::Ok) {  // and reads the last that the user is told
        BoxReader boxes(answer);
        list->SendMessage(WM_BUTTON_CLICK, static_cast<WPARAM>(button));
        // With Yes there are two boxes, the question and then the outcome; otherwise one. If none
        // comes in time, the answer is empty.
        Until([&] { return boxes.texts.size() == (answer == BoxReader::Yes ? 2u : 1u); });
        return boxes.texts.empty() ? CString() : boxes.texts.back();
    }

    LoggedInUser user;
    CString longMemo;
    CESBaseDlgEx* list = nullptr;
};

TEST_F(CallLists, HaveAPageWithItsWholeMemosHoweverOftenItIsSearched) {
    auto* history = OpenDialog<CESCallRecordAll>(SearchBy::Everything, "02-9999-8888");
    list = history;
    ASSERT_TRUE(HasRows(Grid(), pageSize));
    // The second search may come while memos for the first are still being fetched; the whole memo
    // must reach its row all the same.
    history->ApplySearch(SearchBy::Number, "02-9999-8888");
    ASSERT_TRUE(HasRows(Grid(), pageSize));
    // The row first shows the beginning that the list carries, and the rest replaces it later.
    EXPECT_TRUE(Until([&] { return CellText(Grid(), 2, callhistory::Memo) == longMemo; }));
    EXPECT_EQ(CellText(Grid(), 0, callhistory::Number), "02-9999-8888");
    EXPECT_EQ(CellText(Grid(), 0, callhistory::CustomerName), "02-9999-8888") << "nobody known";
    EXPECT_EQ(CellText(Grid(), 0, callhistory::State), "수신");
}

TEST_F(CallLists, AreExportedWholeAsTheUserMaySeeThem) {
    SetSecurityInfo(user.id, 5);
    user.ChangeCompany([](Company& company) {
        // The last two calls lose their keys, so there is nothing to ask for them by. They must
        // still be in the sheet, with the memo that came with the list.
        for (const char* key : {"128", "129"}) company["calls"].Find("key", key)->Set("key", "");
    });
    list = OpenDialog<CESCallRecordAll>(SearchBy::Number, caller);
    ASSERT_TRUE(HasRows(Grid(), pageSize));
    const auto rows = ExportedRows(*list);
    // One row of heads and all 30 calls, though the window shows 14. The heads shift the rows by
    // one: the third call is rows[3].
    ASSERT_EQ(rows.size(), calls + 1u);
    EXPECT_THAT(rows[0], ElementsAre("전화구분", "통화시작시각", "종료시각", "통화시간", "통화구분", "내선", "전화번호", "고객명",
                                     "담당자명", "상담결과", "통화메모"));
    EXPECT_EQ(rows[3][callhistory::Memo], longMemo);
    EXPECT_EQ(rows[30][callhistory::Memo], "메모 29");
    for (const int column : {callhistory::Number, callhistory::CustomerName}) EXPECT_GE(rows[1][column].Find('*'), 0);
}

TEST_F(CallLists, AskBeforeTheyCloseWithAHalfSavedSheet) {
    list = OpenDialog<CESCallRecordAll>(SearchBy::Number, caller);
    ASSERT_TRUE(HasRows(Grid(), pageSize));
    EXPECT_TRUE(list->MayClose());
    BoxReader boxes(BoxReader::No);
    list->SendMessage(WM_BUTTON_CLICK, CESCallListDlg::ExportButton);
    // Asked at once and without waiting, as the export must still be running. The No to the
    // question keeps the window open.
    EXPECT_FALSE(list->MayClose());
    EXPECT_GE(boxes.texts.back().Find("저장되지 않습니다"), 0);
}

TEST_F(CallLists, ExportWholeMemosInWhateverColumnTheyStand) {
    class ShortFile : public CESCallRecordAll {
        using CESCallRecordAll::CESCallRecordAll;
        // Puts the memo in column 1 of the sheet, so that whole memos cannot be filled in by the
        // column they have in the window.
        std::vector<GridColumn> SheetColumns() const override {
            return {callhistory::Columns()[callhistory::Number], callhistory::Columns()[callhistory::Memo]};
        }
    };
    list = OpenDialog<ShortFile>(SearchBy::Number, caller);
    ASSERT_TRUE(HasRows(Grid(), pageSize));
    const auto rows = ExportedRows(*list);
    ASSERT_EQ(rows.size(), calls + 1u);
    EXPECT_THAT(rows[3], ElementsAre("02-9999-8888", longMemo));
}

TEST_F(CallLists, AskForWhatIsSearched) {
    auto* history = OpenDialog<CESCallRecordAll>(SearchBy::Everything, "");
    list = history;
    CWnd* text = list->GetDlgItem(callhistory::SearchText);
    BoxReader boxes;
    history->ApplySearch(SearchBy::User, " ");
    // These are 21 characters, which even at two bytes each make 42, just over the limit.
    history->ApplySearch(SearchBy::Customer, "가나다라마바사아자차카타파하가나다라마바사");
    EXPECT_TRUE(Until([&] { return boxes.texts.size() == 2; }));
    EXPECT_THAT(boxes.texts, ElementsAre("검색어를 입력해주세요.", "검색어가 40byte를 초과하였습니다."));
    // Empty pieces are dropped, and the field shows the list as it is searched.
    history->ApplySearch(SearchBy::Extensions, "601,,603,,");
    CString tidied;
    EditGetEditText(text, &tidied);
    EXPECT_EQ(tidied, "601,603");
}

TEST_F(CallLists, OpenOneHistoryOnlyForWhoWantsItSo) {
    for (const int openNew : {0, 1}) {
        SetOpenNewScreen(user.id, openNew);
        for (int i = 0; i < 2; ++i) CESCallRecordAll::Show(user.id, SearchBy::Number, caller);
        // The windows of the first round stay open: two calls share one window, then two more open
        // one each, which makes 3.
        EXPECT_EQ(AllOpen<CESCallRecordAll>().size(), openNew ? 3u : 1u);
    }
}

TEST_F(CallLists, ChangeAMemoOnlyOnceAllOfItIsThere) {
    using Memos = CESCallMemoDlg;
    list = OpenDialog<Memos>();
    EXPECT_EQ(Press(Memos::SaveButton), "수정할 메모를 선택해 주세요!");
    EditSetWindowText(list->GetDlgItem(Memos::SearchText), caller, 1);
    // Entry 2 searches by number; the next test takes entry 1, the customer's name.
    ComboSetCurSel(list->GetDlgItem(Memos::SearchField), 2);
    list->SendMessage(WM_BUTTON_CLICK, Memos::SearchButton);
    ASSERT_TRUE(HasRows(Grid(), 15));
    CWnd* memo = list->GetDlgItem(Memos::Memo);
    list->SendMessage(WM_GRID_CELLCLICK, Memos::ListGrid, PackCell(2, 0));
    // Only the beginning of the memo is there, and saving it now would cut off the rest. The field
    // stays locked until all of it has come.
    EXPECT_FALSE(EditGetEnableEdit(memo));
    ASSERT_TRUE(Until([&] { return EditGetEnableEdit(memo); }));
    CString text;
    EditGetEditText(memo, &text);
    EXPECT_EQ(text, longMemo);

    EditSetWindowText(memo, "새 메모", 1);
    // Brings the page anew, and with it the choice of a call is gone.
    list->SendMessage(WM_PAGER_SELECT, CESCallListDlg::Pages);
    ASSERT_TRUE(Until([&] { return !EditGetEnableEdit(memo); })) << "the page has come anew";
    // Row 0 is left again at once, so that its memo must not end up in the field for row 2.
    for (const int row : {0, 2}) list->SendMessage(WM_GRID_CELLCLICK, Memos::ListGrid, PackCell(row, 0));
    ASSERT_TRUE(Until([&] { return EditGetEnableEdit(memo); }));
    EXPECT_EQ(Press(Memos::SaveButton, BoxReader::Yes), "저장 완료 하였습니다.");
    EXPECT_EQ(user.Kept("calls", "102", "memo"), "새 메모");
    // The row shows the new memo without another search.
    EXPECT_EQ(CellText(Grid(), 2, 4), "새 메모");
    EXPECT_EQ(Press(Memos::DeleteButton, BoxReader::Yes), "삭제 완료 하였습니다.");
    EXPECT_EQ(user.Kept("calls", "102", "memo"), "");
    // A call without a memo leaves this list. Its row is taken out, and no call from the next page
    // moves up, so 15 become 14.
    EXPECT_TRUE(HasRows(Grid(), 14));
    EXPECT_EQ(Press(Memos::DeleteButton), "삭제할 메모를 선택해 주세요!");
}

TEST_F(CallLists, FindMemosByANameOfDigitsAndDashes) {
    using Memos = CESCallMemoDlg;
    user.ChangeCompany([](Company& company) {
        Entry& customer = company["customers"].FindOrAdd("key", "00000000077");
        // Looks like a number, but its dash is part of the name; taken out as for numbers, it
        // would find nobody.
        customer.Set("name", "101-1203");
        // Ties the customer to the calls, which only have a number.
        customer.Set("phone", caller);
    });
    list = OpenDialog<Memos>();
    EditSetWindowText(list->GetDlgItem(Memos::SearchText), "101-1203", 1);
    ComboSetCurSel(list->GetDlgItem(Memos::SearchField), 1);
    Click(*list, Memos::SearchButton);
    // The window takes no input while the search is under way.
    ASSERT_TRUE(Until([&] { return !list->HoldsInput(); }));
    EXPECT_TRUE(HasRows(Grid(), 15));
}

TEST_F(CallLists, LoseNoMemoWhenTheyAreClosed) {
    using Memos = CESCallMemoDlg;
    list = OpenDialog<Memos>();
    Click(*list, Memos::SearchButton);
    ASSERT_TRUE(HasRows(Grid(), 15));
    ClickCell(*list, Memos::ListGrid, 0);
    EXPECT_FALSE(list->WouldLose());
    // An unchanged memo is not sent, as it could replace a newer one.
    EXPECT_EQ(Press(Memos::SaveButton), "변경된 내용이 없습니다.") << "a colleague may have changed it";
    EditSetWindowText(list->GetDlgItem(Memos::Memo), "새 메모", 1);
    EXPECT_TRUE(list->WouldLose()) << "also what stands typed in the field";

    const BoxReader boxes(BoxReader::Yes);
    Click(*list, Memos::DeleteButton);
    // The deletion may still be on its way. The window closes only afterwards, so the test waits
    // for that before it looks at what is kept.
    list->CloseDialog();
    EXPECT_TRUE(Until([] { return !FirstOpen<Memos>(); }));
    EXPECT_EQ(user.Kept("calls", "100", "memo"), "");
}

}  // namespace
