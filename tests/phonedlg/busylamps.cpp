/*
 * Tests the busy lamp panel in two layers. The first tests call plain functions with made-up
 * states, rectangles and records, so they need no connection. The later ones use a fixture with an
 * open panel: a call pushed to the server comes back as an event, window.onCall or window.onLamp
 * hands it to page.Take, and the test reads the new states from page.Lines(). Effects do not
 * follow at once, so each step waits with Until for the state that the next press depends on.
 */
#include "transactions/busylamps.h"
#include "phonedlg/blf/AwayWatch.h"
#include "phonedlg/blf/CESBLFMain.h"
#include "phonedlg/blf/lampactions.h"
#include "phonedlg/blf/lampcodes.h"
#include "store/Ledgerbase.h"
#include "tests/telephony/LoggedInLines.h"
#include "transactions/automessages.h"
#include "transactions/CallEvent.h"
#include "transactions/events.h"
#include "transactions/lines.h"
#include "transactions/TrRecord.h"

#include <gmock/gmock.h>

namespace {

// Lines differ only in what a test passes in. With the defaults the extension 602 may be dialled;
// another extensionDial or a partner company makes the user id the number to dial.
_ESBLFList Line(const char* state, const char* extensionDial = "1", const char* partner = "") {
    _ESBLFList line;
    line.userId = "0215881002";
    line.extension = "602";
    line.state = state;
    line.extensionDial = extensionDial;
    line.sharedCompanyId = partner;
    return line;
}

// The deed depends on both states, so each row gives the user's own state first and the clicked
// line's second. With 00 of one's own the clicked state chooses: 00 is called, 11 and 41 are
// picked up, 99 does nothing. A clicked 98 is called from 54 but gets the call handed over from
// 32.
TEST(LampActions, FollowFromBothLines) {
    struct Case {
        const char *own, *clicked;
        LampDeed deed;
    };
    for (const Case& each : {Case{"00", "00", LampDeed::Call},
                             {"54", "98", LampDeed::Call},
                             {"00", "99", LampDeed::Nothing},
                             {"00", "11", LampDeed::PickUp},
                             {"00", "41", LampDeed::PickUp},
                             {"11", "00", LampDeed::HandOver},
                             {"32", "98", LampDeed::HandOver},
                             {"51", "00", LampDeed::HandOver},
                             {"42", "00", LampDeed::HandOver},
                             {"21", "00", LampDeed::Nothing},
                             {"12", "12", LampDeed::Nothing},
                             {"", "77", LampDeed::Nothing}})
        EXPECT_EQ(ActionOnLamp(Line(each.own), Line(each.clicked)).deed, each.deed) << each.own << "-" << each.clicked;
    // One's own lamp follows other rules than a colleague's. The state 51 hands over when a 00
    // line is clicked, but answers when the own lamp is.
    EXPECT_EQ(ActionOnOwnLamp(Line("51")).deed, LampDeed::Answer);
    EXPECT_EQ(ActionOnOwnLamp(Line("42")).deed, LampDeed::HangUp);
    EXPECT_EQ(ActionOnOwnLamp(Line("00")).deed, LampDeed::Nothing);
}

// The short number 602 needs both extensionDial "1" and an empty partner company. If either fails,
// the full user id is dialled, for picking up as well as for calling.
TEST(LampActions, DialExtensionsOnlyWhereTheyReach) {
    EXPECT_EQ(ActionOnLamp(Line("00"), Line("00")).number, "602");
    EXPECT_EQ(ActionOnLamp(Line("00"), Line("00", "0")).number, "0215881002");
    EXPECT_EQ(ActionOnLamp(Line("00"), Line("11", "1", "101")).number, "0215881002") << "a partner's";
    EXPECT_EQ(ActionOnLamp(Line("00"), Line("11", "0", "101")).number, "0215881002") << "there may be a colleague 602";
}

TEST(LampPanel, LandsBesideTheMainWindow) {
    const CRect main(500, 100, 900, 700), monitor(0, 0, 1600, 1000);
    // Position and dock side go into one string, so that a single comparison covers both and a
    // failure shows them together.
    const auto land = [&](PanelShape shape, int x, int y) {
        const Landing landing = LandPanel(shape, {x, y, x + 160, y + 600}, main, monitor);
        return CString::Formatted("%d,%d%s", landing.place.x, landing.place.y,
                                  landing.dock == DockSide::Left    ? " left"
                                  : landing.dock == DockSide::Right ? " right"
                                                                    : "")
            .Text();
    };
    // The panel snaps when it is less than 20 pixels off. At 919,119 it is 19 from the main
    // window's right edge and 19 below its top, so it lands at 900,100; at 920 it stays. At x 325
    // its right edge is 485, 15 short of 500, which gives 500 - 160 = 340.
    EXPECT_EQ(land(PanelShape::Window, 919, 119), "900,100 right");
    EXPECT_EQ(land(PanelShape::Window, 920, 100), "920,100");
    EXPECT_EQ(land(PanelShape::Window, 325, 90), "340,100 left");
    EXPECT_EQ(land(PanelShape::Window, 10, 300), "10,300");
    // The bar's lower edge is at 385 + 600 = 985, near enough to the screen's 1000 to move it to
    // 400. The window at x 10 above is not drawn to the screen's edge.
    EXPECT_EQ(land(PanelShape::Column, 10, 385), "0,400") << "a bar keeps to the edges of the screen";
}

// The main window is 400 wide and reaches from 100 to 800. The wanted side comes first: 900 - 160
// = 740. With only 100 free on the left, the panel goes to the right at 500. The bar of 1300 fits
// on neither side and goes above, at 100 - 78 = 22, pulled left to 1600 - 1300 = 300. If that
// fails too, it stays on the screen and covers the main window. The last case is moved up to 1000
// - 950 = 50.
TEST(LampPanel, StaysAtItsSideWhereThereIsRoomForAllOfIt) {
    const CRect screen(0, 0, 1600, 1000);
    const struct {
        const char* what;
        DockSide dock;
        CSize panel;
        int left;  // of the main window
        CPoint place;
    } cases[] = {{"left", DockSide::Left, {160, 600}, 900, {740, 100}},
                 {"right", DockSide::Right, {160, 600}, 300, {700, 100}},
                 {"no room there", DockSide::Left, {160, 600}, 100, {500, 100}},
                 {"a bar wider than both sides", DockSide::Left, {1300, 78}, 600, {300, 22}},
                 {"nor above or below", DockSide::Right, {1300, 300}, 600, {300, 100}},
                 {"lower than the screen", DockSide::Left, {160, 950}, 900, {740, 50}}};
    for (const auto& each : cases) {
        const CPoint place = PlaceOfDocked(each.dock, each.panel, {each.left, 100, each.left + 400, 800}, screen);
        EXPECT_TRUE(place == each.place) << each.what << ": " << place.x << "," << place.y;
    }
}

// Whatever the shape, 30 lamps must not make the window larger than the screen, and the last lamp
// must still have its place on the page.
TEST(LampPanel, GoesOnInAnotherLineWhereTheScreenEnds) {
    constexpr int lamps = 30;
    const CSize screen(1366, 768);
    for (const PanelShape shape : {PanelShape::Window, PanelShape::Row, PanelShape::Column}) {
        const PanelLayout layout = LayOutPanel(shape, lamps, screen);
        EXPECT_TRUE(layout.window.cx <= screen.cx && layout.window.cy <= screen.cy);
        // Lamp places count from the page's own corner, so the page is moved to the origin before
        // the two are compared.
        const CRect last = PlaceOfLamp(shape, {lamps - 1}, layout.page.Width(), layout.lampsInLine), page({}, layout.page.Size());
        // The intersection equals the lamp only if the lamp lies wholly within the page.
        EXPECT_TRUE((last & page) == last);
    }
}

// The limit is in minutes and the idle time in seconds: 5 means 300, and only 301 is beyond it. A
// limit of 0 reports nobody. Each change is told once, so the watch has to remember what it said
// last.
TEST(LampPanel, SeesWhoLeavesAndComesBackOnce) {
    AwayWatch watch;
    using enum AwayWatch::News;
    EXPECT_EQ(watch.Look(0, 9999), std::nullopt);
    EXPECT_EQ(watch.Look(5, 300), std::nullopt);
    EXPECT_EQ(watch.Look(5, 301), Away);
    EXPECT_EQ(watch.Look(5, 302), std::nullopt);
    EXPECT_EQ(watch.Look(5, 0), Back);
    EXPECT_EQ(watch.Look(5, 0), std::nullopt);
}

// Four lamps have the places 0 to 3. Lines ordered 999 and 4 fall outside and are dropped, not
// moved to a free lamp. If all orders are 0, the lines fill the lamps in turn and the fifth and
// sixth are left out.
TEST(Lamps, LeaveOutLinesWithoutRoom) {
    const auto place = [](std::initializer_list<int> orders) {
        TrRecord record(9207, tr9207::lines.first);
        record.Text(tr9207::userKey, "1");
        int key = 0;
        for (const int order : orders) {
            TrWriter line = record.AddRow(tr9207::lines);
            line.Text(tr9207::line::userKey, CString::Formatted("%d", ++key)).Number(tr9207::line::order, order);
            line.Text(tr9207::line::userId, CString::Formatted("%d", key));
        }
        // Each lamp adds its user id and a dot, so an empty lamp shows as a dot alone: "1." "."
        // "." "2." gives "1...2.".
        CString users;
        for (const _ESBLFList& line : PlaceLines({TrReply(record.Record())}, "1", 4)) users += line.userId.Text() + ".";
        return users;
    };
    EXPECT_EQ(place({0, 3, 999, 4}), "1...2.");
    EXPECT_EQ(place({0, 0, 0, 0, 0, 0}), "1.2.3.4.") << "without places they follow each other";
}

// The user's panel and a colleague, with the exchange behind them.
class BusyLamps : public testing::Test, public LoggedInLines {
protected:
    BusyLamps() {
        SetCompanyID("00000000100", 11);
        SetCurrentID(one, 10);
        SetBLFClickAction(1);
        panel.Create("", "", WS_POPUP | WS_VISIBLE, CRect(0, 0, 160, 545), nullptr, 0);
        // The width of 160 and the 5 lamps in a line appear again in Press, which must compute the
        // same places.
        page.Open(panel, {{}, {}, panel.GetClientRect(), 5});
        page.ShowWindow(SW_SHOW);
        // A test that sets its own window.onCall has to pass the events on to page.Take, or the
        // lamps stop following the calls.
        window.onCall = window.onLamp = [this](const TrReply& event) { page.Take(event); };
        // The states come from the server after the page is open. Waiting here lets every test
        // begin with a filled list.
        EXPECT_TRUE(Until([&] { return State(1) == "00"; }));
    }
    // Lamp 0 belongs to the line one and lamp 1 to the line two.
    CString State(int lamp) const { return page.Lines()[lamp].state.Text(); }
    // Sends a mouse message to the middle of the lamp, so the page has to find the lamp from the
    // point as it does for a user.
    void Press(int lamp, UINT message = WM_LBUTTONDOWN) {
        const CPoint place = PlaceOfLamp(PanelShape::Window, {lamp}, 160, 5).CenterPoint();
        page.SendMessage(message, 0, MAKELPARAM(place.x, place.y));
    }

    // Prepares both halves of the message: the user's own text "mine" and, through a request to
    // the server, the colleague's "yours". They are later expected joined by a line break.
    static void UseHandBackMessages() {
        SetBLFUseAutoLetter(one, 1);
        _ESAutoLetterInfo afterCalls;
        afterCalls.state = AutoMessages::InUse;
        SetAutoLetterInfo(one, afterCalls);
        _ESBLFAutoLetterInfo settled;
        settled.state = AutoMessages::InUse;
        // All days and nearly the whole day are allowed, so the result does not hang on when the
        // test runs.
        settled.weekdays = "1111111";
        settled.from = "0000";
        settled.to = "2359";
        settled.handBackText = "mine";
        SetBLFAutoLetterInfo(one, settled);
        TrRequest colleagues(3045, tr3045::length, nullptr);
        colleagues.Text(tr3045::mode, "2").Text(tr3045::companyId, "00000000100").Text(tr3045::userKey, "00000000012");
        colleagues.Text(tr3045::receiveText, "yours");
        colleagues.Send(one);
    }

    // The page is opened in the panel. Members are destroyed in reverse order, so declared this
    // way the page goes first.
    CWnd panel;
    CESBLFSubScrMain page{PanelShape::Window, 10};
};

// One lamp is pressed three times and does something else each time, as the own state changes: 00
// against 11 picks up, 32 hands over, and 00 against 41 picks up again.
TEST_F(BusyLamps, PickUpACallAndHandItBack) {
    server.Push({"call", outside, two});
    ASSERT_TRUE(Until([&] { return State(1) == "11"; }));
    Press(1);
    ASSERT_TRUE(Until([&] { return State(0) == "32" && State(1) != "11"; }));
    Press(1);
    ASSERT_TRUE(Until([&] { return State(1) == "41" && State(0) == "00"; }));
    Press(1);
    EXPECT_TRUE(Until([&] { return State(0) == "32"; })) << "taken once more";
}

// The user works with the line two while the panel's first lamp stays that of one. Pressing that
// lamp must hand two's call over to one, which then rings, and not answer or hang up.
TEST_F(BusyLamps, HandOverTheCallOfTheLineThatTheUserHasChosen) {
    SetCurrentID(two, 10);
    server.Push({"call", outside, two});
    ASSERT_TRUE(Until([] { return ZlIsRung(two); }));
    ZlAnswer(two);
    ASSERT_TRUE(Until([] { return ZlCallAtHand(two).phase == LineEvent::Phase::Talks; }));
    Press(2);
    EXPECT_TRUE(Until([&] { return State(2) == "41" && !ZlIsCalling(two); }));
    Press(2);
    EXPECT_TRUE(Until([] { return ZlCallAtHand(two).phase == LineEvent::Phase::Talks; })) << "taken back";
    Press(0);
    EXPECT_TRUE(Until([] { return ZlIsRung(one); })) << "the first lamp is the main line's alone";
}

TEST_F(BusyLamps, SendTheHandBackMessageToTheCallerWhoWasHandedOver) {
    UseHandBackMessages();
    CString told;
    page.onHandBackMessage = [&](const CString&, const _ESBLFAutoLetterInfo&, const TrReply& call, const CString& text) {
        told = call.Text(tr0901::otherNumber) + " " + text;
    };
    server.Push({"call", outside, one});
    ASSERT_TRUE(Until([&] { return State(0) == "11" && ZlIsCalling(one); }));
    ZlAnswer(one);
    ASSERT_TRUE(Until([&] { return State(0) == "12" && ZlCallAtHand(one).phase == LineEvent::Phase::Talks; }));
    // Both lines' connections report the waiting caller, hence two events. After them the last
    // call heard of is the wrong one, so a message that went by the latest event would name
    // 01099998888.
    int ringing = 0;
    window.onCall = [&](const TrReply& event) {
        page.Take(event);
        if (event.Text(tr0901::otherNumber) == "01099998888") ++ringing;
    };
    server.Push({"call", "01099998888", one});  // the next one waits already
    ASSERT_TRUE(Until([&] { return ringing == 2; })) << "each line hears of it";
    Press(1);
    EXPECT_TRUE(Until([&] { return !told.IsEmpty(); }));
    EXPECT_EQ(told, CString(outside) + " mine\r\nyours");
    EXPECT_TRUE(Until([] { return ZlIsRung(two); }));
    EXPECT_EQ(ZlCallAtHand(two).number, outside);
}

TEST_F(BusyLamps, SendNoHandBackMessageToTheCallerOfAnEndedCall) {
    UseHandBackMessages();
    CString told;
    // Makes a handler that adds its own word to told, so the string shows which of the two
    // HandBacks has spoken.
    const auto tell = [&told](const char* when) {
        return [&told, when](const CString&, const _ESBLFAutoLetterInfo&, const TrReply&, const CString&) { told += when; };
    };
    // Both are offered the same call, but only ended is given the event that the call is over.
    // That difference alone must silence it.
    HandBack ended(tell("ended")), talking(tell("talking"));
    bool isOver = false;
    window.onCall = [&](const TrReply& event) {
        page.Take(event);
        ended.Keep(event);
        if (CallEvent(event).IsOver())
            isOver = isOver || event.UserId() == one;  // the other line's connection tells of it, too
        else
            talking.Keep(event);
    };
    server.Push({"call", outside, one});
    ASSERT_TRUE(Until([&] { return State(0) == "11" && ZlIsCalling(one); }));
    // Read while the call is still at hand, as the offers after the hang-up need its key.
    const CString call = ZlCallAtHand(one).callKey;
    ZlHangUp(one);
    ASSERT_TRUE(Until([&] { return isOver; }));
    ended.Offer(one, call, page.Lines()[1]);
    // Offered second, so that its message is the sign to look whether ended has said anything
    // before it.
    talking.Offer(one, call, page.Lines()[1]);
    EXPECT_TRUE(Until([&] { return told.Find("talking") >= 0; }));
    EXPECT_EQ(told, "talking");
}

// The colleague's connection sends the presence, and the user's panel has to show the same code on
// lamp 1.
TEST_F(BusyLamps, ShowThatAColleagueHasLeftHisDesk) {
    constexpr const char* atLunch = "10200";
    TrRequest presence = LampOptionsRequest(UserWithId(two), "2", "1", window.m_hWnd);
    presence.Text(tr3039::presence, atLunch);
    presence.Send(two);
    EXPECT_TRUE(Until([&] { return page.Lines()[1].status == atLunch; }));
}

TEST_F(BusyLamps, DoOneThingForADoubleClick) {
    server.Push({"call", outside, one});
    ASSERT_TRUE(Until([&] { return State(0) == "11" && ZlIsCalling(one); }));
    Press(0);
    ASSERT_TRUE(Until([&] { return State(0) == "12"; }));
    // Windows sends this message in place of the second button press. The line already talks by
    // now, so a second deed would hang up.
    Press(0, WM_LBUTTONDBLCLK);
    // The new call only marks the time: once lamp 1 shows it, a hang-up before it would have shown
    // on lamp 0.
    server.Push({"call", outside, two});
    EXPECT_TRUE(Until([&] { return State(1) == "11"; }));
    EXPECT_EQ(State(0), "12") << "answered, and hung up at once";
}

}  // namespace
