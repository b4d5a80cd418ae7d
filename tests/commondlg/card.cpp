/*
 * Checks the customer card: what it shows and hides, what saving writes, what it asks before
 * anything is lost or doubled, and when a card is used again. The fixture logs a user in, and Open
 * shows a card and sets card and page, which the other helpers rely on. Tests change fields and
 * press buttons by messages, wait with Until for the server, and compare the company's data as
 * well as the window. The last two tests use LoggedInLines instead, because they need several
 * lines with calls going on.
 */
#include "commondlg/counselling/CESStatsResultPopup.h"
#include "commondlg/customers/cardform.h"
#include "commondlg/customers/CESAddUserDlg.h"
#include "commondlg/customers/historyform.h"
#include "controls/combo/Dropsel.h"
#include "controls/edit/Typefield.h"
#include "controls/tab/Pagerow.h"
#include "grid/Gridwork.h"
#include "serverlink/Wirelink.h"
#include "telephony/Lineport.h"
#include "tests/support/LoggedInUser.h"
#include "tests/support/ScriptedServer.h"
#include "tests/support/windows.h"
#include "tests/telephony/LoggedInLines.h"
#include "transactions/customers.h"
#include "transactions/events.h"
#include "transactions/TrRecord.h"
#include "uibase/dialog/opendialogs.h"

#include <gtest/gtest.h>

#include <future>

namespace {

constexpr const char* known = "00000000001";

class Card : public testing::Test {
protected:
    Card() {
        // With 0 a card is used again where it can be, and with 1 a new one opens; the level 0
        // below it masks nothing.
        SetOpenNewScreen(user.id, 0);
        SetSecurityInfo(user.id, 0);
    }
    // Closes the cards while the user and the server, which are members, still exist.
    ~Card() override { CloseOpenDialogs(); }

    // Shows a card and returns once it can be used. It takes the last in the list, since Show may
    // have opened a new card beside others.
    CESAddUserDlg& Open(const char* key, const char* number = "") {
        CESAddUserDlg::Show(user.id, key, number);
        card = AllOpen<CESAddUserDlg>().back();
        page = card->GetDlgItem(card::HistoryPlace);
        // The save button is enabled when the customer has come. With a key the wait is also for
        // his calls, so a customer without any needs another way in.
        Until([&] { return IsEnabled(card::SaveButton) && (!*key || HasCalls()); });
        return *card;
    }
    bool IsEnabled(int id) { return card->GetDlgItem(id)->IsWindowEnabled(); }
    CString Text(int id, CWnd* dialog = nullptr) { return FieldContent(dialog ? *dialog : *card, id); }
    // Adds the focus messages that come with real typing: a masked field shows its true content
    // only while it has the focus.
    void Type(int id, const char* text) {
        card->SendMessage(WM_FIELD_SETFOCUS, static_cast<WPARAM>(id));
        EditSetWindowText(card->GetDlgItem(id), text, 1);
        card->SendMessage(WM_FIELD_KILLFOCUS, static_cast<WPARAM>(id));
    }

    CWnd* Calls() { return page->GetDlgItem(history::Calls); }
    bool HasCalls() { return GridworkGetRowCount(Calls()) > 0; }

    LoggedInUser user;
    CESAddUserDlg* card = nullptr;
    CWnd* page = nullptr;
};

TEST_F(Card, ShowsMaskedNamesAndNumbersAndSavesWhatTheyStandFor) {
    SetSecurityInfo(user.id, 5);
    Open(known);
    // The field holds stars, so saving has to send the name behind them and not what is shown.
    EXPECT_EQ(Text(card::Name), "최**준");
    EXPECT_GE(Text(card::Mobile).Find('*'), 0);
    EXPECT_EQ(Text(card::CompanyMemo), "안경테 두 개 주문\n금요일 방문");
    // Only this field is typed in; the masked ones are saved untouched.
    Type(card::Email, "choi@book.test");
    EXPECT_EQ(Press(card, card::SaveButton), "저장완료");
    EXPECT_EQ(user.Kept("customers", known, "name"), "최민준");
    EXPECT_EQ(user.Kept("customers", known, "mobile"), "01012345678");
    EXPECT_EQ(user.Kept("customers", known, "email"), "choi@book.test");

    card->SendMessage(WM_FIELD_SETFOCUS, card::Phone);
    EXPECT_EQ(Text(card::Phone), "02-1234-0001");
    card->SendMessage(WM_FIELD_KILLFOCUS, card::Phone);
    EXPECT_GE(Text(card::Phone).Find('*'), 0);
}

TEST_F(Card, KeepsAGroupThatTheUserDoesNotHave) {
    // The group is not among those the card can offer, and saving must not replace it with one
    // that is.
    user.ChangeCompany([](Company& company) { company["customers"].Find("key", known)->Set("group", "00077"); });
    Open(known);
    EXPECT_EQ(Press(card, card::SaveButton), "저장완료");
    EXPECT_EQ(user.Kept("customers", known, "group"), "00077");
}

TEST_F(Card, KeepsANewCustomerOnceHoweverOftenItIsSaved) {
    Open("", "010-5555-6666");
    // A new card proposes a name made of the number's digits, so it could be saved at once.
    EXPECT_EQ(Text(card::Name), "01055556666-고객");
    EXPECT_EQ(Text(card::Mobile), "010-5555-6666");
    Type(card::Name, "");
    EXPECT_EQ(Press(card, card::SaveButton), "이름이 없는 고객은 저장할 수 없습니다.");
    EXPECT_EQ(Text(card::Mobile), "010-5555-6666");
    // The first saving registers the customer as 4; the second has to change that entry. "none"
    // for 5 shows that no second one was made.
    for (const char* name : {"한여름", "한가을"}) {
        Type(card::Name, name);
        EXPECT_EQ(Press(card, card::SaveButton), "저장완료");
    }
    EXPECT_EQ(user.Kept("customers", "4", "name"), "한가을");
    EXPECT_EQ(user.Kept("customers", "5", "name"), "none");
    EXPECT_TRUE(Until([&] { return HasCalls(); })) << "the call from this number";
}

// The first registration gets no answer in time, and the answer then comes while the user is being
// asked about sending it again. The card must take it and save to the customer it names, so the
// server sees one registration.
TEST_F(Card, RegistersNobodyTwiceWhoseAnswerIsLate) {
    std::promise<void> release;
    std::atomic<HWND> asker = nullptr;
    std::atomic<int> registered = 0;
    // Plays the server: it passes over all requests but 2012, the registration, and holds that
    // answer back until the test sets release. The loop ends when the connection closes and the
    // record is empty.
    const ScriptedServer late([&](ScriptedServer::Connection& connection) {
        for (std::string request = connection.ReceiveRecord(); !request.empty(); request = connection.ReceiveRecord()) {
            if (TrRow(request).Text(trheader::code) != "2012") continue;
            ++registered;
            // The window that waits for the answer is named in the request; the test needs it to
            // end the waiting early.
            asker = reinterpret_cast<HWND>(TrRow(request).LongNumber(trheader::replyTo));
            release.get_future().wait();
            const std::string data = request.substr(130).replace(1, 3, "777");
            connection.Send(ServerRecord(2012, data, tr2012::reply::length, asker));
        }
    });
    // The fixture's connection has to go first, so that the card's requests reach the late server.
    ServerDisConnectAll();
    ASSERT_TRUE(MTServerConnect(user.id, nullptr, "127.0.0.1", late.Port()));
    Open("");
    Type(card::Name, "한여름");
    {
        // Reads the box that tells of the missing answer. Its scope ends here, because the timer
        // below is to answer the next boxes.
        const BoxReader boxes;
        Click(*card, card::SaveButton);
        ASSERT_TRUE(Until([&] { return asker != nullptr; }));
        PostMessage(asker, WM_TIMER, 1, 0);  // the 30 seconds are over
        ASSERT_TRUE(Until([&] { return !boxes.texts.empty(); }));
    }
    bool isReleased = false;
    // The click below does not return while its box is open, so a timer has to act from within. It
    // lets the late answer go when it sees the first box, and presses a button only when the
    // delete button shows that the card has a registered customer.
    const TimerId answers = SetTimer(nullptr, 0, 20, [&](HWND, TimerId) {
        CWnd* const box = CWnd::GetActiveWindow();
        if (!dynamic_cast<CESMessageBox*>(box)) return;
        if (!std::exchange(isReleased, true)) release.set_value();
        if (card->GetDlgItem(card::DeleteButton)->IsWindowVisible())
            box->SendMessage(WM_BUTTON_CLICK, box->GetDlgItem(BoxReader::Yes) ? BoxReader::Yes : BoxReader::Ok);
    });
    Click(*card, card::SaveButton);
    KillTimer(nullptr, answers);
    DeliverAll();
    EXPECT_TRUE(isReleased) << "the user is asked before it is sent again";
    EXPECT_EQ(registered, 1);
    EXPECT_FALSE(card->WouldLose());
}

TEST_F(Card, KeepsALongMemoWholeWhenItIsOpenedAgain) {
    // A call that has rung and ended gives the customer a new entry at the top of the list,
    // without a memo.
    user.server.Push({"call", "01012345678", user.id});
    user.server.Push({"hangup", "01012345678", user.id});
    Open(known);
    EditSetWindowText(page->GetDlgItem(history::Memo), "아직", 1);
    // Searching again brings the page anew while a memo stands typed and unsaved; it must be there
    // when its call is chosen again.
    page->SendMessage(WM_BUTTON_CLICK, history::SearchButton);
    Until([&] { return Text(history::Memo, page).IsEmpty(); });
    page->SendMessage(WM_GRID_CELLCLICK, history::Calls, PackCell(0, 0));
    EXPECT_EQ(Text(history::Memo, page), "아직") << "the page has come anew";
    CString text = "안경테 두 개 주문\r\n";
    // Twenty times the sentence makes the memo longer than what the list brings.
    for (int i = 0; i < 20; ++i) text += "금요일 오후에 방문 ";
    text += "끝.";
    EditSetWindowText(page->GetDlgItem(history::Memo), text, 1);
    EXPECT_EQ(Press(page, history::SaveButton), "저장완료");
    EXPECT_EQ(Press(page, history::SaveButton), "변경된 내용이 없습니다.") << "nor is what a colleague has changed written over";
    EXPECT_EQ(Press(page, history::ReserveButton), "통화 메모가 길어서 앞부분만 예약콜에 옮겼습니다.");
    CloseOpenDialogs();

    Open(known);
    CWnd* memo = page->GetDlgItem(history::Memo);
    EXPECT_FALSE(EditGetEnableEdit(memo)) << "the list has brought its beginning";
    // The field opens for typing when the whole memo has come, so that saving cannot cut it to its
    // beginning.
    EXPECT_TRUE(Until([&] { return EditGetEnableEdit(memo); }));
    EXPECT_EQ(Text(history::Memo, page), text);
    // Leaves the chosen call, and without one there is nothing to save a memo to.
    page->SendMessage(WM_BUTTON_CLICK, history::LeaveButton);
    EXPECT_EQ(Press(page, history::SaveButton), "통화기록을 선택한 후 내용을 입력해주세요");
}

TEST_F(Card, LeavesWhatAColleagueHasChangedMeanwhile) {
    Open(known);
    // Changed after the card has read it, so the card holds an old address.
    user.ChangeCompany([](Company& company) { company["customers"].Find("key", known)->Set("email", "new@book.test"); });
    Type(card::Department, "영업");
    EXPECT_EQ(Press(card, card::SaveButton), "저장완료");
    // Both texts are compared in one: the colleague's address is kept and the department is saved.
    // The card then shows the new address too.
    EXPECT_EQ(user.Kept("customers", known, "email") + user.Kept("customers", known, "department"), "new@book.test영업");
    EXPECT_EQ(Text(card::Email), "new@book.test");
}

// Here both have changed the same field, so the two cannot be joined as above. The box shows the
// colleague's text: No writes nothing and leaves the user's own text in the field, Yes replaces
// it.
TEST_F(Card, AsksBeforeWhatAColleagueHasWrittenOfTheCustomerIsReplaced) {
    Open(known);
    user.ChangeCompany([](Company& company) { company["customers"].Find("key", known)->Set("memo", "동료의 글"); });
    Type(card::CompanyMemo, "내 글");
    EXPECT_GE(::Press(card, card::SaveButton, BoxReader::No).Find("동료의 글"), 0);
    EXPECT_EQ(user.Kept("customers", known, "memo"), "동료의 글");
    EXPECT_EQ(Text(card::CompanyMemo), "내 글");
    EXPECT_GE(::Press(card, card::SaveButton, BoxReader::Yes).Find("동료의 글"), 0);
    // The question is answered before the data is written, so the result has to be waited for.
    EXPECT_TRUE(Until([&] { return user.Kept("customers", known, "memo") == "내 글"; }));
}

TEST_F(Card, SavesMemosAndCorrectedNumbersWithItsOwnButton) {
    constexpr int numbers = 4079, number = 1;
    Open(known);
    CWnd *panel = card->GetDlgItem(card::NumbersPlace), *list = panel->GetDlgItem(numbers);
    ASSERT_TRUE(Until([&] { return GridworkGetRowCount(list) == 2; }));
    // Setting the text tells the panel nothing; the message after it does, as at the end of real
    // typing.
    GridworkSetBodyText(list, 0, number, "02-1234-9999", -1, 0);
    panel->SendMessage(WM_GRID_EDITEND, numbers, PackCell(0, number));
    EditSetWindowText(page->GetDlgItem(history::Memo), "내일 다시", 1);
    {
        // No keeps the card open, with the number and the memo still unsaved.
        const BoxReader boxes(BoxReader::No);
        card->CloseDialog();
        ASSERT_EQ(FirstOpen<CESAddUserDlg>(), card) << "it asks first";
    }
    EXPECT_EQ(Press(card, card::SaveButton), "저장완료");
    // Read from the file only now, as it was saved by the server meanwhile.
    Company company(user.server.CompanyFile());
    EXPECT_TRUE(company["customer-numbers"].Find("number", "0212349999"));
    // The number was corrected and not added, so the old one is gone.
    EXPECT_FALSE(company["customer-numbers"].Find("number", "0212340002"));
    EXPECT_TRUE(company["calls"].Find("memo", "내일 다시"));
}

TEST_F(Card, AsksBeforeAColleaguesMemoIsReplaced) {
    Open(known);
    const CString before = Text(history::Memo, page);
    user.ChangeCompany([&](Company& company) {
        // The key of the call is not known here, so it is found by the memo that the page shows.
        for (Entry& call : company["calls"].entries)
            if (call.Text("memo") == before) call.Set("memo", "동료의 메모");
    });
    EditSetWindowText(page->GetDlgItem(history::Memo), "내 메모", 1);
    EXPECT_GE(::Press(page, history::SaveButton, BoxReader::No).Find("동료의 메모"), 0);
    EXPECT_TRUE(Company(user.server.CompanyFile())["calls"].Find("memo", "동료의 메모"));
    EXPECT_EQ(::Press(page, history::SaveButton, BoxReader::Yes).Find("동료의 메모") >= 0, true);
    EXPECT_TRUE(Until([&] { return Company(user.server.CompanyFile())["calls"].Find("memo", "내 메모") != nullptr; }));
}

TEST_F(Card, AsksBeforeANumberIsRegisteredTwice) {
    Open("", "01012345678");
    EXPECT_GE(::Press(card, card::SaveButton, BoxReader::No).Find("최민준"), 0);
    // The number belongs to a customer already, and after the No there are still the three from
    // the beginning.
    EXPECT_EQ(user.Count("customers"), 3u);
}

TEST_F(Card, ShowsWhatWasTalkedAboutWithItsCustomer) {
    constexpr int talksTab = 2, talks = 4050, text = 4059;
    // Comes before the card is opened, which then has the page of talks.
    SetUseCounsel(user.id, 1);
    Open(known);
    TabSetCurSel(card->GetDlgItem(card::Tabs), talksTab);
    CWnd* list = card->GetDlgItem(card::TalksPlace)->GetDlgItem(talks);
    EXPECT_TRUE(Until([=] { return GridworkGetRowCount(list) == 2; })) << "one of each direction";
    // The list has only the beginning of the text; choosing a row fetches the whole.
    list->GetParent()->SendMessage(WM_GRID_CELLCLICK, talks, PackCell(0, 0));
    EXPECT_TRUE(Until([&] { return Text(text, list->GetParent()).Find("찾으러 오십니다.") > 0; })) << "the long text, whole";
}

TEST_F(Card, CanBeOpenedAgainWhenItsCustomerHasNotCome) {
    ServerDisConnectAll();
    {
        BoxReader boxes;
        // Not by way of Open, which would wait for a save button that stays disabled.
        CESAddUserDlg::Show(user.id, known, "");
        card = FirstOpen<CESAddUserDlg>();
        Until([&] { return !boxes.texts.empty(); });
        DeliverAll();
        // When the customer does not come, the card must not go on to ask for his calls and
        // numbers, as each would bring a box of its own.
        EXPECT_EQ(boxes.texts.size(), 1u) << "nothing else is asked for";
    }
    // Saving an empty card would write over the customer, and deleting makes no sense without one.
    EXPECT_FALSE(IsEnabled(card::SaveButton));
    EXPECT_FALSE(card->GetDlgItem(card::DeleteButton)->IsWindowVisible());
    // Changes nothing in the data; after it the server can be reached again, as the next opening
    // shows.
    user.ChangeCompany([](Company&) {});
    EXPECT_EQ(&Open(known), card);
    EXPECT_EQ(Text(card::Name), "최민준");
}

TEST_F(Card, IsUsedAgainUnlessItHoldsSomethingUnsaved) {
    const CESAddUserDlg* first = &Open(known);
    // Nothing is unsaved, so the card changes to the other customer.
    EXPECT_EQ(&Open("00000000002"), first);
    EXPECT_EQ(Text(card::Name), "정서연");
    Type(card::Department, "영업");
    // The card is used again although it holds typed text, because it is for the same customer;
    // the text must stay.
    EXPECT_EQ(&Open("00000000002"), first) << "two of one customer would overwrite each other";
    EXPECT_EQ(Text(card::Department), "영업");
    // For another customer the unsaved card is left alone, and the new one stands aside so that
    // both can be seen.
    EXPECT_NE(&Open(known), first);
    EXPECT_NE(CRect(card->GetWindowRect()).TopLeft(), CRect(first->GetWindowRect()).TopLeft());
    SetOpenNewScreen(user.id, 1);
    Open("00000000003");
    EXPECT_EQ(AllOpen<CESAddUserDlg>().size(), 3u);
}

TEST_F(Card, KeepsWhatIsPressedFreeWhileACallIsShownOverIt) {
    // Builds the record that tells of a call and hands it straight to the alert, without a server
    // or a line.
    const auto tell = [&](const char* phase, const char* state = "") {
        TrRecord event(trevent::call, tr0901::length);
        event.Text(trheader::userId, user.id).Text(tr0901::userId, user.id).Text(tr0901::phase, phase).Text(tr0901::state, state);
        event.Text(tr0901::callKey, "4711").Text(tr0901::otherNumber, "01012345678");
        ShowAlertCalling(TrReply(event.Record()));
    };
    Open(known);
    tell("R");
    const CWnd* const alert = CWnd::FromHandle(FindWindow(nullptr, "전화가 왔습니다"));
    ASSERT_TRUE(alert);
    // Each tab has other places to press, and the alert has to keep clear of them after every
    // change. DeliverAll lets it move before the places are compared.
    for (short tab = 0; tab < 3; ++tab) {
        TabSetCurSel(card->GetDlgItem(card::Tabs), tab);
        DeliverAll();
        for (const CRect& place : card->PlacesToPress())
            EXPECT_TRUE((place & alert->GetWindowRect()).IsRectEmpty()) << tab << ": " << place.left << ", " << place.top;
    }
    constexpr const char* takenByAColleague = "33";
    tell("O", takenByAColleague);
    DestroyLineport();
}

TEST_F(Card, ShowsTheResultThatIsChosenForACall) {
    Open(known);
    // Twice, as an impatient user would do it.
    for (int i = 0; i < 2; ++i) page->SendMessage(WM_GRID_DBLCLK, history::Calls, PackCell(0, history::Result));
    auto* popup = FirstOpen<CESStatsResultPopup>();
    ASSERT_TRUE(popup);
    CWnd *types = popup->GetDlgItem(1113), *save = popup->GetDlgItem(4097);
    // Locked until the results to choose from have come; saved before that, the call would lose
    // its own.
    EXPECT_FALSE(save->IsWindowEnabled());
    EXPECT_TRUE(Until([&] { return save->IsWindowEnabled(); }));
    EXPECT_EQ(ComboGetCount(types), 4) << "none, and the three in use";
    // The last of the four; the first stands for no result.
    ComboSetCurSel(types, 3);
    EXPECT_EQ(Press(popup, 4097), "저장 완료");
    CString result;
    // The list on the card shows the result without being fetched again.
    GridworkGetItemData(Calls(), 0, history::Result, &result);
    EXPECT_EQ(result, "불만");
    EXPECT_TRUE(Until([] { return !FirstOpen<CESStatsResultPopup>(); }));
}

TEST_F(Card, BecomesTheCardOfANewCustomerWhenItsOwnIsDeleted) {
    Open(known, "01012345678");
    {
        BoxReader boxes(BoxReader::Yes);
        card->SendMessage(WM_BUTTON_CLICK, card::DeleteButton);
    }
    EXPECT_TRUE(Until([&] { return !card->GetDlgItem(card::DeleteButton)->IsWindowVisible(); }));
    // Joined, the two texts show that the name is proposed from the number and that the memo of
    // the deleted customer is gone.
    EXPECT_EQ(Text(card::Name) + Text(card::CompanyMemo), "01012345678-고객");
    EXPECT_FALSE(HasCalls());
}

TEST_F(Card, OfADeletedCustomerIsStillThatOfHisCall) {
    SetOpenNewScreen(user.id, 1);
    // Does without Open, which would wait for calls of a customer who does not exist any more.
    const auto show = [&](const char* key, const char* number) {
        CESAddUserDlg::Show(user.id, key, number);
        card = AllOpen<CESAddUserDlg>().back();
        EXPECT_TRUE(Until([&] { return IsEnabled(card::SaveButton); }));
        return AllOpen<CESAddUserDlg>().size();
    };
    EXPECT_EQ(show("00000000999", "01099998888"), 1u);
    // Even with a new card for each opening set, the same key and number find the card that is
    // there. Another number with a key of zeros gets its own.
    EXPECT_EQ(show("00000000999", "01099998888"), 1u);
    Type(card::Department, "영업");
    EXPECT_EQ(show("00000000000", "01077776666"), 2u) << "another stranger";
}

TEST_F(Card, ProposesANameThatTypingReplaces) {
    Open("", "01055556666");
    // The focus is in a child of the name field, and characters must be sent there.
    ASSERT_TRUE(Until([&] { return card->GetDlgItem(card::Name)->IsChild(CWnd::GetFocus()); }));
    DeliverAll();
    // The proposed name is selected as a whole, so the first character replaces it and is not
    // added to it.
    CWnd::GetFocus()->SendMessage(WM_CHAR, 'H');
    EXPECT_EQ(Text(card::Name), "H");
}

TEST_F(Card, IsSavedThoughAMemoGotNothingButAnEnter) {
    Open(known);
    // Blanks and line ends behind a memo are not a change, so there is nothing to save for the
    // call and the card does not hold it for unsaved later.
    EditSetWindowText(page->GetDlgItem(history::Memo), Text(history::Memo, page) + " \r\n", 1);
    EXPECT_EQ(Press(card, card::SaveButton), "저장완료");
    EXPECT_FALSE(card->WouldLose());
}

TEST(CardDuringACall, StaysWhenSomebodyElseRings) {
    LoggedInLines lines;
    SetCurrentID(lines.one, 10);
    // Cards would be used again, so a second one can only come from the call that goes on.
    SetOpenNewScreen(lines.one, 0);
    // Lets a line ring and opens the card for the caller once the line knows of it. The last
    // argument tells Show that it is for a ringing call.
    const auto ring = [&](const char* line, const char* customerKey, const char* number) {
        lines.server.Push({"call", number, line});
        ASSERT_TRUE(Until([&] { return ZlIsRung(line); }));
        CESAddUserDlg::Show(line, customerKey, number, true);
    };
    ring(lines.one, known, lines.outside);
    ZlAnswer(lines.one);
    ASSERT_TRUE(Until([&] { return ZlIsInCall(lines.one); }));
    // The first customer is being talked to, so his card must stay as it is and the new caller
    // gets another.
    ring(lines.two, "00000000002", "01023456789");
    const std::vector<CESAddUserDlg*> cards = AllOpen<CESAddUserDlg>();
    ASSERT_EQ(cards.size(), 2u);
    // Brings the second card to the front, so that ShowAnswered has something to change when it
    // brings back the first.
    ShowAgain(*cards.back());
    EXPECT_TRUE(Until([&] { return CWnd::GetActiveWindow() == cards.back(); }));
    CESAddUserDlg::ShowAnswered(lines.one, known, lines.outside);
    EXPECT_TRUE(Until([&] { return CWnd::GetActiveWindow() == cards.front(); }));
    CloseOpenDialogs();
}

// Two calls are on one line: the first is talked to while the second rings. The buttons on the
// second caller's card must act on his call and leave the first alone.
TEST(CardDuringACall, EndsAndHandsOverTheCallOfItsOwnCustomer) {
    constexpr int hangUp = 4091, colleagues = 4093, transfer = 4094;
    constexpr const char* second = "01023456789";
    LoggedInLines lines;
    SetCurrentID(lines.one, 10);
    SetOpenNewScreen(lines.one, 0);
    const auto phaseOf = [&](const char* number) { return ZlFindCall(lines.one, "", number).phase; };
    const auto panelFor = [&](const char* number) {
        // The key is empty, so the number alone ties the card to its call.
        CESAddUserDlg::Show(lines.one, "", number);
        return FirstOpen<CESAddUserDlg>()->GetDlgItem(card::CallPlace);
    };
    lines.server.Push({"call", lines.outside, lines.one});
    lines.server.Push({"answer", lines.outside, lines.one});
    for (const int button : {transfer, hangUp}) {
        lines.server.Push({"call", second, lines.one});
        ASSERT_TRUE(Until([&] { return phaseOf(second) == LineEvent::Phase::Rings; }));
        CWnd* const panel = panelFor(second);
        // Choosing fails until the list of colleagues has come, so the choice is tried again. Only
        // the transfer needs it.
        ASSERT_TRUE(Until([&] { return ComboSetCurSel(panel->GetDlgItem(colleagues), 0); }));
        Click(*panel, button);
        ASSERT_TRUE(Until([&] { return phaseOf(second) == LineEvent::Phase::Over; })) << button;
        EXPECT_EQ(phaseOf(lines.outside), LineEvent::Phase::Talks);
    }
    // This card's number has no call, so hanging up ends the one that is being talked on.
    Click(*panelFor("0311234567"), hangUp);
    EXPECT_TRUE(Until([&] { return !ZlIsCalling(lines.one); })) << "no call has that number: the one at hand";
    CloseOpenDialogs();
}

}  // namespace
