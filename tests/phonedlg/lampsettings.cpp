/*
 * Tests the dialogs for lamp settings, for reasons of absence and for sharing lines with partner
 * companies. A test opens a dialog, waits until its data has come, changes something and presses a
 * button; Press gives back the text of the box that follows. Kept then shows what the server has
 * stored, and getters such as GetBLFClickAction what the program itself remembers. Several tests
 * change the company behind an open dialog, as a colleague would, to see that nothing of his is
 * lost.
 */
#include "controls/edit/Typefield.h"
#include "controls/tab/Pagerow.h"
#include "phonedlg/blf/settings/CESBLFSetupMain.h"
#include "phonedlg/blf/settings/CESBLFState.h"
#include "phonedlg/blf/settings/settingsform.h"
#include "phonedlg/blf/sharing/CESBLFShare.h"
#include "phonedlg/blf/sharing/CESBLFShareAdd.h"
#include "phonedlg/blf/sharing/shareform.h"
#include "tests/phonedlg/PhoneWindows.h"
#include "tests/support/windows.h"
#include "transactions/busylamps.h"

namespace {

class LampSettings : public PhoneWindows {
protected:
    using PhoneWindows::PhoneWindows;

    // Ticks the box in column 0, which is how rows are picked for the share and unshare buttons.
    static void Tick(const CWnd& window, int list, int row) { GridworkSetBodyCheckBox(window.GetDlgItem(list), row, 0, 1, 0); }
};

TEST_F(LampSettings, AreSavedPageByPageAndKeptAsTheServerHasThem) {
    using namespace lampsettings;
    SetBLFManagerFlag(user.id, 1);
    auto* settings = OpenDialog<CESBLFSetupMain>();
    CWnd *save = settings->GetDlgItem(SaveButton), *lamps = settings->GetDlgItem(LampsInRow);
    // Save is enabled once the settings have been read, so nothing is changed before that.
    EXPECT_TRUE(Until([&] { return save->IsWindowEnabled(); }));
    for (const int button : {OpensKeys, OneClick, AsRow}) settings->SendMessage(WM_BUTTON_CLICK, static_cast<WPARAM>(button));
    // The third of five links; it is stored below as the third part of "0|0|1|0|0".
    ButtonSetCurrentState(settings->GetDlgItem(FirstLink + 2), 1);
    EXPECT_EQ(Press(settings, SaveButton), "아이콘 수를 입력하세요.");
    EditSetWindowText(lamps, "99", 1);
    // Text set from outside does not report a change, so the message is sent by hand and the
    // dialog cuts 99 down. The limit is not fixed here beyond being under 51; what the field then
    // shows must be what is stored.
    settings->SendMessage(WM_EDIT_CHANGE, LampsInRow);
    CString most;
    EditGetEditText(lamps, &most);
    EXPECT_LT(std::atoi(most), 51);
    EXPECT_EQ(Press(settings, SaveButton), "저장이 완료되었습니다.\r\n아이콘 수를 변경한 경우 Pelta 재실행 바랍니다");
    EXPECT_EQ(GetBLFScreen(), 1);
    EXPECT_EQ(GetBLFClickAction(), 1);
    EXPECT_EQ(GetClickPeltaToBLF(), 1);
    EXPECT_EQ(Kept("lamp-options", "user-subject", "00000000011-2", "5"), "0|0|1|0|0");
    EXPECT_EQ(Kept("lamp-options", "user-subject", "00000000011-5", "2"), most);

    TabSetCurSel(settings->GetDlgItem(Tabs), CompanyTab);
    EditSetWindowText(settings->GetDlgItem(Minutes), "9999", 1);
    EXPECT_EQ(Press(settings, SaveButton), "저장되었습니다.");
    // 9999 is cut to 1440, the minutes of a day.
    EXPECT_EQ(GetBLFEmptyTime(user.id), 1440);
    // Right after a save there is nothing to lose; one more click makes a change that is not saved
    // yet.
    EXPECT_FALSE(settings->WouldLose());
    settings->SendMessage(WM_BUTTON_CLICK, KeyWrites);
    EXPECT_TRUE(settings->WouldLose());
}

TEST_F(LampSettings, ReasonsOfAbsenceBeginWithTheUsualOnes) {
    enum { Reasons = 4043, SaveButton = 4029 };
    auto* reasons = OpenDialog<CESBLFState>(nullptr);
    // No reasons are stored yet, so the list offers the usual ones, and its last row, number 8,
    // takes the new one.
    EXPECT_TRUE(Until([&] { return RowCount(*reasons, Reasons) == 9; }));
    GridworkSetBodyText(reasons->GetDlgItem(Reasons), 8, 2, "출장", -1, 0);
    reasons->SendMessage(WM_GRID_EDITEND, Reasons, PackCell(8, 2));
    EXPECT_EQ(Press(reasons, SaveButton), "저장되었습니다.");
    EXPECT_EQ(Kept("company-options", "name", "출장", "icon"), "09");
    // The usual reasons are stored along with the new one, though nobody edited them.
    EXPECT_EQ(Kept("company-options", "name", "근무중", "code"), "1");

    reasons->DestroyWindow();
    reasons = OpenDialog<CESBLFState>(nullptr);
    EXPECT_TRUE(Until([&] { return RowCount(*reasons, Reasons) == 9; }));
    // Renames a reason on the server while the dialog still shows the old name. Saving the tick in
    // row 7 must not write the old name back.
    user.ChangeCompany([](Company& company) { company["company-options"].Find("name", "휴식중")->Set("name", "쉬는 중"); });
    GridworkSetBodyCheckBox(reasons->GetDlgItem(Reasons), 7, 4, 1, 0);
    reasons->SendMessage(WM_GRID_CELLCLICK, Reasons, PackCell(7, 4));
    EXPECT_EQ(Press(reasons, SaveButton), "저장되었습니다.");
    EXPECT_EQ(Kept("company-options", "name", "쉬는 중", "unused"), "1") << "the name is a colleague's";
}

TEST_F(LampSettings, ReasonsOfAbsenceMayShareACode) {
    enum { Reasons = 4043, SaveButton = 4029 };
    user.ChangeCompany([](Company& company) {
        // Two reasons with the same code 1, each named after its key so they can be told apart.
        for (const char* key : {"00000000901", "00000000902"}) {
            Entry& reason = company["company-options"].FindOrAdd("key", key);
            const std::pair<const char*, const char*> texts[] = {
                {"company", "00000000100"}, {"subject", "2"}, {"code", "1"}, {"name", key}, {"icon", "01"}};
            for (const auto& [column, text] : texts) reason.Set(column, text);
        }
    });
    auto* reasons = OpenDialog<CESBLFState>(nullptr);
    // Once a company has reasons of its own, the usual ones are not offered.
    ASSERT_TRUE(Until([&] { return RowCount(*reasons, Reasons) == 2; }));
    GridworkSetBodyText(reasons->GetDlgItem(Reasons), 1, 2, "출장", -1, 0);
    reasons->SendMessage(WM_GRID_EDITEND, Reasons, PackCell(1, 2));
    EXPECT_EQ(Press(reasons, SaveButton), "저장되었습니다.");
    // Row 1 belongs to 902. If the save found its entry by the code, 901 could be renamed instead.
    EXPECT_EQ(BareKey(Kept("company-options", "key", "901", "name")), "901");
    EXPECT_EQ(Kept("company-options", "key", "902", "name"), "출장");
}

TEST_F(LampSettings, CanBeSavedByWhoHasNoneYet) {
    using namespace lampsettings;
    // Values as a login would leave them: kept on top, second and fifth link on. With the bar flag
    // 2, the count 4 and the popup flag they are all the dialog has to start from, since the read
    // is refused.
    LampOptions{.firstPage = "0", .clickAction = "0", .isOnTop = true, .links = {false, true, false, false, true}}.Keep();
    SetBLFBarFlag(user.id, 2);
    SetBarWantCnt(user.id, 4);
    SetDialPopupFlag(user.id, 1);
    // Refuses just the reading of the settings, so the save that follows reaches the server.
    AnswerBy([](const std::string& request) {
        const TrRow row(request);
        const bool isRead = row.Text(trheader::code) == "3039" && row.Text(tr3039::mode) == "1";
        return isRead ? std::optional(WireTap::Refused(request)) : std::nullopt;
    });
    auto* settings = OpenDialog<CESBLFSetupMain>();
    ASSERT_TRUE(Until([&] { return settings->GetDlgItem(SaveButton)->IsWindowEnabled(); }));
    settings->SendMessage(WM_BUTTON_CLICK, OneClick);
    EXPECT_EQ(Press(settings, SaveButton), "저장이 완료되었습니다.\r\n아이콘 수를 변경한 경우 Pelta 재실행 바랍니다");
    EXPECT_EQ(GetBLFClickAction(), 1);
    const auto kept = [&](const char* subject, const char* column) {
        return Kept("lamp-options", "user-subject", subject, column);
    };
    // One click was the only change, yet the other values are stored too: 1 for on top and
    // 0|1|0|0|1 for the links.
    EXPECT_EQ(kept("00000000011-2", "3") + " " + kept("00000000011-2", "5"), "1 0|1|0|0|1") << "as the login has brought them";
    EXPECT_EQ(kept("00000000011-5", "1") + " " + kept("00000000011-5", "2"), "2 4");
    EXPECT_TRUE(ButtonGetCurrentState(settings->GetDlgItem(KeyWrites)));
    // Puts the remembered values back, as they outlive the dialog and would reach later tests.
    LampOptions{}.Keep();
    SetBLFBarFlag(user.id, 0);
    SetBarWantCnt(user.id, 0);
    SetDialPopupFlag(user.id, 0);
}

TEST_F(LampSettings, LinesAreSharedWithThePartnerWhoIsShown) {
    using namespace sharing;
    auto* share = OpenDialog<CESBLFShare>(nullptr, false);
    EXPECT_TRUE(Until([&] { return RowCount(*share, CompanyLines) >= 3 && RowCount(*share, Partners) == 1; }));
    EXPECT_EQ(Press(share, ShareButton), "공유회사를 선택하세요.");
    // Choosing the partner loads the lines shared with him; before that, sharing is refused.
    ClickCell(*share, Partners, 0);
    EXPECT_TRUE(Until([&] { return RowCount(*share, SharedLines) == 1; }));
    Tick(*share, CompanyLines, 1);
    EXPECT_EQ(Press(share, ShareButton), "추가 회선이 없습니다.") << "it is shared already";
    Tick(*share, CompanyLines, 0);
    EXPECT_EQ(Press(share, ShareButton), "추가되었습니다.");
    EXPECT_TRUE(Until([&] { return RowCount(*share, SharedLines) == 2; }));
    user.ChangeCompany([](Company& company) {
        // Copies the last entry so that the partner and the other columns agree; only key and line
        // are then replaced.
        Entry& shared = company["shared-lines"].entries.emplace_back(company["shared-lines"].entries.back());
        shared.Set("key", "00000000090");
        shared.Set("line", "00000000013");
    });
    // The dialog was not told of this line, so the refusal shows that the server's present list is
    // what counts.
    Tick(*share, CompanyLines, 2);
    EXPECT_EQ(Press(share, ShareButton), "추가 회선이 없습니다.") << "a colleague has shared it meanwhile";
    Tick(*share, SharedLines, 0);
    EXPECT_EQ(Press(share, UnshareButton), "삭제되었습니다.");
    // Three shared lines less one make two, a count the list has already had, so the wait also
    // needs the dialog to let go of the input.
    EXPECT_TRUE(Until([&] { return RowCount(*share, SharedLines) == 2 && !share->HoldsInput(); }));
    EXPECT_EQ(Kept("shared-lines", "line", "12", "partner"), "none");
    EXPECT_EQ(BareKey(Kept("shared-lines", "line", "11", "partner")), "101");
}

// The same fixture with the operator's staff logged in, through the constructor that LampSettings
// inherits.
struct LampSettingsOfStaff : LampSettings {
    LampSettingsOfStaff() : LampSettings(LoggedInUser::OperatorsStaff) {}
};

TEST_F(LampSettingsOfStaff, AddPartnersThatAreServedFromTheSamePlace) {
    enum { AddButton = 4064 };
    LoggedInUser staff("0215770001", "00000000021", "00000000002");
    staff.ChangeCompany([](Company& company) { company["company"].entries.resize(3); });
    const FoundCompany company{.id = "00000000100", .address = "127.0.0.1"};
    // Opened for company 100, with 101 given as a partner it already has.
    auto* add = OpenDialog<CESBLFShareAdd>(nullptr, company, std::vector<CString>{"00000000101"});
    add->SendMessage(WM_BUTTON_CLICK, sharing::SearchButton);
    ASSERT_TRUE(Until([&] { return RowCount(*add, CompanySearch::Companies) > 1; }));
    CWnd* found = add->GetDlgItem(CompanySearch::Companies);
    // The button takes the row with the focus. Row 1 is 101 and is refused as already shared; row
    // 0 is new and is added.
    GridworkSetBodyFocusRow(found, 1);
    EXPECT_EQ(Press(add, AddButton), "공유중인 회사입니다.");
    GridworkSetBodyFocusRow(found, 0);
    EXPECT_EQ(Press(add, AddButton), "추가되었습니다.");
    // The new entry joins partner 2 with company 100, for which the dialog was opened.
    EXPECT_EQ(BareKey(staff.Kept("partners", "partner", "2", "company")), "100");
}

}  // namespace
