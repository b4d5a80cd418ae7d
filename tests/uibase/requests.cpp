#include "serverlink/Wirelink.h"
#include "tests/support/BoxReader.h"
#include "tests/support/messages.h"
#include "tests/support/ScriptedServer.h"
#include "transactions/organisation.h"
#include "uibase/dialog/CDropselMng.h"
#include "uibase/dialog/opendialogs.h"
#include "uibase/requests/PendingReply.h"
#include "uibase/requests/PeriodBar.h"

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

    void Ask(const char* companyId) {
        TrRequest request(9100, tr9100::length, m_hWnd);
        request.Text(tr9100::companyId, companyId);
        question.Ask(request, "user");
    }

    PendingReply question{*this};
    std::vector<CString> answers;

protected:
    const MessageTable& Messages() const override {
        static const MessageTable table = MessageTable::After(Table()).On(WM_SERVER_REPLY, 9100, &AskingDialog::OnAnswer);
        return table;
    }

private:
    void OnAnswer(const TrReply& reply) {
        if (question.Accepts(reply)) answers.push_back(reply.Text(tr9100::companyId));
    }
};

// Answers each request with its own bytes; company "no" is refused.
void EchoThree(ScriptedServer::Connection& connection) {
    for (int i = 0; i < 3; ++i) {
        std::string record = connection.Receive(tr9100::length);
        if (record.find("no", 130) != std::string::npos) record.replace(63, 6, "000404");
        record.resize(300, ' ');
        connection.Send(record.replace(0, 4, "0300").replace(50, 4, "0250"));
    }
    connection.StaySilent();
}

TEST(PendingReply, DropsTheAnswerToAFormerQuestionAndTellsARefusal) {
    ScriptedServer server(EchoThree);
    auto* dialog = OpenDialog<AskingDialog>();
    ASSERT_TRUE(MTServerConnect("user", dialog->m_hWnd, "127.0.0.1", server.Port()));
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
