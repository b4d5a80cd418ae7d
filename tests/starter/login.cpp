#include "transactions/login.h"
#include "common/paths.h"
#include "common/settings.h"
#include "outside/listener.h"
#include "platform/system/dialogs.h"
#include "platform/system/paths.h"
#include "platform/system/profile.h"
#include "starter/CESStarterApp.h"
#include "starter/login/controls.h"
#include "starter/parts/CMessageBox.h"
#include "starter/parts/folders.h"
#include "tests/support/messages.h"
#include "tests/support/OperatorServer.h"
#include "tests/support/ScriptedServer.h"
#include "tests/support/TemporaryFolder.h"
#include "tests/support/UnreachableServer.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <poll.h>
#include <unistd.h>

#include <cstring>
#include <fstream>

namespace {

namespace fs = std::filesystem;
using testing::ElementsAre;

constexpr int tick = 20;

// Reads the starter's messages to the user and closes them.
class MessageReader {
public:
    MessageReader() : m_timer(SetTimer(nullptr, 0, tick, [this](HWND, TimerId) { Read(); })) {}
    ~MessageReader() { KillTimer(nullptr, m_timer); }

    std::vector<std::string> messages;  // "title: text"

private:
    void Read() {
        constexpr int text = 1120, ok = 1008;
        for (const char* title : {"오류", "확인", "Error"}) {
            const HWND window = FindWindow(nullptr, title);
            CWnd* box = window ? CWnd::FromHandle(window) : nullptr;
            if (!box || !box->IsWindowVisible()) continue;
            messages.push_back((title + (": " + box->GetDlgItemText(text))).Text());
            box->GetDlgItem(ok)->SendMessage(BM_CLICK);
        }
    }
    TimerId m_timer;
};

class Login : public testing::Test {
protected:
    Login() {
        fs::remove_all(SystemFile("").Text());
        CreateDirectoryTree(SystemFile(""));
        setenv("XDG_DATA_HOME", folder.Path("data").c_str(), 1);
        setenv("XDG_CONFIG_HOME", folder.Path("configuration").c_str(), 1);
        UseServer(server.Port());
        Set("PHONENO", "0215881000");
        Set("AUTOLOGIN", "NO");
        fs::remove(Arguments());
        std::ofstream(MainProgram())
            << "#!/bin/sh\necho \"$@\" > arguments.new\nmv arguments.new arguments\nexec sleep 10 >/dev/null 2>&1\n";
        fs::permissions(MainProgram(), fs::perms::owner_all);
    }

    static void UseServer(const char* port) {
        WritePrivateProfileString("HOST", "SERVER_ADDRESS", "127.0.0.1", SettingsFile("AppCfg.ini"));
        WritePrivateProfileString("HOST", "MAIN_PORT", port, SettingsFile("AppCfg.ini"));
    }
    static void Set(const char* key, const char* value) {
        WritePrivateProfileString("USERINFO", key, value, SettingsFile("UserInfo.dat"));
    }
    static std::string Setting(const char* key) {
        return GetPrivateProfileString("USERINFO", key, "", SettingsFile("UserInfo.dat")).Text();
    }
    static fs::path MainProgram() { return (GetProgramFolder() + "Frontdesk").Text(); }
    static fs::path Arguments() { return (GetProgramFolder() + "arguments").Text(); }
    static CommandRecord ReceivedByMainProgram() {
        if (!Until([] { return fs::exists(Arguments()); })) return CommandRecord("");
        std::string argument;
        std::ifstream(Arguments()) >> argument;
        return CommandRecord(argument.c_str());
    }

    static void Enter(CWnd& window, const char* userId, const char* password) {
        window.SetDlgItemText(UserId, userId);
        window.SetDlgItemText(Password, password);
        window.GetDlgItem(Connect)->SendMessage(BM_CLICK);
    }
    std::vector<std::string> MessagesOf(const char* userId, const char* password) {
        CESStarterDlg window({});
        window.Create();
        window.ShowWindow(SW_SHOW);
        MessageReader reader;
        Enter(window, userId, password);
        EXPECT_TRUE(Until([&] { return !reader.messages.empty() && window.GetDlgItem(Connect)->IsWindowEnabled(); }));
        return reader.messages;
    }

    TemporaryFolder folder;
    OperatorServer server;
};

TEST_F(Login, BeginsAsTheMainProgramSays) {
    CommandRecord record;
    record.userId = "0215881001";
    for (const auto& [letter, mode] : {std::pair("D", 'D'), {"O", 'O'}, {"R", 'R'}, {"T", 'T'}, {"F", 'N'}, {" ", 'N'}}) {
        record.letter = letter;
        const StarterMode read = CESStarterApp({{record.Argument() + " ", "more"}}).ReadCommandRecord();
        EXPECT_EQ(read.letter, mode) << letter;
        EXPECT_STREQ(read.secondArgument, std::strchr("DRT", mode) ? "more" : "");
        EXPECT_EQ(read.received.userId == "0215881001", std::strchr("DRT", mode) != nullptr);
    }
    record.letter = "T";
    record.length = "075";
    EXPECT_EQ(CESStarterApp({{record.Argument()}}).ReadCommandRecord().letter, StarterMode::Normal);
}

TEST_F(Login, UpdatesAndStartsTheMainProgramWhichClosesIt) {
    std::ofstream(server.InstallationFile("programs", "Data/new.txt")) << "new";
    {
        CESStarterDlg window({});
        window.Create();
        window.ShowWindow(SW_SHOW);
        window.SetDlgItemText(UserId, "0215881001");
        window.SetDlgItemText(Password, "1234");
        window.GetDlgItem(PasswordNotKept)->SendMessage(BM_CLICK);
        MSG enter{.hwnd = CWnd::GetFocus()->m_hWnd, .message = WM_KEYDOWN, .wParam = VK_RETURN, .lParam = 0, .time = 0, .pt = {}};
        window.PreTranslateMessage(&enter);
        const CommandRecord record = ReceivedByMainProgram();
        ASSERT_TRUE(record.IsValid());
        EXPECT_EQ(record.Starter(), window.m_hWnd);
        EXPECT_STREQ(record.userId.Text(), "0215881001");
        EXPECT_STREQ(record.password.Text(), "1234");
        EXPECT_STREQ(record.representative.Text(), "0215881000");
        EXPECT_TRUE(fs::exists((GetProgramFolder() + "Data/new.txt").Text()));
        SendMessage(record.Starter(), WM_STARTER_CLOSE);
        EXPECT_FALSE(window.IsWindowVisible());
        window.DestroyWindow();
    }
    EXPECT_EQ(Setting("USER_DEFINE2").find("31323334"), std::string::npos) << "the password is legible";
    const SavedLogin saved = SavedLogin::Load();
    EXPECT_STREQ(saved.userId, "0215881001");
    EXPECT_STREQ(saved.password, "1234");
}

// A main program that has something to ask its user before it ends.
class RunningProgram : public CWnd {
public:
    RunningProgram() { CreateEx(0, mainWindowClass, "", WS_POPUP, CRect(), nullptr); }
    LRESULT WindowProc(UINT message, WPARAM wParam, LPARAM lParam) override {
        if (message == RegisterWindowMessage(startRecoveryMessage)) isToEnd = wParam != 0;
        if (message == WM_SYSCOMMAND && wParam == SC_RESTORE) isInFront = true;
        return CWnd::WindowProc(message, wParam, lParam);
    }

    bool isToEnd = false, isInFront = false;
};

TEST_F(Login, ReplacesNothingUnderARunningProgram) {
    std::ofstream(server.InstallationFile("programs", "Data/later.txt")) << "new";
    const fs::path installed = (GetProgramFolder() + "Data/later.txt").Text();
    fs::remove(installed);
    CESStarterDlg window({});
    window.Create();
    window.ShowWindow(SW_SHOW);
    RunningProgram running;
    Enter(window, "0215881001", "1234");
    EXPECT_TRUE(Until([&] { return running.isToEnd; }));
    Until([start = GetTickCount()] { return GetTickCount() - start > 2500; });
    EXPECT_FALSE(fs::exists(installed));

    window.SendMessage(WM_STOP_UPDATE);
    EXPECT_TRUE(Until([&] { return running.isInFront; }));
    EXPECT_FALSE(running.isToEnd);
    EXPECT_FALSE(fs::exists(installed));

    Enter(window, "0215881001", "1234");
    EXPECT_TRUE(Until([&] { return running.isToEnd; }));
    running.DestroyWindow();
    EXPECT_TRUE(Until([&] { return fs::exists(installed); }));
    EXPECT_TRUE(ReceivedByMainProgram().IsValid());
}

TEST_F(Login, SaysWhichFilesItCouldNotInstall) {
    std::ofstream(server.InstallationFile("programs", "broken.zip")) << "no archive";
    CESStarterDlg window({});
    window.Create();
    window.ShowWindow(SW_SHOW);
    MessageReader reader;
    Enter(window, "0215881001", "1234");
    EXPECT_TRUE(ReceivedByMainProgram().IsValid());
    ASSERT_EQ(reader.messages.size(), 1);
    EXPECT_THAT(reader.messages.front(), testing::HasSubstr("\nbroken.zip"));
}

TEST_F(Login, GivesTheFormBackWhenTheMainProgramCannotLogIn) {
    CESStarterDlg window({});
    window.Create();
    window.ShowWindow(SW_SHOW);
    MessageReader reader;
    Enter(window, "0215881001", "1234");
    const CommandRecord record = ReceivedByMainProgram();
    CWnd status;
    status.CreateEx(0, "", "사용 기간이 끝났습니다.", WS_POPUP, CRect(), nullptr);
    SendMessage(record.Starter(), WM_STARTER_ERROR_TEXT, 0, reinterpret_cast<LPARAM>(status.m_hWnd));
    SendMessage(record.Starter(), WM_STARTER_LOGIN_FAILED);
    EXPECT_TRUE(window.GetDlgItem(Connect)->IsWindowVisible());
    EXPECT_TRUE(Until([&] { return !reader.messages.empty(); }));
    EXPECT_THAT(reader.messages, ElementsAre("Error: 사용 기간이 끝났습니다."));
}

TEST_F(Login, ChecksTheFormBeforeItConnects) {
    UseServer("1");
    EXPECT_THAT(MessagesOf("", "1234"), ElementsAre("오류: 사용자 ID를 입력하세요"));
    EXPECT_THAT(MessagesOf("02a", "1234"), ElementsAre("오류: 사용자 ID가 정상적으로 입력되지 않았습니다."));
    EXPECT_THAT(MessagesOf("02", " "), ElementsAre("오류: 비밀번호를 입력하세요"));
    UseServer("");
    EXPECT_THAT(MessagesOf("02", "1234"), ElementsAre("오류: 통신설정이 올바르지 않습니다"));
    Set("PHONENO", "");
    EXPECT_THAT(MessagesOf("02", "1234"), ElementsAre("오류: 대표번호를 입력하세요"));
}

TEST_F(Login, TellsWhyTheServerRefuses) {
    EXPECT_THAT(MessagesOf("0215881001", "4321"), ElementsAre("확인: 아이디 또는 비밀번호가 맞지 않습니다."));
    Set("PHONENO", "0299999999");
    EXPECT_THAT(MessagesOf("0215881001", "1234"), ElementsAre("확인: 등록되지 않은 대표번호입니다."));
}

TEST_F(Login, TellsThatThereIsNoServer) {
    UseServer("1");
    EXPECT_THAT(MessagesOf("0215881001", "1234"), ElementsAre("확인: 서버와 연결이 되지 않습니다. 다시 연결하세요"));
}

// Answers the look-up; then says this to the login, on a second connection, and goes away.
void AnswerLogin(ScriptedServer::Connection& client, const std::string& answer) {
    const std::string request = client.Receive(tr0000::length);
    if (request.substr(trheader::code.offset, 4) == "0000")
        return client.Send(ServerRecord(0, "127.0.0.1", tr0000::reply::length)), client.StaySilent();
    client.Receive(tr0001::length - tr0000::length);
    client.Send(answer);
    if (!answer.empty()) client.StaySilent();
}

TEST_F(Login, TellsThatTheServerDiedMeanwhile) {
    ScriptedServer dying([](auto& client) { AnswerLogin(client, ""); }, 2);
    UseServer(dying.Port());
    EXPECT_THAT(MessagesOf("0215881001", "1234"), ElementsAre("확인: 서버와 연결이 끊어졌습니다. 다시 연결하세요"));
}

TEST_F(Login, EndsWhenTheUserLogsInElsewhere) {
    std::string accepted = ServerRecord(1, "", tr0001::reply::length);
    accepted[tr0001::reply::phoneType.offset] = '1';
    const std::string elsewhere = ServerRecord(trevent::loginElsewhere, "", trheader::size);
    ScriptedServer other([&](auto& client) { AnswerLogin(client, accepted + elsewhere); }, 2);
    UseServer(other.Port());
    EXPECT_THAT(MessagesOf("0215881001", "1234"), ElementsAre("확인: 서버와 연결이 끊어졌습니다. 다시 연결하세요"));
}

TEST_F(Login, WaitsForTheServerWhenItLogsInWithTheDesktop) {
    const SavedLogin before{.userId = "0215881001", .password = "1234", .representative = "0215881000", .savesPassword = true};
    before.Save();
    Set("AUTOLOGIN", "YES");
    int port = std::atoi(std::make_unique<OperatorServer>()->Port());  // nobody is there any more
    UseServer(std::to_string(port).c_str());
    CESStarterDlg window({});
    window.Create();
    window.ShowWindow(SW_SHOW);
    Until([start = GetTickCount()] { return GetTickCount() - start > 300; });
    const int listener = OpenListener("127.0.0.1", port);
    pollfd arrives{listener, POLLIN, 0};
    EXPECT_TRUE(Until([&] { return poll(&arrives, 1, 0) == 1; }));
    close(accept(listener, nullptr, nullptr));  // for a server that hasn't started yet
    EXPECT_TRUE(Until([&] { return poll(&arrives, 1, 0) == 1; }));
    window.SendMessage(WM_STOP_UPDATE);
    close(listener);
}

TEST_F(Login, TakesTheNextPasswordWhereItIsHidden) {
    CESStarterDlg window({});
    window.Create();
    window.ShowWindow(SW_SHOW);
    MessageReader reader;
    Enter(window, "0215881001", "wrong");
    EXPECT_TRUE(Until([&] { return !reader.messages.empty(); }));
    EXPECT_TRUE(Until([&] { return CWnd::GetFocus() == window.GetDlgItem(Password); }));
}

TEST(StarterConnection, IsGivenUpInTime) {
    const StopSignal stop;
    const UnreachableServer unreachable;
    const DWORD begun = GetTickCount();
    CMySocket connection(stop, 1500);
    do EXPECT_THROW(connection.Connect("127.0.0.1", unreachable.Port()), StarterError);
    while (connection.WaitForServer());
    EXPECT_LT(GetTickCount() - begun, DWORD{3000});
}

TEST(StarterConnection, DoesNotTakeKeepAlivesForTheAnswer) {
    ScriptedServer busy([](auto& client) {
        for (int times = 0; times < 100; ++times, usleep(50'000)) client.Send(KeepAliveRecord("POLL"));
    });
    const StopSignal stop;
    CMySocket connection(stop, 500);
    connection.Connect("127.0.0.1", busy.Port());
    const DWORD begun = GetTickCount();
    EXPECT_THROW(connection.Ask(TrRequest(0, tr0000::length, nullptr)), StarterError);
    EXPECT_LT(GetTickCount() - begun, DWORD{2500});
}

// Presses one key after the other in whatever window has the focus.
class Typist {
public:
    explicit Typist(const std::string& keys)
        : m_keys(keys), m_timer(SetTimer(nullptr, 0, tick, [this](HWND, TimerId) { PressNext(); })) {}
    ~Typist() { KillTimer(nullptr, m_timer); }

private:
    void PressNext() {
        CWnd* focus = CWnd::GetFocus();
        if (!focus || m_next == m_keys.size()) return;
        const char key = m_keys[m_next++];
        const bool isCharacter = key >= ' ' && key != VK_DOWN;
        focus->PostMessage(isCharacter ? WM_CHAR : WM_KEYDOWN, static_cast<WPARAM>(key));
        if (!isCharacter) focus->PostMessage(WM_KEYUP, static_cast<WPARAM>(key));
    }

    std::string m_keys;
    std::size_t m_next = 0;
    TimerId m_timer;
};

TEST_F(Login, AsksWithTheKeyboardAlone) {
    CESStarterDlg window({});
    window.Create();
    window.ShowWindow(SW_SHOW);
    for (const auto& [keys, answer] : {std::pair("\r", IDYES), {"\t\r", IDNO}, {"\x1B", IDCANCEL}}) {
        const Typist user(keys);
        EXPECT_EQ(ShowStarterMessage("확인합니다", "계속할까요?", MB_YESNOCANCEL), answer);
    }
}

TEST_F(Login, ChangesThePassword) {
    CESStarterDlg window({});
    window.Create();
    window.ShowWindow(SW_SHOW);
    window.GetDlgItem(PasswordNotKept)->SendMessage(BM_CLICK);
    window.SetDlgItemText(UserId, "0215881001");
    ASSERT_TRUE(Until([] { return CWnd::GetFocus(); }));
    {
        const Typist user("\x28\r1234\r5678\r5678\r");
        window.GetDlgItem(PasswordMenu)->SendMessage(BM_CLICK);
    }
    EXPECT_TRUE(Until([&] { return window.GetDlgItemText(Password) == "5678"; }));
    EXPECT_STREQ(SavedLogin::Load().password, "5678");
    window.GetDlgItem(Connect)->SendMessage(BM_CLICK);
    EXPECT_STREQ(ReceivedByMainProgram().password.Text(), "5678") << "the server doesn't know it";
}

TEST_F(Login, StopsWaitingWhenTheUserWantsIt) {
    ScriptedServer silent([](auto& client) { client.StaySilent(); });
    UseServer(silent.Port());
    CESStarterDlg window({});
    window.Create();
    window.ShowWindow(SW_SHOW);
    Enter(window, "0215881001", "1234");
    EXPECT_FALSE(window.GetDlgItem(Connect)->IsWindowVisible());
    window.SendMessage(WM_STOP_UPDATE);
    EXPECT_TRUE(window.GetDlgItem(Connect)->IsWindowVisible());
}

TEST_F(Login, AsksTheProductWhenTheLoginDoesNotTellIt) {
    const SavedLogin before{.userId = "0215881001", .password = "1234", .representative = "0215881000", .savesPassword = true};
    before.Save();
    Set("AUTOLOGIN", "YES");
    std::string asked;
    ScriptedServer operatorServer(
        [&](auto& client) {
            if (client.Receive(tr0000::length).substr(trheader::code.offset, 4) == "0000")
                return client.Send(ServerRecord(0, "127.0.0.1", tr0000::reply::length)), client.StaySilent();
            client.Receive(tr0001::length - tr0000::length);
            client.Send(ServerRecord(1, "00000000042", tr0001::reply::length));
            asked = client.Receive(tr0002::length);
        },
        2);
    UseServer(operatorServer.Port());
    CESStarterDlg window({});
    window.Create();
    window.ShowWindow(SW_SHOW);
    MessageReader reader;
    EXPECT_TRUE(Until([&] { return !reader.messages.empty(); })) << "it logs in by itself";
    EXPECT_EQ(asked.substr(trheader::code.offset, 4), "0002");
    EXPECT_EQ(asked.substr(tr0002::userKey.offset, tr0002::userKey.width), "00000000042");
}

}  // namespace
