/*
 * Tests the window for a conversation by text message. Older messages are loaded from the server,
 * new ones are handed in as events through Come, and sending goes through the window's own fields
 * and buttons. Whether a bubble has appeared is judged by the scroll range of the balloon list, so
 * most tests compare heights: they wait with Grows for the first page and then look at what
 * changes.
 */
#include "phonedlg/messaging/CESFindTemplateDlg.h"
#include "phonedlg/messaging/chat/chatform.h"
#include "phonedlg/messaging/chat/CVOVarezChatMsg.h"
#include "phonedlg/messaging/CVOVarezMsg.h"
#include "phonedlg/messaging/sendform.h"
#include "tests/phonedlg/PhoneWindows.h"
#include "tests/support/windows.h"
#include "transactions/events.h"

using namespace chatform;

namespace {

constexpr const char* customer = "01012345678";

class Conversations : public PhoneWindows {
protected:
    // The account list gets a single line, the user's own, before a test opens a window.
    Conversations() {
        std::vector<_ESAccntMng> lines(1);
        lines.front().lineNumber = LoggedInUser::id;
        SetAccountMngList(LoggedInUser::id, lines);
    }
    static CVOVarezChatMsg& Open(const CString& number) {
        return *OpenDialog<CVOVarezChatMsg>(LoggedInUser::id, MessageRecipient{"최민준", "", number});
    }
    // Pending painting is done first, so that the range read afterwards includes the latest
    // bubbles.
    static int HeightOf(CWnd& chat) {  // of all bubbles
        SCROLLINFO bar;
        chat.GetDlgItem(Balloons)->UpdateWindow();
        chat.GetDlgItem(Balloons)->GetScrollInfo(SB_VERT, bar);
        return bar.nMax;
    }
    // Waits until the list is higher than the height passed in, then leaves the new height there.
    // Calls in a row thus each wait for further growth.
    static bool Grows(CWnd& chat, int& height) {
        const int before = height;
        return Until([&] { return (height = HeightOf(chat)) > before; });
    }
    // Hands the event straight to the window without the server, so nothing is stored and the
    // effect can be measured right after the call. The key tells whether two events are the same
    // message.
    static void Come(CVOVarezChatMsg& chat, const char* number, const char* key, const char* text = "네") {
        TrRecord event(trevent::message, tr0903::length);
        event.Text(tr0903::userId, LoggedInUser::id)
            .Text(tr0903::sender, number)
            .Text(tr0903::text, text)
            .Text(tr0903::messageKey, key)
            .Text(tr0903::date, "20240105");
        chat.TellMessage(TrReply(event.Record()));
    }
    // Writes messages into the company's file, which the server reads only when it starts. Hence
    // the order: save, restart, drop the old connections, connect again.
    void AddMessages(int count, const char* text = "안녕하세요") {
        Company company(user.server.CompanyFile());
        for (int i = 0; i < count; ++i) {
            Entry& message = company["messages"].FindOrAdd("key", CString::Formatted("%d", 1000 + i));
            message.Set("list", "S");
            // Of 100 messages, 80 to 99 are shown, 60 to 79 are not, 40 to 59 are, 20 to 39 are
            // not, and 0 to 19 are. That leaves three visible pages of 20.
            message.Set("status", i % 40 < 20 ? "0" : "2");  // a whole page of those that never arrived
            message.Set("sender", LoggedInUser::id);
            message.Set("recipient", "01011112222");
            message.Set("text", text);
            // The time rises with i, so the message with the key 1000 is the oldest.
            message.Set("sent", CString::Formatted("20240105%06d", 100000 + i));
        }
        company.Save();
        user.server.Restart();
        ServerDisConnectAll();
        user.Connect();
    }
    // Reports whether a box came up during the click itself and answers it with yes. The box with
    // the result comes later and needs a BoxReader of its own.
    static bool Asks(CWnd& chat, const char* text) {
        EditSetWindowText(chat.GetDlgItem(Text), text, 1);
        BoxReader boxes(BoxReader::Yes);
        chat.SendMessage(WM_BUTTON_CLICK, SendButton);
        return !boxes.texts.empty();
    }
    // Reads the file anew and counts all entries with the text, so a message sent twice shows as
    // 2.
    int Sent(const char* text) {
        Company company(user.server.CompanyFile());
        return static_cast<int>(Matching(company["messages"], text));
    }
    static std::ptrdiff_t Matching(const Table& table, const char* text) {
        return std::ranges::count_if(table.entries, [&](const Entry& entry) { return entry.Text("text") == text; });
    }
};

// The window is opened with hyphens and the event carries bare digits, yet they count as one
// number. A key that was already shown and a message from somebody else add nothing.
TEST_F(Conversations, GoOnWithWhatComesIn) {
    CVOVarezChatMsg& chat = Open("010-1234-5678");
    int height = 0;
    ASSERT_TRUE(Grows(chat, height));
    Come(chat, customer, "77");
    const int withAnswer = HeightOf(chat);
    EXPECT_GT(withAnswer, height);
    Come(chat, customer, "77");  // as another of the user's lines hears of it
    Come(chat, "01099998888", "78");
    EXPECT_EQ(HeightOf(chat), withAnswer);
}

TEST_F(Conversations, ShowLongAnswersWhole) {
    const std::string answer(600, 'a');
    AddMessages(1, answer.c_str());
    CVOVarezChatMsg& chat = Open(customer);
    int height = 0;
    ASSERT_TRUE(Grows(chat, height));
    // The event carries only the first 80 of 600 characters. Its key 1000 is that of the stored
    // message, from which the window can get the rest, and the bubble grows a second time.
    Come(chat, customer, "1000", answer.substr(0, 80).c_str());
    height = HeightOf(chat);
    EXPECT_TRUE(Grows(chat, height));
}

TEST_F(Conversations, KeepWhatIsShownWhileOlderPagesCome) {
    AddMessages(100);
    CVOVarezChatMsg& chat = Open("01011112222");
    int height = 0;
    ASSERT_TRUE(Grows(chat, height));
    const int page = height;
    Come(chat, "01011112222", "5000");
    const int answer = HeightOf(chat) - page;
    // The answer's bubble is counted in, so that Grows waits for the older page and not for what
    // is already there.
    height += answer;
    for (int pages = 2; pages <= 3; ++pages) {
        ASSERT_TRUE(IsButtonEnabled(chat.GetDlgItem(OlderButton)));
        chat.SendMessage(WM_BUTTON_CLICK, OlderButton);
        ASSERT_TRUE(Grows(chat, height)) << "a page of which nothing is shown is passed over";
        // Each step adds one visible page while the answer stays. With pages of 2000 and an answer
        // of 50, for example, the second should give 4050, give or take one pixel for each page.
        EXPECT_NEAR(height, page * pages + answer, pages);
    }
}

TEST_F(Conversations, SendOnceAndOnlyToTheirPeer) {
    CVOVarezChatMsg& chat = Open(customer);
    int height = 0;
    ASSERT_TRUE(Grows(chat, height));
    ASSERT_TRUE(Asks(chat, "곧 뵙겠습니다"));
    // A second click while the first message is still on its way. It must not send again, which
    // the count of 1 below proves.
    chat.SendMessage(WM_BUTTON_CLICK, SendButton);
    BoxReader boxes;
    EXPECT_TRUE(Until([&] { return !boxes.texts.empty(); }));
    EXPECT_EQ(boxes.texts.front(), "문자 발송에 성공했습니다.");
    EXPECT_GT(HeightOf(chat), height);
    EXPECT_EQ(EditGetTextLength(chat.GetDlgItem(Text)), 0);
    EXPECT_EQ(Sent("곧 뵙겠습니다"), 1);
    EXPECT_EQ(Kept("messages", "text", "곧 뵙겠습니다", "recipient"), customer);
}

// The templates open to the left of the send button, and the button itself has to stay on the
// screen.
TEST_F(Conversations, CanBeSentWithTheTemplatesBeside) {
    CVOVarezChatMsg& chat = Open(customer);
    chat.SendMessage(WM_BUTTON_CLICK, TemplateButton);
    const CRect templates = FirstOpen<CESFindTemplateDlg>()->GetWindowRect();
    const CRect button = chat.GetDlgItem(SendButton)->GetWindowRect(), screen = GetWorkArea(button.CenterPoint());
    EXPECT_LE(templates.right, button.left);
    EXPECT_LE(button.right, screen.right);
}

TEST_F(Conversations, CloseTheTemplatesThatCoverWhatTheyHaveFilledIn) {
    constexpr int templates = 4050;
    CVOVarezChatMsg& chat = Open(customer);
    chat.SendMessage(WM_BUTTON_CLICK, TemplateButton);
    const CRect text = chat.GetDlgItem(Text)->GetWindowRect();
    // The window beside the text comes first, because it must stay open to be used again. Moved
    // over the text, it has to close after the choice, or it would hide what it filled in.
    for (const bool covers : {false, true}) {
        CWnd& search = *FirstOpen<CESFindTemplateDlg>();
        ASSERT_TRUE(Until([&] { return RowCount(search, templates) > 0; }));
        search.SetWindowPos(nullptr, covers ? text.left : text.right, text.top, 0, 0, SWP_NOSIZE | SWP_NOZORDER);
        ClickCell(search, templates, 0);
        DeliverAll();
        EXPECT_NE(FieldContent(chat, Text), "");
        ASSERT_EQ(!FirstOpen<CESFindTemplateDlg>(), covers);
    }
}

// Text and advertisement mark are kept for each number. Changing to another number shows an empty
// field without the mark, and changing back restores both.
TEST_F(Conversations, KeepADraftWithWhomItIsFor) {
    CVOVarezChatMsg& chat = Open(customer);
    // Changes the peer as a user does, by typing a number and pressing the button, and returns the
    // text found there afterwards.
    const auto talkTo = [&](const char* number) {
        EditSetWindowText(chat.GetDlgItem(Number), number, 1);
        chat.SendMessage(WM_BUTTON_CLICK, AddButton);
        CString draft;
        EditGetEditText(chat.GetDlgItem(Text), &draft);
        return draft;
    };
    const auto isAdvertisement = [&] { return ButtonGetCurrentState(chat.GetDlgItem(IsAdvertisement)) != 0; };
    EditSetWindowText(chat.GetDlgItem(Text), "안경이 왔습니다", 1);
    ButtonSetCurrentState(chat.GetDlgItem(IsAdvertisement), 1);
    // Setting the state changes only the button; this message is what tells the window of the
    // click.
    chat.SendMessage(WM_BUTTON_CLICK, IsAdvertisement);
    EXPECT_EQ(talkTo("01099998888"), "");
    EXPECT_FALSE(isAdvertisement());
    EXPECT_EQ(talkTo(customer), "안경이 왔습니다");
    EXPECT_TRUE(isAdvertisement());
    chat.SendMessage(WM_BUTTON_CLICK, GroupButton);
    auto* group = FirstOpenPhone<CVOVarezMsg>();
    ASSERT_TRUE(group);
    EXPECT_TRUE(ButtonGetCurrentState(group->GetDlgItem(sendform::IsAdvertisement))) << "goes with it to many";

    // The answer is no, and one box is expected, however often the peer was changed before.
    BoxReader boxes(BoxReader::No);
    chat.CloseDialog();
    EXPECT_EQ(boxes.texts.size(), 1u) << "asks before the text is lost";
}

// The server refuses this number. The text is cleared only after a success, so here it stays for
// another try.
TEST_F(Conversations, KeepWhatCouldNotBeSent) {
    CVOVarezChatMsg& chat = Open("01077778888");
    ASSERT_TRUE(Asks(chat, "안녕하세요"));
    BoxReader boxes;
    ASSERT_TRUE(Until([&] { return !boxes.texts.empty(); }));
    EXPECT_EQ(boxes.texts.front(), "문자수신 거부 등록된 번호입니다.");
    EXPECT_GT(EditGetTextLength(chat.GetDlgItem(Text)), 0);
}

}  // namespace
