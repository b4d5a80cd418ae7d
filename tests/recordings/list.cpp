/*
 * Opens the recordings list on three files in two folders and works it through window messages, as
 * a user would. The fixture gives the logged-in user and a second line a folder each, opens the
 * dialog and sets the period to the files' days. Search presses the button, waits for the count
 * and the customers' names, and returns the rows as text. The tests then vary the filter, the
 * period, the sorting or the user's rights and read the labels, the grid and the message boxes.
 */
#include "recordings/list/CRecordListDlg.h"
#include "tests/recordings/sounds.h"
#include "tests/support/BoxReader.h"
#include "tests/support/LoggedInUser.h"
#include "uibase/dialog/finished.h"
#include "uibase/dialog/opendialogs.h"

#include <gmock/gmock.h>

using namespace recordinglist;
using testing::ElementsAre;

namespace {

class RecordingList : public testing::Test {
protected:
    RecordingList() {
        constexpr const char* secondLine = "0215881002";
        _ESUserInfo second;
        second.userId = secondLine;
        // The second line has a folder of its own, so one search must gather rows from both.
        AddSubUserInfo(second);
        LoadUserEnvInfo(secondLine, "");
        SetRecordPath(LoggedInUser::id, folder.Path("").c_str());
        SetRecordPath(secondLine, folderOfSecond.Path("").c_str());
        folder.Write("2024/202401/20240105/601-01012345678_20240105093000_mix.wav", Sound(40'000));
        folder.Write("2024/202401/20240106/601-01099999999_20240106093000_mix.wav", Sound(40'000));
        folderOfSecond.Write("2024/202401/20240105/012-0311234567_20240105100000_mix.wav", Sound(40'000));
        window = OpenDialog<CRecordListDlg>(RecordedBy::Site);
        PeriodBar(*window).Show({"20240105", "20240106"});
    }
    // Runs before the members are destroyed, so the dialog is gone before the folders and the user
    // that it works with.
    ~RecordingList() override { CloseOpenDialogs(); }

    // Give the number of rows expected: the count label is what shows that the search is over.
    // Each returned text is time, number, name and length.
    std::vector<std::string> Search(int rows) {
        window->SendMessage(WM_BUTTON_CLICK, SearchButton);
        CString count;
        // The comma reads the label anew at each try and then compares it.
        Until([&] { return LabelGetText(window->GetDlgItem(Count), &count), count == CString::Formatted("%d 건", rows); });
        std::vector<std::string> customers;
        CWnd* list = window->GetDlgItem(Recordings);
        const auto text = [&](int row, int col) {
            CString cell;
            GridworkGetItemData(list, row, col, &cell);
            return cell.Text();
        };
        // Names may arrive after the rows. The outcome isn't checked, so a first row without a
        // name only costs the waiting time.
        Until([&] { return text(0, 4) != ""; });
        for (int row = 0; row < GridworkGetRowCount(list); ++row)
            customers.push_back(text(row, 1) + " " + text(row, 3) + " " + text(row, 4) + " " + text(row, 5));
        return customers;
    }

    LoggedInUser user;
    TemporaryFolder folder, folderOfSecond;
    CRecordListDlg* window;
};

TEST_F(RecordingList, TellsWhoWasSpokenTo) {
    // 2.5 seconds of sound show as 00:00:02, rounded down. The last caller has no name, which
    // leaves two spaces.
    EXPECT_THAT(Search(3), ElementsAre("09:30:00 010-1234-5678 최민준 00:00:02", "10:00:00 031-123-4567 강도윤 00:00:02",
                                       "09:30:00 010-9999-9999  00:00:02"));
    // "12" must find the file that begins with 012: the values are compared, not the digits.
    EditSetWindowText(window->GetDlgItem(Extension), "12", 1);
    EXPECT_EQ(Search(1).size(), 1U) << "extensions are numbers";
}

TEST_F(RecordingList, SearchesAnyDaysAndStepsFromTheFirst) {
    PeriodBar period(*window);
    period.Show({"20231231", "99991231"});
    window->SendMessage(WM_COMBO_SELECT, PeriodControls().to);
    EXPECT_EQ(Search(3).size(), 3U);
    // A step forward goes from the first day, 20231231, and makes both ends 20240101, whatever the
    // end was before.
    window->SendMessage(WM_BUTTON_CLICK, PeriodControls().dayOn);
    EXPECT_EQ(period.Read().from + period.Read().to, "2024010120240101");
}

TEST_F(RecordingList, MarksWhatItPlaysHoweverItIsSorted) {
    BoxReader boxes;  // this machine may have no sound
    // Sorting can move a recording away from the row it was added at, so the test reads the number
    // in the focused row and expects no fixed index.
    GridworkSetBodySort(window->GetDlgItem(Recordings), 3, 0, 1);
    window->PlayOnly(
        ReadRecording(folder.Path("2024/202401/20240105/601-01012345678_20240105093000_mix.wav").c_str(), RecordedBy::Site));
    CWnd* list = window->GetDlgItem(Recordings);
    ASSERT_TRUE(Until([&] { return GridworkGetRowCount(list) == 2; }));
    CString number;
    GridworkGetItemData(list, GridworkGetBodyFocusRow(list), 3, &number);
    EXPECT_EQ(number, "010-1234-5678");
}

TEST_F(RecordingList, ShowsNoNumberThatTheUserMayNotSee) {
    constexpr int allNumbers = 2;
    // The file's name contains the caller's number, so hiding it in the grid isn't enough: the
    // player's label must lose it too and keep the extension "601-".
    SetSecurityInfo(LoggedInUser::id, allNumbers);
    Search(3);
    window->SendMessage(WM_GRID_CELLCLICK, Recordings, PackCell(0, 0));
    CString file;
    LabelGetText(window->GetDlgItem(CEasyPlayer::Name), &file);
    EXPECT_EQ(file.Find("601-"), 0);
    EXPECT_EQ(file.Find("01012345678"), -1) << file.Text();
    SetSecurityInfo(LoggedInUser::id, 0);
}

TEST_F(RecordingList, SaysWhatIsMissingToHearOne) {
    Search(3);
    // Made before the click so that it is there when the box opens.
    BoxReader boxes;
    // Rows are listed but none was clicked, so there is nothing to play and the user is told so.
    window->SendMessage(WM_BUTTON_CLICK, CEasyPlayer::PlayButton);
    EXPECT_TRUE(Until([&] { return boxes.texts.size() == 1; }));
    EXPECT_THAT(boxes.texts, ElementsAre("선택된 화일이 없습니다"));
}

}  // namespace
