/*
 * Runs the lists of callbacks and of reserved calls against a test server that has more entries
 * than the grid shows at once. The tests fill the company first, open a dialog into the shared
 * list pointer and then search, export or cancel through its buttons. They look both at the grid
 * and at what the company keeps, because paging, searching and cancelling go on after the click
 * that starts them.
 */
#include "common/days.h"
#include "commondlg/callbacks/callbacklistform.h"
#include "commondlg/callbacks/CESCBListDlg.h"
#include "commondlg/reserved/CESAlarmListDlg.h"
#include "controls/combo/Dropsel.h"
#include "controls/edit/Typefield.h"
#include "controls/slider/Glidebar.h"
#include "tests/commondlg/ExportedRows.h"
#include "tests/support/LoggedInUser.h"
#include "tests/support/windows.h"
#include "tests/support/WireTap.h"
#include "uibase/dialog/mainwindow.h"
#include "uibase/dialog/opendialogs.h"

#include <gtest/gtest.h>

namespace {

using Reserved = CESAlarmListDlg;

class FollowUps : public testing::Test {
protected:
    static constexpr int state = 7, choice = 8;  // columns of the reserved calls

    ~FollowUps() override { CloseOpenDialogs(); }

    // Both dialogs have their grid under this id, so it serves for either one. A test has to set
    // list first.
    CWnd* Grid() { return list->GetDlgItem(4050); }
    // Leaves the list open with its first page of 20 out of 1025 calls. Row r holds the call with
    // key r + 1, which the cancelling tests rely on.
    void ListReservedCalls() {
        const CString now = WriteMoment(GetLocalTime());  // the same for all, so that they keep their order
        user.ChangeCompany([now](Company& company) {
            company["reserved-calls"].entries.clear();
            for (int i = 1; i <= 1025; ++i) {
                Entry& call = company["reserved-calls"].FindOrAdd("key", CString::Formatted("%011d", i));
                for (const char* moment : {"registered", "moment"}) call.Set(moment, now);
                call.Set("told", "1");
                // Only the last call is in another state; the total of 1025 shows that it is
                // counted as well.
                call.Set("state", i == 1025 ? "1" : "0");
            }
        });
        list = OpenDialog<Reserved>();
        // The second search must replace the first and not add to it, or the grid would have more
        // than the 20 rows of one page.
        for (int i = 0; i < 2; ++i) Click(*list, Reserved::SearchButton);
        ASSERT_TRUE(HasRows(Grid(), 20)) << "the page comes in two blocks";
        EXPECT_EQ(SliderGetTotalCount(list->GetDlgItem(Reserved::Pages)), 1025);
    }

    LoggedInUser user;
    CESBaseDlgEx* list = nullptr;
};

TEST_F(FollowUps, ListAllWhoAskedToBeCalledAndHearWhatBecomesOfIt) {
    user.ChangeCompany([](Company& company) {
        // A name that looks like a number. When searched as a name its hyphen has to count, though
        // it is passed over in phone numbers.
        company["customers"].Find("mobile", "01012345678")->Set("name", "101-1203");
        company["callbacks"].entries.clear();
        for (int i = 1; i <= 45; ++i) {
            Entry& callback = company["callbacks"].FindOrAdd("key", CString::Formatted("%010d", i));
            callback.Read("asked", "M-0");
            callback.Set("number", i == 45 ? "0299998888" : "01012345678");
            callback.Set("state", "0");
        }
        // Stands for an entry that moves to a later page while the pages are being fetched. There
        // are 46 entries but 45 keys, so the export must have 46 rows, one of them the heads.
        company["callbacks"].entries.push_back(company["callbacks"].entries.front());  // on a later page again
    });
    list = OpenDialog<CESCBListDlg>();
    for (int i = 0; i < 2; ++i) Click(*list, CESCBListDlg::SearchButton);
    EXPECT_EQ(ExportedRows(*list).size(), 46u) << "although most are still to come";
    EXPECT_TRUE(HasRows(Grid(), 45));

    EditSetWindowText(list->GetDlgItem(CESCBListDlg::SearchText), "02-9999", 1);
    // "02-9999" has to match 0299998888 despite the hyphen, which only callback 45 has.
    for (const int everywhereOrByNumber : {0, 2}) {
        ComboSetCurSel(list->GetDlgItem(CESCBListDlg::SearchField), everywhereOrByNumber);
        Click(*list, CESCBListDlg::SearchButton);
        ASSERT_TRUE(HasRows(Grid(), 1));
    }
    // Tells the dialog that callback 45 has a new state. The row is read right after SendMessage
    // returns, so it must change in place, without another search.
    list->SendMessage(WM_OPEN_FUNCTION, static_cast<WPARAM>(MAKELONG(0, 2)), reinterpret_cast<LPARAM>("0000000045"));
    EXPECT_EQ(CellText(Grid(), 0, callbacklist::State), "1차처리");

    constexpr int byName = 1;
    // The space in front must not spoil the match with the other 44 callbacks.
    EditSetWindowText(list->GetDlgItem(CESCBListDlg::SearchText), " 101-1203", 1);
    ComboSetCurSel(list->GetDlgItem(CESCBListDlg::SearchField), byName);
    Click(*list, CESCBListDlg::SearchButton);
    EXPECT_TRUE(HasRows(Grid(), 44));
}

// Whatever page is asked for, the server sends the first one again. The export has to notice that
// no new key has come and stop with the heads and 20 rows, instead of asking for ever.
TEST_F(FollowUps, EndWhereAPageBringsNothingNew) {
    user.ChangeCompany([](Company& company) {
        for (int i = 1; i <= 20; ++i) company["callbacks"].FindOrAdd("key", CString::Formatted("%010d", i)).Read("asked", "M-0");
    });
    const WireTap tap(user.server, [](std::string& request) {
        if (TrRow(request).Text(trheader::code) == "3020")
            TrWriter(request.data(), static_cast<int>(request.size())).Number(tr3020::page, 0);
        // No answer is given in the server's place, so the request goes on to it with the page
        // changed above.
        return std::nullopt;
    });
    // The login has to go through the tap before the dialog opens, or its requests would pass it
    // by.
    ASSERT_TRUE(ConnectAndLogIn(user.id, tap.Port()));
    list = OpenDialog<CESCBListDlg>();
    Click(*list, CESCBListDlg::SearchButton);
    EXPECT_EQ(ExportedRows(*list).size(), 21u);
}

TEST_F(FollowUps, CancelReservedCallsUntilOneIsRefused) {
    ListReservedCalls();
    EditSetWindowText(list->GetDlgItem(Reserved::Reason), "고객 요청", 1);
    for (const int row : {0, 1}) GridworkSetBodyCheckBox(Grid(), row, choice, 1, 0);
    Click(*list, Reserved::CancelButton);
    // Waits for the second of the two, since they are cancelled in turn.
    ASSERT_TRUE(Until([&] { return CellText(Grid(), 1, state) == "취소"; }));
    EXPECT_EQ(user.Kept("reserved-calls", "1", "reason") + user.Kept("reserved-calls", "2", "reason"), "고객 요청고객 요청");

    // Row 2 holds call 3, which the server no longer knows. The refusal must also stop the run
    // before row 3, so that both still show as not handled.
    user.ChangeCompany([](Company& company) { company["reserved-calls"].Remove("key", "3"); });
    BoxReader boxes;
    for (const int row : {2, 3}) GridworkSetBodyCheckBox(Grid(), row, choice, 1, 0);
    Click(*list, Reserved::CancelButton);
    EXPECT_TRUE(Until([&] { return !boxes.texts.empty(); }));
    EXPECT_EQ(boxes.texts.front(), "예약콜을 찾을 수 없습니다. 목록을 다시 조회하세요.");
    EXPECT_EQ(CellText(Grid(), 2, state) + CellText(Grid(), 3, state), "미처리미처리");
}

TEST_F(FollowUps, KeepTheProgramUntilAllReservedCallsAreCancelled) {
    constexpr int chosen = 12;
    ListReservedCalls();
    for (int row = 0; row < chosen; ++row) GridworkSetBodyCheckBox(Grid(), row, choice, 1, 0);
    Click(*list, Reserved::CancelButton);
    // The cancellations are still under way when the click returns. The hold keeps the program
    // alive until they are done, even with the dialog closed.
    EXPECT_TRUE(IsProgramHeld());
    list->CloseDialog();
    ASSERT_TRUE(Until([] { return !FirstOpen<Reserved>(); }));
    Company company(user.server.CompanyFile());
    // The calls were entered with states 0 and 1 only, so each 3 comes from this run. All twelve
    // must be there once the dialog has gone.
    EXPECT_EQ(Matching(company["reserved-calls"], "state", "3").size(), static_cast<std::size_t>(chosen));
}

}  // namespace
