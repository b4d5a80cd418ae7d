/*
 * Checks how a dialog asks the server, which answers it accepts, how it holds input while busy,
 * and how a period of dates is moved. AskingDialog builds a request, hands it to PendingReply and
 * receives the reply as WM_SERVER_REPLY, where Accepts sorts out what no longer matters. A
 * scripted server sends each request back as its own answer, so the company id or the key in it
 * tells which question was answered. BoxReader collects and answers the message boxes that would
 * otherwise wait for a user.
 */
#include "serverlink/Wirelink.h"
#include "store/Ledgerbase.h"
#include "tests/support/BoxReader.h"
#include "tests/support/messages.h"
#include "tests/support/ScriptedServer.h"
#include "transactions/organisation.h"
#include "uibase/dialog/CDropselMng.h"
#include "uibase/dialog/opendialogs.h"
#include "uibase/dialog/PeriodBar.h"
#include "uibase/requests/PendingReply.h"

#include <gtest/gtest.h>

namespace {

enum Item { From = 4061, To = 4063 };

const DialogForm form("", 200, 60,
                      {{From, 10, 10, 60, 15, Becomes<CDropselMng>(ComboDate, "9999/99/99")},
                       {To, 80, 10, 60, 15, Becomes<CDropselMng>(ComboDate, "9999/99/99")}});

// Asks for the departments of a company and keeps their answers.
class AskingDialog : public CESBaseDlgEx {
public:
    AskingDialog() : CESBaseDlgEx(form) {}

    TrRequest Request(const char* companyId) const {
        // The request carries the dialog's window handle, so the dialog must have been created
        // before it asks.
        TrRequest request(9100, tr9100::length, m_hWnd);
        return request.Text(tr9100::companyId, companyId), request;
    }
    void Ask(const char* companyId) { question.Ask(Request(companyId)); }

    PendingReply question{*this};
    std::vector<CString> answers;
    std::optional<TrReply> last;

protected:
    const MessageTable& Messages() const override {
        static const MessageTable table = MessageTable::After(Table()).On(WM_SERVER_REPLY, 9100, &AskingDialog::OnAnswer);
        return table;
    }

private:
    void OnAnswer(const TrReply& reply) {
        // Has to come first, since an answer to a former question or a refused one must not reach
        // the fields below.
        if (!question.Accepts(reply)) return;
        answers.push_back(reply.Text(tr9100::companyId));
        // The reply is copied, as it is still needed after this message has been handled.
        last = reply;
    }
};

// The request's own bytes; company "no" is refused.
std::string AnswerTo(std::string record) {
    // The search starts behind the 130-byte head, so that nothing in the head can be taken for the
    // company id. The code 000404 goes to offset 63, where the result stands.
    if (record.find("no", 130) != std::string::npos) record.replace(63, 6, "000404");
    record.resize(300, ' ');
    // The lengths in the head must match the new size: 300 in all, and 300 - 50 = 250 at offset
    // 50.
    return record.replace(0, 4, "0300").replace(50, 4, "0250");
}

void EchoThree(ScriptedServer::Connection& connection) {
    for (int i = 0; i < 3; ++i) connection.Send(AnswerTo(connection.Receive(tr9100::length)));
    // Keeps the connection open after the third answer, so that no loss of connection disturbs the
    // test.
    connection.StaySilent();
}

TEST(PendingReply, DropsTheAnswerToAFormerQuestionAndTellsARefusal) {
    ScriptedServer server(EchoThree);
    SetCurrentID("user", 4);
    auto* dialog = OpenDialog<AskingDialog>();
    ASSERT_TRUE(MTServerConnect("user", dialog->m_hWnd, "127.0.0.1", server.Port()));
    // The current user changes after the connection was made. The questions must still go out over
    // that connection.
    SetCurrentID("another", 7);  // who has no connection here
    dialog->Ask("first");
    // Asked before the first answer can be handled. The server answers both, but only the answer
    // to the second may be kept.
    dialog->Ask("second");
    EXPECT_TRUE(Until([&] { return !dialog->question.IsWaiting(); }));
    EXPECT_EQ(dialog->answers, std::vector<CString>{"second"});

    BoxReader boxes;
    dialog->Ask("no");
    EXPECT_TRUE(Until([&] { return !boxes.texts.empty(); }));
    // The refusal is told in a box and leaves the list at the one answer from before.
    EXPECT_EQ(dialog->answers.size(), 1u);
    CloseOpenDialogs();
    ServerDisConnectAll();
}

TEST(HeldInput, LeavesWhatStandsOverTheWindowFree) {
    auto *dialog = OpenDialog<AskingDialog>(), *question = OpenDialog<AskingDialog>();
    const Hold hold = dialog->HoldInput(HoldReason::Loads);
    MSG key{.hwnd = dialog->GetDlgItem(From)->m_hWnd, .message = WM_KEYDOWN, .wParam = 'A', .lParam = 0, .time = 0, .pt = {}};
    // True means that the key is swallowed. The same key for a field of the other dialog gets
    // false and goes on its way, so a question above a held window can still be answered.
    EXPECT_TRUE(dialog->PreTranslateMessage(&key));
    key.hwnd = question->GetDlgItem(From)->m_hWnd;
    EXPECT_FALSE(dialog->PreTranslateMessage(&key));
    CloseOpenDialogs();
}

TEST(HeldInput, EndsBeforeTheUserIsAskedOnceWhetherTheWindowMayClose) {
    class Unsaved : public AskingDialog {
        bool HasUnsaved() const override { return true; }
    };
    auto* dialog = OpenDialog<Unsaved>();
    Hold hold = dialog->HoldInput(HoldReason::Saves);
    BoxReader boxes(BoxReader::No);
    // Two presses while input is held. Neither may bring up a question yet, and together they lead
    // to just one after the hold has ended.
    for (int presses = 0; presses < 2; ++presses) dialog->PostMessage(WM_CLOSE);
    DeliverAll();
    EXPECT_TRUE(boxes.texts.empty());
    // Releasing the hold lets the delayed close go on. The reader answers No, so the dialog must
    // still be open at the end.
    hold = nullptr;
    EXPECT_TRUE(Until([&] { return !boxes.texts.empty(); }));
    DeliverAll();
    EXPECT_EQ(boxes.texts.size(), 1u);
    EXPECT_EQ(FirstOpen<Unsaved>(), dialog);
    CloseOpenDialogs();
}

TEST(PendingReply, StopsAtAListThatNeverEnds) {
    ScriptedServer server(EchoThree);
    SetCurrentID("user", 4);
    auto* dialog = OpenDialog<AskingDialog>();
    ASSERT_TRUE(MTServerConnect("user", dialog->m_hWnd, "127.0.0.1", server.Port()));
    TrRequest further = dialog->Request("first");
    // The server sends this key back unchanged in each answer, as a list would that points to the
    // same next block for ever.
    further.Text(tr9100::next.key, "00042");
    dialog->question.Ask(further);
    ASSERT_TRUE(Until([&] { return dialog->last.has_value(); }));
    EXPECT_TRUE(dialog->question.AskForMore(tr9100::next, *dialog->last));
    ASSERT_TRUE(Until([&] { return !dialog->question.IsWaiting(); }));
    BoxReader boxes;
    // The second reply names key 00042 again, which has already been used to ask on. Instead of
    // asking in a circle, the call returns false and tells the user in one box.
    EXPECT_FALSE(dialog->question.AskForMore(tr9100::next, *dialog->last));
    EXPECT_EQ(boxes.texts.size(), 1u);
    dialog->DestroyWindow();
    ServerDisConnectAll();
}

TEST(PeriodBar, StaysWithinOneMonth) {
    constexpr PeriodControls id;
    // A single day may move into another month, from March 1 to February 29. Two days stay where
    // they are if one step would spread them over two months. A step by month gives the whole
    // month, so March 31 leads to February 1 to 29. A period already across two months is left
    // alone.
    const struct {
        Period before;
        WPARAM button;
        Period after;
    } cases[] = {{{"20240301", "20240301"}, static_cast<WPARAM>(id.dayBack), {"20240229", "20240229"}},
                 {{"20240301", "20240302"}, static_cast<WPARAM>(id.dayBack), {"20240301", "20240302"}},
                 {{"20241205", "20241231"}, static_cast<WPARAM>(id.monthOn), {"20250101", "20250131"}},
                 {{"20240331", "20240331"}, static_cast<WPARAM>(id.monthBack), {"20240201", "20240229"}},
                 {{"20240131", "20240201"}, static_cast<WPARAM>(id.monthOn), {"20240131", "20240201"}}};
    const BoxReader boxes;
    auto* dialog = OpenDialog<AskingDialog>();
    PeriodBar bar(*dialog);
    for (const auto& step : cases) {
        bar.Show(step.before);
        EXPECT_TRUE(bar.Press(step.button));
        // Start and end are joined to sixteen digits, so one comparison covers both.
        EXPECT_EQ(bar.Read().from + bar.Read().to, step.after.from + step.after.to);
    }
    bar.Show({"20240131", "20240205"});
    // The end date was picked and lies in February, while the start is still in January. The bar
    // follows the picked date and takes its whole month, so the end also moves, from the 5th to
    // the 29th.
    EXPECT_TRUE(bar.Pick(To));
    EXPECT_EQ(bar.Read().from + bar.Read().to, "2024020120240229");
    CloseOpenDialogs();
}

}  // namespace
