#include "common/settings.h"
#include "controls/button/Clickpad.h"
#include "platform/system/profile.h"
#include "store/Ledgerbase.h"
#include "telephony/lines/CallReports.h"
#include "tests/support/BoxReader.h"
#include "tests/support/ScriptedServer.h"
#include "tests/support/UnreachableServer.h"
#include "tests/support/WireTap.h"
#include "tests/telephony/LoggedInLines.h"
#include "transactions/automessages.h"
#include "transactions/calls.h"
#include "transactions/TrRequest.h"
#include "uibase/messagebox/messages.h"

namespace {

using Phase = LineEvent::Phase;

struct Lines : testing::Test, LoggedInLines {
    // The last thing that happened at a line.
    Phase Now(const char* line) const {
        for (auto event = window.heard.rbegin(); event != window.heard.rend(); ++event) {
            if (event->userId == line) return event->phase;
        }
        return Phase::Over;
    }
    bool Become(Phase first, Phase second) {
        return Until([&] { return Now(one) == first && Now(two) == second; });
    }
    Entry CallOf(const char* line) {
        Company company(server.CompanyFile());
        for (const Entry& call : company["calls"].entries) {
            if (call.Text("user") == line && call.Text("ended").IsEmpty()) return call;
        }
        return {};
    }
};

void Dial(const char* line, const char* number) {
    ZlClick2Call(line, number, "", "", "", 1, 0, "");
}

// Presses the button of the message box that the call opens; what the box said.
CString AnswerTo(const std::function<void()>& ask) {
    CString text;
    const TimerId timer = SetTimer(nullptr, 0, 20, [&](HWND, TimerId) {
        CWnd* const box = CWnd::GetActiveWindow();
        if (!box || !text.IsEmpty()) return;
        constexpr int message = 1120, ok = 1022;
        text = box->GetDlgItemText(message);
        box->SendMessage(WM_BUTTON_CLICK, ok);
    });
    ask();
    Until([&] { return !text.IsEmpty(); });
    KillTimer(nullptr, timer);
    return text;
}

}  // namespace

TEST_F(Lines, CallEachOtherAndDoAllThatTheWindowsAskFor) {
    struct Step {
        const char* what;
        std::function<void()> act;
        Phase first, second;
    };
    const Step steps[] = {
        {"called by extension", [] { Dial(one, "602"); }, Phase::Dials, Phase::Rings},
        {"answered twice", [] { ZlAnswer(two), ZlAnswer(two); }, Phase::Talks, Phase::Talks},
        {"held", [] { ZlHold(two); }, Phase::Talks, Phase::Held},
        {"taken back", [] { ZlUnhold(two); }, Phase::Talks, Phase::Talks},
        {"over", [] { ZlHangUp(one); }, Phase::Over, Phase::Over},
        {"rung from outside",
         [&] {
             server.Push({"call", outside, one});
         },
         Phase::Rings, Phase::Over},
        {"picked up", [] { ZlPickup(two, "601"); }, Phase::Over, Phase::Talks},
        {"handed over", [] { ZlTransfer(two, "601"); }, Phase::Rings, Phase::Over},
        {"answered there", [] { ZlAnswer(one); }, Phase::Talks, Phase::Over},
        {"a colleague asked in", [] { ZlRedirectConference(one, "602"); }, Phase::Talks, Phase::Rings},
        {"who joins", [] { ZlAnswer(two); }, Phase::Talks, Phase::Talks},
        {"and stays", [] { ZlHangUp(one); }, Phase::Over, Phase::Talks},
        {"until the caller goes",
         [&] {
             server.Push({"hangup", outside, two});
         },
         Phase::Over, Phase::Over},
        {"forwarded", [] { ZlSetForward(one, "1", "0", two, "", "", ""); }, Phase::Over, Phase::Over},
        {"to the colleague",
         [&] {
             server.Push({"call", outside, one});
         },
         Phase::Over, Phase::Rings},
    };
    for (const Step& step : steps) {
        step.act();
        EXPECT_TRUE(Become(step.first, step.second)) << step.what;
        EXPECT_EQ(ZlIsCalling(one), step.first != Phase::Over) << step.what;
        EXPECT_EQ(ZlIsHeld(two), step.second == Phase::Held) << step.what;
    }
}

TEST_F(Lines, KnowTheirCallerWhoeverJoinsAndStays) {
    server.Push({"call", outside, one});
    EXPECT_TRUE(Become(Phase::Rings, Phase::Over));
    ZlAnswer(one);
    EXPECT_TRUE(Become(Phase::Talks, Phase::Over));
    ZlRedirectConference(one, "602");
    EXPECT_TRUE(Become(Phase::Talks, Phase::Rings));
    ZlAnswer(two);
    EXPECT_TRUE(Become(Phase::Talks, Phase::Talks));
    server.Push({"hangup", outside, one});
    ZlHangUp(two);
    EXPECT_TRUE(Become(Phase::Over, Phase::Over));
    for (const LineEvent& event : window.heard) EXPECT_TRUE(event.userId == two || event.number == outside);
}

TEST_F(Lines, TellTheServerWhatTheyKnowOfACall) {
    ZlClick2Call(one, outside, "", "", "00000000001", 1, 1, "00000000077");
    EXPECT_TRUE(Until([&] { return SameKey(CallOf(one).Text("reservation"), "77"); }));
    EXPECT_EQ(BareKey(CallOf(one).Text("customer")), "1");
    EXPECT_EQ(window.heard.back().customerKey, "00000000001");
    EXPECT_TRUE(window.heard.back().customerPopup);
    server.Push({"answer", outside, one});
    EXPECT_TRUE(Until([&] { return Now(one) == Phase::Talks; }));
    EXPECT_TRUE(SameKey(window.heard.back().callKey, CallOf(one).Text("key")));
}

TEST_F(Lines, TellItOfTheCallAlone) {
    const auto call = [](const char* number, const char* customer) { ZlClick2Call(one, number, "", "", customer, 1, 0, ""); };
    EXPECT_FALSE(AnswerTo([&] { call(one, "00000000002"); }).IsEmpty()) << "nobody calls himself";
    call(outside, "");
    EXPECT_TRUE(Until([&] { return Now(one) == Phase::Dials; }));
    EXPECT_EQ(window.heard.back().customerKey, "");
    call("0311234567", "00000000001");
    call("0311234568", "00000000002");
    EXPECT_TRUE(Until([&] { return window.heard.back().number == "0311234568"; }));
    for (const auto& [number, customer] : {std::pair{"0311234567", "00000000001"}, {"0311234568", "00000000002"}})
        EXPECT_EQ(std::ranges::find(window.heard, CString(number), &LineEvent::number)->customerKey, customer) << number;
}

TEST_F(Lines, DialANumberFromWhichACallHasComeInOnce) {
    server.Push({"call", outside, one});
    server.Push({"answer", outside, one});
    ASSERT_TRUE(Until([&] { return Now(one) == Phase::Talks; }));
    const BoxReader boxes;
    for (int pressed = 0; pressed < 2; ++pressed) Dial(one, outside);
    ASSERT_TRUE(Until([&] { return Now(one) == Phase::Dials; }));
    Dial(one, outside);
    Dial(one, "0311234567");
    ASSERT_TRUE(Until([&] { return window.heard.back().number == "0311234567"; }));
    std::set<CString> calls;
    for (const LineEvent& event : window.heard) calls.insert(event.callKey);
    EXPECT_EQ(calls.size(), 3u);
    EXPECT_TRUE(boxes.texts.empty()) << "the exchange had nothing to refuse";
}

TEST_F(Lines, EndAtOnceWhileTheExchangeDoesntAnswer) {
    const UnreachableServer exchange;
    CString settings;
    ESPATHGetMakeSystemFilePath(settings, "AppCfg.ini");
    WritePrivateProfileString("HOST", "EXCHANGE_PORT", exchange.Port(), settings);
    ZlLogin(one);
    const DWORD begun = GetTickCount();
    Until([&] { return GetTickCount() - begun > 200; });
    ZlLogout(one);
    EXPECT_LT(GetTickCount() - begun, DWORD{1200});
}

// Its answers take longer than a report waits, so the first one is repeated.
TEST_F(Lines, ReportACallOnceThoughTheServerIsSlow) {
    std::vector<CString> keys;
    std::atomic<bool> isDone = false;
    ScriptedServer slow([&](ScriptedServer::Connection& client) {
        std::vector<std::string> reports;
        while (keys.size() < 3) {
            std::string report = client.Receive(tr1000::length);
            if (report.size() < tr1000::length) return;
            keys.push_back(TrRow(report).Text(tr1000::callKey));
            reports.push_back(report.substr(0, trheader::size).replace(0, trheader::length.width, "0130"));
            if (keys.size() == 2) client.Send(reports.front());
        }
        isDone = true;
        client.StaySilent();
    });
    ASSERT_TRUE(MTServerConnect("slow", window.m_hWnd, "127.0.0.1", slow.Port()));
    CallReports reports("slow");
    for (const char* key : {"1", "2"}) {
        TrRequest report(1000, tr1000::length, reports.Window());
        report.Text(tr1000::callKey, key);
        reports.Add(report);
    }
    EXPECT_TRUE(Until([&] { return isDone.load(); }));
    EXPECT_EQ(keys, (std::vector<CString>{"1", "1", "2"}));
}

// The login asks the same for each line, and a slow server may answer for the first one while the second one waits.
TEST_F(Lines, TakeNoAnswerForThatOfAnother) {
    QuietQuestion question(100);
    const auto ask = [&](const char* userId, const QuietQuestion::Listener& hears) {
        TrRequest request(1000, tr1000::length, question.m_hWnd);
        request.Number(trheader::tag, 1);
        question.Ask(request, userId, hears);
    };
    std::atomic<bool> isAsked = false;
    const auto answer = [](ScriptedServer::Connection& client) {
        client.Send(client.Receive(tr1000::length).substr(0, trheader::size).replace(0, trheader::length.width, "0130"));
    };
    ScriptedServer slow([&](ScriptedServer::Connection& client) {
        while (!isAsked) usleep(1000);
        answer(client);
        client.StaySilent();
    });
    ScriptedServer silent([](ScriptedServer::Connection& client) { client.StaySilent(); });
    ASSERT_TRUE(MTServerConnect("slow", window.m_hWnd, "127.0.0.1", slow.Port()));
    ASSERT_TRUE(MTServerConnect("silent", window.m_hWnd, "127.0.0.1", silent.Port()));
    bool isUnanswered = false, isAnswered = false;
    ask("slow", [&](const TrReply* reply) { isUnanswered = !reply; });
    ASSERT_TRUE(Until([&] { return isUnanswered; }));
    isUnanswered = false;
    ask("silent", [&](const TrReply* reply) { reply ? isAnswered = true : isUnanswered = true; });
    isAsked = true;
    EXPECT_TRUE(Until([&] { return isAnswered || isUnanswered; }));
    EXPECT_FALSE(isAnswered);
}

TEST_F(Lines, ComeBackAfterTheExchangeWasAway) {
    Dial(one, outside);
    EXPECT_TRUE(Until([&] { return ZlIsCalling(one); }));
    server.Restart();
    EXPECT_TRUE(Until([&] { return !ZlIsCalling(one) && Now(one) == Phase::Over; }));
    EXPECT_TRUE(Until([&] { return ZlIsConnected(one) && ZlIsConnected(two); }));
}

TEST_F(Lines, TellWhyTheyCantHelp) {
    EXPECT_GE(AnswerTo([] { ZlHangUp(one); }).Find("통화 중이 아닙니다"), 0);
    AddUser("0215881003", LineProduct::Dcs);
    const std::pair<const char*, std::function<void(const char*)>> services[] = {
        {"전화걸기", [](const char* line) { Dial(line, "601"); }},
        {"전화끊기", ZlHangUp},
        {"통화보류", ZlHold},
        {"착신전환", [](const char* line) { ZlSetForward(line, "0", "", "", "", "", ""); }},
        {"3자통화", [](const char* line) { ZlRedirectConference(line, "601"); }},
        {"이용 시", ZlAnswer},
    };
    for (const auto& [name, ask] : services) EXPECT_GE(AnswerTo([&] { ask("0215881003"); }).Find(name), 0) << name;
}

TEST_F(Lines, TellTheMainWindowOfAWrongPassword) {
    AddUser("0215881003", LineProduct::Centrex, "wrong");
    EXPECT_TRUE(Until([&] { return window.isLocked; }));
    EXPECT_FALSE(ZlIsConnected("0215881003"));
}

TEST_F(Lines, LoadTheMessageAfterACall) {
    const auto state = [] {
        _ESAutoLetterInfo info;
        GetAutoLetterInfo(one, info);
        return info.state.Text() + info.text.Text();
    };
    EXPECT_TRUE(Until([&] { return state() == "0"; }));
    TrRequest save(3029, tr3029::length, nullptr);
    save.Text(tr3029::mode, "2").Text(tr3029::userKey, "00000000011").Text(tr3029::sender, one).Text(tr3029::text, "thanks");
    save.Send(one);
    ZlLogin(one);
    EXPECT_TRUE(Until([&] { return state() == "1thanks"; }));
    EXPECT_EQ(GetAutoMsgLastSendNo(one), one);
}

TEST_F(Lines, KeepTheMessageAfterACallThoughTheServerRefusesItsSender) {
    _ESUserInfo user = UserWithId(one);
    user.senderNumber = one;
    AddSubUserInfo(user);
    TrRequest save(3029, tr3029::length, nullptr);
    save.Text(tr3029::mode, "2").Text(tr3029::userKey, "00000000011").Text(tr3029::ownerNumber, one).Text(tr3029::text, "thanks");
    QuietQuestion question;
    const auto answered = [&](const TrRequest& request) {
        bool isAnswered = false;
        question.Ask(request, one, [&](const TrReply*) { isAnswered = true; });
        return Until([&] { return isAnswered; });
    };
    ASSERT_TRUE(answered(save)) << "and so what the login has asked";
    SetUserInfoDat(one, "AUTOMSGLASTSENDNO", one);
    WireTap tap(server, [](const std::string& request) {
        const TrRow asked(request);
        const bool saves = asked.Number(trheader::code) == 3029 && asked.Text(tr3029::mode) == "2";
        return saves ? std::optional(WireTap::Refused(request)) : std::nullopt;
    });
    ASSERT_TRUE(ConnectAndLogIn(one, tap.Port(), window.m_hWnd));
    ZlLogin(one);
    EXPECT_TRUE(Until([&] { return tap.Requests("3029").size() == 2; }));
    EXPECT_TRUE(answered(TrRequest(1000, tr1000::length, nullptr)));
    _ESAutoLetterInfo kept;
    GetAutoLetterInfo(one, kept);
    EXPECT_EQ(kept.state.Text() + kept.text.Text(), "1thanks");
}
