/*
 * Compares the records that windows send, byte for byte, with records written out by hand. Each
 * case names a function that works a window until it asks, the code of the request and the
 * requests expected in order. WireTap stands between program and server and keeps what passes;
 * Comparable blanks the places that differ from run to run. Fill gives the server enough rows that
 * some lists need a second request. Each case gets a server, a login and a tap of its own.
 */
#include "admin/Adminbay.h"
#include "admin/permissions/permissionsform.h"
#include "commondlg/calls/CESCallMemoDlg.h"
#include "commondlg/Formbench.h"
#include "commondlg/reserved/CESAlarmListDlg.h"
#include "controls/edit/Typefield.h"
#include "outside/operator/forms.h"
#include "phonedlg/Callbench.h"
#include "stats/Tallybook.h"
#include "tests/support/Caller.h"
#include "tests/support/LoggedInUser.h"
#include "tests/support/windows.h"
#include "tests/support/WireTap.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/dialog/opendialogs.h"

#include <gtest/gtest.h>

namespace {

// What the server reads at these places; all else is blank.
using Fields = std::vector<std::pair<std::size_t, std::string>>;

// Starts from an empty record of this code and length, sets the usual header and then lays the
// fields over it in order. So a field may replace a header value: {75, "1"} takes the place of the
// "0" set here. Places count bytes from 0, and a field must end within length, or the record would
// grow.
std::string Request(const char* code, int length, const Fields& fields) {
    std::string record = ServerRecord(std::stoi(code), "", length);
    record.replace(63, 6, 6, ' ').replace(73, 2, 2, ' ').replace(75, 1, "0").replace(76, 12, 12, ' ');
    for (const auto& [place, text] : fields) record.replace(place, text.size(), text);
    return record;
}

// A key goes back as the server has written it.
std::string Returned(const CString& key) {
    return std::string(WritesOtherForm("keys") ? BareKey(key) : key.Text());
}

// Without what the connection fills in, and our own mark where the record has room for it.
std::string Comparable(std::string record, bool hasMark) {
    // Blanks 76 to 87 and 91 to 129. Place 88 and everything from 130 on stay as sent and are
    // compared.
    record.replace(76, 12, 12, ' ').replace(91, 39, 39, ' ');
    // With HasNone places 89 and 90 are left alone, so anything sent there makes the comparison
    // fail.
    return hasMark ? record.replace(89, 2, 2, ' ') : record;
}

bool Fills(CWnd* window, int grid) {
    return Until([&] { return GridworkGetRowCount(window->GetDlgItem(grid)) > 0; });
}

CWnd* Opened(int (*open)()) {
    // The result of open is ignored; the window is the last in the list of open dialogs. So open
    // must really leave one open, as back() needs an entry.
    open();
    return opendialogs::All().back();
}

// Each does what makes a window ask.

void ChooseUser() {
    SetManagerLogin(LoggedInUser::id, 1);
    CWnd* window = Opened(ShowAdminPermit);
    // Leaves only this function when it fails. The test goes on and fails again when the requests
    // don't come.
    ASSERT_TRUE(Fills(window, permissions::Users));
    window->SendMessage(WM_GRID_CELLCLICK, permissions::Users, PackCell(0, 1));
}

void ShowNumbers() {
    ShowStatsDirect();
}

void ChooseNumbers() {
    ShowCallStats();
    ShowCallStatsFindDirectNum();
}

void ShowIndustries() {
    ShowStatsJobKind();
}

void DeleteMemo() {
    CWnd* window = Opened(ShowCallMemoList);
    Click(*window, CESPeriodListDlg::SearchButton);
    ASSERT_TRUE(Fills(window, CESPeriodListDlg::ListGrid));
    window->SendMessage(WM_GRID_CELLCLICK, CESPeriodListDlg::ListGrid, PackCell(0, 1));
    // Must exist before the button is clicked, so that it can answer the question with yes.
    BoxReader boxes(BoxReader::Yes);
    Click(*window, CESCallMemoDlg::DeleteButton);
}

void CancelCall() {
    constexpr int choice = 8;
    CWnd* window = Opened(ShowAlarmListDlg);
    Click(*window, CESAlarmListDlg::SearchButton);
    ASSERT_TRUE(Fills(window, CESAlarmListDlg::Calls));
    // Ticks the first row, which Cancel then works on.
    GridworkSetBodyCheckBox(window->GetDlgItem(CESAlarmListDlg::Calls), 0, choice, 1, 0);
    Click(*window, CESAlarmListDlg::CancelButton);
}

void ForgetPlaceOfBar() {
    constexpr short row = 1;
    SetBLFBarFlag(LoggedInUser::id, row);
    // Gives the bar a place other than zero first. The expected request holds 0|0|0|0|0, so a
    // place that was kept would show.
    SetBLFPosition("10|20");
    ShowBLFMain(true);
    ShowBLFPositionInit(false);
}

Entry& KeepOne(Table& table, const char* key) {
    // Cuts the table to its first entry, or adds an empty one if there was none. The other columns
    // of that entry keep their values, so callers set what they rely on.
    table.entries.resize(1);
    table.entries.front().Set("key", key);
    return table.entries.front();
}

// More than fit in one block, and something to delete and to cancel.
void Fill(Company& company) {
    for (int i = 0; i < 100; ++i) {
        // Runs from 00000000100 to 00000000199.
        const CString key = CString::Formatted("%011d", 100 + i);
        Entry& number = company["counted-numbers"].FindOrAdd("key", key);
        number.Set("number", CString::Formatted("021588%04d", i));
        // Added without looking for an existing one, so the user has at least a hundred lamps of
        // this kind.
        Entry& seen = company["lamps"].entries.emplace_back();
        seen.Set("user", "00000000011");
        seen.Set("kind", "0");
        seen.Set("line", "00000000012");
    }
    Entry& reserved = KeepOne(company["reserved-calls"], "00000000007");
    for (const char* moment : {"registered", "moment"}) reserved.Read(moment, "M-0");
    reserved.Set("told", "1");
    reserved.Set("state", "0");
    // The key that the expected 3010 request sends back, with a memo there to be deleted.
    Entry& call = KeepOne(company["calls"], "00000000000000000008");
    for (const char* moment : {"begun", "answered", "ended"}) call.Read(moment, "M-0");
    call.Set("memo", "내일 다시");
}

TEST(Requests, AreLaidOutAsTheServerReadsThem) {
    const std::string company = "00000000100", user = "00000000011", userId = LoggedInUser::id;
    enum Mark { HasMark, HasNone };
    const struct {
        void (*ask)();
        const char* code;
        // A list that goes on takes two: the first has 0 at place 88, the second has 1 there and
        // at place 130 where to go on, such as 0000000098 for 6913.
        std::vector<std::string> requests;
        Mark mark = HasMark;
    } cases[] = {
        {ChooseUser,
         "9207",
         {Request("9207", 164, {{75, "0"}, {88, "0"}, {141, company}, {152, Returned(user)}, {163, "0"}}),
          Request("9207", 164, {{75, "1"}, {88, "1"}, {130, "0000000061"}, {141, company}, {152, Returned(user)}, {163, "0"}})}},
        {ShowNumbers,
         "6913",
         {Request("6913", 177, {{88, "0"}, {141, company + "10"}}),
          Request("6913", 177, {{88, "1"}, {130, "0000000098"}, {141, company + "10"}})}},
        {ChooseNumbers,
         "6913",
         {Request("6913", 248, {{88, "0"}, {141, company + "10"}}),
          Request("6913", 248, {{88, "1"}, {130, "0000000098"}, {141, company + "10"}})}},
        {ShowIndustries, "6915", {Request("6915", 217, {{88, "0"}, {141, "10"}})}},
        {DeleteMemo,
         "3010",
         {Request("3010", 1201, {{88, "0"}, {130, company + userId}, {181, Returned("00000000000000000008")}})},
         HasNone},
        {ForgetPlaceOfBar,
         "3039",
         {Request("3039", 435,
                  {{130, "2" + company + user + "2"},
                   {158, userId},
                   {198, "사용자 상태"},
                   {248, "0"},
                   {253, "0"},
                   {263, "0"},
                   {333, "0|0|0|0|0"},
                   {433, "0P"}})},
         HasNone},
        {CancelCall, "3007", {Request("3007", 781, {{130, "7"}, {680, "3"}})}},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.code);
        LoggedInUser asking;
        // Before the login, so that the windows find the rows from their first request on.
        asking.ChangeCompany(Fill);
        WireTap tap(asking.server);
        // Logs in through the tap; requests on a direct connection would not be recorded.
        ASSERT_TRUE(ConnectAndLogIn(LoggedInUser::id, tap.Port()));
        each.ask();
        // Waits for at least as many as expected. The comparison below is exact, so a surplus
        // request that has arrived by then fails.
        EXPECT_TRUE(Until([&] { return tap.Requests(each.code).size() >= each.requests.size(); }));
        std::vector<std::string> asked = tap.Requests(each.code);
        for (std::string& request : asked) request = Comparable(request, each.mark == HasMark);
        EXPECT_EQ(asked, each.requests);
        // While the server and the tap of this round still exist.
        CloseOpenDialogs();
    }
}

}  // namespace
