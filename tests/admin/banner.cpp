#include "admin/banner/CSetupAdvDlg.h"
#include "tests/admin/AdminWindows.h"
#include "tests/support/ScriptedServer.h"
#include "transactions/notices.h"

#include <QApplication>
#include <QFileDialog>
#include <QLineEdit>

namespace {

enum Item { Address = 4090, ChangePicture = 4091, ChooseButton = 4093, SaveButton = 4072 };

void ChooseFile(CWnd& window, const std::string& path) {
    const TimerId chooses = SetTimer(nullptr, 0, 20, [&](HWND, TimerId) {
        auto* dialog = qobject_cast<QFileDialog*>(QApplication::activeModalWidget());
        if (!dialog) return;
        dialog->findChild<QLineEdit*>("fileNameEdit")->setText(QString::fromStdString(path));
        static_cast<QDialog*>(dialog)->done(QDialog::Accepted);
    });
    window.SendMessage(WM_BUTTON_CLICK, ChooseButton);
    KillTimer(nullptr, chooses);
}

class BannerWindow : public StaffWindows {
protected:
    void Keep(const char* address) {
        user.ChangeCompany([=](Company& company) { company["banner"].FindOrAdd("number", "1").Set("address", address); });
    }
    void ChoosePicture(CSetupAdvDlg& window) {
        for (const char* ending : {"", ".125", ".150"}) folder.Write(std::string("wz_adv.gif") + ending, "GIF89a");
        ButtonSetCurrentState(window.GetDlgItem(ChangePicture), 1);
        Click(window, ChangePicture);
        ChooseFile(window, folder.Path("wz_adv.gif"));
    }

    const TemporaryFolder folder;
};

TEST_F(BannerWindow, LeavesTheAddressWhenOnlyThePictureChanges) {
    Keep("https://old.test");
    auto* window = OpenDialog<CSetupAdvDlg>("");
    ASSERT_TRUE(Until([&] { return FieldContent(*window, Address) == "https://old.test"; }));
    Keep("https://new.test");
    ChoosePicture(*window);
    BoxReader boxes;
    Click(*window, SaveButton);
    window->CloseDialog();  // which waits
    EXPECT_TRUE(Until([&] { return !FirstOpen<CSetupAdvDlg>(); }));
    EXPECT_EQ(boxes.texts.size(), 1u);
    EXPECT_EQ(user.Kept("banner", "number", "1", "address"), "https://new.test");
}

// As a server that doesn't tell the address.
TEST_F(BannerWindow, KeepsTheAddressThatIsKnownWhenTheServerSaysNothing) {
    std::string saved;
    const ScriptedServer server([&](ScriptedServer::Connection& connection) {
        for (std::string record = connection.ReceiveRecord(); !record.empty(); record = connection.ReceiveRecord()) {
            const TrRow request(record);
            if (request.Text(tr0003::mode) == "2") saved = request.Text(tr0003::address).Text();
            const auto* asker = reinterpret_cast<const void*>(request.LongNumber(trheader::replyTo));
            connection.Send(ServerRecord(request.Number(trheader::code), "", 140, asker));
        }
    });
    ASSERT_TRUE(MTServerConnect("0215770001", nullptr, "127.0.0.1", server.Port()));
    auto* window = OpenDialog<CSetupAdvDlg>("https://known.test");
    ASSERT_TRUE(Until([&] { return !window->HoldsInput(); }));
    EXPECT_EQ(FieldContent(*window, Address), "https://known.test");
    ChoosePicture(*window);
    const BoxReader boxes;
    Click(*window, SaveButton);
    EXPECT_TRUE(Until([&] { return !boxes.texts.empty(); }));
    EXPECT_EQ(saved, "https://known.test");
}

}  // namespace
