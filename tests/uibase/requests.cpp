#include "serverlink/Wirelink.h"
#include "tests/support/BoxReader.h"
#include "tests/support/messages.h"
#include "tests/support/ScriptedServer.h"
#include "transactions/organisation.h"
#include "uibase/dialog/CDropselMng.h"
#include "uibase/dialog/opendialogs.h"
#include "uibase/dialog/PeriodBar.h"
#include "uibase/requests/PendingReply.h"
#include "uibase/requests/RequestSeries.h"

#include <gtest/gtest.h>

#include <future>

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
        TrRequest request(9100, tr9100::length, m_hWnd);
        return request.Text(tr9100::companyId, companyId), request;
    }
    void Ask(const char* companyId) { question.Ask(Request(companyId)); }

    PendingReply question{*this};
    RequestSeries saving{*this, &AskingDialog::OnSaved};
    std::vector<SeriesEnd> ends;
    std::vector<CString> answers;
    std::optional<TrReply> last;

protected:
    const MessageTable& Messages() const override {
        static const MessageTable table = MessageTable::After(Table()).On(WM_SERVER_REPLY, 9100, &AskingDialog::OnAnswer);
        return table;
    }

private:
    void OnSaved(SeriesEnd end) { ends.push_back(end); }
    void OnAnswer(const TrReply& reply) {
        if (!question.Accepts(reply)) return;
        answers.push_back(reply.Text(tr9100::companyId));
        last = reply;
    }
};

// The request's own bytes; company "no" is refused.
std::string AnswerTo(std::string record) {
    if (record.find("no", 130) != std::string::npos) record.replace(63, 6, "000404");
    record.resize(300, ' ');
    return record.replace(0, 4, "0300").replace(50, 4, "0250");
}

void EchoThree(ScriptedServer::Connection& connection) {
    for (int i = 0; i < 3; ++i) connection.Send(AnswerTo(connection.Receive(tr9100::length)));
    connection.StaySilent();
}

TEST(PendingReply, DropsTheAnswerToAFormerQuestionAndTellsARefusal) {
    ScriptedServer server(EchoThree);
    SetCurrentID("user", 4);
    auto* dialog = OpenDialog<AskingDialog>();
    ASSERT_TRUE(MTServerConnect("user", dialog->m_hWnd, "127.0.0.1", server.Port()));
    SetCurrentID("another", 7);  // who has no connection here
    dialog->Ask("first");
    dialog->Ask("second");
    EXPECT_TRUE(Until([&] { return !dialog->question.IsWaiting(); }));
    EXPECT_EQ(dialog->answers, std::vector<CString>{"second"});

    BoxReader boxes;
    dialog->Ask("no");
    EXPECT_TRUE(Until([&] { return !boxes.texts.empty(); }));
    EXPECT_EQ(dialog->answers.size(), 1u);
    CloseOpenDialogs();
    ServerDisConnectAll();
}

TEST(PendingReply, TakesTheLateAnswerToAChangeAndAsksBeforeTheNext) {
    std::promise<void> isLate;
    std::promise<HWND> asker;
    ScriptedServer server([&](ScriptedServer::Connection& connection) {
        const std::string request = connection.Receive(tr9100::length);
        asker.set_value(reinterpret_cast<HWND>(TrRow(request).LongNumber(trheader::replyTo)));
        isLate.get_future().wait();
        connection.Send(AnswerTo(request));
        connection.StaySilent();
    });
    auto* dialog = OpenDialog<AskingDialog>();
    ASSERT_TRUE(MTServerConnect("user", dialog->m_hWnd, "127.0.0.1", server.Port()));
    ASSERT_TRUE(dialog->question.Change(dialog->Request("new"), "user"));
    {
        BoxReader boxes;
        PostMessage(asker.get_future().get(), WM_TIMER, 1, 0);  // the 30 seconds are over
        EXPECT_TRUE(Until([&] { return !boxes.texts.empty(); }));
    }
    {
        BoxReader boxes(BoxReader::No);
        EXPECT_FALSE(dialog->question.Change(dialog->Request("again"), "user"));
        EXPECT_EQ(boxes.texts.size(), 1u);
    }
    isLate.set_value();
    EXPECT_TRUE(Until([&] { return !dialog->answers.empty(); }));
    EXPECT_EQ(dialog->answers, std::vector<CString>{"new"});
    EXPECT_TRUE(dialog->question.MayChange());
    CloseOpenDialogs();
    ServerDisConnectAll();
}

TEST(RequestSeries, EndsWithoutItsWindow) {
    std::promise<void> isClosed;
    std::atomic<int> received = 0;
    ScriptedServer server([&](ScriptedServer::Connection& connection) {
        for (int i = 0; i < 3; ++i) {
            const std::string request = connection.Receive(tr9100::length);
            if (i == 0) isClosed.get_future().wait();
            ++received;
            connection.Send(AnswerTo(request));
        }
        connection.StaySilent();
    });
    auto* dialog = OpenDialog<AskingDialog>();
    ASSERT_TRUE(MTServerConnect("user", dialog->m_hWnd, "127.0.0.1", server.Port()));
    const BoxReader boxes;
    bool isStored = false;
    ASSERT_TRUE(dialog->saving.Ask({dialog->Request("empty"), dialog->Request("full"), dialog->Request("no")}, "user",
                                   [&] { isStored = true; }));
    dialog->DestroyWindow();
    isClosed.set_value();
    EXPECT_TRUE(Until([&] { return !boxes.texts.empty(); }));  // that the last one was refused
    EXPECT_EQ(received, 3);
    EXPECT_FALSE(isStored);
    ServerDisConnectAll();
}

TEST(RequestSeries, TellsHowItEndedAndGoesOnAfterALateAnswer) {
    std::promise<void> isLate;
    std::promise<HWND> asker;
    ScriptedServer server([&](ScriptedServer::Connection& connection) {
        const std::string first = connection.Receive(tr9100::length);
        asker.set_value(reinterpret_cast<HWND>(TrRow(first).LongNumber(trheader::replyTo)));
        isLate.get_future().wait();
        connection.Send(AnswerTo(first));
        for (int i = 0; i < 2; ++i) connection.Send(AnswerTo(connection.Receive(tr9100::length)));
        connection.StaySilent();
    });
    auto* dialog = OpenDialog<AskingDialog>();
    ASSERT_TRUE(MTServerConnect("user", dialog->m_hWnd, "127.0.0.1", server.Port()));
    BoxReader boxes;
    ASSERT_TRUE(dialog->saving.Ask({dialog->Request("empty"), dialog->Request("full")}, "user"));
    EXPECT_TRUE(dialog->saving.IsWaiting());
    PostMessage(asker.get_future().get(), WM_TIMER, 1, 0);  // the 30 seconds are over
    EXPECT_TRUE(Until([&] { return dialog->ends == std::vector{SeriesEnd::Unanswered}; }));
    EXPECT_FALSE(dialog->saving.IsWaiting());
    EXPECT_TRUE(dialog->saving.IsUnfinished());
    isLate.set_value();
    EXPECT_TRUE(Until([&] { return dialog->ends.size() == 2; }));
    EXPECT_EQ(dialog->ends.back(), SeriesEnd::Done);
    ASSERT_TRUE(dialog->saving.Ask({dialog->Request("no"), dialog->Request("never sent")}, "user"));
    EXPECT_TRUE(Until([&] { return dialog->ends.size() == 3; }));
    EXPECT_EQ(dialog->ends.back(), SeriesEnd::Refused);
    dialog->DestroyWindow();
    ServerDisConnectAll();
}

// Presses OK in each message box once the condition holds, and counts them.
class SlowReader {
public:
    explicit SlowReader(std::function<bool()> mayPress)
        : m_timer(SetTimer(nullptr, 0, 20, [this, mayPress = std::move(mayPress)](HWND, TimerId) {
              CWnd* box = CWnd::GetActiveWindow();
              if (!dynamic_cast<CESMessageBox*>(box)) return;
              if (std::exchange(m_box, box->m_hWnd) != box->m_hWnd) ++boxes;
              if (mayPress()) box->SendMessage(WM_BUTTON_CLICK, BoxReader::Ok);
          })) {}
    ~SlowReader() { KillTimer(nullptr, m_timer); }
    SlowReader(const SlowReader&) = delete;
    SlowReader& operator=(const SlowReader&) = delete;

    int boxes = 0;

private:
    HWND m_box = nullptr;
    TimerId m_timer;
};

TEST(RequestSeries, IsDoneOnceThoughTheAnswerComesWhileTheUserReadsThatThereIsNone) {
    std::promise<void> isLate;
    std::promise<HWND> asker;
    ScriptedServer server([&](ScriptedServer::Connection& connection) {
        const std::string request = connection.Receive(tr9100::length);
        asker.set_value(reinterpret_cast<HWND>(TrRow(request).LongNumber(trheader::replyTo)));
        isLate.get_future().wait();
        connection.Send(AnswerTo(request));
        connection.StaySilent();
    });
    auto* dialog = OpenDialog<AskingDialog>();
    ASSERT_TRUE(MTServerConnect("user", dialog->m_hWnd, "127.0.0.1", server.Port()));
    ASSERT_TRUE(dialog->saving.Ask({dialog->Request("new")}, "user"));
    bool isAnswered = false;
    SlowReader reader([&] {
        if (!std::exchange(isAnswered, true)) isLate.set_value();
        return !dialog->ends.empty();
    });
    PostMessage(asker.get_future().get(), WM_TIMER, 1, 0);  // the 30 seconds are over
    EXPECT_TRUE(Until([&] { return isAnswered && !dynamic_cast<CESMessageBox*>(CWnd::GetActiveWindow()); }));
    DeliverAll();
    EXPECT_EQ(dialog->ends, std::vector{SeriesEnd::Done});
    EXPECT_FALSE(dialog->saving.IsUnfinished());
    dialog->DestroyWindow();
    ServerDisConnectAll();
}

TEST(RequestSeries, TellsARefusalOnceThoughTheWindowClosesMeanwhile) {
    ScriptedServer server(EchoThree);
    auto* dialog = OpenDialog<AskingDialog>();
    ASSERT_TRUE(MTServerConnect("user", dialog->m_hWnd, "127.0.0.1", server.Port()));
    ASSERT_TRUE(dialog->saving.Ask({dialog->Request("no")}, "user"));
    const HWND window = dialog->m_hWnd;
    SlowReader reader([&] {
        if (IsWindow(window)) CWnd::FromHandle(window)->DestroyWindow();
        return true;
    });
    EXPECT_TRUE(Until([&] { return !IsWindow(window); }));
    for (int i = 0; i < 5; ++i) DeliverAll();
    EXPECT_EQ(reader.boxes, 1);
    EXPECT_TRUE(GetOpenWindows().empty());
    CloseOpenDialogs();
    ServerDisConnectAll();
}

TEST(HeldInput, LeavesWhatStandsOverTheWindowFree) {
    auto *dialog = OpenDialog<AskingDialog>(), *question = OpenDialog<AskingDialog>();
    const Hold hold = dialog->HoldInput(HoldReason::Loads);
    MSG key{.hwnd = dialog->GetDlgItem(From)->m_hWnd, .message = WM_KEYDOWN, .wParam = 'A', .lParam = 0, .time = 0, .pt = {}};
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
    for (int presses = 0; presses < 2; ++presses) dialog->PostMessage(WM_CLOSE);
    DeliverAll();
    EXPECT_TRUE(boxes.texts.empty());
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
    further.Text(tr9100::next.key, "00042");
    dialog->question.Ask(further);
    ASSERT_TRUE(Until([&] { return dialog->last.has_value(); }));
    EXPECT_TRUE(dialog->question.AskForMore(tr9100::next, *dialog->last));
    ASSERT_TRUE(Until([&] { return !dialog->question.IsWaiting(); }));
    BoxReader boxes;
    EXPECT_FALSE(dialog->question.AskForMore(tr9100::next, *dialog->last));
    EXPECT_EQ(boxes.texts.size(), 1u);
    dialog->DestroyWindow();
    ServerDisConnectAll();
}

TEST(PeriodBar, StaysWithinOneMonth) {
    constexpr PeriodControls id;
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
        EXPECT_EQ(bar.Read().from + bar.Read().to, step.after.from + step.after.to);
    }
    bar.Show({"20240131", "20240205"});
    EXPECT_TRUE(bar.Pick(To));
    EXPECT_EQ(bar.Read().from + bar.Read().to, "2024020120240229");
    CloseOpenDialogs();
}

}  // namespace
