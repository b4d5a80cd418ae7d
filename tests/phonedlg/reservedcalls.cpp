/*
 * Tests for keeping reserved calls: the clock arithmetic of ClockTime, the window that makes a
 * reservation, the time picker and the alarm window that rings for one. The window tests set a
 * moment through WM_ALARMTIME_SET or the picker, press the save button, and compare the box text
 * and the server's table. The example company starts with one reserved call, key 00000000001,
 * which the alarm tests ring for and change.
 */
#include "transactions/reservedcalls.h"
#include "controls/edit/Typefield.h"
#include "phonedlg/frame/CSetupAlarmDlg.h"
#include "phonedlg/reserved/CVOVarezAlarm.h"
#include "phonedlg/reserved/CVOVarezAlarmExe.h"
#include "tests/phonedlg/PhoneWindows.h"

namespace {

// Name follows Moment and is thus 4027. The Picker ids belong to CSetupAlarmDlg, and SaveButton
// has the same number in the picker as in both alarm windows.
enum Item { Memo = 4018, Moment = 4026, Name, SaveButton = 4029, PickerCalendar = 4037, PickerHour = 4042, Called = 4071 };
constexpr const char *table = "reserved-calls", *colleague = "0215881002";

// A local time on 5 May 2026: years count from 1900 and months from 0. The -1 lets mktime work out
// daylight saving, so the hour holds in any time zone.
std::time_t At(int hour, int minute) {
    std::tm time{};
    time.tm_year = 126, time.tm_mon = 4, time.tm_mday = 5, time.tm_hour = hour, time.tm_min = minute, time.tm_isdst = -1;
    return std::mktime(&time);
}

// The words use a 12-hour clock, where 0:05 is 오전 12시 05분 and 12:30 is 오후 12시 30분, while the text
// keeps 24 hours. These are the hours around which the two differ.
TEST(ClockTime, KnowsNoonFromMidnight) {
    const struct {
        int hour, minute;
        const char *words, *text;
    } times[] = {{0, 5, "2026년 05월 05일 오전 12시 05분", "20260505000500"},
                 {11, 59, "2026년 05월 05일 오전 11시 59분", "20260505115900"},
                 {12, 30, "2026년 05월 05일 오후 12시 30분", "20260505123000"},
                 {13, 0, "2026년 05월 05일 오후 01시 00분", "20260505130000"}};
    for (const auto& time : times) {
        const ClockTime clock(At(time.hour, time.minute));
        EXPECT_EQ(clock.Words(), time.words);
        EXPECT_EQ(clock.Text(), time.text);
        EXPECT_EQ(clock.Moment(), At(time.hour, time.minute));
    }
}

TEST(ClockTime, StepsThroughNoonAndKeepsItsDay) {
    ClockTime clock(At(11, 30));
    clock.StepHour(1);
    EXPECT_EQ(clock.Moment(), At(12, 30));
    clock.StepHour(-1);
    EXPECT_EQ(clock.Moment(), At(11, 30));
    // Twelve hours back from 11:30 would be the evening before. Stepping goes round within the
    // day, so the result is 23:30 on the same date.
    clock.StepHour(-12);
    EXPECT_EQ(clock.Moment(), At(23, 30));
}

class ReservedCall : public PhoneWindows {
protected:
    static void SetMoment(CWnd& phone, const char* text) {
        phone.SendMessage(WM_ALARMTIME_SET, reinterpret_cast<WPARAM>("내일"), reinterpret_cast<LPARAM>(text));
    }
    // The alarm of the example's reserved call.
    CVOVarezAlarmExe& Ring(const char* userId) {
        // The event that the server would send for this call. Its moment is read from the table,
        // so the alarm agrees with the stored reservation.
        TrRecord event(902, tr0902::length);
        event.Text(trheader::userId, userId).Text(tr0902::key, "00000000001").Text(tr0902::customerName, "최민준");
        event.Text(tr0902::customerNumber, "01012345678")
            .Number(tr0902::lead, 300)
            .Text(tr0902::moment, Kept(table, "key", "00000000001", "moment"));
        return *OpenPhoneWindow<CVOVarezAlarmExe>(TrReply(event.Record()));
    }
};

TEST_F(ReservedCall, IsKeptOnceHoweverOftenItIsSaved) {
    CVOVarezAlarm& phone = *OpenPhoneWindow<CVOVarezAlarm>(user.id, ReservedCustomer{"", "010-2345-6789", "안경테"});
    EXPECT_EQ(Press(&phone, SaveButton), "고객명이 입력되지 않았습니다.");
    phone.SendMessage(WM_FIELD_SETFOCUS, Name);
    EditSetWindowText(phone.GetDlgItem(Name), "정서연", 1);
    EXPECT_EQ(Press(&phone, SaveButton), "예약시간이 입력되지 않았습니다.");
    const CString memo = "가벼운 안경테를 찾으시는 분입니다. 티타늄으로 된 것이 들어오면 두 개 빼 두고 전화드리기로 했습니다.";
    EditSetWindowText(phone.GetDlgItem(Memo), memo, 1);
    // The second save comes from the same window with another moment. It must change the row made
    // by the first, which leaves two rows in all and the later moment.
    for (const char* moment : {"29990101090000", "29990102090000"}) {
        SetMoment(phone, moment);
        EXPECT_EQ(Press(&phone, SaveButton), "정상처리 되었습니다");
    }
    EXPECT_EQ(Count(table), 2u) << "with the one of the example";
    EXPECT_EQ(Kept(table, "number", "01023456789", "moment"), "29990102090000");
    EXPECT_EQ(BareKey(Kept(table, "number", "01023456789", "lead")), "180");
    EXPECT_EQ(Kept(table, "number", "01023456789", "memo"), memo) << "in one line, as it was typed";
}

TEST_F(ReservedCall, MayEndWithTheProgramWhileItAsksForAName) {
    CVOVarezAlarm& phone = *OpenPhoneWindow<CVOVarezAlarm>(user.id, ReservedCustomer{"", "010-2345-6789", ""});
    // Runs inside the loop of the box that asks for the name, and destroys the parent while the
    // click is still being handled. The handler then resumes with its window gone, and the test
    // must not touch phone afterwards either.
    SetTimer(nullptr, 0, 1, [&](HWND, TimerId timer) {
        KillTimer(nullptr, timer);
        EXPECT_FALSE(phone.GetParent()->IsWindowEnabled()) << "by its box";
        phone.GetParent()->DestroyWindow();
    });
    phone.SendMessage(WM_BUTTON_CLICK, SaveButton);
    EXPECT_FALSE(FirstOpenPhone<CVOVarezAlarm>());
}

TEST_F(ReservedCall, TakesAMomentThatIsTenMinutesAhead) {
    CVOVarezAlarm& phone = *OpenPhoneWindow<CVOVarezAlarm>(user.id, ReservedCustomer{"정서연", "01023456789", ""});
    phone.SendMessage(WM_BUTTON_CLICK, Moment);
    // A second click while the picker is open must not open another one.
    phone.SendMessage(WM_BUTTON_CLICK, Moment);
    ASSERT_EQ(AllOpen<CSetupAlarmDlg>().size(), 1u);
    auto* picker = FirstOpen<CSetupAlarmDlg>();
    // The picker takes hours from 1 to 12, so 13 is refused with a box. The change is reported by
    // hand because setting the text is not typing.
    EditSetWindowText(picker->GetDlgItem(PickerHour), "13", 1);
    picker->SendMessage(WM_EDIT_CHANGE, PickerHour);
    EXPECT_GE(Press(picker, SaveButton).Find("1시부터 12시"), 0);

    // A popup owned by the picker stands in for a message box. The picker may not take an Escape
    // meant for a window above it.
    CWnd question;
    question.CreateEx(0, "", "", WS_POPUP, CRect(), picker);
    question.PostMessage(WM_KEYDOWN, VK_ESCAPE);
    DeliverAll();
    ASSERT_TRUE(FirstOpen<CSetupAlarmDlg>()) << "Escape was for the question over it";
    question.DestroyWindow();
    picker->GetDlgItem(PickerHour)->PostMessage(WM_KEYDOWN, VK_ESCAPE);
    EXPECT_TRUE(Until([] { return !FirstOpen<CSetupAlarmDlg>(); }));

    phone.SendMessage(WM_BUTTON_CLICK, Moment);
    picker = FirstOpen<CSetupAlarmDlg>();
    picker->GetDlgItem(PickerCalendar)->SetFocus();
    // In the calendar the down key moves by a week. The picker is then confirmed, opened again and
    // confirmed untouched, to show that it starts from the chosen day.
    picker->GetDlgItem(PickerCalendar)->PostMessage(WM_KEYDOWN, VK_DOWN);
    DeliverAll();
    picker->SendMessage(WM_BUTTON_CLICK, SaveButton);
    EXPECT_FALSE(FirstOpen<CSetupAlarmDlg>());
    phone.SendMessage(WM_BUTTON_CLICK, Moment);
    FirstOpen<CSetupAlarmDlg>()->SendMessage(WM_BUTTON_CLICK, SaveButton);  // it still has the chosen day
    EXPECT_EQ(Press(&phone, SaveButton), "정상처리 되었습니다");
    constexpr int week = 7 * 24 * 3600, proposed = 11 * 60;
    // Only the first eight characters, the date, are compared. The 660 seconds of the proposed
    // time matter just when they reach past midnight.
    EXPECT_EQ(Kept(table, "number", "01023456789", "moment").Left(8),
              ClockTime(std::time(nullptr) + week + proposed).Text().Left(8));

    phone.SendMessage(WM_BUTTON_CLICK, Moment);
    phone.GetParent()->DestroyWindow();
    EXPECT_FALSE(FirstOpen<CSetupAlarmDlg>()) << "goes with its owner";
}

TEST_F(ReservedCall, IsKeptForTheUserWhoseAlarmItIs) {
    user.ChangeCompany([](Company& company) { company[table].Find("key", "00000000001")->Set("state", "0"); });
    _ESUserInfo other;
    other.userId = colleague;
    // The colleague needs both an entry among the users and a connection, since the alarm saves
    // under the user it rang for and not under the first one logged in.
    AddSubUserInfo(other);
    ASSERT_TRUE(ConnectAndLogIn(colleague, user.server.Port()));
    CVOVarezAlarmExe& phone = Ring(colleague);
    SetMoment(phone, "29990101090000");
    for (int i = 0; i < 2; ++i) EXPECT_EQ(Press(&phone, SaveButton), "정상처리 되었습니다");
    EXPECT_EQ(Count(table), 1u);
    // State and moment are joined, so "2" followed by 29990101090000 checks both at once. Saving
    // twice still leaves a single row.
    EXPECT_EQ(Kept(table, "key", "00000000001", "state") + Kept(table, "key", "00000000001", "moment"), "229990101090000");
    EXPECT_EQ(Kept(table, "key", "00000000001", "kept-by"), colleague);
}

TEST_F(ReservedCall, IsNotWrittenOverUnasked) {
    user.ChangeCompany([](Company& company) { company[table].Find("key", "00000000001")->Set("state", "0"); });
    CVOVarezAlarmExe& phone = Ring(LoggedInUser::id);
    EXPECT_EQ(Press(&phone, SaveButton), "처리여부를 선택하세요");
    phone.SendMessage(WM_BUTTON_CLICK, Called);
    // Changes the call on the server while the window still shows the old state. Saving has to
    // notice this and ask, and the answer No must leave the "3" alone.
    user.ChangeCompany([](Company& company) { company[table].Find("key", "00000000001")->Set("state", "3"); });
    const CString question = Press(&phone, SaveButton, BoxReader::No);
    EXPECT_GE(question.Find("[취소]"), 0) << question;
    // Lets messages that are still waiting be handled first, so that a save sent in spite of the
    // answer would show in the table.
    DeliverAll();
    EXPECT_EQ(Kept(table, "key", "00000000001", "state"), "3");
}

TEST_F(ReservedCall, IsKeptThoughItsWindowIsClosedAtOnce) {
    user.ChangeCompany([](Company& company) { company[table].Find("key", "00000000001")->Set("state", "0"); });
    CVOVarezAlarmExe& phone = Ring(LoggedInUser::id);
    SetMoment(phone, "29990101090000");
    const BoxReader boxes;
    phone.SendMessage(WM_BUTTON_CLICK, SaveButton);
    // The save is still unanswered when the window is told to close. It has to stay until the
    // answer has come, show one box and then go, with the moment stored.
    phone.CloseDialog();
    EXPECT_TRUE(Until([] { return !FirstOpenPhone<CVOVarezAlarmExe>(); }));
    EXPECT_EQ(boxes.texts, std::vector<CString>{"정상처리 되었습니다"});
    EXPECT_EQ(Kept(table, "key", "00000000001", "moment"), "29990101090000");
}

TEST_F(ReservedCall, IsNotSavedUnseen) {
    CVOVarezAlarmExe& phone = Ring(LoggedInUser::id);
    SetMoment(phone, "29990101090000");
    // Refuses the 3008 request, so the window cannot learn the present state of the call. Without
    // that it may not send the 3007 request, and the input has to remain as unsaved.
    AnswerBy([](const std::string& request) {
        return TrRow(request).Text(trheader::code) == "3008" ? std::optional(WireTap::Refused(request)) : std::nullopt;
    });
    Press(&phone, SaveButton);
    // The window holds its input while it waits for the answer, so the checks below are made only
    // after the refusal has been handled.
    EXPECT_TRUE(Until([&] { return !phone.HoldsInput(); }));
    EXPECT_TRUE(tap->Requests("3007").empty()) << "a colleague may have cancelled it";
    EXPECT_TRUE(phone.WouldLose());
}

}  // namespace
