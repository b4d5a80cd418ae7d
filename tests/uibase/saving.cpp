/*
 * Runs a Saving inside a small dialog against a server scripted in the same process, and checks
 * which ends it reports, what reaches the server and which message boxes appear. The dialog
 * collects the ends; the fixture's server counts the requests and can keep one answer back until
 * the test releases it. The server's code runs beside the test, so the counter and the window
 * handle that they share are atomic. Tests wait with Until for one step before they set off the
 * next.
 */
#include "uibase/requests/Saving.h"
#include "serverlink/Wirelink.h"
#include "store/Ledgerbase.h"
#include "tests/support/BoxReader.h"
#include "tests/support/ScriptedServer.h"
#include "transactions/organisation.h"
#include "uibase/dialog/opendialogs.h"
#include "uibase/messagebox/unsaved.h"
#include "uibase/requests/waittexts.h"

#include <gtest/gtest.h>

#include <future>

namespace {

const DialogForm form("", 200, 60, {});

// Keeps what its Saving reports: ends grows by one with each report, while countSaved holds only
// the number of the last. HasUnsaved returns isTyped as it is, so a test sets that to play a user
// who has typed something.
class SavingDialog : public CESBaseDlgEx {
public:
    explicit SavingDialog(Saving::IfTwice ifTwice) : CESBaseDlgEx(form), saving(*this, ifTwice, "user") {}

    bool HasUnsaved() const override { return isTyped; }
    TrRequest Request(const char* companyId) const {
        TrRequest request(9100, tr9100::length, nullptr);
        // The comma returns the request itself, not what Text returns.
        return request.Text(tr9100::companyId, companyId), request;
    }
    bool Send(std::initializer_list<const char*> companies) {
        std::deque<TrRequest> requests;
        for (const char* company : companies) requests.push_back(Request(company));
        return saving.Send(requests, [this](SaveEnd end, const SavedRequests& saved) {
            ends.push_back(end);
            countSaved = static_cast<int>(saved.size());
        });
    }

    Saving saving;
    std::vector<SaveEnd> ends;
    int countSaved = 0;
    bool isTyped = false, isLost = false;

protected:
    const MessageTable& Messages() const override {
        static const MessageTable table = MessageTable::After(Table()).On(WM_SERVER_CLOSED, &SavingDialog::OnLost);
        return table;
    }

private:
    void OnLost() { isLost = true; }
};

std::string CompanyOf(const std::string& request) {
    return TrRow(request).Text(tr9100::companyId).Text();
}

// The request's own bytes; company "no" is refused.
std::string AnswerTo(std::string record) {
    // A refusal differs from a good answer in these six characters alone. The replacements below
    // swap four characters for four, so the answer stays at the 300 bytes that its leading 0300
    // tells.
    if (CompanyOf(record) == "no") record.replace(63, 6, "000404");
    record.resize(300, ' ');
    return record.replace(0, 4, "0300").replace(50, 4, "0250");
}

class Saves : public testing::Test {
protected:
    // Runs when the test's own servers are gone already, as they are locals of the test body.
    // Saves, windows and connections aren't members of the fixture, so they would reach into the
    // next test if they weren't ended here.
    ~Saves() override {
        Saving::ForgetAll();
        CloseOpenDialogs();
        ServerDisConnectAll();
    }

    SavingDialog* Open(Saving::IfTwice ifTwice, const ScriptedServer& server) {
        auto* dialog = OpenDialog<SavingDialog>(ifTwice);
        EXPECT_TRUE(MTServerConnect("user", dialog->m_hWnd, "127.0.0.1", server.Port()));
        return dialog;
    }
    // Answers what comes, but for what a test keeps back: that it has to release.
    ScriptedServer Answering(int keptBack) {
        // The count i starts at 0 on each connection, so 0 keeps back the first answer, 1 the
        // second, and -1 none. Only one answer a test can be kept back, because a promise gives
        // out its future once.
        return ScriptedServer([this, keptBack](ScriptedServer::Connection& connection) {
            for (int i = 0;; ++i) {
                const std::string request = connection.Receive(tr9100::length);
                // Fewer bytes than a whole request mean that the connection has ended.
                if (request.size() < tr9100::length) return;
                // Counted before the wait, so received includes a request whose answer is still
                // kept back.
                ++received;
                if (i == keptBack) {
                    // Set before the wait: once a test sees asker filled, the request has arrived
                    // and its answer can't come until release is set. The handle is the one that
                    // the request itself names for its reply.
                    asker = reinterpret_cast<HWND>(TrRow(request).LongNumber(trheader::replyTo));
                    release.get_future().wait();
                }
                connection.Send(AnswerTo(request));
            }
        });
    }
    void LetTimePass() {
        // The window to post to is known only when the request has reached the server.
        EXPECT_TRUE(Until([&] { return asker != nullptr; }));
        PostMessage(asker, WM_TIMER, 1, 0);  // the 30 seconds are over
    }

    std::promise<void> release;
    // Guards release in code that a timer runs again and again, as a second set_value would throw.
    bool isReleased = false;
    std::atomic<HWND> asker = nullptr;
    std::atomic<int> received = 0;
};

// The first save ends as Late, and sending the same again brings up a question. The kept answer is
// let go while that question is open, and Yes is pressed only after it has come. Even so Send
// returns false and the server has seen one request, not two.
TEST_F(Saves, SendNothingAgainWhoseAnswerComesWhileTheUserIsAsked) {
    const ScriptedServer server = Answering(0);
    SavingDialog* dialog = Open(Saving::Doubles, server);
    ASSERT_TRUE(dialog->Send({"new"}));
    {
        // Ends with this block, so that it doesn't answer the question further down, which the
        // timer has to hold open.
        const BoxReader boxes;
        LetTimePass();
        ASSERT_TRUE(Until([&] { return dialog->ends == std::vector{SaveEnd::Late}; }));
    }
    EXPECT_TRUE(dialog->WouldLose());
    // Send doesn't return while its question is open, so a timer has to act in the meantime. The
    // first tick that finds the question lets the answer go; a later one, when Done has followed
    // Late, presses Yes.
    const TimerId answers = SetTimer(nullptr, 0, 20, [&](HWND, TimerId) {
        CWnd* const question = CWnd::GetActiveWindow();
        if (!dynamic_cast<CESMessageBox*>(question)) return;
        EXPECT_EQ(CWnd::GetFocus()->GetDlgCtrlID(), BoxReader::No);
        if (dialog->ends.size() == 1 && !std::exchange(isReleased, true)) release.set_value();
        if (dialog->ends.size() == 2) question->SendMessage(WM_BUTTON_CLICK, BoxReader::Yes);
    });
    EXPECT_FALSE(dialog->Send({"new"}));
    // The procedure refers to locals of this test and must not run after them.
    KillTimer(nullptr, answers);
    EXPECT_EQ(dialog->ends.back(), SaveEnd::Done);
    EXPECT_EQ(received, 1);
    EXPECT_FALSE(dialog->WouldLose());
}

// The server answers "empty", takes "full" and drops the connection. A harmless list then begins
// anew on the second connection: four requests arrive, two count as saved and no box appears. The
// other kind isn't repeated: two requests, one saved, Failed and a box.
TEST_F(Saves, BeginAnewAfterALostConnectionIfTheyAreHarmless) {
    for (const auto ifTwice : {Saving::Harmless, Saving::Doubles}) {
        std::vector<std::string> companies;
        ScriptedServer server(
            [&](ScriptedServer::Connection& connection) {
                // Asked before this connection adds its own companies; later it would be true on
                // the first one too.
                const bool isSecond = !companies.empty();
                for (int i = 0; i < 2; ++i) {
                    const std::string request = connection.Receive(tr9100::length);
                    if (request.size() < tr9100::length) return;
                    companies.push_back(CompanyOf(request));
                    if (i == 1 && !isSecond) return;  // the second one is lost
                    connection.Send(AnswerTo(request));
                }
                connection.StaySilent();
            },
            2);
        const BoxReader boxes;
        SavingDialog* dialog = Open(ifTwice, server);
        ASSERT_TRUE(dialog->Send({"empty", "full"}));
        ASSERT_TRUE(Until([&] { return dialog->isLost; }));
        // The dialog isn't touched here: a new connection for the same user is all that lets the
        // list go on.
        ASSERT_TRUE(MTServerConnect("user", nullptr, "127.0.0.1", server.Port()));
        ASSERT_TRUE(Until([&] { return dialog->ends.size() == 1; }));
        const bool isHarmless = ifTwice == Saving::Harmless;
        EXPECT_EQ(dialog->ends.front(), isHarmless ? SaveEnd::Done : SaveEnd::Failed);
        EXPECT_EQ(dialog->countSaved, isHarmless ? 2 : 1);
        EXPECT_EQ(companies.size(), isHarmless ? 4u : 2u);
        EXPECT_EQ(boxes.texts.empty(), isHarmless);
        // The next round opens a dialog and a connection for the same user again, and this round's
        // server ends with the loop body.
        dialog->DestroyWindow();
        ServerDisConnectAll();
    }
}

// The first list waits for a connection when a second Send fails for want of one. That failure
// must not take the waiting list with it, nor add to it: the new server gets two requests, not
// none and not four.
TEST_F(Saves, BeginAnewThoughAnotherOneCouldNotBeginMeanwhile) {
    const ScriptedServer silent([&](ScriptedServer::Connection& connection) {
        asker = reinterpret_cast<HWND>(TrRow(connection.Receive(tr9100::length)).LongNumber(trheader::replyTo));
        connection.StaySilent();
    });
    const BoxReader boxes;
    SavingDialog* dialog = Open(Saving::Harmless, silent);
    ASSERT_TRUE(dialog->Send({"empty", "full"}));
    LetTimePass();
    ASSERT_TRUE(Until([&] { return dialog->ends == std::vector{SaveEnd::Late}; }));
    ServerDisConnectAll();
    EXPECT_FALSE(dialog->Send({"empty", "full"}));
    // Only this server counts in received; what the silent one took isn't in the 2 below.
    const ScriptedServer back = Answering(-1);
    ASSERT_TRUE(MTServerConnect("user", nullptr, "127.0.0.1", back.Port()));
    EXPECT_TRUE(Until([&] { return dialog->ends.back() == SaveEnd::Done; }));
    EXPECT_EQ(received, 2);
    ServerDisConnectAll();
}

// The dialog is told to close while a Look is under way, whose reply then starts a save. The Look
// is request 0 and is answered, the save is request 1 and is kept back, so a filled asker proves
// that the save has begun. Window and program must both stay until it is done.
TEST_F(Saves, KeepWindowAndProgramUntilTheyAreOver) {
    const ScriptedServer server = Answering(1);
    SavingDialog* dialog = Open(Saving::Doubles, server);
    dialog->saving.Look(dialog->Request("now"), [dialog](const TrReply&) {
        dialog->isTyped = true;
        dialog->saving.Send({dialog->Request("new")},
                            [dialog](SaveEnd end, const SavedRequests&) { dialog->isTyped = end != SaveEnd::Done; });
    });
    dialog->CloseDialog();
    ASSERT_TRUE(Until([&] { return asker != nullptr; }));
    // Gives a premature closing the chance to happen before the next line denies it.
    DeliverAll();
    EXPECT_EQ(FirstOpen<SavingDialog>(), dialog);
    EXPECT_TRUE(IsProgramHeld());
    release.set_value();
    EXPECT_TRUE(Until([] { return !FirstOpen<SavingDialog>(); }));
    EXPECT_FALSE(IsProgramHeld());
}

// After Late the program is free to end. When the answer comes after all, the rest of the list is
// sent, and the last callback notes whether the program is held again at that moment.
TEST_F(Saves, KeepTheProgramForTheirRestAfterALateAnswer) {
    const ScriptedServer server = Answering(0);
    SavingDialog* dialog = Open(Saving::Harmless, server);
    bool isHeld = false;
    const BoxReader boxes;
    dialog->saving.Send(
        {dialog->Request("empty"), dialog->Request("full")},
        [&](SaveEnd end, const SavedRequests&) { dialog->ends.push_back(end); }, [&] { isHeld = IsProgramHeld(); });
    LetTimePass();
    ASSERT_TRUE(Until([&] { return dialog->ends.size() == 1; }));
    EXPECT_FALSE(IsProgramHeld());
    release.set_value();
    ASSERT_TRUE(Until([&] { return dialog->ends.size() == 2; }));
    EXPECT_TRUE(isHeld);
}

// Bills twice, else.
TEST_F(Saves, SendNothingWhoseAnswerComesWhileTheyLookTwice) {
    const ScriptedServer server = Answering(0);
    SavingDialog* dialog = Open(Saving::Doubles, server);
    const BoxReader boxes;
    ASSERT_TRUE(dialog->Send({"new"}));
    LetTimePass();
    ASSERT_TRUE(Until([&] { return dialog->ends.size() == 1; }));
    std::vector<bool> areSent;
    const auto send = [&](const TrReply&) { areSent.push_back(dialog->Send({"new"})); };
    // The server answers in order, so the reply to "new" precedes those of both Looks. The Send
    // inside the second one therefore comes when the save is known to be done, and has to refuse
    // it.
    dialog->saving.Look(dialog->Request("now"), [&](const TrReply&) { dialog->saving.Look(dialog->Request("now"), send); });
    release.set_value();
    dialog->isTyped = true;  // since
    ASSERT_TRUE(Until([&] { return areSent.size() == 1; }));
    EXPECT_FALSE(areSent.front());
    EXPECT_EQ(boxes.texts.back(), waittexts::savedBefore);
    // Only the request that was saved is refused; one with other contents goes out.
    EXPECT_TRUE(dialog->Send({"another"}));
}

TEST_F(Saves, HearAtOnceThatTheirUserHasLeftTheServer) {
    const ScriptedServer server = Answering(0);
    SavingDialog* dialog = Open(Saving::Doubles, server);
    const BoxReader boxes;
    ASSERT_TRUE(dialog->Send({"new"}));
    ASSERT_TRUE(Until([&] { return asker != nullptr; }));
    release.set_value();
    // Follows the release at once, yet exactly one end may be reported, and it is Failed.
    MTServerDisConnect("user");
    EXPECT_TRUE(Until([&] { return dialog->ends == std::vector{SaveEnd::Failed}; }));
}

// With its window gone the list still goes to its last request and holds the program until then.
// The callback for the end must not run any more, while the other one still does.
TEST_F(Saves, EndWithoutTheirWindow) {
    const ScriptedServer server = Answering(0);
    SavingDialog* dialog = Open(Saving::Doubles, server);
    bool isStored = false;
    ASSERT_TRUE(dialog->saving.Send(
        {dialog->Request("first"), dialog->Request("second")}, [](SaveEnd, const SavedRequests&) { FAIL(); },
        [&] { isStored = true; }));
    dialog->DestroyWindow();
    EXPECT_TRUE(IsProgramHeld());
    release.set_value();
    EXPECT_TRUE(Until([&] { return isStored && !IsProgramHeld(); }));
    EXPECT_EQ(received, 2);
}

// A refusal stops the list: of three requests the server sees two, and the one before the refusal
// counts as saved.
TEST_F(Saves, TellARefusalAndWhatWasSavedBefore) {
    const ScriptedServer server = Answering(-1);
    SavingDialog* dialog = Open(Saving::Harmless, server);
    const BoxReader boxes;
    ASSERT_TRUE(dialog->Send({"empty", "no", "never sent"}));
    ASSERT_TRUE(Until([&] { return dialog->ends.size() == 1; }));
    EXPECT_EQ(dialog->ends.front(), SaveEnd::Failed);
    EXPECT_EQ(dialog->countSaved, 1);
    EXPECT_EQ(boxes.texts.size(), 1u);
    EXPECT_EQ(received, 2);
    EXPECT_TRUE(dialog->WouldLose());  // a list is empty now
}

TEST_F(Saves, TakeARefusalForABlankRecordOnlyWhereThatMayBe) {
    const ScriptedServer server = Answering(-1);
    SavingDialog* dialog = Open(Saving::Harmless, server);
    const BoxReader boxes;
    int seen = 0;
    // Failed adds 1 or 0, so seen counts refusals that reach the callback. With IsBlank the
    // refusal does; without it a box appears instead and seen stays 1.
    const auto count = [&](const TrReply& now) { seen += now.Failed(); };
    dialog->saving.Look(dialog->Request("no"), count, HoldReason::Loads, Saving::IsBlank);
    ASSERT_TRUE(Until([&] { return seen == 1; }));
    dialog->saving.Look(dialog->Request("no"), count, HoldReason::Loads);
    ASSERT_TRUE(Until([&] { return !boxes.texts.empty(); }));
    EXPECT_EQ(seen, 1);
}

// Presses OK in each message box once the condition holds, and counts them.
class SlowReader {
public:
    explicit SlowReader(std::function<bool()> mayPress)
        : m_timer(SetTimer(nullptr, 0, 20, [this, mayPress = std::move(mayPress)](HWND, TimerId) {
              CWnd* box = CWnd::GetActiveWindow();
              if (!dynamic_cast<CESMessageBox*>(box)) return;
              // The timer finds the same box many times; only a handle other than the last one
              // counts as a new box.
              if (std::exchange(m_box, box->m_hWnd) != box->m_hWnd) ++boxes;
              if (mayPress()) box->SendMessage(WM_BUTTON_CLICK, BoxReader::Ok);
          })) {}
    ~SlowReader() { KillTimer(nullptr, m_timer); }
    // The timer's procedure holds this object's address, and a copy would end the same timer.
    SlowReader(const SlowReader&) = delete;
    SlowReader& operator=(const SlowReader&) = delete;

    int boxes = 0;

private:
    HWND m_box = nullptr;
    TimerId m_timer;
};

// The answer is let go while the box about its absence is open, and OK is pressed only when an end
// has been reported. That end has to be Done alone, with no Late before or after it.
TEST_F(Saves, AreOverOnceThoughTheAnswerComesWhileTheUserReadsThatThereIsNone) {
    const ScriptedServer server = Answering(0);
    SavingDialog* dialog = Open(Saving::Doubles, server);
    ASSERT_TRUE(dialog->Send({"new"}));
    SlowReader reader([&] {
        if (!std::exchange(isReleased, true)) release.set_value();
        return !dialog->ends.empty();
    });
    LetTimePass();
    EXPECT_TRUE(Until([&] { return isReleased && !dynamic_cast<CESMessageBox*>(CWnd::GetActiveWindow()); }));
    DeliverAll();
    EXPECT_EQ(dialog->ends, std::vector{SaveEnd::Done});
    EXPECT_FALSE(dialog->WouldLose());
}

TEST_F(Saves, TellARefusalOnceThoughTheWindowClosesMeanwhile) {
    const ScriptedServer server = Answering(-1);
    SavingDialog* dialog = Open(Saving::Doubles, server);
    ASSERT_TRUE(dialog->Send({"no"}));
    // Kept apart because the dialog itself isn't to be used once its window is destroyed.
    const HWND window = dialog->m_hWnd;
    SlowReader reader([&] {
        if (IsWindow(window)) CWnd::FromHandle(window)->DestroyWindow();
        return true;
    });
    EXPECT_TRUE(Until([&] { return !IsWindow(window); }));
    // Several rounds, so that a second box would have time to show up and be counted.
    for (int i = 0; i < 5; ++i) DeliverAll();
    EXPECT_EQ(reader.boxes, 1);
    EXPECT_TRUE(GetOpenWindows().empty());
}

// Text changed on one side only wins unasked, and so does the same change on both. The user is
// asked only where both changed differently; No then gives nullopt, so nothing is saved. "a "
// against "a" counts as unchanged, and emptied text is a change like others.
TEST(TextToSave, IsTypedTextOnlyWhereNothingIsUndoneUnasked) {
    const CWnd window;
    const struct {
        const char *before, *typed, *theirs;
        BoxReader::Button answer;
        std::optional<CString> saved;
        bool isAsked;
    } cases[] = {{"a", "a", "theirs", BoxReader::No, "theirs", false},  {"a", "mine", "a ", BoxReader::No, "mine", false},
                 {"a", "same", "same", BoxReader::No, "same", false},   {"a", "mine", "theirs", BoxReader::No, std::nullopt, true},
                 {"a", "mine", "theirs", BoxReader::Yes, "mine", true}, {"a", "", "theirs", BoxReader::Yes, "", true}};
    for (const auto& c : cases) {
        const BoxReader boxes(c.answer);
        EXPECT_EQ(TextToSave(window, c.before, c.typed, c.theirs), c.saved) << c.typed;
        EXPECT_EQ(!boxes.texts.empty(), c.isAsked) << c.typed;
    }
}

}  // namespace
