/*
 * Tests notices of plain text: the list with its marks for unread ones, the windows that pop up
 * when a notice arrives, and the form for registering them. Keep decides what the server has, Open
 * waits until the newest notice can be read, and Unread lists the marked titles. Told makes the
 * event that a server would send. What was read is remembered in the user's settings, which
 * outlast a window, so the fixture empties them first.
 */
#include "common/settings.h"
#include "finddlg/Sidebox.h"
#include "notices/list/CESNoticeNormal.h"
#include "notices/list/CESNoticePop.h"
#include "notices/registration/CESNoticePush.h"
#include "notices/registration/pushform.h"
#include "tests/support/LoggedInUser.h"
#include "tests/support/windows.h"
#include "transactions/notices.h"
#include "uibase/dialog/finished.h"
#include "uibase/dialog/mainwindow.h"
#include "uibase/dialog/opendialogs.h"

#include <gmock/gmock.h>

using namespace noticepush;
using testing::ElementsAre;

namespace {

// Controls of the list window, and the picture that marks a row as unread.
constexpr int list = 25008, reader = 5000, forNewOnly = 3004, unreadMark = 30;

TrReply Told(const char* key, const char* kind = "2") {
    // Static, so that the bytes are still there when the reply is used. The next call overwrites
    // them, so a reply should be used up before another is made.
    static TrRecord record(trevent::notice, tr0906::length);
    record = TrRecord(trevent::notice, tr0906::length);
    record.Number(trheader::result, 0).Text(tr0906::key, key).Text(tr0906::kind, kind).Text(tr0906::title, "제목");
    return TrReply(record.Record());
}

class NoticeList : public testing::Test {
protected:
    NoticeList() {
        // Left over from an earlier test, these would decide what counts as new.
        for (const char* key : {"NOTICE_NEW", "NOTICE_DATE", "NOTICE_SEQ", "NOTICE_NOREAD", "NOTICE_LISTED"})
            SetUserInfoDat("USERINFO", key, "");
    }
    ~NoticeList() override { CloseOpenDialogs(); }

    // With only these notices, each on its day of 2024.
    void Keep(std::vector<const char*> days) {
        user.ChangeCompany([&](Company& company) {
            company["notices"].entries.clear();
            int sequence = 0;
            for (const char* day : days) {
                Entry& notice = company["notices"].entries.emplace_back();
                notice.Set("registered", CString("2024") + day + "090000");
                // Counts on over all days, so several notices may share one: the second of 0101
                // differs from the first by its sequence alone.
                notice.Set("sequence", CString::Formatted("%d", ++sequence));
                notice.Set("title", day);
                notice.Set("text", CString("text of ") + day);
            }
        });
    }
    CESNoticeNormal& Open(const char* read) {
        CESNoticeNormal::Open(true);
        // The window may not be there at first, so it is looked for before its field is read.
        // Having the expected text in the reader shows that the list has arrived and its newest
        // notice is open.
        EXPECT_TRUE(
            Until([&] { return FirstOpen<CESNoticeNormal>() && FieldContent(*FirstOpen<CESNoticeNormal>(), reader) == read; }));
        return *FirstOpen<CESNoticeNormal>();
    }
    static std::string Unread(CWnd& window) {
        std::string titles;
        for (int row = 0; row < GridworkGetRowCount(window.GetDlgItem(list)); ++row) {
            CString title;
            GridworkGetItemData(window.GetDlgItem(list), row, 4, &title);
            // Titles come in the order of the rows, each with a blank behind it, as in "0105 0103
            // ".
            if (GridworkGetBodyBitmapIdx(window.GetDlgItem(list), row, 0) == unreadMark) titles += title.Text() + " ";
        }
        return titles;
    }

    LoggedInUser user;
};

TEST_F(NoticeList, KnowsWhatIsNewWhileOlderOnesAreStillUnread) {
    Keep({"0101", "0102"});
    CESNoticeNormal& first = Open("text of 0102");
    EXPECT_EQ(Unread(first), "") << "only who wants to see new ones alone needs marks";
    // From here on unread notices get marks; the choice has to last beyond this window.
    ButtonSetCurrentState(first.GetDlgItem(forNewOnly), 1);
    first.CloseDialog();

    Keep({"0101", "0102", "0103", "0104"});
    CESNoticeNormal& second = Open("text of 0104");
    // 0104 is new as well, but it was opened in the reader and so counts as read.
    EXPECT_EQ(Unread(second), "0103 ");
    second.CloseDialog();

    Keep({"0101", "0102", "0103", "0104", "0105", "0106"});
    CESNoticeNormal& third = Open("text of 0106");
    // 0106 is open and 0104 was read last time. 0103 keeps its mark although newer ones have been
    // read since.
    EXPECT_EQ(Unread(third), "0105 0103 ");
}

TEST_F(NoticeList, GoesOnAtTheEndOfThePageUntilAllHaveCome) {
    // All on one day, so only their sequence tells the 35 apart.
    Keep(std::vector<const char*>(35, "0101"));
    CESNoticeNormal& window = Open("text of 0101");
    const auto rows = [&] { return GridworkGetRowCount(window.GetDlgItem(list)); };
    EXPECT_EQ(rows(), 30);
    // Thirty came at first and five are left. The end is reached three times, more often than
    // there are blocks to fetch.
    for (int time = 0; time < 3; ++time) window.SendMessage(WM_GRID_SCROLLEND, list);
    EXPECT_TRUE(Until([&] { return rows() == 35; }));
}

TEST_F(NoticeList, StaysAwayWhenThereIsNothingNewToRead) {
    Keep({"0101"});
    // Reads the one notice, so that nothing new is left.
    Open("text of 0101").CloseDialog();
    SetUserInfoDat("USERINFO", "NOTICE_NEW", "YES");
    CESNoticeNormal::Open(false);
    const DWORD asked = GetTickCount();
    // The wait ends when a window opens or after 1.5 seconds, and the second half tells which it
    // was. So the test passes only if no window has opened.
    EXPECT_FALSE(Until([&] { return FirstOpen<CESNoticeNormal>() || GetTickCount() - asked > 1500; }) &&
                 FirstOpen<CESNoticeNormal>());
}

TEST_F(NoticeList, AnOlderNoticeTakesNothingBack) {
    CESNoticePop::Show(Told("2024010500001"));
    CESNoticePop::Show(Told("2024010300001"));
    CESNoticePop::Show(Told("2024010300001"));
    EXPECT_EQ(AllOpen<CESNoticePop>().size(), 2U) << "each once";
    // The day of the newest notice stays, although an older one came after it.
    EXPECT_EQ(GetUserInfoDat("USERINFO", "NOTICE_DATE"), "20240105");
}

TEST_F(NoticeList, ManyNoticesLeaveRoomToWork) {
    const auto show = [](int sequence, const char* kind) {
        CESNoticePop::Show(Told(CString::Formatted("20240105%05d", sequence), kind));
    };
    for (int sequence = 1; sequence <= 30; ++sequence) show(sequence, "2");
    // Twenty of the thirty open no window.
    EXPECT_EQ(AllOpen<CESNoticePop>().size(), 10U);
    show(31, "1");
    // Kind 1 opens its window even though ten are there.
    EXPECT_EQ(AllOpen<CESNoticePop>().size(), 11U) << "an urgent one";
}

TEST_F(NoticeList, ARestartCountsDownAndRestartsOnce) {
    struct Main : CWnd {
        int restarts = 0;
        Main() { CreateEx(0, "", "", WS_POPUP, CRect(), nullptr); }
        LRESULT WindowProc(UINT message, WPARAM wParam, LPARAM lParam) override {
            // Adds 1 for the request to restart and 0 for any other message.
            restarts += message == WM_MAIN_RESTART_REQUEST;
            return CWnd::WindowProc(message, wParam, lParam);
        }
    } main;
    SetMainFrame(&main);
    CESNoticePop::Show(Told("2024010500001", "3"));
    CWnd* button = FirstOpen<CESNoticePop>()->GetDlgItem(1142);
    CString caption;
    // The comma fetches the caption anew on each try, then compares it.
    EXPECT_TRUE(Until([&] { return ButtonGetText(button, &caption), caption == "9초 후 재시작 합니다"; }));
    // Sends the ticks by hand rather than waiting nine seconds; the ninth closes the window.
    for (int second = 0; second < 9; ++second) FirstOpen<CESNoticePop>()->SendMessage(WM_TIMER, 50001);
    EXPECT_FALSE(FirstOpen<CESNoticePop>());
    EXPECT_TRUE(Until([&] { return main.restarts == 1; }));
    // main is a local variable, so nothing may point to it after the test.
    SetMainFrame(nullptr);
}

class Registration : public testing::Test {
protected:
    Registration() {
        // Goes on when the window takes input; a test that writes or clicks sooner might be
        // ignored.
        Until([&] { return window->IsWindowEnabled(); });
    }
    ~Registration() override { CloseOpenDialogs(); }

    void Write(const char* title, const char* text) {
        EditSetWindowText(window->GetDlgItem(Title), title, 1);
        EditSetWindowText(window->GetDlgItem(Text), text, 1);
    }
    int Rows() { return GridworkGetRowCount(window->GetDlgItem(Notices)); }

    LoggedInUser user{LoggedInUser::OperatorsStaff};
    // Declared after user, as the window needs somebody logged in when it opens.
    CESNoticePush* window = OpenDialog<CESNoticePush>();
};

TEST_F(Registration, KeepsWhatIsTypedUntilItIsRegistered) {
    BoxReader boxes(BoxReader::Yes);
    Write("점검, 그리고 안내", "본문");
    window->SendMessage(WM_COMBO_SELECT, KindFilter);
    // Makes the server turn down what is registered next, so it has to come before the click.
    user.ChangeCompany([](Company& company) { company["company-users"].Remove("user", "00000000021"); });
    Click(*window, RegisterButton);
    EXPECT_TRUE(Until([&] { return boxes.texts.size() == 2; }));
    // First the question, which is answered with yes, then a box about the failure, whose words
    // are left open.
    EXPECT_THAT(boxes.texts, ElementsAre("모든 회사의 사용자에게 공지를 보내시겠습니까?", testing::_));
    EXPECT_EQ(FieldContent(*window, Title), "점검, 그리고 안내");
    EXPECT_EQ(FieldContent(*window, Text), "본문");
}

TEST_F(Registration, ReachesTheUserItIsForAndComesBackFromTheList) {
    BoxReader boxes(BoxReader::Yes);
    Write("점검, 그리고 안내", "본문");
    Click(*window, RegisterButton);
    ASSERT_TRUE(Until([&] { return Rows() == 1; }));
    // Registering has worked this time, so the form is empty again.
    EXPECT_EQ(FieldContent(*window, Title), "");
    window->SendMessage(WM_GRID_CELLCLICK, Notices, PackCell(0, 0));
    // The text comes from the server after the click, so it is waited for before the title is
    // compared.
    EXPECT_TRUE(Until([&] { return FieldContent(*window, Text) == "본문"; }));
    EXPECT_EQ(FieldContent(*window, Title), "점검, 그리고 안내");
    Write("다시 쓰는 안내", "본문");
    Click(*window, DeleteButton);
    EXPECT_TRUE(Until([&] { return Rows() == 0; }));
    // Deleting takes the row away but leaves what was typed since in the form.
    EXPECT_EQ(FieldContent(*window, Title), "다시 쓰는 안내");
}

}  // namespace
