/*
 * Checks first the rules that decide on a message after a call, with events and settings built by
 * hand and no server. The tests of AutomaticMessages then use a logged-in user: messages go out
 * silently or after a confirmation, and are counted in the server's company file. The settings
 * windows are filled in and saved by their controls, with the server answering, disconnected, or
 * answering late. Since its answers arrive later, these tests wait with Until before they compare.
 */
#include "phonedlg/messaging/automatic/callrules.h"
#include "phonedlg/messaging/automatic/CESBLFSetupAutoMsg.h"
#include "phonedlg/messaging/automatic/CESMakeAutoMsg.h"
#include "phonedlg/messaging/automatic/CVOVarezAutoMsg.h"
#include "phonedlg/messaging/automatic/SilentSends.h"
#include "tests/phonedlg/PhoneWindows.h"
#include "tests/support/LateAnswer.h"
#include "transactions/automessages.h"
#include "transactions/events.h"

namespace {

// The windows share these control numbers: Text is the message field in all three, SaveButton the
// same in both settings windows.
enum Item { SaveButton = 4029, Text = 4053, SendButton = 4062, ReceiveText = 4055 };

// The defaults describe a call for which a message is due under Settled: answered, incoming and
// over, on a Thursday at noon. A case names just the fields that differ, in the order in which
// they are declared.
struct Call {
    const char *phase = "O", *day = "20240201", *time = "120000", *number = "01012345678", *last = "", *dialled = "0",
               *answered = "1", *key = "", *state = "";
    int sentToday = 0;

    TrReply Event() const {
        TrRecord event(trevent::otherCall, tr0901::length);
        event.Text(tr0901::phase, phase).Text(tr0901::date, day).Text(tr0901::time, time).Text(tr0901::otherNumber, number);
        event.Text(tr0901::lastMessage, last).Text(tr0901::dialled, dialled).Number(tr0901::messagesSent, sentToday);
        event.Text(tr0901::callKey, key).Text(tr0901::state, state);
        // An unanswered call is recognised by its missing begin. An answered one begins at day and
        // time joined, such as 20240201120000.
        if (*answered) event.Text(tr0901::beginTime, CString(day) + time);
        const TrReply read(event.Record());
        TrReply kept(read);
        return kept;
    }
};

_ESAutoLetterInfo Settled(ChosenCalls calls = ChosenCalls::Incoming, CallMoment moment = CallMoment::Over) {
    _ESAutoLetterInfo settled;
    settled.state = AutoMessages::InUse;
    settled.direction = calls;
    settled.moment = moment;
    settled.missedCalls = MissedCalls::Skipped;
    settled.weekdays = "1111100";
    settled.from = "0900";
    settled.to = "1800";
    settled.repeatDays = "7";
    settled.dailyLimit = "20";
    return settled;
}

TEST(AfterCall, OnlyThoseCallersGetAMessageWhoShould) {
    // The hours include the whole last minute: 18:00:59 still counts, 18:01:00 doesn't. The pause
    // is counted in calendar days: from 26 January to 1 February it is 6 of the required 7, from
    // the 25th it is 7. The limit of 20 is reached with 20 sent, not with 21. An outgoing call
    // gets its message when it rings, even though the chosen moment is its end.
    const struct {
        Call call;
        bool isDue;
        ChosenCalls calls = ChosenCalls::Incoming;
        CallMoment moment = CallMoment::Over;
    } cases[] = {
        {{}, true},
        {{.time = "180059"}, true},
        {{.time = "180100"}, false},
        {{.day = "20240203"}, false},  // a Saturday
        {{.number = "0212345678"}, false},
        {{.number = "01212345678"}, false},
        {{.last = "20240131"}, false},  // the day before, in another month
        {{.last = "20240126"}, false},
        {{.last = "20240125"}, true},
        {{.sentToday = 20}, false},
        {{.answered = ""}, false},
        {{.phase = "L"}, false},
        {{.phase = "L"}, true, ChosenCalls::Incoming, CallMoment::Answered},
        {{.phase = "R", .answered = ""}, true, ChosenCalls::All, CallMoment::Rings},
        {{.dialled = "1"}, false},
        {{.dialled = "1"}, true, ChosenCalls::All},
        {{.phase = "R", .dialled = "1", .answered = ""}, true, ChosenCalls::Outgoing},
        {{.phase = "R", .answered = ""}, false, ChosenCalls::Outgoing},
    };
    for (const auto& each : cases)
        EXPECT_EQ(IsMessageDue(each.call.Event(), Settled(each.calls, each.moment)), each.isDue) << &each - cases;
}

TEST(AfterCall, ACallerWhomAColleagueHasAnsweredGetsNoMessageForMissedCalls) {
    _ESAutoLetterInfo settled = Settled();
    // With missed calls included, both calls are unanswered and differ only in state 33, which
    // marks the one that a colleague took.
    settled.missedCalls = MissedCalls::Told;
    EXPECT_TRUE(IsMessageDue(Call{.answered = ""}.Event(), settled));
    EXPECT_FALSE(IsMessageDue(Call{.answered = "", .state = "33"}.Event(), settled));
}

TEST(AfterCall, ACallWhoseEventsComeTwiceHasOneMessage) {
    MessagedCalls calls;
    // A call without a key can't be recognised again, so it counts as new each time.
    for (const auto& [key, isNew] : {std::pair("1", true), {"1", false}, {"2", true}, {"", true}, {"", true}})
        EXPECT_EQ(calls.Add(Call{.key = key}.Event()), isNew) << key;
}

TEST(AfterCall, HoursAreReadAsTyped) {
    // A lone number is a full hour, a colon is dropped, and anything past the end of the day
    // becomes 2400.
    const std::pair<const char*, const char*> hours[] = {{"9", "0900"}, {"25", "2400"}, {"9:30", "0930"}, {"18:00", "1800"}};
    for (const auto& [typed, read] : hours) EXPECT_EQ(ReadHour(typed), read);
}

class AutomaticMessages : public PhoneWindows {
protected:
    static DueMessage Due(const char* number, const char* text, bool needsConfirmation = false) {
        return {.occasion = Occasion::AfterCall,
                .userId = LoggedInUser::id,
                .recipient = {"", "", number},
                .callDate = "20240105",
                .text = text,
                .sender = LoggedInUser::id,
                .needsConfirmation = needsConfirmation};
    }
    // Loads the file at each call, so that Until can wait for a message to arrive. Number and text
    // must both match, which also reveals texts that went to the wrong recipient.
    int Received(const char* number, const char* text) {
        Company company(user.server.CompanyFile());
        return static_cast<int>(std::ranges::count_if(company["messages"].entries, [&](const Entry& message) {
            return message.Text("recipient") == number && message.Text("text") == text;
        }));
    }
};

TEST_F(AutomaticMessages, GoOutOnceEachWithTheirOwnText) {
    SilentSends sends;
    sends.Send(Due("01012345678", "one"));
    sends.Send(Due("01023456789", "two"));
    // The same message as the first. It must not go out again.
    sends.Send(Due("01012345678", "one"));
    EXPECT_TRUE(Until([&] { return Received("01023456789", "two") == 1; }));
    EXPECT_EQ(Received("01012345678", "one"), 1);
    EXPECT_EQ(Received("01012345678", "two"), 0);
}

TEST_F(AutomaticMessages, AreConfirmedTogetherAndKeepTheirTexts) {
    // The window opens with a number that will be refused, which keeps it open after the first
    // press. Of the two messages for the other number, the one added first counts.
    auto* window = OpenPhoneWindow<CVOVarezAutoMsg>(Due("01077778888", "refused", true));
    window->Add(Due("01012345678", "one", true));
    window->Add(Due("01012345678", "again", true));
    // What is typed into the window must not replace the text of a message that was added for
    // someone else.
    EditSetWindowText(window->GetDlgItem(Text), "changed", 1);
    // The second press finds the window still open and must not send "one" again.
    for (int press = 0; press < 2; ++press) {
        window->SendMessage(WM_BUTTON_CLICK, SendButton);
        EXPECT_TRUE(Until([&] { return Received("01012345678", "one") == 1; }));
        DeliverAll();
    }
    EXPECT_EQ(Received("01012345678", "one"), 1);
    EXPECT_EQ(Received("01012345678", "again") + Received("01012345678", "changed"), 0);
    EXPECT_EQ(FirstOpenPhone<CVOVarezAutoMsg>(), window) << "one was refused";
}

TEST_F(AutomaticMessages, SettingsAreKeptOnceTheServerHasThem) {
    auto* settings = OpenDialog<CESMakeAutoMsg>();
    ASSERT_TRUE(Until([&] { return IsButtonEnabled(settings->GetDlgItem(SaveButton)) != 0; }));
    EditSetWindowText(settings->GetDlgItem(Text), "thanks", 1);
    const auto save = [&] {
        // Answers the questions that come up during the click, and ends with it. The box that
        // reports the server's answer comes later and is read by the BoxReader after save.
        BoxReader boxes(BoxReader::Yes);
        settings->SendMessage(WM_BUTTON_CLICK, SaveButton);
    };
    _ESAutoLetterInfo info;
    save();
    BoxReader boxes;
    // The settings are read after the box has appeared, as they are not kept before the server has
    // answered.
    EXPECT_TRUE(Until([&] { return !boxes.texts.empty(); }));
    GetAutoLetterInfo(LoggedInUser::id, info);
    EXPECT_EQ(info.text, "thanks");
    EXPECT_EQ(info.state, AutoMessages::InUse);
    boxes.texts.clear();
    EXPECT_FALSE(settings->WouldLose());

    // Without a connection the save can't succeed: the typed text must stay in the window and
    // count as unsaved, and the settings kept before must stay as they were.
    ServerDisConnectAll();
    EditSetWindowText(settings->GetDlgItem(Text), "bye", 1);
    save();
    EXPECT_TRUE(settings->WouldLose()) << "not saved yet";
    CString typed;
    EditGetEditText(settings->GetDlgItem(Text), &typed);
    GetAutoLetterInfo(LoggedInUser::id, info);
    EXPECT_EQ(typed, "bye");
    EXPECT_EQ(info.text, "thanks");
}

// The first one of a user whose settings the server has never seen.
TEST_F(AutomaticMessages, GoOutOnAllDaysUnlessTheUserSaysOtherwise) {
    // Answers just the request that reads the settings; nullopt leaves the rest to the server. The
    // answer is as long as the request: its first 130 bytes, a "1", then blanks. A request must
    // therefore have at least 131 bytes.
    AnswerBy([](const std::string& request) {
        const TrRow row(request);
        const bool isRead = row.Text(trheader::code) == "3029" && row.Text(tr3029::mode) == "1";
        return isRead ? std::optional(request.substr(0, 130) + "1" + std::string(request.size() - 131, ' ')) : std::nullopt;
    });
    auto* settings = OpenDialog<CESMakeAutoMsg>();
    ASSERT_TRUE(Until([&] { return IsButtonEnabled(settings->GetDlgItem(SaveButton)) != 0; }));
    // Days that the window has chosen by itself are not a change by the user.
    EXPECT_FALSE(settings->WouldLose());
    EditSetWindowText(settings->GetDlgItem(Text), "thanks", 1);
    const BoxReader boxes(BoxReader::Yes);
    settings->SendMessage(WM_BUTTON_CLICK, SaveButton);
    // Reading the settings has already sent a 3029, so the list alone proves little. The wait for
    // the window to release its input makes the last request the one that saves.
    ASSERT_TRUE(Until([&] { return !tap->Requests("3029").empty() && !settings->HoldsInput(); }));
    EXPECT_EQ(TrRow(tap->Requests("3029").back()).Text(tr3029::weekdays), "1111111");
}

TEST_F(AutomaticMessages, LeaveAloneWhatIsWrittenBeforeALateAnswer) {
    // Holds back the answer to the request that saves, mode "2", but not to the one that reads.
    LateAnswer late(user, [](const TrRow& row) { return row.Text(trheader::code) == "3029" && row.Text(tr3029::mode) == "2"; });
    auto* settings = OpenDialog<CESMakeAutoMsg>();
    ASSERT_TRUE(Until([&] { return IsButtonEnabled(settings->GetDlgItem(SaveButton)) != 0; }));
    EditSetWindowText(settings->GetDlgItem(Text), "thanks", 1);
    BoxReader boxes(BoxReader::Yes);
    settings->SendMessage(WM_BUTTON_CLICK, SaveButton);
    late.LetTimePass(*settings);
    EditSetWindowText(settings->GetDlgItem(Text), "many thanks", 1);
    // Forgets the boxes so far, so that the wait below ends with the one that the late answer
    // brings.
    boxes.texts.clear();
    late.Release();
    ASSERT_TRUE(Until([&] { return !boxes.texts.empty(); }));
    CString typed;
    EditGetEditText(settings->GetDlgItem(Text), &typed);
    EXPECT_EQ(typed, "many thanks");
    // The server has "thanks", but the window says "many thanks" by now. The late answer must not
    // mark the newer text as saved.
    EXPECT_TRUE(settings->WouldLose());
}

TEST_F(AutomaticMessages, HandBackSettingsLeaveTheOtherSenderAlone) {
    // Set beforehand so that a save which writes its own sender here would be noticed.
    SetAutoMsgLastSendNo(LoggedInUser::id, "0212340000");
    auto* settings = OpenDialog<CESBLFSetupAutoMsg>(nullptr);
    ASSERT_TRUE(Until([&] { return IsButtonEnabled(settings->GetDlgItem(SaveButton)) != 0; }));
    for (const int text : {Text, ReceiveText}) EditSetWindowText(settings->GetDlgItem(text), "hello", 1);
    {
        BoxReader boxes(BoxReader::Yes);
        settings->SendMessage(WM_BUTTON_CLICK, SaveButton);
    }
    BoxReader boxes;
    EXPECT_TRUE(Until([&] { return !boxes.texts.empty(); }));
    EXPECT_TRUE(GetBLFUseAutoLetter(LoggedInUser::id));
    EXPECT_EQ(GetAutoMsgLastSendNo(LoggedInUser::id), "0212340000");
}

}  // namespace
