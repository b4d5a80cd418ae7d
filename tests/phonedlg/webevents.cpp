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

enum Item { SaveButton = 4029, ByPost = 4116, LinkAddress = 4129, Folder = 4056, SaveFolder = 4061, Minutes = 4066 };

_ESAutoPavletInfo Settings(const char* direction, const char* moment, const char* skipsMissed = "0") {
    _ESAutoPavletInfo settings;
    settings.direction = direction;
    settings.moment = moment;
    settings.skipMissedCalls = skipsMissed;
    settings.weekdays = "1111110";
    settings.from = "0800";
    settings.to = "2000";
    return settings;
}

PushedCall Call(const char* phase, bool isOutgoing = false, bool isMissed = false) {
    PushedCall call = PushedCall::FromDeskPhone(CString(phase) + (isOutgoing ? "|OUTBOUND|" : "|INBOUND|") + "01012345678");
    call.isOfDeskPhone = false;
    call.isMissed = isMissed;
    return call;
}

TEST(PagePush, ComesAtTheChosenMomentOfTheChosenCalls) {
    const PushedCall rings = Call("R"), talks = Call("L"), ended = Call("O"), missed = Call("O", false, true),
                     dials = Call("R", true);
    const struct {
        const char *direction, *moment, *skipsMissed;
        std::vector<bool> pushes;  // rings, talks, ended, missed, dials
    } cases[] = {{"0", "2", "0", {false, false, false, false, true}}, {"1", "0", "0", {true, false, false, false, false}},
                 {"1", "1", "0", {false, true, false, false, false}}, {"1", "2", "0", {false, false, true, true, false}},
                 {"1", "2", "1", {false, false, true, false, false}}, {"2", "0", "1", {true, false, false, false, true}},
                 {"2", "1", "0", {false, true, false, true, false}}};
    for (const auto& each : cases) {
        const _ESAutoPavletInfo settings = Settings(each.direction, each.moment, each.skipsMissed);
        std::vector<bool> pushes;
        for (const PushedCall* call : {&rings, &talks, &ended, &missed, &dials}) pushes.push_back(IsMomentToPush(settings, *call));
        EXPECT_EQ(pushes, each.pushes) << each.direction << each.moment << each.skipsMissed;
    }
    const _ESAutoPavletInfo incoming = Settings("1", "0");
    EXPECT_TRUE(IsMomentToPush(incoming, PushedCall::FromDeskPhone("R|INBOUND|01012345678")));
    EXPECT_FALSE(IsMomentToPush(incoming, PushedCall::FromDeskPhone("R|OUTBOUND|01012345678")));
}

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
        EXPECT_EQ(WhyNotPushed(Settings("2", "0"), call).IsEmpty(), each.mayGo) << each.number << " " << each.begun;
    }
}

TEST(PagePush, IsThatOfTheLineThatWasCalled) {
    constexpr const char *current = "0215881001", *called = "0215881002";
    for (const char* line : {current, called}) LoadUserEnvInfo(line, "");
    SetCurrentID(current, 10);
    _ESAutoPavletInfo outgoingOnly = Settings("0", "0");
    outgoingOnly.state = "0";
    outgoingOnly.weekdays = "1111111";
    outgoingOnly.from = "0000";
    outgoingOnly.to = "2400";
    SetAutoPavletInfo(called, outgoingOnly);
    PushedCall call = Call("R");
    EXPECT_FALSE(PushWebPage(call));
    call.line = called;
    EXPECT_TRUE(PushWebPage(call));
}

TEST(PagePush, ComesOnceForEachOfTwoCallsAtATime) {
    constexpr const char* line = "0215881001";
    LoadUserEnvInfo(line, "");
    _ESAutoPavletInfo settings = Settings("2", "0");
    settings.state = "0";
    settings.weekdays = "1111111";
    settings.from = "0000";
    settings.to = "2400";
    settings.confirm = "1";
    SetAutoPavletInfo(line, settings);
    PushedCall first = Call("R"), second = Call("R");
    first.line = second.line = line;
    first.key = "4711";
    second.key = "4712";
    for (const PushedCall& call : {first, second}) EXPECT_TRUE(PushWebPage(call));
    first.isMissed = second.isMissed = true;
    for (const PushedCall& call : {first, second}) EXPECT_TRUE(PushWebPage(call));
    EXPECT_EQ(AllOpen<CESPavletConfirm>().size(), 2U);
    CloseOpenDialogs();
}

TEST(WebLink, KeepsWhatTheAddressHasAndLetsNoValueChangeIt) {
    _ESWebLinkInfo settings;
    settings.url = "https://crm.test/in?shop=3";
    settings.companyNumber = "0215881000";
    settings.method = "2";
    settings.platform = "2";
    WebLinkCall call = WebLinkCall::FromRecording(settings, "loginid=0215881001|telno=02&x=#1|recfilename=");
    EXPECT_EQ(call.recfilename, "null");
    WebRequest request = WebLinkRequest(settings, call);
    EXPECT_EQ(request.address, "https://crm.test/in?shop=3");
    EXPECT_EQ(request.body, "loginid=0215881001&telno=02%26x%3D%231&teltime=&gen=0215881000&userid=null");
    settings.method = "1";
    EXPECT_EQ(WebLinkRequest(settings, call).address,
              "https://crm.test/in?shop=3&telno=02%26x%3D%231&teltime=&gen=0215881000&userid=null");
    settings.url = "crm.test/new call#top";
    EXPECT_EQ(WebLinkRequest(settings, call).address,
              "http://crm.test/new%20call?telno=02%26x%3D%231&teltime=&gen=0215881000&userid=null#top");
}

class CallSettings : public PhoneWindows {};

TEST_F(CallSettings, OfTheWebLinkAreKeptByServerAndStore) {
    auto* window = OpenDialog<CESWebLinkSetup>();
    ASSERT_TRUE(Until([&] { return window->GetDlgItem(SaveButton)->IsWindowEnabled(); }));
    EXPECT_EQ(Press(window, SaveButton), "URL값이 입력되지 않았습니다.");
    EditSetWindowText(window->GetDlgItem(LinkAddress), "http://crm.test/", 1);
    window->SendMessage(WM_BUTTON_CLICK, ByPost);
    EXPECT_EQ(Press(window, SaveButton), "저장 완료");
    _ESWebLinkInfo kept;
    GetWebLinkInfo(user.id, kept);
    EXPECT_EQ(kept.state.Text() + kept.method.Text() + kept.url.Text(), "02http://crm.test/");
    EXPECT_FALSE(window->WouldLose());
    EditSetWindowText(window->GetDlgItem(LinkAddress), "http://other.test/", 1);
    EXPECT_TRUE(window->WouldLose());
}

TEST_F(CallSettings, OfTheWebLinkGetNothingButThePlaceOfItsWindow) {
    _ESWebLinkInfo settings;
    settings.userId = LoggedInUser::id;
    settings.position = Coded(LinkPosition::Own);
    auto* window = OpenDialog<CESWebLinkDlg>(settings);
    user.ChangeCompany([](Company& company) {
        Entry& changed = company["web-link"].FindOrAdd("user", "00000000011");
        for (const auto& [column, text] : {std::pair{"url", "http://new.test/"}, {"position", "0"}, {"unused", "0"}})
            changed.Set(column, text);
    });
    window->MoveWindow(30, 40, 300, 200);
    window->CloseDialog();
    EXPECT_TRUE(Until([&] { return Kept("web-link", "user", "00000000011", "x") == "30"; }));
    EXPECT_EQ(Kept("web-link", "user", "00000000011", "url"), "http://new.test/");
}

TEST_F(CallSettings, OfRecordingsLeaveTheOthersAlone) {
    {
        Company company(user.server.CompanyFile());
        Entry& options = company["recording"].FindOrAdd("user", "00000000011");
        options.Set("by-hand", "1");
        options.Set("listen", "3");
        options.Set("folder", "/old");
        company.Save();
    }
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
    EXPECT_EQ(minutes, "60");
}

}  // namespace
