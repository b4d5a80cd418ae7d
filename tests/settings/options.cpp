#include "controls/combo/Dropsel.h"
#include "controls/edit/Typefield.h"
#include "platform/system/session.h"
#include "settings/messages/CESTemplate.h"
#include "settings/options/advancedform.h"
#include "settings/options/basicform.h"
#include "settings/options/CESSetupBase.h"
#include "settings/options/CESSetupFancy.h"
#include "tests/settings/SettingsWindows.h"
#include "tests/support/TemporaryFolder.h"

#include <cstdlib>
#include <fstream>

namespace {

class Options : public SettingsWindows {
protected:
    Options() { setenv("XDG_CONFIG_HOME", configuration.Path("").c_str(), 1); }

    template <class Page>
    Page* OpenLoaded(int saveButton) {
        Page* page = OpenPage<Page>();
        EXPECT_TRUE(Until([=] { return IsButtonEnabled(page->GetDlgItem(saveButton)) != 0; }));
        return page;
    }
    static void Choose(CWnd* page, int button) { page->SendMessage(WM_BUTTON_CLICK, static_cast<WPARAM>(button)); }

    TemporaryFolder configuration;
};

TEST_F(Options, HoldForTheNextCallAndTheNextLogin) {
    using namespace basicsettings;
    constexpr int leftTop = 4009, small = 4015, allCalls = 4024, titleIsName = 4060;
    auto* page = OpenLoaded<CESSetupBase>(SaveButton);
    auto* settings = dynamic_cast<CESSetupMain*>(page->GetParent());
    for (const int button : {leftTop, small, allCalls, titleIsName}) Choose(page, button);
    {
        BoxReader boxes(BoxReader::No);
        settings->CloseDialog();
        EXPECT_EQ(boxes.texts.size(), 1u) << "the choice would be lost";
    }
    EditSetWindowText(page->GetDlgItem(CallSeconds), "75", 1);
    EXPECT_GE(Press(page, SaveButton).Find("0 ~ 60초"), 0);
    EditSetWindowText(page->GetDlgItem(CallSeconds), "5", 1);
    EXPECT_EQ(Press(page, SaveButton), "정상처리 되었습니다");

    constexpr const char* id = LoggedInUser::id;
    EXPECT_EQ(user.Kept("options", "user", "11", "popup-position") + user.Kept("options", "user", "11", "popup-seconds"),
              "LeftnTop05");
    EXPECT_EQ(GetReceptionDelayTime(id), 5);
    EXPECT_EQ(GetReceptionPopupPosition(id), 4);
    EXPECT_EQ(GetReceptionSize(id), 'S');
    EXPECT_EQ(GetCIDPopup(id), 1);
    EXPECT_EQ(GetPopupTitle(id), 1);
    BoxReader boxes;
    settings->CloseDialog();
    EXPECT_TRUE(boxes.texts.empty()) << "nothing is unsaved";
}

TEST_F(Options, AreSavedWholeWhenTheirWindowIsClosedMeanwhile) {
    using namespace basicsettings;
    constexpr int small = 4015, staysOnTop = 4057;
    auto* page = OpenLoaded<CESSetupBase>(SaveButton);
    auto* settings = dynamic_cast<CESSetupMain*>(page->GetParent());
    const HWND window = settings->m_hWnd;
    for (const int button : {small, staysOnTop}) Choose(page, button);
    BoxReader boxes(BoxReader::No);
    Click(*page, SaveButton);
    settings->CloseDialog();
    EXPECT_TRUE(Until([=] { return !IsWindow(window); }));
    EXPECT_EQ(boxes.texts, std::vector<CString>{"정상처리 되었습니다"}) << "nothing is lost";
    EXPECT_EQ(user.Kept("options", "user", "11", "popup-size") + user.Kept("recording", "user", "11", "on-top"), "S1");
}

TEST_F(Options, AlwaysLetSomeCallsPopUp) {
    using namespace basicsettings;
    constexpr int all = 4024;
    auto* page = OpenLoaded<CESSetupBase>(SaveButton);
    const auto isTicked = [=](int item) { return ButtonGetCurrentState(page->GetDlgItem(item)) != 0; };
    Choose(page, ChosenLines);
    EXPECT_TRUE(isTicked(ChosenLines) && IsButtonEnabled(page->GetDlgItem(LinesButton)));
    Choose(page, all);
    EXPECT_TRUE(isTicked(all) && !isTicked(ChosenLines) && !IsButtonEnabled(page->GetDlgItem(LinesButton)));
    Choose(page, all);
    EXPECT_TRUE(isTicked(FirstCallPopup) && !isTicked(all));
}

TEST_F(Options, StartTheProgramWithTheDesktop) {
    using namespace basicsettings;
    ESPATHSetExecPath("/opt/a \"b\" $c");
    auto* page = OpenLoaded<CESSetupBase>(SaveButton);
    ButtonSetCurrentState(page->GetDlgItem(StartsAlone), 1);
    Press(page, SaveButton);
    std::ifstream file(configuration.Path("autostart/Pelta.desktop"));
    const std::string entry{std::istreambuf_iterator<char>(file), {}};
    EXPECT_NE(entry.find("Exec=\"/opt/a \\\\\"b\\\\\" \\\\$c/Bootbay\"\n"), std::string::npos) << entry;
    ButtonSetCurrentState(page->GetDlgItem(StartsAlone), 0);
    Press(page, SaveButton);
    EXPECT_FALSE(StartsWithSession("Pelta"));
}

// Both pages change the same record.
TEST_F(Options, LeaveAloneWhatAnotherWindowHasSaved) {
    auto* basic = OpenLoaded<CESSetupBase>(basicsettings::SaveButton);
    user.ChangeCompany([](Company& company) {
        Entry& recording = company["recording"].FindOrAdd("user", "00000000011");
        recording.Set("folder", "/home/kim/calls");
        recording.Set("direction", "2");
    });
    EXPECT_EQ(Press(basic, basicsettings::SaveButton), "정상처리 되었습니다");
    EXPECT_EQ(user.Kept("recording", "user", "11", "folder") + user.Kept("recording", "user", "11", "direction"),
              "/home/kim/calls2");
}

TEST_F(Options, KeepTheFolderWhileTheRecordingServerIsChosen) {
    using namespace advancedsettings;
    constexpr short onServer = 2;
    SetRecordType(LoggedInUser::id, onServer);
    SetTapewiseLinkType("1");
    SetTapewiseServerIP("10.0.0.7");
    auto* page = OpenLoaded<CESSetupFancy>(SaveButton);
    const auto place = [=] {
        CString text;
        EditGetEditText(page->GetDlgItem(Folder), &text);
        return text;
    };
    const CString folder = place();
    EXPECT_FALSE(folder.IsEmpty());
    for (int i = 0; i < 2; ++i) Choose(page, OnServer);
    EXPECT_EQ(place(), "http://10.0.0.7");
    Choose(page, InFolder);
    EXPECT_EQ(place(), folder);
    Choose(page, OnServer);
    EXPECT_EQ(Press(page, SaveButton), "저장되었습니다.");
    EXPECT_EQ(user.Kept("recording", "user", "11", "folder") + user.Kept("recording", "user", "11", "listen"), "http://10.0.0.71");
    EXPECT_EQ(user.Kept("recording", "user", "11", "whole-or-part"), "1") << "the user has chosen neither";
}

TEST_F(Options, OfRecordingBelongToTheChosenLine) {
    using namespace advancedsettings;
    constexpr const char* secondLine = "0215881002";
    constexpr short onServer = 2;
    _ESUserInfo second;
    second.userKey = "00000000012";
    second.companyId = "00000000100";
    second.userId = secondLine;
    AddSubUserInfo(second);
    LoadUserEnvInfo(secondLine, "");
    ASSERT_TRUE(ConnectAndLogIn(secondLine, user.server.Port()));
    SetRecordType(LoggedInUser::id, 0);
    SetRecordType(secondLine, onServer);
    SetTapewiseLinkType("1");
    SetTapewiseServerIP("10.0.0.8");
    const CString before = user.Kept("recording", "user", "11", "folder");

    SetCurrentID(secondLine, 10);
    auto* page = OpenLoaded<CESSetupFancy>(SaveButton);
    SetCurrentID(LoggedInUser::id, 10);
    Choose(page, OnServer);
    EXPECT_EQ(Press(page, SaveButton), "저장되었습니다.");
    EXPECT_EQ(user.Kept("recording", "user", "12", "folder"), "http://10.0.0.8");
    EXPECT_EQ(user.Kept("recording", "user", "11", "folder"), before);
    EXPECT_STREQ(GetRecordPath(secondLine), "http://10.0.0.8");
}

TEST_F(Options, SaveABasicMessageAsOneAdvertisement) {
    constexpr int text = 4059;
    const auto save = [this](const char* typed) {
        CWnd* window = OpenDialog<settings::CESTemplate>(2);
        EXPECT_TRUE(Until([=] { return IsButtonEnabled(window->GetDlgItem(settings::CESTemplate::SaveButton)) != 0; }));
        EditSetWindowText(window->GetDlgItem(text), typed, 1);
        for (int i = 0; i < 2; ++i) EXPECT_EQ(Press(window, settings::CESTemplate::SaveButton), "저장 완료");
        window->DestroyWindow();
    };
    user.ChangeCompany([](Company& company) {  // more than one block has
        for (const char* title : {"기본2 인사", "기본2 주차", "기본2 휴일"}) {
            Entry& other = company["templates"].FindOrAdd("title", title);
            other.Set("key", CString::Formatted("%011d", company["templates"].NextNumber("key")));
            other.Set("user", LoggedInUser::id);
            other.Set("text", title);
        }
    });
    const std::size_t before = user.Count("templates");
    save("어서 오세요");
    save("다시 오세요");
    EXPECT_EQ(user.Count("templates"), before + 1);
    EXPECT_EQ(user.Kept("templates", "title", "기본2 인사", "text"), "기본2 인사");
    const CString stored = user.Kept("templates", "title", "기본2", "text");
    EXPECT_EQ(stored.Left(15), "(광고)\r\n다시 오") << stored.Text();
    EXPECT_EQ(stored.Find("(광고)", 1), -1);
    EXPECT_EQ(GetBaseMsgTemplate(LoggedInUser::id, 2), stored);
}

}  // namespace
