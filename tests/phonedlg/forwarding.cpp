/*
 * Sets call forwarding in its window and compares the result with the target that the server's
 * company file then holds for the line. A click sends a request that is carried out later, so
 * Target is polled; after success the window closes itself and a test opens a new one. Exceptions
 * are times of a weekday in which calls stay with the user, so the target is empty while one of
 * them applies.
 */
#include "phonedlg/forwarding/CVOVarezSwitch.h"
#include "phonedlg/frame/CESWrapperDlg.h"
#include "platform/system/localtime.h"
#include "store/Ledgerbase.h"
#include "tests/support/windows.h"
#include "tests/telephony/LoggedInLines.h"

namespace {

enum Item {
    Number = 4008,
    RegisterButton = 4010,
    ReleaseButton,
    FromHour = 4020,
    FromMinute,
    ToHour = 4023,
    ToMinute,
    Weekday = 4027,
    AddButton = 4064,
    Exceptions = 4085
};

class Forwarding : public testing::Test, public LoggedInLines {
protected:
    ~Forwarding() override { CloseOpenDialogs(); }

    void Open(const char* line = one) { phone = OpenPhoneWindow<CVOVarezSwitch>(line); }
    void Type(const char* number) const { EditSetWindowText(phone->GetDlgItem(Number), number, 1); }
    void Choose(int combo, int index) const { ComboSetCurSel(phone->GetDlgItem(combo), index); }
    int ExceptionCount() const { return GridworkGetRowCount(phone->GetDlgItem(Exceptions)); }
    // Where the exchange sends the line's calls.
    CString Target(const char* line = one) const {
        // Reads the file anew at each call, so polling sees what the server has written since. The
        // line must be one of the company's users.
        Company company(server.CompanyFile());
        return company["users"].Find("id", line)->Text("forward");
    }
    // Covers 00:00 to 23:59, so the exception applies at whatever hour the test runs, provided the
    // weekday is today's.
    void AddTheWholeDay() const {
        Choose(FromHour, 0), Choose(FromMinute, 0), Choose(ToHour, 23);
        ComboSetWindowText(phone->GetDlgItem(ToMinute), "59");
        Click(*phone, AddButton);
    }

    CVOVarezSwitch* phone = nullptr;
};

TEST_F(Forwarding, GoesOnAndOff) {
    Open();
    Type("602");
    Click(*phone, RegisterButton);
    EXPECT_TRUE(Until([&] { return Target() == "602" && !FirstOpenPhone<CVOVarezSwitch>(); }));
    Open();
    Click(*phone, ReleaseButton);
    EXPECT_TRUE(Until([&] { return Target().IsEmpty() && !FirstOpenPhone<CVOVarezSwitch>(); }));
}

TEST_F(Forwarding, MayEndWithTheProgramWhileItAsksForANumber) {
    Open();
    Type("");
    // Fires inside the message loop of the box that Click waits in, and destroys the frame while
    // Click is still running. The timer is killed first so that it comes once. Afterwards phone is
    // not used again, as its window is gone.
    SetTimer(nullptr, 0, 1, [&](HWND, TimerId timer) {
        KillTimer(nullptr, timer);
        EXPECT_TRUE(FirstOpen<CESMessageBox>());
        phone->GetParent()->DestroyWindow();
    });
    Click(*phone, RegisterButton);
    EXPECT_FALSE(FirstOpenPhone<CVOVarezSwitch>());
}

TEST_F(Forwarding, WaitsWhileTheUserIsThere) {
    Open();
    Type("602");
    Click(*phone, RegisterButton);
    EXPECT_TRUE(Until([&] { return Target() == "602"; }));

    Open();
    AddTheWholeDay();
    AddTheWholeDay();
    EXPECT_EQ(ExceptionCount(), 1) << "one for a weekday";
    Type("602");
    Click(*phone, RegisterButton);
    EXPECT_TRUE(Until([&] { return Target().IsEmpty(); }));

    Open();
    EXPECT_EQ(ExceptionCount(), 1);
    // Takes today's exception out of the list; left there, it would keep the target empty.
    phone->SendMessage(WM_GRID_CELLCLICK, Exceptions, PackCell(0, 2));
    // Three days on, round the week: 6 becomes 2. That is never today, so the calls are forwarded
    // at once.
    Choose(Weekday, (GetLocalTime().wDayOfWeek + 3) % 7);
    AddTheWholeDay();
    // No number is typed this time; the reopened window has to bring 602 itself.
    Click(*phone, RegisterButton);
    EXPECT_TRUE(Until([&] { return Target() == "602"; }));
}

TEST_F(Forwarding, NeedsANumberATimeAndALineThatCan) {
    BoxReader boxes;
    Open();
    Click(*phone, RegisterButton);
    // Minute 75 does not exist, so the second box comes and no row is added. The first box was for
    // the missing number.
    ComboSetWindowText(phone->GetDlgItem(ToMinute), "75");
    Click(*phone, AddButton);
    EXPECT_TRUE(Until([&] { return boxes.texts.size() == 2; }));
    EXPECT_EQ(ExceptionCount(), 0);

    constexpr const char* other = "0215881003";
    AddUser(other, LineProduct::Dcs);
    Open(other);
    AddTheWholeDay();
    Type("602");
    Click(*phone, RegisterButton);
    EXPECT_TRUE(Until([&] { return boxes.texts.size() == 3; }));
    CString number;
    std::vector<_ESFWDExceptInfo> kept;
    // The refusal must also leave nothing stored for this line.
    EXPECT_EQ(GetFWDExceptInfo(other, number, kept), 0);
}

}  // namespace
