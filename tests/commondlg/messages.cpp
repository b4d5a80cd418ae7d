/*
 * Works through the message list, its text editor and the list of refusals, and compares the
 * grids, the boxes and the kept messages. Most tests call Open first, which sets list and shown
 * for one tab; Choose and the cell clicks depend on them. Where a server has to misbehave, a
 * WireTap sits between it and the dialogs and changes or refuses single requests.
 */
#include "transactions/messages.h"
#include "commondlg/lists/CESPeriodListDlg.h"
#include "commondlg/messages/CESLetterListDlg.h"
#include "commondlg/messages/CESLetterRefListDlg.h"
#include "commondlg/messages/CESTemplate.h"
#include "commondlg/messages/letterlistform.h"
#include "controls/edit/Typefield.h"
#include "tests/commondlg/ExportedRows.h"
#include "tests/support/LoggedInUser.h"
#include "tests/support/windows.h"
#include "tests/support/WireTap.h"
#include "uibase/dialog/opendialogs.h"
#include "uibase/dialog/shown.h"

#include <gmock/gmock.h>

using namespace letterlist;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

constexpr const char* waitingLong = "00000000000000000007";  // reserved for later today
constexpr const char* waitingSoon = "00000000000000000008";  // in eight minutes
constexpr int editText = 4059, saveText = 4148;

// Owns only the user; list and shown point into a dialog that the destructor closes while the user
// is still there.
class Messages : public testing::Test {
protected:
    ~Messages() override { CloseOpenDialogs(); }

    // Whatever the time of day, all that the company has is within the period.
    void Open(MessageTab tab, int rows) {
        list = OpenDialog<CESLetterListDlg>(tab);
        PeriodBar(*list).Show({"20000101", "20991231"});
        shown = list->GetDlgItem(grids[tab]);
        Click(*list, SearchButton);
        ASSERT_TRUE(Until([&] { return GridworkGetRowCount(shown) == rows; }));
    }
    // The column with the tick boxes differs from tab to tab, so tab has to be the one that Open
    // was called with.
    void Choose(int row, MessageTab tab) { GridworkSetBodyCheckBox(shown, row, MessageKinds()[tab].choiceColumn, 1, 0); }
    CString Kept(const char* key, const char* column) { return user.Kept("messages", key, column); }

    LoggedInUser user;
    CESLetterListDlg* list = nullptr;
    CWnd* shown = nullptr;
};

TEST_F(Messages, TellWhatCouldBeCancelledAndWhatNot) {
    // Brings the message within the five minutes in which nothing can be cancelled any more.
    user.ChangeCompany([](Company& company) { company["messages"].Find("key", waitingSoon)->Read("reserved", "M+3"); });
    Open(ReservedMessages, 3);
    BoxReader boxes;
    // Nothing is ticked yet, which gives the first of the three boxes.
    Click(*list, CancelButton);
    // Rows 0 and 2 are messages 6 and 8. The first can be cancelled and the second comes too late,
    // so one box counts what was left out and another reports the rest as done.
    for (const int row : {0, 2}) Choose(row, ReservedMessages);
    ASSERT_TRUE(Until([&] { return boxes.texts.size() == 1; }));
    Click(*list, CancelButton);
    EXPECT_TRUE(Until([&] { return boxes.texts.size() == 3; }));
    EXPECT_THAT(boxes.texts,
                ElementsAre("발송 취소할 문자를 선택하여 주세요",
                            "1건은 미발송상태가 아니거나,\n예약시간이 현재기준 5분 이내로 취소처리에서 제외됩니다.", "처리완료"));
    EXPECT_EQ(Kept("6", "status"), "3");
    EXPECT_EQ(Kept(waitingSoon, "status"), "1");
}

TEST_F(Messages, AreEditedWithTheirWholeText) {
    user.ChangeCompany([](Company& company) {
        Entry* message = company["messages"].Find("key", waitingLong);
        // A message with a picture. Its kind has to outlast a change of the text alone.
        message->Set("kind", "3");
        message->Set("image-1", "/2024/frame 1.jpg");
    });
    _ESUserInfo editor = CurrentUser();
    // The name that {담당} is replaced with when the text is saved below.
    editor.name = "김하늘";
    SetUserInfo(editor);
    Open(ReservedMessages, 3);
    const auto clickEdit = [&](int row) {
        shown->GetParent()->SendMessage(WM_GRID_CELLCLICK, ReservedGrid,
                                        PackCell(row, MessageKinds()[ReservedMessages].editColumn));
    };
    // Since the list has only part of the text, the editor opens once the whole has been fetched,
    // and the test waits for it.
    clickEdit(1);  // the list has only the beginning yet
    ASSERT_TRUE(Until([] { return FirstOpen<CESTemplate>() != nullptr; }));
    CWnd* text = FirstOpen<CESTemplate>()->GetDlgItem(editText);
    CString before;
    EditGetEditText(text, &before);
    EXPECT_EQ(before, Kept(waitingLong, "text"));
    // Adds a line break, quotes and a placeholder, which must all come through the request
    // unharmed.
    EditSetWindowText(text, before + "\r\n'감사합니다' {담당}", 1);
    FirstOpen<CESTemplate>()->SendMessage(WM_BUTTON_CLICK, saveText);
    EXPECT_TRUE(Until([] { return FirstOpen<CESTemplate>() == nullptr; }));
    EXPECT_EQ(Kept(waitingLong, "text"), before + "\r\n'감사합니다' 김하늘");
    EXPECT_EQ(Kept(waitingLong, "kind"), "3") << "it keeps its picture";
    EXPECT_TRUE(Until([&] { return CellText(shown, 1, MessageKinds()[ReservedMessages].textColumn).Find("감사합니다") > 0; }));

    clickEdit(1);
    ASSERT_TRUE(Until([] { return FirstOpen<CESTemplate>() != nullptr; }));
    // The colleague writes after the editor has opened. The save then has to show his text and
    // ask; after No it stays, and the editor remains open with the user's own.
    user.ChangeCompany([](Company& company) { company["messages"].Find("key", waitingLong)->Set("text", "동료의 글"); });
    TypeInto(*FirstOpen<CESTemplate>(), editText, "내 글");
    EXPECT_GE(Press(FirstOpen<CESTemplate>(), saveText, BoxReader::No).Find("동료의 글"), 0);
    EXPECT_EQ(Kept(waitingLong, "text"), "동료의 글");
    FirstOpen<CESTemplate>()->DestroyWindow();

    BoxReader boxes;
    // Row 2 is reserved for eight minutes from now, which is under the ten that editing needs. A
    // box comes up and no editor.
    clickEdit(2);
    EXPECT_TRUE(Until([&] { return !boxes.texts.empty(); }));
    EXPECT_EQ(boxes.texts.front(), "예약된 시간이 10분 이내이므로 내용편집을 할 수 없습니다.");
    EXPECT_FALSE(FirstOpen<CESTemplate>());
}

TEST_F(Messages, AreEditedThoughTheServerTellsNoWholeTextOfShortOnes) {
    WireTap tap(user.server, [](const std::string& request) {
        return TrRow(request).Text(trheader::code) == "3019" ? std::optional(WireTap::Refused(request)) : std::nullopt;
    });
    Open(ReservedMessages, 3);
    ClickCell(*shown->GetParent(), ReservedGrid, 0, MessageKinds()[ReservedMessages].editColumn);
    ASSERT_TRUE(Until([] { return FirstOpen<CESTemplate>() != nullptr; }));
    // The editor was opened over the plain connection. Only from here on are requests of kind 3019
    // refused, so it is the save that has to get by without the whole text.
    user.Connect(tap.Port());
    TypeInto(*FirstOpen<CESTemplate>(), editText, "내 글");
    const BoxReader boxes;
    Click(*FirstOpen<CESTemplate>(), saveText);
    EXPECT_TRUE(Until([] { return FirstOpen<CESTemplate>() == nullptr; }));
    EXPECT_EQ(Kept("00000000000000000006", "text"), "내 글");
    // The connection runs through tap, which is destroyed at the end of this test, before the
    // fixture closes its dialogs.
    ServerDisConnectAll();
}

TEST_F(Messages, AreSentAgainAfterAQuestion) {
    Open(SentMessages, 4);
    Choose(1, SentMessages);
    BoxReader boxes(BoxReader::Yes);
    Click(*list, SendAgainButton);
    // The copy joins the four sent messages as a fifth row. It is a message of its own, with key
    // 10 and the text of message 3.
    EXPECT_TRUE(Until([&] { return GridworkGetRowCount(shown) == 5; }));
    EXPECT_THAT(boxes.texts.front().Text(), HasSubstr("1"));
    EXPECT_EQ(Kept("10", "text"), Kept("3", "text"));
}

TEST_F(Messages, AreSavedAllWithTheirWholeTexts) {
    Open(ReceivedMessages, 2);
    // These arrive after the search, and their quotes and commas would upset a careless export.
    for (int i = 0; i < 42; ++i) user.server.Push({"message", "01012345678", "it's \"" + std::to_string(i) + "\", really"});
    const std::vector<std::vector<CString>> rows = ExportedRows(*list);
    // The heads, the two messages from before and the 42 new ones. The pushed texts start at
    // rows[3], so number 41 is in rows[44].
    ASSERT_EQ(rows.size(), 45u);
    const auto text = static_cast<std::size_t>(MessageKinds()[ReceivedMessages].textColumn);
    EXPECT_EQ(rows[0][text], "내용");
    EXPECT_EQ(rows[2][text], Kept("9", "text"));
    EXPECT_EQ(rows[44][text], "it's \"41\", really");
}

TEST_F(Messages, AreNotSavedFromAListOfRefusalsThatIsCutShort) {
    user.ChangeCompany([](Company& company) {
        for (int i = 10; i < 200; ++i) company["refusals"].FindOrAdd("key", CString::Formatted("%011d", i)).Read("refused", "M-0");
    });
    const WireTap tap(user.server, [](std::string& request) {
        if (TrRow(request).Text(trheader::code) == "3026") request[75] = '0';
        return std::nullopt;
    });
    ASSERT_TRUE(ConnectAndLogIn(user.id, tap.Port()));
    CWnd& refusals = *OpenDialog<CESLetterRefListDlg>();
    BoxReader boxes;
    Click(refusals, CESPeriodListDlg::SearchButton);
    // The first box comes from the search itself. Waiting for it keeps it apart from the one that
    // Export brings instead of a file.
    ASSERT_TRUE(Until([&] { return boxes.texts.size() == 1; }));
    Click(refusals, CESPeriodListDlg::ExportButton);
    ASSERT_TRUE(Until([&] { return boxes.texts.size() == 2; }));
    EXPECT_THAT(boxes.texts, testing::Each(listIsIncomplete));
}

TEST_F(Messages, ShowWhoAndWhatAsTheUserMaySeeIt) {
    using namespace tr3024;
    SetSecurityInfo(user.id, 5);
    // A reply row of blanks, filled in by hand, so no server is needed for the columns. The writer
    // works on the buffer of record itself, so later changes show at the next call of shown.
    std::string record(reply::messages.rowLength, ' ');
    TrWriter row(record.data(), static_cast<int>(record.size()));
    row.Text(message::recipient, "01012345678").Text(message::customerName, "010-1234-5678").Text(message::kind, "0");
    const auto shown = [&](MessageTab tab, const char* head, const MessageLook& look = lookInList) {
        for (const GridColumn& column : MessageKinds()[tab].columns(look))
            if (CString(column.head) == head) return column.value(TrRow(record)).text;
        return CString("no such column");
    };
    // The name given is just the number again, so it must be masked in the same way, or it would
    // give away what the other column hides.
    EXPECT_EQ(shown(SentMessages, "고객명"), shown(SentMessages, "수신번호")) << "a customer without a name";
    EXPECT_EQ(shown(SentMessages, "수신번호"), ShownNumber("01012345678"));
    EXPECT_NE(shown(SentMessages, "수신번호"), "010-1234-5678");
    EXPECT_EQ(shown(ReceivedMessages, "수신번호"), "010-1234-5678") << "the company's own";
    // The kind in the record stays 0 both times; for received messages it is hasMore that decides.
    for (const auto& [hasMore, kind] : {std::pair("0", "SMS"), {"1", "LMS"}}) {
        row.Text(message::hasMore, hasMore);
        EXPECT_EQ(shown(ReceivedMessages, "구분"), kind);
    }
    row.Text(message::receivedDate, "20240105").Text(message::receivedTime, "093000");
    // In the list the time goes on a second line, while a sheet has both on one.
    EXPECT_EQ(shown(SentMessages, "수신일시"), "24.01.05\n09:30:00");
    EXPECT_EQ(shown(SentMessages, "수신일시", lookInSheet), "24/01/05 09:30:00");
    // Put back by hand, since nothing in the fixture does it.
    SetSecurityInfo(user.id, 0);
}

TEST_F(Messages, RefusalsAreReleased) {
    constexpr int grid = 4050, release = 4148, search = 4153;
    auto* refusals = OpenDialog<CESLetterRefListDlg>();
    CWnd* rows = refusals->GetDlgItem(grid);
    BoxReader boxes;
    // No row is chosen before the search, so this only brings the box that asks for one.
    refusals->SendMessage(WM_BUTTON_CLICK, release);
    EXPECT_TRUE(Until([&] { return boxes.texts.size() == 1; }));
    PeriodBar(*refusals).Show({"20000101", "20991231"});
    refusals->SendMessage(WM_BUTTON_CLICK, search);
    ASSERT_TRUE(Until([&] { return GridworkGetRowCount(rows) == 3; }));
    for (const int row : {0, 1}) {  // the second has been released before
        GridworkSetBodyFocusRow(rows, row);
        refusals->SendMessage(WM_BUTTON_CLICK, release);
        // One box is there already, so row 0 waits for two and row 1 for three. The released entry
        // stays in the list, which has three rows again each time.
        EXPECT_TRUE(
            Until([&] { return boxes.texts.size() == static_cast<std::size_t>(row) + 2 && GridworkGetRowCount(rows) == 3; }));
    }
    EXPECT_THAT(boxes.texts, ElementsAre("수신거부 해제할 내역을 선택하세요.", "저장 완료", "수신거부 중인 번호가 아닙니다."));
    EXPECT_EQ(Company(user.server.CompanyFile())["refusals"].Find("key", "1")->Text("released-by"), "김하늘");
}

}  // namespace
