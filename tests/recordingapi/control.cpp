/*
 * Runs a CTapewiseApiCtrl against a ScriptedServer and compares the event texts it raises with the
 * expected ones. A test starts the server with a script that receives the 92-byte login and then
 * sends packets, made from Call() or Refused() where they carry an event. An Extension logs in,
 * gathers the control's events in heard, and the test waits with Hears before it compares. The
 * fixture directs the library's log into a temporary folder once for the whole suite, which the
 * password test reads at the end.
 */
#include "common/settings.h"
#include "platform/system/profile.h"
#include "recordingapi/packets.h"
#include "recordingapi/TapewiseApi.h"
#include "tests/support/messages.h"
#include "tests/support/ScriptedServer.h"
#include "tests/support/TemporaryFolder.h"

#include <gmock/gmock.h>

#include <filesystem>

namespace {

using testing::ElementsAre;
using Connection = ScriptedServer::Connection;

constexpr const char* password = "s3cret-pw";

// Keeps each event with a letter for which of the eight it was.
struct Extension : RecordingEvents {
    // The control gets both the listener and the port here, so an Extension belongs to one server
    // for its whole life.
    explicit Extension(const char* port) : control(*this, port) {}

    // 1 means only that the login was sent; the server's answer comes later as an event. A
    // connection that is answered with a broken packet still gives 1 here.
    int LogIn() { return control.wzLoginServer("604", password, "127.0.0.1"); }
    // Waits for at least count events, so extra ones pass too. Tests that must rule those out
    // compare the whole of heard afterwards.
    bool Hears(std::size_t count) {
        return Until([&] { return heard.size() >= count; });
    }

    // The letter shows which method was called, apart from the text itself, so a right text sent
    // through the wrong event still fails.
    void wzLoginResultEvent(const CString& text) override { heard.push_back("I " + text.Text()); }
    void wzLogoutResultEvent(const CString& text) override { heard.push_back("O " + text.Text()); }
    void wzLineStateResultEvent(const CString& text) override { heard.push_back("S " + text.Text()); }
    void wzRecordInfoResultEvent(const CString& text) override { heard.push_back("F " + text.Text()); }
    void wzChannelRingEvent(const CString& text) override { heard.push_back("R " + text.Text()); }
    void wzChannelListEvent(const CString& text) override { heard.push_back("L " + text.Text()); }
    void wzChannelOutEvent(const CString& text) override { heard.push_back("X " + text.Text()); }
    void wzChannelMsgEvent(const CString& text) override { heard.push_back("M " + text.Text()); }

    // Declared before control, so it is built first and destroyed last: an event raised while
    // control is being destroyed still finds the vector alive.
    std::vector<std::string> heard;
    CTapewiseApiCtrl control;
};

struct RecordingServerLink : testing::Test {
    static void SetUpTestSuite() {
        const CString settings = SettingsFile("TapWsLib.ini");
        WritePrivateProfileString("LOGPATH", "TAPWSLIBLOG", Folder().Path("logs").c_str(), settings);
        for (const char* key : {"TAPWSAPILOG", "TAPWSLIBLOG", "TAPWSPKTLOG"})
            WritePrivateProfileString("LOGLEVEL", key, "3", settings);
    }
    static void TearDownTestSuite() {  // other programs read them too
        // A null key removes the whole section, so the keys needn't be named again.
        for (const char* section : {"LOGPATH", "LOGLEVEL"})
            WritePrivateProfileString(section, nullptr, nullptr, SettingsFile("TapWsLib.ini"));
    }
    static const TemporaryFolder& Folder() {
        // Made at the first call, in SetUpTestSuite, and kept until the program ends, so the tests
        // of the suite share one log folder.
        static const TemporaryFolder folder;
        return folder;
    }
};

RecServerEventBody Call() {
    RecServerEventBody body;
    body.lineNo = "604";
    body.result = 1;
    body.callIdx = 1;
    for (RecChannelInfo& channel : body.channels) channel.recStatus = RecChannelInfo::withoutRecording;
    RecChannelInfo& call = body.channels[1];
    call.callId = "77.1";
    call.callType = RecChannelInfo::cameIn;
    call.anyNum = "01012345678";
    // The bar also separates the fields of an event text, so it has to come out as a space: "a|b"
    // is expected as "a b".
    call.recFileName = "a|b";
    return body;
}

// A refusal: result isn't set, the code "12" is expected as CODE:-12, and errData and reMark are
// joined to MSG:A,B.
RecServerEventBody Refused() {
    RecServerEventBody body;
    body.errCode = "12";
    body.errData = "A";
    body.reMark = "B";
    return body;
}

std::string Packet(int type, const RecServerEventBody& body) {
    return MakePacket(type, BytesOf(body));
}

}  // namespace

TEST_F(RecordingServerLink, TellsWhatTheServerSaysHoweverSlowly) {
    RecServerEventBody recorded = Call(), dialled = Call(), nowhere = Call();
    recorded.lineStatus = RecServerEventBody::isRecorded;
    // Call type 2 turns ISDIAL:0 into ISDIAL:1, and the flag "17" replaces the 16 that HCAUSE
    // shows when no flag is set.
    dialled.channels[1].callType = 2;
    dialled.channels[1].transFlag = "17";
    // Slot 2 holds no call, so a ring that points there must raise no event.
    nowhere.callIdx = 2;
    struct Case {
        int type;
        RecServerEventBody body;
        std::vector<std::string> told;
    };
    const std::string info =
        "F RECORDINFORESULT|STATUS:1|EXTEN:604|MSG:604|RECSTATE:1|CALLNO:1|CALLTYPE:1|CALLERID:01012345678|"
        "RECFILENAME:a b|UNIQUEID:77.1";
    // An empty list means that the packet must stay silent. A wrong event would then shift the
    // later texts and fail the comparison.
    const Case cases[] = {
        {EVT_LOGIN, Call(), {"I LOGINRESULT|STATUS:1|EXTEN:604|MSG:604"}},
        {EVT_LOGIN, Refused(), {"I LOGINRESULT|STATUS:0|MSG:A,B|CODE:-12"}},
        {EVT_LOGOUT, Call(), {"O LOGOUTRESULT|STATUS:1|EXTEN:604|MSG:604"}},
        {EVT_GETLINESTATE, recorded, {"S LINESTATERESULT|STATUS:1|EXTEN:604|MSG:604|RECSTATE:1"}},
        {EVT_GETRECORDINFO, Call(), {}},
        {EVT_GETRECORDINFO, recorded, {info, info}},
        {EVT_CHANNELRING,
         Call(),
         {"R RINGEVENT|ISDIAL:0|CHANNEL:604|RECHANNEL:|INEXTEN:604|AGENT:604|ATXFER:|CALLERID:01012345678|CALLNO:1|UNIQUEID:77.1"}},
        {EVT_CHANNELRING, Refused(), {}},
        {EVT_CHANNELRING, nowhere, {}},
        {EVT_CHANNELLIST,
         Call(),
         {"L CHANNELLIST|CHANNEL1:604|CHANNEL2:|CALLER1ID:01012345678|CALLER2ID:604|INEXTEN:604|CALLNO:1|UNIQUEID1:77.1|UNIQUEID2:|"
          "ISDIAL:0"}},
        {EVT_CHANNELOUT,
         Call(),
         {"X CHANNELOUT|CHANNEL:604|RECHANNEL:|CALLNO:1|UNIQUEID:77.1|SRCUNIQUEID:NONE|HCAUSE:16|ISDIAL:0|CALLERID:01012345678"}},
        {EVT_CHANNELOUT,
         dialled,
         {"X CHANNELOUT|CHANNEL:604|RECHANNEL:|CALLNO:1|UNIQUEID:77.1|SRCUNIQUEID:NONE|HCAUSE:17|ISDIAL:1|CALLERID:01012345678"}},
        {EVT_CHANNELMSG, Call(), {"M RECVSMS|FROM:01012345678|MESSAGE:a b|SMSTO:604"}},
    };
    // Two packets that must raise nothing come first: one whose opening three letters are spoilt,
    // and a login answer without a body. The control has to step over both and still find the
    // start of the next packet.
    std::string packets = "XYZ" + MakePacket(EVT_LOGIN, "not ours").substr(3) + MakePacket(EVT_LOGIN, "");
    std::vector<std::string> told;
    for (const Case& each : cases) {
        packets += Packet(each.type, each.body);
        told.insert(told.end(), each.told.begin(), each.told.end());
    }
    std::string login;
    ScriptedServer server([&](Connection& client) {
        login = client.Receive(92);
        // Single bytes force the control to put headers and bodies together from many small reads.
        client.SendByteByByte(packets);
        client.StaySilent();
    });
    Extension extension(server.Port());
    ASSERT_EQ(extension.LogIn(), 1);
    EXPECT_TRUE(extension.Hears(told.size()));
    EXPECT_EQ(extension.heard, told);
    // An octal escape takes three digits at most, so \0002101 is a zero byte and then "2101". The
    // length 20 is given because the zeros would otherwise end the string. The six digits from
    // offset 13, 000092, are the packet's length.
    EXPECT_EQ(login.substr(0, 20), std::string("WZR\0002101\000000\000000092\0", 20));
    EXPECT_STREQ(login.c_str() + 60, "127.0.0.1");
}

TEST_F(RecordingServerLink, RefusesWhatCantBeAsked) {
    Extension extension("1");
    // Three faults in one request make one event, with the messages joined by commas.
    EXPECT_EQ(extension.control.wzLoginServer("60", "", "1.2.3."), 0);
    EXPECT_EQ(extension.control.wzLoginServer("604", "", "1.2.3.4"), 0);
    EXPECT_EQ(extension.control.wzGetLineState("604"), 0);
    // Neither logged in nor given a proper line, yet only the line is complained of: that check
    // comes first.
    EXPECT_EQ(extension.control.wzGetRecordInfo("60"), 0);
    // A connection that fails is told by the 0 alone. Neither this nor the close below adds to the
    // four texts expected.
    EXPECT_EQ(extension.LogIn(), 0);  // nobody listens there
    EXPECT_EQ(extension.control.wzSocketClose(1), 1);
    EXPECT_TRUE(extension.Hears(4));
    EXPECT_THAT(extension.heard,
                ElementsAre("I LOGINRESULT|STATUS:0|MSG:사용자ID 오류,사용자PW 오류,녹취서버 IP 오류",
                            "I LOGINRESULT|STATUS:0|MSG:사용자PW 오류", "S LINESTATERESULT|STATUS:0|MSG:로그인 상태가 아닙니다.",
                            "F RECORDINFORESULT|STATUS:0|MSG:사용자ID 오류"));
}

TEST_F(RecordingServerLink, TellsItsEndOnceAndComesBack) {
    constexpr const char* closed = "O LOGOUTRESULT|STATUS:0|MSG:로그아웃-Socket Close,127.0.0.1|CODE:-1";
    int connection = 0;
    ScriptedServer server(
        [&](Connection& client) {
            client.Receive(92);
            std::string tooLong = MakePacket(EVT_LOGIN, "");
            // Overwrites the six-digit length, so the header claims 8193 bytes, one more than
            // 8192. The control must end the connection and not wait for the rest.
            tooLong.replace(13, 6, "008193");
            if (++connection == 1) return client.Send(tooLong);
            client.Send(Packet(EVT_LOGIN, Call()));
            client.StaySilent();
        },
        4);
    Extension extension(server.Port());
    ASSERT_EQ(extension.LogIn(), 1);
    EXPECT_TRUE(extension.Hears(1));
    ASSERT_EQ(extension.LogIn(), 1);
    EXPECT_TRUE(extension.Hears(2));
    // Closing with 1 raises the same event as an end that came from the connection, and raises it
    // once.
    EXPECT_EQ(extension.control.wzSocketClose(1), 1);
    EXPECT_TRUE(extension.Hears(3));
    EXPECT_THAT(extension.heard, ElementsAre(closed, "I LOGINRESULT|STATUS:1|EXTEN:604|MSG:604", closed));
    ASSERT_EQ(extension.LogIn(), 1);
    EXPECT_TRUE(extension.Hears(4));
    // Closing with 0 is silent: the fifth event has to be the answer to the next login, equal to
    // heard[1], and not another end.
    EXPECT_EQ(extension.control.wzSocketClose(0), 1);
    // The login is tried again until it succeeds, because it may be refused just after the close.
    EXPECT_TRUE(Until([&] { return extension.LogIn() == 1; }));
    EXPECT_TRUE(extension.Hears(5));
    EXPECT_EQ(extension.heard.back(), extension.heard[1]);
}

TEST_F(RecordingServerLink, LosesNothingWhenAnotherLineEnds) {
    const auto ring = [](Connection& client) {
        client.Receive(92);
        for (int i = 0; i < 50; ++i) client.Send(Packet(EVT_CHANNELRING, Call()));
        client.StaySilent();
    };
    ScriptedServer oneServer(ring), otherServer(ring);
    Extension one(oneServer.Port());
    {
        // Destroyed at the end of the block, perhaps with rings still on their way, while one goes
        // on receiving. What the two controls share must outlive the first to go.
        Extension other(otherServer.Port());
        ASSERT_EQ(one.LogIn() + other.LogIn(), 2);
        EXPECT_TRUE(other.Hears(1));
    }
    EXPECT_TRUE(one.Hears(50));
}

TEST_F(RecordingServerLink, KeepsPasswordsOutOfItsLogs) {
    ScriptedServer server([](Connection& client) {
        client.Receive(92);
        RecServerEventBody refused = Refused();
        // The server sends the password back in its error text, so it could reach the logs from
        // the answer as well as from the request.
        refused.errData = password;
        client.Send(Packet(EVT_LOGIN, refused));
        client.StaySilent();
    });
    Extension extension(server.Port());
    ASSERT_EQ(extension.LogIn(), 1);
    EXPECT_TRUE(extension.Hears(1));
    std::string logs;
    for (const auto& file : std::filesystem::directory_iterator(Folder().Path("logs")))
        logs += Folder().Read("logs/" + file.path().filename().string());
    // These two finds prove that the request and the answer were logged at all. Without them,
    // empty logs would pass the last check.
    EXPECT_NE(logs.find("UserId[604]"), std::string::npos);
    EXPECT_NE(logs.find("ErrData    ["), std::string::npos);
    EXPECT_EQ(logs.find(password), std::string::npos);
}
