/*
 * These tests drive the message windows as a user would, by setting fields and sending click
 * messages to control ids, then check labels, grid cells, box texts and the rows the test server
 * has kept. Most start from the fixture's Open, which gives a CVOVarezMsg a draft, and go on
 * through Send to a CVOVarezMsgResult. Failures kept in the result window can be fetched again
 * from a message window, so several tests follow a message around that loop. Answers arrive
 * through the message loop, so what depends on them is awaited with Until.
 */
#include "phonedlg/frame/CSetupAlarmDlg.h"
#include "phonedlg/messaging/CESFindCustomerDlg.h"
#include "phonedlg/messaging/CESFindTemplateDlg.h"
#include "phonedlg/messaging/CESMakeTemplateDlg.h"
#include "phonedlg/messaging/CVOVarezMsg.h"
#include "phonedlg/messaging/CVOVarezMsgChat.h"
#include "phonedlg/messaging/CVOVarezMsgResult.h"
#include "phonedlg/messaging/sendform.h"
#include "tests/phonedlg/PhoneWindows.h"
#include "tests/support/LateAnswer.h"
#include "tests/support/windows.h"
#include "transactions/customers.h"

namespace {

// Fixture for a logged-in user whose account list holds a single entry, the user's own line. The
// helpers are static and find the result window through FirstOpen, so they act on whatever window
// is open at that moment.
class MessageWindows : public PhoneWindows {
protected:
    MessageWindows() {
        std::vector<_ESAccntMng> accounts(1);
        accounts[0].lineNumber = LoggedInUser::id;
        SetAccountMngList(LoggedInUser::id, accounts);
    }
    // One test raises the security level, and the setting is not part of any window. Resetting it
    // here also covers a test that leaves early through an ASSERT.
    ~MessageWindows() override { SetSecurityInfo(LoggedInUser::id, 0); }

    // Without an argument the draft has one recipient with an empty number, which is not counted:
    // a window opened that way shows one recipient after one is added. The placeholder in the text
    // is filled with the recipient's name on sending, so a customer named 강도윤 gets "강도윤님".
    static CVOVarezMsg& Open(const char* number = "") {
        return *OpenPhoneWindow<CVOVarezMsg>(CString(LoggedInUser::id),
                                             MessageDraft{.recipients = {{"", "", number}}, .text = "{이름}님"});
    }
    static void Add(CVOVarezMsg& window, const char* number) {
        EditSetWindowText(window.GetDlgItem(sendform::Number), number, 1);
        window.SendMessage(WM_BUTTON_CLICK, sendform::AddButton);
    }
    // The reader must live until the result window is there, since the boxes of sending are
    // answered by it. If none opens in time this returns null, so callers assert on the result
    // before using it. A result window that is already open satisfies the wait at once, so a
    // second sending needs a wait of its own.
    static CVOVarezMsgResult* Send(CVOVarezMsg& window) {
        const BoxReader boxes(BoxReader::Yes);
        window.SendMessage(WM_BUTTON_CLICK, sendform::SendButton);
        Until([] { return FirstOpen<CVOVarezMsgResult>() != nullptr; });
        return FirstOpen<CVOVarezMsgResult>();
    }
};

// Control ids within CVOVarezMsgResult. Other dialogs use some of the same numbers for other
// controls, so an id means something only together with its window.
enum ResultItem { KeepFailedButton = 4029, Results = 4050, TickDoneBox = 4084, RemoveButton = 4066 };

// Callbacks for result windows that are opened directly and filled through Add, with no message
// window to take recipients from or to hand a message on to.
const CVOVarezMsgResult::Sender noSender{.remove = [](const std::set<CString>&) {},
                                         .handOn = [](const OutgoingMessage&) { return true; }};

TEST_F(MessageWindows, KeepWhoGotNothingForAnotherTime) {
    CVOVarezMsg& window = Open("010-1234-5678");
    EXPECT_EQ(LabelText(window, sendform::RecipientCount), "총 1명");
    // This is the number the window was opened with, only without hyphens. Two additions raise the
    // count from 1 to 2 and not to 3, so numbers have to be compared without their punctuation.
    Add(window, "01012345678");
    Add(window, "010-7777-8888");  // refuses messages
    EXPECT_EQ(LabelText(window, sendform::RecipientCount), "총 2명");

    CVOVarezMsgResult* results = Send(window);
    ASSERT_TRUE(results);
    EXPECT_EQ(CellText(*results, Results, 0, 2), "정상 처리");
    EXPECT_EQ(CellText(*results, Results, 1, 2), "문자수신 거부");
    // The second recipient got nothing, but because of a refusal. That is a final answer and no
    // failure worth another try, so there is nothing to keep yet.
    EXPECT_EQ(Press(results, KeepFailedButton), "발송 실패 건수가 없습니다.");

    // A result whose state is left at its default counts as a failure that can be kept. It gives
    // the window a third row, from a message other than the one just sent.
    SendOutcome broken;
    broken.results.push_back({{"한여름", "", "01055556666"}});
    results->Add(broken, {.text = "다시 보낼 문자"});
    // The state is set by hand before the click is sent, because the message alone stands for the
    // notification and not for the change of the tick.
    ButtonSetCurrentState(results->GetDlgItem(TickDoneBox), 1);
    results->SendMessage(WM_BUTTON_CLICK, TickDoneBox);
    results->SendMessage(WM_BUTTON_CLICK, RemoveButton);
    // Of three rows the accepted and the refused one count as done and go, which leaves the
    // failure. Both also leave the message window's recipients, so its count falls from 2 to 0.
    EXPECT_EQ(GridworkGetRowCount(results->GetDlgItem(Results)), 1);
    EXPECT_EQ(LabelText(window, sendform::RecipientCount), "총 0명");

    EXPECT_EQ(Press(results, KeepFailedButton), "저장 완료");
    Add(window, "01012345678");
    Add(window, "01023456789");
    // Fetching the failures would replace the two recipients just added, so the window asks first.
    // The answer No has to leave both in place.
    EXPECT_NE(Press(&window, sendform::FailedButton, BoxReader::No), "");
    EXPECT_EQ(LabelText(window, sendform::RecipientCount), "총 2명") << "prepared for another message";
    // With the recipients cleared, the same button brings back the kept recipient together with
    // the text of the failed message.
    window.SendMessage(WM_BUTTON_CLICK, sendform::ClearRecipientsButton);
    window.SendMessage(WM_BUTTON_CLICK, sendform::FailedButton);
    EXPECT_EQ(CellText(window, sendform::Recipients, 0, 0), "한여름");
    CString text;
    EditGetEditText(window.GetDlgItem(sendform::Text), &text);
    EXPECT_EQ(text, "다시 보낼 문자");
}

TEST_F(MessageWindows, LeaveTheRestToTheOneThatFetchesIt) {
    // The points are enough for the first of the two recipients only, which leaves the second as a
    // failure to keep.
    user.ChangeCompany([](Company& company) { company["company"].Find("id", "100")->Set("points", "25"); });
    CVOVarezMsg& first = Open("010-1234-5678");
    Add(first, "010-2345-6789");
    EXPECT_EQ(Press(Send(first), KeepFailedButton), "저장 완료");
    EXPECT_EQ(LabelText(first, sendform::RecipientCount), "총 1명");
    // The remaining recipient is still shown, but it is also in the kept list, so closing this
    // window would lose nothing.
    EXPECT_FALSE(first.HasUnsaved());

    CVOVarezMsg& second = Open();
    Press(&second, sendform::FailedButton);
    EXPECT_EQ(CellText(second, sendform::Recipients, 0, 1), "010-2345-6789");
    // Fetching moves the failures instead of copying them. The second window now holds the only
    // copy and has something to lose, while the first finds nothing left to fetch. Otherwise both
    // could send to the same person.
    EXPECT_TRUE(second.HasUnsaved());
    EXPECT_EQ(Press(&first, sendform::FailedButton), "발송 실패한 건수가 없습니다.");
}

TEST_F(MessageWindows, ForgetAFailureOnceTheMessageHasArrived) {
    auto* results = OpenDialog<CVOVarezMsgResult>(&Open(), CString(LoggedInUser::id), noSender);
    SendOutcome outcome;
    outcome.results.push_back({{"", "", "01012345678"}});
    results->Add(outcome, {.text = "안녕하세요"});
    // The second outcome is for the same number and the same text, now answered with code "0". It
    // has to replace the earlier failure; if both were kept, the person would be sent the message
    // again.
    outcome.results.front().state = RecipientResult::Answered;
    outcome.results.front().code = "0";
    results->Add(outcome, {.text = "안녕하세요"});
    EXPECT_EQ(Press(results, KeepFailedButton), "발송 실패 건수가 없습니다.");
}

TEST_F(MessageWindows, SendTheRestOfAMessageAsItWasMeant) {
    auto* results = OpenDialog<CVOVarezMsgResult>(&Open(), CString(LoggedInUser::id), noSender);
    // Adds an outcome with a single recipient, so that each call can pair its own state with its
    // own message.
    const auto add = [&](const char* number, RecipientResult::State state, const OutgoingMessage& message) {
        SendOutcome outcome;
        outcome.results.push_back({{"", "", number}, state, "0"});
        results->Add(outcome, message);
    };
    // A year ahead of the clock, because a reserved time that has passed is refused on sending and
    // a fixed date would make the test fail one day.
    const CString nextYear = ClockTime(std::time(nullptr) + 365 * 86'400).Text(), picture = "http://pictures.test/own.jpg";
    add("01012345678", RecipientResult::NotSent, {.text = "여름 휴가", .pictures = {{"", picture}}, .reservedTime = nextYear});
    // An answered message added later must not take the place of the failed one: what is kept has
    // to be the text, picture and time of the message that failed.
    add("01023456789", RecipientResult::Answered, {.text = "다른 문자"});
    EXPECT_EQ(Press(results, KeepFailedButton), "저장 완료");

    CVOVarezMsg& window = Open();
    window.SendMessage(WM_BUTTON_CLICK, sendform::FailedButton);
    // The window was opened with another draft, so the picture and the reserved time in the stored
    // row can only have come from the fetched failure.
    ASSERT_TRUE(Send(window));
    const auto kept = [&](const char* column) { return Kept("messages", "text", "여름 휴가", column); };
    EXPECT_EQ(kept("recipient"), "01012345678");
    EXPECT_EQ(kept("reserved"), nextYear);
    EXPECT_EQ(kept("image-1"), picture);
}

TEST_F(MessageWindows, SendWhatTheUserHasAgreedTo) {
    CVOVarezMsg& window = Open("010-1234-5678");
    // The timer fires inside the message loop of the question that Send answers. The top-level
    // window is disabled just while such a box is up, so that is when another message is put into
    // the window, as an incoming request might do. The callback refers to the local window, so the
    // timer is killed before the test ends.
    const TimerId timer = SetTimer(nullptr, 0, 1, [&](HWND, TimerId) {
        if (!window.GetTopLevelParent()->IsWindowEnabled())
            window.Show({.recipients = {{"", "", "01099998888"}}, .text = "다른 문자"});
    });
    ASSERT_TRUE(Send(window));
    KillTimer(nullptr, timer);
    // Kept yields "none" when no row matches. The user agreed to the first message, so the one
    // shown during the question must not have been sent in its place.
    EXPECT_EQ(Kept("messages", "recipient", "01099998888", "text"), "none");
    EXPECT_EQ(CellText(*FirstOpen<CVOVarezMsgResult>(), Results, 0, 2), "정상 처리");
}

TEST_F(MessageWindows, ShowAMessageAsAWholeAndKeepAPreparedOne) {
    CVOVarezMsg& window = Open("010-1234-5678");
    EXPECT_TRUE(window.IsFree());
    const auto isTicked = [&](int box) { return ButtonGetCurrentState(window.GetDlgItem(box)) != 0; };
    // Sets the state and then reports the click, so that the window sees the same two things as
    // when a user ticks the box.
    const auto tick = [&](int box, bool isOn) {
        ButtonSetCurrentState(window.GetDlgItem(box), isOn);
        Click(window, box);
    };
    // Each box is tried alone, so that either of them is shown to take the window out of use by
    // itself and to release it again when unticked.
    for (const int box : {sendform::IsReserved, sendform::IsAdvertisement}) {
        tick(box, true);
        EXPECT_FALSE(window.IsFree()) << box;
        tick(box, false);
        EXPECT_TRUE(window.IsFree()) << box;
    }
    for (const int box : {sendform::IsReserved, sendform::IsAdvertisement}) tick(box, true);
    Add(window, "010-2345-6789");
    EXPECT_FALSE(window.IsFree());
    {
        // Closing asks before it throws away the content. The answer No keeps the window open,
        // which the rest of the test relies on. Find returning 0 means that the box text begins
        // with these words.
        BoxReader boxes(BoxReader::No);
        window.CloseDialog();
        ASSERT_TRUE(Until([&] { return !boxes.texts.empty(); })) << "asks before it is lost";
        EXPECT_EQ(boxes.texts.front().Find("보내지 않은 내용"), 0);
    }

    // Show replaces the whole state and not just recipients and text: both ticks and the reserved
    // time have to go, or the new message would be sent late or as an advertisement. A draft put
    // in this way does not count as the user's own work, so the window is free again.
    window.Show({.recipients = {{"", "", "01012345678"}}, .text = "곧 전화드리겠습니다."});
    EXPECT_TRUE(window.IsFree());
    EXPECT_FALSE(isTicked(sendform::IsReserved) || isTicked(sendform::IsAdvertisement));
    EXPECT_EQ(LabelText(window, sendform::ReservedTime), "");
    ASSERT_TRUE(Send(window));
    EXPECT_EQ(Kept("messages", "text", "곧 전화드리겠습니다.", "list"), "S");
}

TEST_F(MessageWindows, AreNotSentForATimeThatHasPassed) {
    SetUseLetterReservation(LoggedInUser::id, 1);
    CVOVarezMsg& window = Open("010-1234-5678");
    // The message carries the words to display in WPARAM and the time as YYYYMMDDhhmmss in LPARAM,
    // here 5 January 2024, 09:30:00. SendMessage returns only after the window has handled it, so
    // plain pointers will do.
    window.SendMessage(WM_ALARMTIME_SET, reinterpret_cast<WPARAM>("1월 5일"), reinterpret_cast<LPARAM>("20240105093000"));
    BoxReader boxes(BoxReader::Yes);
    window.SendMessage(WM_BUTTON_CLICK, sendform::SendButton);
    // The first box is the question whether to send, answered with Yes, and the second is the
    // refusal. The time is checked although the user has agreed, and the picker opens so that
    // another can be chosen.
    Until([&] { return boxes.texts.size() == 2; });
    EXPECT_EQ(boxes.texts.back(), "예약 시간이 지났습니다. 시간을 다시 지정해 주세요.");
    EXPECT_TRUE(FirstOpen<CSetupAlarmDlg>());
}

TEST_F(MessageWindows, StopWhenAllRecipientsAreCalledOff) {
    CVOVarezMsg& window = Open();
    MessageDraft draft{.text = "안녕하세요"};
    // The index fills the last four digits, giving 30 different numbers from 01020000000 to
    // 01020000029, so that none is dropped as a duplicate.
    for (int i = 0; i < 30; ++i) draft.recipients.push_back({"", "", CString::Formatted("0102000%04d", i)});
    window.Show(draft);
    {
        const BoxReader boxes(BoxReader::Yes);
        window.SendMessage(WM_BUTTON_CLICK, sendform::SendButton);
    }
    // The click has returned while most recipients are still waiting their turn. Clearing the list
    // has to stop those, but it cannot call back what has already gone out.
    window.SendMessage(WM_BUTTON_CLICK, sendform::ClearRecipientsButton);
    ASSERT_TRUE(Until([] { return FirstOpen<CVOVarezMsgResult>() != nullptr; }));
    const auto result = [](int row) { return CellText(*FirstOpen<CVOVarezMsgResult>(), Results, row, 2); };
    // Rows count from 0, so the twelfth recipient still gets the message and the thirteenth does
    // not. The result window lists both kinds, so the user can see where the sending stopped.
    EXPECT_EQ(result(11), "정상 처리");
    EXPECT_EQ(result(12), "발송되지 않음");
}

TEST_F(MessageWindows, AddCustomersOnceAndSendTheirRealNames) {
    constexpr int masksAll = 5;
    SetSecurityInfo(LoggedInUser::id, masksAll);
    CVOVarezMsg& window = Open("010-1234-5678");
    window.SendMessage(WM_BUTTON_CLICK, sendform::SearchButton);
    auto* search = FirstOpen<CESFindCustomerDlg>();
    ASSERT_TRUE(search);
    // Local, because these numbers stand for other controls in the other dialogs.
    enum { List = 4050, SearchButton = 4053, AddAllButton = 4054 };
    search->SendMessage(WM_BUTTON_CLICK, SearchButton);
    ASSERT_TRUE(Until([&] { return GridworkGetRowCount(search->GetDlgItem(List)) == 3; }));
    // Three customers are found and one has a number that is already taken, so 3 - 1 = 2 are
    // added. The box accounts for all three.
    EXPECT_EQ(Press(search, AddAllButton), "총 3건 중 2건 처리 되었습니다 (에러 : 전화번호 중복 1건)");
    EXPECT_NE(CellText(window, sendform::Recipients, 1, 0), "강도윤") << "masked on the screen";

    ASSERT_TRUE(Send(window));
    // Masking is for the screen only. The placeholder is filled with the real name, or the
    // customer would be greeted with a masked one.
    EXPECT_EQ(Kept("messages", "text", "강도윤님", "recipient"), "01034567890");
}

TEST_F(MessageWindows, CountWhomTheyAddThoughNotAllCome) {
    // Each 2018 request gets this same block, while nullopt leaves other requests to their usual
    // answer. The reply field is copied from the request so that the answer finds the one who
    // asked, and the block says that more rows follow, so the list is never complete.
    AnswerBy([](const std::string& request) -> std::optional<std::string> {
        if (TrRow(request).Text(trheader::code) != "2018") return std::nullopt;
        TrRecord block(2018, tr2018::reply::length);
        block.Bytes(trheader::replyTo, TrRow(request).Bytes(trheader::replyTo)).Text(trheader::more, "1");
        block.AddRow(tr2018::reply::customers).Text(customerrow::number, "01099990000");
        return std::string(block.Record(), static_cast<std::size_t>(block.Length()));
    });
    CVOVarezMsg& window = Open();
    window.SendMessage(WM_BUTTON_CLICK, sendform::SearchButton);
    auto* search = FirstOpen<CESFindCustomerDlg>();
    enum { List = 4050, SearchButton = 4053, AddAllButton = 4054 };
    search->SendMessage(WM_BUTTON_CLICK, SearchButton);
    ASSERT_TRUE(Until([&] { return GridworkGetRowCount(search->GetDlgItem(List)) > 0; }));
    search->SendMessage(WM_BUTTON_CLICK, AddAllButton);
    // The customer that did arrive must be counted even though the rest never comes.
    EXPECT_TRUE(Until([&] { return LabelText(window, sendform::RecipientCount) == "총 1명"; }));
}

TEST_F(MessageWindows, AddAllCustomersOfTheListWhateverIsTypedSince) {
    CVOVarezMsg& window = Open();
    window.SendMessage(WM_BUTTON_CLICK, sendform::SearchButton);
    auto* search = FirstOpen<CESFindCustomerDlg>();
    enum { Searched = 4008, List = 4050, SearchButton = 4053, AddAllButton = 4054 };
    TypeInto(*search, Searched, "강도윤");
    search->SendMessage(WM_BUTTON_CLICK, SearchButton);
    ASSERT_TRUE(HasRows(*search, List, 1));
    // The field is emptied after the search and the list is not searched again. Adding all has to
    // go by the search that filled the list, which gives 1 of 1; going by the field would take in
    // every customer.
    TypeInto(*search, Searched, "");
    EXPECT_EQ(Press(search, AddAllButton), "총 1건 중 1건 처리 되었습니다");
}

TEST_F(MessageWindows, ChooseACustomerByKeys) {
    CESFindCustomerDlg search(&Open("010-1234-5678"));
    // DoModal does not return until a choice is made, so the keys have to come from a timer that
    // runs in the dialog's own loop. It ticks every 20 ms and does nothing until the window exists
    // and has rows.
    SetTimer(nullptr, 0, 20, [&](HWND, TimerId timer) {
        constexpr int list = 4050;
        if (!search.m_hWnd || GridworkGetRowCount(search.GetDlgItem(list)) == 0) return;
        // Stopped before the keys are posted, or a further tick would post them again. They are
        // posted and not sent, so that they pass through the dialog's message loop like real ones.
        KillTimer(nullptr, timer);
        search.GetDlgItem(list)->SetFocus();
        for (const int key : {VK_DOWN, VK_DOWN, VK_RETURN})
            search.GetDlgItem(list)->PostMessage(WM_KEYDOWN, static_cast<WPARAM>(key));
    });
    EXPECT_EQ(search.DoModal(), IDOK);
    EXPECT_EQ(search.Chosen().name, "정서연");
}

// Control ids of CESMakeTemplateDlg. A local enum in a later test has a Text of its own, which
// hides this one there.
enum TemplateItem { Title = 4066, Text = 4053, SaveButton = 4061 };

TEST_F(MessageWindows, KeepTemplatesAsTyped) {
    auto* editor = OpenDialog<CESMakeTemplateDlg>(nullptr, CurrentUser());
    EXPECT_EQ(Press(editor, SaveButton), "템플릿의 제목과 내용을 입력 후 저장하세요");
    EditSetWindowText(editor->GetDlgItem(Title), "기본2", 1);
    // Long enough to wrap in the edit control. The breaks are only on the screen, so the stored
    // text has to equal this single line.
    const CString text = "안녕하세요, 이 줄은 편집 창보다 훨씬 길어서 화면에서는 여러 줄로 나뉘지만 저장할 때는 한 줄입니다.";
    EditSetWindowText(editor->GetDlgItem(Text), text, 1);
    {
        BoxReader boxes(BoxReader::Yes);
        editor->SendMessage(WM_BUTTON_CLICK, SaveButton);
        // The base template is updated only once the save has been answered, so this wait also
        // keeps the reader alive for the boxes that come before it.
        Until([] { return !GetBaseMsgTemplate(LoggedInUser::id, 2).IsEmpty(); });
    }
    EXPECT_EQ(Kept("templates", "title", "기본2", "text"), text);
    EXPECT_EQ(Kept("templates", "title", "기본2", "kind"), "2");
    // The title "기본2" makes this the base template number 2: the row is kept with kind "2", and
    // the text is also available at once without another request.
    EXPECT_EQ(GetBaseMsgTemplate(LoggedInUser::id, 2), text);
}

TEST_F(MessageWindows, AreNotToldThatARefusedTemplateIsSaved) {
    // The server has no template with this key and refuses the save. The editor has to show the
    // reason and stay open, as it holds the only copy of what was typed.
    auto* editor = OpenDialog<CESMakeTemplateDlg>(nullptr, CurrentUser(), MessageTemplate{"00000000099", "제목", "내용", {}});
    EXPECT_EQ(Press(editor, SaveButton), "템플릿을 찾을 수 없습니다. 목록을 다시 조회하세요.");
    EXPECT_TRUE(FirstOpen<CESMakeTemplateDlg>());
}

TEST_F(MessageWindows, KeepATemplateOpenThatIsWrittenOnBeforeALateAnswer) {
    // Holds back the answer to the save, so that the text can be changed while the request is
    // under way.
    LateAnswer late(user, [](const TrRow& row) { return row.Text(trheader::code) == "3004"; });
    auto* editor = OpenDialog<CESMakeTemplateDlg>(nullptr, CurrentUser(), MessageTemplate{"00000000001", "제목", "내용", {}});
    BoxReader boxes;
    editor->SendMessage(WM_BUTTON_CLICK, SaveButton);
    late.LetTimePass(*editor);
    EditSetWindowText(editor->GetDlgItem(Text), "새 내용", 1);
    // Drops what was shown before, so that the next text can only come from the released answer.
    boxes.texts.clear();
    late.Release();
    ASSERT_TRUE(Until([&] { return !boxes.texts.empty(); }));
    ASSERT_TRUE(FirstOpen<CESMakeTemplateDlg>());
    // The answer confirms what was sent, "내용", and not what the field holds by now. The new text
    // is still unsaved, so the editor may neither close nor claim that nothing would be lost.
    EXPECT_EQ(editor->Saved().text, "내용");
    EXPECT_TRUE(editor->WouldLose());
}

TEST_F(MessageWindows, TakeAChosenTemplate) {
    CVOVarezMsg& window = Open();
    window.SendMessage(WM_BUTTON_CLICK, sendform::TemplateButton);
    auto* search = FirstOpen<CESFindTemplateDlg>();
    constexpr int list = 4050;
    ASSERT_TRUE(Until([&] { return GridworkGetRowCount(search->GetDlgItem(list)) == 1; }));
    // The grid reports a click with its own control id in WPARAM and the cell in LPARAM, here row
    // 0, column 1. The template's text then lands in the window that opened the search.
    search->SendMessage(WM_GRID_CELLCLICK, list, PackCell(0, 1));
    CString text;
    EditGetEditText(window.GetDlgItem(sendform::Text), &text);
    EXPECT_EQ(text, "한빛안경원입니다. 전화를 받지 못했습니다. 곧 연락드리겠습니다.");
}

TEST_F(MessageWindows, ListTheTemplatesOfTheirOwnLine) {
    constexpr const char* second = "0215881002";
    // Gives the only template to the second line. A search that asked for the first user's
    // templates would therefore find an empty list.
    user.ChangeCompany([&](Company& company) { company["templates"].entries.front().Set("user", second); });
    _ESUserInfo line = CurrentUser();
    line.userId = second;
    AddSubUserInfo(line);
    ASSERT_TRUE(ConnectAndLogIn(second, user.server.Port()));
    CVOVarezMsg& window = *OpenPhoneWindow<CVOVarezMsg>(CString(second), MessageDraft());
    window.SendMessage(WM_BUTTON_CLICK, sendform::TemplateButton);
    auto* search = FirstOpen<CESFindTemplateDlg>();
    constexpr int list = 4050;
    EXPECT_TRUE(Until([&] { return GridworkGetRowCount(search->GetDlgItem(list)) == 1; }));
}

TEST_F(MessageWindows, TakeTemplatesAsTheyAreWithTheirOwnPictures) {
    // The text already has its advertisement mark and the line for refusing. It must arrive
    // unchanged, without a second mark or footer.
    const CString text = "(광고) 여름 할인 20%\n10일까지입니다.\n무료 수신거부 080-111-2222\n서울 종로구 종로 1";
    user.ChangeCompany([&](Company& company) {
        company["templates"].entries.clear();
        // Two templates with the same text, of which only the first gets a picture. A picture left
        // over from the wrong one then shows in the message that is sent.
        for (const char* key : {"00000000001", "00000000002"}) {
            Entry& entry = company["templates"].FindOrAdd("key", key);
            entry.Set("user", LoggedInUser::id);
            entry.Set("title", key);
            entry.Set("text", text);
        }
        company["templates"].Find("key", "00000000001")->Set("images", "1");
        company["templates"].Find("key", "00000000001")->Set("image-1", "a/one.jpg");
    });
    CVOVarezMsg& window = Open("010-1234-5678");
    window.SendMessage(WM_BUTTON_CLICK, sendform::TemplateButton);
    auto* search = FirstOpen<CESFindTemplateDlg>();
    constexpr int list = 4050;
    ASSERT_TRUE(Until([&] { return GridworkGetRowCount(search->GetDlgItem(list)) == 2; }));
    EXPECT_EQ(CellText(*search, list, 0, 0), "MMS");
    // The second choice takes the place of the first, and the picture of the first has to go with
    // it.
    for (const int row : {0, 1}) search->SendMessage(WM_GRID_CELLCLICK, list, PackCell(row, 1));
    ASSERT_TRUE(Send(window));
    EXPECT_EQ(Kept("messages", "text", text, "kind"), "1") << "without the picture of the first one";

    window.Show({.recipients = {{"", "", "01023456789"}}, .text = "", .pictures = {{"", "http://pictures.test/own.jpg"}}});
    // Choosing the first template twice must not pile up its picture: the user's own comes first,
    // the template's once after it, and the third place stays empty.
    for (const int row : {0, 1, 0}) search->SendMessage(WM_GRID_CELLCLICK, list, PackCell(row, 1));
    Send(window);
    const auto sentTo = [&](const char* column) { return Kept("messages", "image-1", "http://pictures.test/own.jpg", column); };
    // The result window of the first sending may still be open, in which case Send returns without
    // waiting for this message.
    EXPECT_TRUE(Until([&] { return sentTo("recipient") == "01023456789"; })) << "what the user has attached stays";
    EXPECT_TRUE(sentTo("image-2").Text().ends_with("a/one.jpg")) << sentTo("image-2");
    EXPECT_EQ(sentTo("image-3"), "");
}

TEST_F(MessageWindows, ShowWhatWasWrittenToOnePerson) {
    enum { Conversation = 4009, Text = 4053, SendButton = 4062 };
    auto* window = OpenPhoneWindow<CVOVarezMsgChat>(MessageRecipient{"정서연", "", "010-2345-6789"});
    // Takes window by reference, so it counts the rows of whichever window the variable points to.
    const auto rows = [&] { return GridworkGetRowCount(window->GetDlgItem(Conversation)); };
    ASSERT_TRUE(Until([&] { return rows() == 2; }));
    // The row can be there before its full text, so the text has a wait of its own.
    EXPECT_TRUE(Until([&] { return CellText(*window, Conversation, 1, 2).Text().ends_with("알려 주시겠어요?"); }))
        << "the whole text";

    EditSetWindowText(window->GetDlgItem(Text), "20분이면 됩니다.", 1);
    window->SendMessage(WM_BUTTON_CLICK, SendButton);
    // Typed after the click but before the answer. Clearing the field when the answer comes would
    // wipe out this next message.
    EditSetWindowText(window->GetDlgItem(Text), "다음 문자", 1);
    ASSERT_TRUE(Until([&] { return rows() == 3; }));
    CString typed;
    EditGetEditText(window->GetDlgItem(Text), &typed);
    EXPECT_EQ(typed, "다음 문자") << "written while the other one was on its way";
    EXPECT_EQ(CellText(*window, Conversation, 2, 2), "20분이면 됩니다.");
    EXPECT_EQ(Kept("messages", "text", "20분이면 됩니다.", "recipient"), "01023456789");

    window = OpenPhoneWindow<CVOVarezMsgChat>(MessageRecipient{"", "", "01077778888"});
    EditSetWindowText(window->GetDlgItem(Text), "안녕하세요", 1);
    // This number refuses messages, and the box has to give the reason as well as the failure.
    EXPECT_EQ(Press(window, SendButton), "문자 전송에 실패 하였습니다.\n문자수신 거부");
}

}  // namespace
