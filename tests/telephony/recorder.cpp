#include "platform/system/profile.h"
#include "store/Ledgerbase.h"
#include "tests/support/BoxReader.h"
#include "tests/telephony/LoggedInLines.h"

namespace {

constexpr const char *line = "0215881004", *outside = "01012345678";

// A line whose calls only the recording server knows, in a program of its own.
struct RecordedLine : testing::Test {
    void LogIn(const char* password = "7350") {
        CString settings;
        ESPATHGetMakeSystemFilePath(settings, "AppCfg.ini");
        WritePrivateProfileString("HOST", "RECORDER_PORT", server.RecorderPort().c_str(), settings);
        _ESUserInfo user;
        user.userId = line;
        user.userKey = "00000000014";
        user.companyId = "00000000100";
        user.webPassword = password;
        user.phoneType = LineProduct::Dcs;
        SetUserInfo(user);
        AddSubUserInfo(user);
        CString folder;
        ESPATHGetSystemPath(folder);
        LoadUserEnvInfo(line, folder);
        SetRecordType(line, 2);
        SetRecordExtension(line, "604");
        SetTapewiseLinkType("2");
        SetTapewiseServerIP("127.0.0.1");
        EXPECT_TRUE(ConnectAndLogIn(line, server.Port(), window.m_hWnd));
        ZlLogin(line);
    }
    ~RecordedLine() override {
        DestroyLineport();
        ServerDisConnectAll();
    }

    OperatorServer server;
    InstalledPelta installation{server.Port()};
    MainWindowEar window;
};

}  // namespace

TEST_F(RecordedLine, HasItsCallsToldAndKeptLikeAnyOther) {
    std::vector<CString> phases, states;
    window.onCall = [&](const TrReply& event) {
        EXPECT_EQ(event.Text(tr0901::otherNumber), outside);
        EXPECT_EQ(BareKey(event.Text(tr0901::customerKey)), "1");
        phases.push_back(event.Text(tr0901::phase));
        states.push_back(event.Text(tr0901::state));
    };
    LogIn();
    ASSERT_TRUE(Until([] { return ZlIsConnected(line); }));
    EXPECT_FALSE(ZlTakesRequests(line)) << "it only tells";
    std::size_t told = 0;
    for (const char* what : {"rings", "talks", "over"}) {
        server.Push({"recorder", "604", what, outside});
        ++told;
        EXPECT_TRUE(Until([&] { return phases.size() == told && window.heard.size() == told; })) << what;
        EXPECT_EQ(ZlIsCalling(line), told < 3);
    }
    EXPECT_EQ(phases, (std::vector<CString>{"R", "L", "O"}));
    EXPECT_EQ(states, (std::vector<CString>{"11", "12", "00"}));  // of its lamp
    EXPECT_TRUE(window.heard.front().cameIn);

    Company company(server.CompanyFile());
    const Entry* call = company["calls"].Find("key", window.heard.front().callKey);
    ASSERT_TRUE(call);
    EXPECT_EQ(call->Text("direction"), "in");
    EXPECT_FALSE(call->Text("ended").IsEmpty());
    EXPECT_GE(call->Text("recording").Find("604-01012345678_"), 0);
}

TEST_F(RecordedLine, ComesBackAfterItsServerWasAway) {
    LogIn();
    ASSERT_TRUE(Until([] { return ZlIsConnected(line); }));
    server.Push({"recorder", "604", "dials", outside});
    server.Push({"recorder", "604", "talks", outside});
    EXPECT_TRUE(Until([&] { return !window.heard.empty() && window.heard.back().phase == LineEvent::Phase::Talks; }));
    server.Restart();
    EXPECT_TRUE(Until([] { return !ZlIsCalling(line); }));
    EXPECT_TRUE(Until([] { return ZlIsConnected(line); }));
}

TEST_F(RecordedLine, KeepsACallThatRingsWhileItsServerIsAwayForAMoment) {
    LogIn();
    ASSERT_TRUE(Until([] { return ZlIsConnected(line); }));
    server.Push({"recorder", "604", "rings", outside});
    EXPECT_TRUE(Until([] { return ZlIsCalling(line); }));
    const auto breakConnection = [this](const char* meanwhile) {
        server.Push({"recorder", "604", "breaks"});
        if (*meanwhile) server.Push({"recorder", "604", meanwhile, outside});
        EXPECT_TRUE(Until([] { return !ZlIsConnected(line); }));
        EXPECT_TRUE(Until([] { return ZlIsConnected(line); }));
    };
    breakConnection("");
    breakConnection("talks");
    EXPECT_TRUE(Until([&] { return window.heard.size() == 2; }));
    EXPECT_EQ(window.heard.back().phase, LineEvent::Phase::Talks);
    breakConnection("over");
    EXPECT_TRUE(Until([] { return !ZlIsCalling(line); }));
}

TEST_F(RecordedLine, ReportsWhatHappenedWhileTheOperatorsServerWasAway) {
    LogIn();
    ASSERT_TRUE(Until([] { return ZlIsConnected(line); }));
    MTServerDisConnect(line);
    for (const char* what : {"rings", "talks", "over"}) {
        server.Push({"recorder", "604", what, outside});
        EXPECT_TRUE(Until([&] { return ZlIsCalling(line) == (CString(what) == "over" ? 0 : 1); })) << what;
    }
    const CString key = window.heard.back().callKey;
    EXPECT_TRUE(ConnectAndLogIn(line, server.Port(), window.m_hWnd));
    EXPECT_TRUE(Until([&] {
        Company company(server.CompanyFile());
        const Entry* call = company["calls"].Find("key", key);
        return call && !call->Text("answered").IsEmpty() && !call->Text("ended").IsEmpty();
    }));
}

TEST_F(RecordedLine, TellsWhyItIsRefused) {
    const BoxReader box;
    LogIn("wrong");
    EXPECT_TRUE(Until([&] { return !box.texts.empty(); }));
    EXPECT_GE(box.texts.front().Find("비밀번호가 틀립니다"), 0);
    EXPECT_FALSE(ZlIsConnected(line));
}
