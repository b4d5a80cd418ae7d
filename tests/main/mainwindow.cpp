#include "common/CommandRecord.h"
#include "common/settings.h"
#include "commondlg/Formbench.h"
#include "main/presence/Presence.h"
#include "platform/system/profile.h"
#include "store/Ledgerbase.h"
#include "telephony/Lineport.h"
#include "tests/main/NotificationArea.h"
#include "tests/main/OpenMainWindow.h"
#include "tests/support/BoxReader.h"
#include "tests/support/logins.h"
#include "tests/support/RealInput.h"
#include "tests/support/ScriptedServer.h"
#include "transactions/customers.h"
#include "transactions/events.h"
#include "transactions/TrRecord.h"
#include "uibase/dialog/opendialogs.h"
#include "uibase/requests/UserOptions.h"

#include <csignal>
#include <future>

namespace {

constexpr int nameColumn = 2, numberColumn = 3, noteColumn = 4;

TEST_F(MainWindow, FollowsAPushedCallAndNamesItsCaller) {
    server.Push({"call", "01012345678", "0215881001"});
    EXPECT_TRUE(Until([&] { return Cell(0, nameColumn) == "최민준"; }));
    EXPECT_STREQ(Cell(0, numberColumn), "010-1234-5678");
    EXPECT_STREQ(Cell(0, noteColumn), "전화가 왔습니다");

    server.Push({"call", "0311234567", "0215881001"});
    server.Push({"hangup", "0311234567", "0215881001"});
    server.Push({"answer", "01012345678", "0215881001"});
    EXPECT_TRUE(Until([&] { return Cell(1, noteColumn) == "통화 중"; }));
    EXPECT_STREQ(Cell(0, noteColumn), "부재");

    // The line that is logged in with the user's own.
    server.Push({"message", "01023456789", "hello", "0215881002"});
    EXPECT_TRUE(Until([&] { return Cell(0, noteColumn) == "hello"; }));
}

TEST_F(MainWindow, ShowsACallOnceThoughItsEventsComeTwice) {
    const int before = GridworkGetRowCount(CallList());
    for (const char* phase : {"R", "R", "O", "O", "R"}) {
        TrRecord event(trevent::call, tr0901::length);
        event.Text(tr0901::phase, phase).Text(tr0901::callKey, "4711").Text(tr0901::userId, "0215881001");
        event.Text(tr0901::date, "99991231").Text(tr0901::time, "235959");
        window->Calls().TellCall(TrReply(event.Record()));
    }
    EXPECT_EQ(GridworkGetRowCount(CallList()), before + 1);
    EXPECT_STREQ(Cell(0, noteColumn), "부재");
}

TrRecord OwnCall(const char* phase, const char* state = "") {
    TrRecord event(CString(phase) == "R" ? trevent::call : trevent::otherCall, tr0901::length);
    event.Text(trheader::userId, "0215881001").Text(tr0901::userId, "0215881001").Text(tr0901::companyId, "0000000100");
    event.Text(tr0901::phase, phase).Text(tr0901::callKey, "4712").Text(tr0901::otherNumber, "0311234567");
    event.Text(tr0901::date, "99991231").Text(tr0901::time, "235959").Text(tr0901::state, state);
    return event;
}

TEST_F(MainWindow, AsksOnceForTheResultOfACallThatTheServerTellsAgain) {
    ASSERT_TRUE(Until([&] { return !GetResultQuestion("0215881001").IsEmpty(); }));
    TrRecord over = OwnCall("O");
    over.Text(tr0901::beginTime, "99991231235959");
    for (int times = 0; times < 3; ++times) Tell(over);
    const auto isQuestion = [](HWND open) { return CWnd::FromHandle(open)->GetWindowText() == "상담유형 등록"; };
    EXPECT_EQ(std::ranges::count_if(GetOpenWindows(), isQuestion), 1);
}

TEST_F(MainWindow, LeavesACallAloneOfWhichOnlyTheLampsHear) {
    Tell(OwnCall("R"));
    Tell(OwnCall("L"));
    Tell(OwnCall("H"));
    EXPECT_STREQ(Cell(0, noteColumn), "통화 중");
}

TEST_F(MainWindow, HandsCallsOnToTheWebLinkAsTheServerTellsThem) {
    std::promise<std::string> told;
    const ScriptedServer page([&](ScriptedServer::Connection& client) {
        std::string request;
        while (request.find("&ringtime=") == std::string::npos) {
            const std::string next = client.Receive(1);
            if (next.empty()) break;
            request += next;
        }
        told.set_value(request);
    });
    WritePrivateProfileString("RECORDINGS", "DEALER", "1234", SettingsFile("AppCfg.ini"));
    SetSalesResp("0215881001", "1234");
    _ESWebLinkInfo link;
    link.state = Usage::InUse;
    link.method = LinkMethod::Post;
    link.platform = LinkPlatform::DataOnly;
    link.url = CString("http://127.0.0.1:") + page.Port();
    SetWebLinkInfo("0215881001", link);
    TrRecord held = OwnCall("H", "12");
    held.Text(tr0901::dialled, "Y");
    Tell(held);
    std::future<std::string> request = told.get_future();
    ASSERT_TRUE(Until([&] { return request.wait_for(std::chrono::seconds(0)) == std::future_status::ready; }));
    EXPECT_NE(request.get().find("callstat=12&isdial=Y&"), std::string::npos);
    SetSalesResp("0215881001", "");
}

TEST_F(MainWindow, OpensAPopUpForACallThatComesInWhateverWasToldOfItBefore) {
    TrRecord dialled = OwnCall("R");
    dialled.Number(trheader::code, trevent::otherCall);
    Tell(dialled);
    EXPECT_FALSE(FindWindow(nullptr, "전화가 왔습니다"));
    Tell(OwnCall("R"));
    EXPECT_TRUE(FindWindow(nullptr, "전화가 왔습니다"));
}

TEST_F(MainWindow, ForgetsACallThatSomebodyElseTook) {
    const int before = GridworkGetRowCount(CallList());
    Tell(OwnCall("R"));
    EXPECT_EQ(GridworkGetRowCount(CallList()), before + 1);
    Tell(OwnCall("O", "33"));
    EXPECT_EQ(GridworkGetRowCount(CallList()), before);
}

TEST_F(MainWindow, GoesBackToTheMainLineWhenTheChosenOneIsLost) {
    SetCurrentID("0215881002", 10);
    server.Push({"login-elsewhere", "0215881002"});
    EXPECT_TRUE(Until([&] { return GetCurrentID() == "0215881001"; }));
    EXPECT_FALSE(IsMultiLogin());
    EXPECT_TRUE(session.IsConnected());
}

TEST_F(MainWindow, TellsAServerThatHasForgottenItThatTheUserIsAway) {
    constexpr int meal = 3;
    std::vector<CString> told;
    struct Colleague : CWnd {
        explicit Colleague(std::vector<CString>& heard) : told(heard) { CreateEx(0, "", "", WS_POPUP, CRect(), nullptr); }
        LRESULT WindowProc(UINT message, WPARAM wParam, LPARAM lParam) override {
            const auto* record = reinterpret_cast<const char*>(lParam);
            if (message == WM_SERVER_REPLY && wParam == trevent::otherLineChanged)
                told.push_back(TrReply(record).Text(tr0901::userId) + " " + TrReply(record).Text(tr0901::status));
            return CWnd::WindowProc(message, wParam, lParam);
        }
        std::vector<CString>& told;
    } colleague(told);
    ReportPresence(meal);
    server.Restart();
    EXPECT_TRUE(Until([&] { return ConnectAndLogIn("0215881003", server.Port(), colleague.m_hWnd); }));
    EXPECT_TRUE(Until([&] { return std::ranges::find(told, CString("0215881001 10300")) != told.end(); }));
    SetBlfEmptyState(0);
}

TEST_F(MainWindow, StaysBelowWhatIsInUseWhenItIsLoggedInAnew) {
    window->ShowLampPanel(true);
    CWnd inUse;
    inUse.Create("", "", WS_POPUP | WS_VISIBLE, CRect(0, 0, 50, 50), nullptr, 0);
    window->OnStoreLoaded();
    const CWnd* top = window->GetWindow(GW_HWNDFIRST);
    while (!top->IsWindowVisible()) top = top->GetWindow(GW_HWNDNEXT);
    EXPECT_EQ(top, &inUse);
}

TEST_F(MainWindow, IsAlwaysOnTopOnlyOfOtherPrograms) {
    const auto isOnTop = [&] { return (window->GetExStyle() & WS_EX_TOPMOST) != 0; };
    SetAlwaysOnTop(GetMainID(), 1);
    FollowOnTopOption();
    EXPECT_TRUE(isOnTop());
    ShowAddUser(nullptr, "0215881001", "", "0311234567");
    EXPECT_FALSE(isOnTop());
    CloseOpenDialogs();
    EXPECT_TRUE(isOnTop());

    CWnd lamps;
    lamps.Create("", "", WS_POPUP | WS_VISIBLE, CRect(0, 0, 50, 50), nullptr, 0);
    static const DialogForm form("", 100, 50, {});
    CESBaseDlgEx options(form, &lamps);
    SetTimer(nullptr, 0, 1, [&](HWND, TimerId timer) {
        KillTimer(nullptr, timer);
        EXPECT_FALSE(isOnTop());
        options.CloseDialog();
    });
    options.DoModal();
    EXPECT_TRUE(isOnTop());
    SetAlwaysOnTop(GetMainID(), 0);
}

TEST_F(MainWindow, OpensTheCallersCardAndAsksForTheResultOfATalkAlone) {
    ASSERT_TRUE(Until([&] { return !GetResultQuestion("0215881001").IsEmpty(); }));
    const auto isOpen = [](const char* title) { return FindWindow(nullptr, title) != nullptr; };
    server.Push({"line", "0215881003", "call", "601"});
    EXPECT_TRUE(Until([&] { return Cell(0, noteColumn) == "전화가 왔습니다"; }));
    EXPECT_STREQ(Cell(0, nameColumn), "박소리");
    EXPECT_FALSE(isOpen("고객정보 및 전화목록")) << "a colleague";
    server.Push({"line", "0215881003", "hangup"});

    server.Push({"call", "01012345678", "0215881001"});
    EXPECT_TRUE(Until([&] { return isOpen("고객정보 및 전화목록"); }));
    EXPECT_TRUE(Until([&] { return CWnd::GetActiveWindow() == window; })) << "who types is not disturbed";
    server.Push({"hangup", "01012345678", "0215881001"});
    EXPECT_TRUE(Until([&] { return Cell(0, noteColumn) == "부재"; }));
    EXPECT_FALSE(isOpen("상담유형 등록"));

    server.Push({"call", "01012345678", "0215881001"});
    server.Push({"answer", "01012345678", "0215881001"});
    server.Push({"hangup", "01012345678", "0215881001"});
    EXPECT_TRUE(Until([&] { return isOpen("상담유형 등록"); }));
}

TEST_F(MainWindow, OpensTheCardBelowWhatElseACallOpens) {
    ASSERT_TRUE(Until([] { return ZlIsConnected("0215881001"); }));
    _ESAutoLetterInfo settled;
    settled.state = AutoMessages::InUse;
    settled.direction = ChosenCalls::All;
    settled.moment = CallMoment::Rings;
    settled.weekdays = "1111111";
    settled.from = "0000";
    settled.to = "2359";
    settled.dailyLimit = "20";
    settled.confirm = Confirmation::Needed;
    settled.text = "전화 주셔서 감사합니다.";
    SetAutoLetterInfo("0215881001", settled);
    server.Push({"call", "01012345678", "0215881001"});
    ASSERT_TRUE(Until([] { return FindWindow(nullptr, "고객정보 및 전화목록") && FindWindow(nullptr, "문자 자동 발송"); }));
    const CWnd* below = CWnd::FromHandle(FindWindow(nullptr, "문자 자동 발송"));
    while (below && below->GetWindowText() != "고객정보 및 전화목록") below = below->GetWindow(GW_HWNDNEXT);
    EXPECT_TRUE(below);
    SetAutoLetterInfo("0215881001", {});
}

TEST_F(MainWindow, OpensTheWebLinkClearOfTheCallThatRings) {
    ASSERT_TRUE(Until([] { return ZlIsConnected("0215881001"); }));
    _ESWebLinkInfo link;
    link.state = Usage::InUse;
    link.method = LinkMethod::Get;
    link.platform = LinkPlatform::KeptWindow;
    link.position = LinkPosition::BottomRight;
    link.width = link.height = "400";
    link.url = "http://127.0.0.1:1/";
    SetWebLinkInfo("0215881001", link);
    server.Push({"call", "0311234567", "0215881001"});
    const auto placeOf = [](HWND shown) { return CRect(CWnd::FromHandle(shown)->GetWindowRect()); };
    ASSERT_TRUE(Until([] { return FindWindow(nullptr, "전화가 왔습니다") != nullptr; }));
    const CRect page = placeOf(GetOpenWindows().back());  // its title is the page's
    ASSERT_EQ(page.Size(), CSize(400, 400));
    EXPECT_TRUE((placeOf(FindWindow(nullptr, "전화가 왔습니다")) & page).IsRectEmpty());
    SetWebLinkInfo("0215881001", {});
}

TEST_F(MainWindow, AsksForAResultBesideTheNextCallsThatRing) {
    ASSERT_TRUE(Until([&] { return !GetResultQuestion("0215881001").IsEmpty(); }));
    std::vector<CRect> next, question;
    const auto count = [&](const char* title, std::vector<CRect>& places) {
        places.clear();
        for (const CWnd* each = window->GetWindow(GW_HWNDFIRST); each; each = each->GetWindow(GW_HWNDNEXT))
            if (each->IsWindowVisible() && each->GetWindowText() == title) places.push_back(each->GetWindowRect());
        return places.size();
    };
    server.Push({"call", "01012345678", "0215881001"});
    server.Push({"answer", "01012345678", "0215881001"});
    for (const char* number : {"01023456789", "01034567890"}) server.Push({"call", number, "0215881001"});
    ASSERT_TRUE(Until([&] { return count("전화가 왔습니다", next) == 2; }));
    server.Push({"hangup", "01012345678", "0215881001"});
    ASSERT_TRUE(Until([&] { return count("상담유형 등록", question) == 1; }));
    ASSERT_EQ(count("전화가 왔습니다", next), 2u);
    for (const CRect& each : next) EXPECT_TRUE((question.front() & each).IsRectEmpty());

    for (const char* number : {"01045678901", "01056789012"}) server.Push({"call", number, "0215881002"});
    ASSERT_TRUE(Until([&] { return count("전화가 왔습니다", next) == 4; }));
    for (const CRect& each : next) EXPECT_TRUE((question.front() & each).IsRectEmpty()) << "those that ring later";
}

TEST_F(MainWindow, LeavesTheWindowInFrontFromWhichTheUserCallsAndCallsOnce) {
    ASSERT_TRUE(Until([] { return ZlIsConnected("0215881001"); }));
    const int before = GridworkGetRowCount(CallList());
    CWnd caller;
    caller.CreateEx(0, "", "", WS_POPUP | WS_VISIBLE, window->GetWindowRect(), nullptr);
    caller.SetForegroundWindow();
    const auto isInFront = [&] { return WindowFromPoint(CRect(caller.GetWindowRect()).CenterPoint()) == &caller; };
    ASSERT_TRUE(Until(isInFront));
    for (int pressed = 0; pressed < 2; ++pressed) ZlClick2Call("0215881001", "01012345678", "", "", "", 0, 0, "");
    EXPECT_TRUE(Until([] { return FindWindow(nullptr, "고객정보 및 전화목록") != nullptr; }));
    server.Push({"answer", "01012345678", "0215881001"});
    EXPECT_TRUE(Until([&] { return Cell(0, noteColumn) == "통화 중"; }));
    EXPECT_TRUE(isInFront());
    EXPECT_EQ(GridworkGetRowCount(CallList()), before + 1);
}

TEST_F(MainWindow, OpensNothingForCallsThatCameAndWentWhileTheMachineSlept) {
    ASSERT_TRUE(Until([&] { return !GetResultQuestion("0215881001").IsEmpty(); }));
    const auto call = [](const char* key, const char* phase) {
        TrRecord event = OwnCall(phase);
        event.Text(tr0901::callKey, key).Text(tr0901::otherNumber, CString("031123456") + key);
        return event.Text(tr0901::date, "20260101").Text(tr0901::time, "090000"), event;
    };
    for (const char* phase : {"R", "L", "O"}) Tell(call("1", phase));
    for (const char* phase : {"R", "L"}) Tell(call("2", phase));
    EXPECT_TRUE(Until([] { return FindWindow(nullptr, "고객정보 및 전화목록") != nullptr; })) << "of whom the user talks with";
    const auto count = [](const char* title) {
        return std::ranges::count_if(GetOpenWindows(), [=](HWND open) { return CWnd::FromHandle(open)->GetWindowText() == title; });
    };
    EXPECT_EQ(count("고객정보 및 전화목록"), 1);
    EXPECT_EQ(count("상담유형 등록"), 0);
    EXPECT_TRUE(ListNotes("통화함"));

    Tell(call("3", "R"));
    window->Server().SendMessage(WM_SERVER_CLOSED, 0, 0);
    Tell(call("2", "O"));
    EXPECT_EQ(count("상담유형 등록"), 1) << "it began before";
    EXPECT_EQ(count("고객정보 및 전화목록"), 1) << "nobody knows whether the third one goes on";
}

TEST_F(MainWindow, NamesACallerOfWhomItHearsAfterTheNextLogin) {
    server.Push({"call", "01099998888", "0215881001"});
    server.Push({"hangup", "01099998888", "0215881001"});
    ASSERT_TRUE(Until([&] { return Cell(0, noteColumn) == "부재"; }));
    EXPECT_STREQ(Cell(0, nameColumn), "");
    TrRequest customer(2012, tr2012::length, nullptr);  // a colleague's
    customer.Text(tr2012::mode, "2").Text(tr2012::companyId, GetCompanyID());
    customer.Text(tr2012::name, "한지우").Text(tr2012::mobile, "01099998888");
    customer.Send();
    window->OnStoreLoaded();
    EXPECT_TRUE(Until([&] { return Cell(0, nameColumn) == "한지우"; }));
}

struct WithRelatives : MainWindow {
    WithRelatives()
        : MainWindow([](OperatorServer& server) {
              server.Change([](Company& company) {
                  Entry relative = *company["customers"].Find("key", "00000000001");
                  relative.Set("key", "00000000077");
                  relative.Set("name", "최서윤");
                  company["customers"].entries.push_back(relative);
              });
          }) {}
};

TEST_F(WithRelatives, NamesWhomTheUserHasCalledOfTwoCustomersWithOneNumber) {
    ASSERT_TRUE(Until([] { return ZlIsConnected("0215881001"); }));
    ZlClick2Call("0215881001", "01012345678", "", "", "00000000077", 1, 0, "");
    EXPECT_TRUE(Until([&] { return Cell(0, nameColumn) == "최서윤"; }));
    constexpr int name = 4105;
    const CWnd* const card = CWnd::FromHandle(FindWindow(nullptr, "고객정보 및 전화목록"));
    ASSERT_TRUE(card);
    EXPECT_TRUE(Until([&] { return FieldContent(*card, name) == "최서윤"; }));
    ZlHangUp("0215881001");
    // Whoever is called outside answers after a while.
    EXPECT_TRUE(Until([&] { return Cell(0, noteColumn) == "발신부재" || Cell(0, noteColumn) == "통화함"; }));
    EXPECT_STREQ(Cell(0, nameColumn), "최서윤");
}

TEST_F(MainWindow, KeepsThePlaceOfWhoReadsOlderCalls) {
    CWnd* const calls = CallList();
    const int before = GridworkGetRowCount(calls);
    for (const char* number : {"0201", "0202", "0203", "0204", "0205", "0206", "0207", "0208", "0209", "0210"}) {
        server.Push({"call", number, "0215881001"});
        server.Push({"call", number, "0215881002"});
    }
    ASSERT_TRUE(Until([&] { return GridworkGetRowCount(calls) == before + 20; }));
    GridworkSetBodyTopRow(calls, 4);
    GridworkSetBodyFocusRow(calls, 6);
    server.Push({"call", "0211", "0215881001"});
    EXPECT_TRUE(Until([&] { return GridworkGetBodyTopRow(calls) == 5; }));
    EXPECT_EQ(GridworkGetBodyFocusRow(calls), 7);
}

TEST_F(MainWindow, KnowsTheUsersOptions) {
    EXPECT_EQ(GetLetterDelayTime("0215881001"), 10);
    EXPECT_EQ(GetLetterDelayTime("0215881002"), 10);
    EXPECT_TRUE(Until([] { return GetBaseMsgTemplate("0215881001", 1) == "짧은 제목"; }));
    for (const char* line : {"0215881001", "0215881002"})
        EXPECT_TRUE(Until([&] { return !GetResultQuestion(line).IsEmpty(); })) << line;
    const auto sendsOnWeekdays = [] {
        _ESBLFAutoLetterInfo handBack;
        GetBLFAutoLetterInfo("0215881001", handBack);
        return handBack.weekdays == "1111111";
    };
    EXPECT_TRUE(Until(sendsOnWeekdays)) << "who has settled nothing begins with the usual";
}

struct WithSecondLinesFolder : MainWindow {
    WithSecondLinesFolder()
        : MainWindow([](OperatorServer& server) {
              server.Change(
                  [](Company& company) { company["recording"].FindOrAdd("user", "00000000012").Set("folder", "/calls"); });
          }) {}
};

TEST_F(WithSecondLinesFolder, KnowsWhereThatLineKeepsItsRecordings) {
    EXPECT_EQ(GetRecordPath("0215881002"), "/calls");
    SetRecordPath("0215881002", "");
}

TEST_F(MainWindow, ComesBackAfterALostConnection) {
    server.Restart();
    EXPECT_TRUE(Until([&] { return StatusSays("다시 연결하고"); }));
    EXPECT_TRUE(Until([&] { return StatusSays("연결되었습니다"); }));
    EXPECT_TRUE(Until([&] { return server.Push({"call", "01012345678"}) == 2; }));
    EXPECT_TRUE(Until([&] { return Cell(0, numberColumn) == "010-1234-5678"; }));
}

TEST_F(MainWindow, ComesBackThoughItsLoginIsForgotten) {
    std::atomic<HWND> asker = nullptr;
    const auto forget = [&](ScriptedServer::Connection& client) {
        const std::string login = client.ReceiveRecord();  // none of who only looks whether somebody is there
        if (!login.empty()) asker = reinterpret_cast<HWND>(TrRow(login).LongNumber(trheader::replyTo));
        client.StaySilent();
    };
    ScriptedServer forgetful(forget, 2);
    installation.UseServer(forgetful.Port());
    server.Restart();
    ASSERT_TRUE(Until([&] { return asker != nullptr; }));
    installation.UseServer(server.Port());
    PostMessage(asker, WM_TIMER, 1, 0);  // its time is over
    EXPECT_TRUE(Until([&] { return server.Push({"call", "01012345678"}) == 2; }));
}

TEST_F(MainWindow, BeginsAnewWithANewPassword) {
    BoxReader boxes;
    window->Server().TellNewPassword("5678");
    EXPECT_TRUE(Until([&] { return !IsWindow(handle); }));
    EXPECT_EQ(boxes.texts.front(), "비밀번호를 변경했습니다.\n프로그램을 다시 시작합니다.");
    EXPECT_TRUE(session.HasPassword("5678"));
    Company company(server.CompanyFile());
    EXPECT_EQ(company["users"].Find("id", "0215881001")->Text("password"), "5678");
}

TEST_F(MainWindow, LeavesTheUserToWhoeverLoggedInLater) {
    server.Push({"login-elsewhere", "0215881001"});
    EXPECT_TRUE(Until([&] { return StatusSays("다른 곳에서 로그인"); }));
    server.Restart();
    const DWORD start = GetTickCount();
    Until([&] { return GetTickCount() - start > 1500; });
    EXPECT_FALSE(session.IsLoggedIn());
}

TEST_F(MainWindow, TakesTheLampPanelAlongWhenItIsClosed) {
    const NotificationArea area;
    window->ShowLampPanel(true);
    const CWnd* panel = CWnd::FromHandle(FindWindow(nullptr, "미르담"));
    ASSERT_TRUE(panel && panel->IsWindowVisible());
    for (const bool goesAlong : {false, true}) {
        SetClickToClose(goesAlong);
        window->ShowWindow(SW_SHOW);
        window->CloseDialog();
        EXPECT_FALSE(window->IsWindowVisible());
        EXPECT_EQ(panel->IsWindowVisible(), !goesAlong);
    }
    SetClickToClose(0);
}

class LampPanelsDialog : public MainWindow, public testing::WithParamInterface<int> {};

TEST_P(LampPanelsDialog, MayStandOpenWhenTheProgramEnds) {
    window->ShowLampPanel(true);
    CWnd* const panel = CWnd::FromHandle(FindWindow(nullptr, "미르담"));
    const LPARAM button = MAKELPARAM(panel->GetClientRect().right - GetParam(), 15);
    panel->SendMessage(WM_LBUTTONDOWN, 0, button);
    SetTimer(nullptr, 0, 1, [&](HWND, TimerId timer) {
        KillTimer(nullptr, timer);
        EXPECT_FALSE(panel->IsWindowEnabled()) << "by its dialog";
        window->DestroyWindow();
    });
    panel->SendMessage(WM_LBUTTONUP, 0, button);
    EXPECT_TRUE(Until([&] { return !IsWindow(handle); }));
}

INSTANTIATE_TEST_SUITE_P(OfLinesAndOfSettings, LampPanelsDialog, testing::Values(75, 55));  // pixels from the right

TEST_F(MainWindow, EndsOnlyWhenTheUserConfirms) {
    RealInput input;
    // The question is open while its answer is typed.
    const auto answer = [&](std::initializer_list<const char*> keys) {
        EXPECT_TRUE(Until([&] { return CWnd::GetForegroundWindow() == window; }));
        const unsigned long asking = input.WindowWithKeyboard();
        bool answered = false;
        const TimerId timer = SetTimer(nullptr, 0, 50, [&](HWND, TimerId) {
            const unsigned long question = input.WindowWithKeyboard();
            if (answered || !question || question == asking) return;
            answered = true;
            for (const char* key : keys) input.Type(key);
        });
        window->AskToEnd();
        Until([&] { return answered; });
        KillTimer(nullptr, timer);
    };
    answer({"Tab", "Return"});
    EXPECT_TRUE(window->IsWindowVisible());
    answer({"Return"});
    EXPECT_TRUE(Until([&] { return !IsWindow(handle); }));
}

TEST_F(MainWindow, EndsForAnUpdateAfterItsSavesUnlessNobodyWaitsForThat) {
    const UINT message = RegisterWindowMessage(startRecoveryMessage);
    const auto updater = reinterpret_cast<WPARAM>(handle);
    for (const bool isWaiting : {false, true}) {
        std::shared_ptr<void> save = HoldProgram();
        window->SendMessage(message, updater);
        if (!isWaiting) window->SendMessage(message);
        DeliverAll();
        EXPECT_TRUE(IsWindow(handle));
        save = nullptr;
        DeliverAll();
        EXPECT_EQ(IsWindow(handle), !isWaiting);
    }
}

const DialogForm& LetterForm() {
    static const DialogForm form("", 100, 50, {});
    return form;
}

// Its user goes on with it until it is saved.
class Letter : public CESBaseDlgEx {
public:
    Letter() : CESBaseDlgEx(LetterForm()) {}
    bool MayClose() override { return ++asked, isSaved; }
    bool HasUnsaved() const override { return !isSaved; }
    int asked = 0;
    bool isSaved = false;
};

TEST_F(MainWindow, RestartsAsSoonAsWhatTheUserGoesOnWithIsSaved) {
    auto* letter = OpenDialog<Letter>();
    window->SendMessage(WM_MAIN_RESTART_REQUEST);
    const DWORD since = GetTickCount();
    Until([&] { return GetTickCount() - since > 1500; });
    EXPECT_EQ(letter->asked, 1);
    letter->isSaved = true;  // and stays open
    EXPECT_TRUE(Until([&] { return !IsWindow(handle); }));
}

TEST_F(MainWindow, StaysWhenTheStarterHasGoneWhileTheUserWasAsked) {
    struct Question : Letter {
        bool MayClose() override { return starter.DestroyWindow(), Letter::MayClose(); }
        bool HasUnsaved() const override { return false; }
        CWnd starter;
    };
    for (const bool mayClose : {false, true}) {
        auto* question = OpenDialog<Question>();
        question->isSaved = mayClose;
        question->starter.CreateEx(0, "", "", WS_POPUP, CRect(), nullptr);
        window->SendMessage(RegisterWindowMessage(startRecoveryMessage), reinterpret_cast<WPARAM>(question->starter.m_hWnd));
        ASSERT_TRUE(IsWindow(handle));
        EXPECT_EQ(question->asked, 1);
        question->DestroyWindow();
        const DWORD since = GetTickCount();
        Until([&] { return GetTickCount() - since > 1500; });
        ASSERT_TRUE(IsWindow(handle));
    }
}

TEST_F(MainWindow, LeavesTheKeyboardInAQuestionThatStandsOpenWhenItShallRestart) {
    struct Draft : CESBaseDlgEx {
        Draft() : CESBaseDlgEx(LetterForm()) {}
        bool HasUnsaved() const override { return true; }
    };
    SetTimer(nullptr, 0, 1, [&](HWND, TimerId timer) {
        KillTimer(nullptr, timer);
        CWnd* const button = CWnd::GetFocus();
        CWnd* const question = button->GetTopLevelParent();
        ASSERT_NE(button, question);
        window->SendMessage(WM_MAIN_RESTART_REQUEST);
        EXPECT_EQ(CWnd::GetFocus(), button);
        question->DestroyWindow();
    });
    OpenDialog<Draft>()->CloseDialog();
    EXPECT_TRUE(IsWindow(handle));
}

// However the tests were started.
class MainWindowThatHearsSignals : public MainWindow {
protected:
    static constexpr int signals[] = {SIGTERM, SIGHUP, SIGINT};
    MainWindowThatHearsSignals()
        : MainWindow([](OperatorServer&) {
              for (const int signal : signals) std::signal(signal, SIG_DFL);
          }) {}
};

TEST_F(MainWindowThatHearsSignals, EndsWithTheSessionOnceNothingTypedIsLost) {
    auto* letter = OpenDialog<Letter>();
    int times = 0;
    for (const int signal : signals) {
        std::raise(signal);
        ++times;
        EXPECT_TRUE(Until([&] { return letter->asked == times; }));
        EXPECT_TRUE(IsWindow(handle));
    }
    letter->isSaved = true;
    std::raise(SIGTERM);
    EXPECT_TRUE(Until([&] { return !IsWindow(handle); }));
}

TEST_F(MainWindowThatHearsSignals, EndsWithTheSessionAfterASaveWhoseBoxStandsOpen) {
    auto* letter = OpenDialog<Letter>();
    letter->isSaved = true;
    Hold save = letter->HoldInput(HoldReason::Saves);
    std::raise(SIGTERM);
    bool isStuck = false;
    const DWORD since = GetTickCount();
    const TimerId reader = SetTimer(nullptr, 0, 500, [&](HWND, TimerId) {
        if (CWnd* const box = FirstOpen<CESMessageBox>()) Click(*box, BoxReader::Ok);
        if (save && GetTickCount() - since > 15'000) isStuck = true, save = nullptr;
    });
    letter->Tell("정상처리 되었습니다");
    KillTimer(nullptr, reader);
    EXPECT_FALSE(isStuck);
    EXPECT_TRUE(IsWindow(handle));
    save = nullptr;
    EXPECT_TRUE(Until([&] { return !IsWindow(handle); }));
}

}  // namespace
