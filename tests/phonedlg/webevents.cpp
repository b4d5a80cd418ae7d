/*
 * Checks when a web page is pushed for a phone call, how a web link's request is put together and
 * how the settings windows save. The push tests build calls and settings by hand, ask the deciding
 * functions directly, and then go through the whole push with settings stored per line. The link
 * test compares addresses and bodies letter by letter. The window tests press real controls
 * against a test server and read back what was kept, with an eye to values that the window must
 * not overwrite.
 */
#include "controls/edit/Typefield.h"
#include "phonedlg/recordings/CVOVarezDown.h"
#include "phonedlg/webevents/CESPavletConfirm.h"
#include "phonedlg/webevents/CESWebLinkDlg.h"
#include "phonedlg/webevents/CESWebLinkSetup.h"
#include "phonedlg/webevents/PushDecision.h"
#include "phonedlg/webevents/weblink.h"
#include "phonedlg/webevents/webpush.h"
#include "store/Ledgerbase.h"
#include "store/recordcodes.h"
#include "tests/phonedlg/PhoneWindows.h"
#include "uibase/dialog/opendialogs.h"

namespace {

// Control numbers in the dialogs under test. The first three are used in the web link window, the
// others in the one for recordings.
enum Item { SaveButton = 4029, ByPost = 4116, LinkAddress = 4129, Folder = 4056, SaveFolder = 4061, Minutes = 4066 };

// Monday to Saturday, eight to twenty: the weekday string begins with Monday, so its closing 0
// rules out Sunday. The state isn't set here; tests that go through PushWebPage switch it on
// themselves.
_ESAutoPavletInfo Settings(ChosenCalls calls, CallMoment moment, MissedCalls missed = MissedCalls::Told) {
    _ESAutoPavletInfo settings;
    settings.direction = calls;
    settings.moment = moment;
    settings.missedCalls = missed;
    settings.weekdays = "1111110";
    settings.from = "0800";
    settings.to = "2000";
    return settings;
}

// Goes through the desk phone's own text form, such as R|INBOUND|01012345678, and then clears the
// mark that the call came from there. A missed call has the same phase as an ended one and differs
// only by its flag.
PushedCall Call(const char* phase, bool isOutgoing = false, bool isMissed = false) {
    PushedCall call = PushedCall::FromDeskPhone(CString(phase) + (isOutgoing ? "|OUTBOUND|" : "|INBOUND|") + "01012345678");
    call.isOfDeskPhone = false;
    call.isMissed = isMissed;
    return call;
}

// Each row gives the answers for the same five calls. With outgoing calls alone the page comes at
// dialling even if the moment is Over; with All and Answered, dialling brings nothing. A missed
// call is never answered, yet All with Answered pushes for it when missed calls are told, whereas
// Incoming with Answered does not.
TEST(PagePush, ComesAtTheChosenMomentOfTheChosenCalls) {
    const PushedCall rings = Call("R"), talks = Call("L"), ended = Call("O"), missed = Call("O", false, true),
                     dials = Call("R", true);
    using enum ChosenCalls;
    using enum CallMoment;
    using enum MissedCalls;
    const struct {
        ChosenCalls calls;
        CallMoment moment;
        MissedCalls missed;
        std::vector<bool> pushes;  // rings, talks, ended, missed, dials
    } cases[] = {
        {Outgoing, Over, Told, {false, false, false, false, true}},     {Incoming, Rings, Told, {true, false, false, false, false}},
        {Incoming, Answered, Told, {false, true, false, false, false}}, {Incoming, Over, Told, {false, false, true, true, false}},
        {Incoming, Over, Skipped, {false, false, true, false, false}},  {All, Rings, Skipped, {true, false, false, false, true}},
        {All, Answered, Told, {false, true, false, true, false}}};
    for (const auto& each : cases) {
        const _ESAutoPavletInfo settings = Settings(each.calls, each.moment, each.missed);
        std::vector<bool> pushes;
        // The order here must be that of the flags in the table.
        for (const PushedCall* call : {&rings, &talks, &ended, &missed, &dials}) pushes.push_back(IsMomentToPush(settings, *call));
        // Since each refers into the array, the difference is the row's index, which names the
        // failing case.
        EXPECT_EQ(pushes, each.pushes) << &each - cases;
    }
    // Calls reported by the desk phone are held to the chosen direction too.
    const _ESAutoPavletInfo incoming = Settings(Incoming, Rings);
    EXPECT_TRUE(IsMomentToPush(incoming, PushedCall::FromDeskPhone("R|INBOUND|01012345678")));
    EXPECT_FALSE(IsMomentToPush(incoming, PushedCall::FromDeskPhone("R|OUTBOUND|01012345678")));
}

// The hours are compared by the minute and the last minute counts: 20:00:59 still goes and
// 20:01:00 doesn't. 3 May 2026 is a Sunday. The remaining refusals are a 012 number, a mobile
// number one digit short and a landline.
TEST(PagePush, StaysWithinItsHoursAndGoesToMobilePhones) {
    const struct {
        const char *number, *begun;
        bool mayGo;
    } cases[] = {{"01012345678", "20260504080000", true},  {"01012345678", "20260504200059", true},
                 {"01012345678", "20260504075959", false}, {"01012345678", "20260504200100", false},
                 {"01012345678", "20260503120000", false}, {"01212345678", "20260504120000", false},
                 {"0101234567", "20260504120000", false},  {"0212345678", "20260504120000", false}};
    for (const auto& each : cases) {
        PushedCall call = Call("R");
        call.number = each.number;
        call.begun = each.begun;
        // An empty reason means that the page may go.
        EXPECT_EQ(WhyNotPushed(Settings(ChosenCalls::All, CallMoment::Rings), call).IsEmpty(), each.mayGo)
            << each.number << " " << each.begun;
    }
}

// Only the called line has settings in use. A call without a line is judged by the current one and
// gives false. With the line named, the answer is true although the settings choose outgoing calls
// and this one comes in, so true doesn't mean that a page was sent.
TEST(PagePush, IsThatOfTheLineThatWasCalled) {
    constexpr const char *current = "0215881001", *called = "0215881002";
    for (const char* line : {current, called}) LoadUserEnvInfo(line, "");
    SetCurrentID(current, 10);
    _ESAutoPavletInfo outgoingOnly = Settings(ChosenCalls::Outgoing, CallMoment::Rings);
    outgoingOnly.state = Usage::InUse;
    // All days and hours are allowed, so the result doesn't depend on when the test is run.
    outgoingOnly.weekdays = "1111111";
    outgoingOnly.from = "0000";
    outgoingOnly.to = "2400";
    SetAutoPavletInfo(called, outgoingOnly);
    PushedCall call = Call("R");
    EXPECT_FALSE(PushWebPage(call));
    call.line = called;
    EXPECT_TRUE(PushWebPage(call));
}

// Two calls overlap, told apart by their keys, and each is reported twice, the second time as
// missed. The reports alternate, so remembering just the latest call would open four
// confirmations; two are expected.
TEST(PagePush, ComesOnceForEachOfTwoCallsAtATime) {
    constexpr const char* line = "0215881001";
    LoadUserEnvInfo(line, "");
    _ESAutoPavletInfo settings = Settings(ChosenCalls::All, CallMoment::Rings);
    settings.state = Usage::InUse;
    settings.weekdays = "1111111";
    settings.from = "0000";
    settings.to = "2400";
    settings.confirm = Confirmation::Needed;
    SetAutoPavletInfo(line, settings);
    PushedCall first = Call("R"), second = Call("R");
    first.line = second.line = line;
    first.key = "4711";
    second.key = "4712";
    for (const PushedCall& call : {first, second}) EXPECT_TRUE(PushWebPage(call));
    // The lists in the loops hold copies, so the flag is set on the calls themselves before the
    // second list is made.
    first.isMissed = second.isMissed = true;
    for (const PushedCall& call : {first, second}) EXPECT_TRUE(PushWebPage(call));
    EXPECT_EQ(AllOpen<CESPavletConfirm>().size(), 2U);
    // The confirmations would otherwise stay open for the tests that follow.
    CloseOpenDialogs();
}

TEST(WebLink, KeepsWhatTheAddressHasAndLetsNoValueChangeIt) {
    _ESWebLinkInfo settings;
    settings.url = "https://crm.test/in?shop=3";
    settings.companyNumber = "0215881000";
    settings.method = LinkMethod::Post;
    settings.platform = LinkPlatform::NewWindow;
    // The value of telno contains &, = and #, which would start a new parameter or cut the address
    // off if they went through as they are. They have to arrive as %26, %3D and %23. An empty
    // recfilename turns into the word null, while the missing teltime stays empty.
    WebLinkCall call = WebLinkCall::FromRecording(settings, "loginid=0215881001|telno=02&x=#1|recfilename=");
    EXPECT_EQ(call.recfilename, "null");
    WebRequest request = WebLinkRequest(settings, call);
    // With Post the address stays untouched and the values travel in the body, loginid among them.
    // With Get they are appended to the query already there by &, and loginid is left out.
    EXPECT_EQ(request.address, "https://crm.test/in?shop=3");
    EXPECT_EQ(request.body, "loginid=0215881001&telno=02%26x%3D%231&teltime=&gen=0215881000&userid=null");
    settings.method = LinkMethod::Get;
    EXPECT_EQ(WebLinkRequest(settings, call).address,
              "https://crm.test/in?shop=3&telno=02%26x%3D%231&teltime=&gen=0215881000&userid=null");
    settings.url = "crm.test/new call#top";
    EXPECT_EQ(WebLinkRequest(settings, call).address,
              "http://crm.test/new%20call?telno=02%26x%3D%231&teltime=&gen=0215881000&userid=null#top");
}

class CallSettings : public PhoneWindows {};

TEST_F(CallSettings, OfTheWebLinkAreKeptByServerAndStore) {
    auto* window = OpenDialog<CESWebLinkSetup>();
    // Saving is possible only once the window is ready, so the test waits for the button before
    // pressing it.
    ASSERT_TRUE(Until([&] { return window->GetDlgItem(SaveButton)->IsWindowEnabled(); }));
    // An empty address is refused with a message, and the window stays open for the next attempt.
    EXPECT_EQ(Press(window, SaveButton), "URL값이 입력되지 않았습니다.");
    EditSetWindowText(window->GetDlgItem(LinkAddress), "http://crm.test/", 1);
    window->SendMessage(WM_BUTTON_CLICK, ByPost);
    EXPECT_EQ(Press(window, SaveButton), "저장 완료");
    _ESWebLinkInfo kept;
    GetWebLinkInfo(user.id, kept);
    // State and method together read 02 and are followed by the address, so one comparison covers
    // three fields.
    EXPECT_EQ(kept.state.Text() + kept.method.Text() + kept.url.Text(), "02http://crm.test/");
    EXPECT_EQ(kept.userId.Text(), user.id);
    // A successful save makes the window's present contents the ones to compare with. Only the
    // next edit counts as something to lose.
    EXPECT_FALSE(window->WouldLose());
    EditSetWindowText(window->GetDlgItem(LinkAddress), "http://other.test/", 1);
    EXPECT_TRUE(window->WouldLose());
}

// The window opens with older settings and the row is changed on the server meanwhile. Closing may
// write the window's place only; writing everything it knows would bring the old address back over
// the new one.
TEST_F(CallSettings, OfTheWebLinkGetNothingButThePlaceOfItsWindow) {
    _ESWebLinkInfo settings;
    settings.userId = LoggedInUser::id;
    settings.position = LinkPosition::Own;
    auto* window = OpenDialog<CESWebLinkDlg>(settings);
    user.ChangeCompany([](Company& company) {
        Entry& changed = company["web-link"].FindOrAdd("user", "00000000011");
        for (const auto& [column, text] : {std::pair{"url", "http://new.test/"}, {"position", "0"}, {"unused", "0"}})
            changed.Set(column, text);
    });
    window->MoveWindow(30, 40, 300, 200);
    window->CloseDialog();
    // The place reaches the server some time after the window closes, hence the wait. Once x is
    // there the save has happened, and the address can be checked.
    EXPECT_TRUE(Until([&] { return Kept("web-link", "user", "00000000011", "x") == "30"; }));
    EXPECT_EQ(Kept("web-link", "user", "00000000011", "url"), "http://new.test/");
}

// The options by-hand and listen are set beforehand and have to survive a save from a window in
// which only folder and minutes are edited. They are read back joined, as 13.
TEST_F(CallSettings, OfRecordingsLeaveTheOthersAlone) {
    {
        Company company(user.server.CompanyFile());
        Entry& options = company["recording"].FindOrAdd("user", "00000000011");
        options.Set("by-hand", "1");
        options.Set("listen", "3");
        options.Set("folder", "/old");
        company.Save();
    }
    // The restart makes the server take up the prepared row, and the user has to connect again
    // before the window can ask for it.
    user.server.Restart();
    user.Connect();
    const TemporaryFolder folder;
    const std::string recordings = folder.Path("recordings");
    auto* window = OpenDialog<CVOVarezDown>();
    ASSERT_TRUE(Until([&] { return window->GetDlgItem(SaveFolder)->IsWindowEnabled(); }));
    EditSetWindowText(window->GetDlgItem(Folder), recordings.c_str(), 1);
    EditSetWindowText(window->GetDlgItem(Minutes), "75", 1);
    EXPECT_EQ(Press(window, SaveFolder), "저장 되었습니다.");
    EXPECT_EQ(Kept("recording", "user", "11", "by-hand") + Kept("recording", "user", "11", "listen"), "13");
    EXPECT_EQ(Kept("recording", "user", "11", "folder"), recordings.c_str());
    CString minutes;
    EditGetEditText(window->GetDlgItem(Minutes), &minutes);
    // 75 minutes is above the limit, so after saving the field shows the 60 that was accepted.
    EXPECT_EQ(minutes, "60");
}

}  // namespace
