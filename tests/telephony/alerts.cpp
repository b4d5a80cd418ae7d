/*
 * Tests the alerts that calls put on the screen, with a server that pushes calls and the screen's
 * own pointer that clicks. A pushed call travels through the connection to MainWindowEar, whose
 * onCall is ShowAlertCalling here, and the alert is then found by its title. This takes a while,
 * so the tests wait with Until before they look. Where an alert may rightly stay away, a message
 * is pushed behind the call and waited for instead: once it is here, the call should have been
 * dealt with.
 */
#include "store/Ledgerbase.h"
#include "tests/support/RealInput.h"
#include "tests/telephony/LoggedInLines.h"
#include "transactions/TrRecord.h"
#include "uibase/alert/AlertLook.h"
#include "uibase/alert/AlertPlace.h"
#include "uibase/dialog/CClickpadMng.h"
#include "uibase/dialog/opendialogs.h"

namespace {

constexpr const char *rings = "전화가 왔습니다", *talks = "통화 중", *missed = "부재중 전화";

CWnd* Alert(const char* title) {
    return CWnd::FromHandle(FindWindow(nullptr, title));
}

struct Alerts : testing::Test, LoggedInLines {
    Alerts() {
        window.onCall = ShowAlertCalling;
        SetReceptionSize(one, 'L');
        SetReceptionPopupPosition(one, 0);
    }

    // Into the middle of the n-th button.
    void Press(CWnd& alert, int button) {
        using namespace alertlook;
        const CRect place = alert.GetWindowRect();
        // Buttons count from 0 at the left: button 2 has its middle at margin + 2 * (buttonWidth +
        // gap) + buttonWidth / 2. The sum is scaled as a whole, and the height is measured up from
        // the lower edge.
        const int x = margin + button * (buttonWidth + gap) + buttonWidth / 2;
        input.Click({place.left + Scaled(x), place.bottom - Scaled(margin + buttonHeight / 2)});
    }

    void HangUp(CWnd& alert) {
        using namespace alertlook;
        const CRect place = alert.GetWindowRect();
        // This button stands at the right edge, so it is measured from there and needs no count of
        // the buttons before it.
        input.Click({place.right - Scaled(margin + buttonWidth / 2), place.bottom - Scaled(margin + buttonHeight / 2)});
    }

    RealInput input;
};

}  // namespace

// The three letters are typed before the call, while it rings and while the user talks; "abc" in
// the editor shows that no alert took the keyboard away.
TEST_F(Alerts, AreUsedWhileTheUserTypesElsewhere) {
    CWnd editor;
    editor.CreateEx(0, "Edit", "", WS_POPUP | WS_VISIBLE, CRect(50, 50, 350, 90), nullptr);
    editor.SetFocus();
    input.Type("a");
    server.Push({"call", outside, one});
    ASSERT_TRUE(Until([] { return Alert(rings) != nullptr; }));
    input.Type("b");
    Press(*Alert(rings), 0);
    EXPECT_TRUE(Until([] { return Alert(talks) != nullptr; }));
    // The editor goes to the very place of the alert and to the front. The click in HangUp then
    // reaches the alert only if it still lies above the editor.
    editor.MoveWindow(Alert(talks)->GetWindowRect());
    editor.SetForegroundWindow();
    input.Type("c");
    EXPECT_TRUE(Until([&] { return editor.GetWindowText() == "abc"; }));
    EXPECT_TRUE(ZlIsCalling(one));
    HangUp(*Alert(talks));
    EXPECT_TRUE(Until([] { return !Alert(talks); }));
    EXPECT_FALSE(Alert(missed));
}

TEST_F(Alerts, TellOfNoMissedCallThatTheUserHasDeclined) {
    // The call is declined once with the alert's own button and once by ZlHangUp directly.
    for (const bool inPopup : {true, false}) {
        server.Push({"call", outside, one});
        ASSERT_TRUE(Until([] { return Alert(rings) && ZlIsRung(one); }));
        inPopup ? HangUp(*Alert(rings)) : ZlHangUp(one);
        EXPECT_TRUE(Until([] { return !Alert(rings) && !ZlIsCalling(one); }));
        // Pushed after the call has ended, so an alert for a missed call would have had its chance
        // by the time this arrives.
        server.Push({"message", outside, "behind the call", one});
        EXPECT_TRUE(Until([&] { return window.isMessageHere; }));
        // Without this the second round would not wait for its own message.
        window.isMessageHere = false;
        EXPECT_FALSE(Alert(missed));
    }
}

TEST_F(Alerts, GoOnceTheirLineProvesToDial) {
    // Keeps the server's events of the dialled call away from ShowAlertCalling, so the alert has
    // to go without them.
    window.onCall = [](const TrReply&) {};
    Company company(server.CompanyFile());
    TrRecord misread(trevent::call, tr0901::length);
    misread.Text(trheader::userId, one).Text(tr0901::userId, one).Text(tr0901::companyId, "0000000100").Text(tr0901::phase, "R");
    misread.Number(tr0901::callKey, company["calls"].NextNumber("key")).Text(tr0901::otherNumber, outside);
    ShowAlertCalling(TrReply(misread.Record()));
    ASSERT_TRUE(Alert(rings));
    ZlClick2Call(one, outside, "", "", "", 1, 0, "");
    EXPECT_TRUE(Until([] { return !Alert(rings); }));
}

TEST_F(Alerts, AskTheMainWindowForTheCaller) {
    server.Push({"call", outside, one});
    server.Push({"hangup", outside, one});
    ASSERT_TRUE(Until([] { return Alert(missed) != nullptr; }));
    // A press adds one entry to functions: there is one after button 2, two after button 1 and
    // three after button 0. The alert is looked up anew for each press, so it has to stay through
    // the first two.
    for (const int button : {2, 1, 0}) {
        Press(*Alert(missed), button);
        EXPECT_TRUE(Until([&] { return window.functions.size() == static_cast<std::size_t>(3 - button); })) << button;
    }
    for (const MainFunction function : {MainFunction::Call, MainFunction::CustomerCard}) {
        const Caller& caller = window.functions[function];
        EXPECT_EQ(caller.number, outside);
        EXPECT_EQ(BareKey(caller.customerKey), "1");
        EXPECT_EQ(caller.line, one);
    }
    EXPECT_FALSE(Alert(missed)) << "the dialler comes in its place";
    // Checked apart from the other two, since for Message the window keeps no more than the
    // number.
    EXPECT_EQ(window.functions[MainFunction::Message].number, outside);
}

TEST_F(Alerts, ShowNoCallsOfAnotherCompanyAndNoneAsMissedThatSomebodyTook) {
    SetCIDPopup(one, 1);
    // Gives an event of another line straight to ShowAlertCalling, with no server between, so the
    // result can be checked without waiting. The call key is made from the line's number, which
    // lets "R" and "O" of one line belong to the same call.
    const auto tell = [](const char* phase, const char* company, const char* line, const char* state = "") {
        TrRecord event(trevent::otherCall, tr0901::length);
        event.Text(trheader::userId, one).Text(tr0901::phase, phase).Text(tr0901::companyId, company).Text(tr0901::userId, line);
        event.Text(tr0901::callKey, CString("4711") + line).Text(tr0901::otherNumber, outside).Text(tr0901::state, state);
        ShowAlertCalling(TrReply(event.Record()));
    };
    tell("R", "0000000200", "0215990001");
    EXPECT_FALSE(Alert(rings));
    tell("R", "0000000100", "0215881003");
    EXPECT_TRUE(Alert(rings));
    tell("O", "0000000100", "0215881003", "33");
    SetCIDPopup(one, 0);
    EXPECT_FALSE(Alert(rings));
    EXPECT_FALSE(Alert(missed));
}

TEST_F(Alerts, AnswerTheirOwnCallOfSeveral) {
    server.Push({"call", "0311234567", one});
    ASSERT_TRUE(Until([] { return Alert(rings) != nullptr; }));
    const CRect first = Alert(rings)->GetWindowRect();
    server.Push({"call", outside, one});
    CWnd* second = nullptr;  // above it
    // Both alerts have the same title, so FindWindow could give either. The newer one is found by
    // a point 20 pixels above the first, which also shows that they are stacked upwards.
    ASSERT_TRUE(Until([&] { return (second = WindowFromPoint({first.left + 5, first.top - 20})) != nullptr; }));
    Press(*second, 0);
    EXPECT_TRUE(Until([&] { return !window.heard.empty() && window.heard.back().phase == LineEvent::Phase::Talks; }));
    EXPECT_EQ(window.heard.back().number, outside);
}

TEST_F(Alerts, PickUpTheirOwnOfSeveralWhoWaitAtAColleague) {
    constexpr const char* colleague = "0215881003";
    SetCIDPopup(one, 1);
    server.Push({"call", "0311234567", colleague});
    ASSERT_TRUE(Until([] { return Alert(rings) != nullptr; }));
    const CRect first = Alert(rings)->GetWindowRect();
    server.Push({"call", outside, colleague});
    CWnd* second = nullptr;  // above it
    ASSERT_TRUE(Until([&] { return (second = WindowFromPoint({first.left + 5, first.top - 20})) != nullptr; }));
    Press(*second, 0);
    // The user's own line is asked: after the pick-up, the call that rang at the colleague has to
    // be the one at hand here.
    EXPECT_TRUE(Until([] { return ZlCallAtHand(one).phase == LineEvent::Phase::Talks; }));
    EXPECT_EQ(ZlCallAtHand(one).number, outside);
    SetCIDPopup(one, 0);
}

TEST_F(Alerts, FollowTheUsersOptions) {
    const CRect screen = GetWorkArea({});
    // Plays one whole call and returns where its alert stood, or an empty rectangle if none came.
    // Both outcomes are wanted below, so it waits for the message behind the call and not for the
    // alert.
    const auto shows = [&](const char* line, const char* caller = outside) {
        server.Push({"call", caller, line});
        server.Push({"message", outside, "behind the call", one});
        Until([&] { return window.isMessageHere; });
        window.isMessageHere = false;
        CWnd* alert = Alert(rings);
        const CRect place = alert ? CRect(alert->GetWindowRect()) : CRect();
        server.Push({"hangup", caller, line});
        // A missed call is waited for only where an alert had shown; otherwise this would last
        // until the patience of Until runs out.
        if (alert) Until([] { return Alert(missed) != nullptr; });
        // Clears away what is left, so that the next call finds no older alerts in its place.
        DestroyLineport();
        return place;
    };
    // Position 0 puts the alert in the right half and position 4 in the upper half; comparing with
    // the middle leaves the exact margins open.
    EXPECT_GT(shows(one).left, screen.CenterPoint().x);
    SetReceptionPopupPosition(one, 4);
    EXPECT_LT(shows(one).bottom, screen.CenterPoint().y);
    SetReceptionSize(one, 'S');
    EXPECT_LT(shows(one).Height(), 140);

    // For calls at a colleague nothing shows before SetCIDPopup is called, nor with 2. With 1 they
    // show, unless the caller is the user's own line.
    constexpr const char* colleague = "0215881003";
    EXPECT_TRUE(shows(colleague).IsRectEmpty());
    SetCIDPopup(one, 1);
    EXPECT_FALSE(shows(colleague).IsRectEmpty());
    EXPECT_TRUE(shows(colleague, one).IsRectEmpty()) << "the user calls him";
    SetCIDPopup(one, 2);
    EXPECT_TRUE(shows(colleague).IsRectEmpty());
    SetReceptionDelayTime(one, 0);
    // A time of 0 keeps away even the alert for the user's own line.
    EXPECT_TRUE(shows(one).IsRectEmpty());
}

TEST_F(Alerts, GoAfterTheirTimeOnceNothingCanBeDoneAnyMore) {
    SetReceptionDelayTime(one, 1);
    server.Push({"call", outside, one});
    ASSERT_TRUE(Until([] { return Alert(rings) != nullptr; }));
    // Takes the pointer into a corner, so that it doesn't rest on the alert while its time runs.
    input.MoveTo({5, 5});
    const auto later = GetTickCount() + 1500;
    // Until keeps delivering messages during these 1500 milliseconds, so a timer of the alert
    // would get to run; a plain sleep would hold it up and prove nothing.
    Until([&] { return later < GetTickCount(); });
    EXPECT_TRUE(Alert(rings)) << "it rings still";
    server.Push({"hangup", outside, one});
    EXPECT_TRUE(Until([] { return Alert(missed) != nullptr; }));
    EXPECT_TRUE(Until([] { return !Alert(missed); }));
}

TEST_F(Alerts, ShowAllOfTheCallThatRings) {
    // Alerts of the missed calls before it may still be on the screen, so from the second number
    // on the new one has to find room and lie on top.
    for (const char* number : {"0311234501", "0311234502", "0311234503", "0311234504", "0311234505"}) {
        server.Push({"call", number, one});
        ASSERT_TRUE(Until([] { return Alert(rings) != nullptr; }));
        const CRect place = Alert(rings)->GetWindowRect(), screen = GetWorkArea(place.CenterPoint());
        // The intersection equals the alert's own rectangle just when no part of it hangs out of
        // the work area.
        EXPECT_TRUE((place & screen) == place) << number;
        EXPECT_EQ(WindowFromPoint(place.CenterPoint()), Alert(rings)) << number;
        server.Push({"hangup", number, one});
        ASSERT_TRUE(Until([] { return !Alert(rings); }));
    }
}

TEST_F(Alerts, CoverNoOtherCallThatRings) {
    std::vector<CRect> places;
    // FindWindow gives one window for a title, so the windows are walked to gather all that ring.
    // The list is emptied first, because Until calls this again and again.
    const auto findPlaces = [&] {
        places.clear();
        for (CWnd* each = window.GetWindow(GW_HWNDFIRST); each; each = each->GetWindow(GW_HWNDNEXT))
            if (each->GetWindowText() == rings) places.push_back(each->GetWindowRect());
        return places.size();
    };
    // One call more than this quotient is pushed: a work area 1000 pixels high gives 1000 / 206 =
    // 4, hence calls 0 to 4 and five alerts.
    const int below = GetWorkArea({}).Height() / 206;
    for (int call = 0; call <= below; ++call) server.Push({"call", "031123450" + std::to_string(call), one});
    ASSERT_TRUE(Until([&] { return findPlaces() == static_cast<std::size_t>(below) + 1; }));
    // Compares an alert with those after it, which covers every pair once.
    for (auto each = places.begin(); each != places.end(); ++each)
        EXPECT_TRUE(std::all_of(std::next(each), places.end(), [&](const CRect& other) { return (*each & other).IsRectEmpty(); }));
}

TEST_F(Alerts, LeaveButtonsFree) {
    // Static because a local class such as InTheCorner can't use an automatic variable of the
    // function around it.
    static const DialogForm form("", 150, 100, {{1, 100, 80, 42, 15, Becomes<CESFlatButton>("전송")}});
    struct InTheCorner : CESBaseDlgEx {
        InTheCorner() : CESBaseDlgEx(form) {}
        BOOL OnInitDialog() override {
            CESBaseDlgEx::OnInitDialog();
            const CSize size = CRect(GetWindowRect()).Size(), screen = GetWorkArea({}).Size();
            // In the lower right corner the dialog and the alert contend for the same place, which
            // the check for an overlap below relies on.
            MoveWindow(screen.cx - size.cx, screen.cy - size.cy, size.cx, size.cy);
            return TRUE;
        }
    };
    // The alert has to choose its place around a dialog that is already open, and also to give way
    // to one that opens later.
    for (const bool opensBefore : {true, false}) {
        if (opensBefore) OpenDialog<InTheCorner>();
        server.Push({"call", outside, one});
        ASSERT_TRUE(Until([] { return Alert(rings) != nullptr; }));
        if (!opensBefore) OpenDialog<InTheCorner>();
        const CRect alert = Alert(rings)->GetWindowRect();
        const CWnd* const dialog = FirstOpen<InTheCorner>();
        EXPECT_TRUE((alert & dialog->GetDlgItem(1)->GetWindowRect()).IsRectEmpty()) << opensBefore;
        EXPECT_FALSE((alert & dialog->GetWindowRect()).IsRectEmpty()) << "no further away than necessary";
        CloseOpenDialogs();
        server.Push({"hangup", outside, one});
        ASSERT_TRUE(Until([] { return !Alert(rings); }));
        // The missed call may have left an alert, which could push aside the one of the next
        // round.
        DestroyLineport();
    }
}

TEST_F(Alerts, LeaveTheMenuOfTheMainWindowFree) {
    const CRect screen = GetWorkArea({});
    // The window takes the lower right 400 by 300 pixels of the work area, and the menu button
    // created below spans 300 to 380 across and 220 to 260 down in it. The alert has to avoid the
    // button but may cover the rest.
    window.MoveWindow({screen.right - 400, screen.bottom - 300, screen.right, screen.bottom});
    window.ShowWindow(SW_SHOW);
    CWnd menu;
    menu.Create("", "", WS_CHILD | WS_VISIBLE, CRect(300, 220, 380, 260), &window, mainMenuButton);
    server.Push({"call", outside, one});
    ASSERT_TRUE(Until([] { return Alert(rings) != nullptr; }));
    const CRect alert = Alert(rings)->GetWindowRect();
    EXPECT_TRUE((alert & menu.GetWindowRect()).IsRectEmpty());
    EXPECT_FALSE((alert & window.GetWindowRect()).IsRectEmpty()) << "no further away than necessary";
}

TEST_F(Alerts, LetWindowsStandClearOfThemAndOfTheLamps) {
    server.Push({"call", outside, one});
    ASSERT_TRUE(Until([] { return Alert(rings) != nullptr; }));
    const CRect alert = Alert(rings)->GetWindowRect(), screen = GetWorkArea(alert.CenterPoint());
    const CRect panel(200, 200, 350, 700);
    CWnd lamps, card;
    // The class name is what tells this bare window apart as the panel of lamps.
    lamps.CreateEx(0, lampPanelClass, "", WS_POPUP | WS_VISIBLE, panel, nullptr);
    const auto stand = [&](const CRect& wanted) {
        card.MoveWindow(wanted);
        StandClear(card);
        return CRect(card.GetWindowRect());
    };
    card.Create("", "", WS_POPUP, CRect(), nullptr, 0);
    EXPECT_EQ(stand({400, 300, 800, 600}), CRect(400, 300, 800, 600));
    // From 300 the card would cover the panel up to 350, so it moves right by 50 and keeps its
    // size.
    EXPECT_EQ(stand({300, 300, 800, 600}), CRect(350, 300, 850, 600));
    // A card 1280 wide goes above the panel instead of beside it: its height of 180 ends at the
    // panel's top of 200, which gives 200 - 180 = 20.
    EXPECT_EQ(stand({0, 300, 1280, 480}), CRect(0, 20, 1280, 200)) << "above them";
    const CRect large = stand(screen);
    EXPECT_TRUE((large & alert) == alert) << "there is no room beside it";
}

TEST_F(Alerts, StayWhereTheUserHasMovedThem) {
    SetPopupPosi(GetMainID(), 1);
    server.Push({"call", outside, one});
    ASSERT_TRUE(Until([] { return Alert(rings) != nullptr; }));
    CWnd& alert = *Alert(rings);
    const CRect start = alert.GetWindowRect();
    const auto hasMoved = [&] { return alert.GetWindowRect().left < start.left - 100; };
    int x = start.left + 150;
    input.Click({x, start.top + 10});  // waits until it is there
    input.Press();
    // The condition does the dragging: whenever Until asks, the pointer goes one pixel further
    // left, and the messages delivered in between let the window follow. It ends once the window
    // is more than 100 pixels from its start.
    EXPECT_TRUE(Until([&] {
        input.MoveTo({--x, start.top + 10});
        return hasMoved();
    }));
    input.Release();
    // Lets the window deal with what has already arrived of the drag before the call ends.
    DeliverAll();
    server.Push({"hangup", outside, one});
    EXPECT_TRUE(Until([] { return Alert(missed) != nullptr; }));
    // hasMoved still asks the window that was dragged, which must not return to its first place
    // when the call turns into a missed one.
    EXPECT_TRUE(Until(hasMoved)) << "the screen may still tell of a place on the way";
    SetPopupPosi(GetMainID(), 0);
}
