#include "admin/banner/CSetupAdvDlg.h"
#include "tests/admin/AdminWindows.h"

#include <QApplication>
#include <QFileDialog>

namespace {

enum Item { Address = 4090, ChangePicture = 4091, ChooseButton = 4093, SaveButton = 4072 };

void ChooseFile(CWnd& window, const std::string& path) {
    const TimerId chooses = SetTimer(nullptr, 0, 20, [&](HWND, TimerId) {
        auto* dialog = qobject_cast<QFileDialog*>(QApplication::activeModalWidget());
        if (!dialog) return;
        dialog->selectFile(QString::fromStdString(path));
        static_cast<QDialog*>(dialog)->done(QDialog::Accepted);
    });
    window.SendMessage(WM_BUTTON_CLICK, ChooseButton);
    KillTimer(nullptr, chooses);
}

TEST_F(StaffWindows, LeaveTheBannersAddressWhenOnlyItsPictureChanges) {
    const auto keep = [this](const char* address) {
        user.ChangeCompany([=](Company& company) { company["banner"].FindOrAdd("number", "1").Set("address", address); });
    };
    keep("https://old.test");
    auto* window = OpenDialog<CSetupAdvDlg>("");
    ASSERT_TRUE(Until([&] { return FieldContent(*window, Address) == "https://old.test"; }));
    keep("https://new.test");

    const TemporaryFolder folder;
    for (const char* ending : {"", ".125", ".150"}) folder.Write(std::string("wz_adv.gif") + ending, "GIF89a");
    ButtonSetCurrentState(window->GetDlgItem(ChangePicture), 1);
    Click(*window, ChangePicture);
    ChooseFile(*window, folder.Path("wz_adv.gif"));
    BoxReader boxes;
    Click(*window, SaveButton);
    EXPECT_TRUE(Until([&] { return boxes.texts.size() == 1; }));
    EXPECT_EQ(FieldContent(*window, Address), "https://new.test");
    EXPECT_EQ(user.Kept("banner", "number", "1", "address"), "https://new.test");
}

}  // namespace
