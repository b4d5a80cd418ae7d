/*
 * Drives the dialling windows through their own controls and judges them by what follows: line
 * events, rows of the found list, the typed text or message boxes. The fixture keeps the last
 * opened window in phone, and the helpers work on it, so Open comes before Type, Typed or a click.
 * Requests are answered later, which is why results are mostly awaited with Until. The events of a
 * whole test gather in window.heard, from which Now takes the state of a line.
 */
#include "phonedlg/dialling/CVOVarezCall.h"
#include "phonedlg/dialling/CVOVarezThree.h"
#include "phonedlg/frame/CESWrapperDlg.h"
#include "tests/support/windows.h"
#include "tests/telephony/LoggedInLines.h"

namespace {

// Control ids counted up from 4001, so OtherNumbers is 4006 and Found is 4009. An item put in
// between shifts those that follow it.
enum Item { CallButton = 4001, ByNumber, ByName, Mobiles, Extensions, OtherNumbers, Number = 4008, Found };
using Phase = LineEvent::Phase;

// Gives the company 200 customers, keys 100 to 299. The first becomes "Park 100" with 02555000100,
// the number that the search for "Park" expects at the top.
void AddCustomers(Company& company) {
    for (int i = 100; i < 300; ++i) {
        Entry& customer = company["customers"].FindOrAdd("key", CString::Formatted("%d", i));
        customer.Set("name", CString::Formatted("Park %d", i));
        customer.Set("phone", CString::Formatted("02555000%d", i));
    }
}

class Dialling : public testing::Test, public LoggedInLines {
protected:
    Dialling() : LoggedInLines(AddCustomers) {}
    // Runs before the base class is destroyed, so the windows go while the logged-in lines still
    // exist.
    ~Dialling() override { CloseOpenDialogs(); }

    template <class Phone>
    Phone& Open() {
        Phone* opened = OpenPhoneWindow<Phone>(one);
        phone = opened;
        return *opened;
    }
    void Type(const char* number) const { EditSetWindowText(phone->GetDlgItem(Number), number, 1); }
    CString Typed() const {
        CString text;
        EditGetEditText(phone->GetDlgItem(Number), &text);
        return text;
    }
    // Looks from the newest event back, so the latest phase of the line counts. A line without
    // events is Over too, so Over alone does not prove that there was a call.
    Phase Now(const char* line) const {
        for (auto event = window.heard.rbegin(); event != window.heard.rend(); ++event)
            if (event->userId == line) return event->phase;
        return Phase::Over;
    }

    CVOVarezBase* phone = nullptr;
};

TEST_F(Dialling, TakesDigitsAtOnce) {
    // The focus lies in a child window inside the number field, hence IsChild and not a comparison
    // with the field itself.
    const auto typesNumber = [&] { return phone->GetDlgItem(Number)->IsChild(CWnd::GetFocus()) != 0; };
    Open<CVOVarezCall>();
    EXPECT_TRUE(Until(typesNumber));
    Open<CVOVarezThree>();
    EXPECT_TRUE(Until(typesNumber));
}

TEST_F(Dialling, FindsColleaguesAndCustomers) {
    Open<CVOVarezCall>();
    struct Search {
        int kind;
        std::vector<int> numbers;
        const char* searched;
        int found;
        const char* first;
    };
    for (const Search& search : {Search{ByName, {Extensions}, "이", 1, "602"},
                                 {ByName, {OtherNumbers}, "Park", 200, "02555000100"},  // more than one record holds
                                 {ByNumber, {Mobiles, Extensions}, "(010) 3456", 1, "01034567890"},
                                 {ByNumber, {Mobiles}, "999", 0, ""}}) {
        Click(*phone, search.kind);
        // Sets each box on or off, as the same window serves all the searches and would keep the
        // ticks of the one before.
        for (const int kind : {Mobiles, Extensions, OtherNumbers})
            ButtonSetCurrentState(phone->GetDlgItem(kind), std::ranges::count(search.numbers, kind) > 0);
        Type(search.searched);
        phone->SendMessage(WM_EDIT_SEARCH, Number);
        CWnd* const list = phone->GetDlgItem(Found);
        EXPECT_TRUE(Until([&] { return GridworkGetRowCount(list) == search.found; })) << search.searched;
        if (search.found == 0) continue;
        phone->SendMessage(WM_GRID_CELLCLICK, Found);
        EXPECT_EQ(Typed(), search.first);
    }
}

TEST_F(Dialling, TellsWhyTheServerFindsNothing) {
    Open<CVOVarezCall>();
    // With this box off no kind of number is left to search, which is what the message complains
    // about.
    ButtonSetCurrentState(phone->GetDlgItem(Mobiles), 0);
    Type("010");
    BoxReader boxes;
    phone->SendMessage(WM_EDIT_ENTER, Number);
    ASSERT_TRUE(Until([&] { return !boxes.texts.empty(); }));
    EXPECT_EQ(boxes.texts.front(), "찾을 번호의 종류를 하나 이상 고르세요.");
}

TEST_F(Dialling, CallsWhatIsTypedForItsCustomer) {
    CallDialInfo customer;
    customer.customerKey = "00000000002";
    // The hyphens stand elsewhere than in the number typed below; the customer is recognised by
    // the digits 0102345678.
    customer.secondNumber = "010-2345678";
    Open<CVOVarezCall>().Dial("010", &customer, 1);
    Click(*phone, CallButton);
    EXPECT_EQ(Now(one), Phase::Over) << "the prefix alone";
    Type("010-234-5678");
    // An empty Dial has to leave the typed number and the customer as they are: the event below
    // still carries both.
    FirstOpenPhone<CVOVarezCall>()->Dial("", nullptr, 1);
    Click(*phone, CallButton);
    ASSERT_TRUE(Until([&] { return Now(one) == Phase::Dials; }));
    EXPECT_EQ(window.heard.back().number, "0102345678");
    EXPECT_EQ(window.heard.back().customerKey, "00000000002");
    EXPECT_FALSE(FirstOpenPhone<CVOVarezCall>());

    Open<CVOVarezCall>().Dial("602", &customer, 1);
    Click(*phone, CallButton);
    ASSERT_TRUE(Until([&] { return Now(two) == Phase::Rings; }));
    EXPECT_TRUE(window.heard.back().customerKey.IsEmpty()) << "somebody else's number";
}

TEST_F(Dialling, TypesWithThePad) {
    Open<CVOVarezCall>();
    // The pad has no id here, so it is found as the window 60 pixels below the middle of the
    // dialog, in screen coordinates. The points below are relative to the pad.
    CWnd* const pad = WindowFromPoint(CRect(phone->GetWindowRect()).CenterPoint() + CPoint(0, 60));
    constexpr LPARAM five = MAKELONG(70, 70), six = MAKELONG(120, 70), zero = MAKELONG(70, 170), star = MAKELONG(20, 170);
    const auto press = [&](LPARAM down, LPARAM up, UINT message = WM_LBUTTONDOWN) {
        pad->SendMessage(message, 0, down);
        pad->SendMessage(WM_LBUTTONUP, 0, up);
    };
    press(five, five);
    // Pressed on five but let go on six, this types nothing. The presses give 5, nothing, 0, 0
    // from the double click and *, so "500*".
    press(five, six);
    press(zero, zero);
    press(zero, zero, WM_LBUTTONDBLCLK);
    press(star, star);
    EXPECT_EQ(Typed(), "500*");
}

TEST_F(Dialling, BringsAThirdPartyIn) {
    server.Push({"call", outside, one});
    ASSERT_TRUE(Until([&] { return Now(one) == Phase::Rings; }));
    ZlAnswer(one);
    ASSERT_TRUE(Until([&] { return Now(one) == Phase::Talks; }));
    Open<CVOVarezThree>();
    // Index of the first event after the click without a number. It may be read once line two
    // rings, as that event has then been added.
    const std::size_t before = window.heard.size();
    Click(*phone, CallButton);
    Type("60-2");
    Click(*phone, CallButton);
    ASSERT_TRUE(Until([&] { return Now(two) == Phase::Rings; }));
    EXPECT_NE(window.heard[before].phase, Phase::Over) << "without a number the call goes on as it was";
    ZlAnswer(two);
    EXPECT_TRUE(Until([&] { return Now(one) == Phase::Talks && Now(two) == Phase::Talks; }));
    server.Push({"hangup", outside, one});
    EXPECT_EQ(ZlIsCalling(two), 1) << "the others are in one call";
}

TEST_F(Dialling, AsksOnceWhetherToConnectAgain) {
    constexpr const char* unconnected = "0215881003";
    AddUser(unconnected, LineProduct::Centrex, "wrong");
    ASSERT_TRUE(Until([&] { return window.isLocked; }));
    phone = OpenPhoneWindow<CVOVarezThree>(unconnected);
    Type("602");
    // Answers the question with No. Neither a second question nor an error may follow, so one text
    // is kept.
    const BoxReader boxes(BoxReader::No);
    Click(*phone, CallButton);
    EXPECT_EQ(boxes.texts.size(), 1U);
}

}  // namespace
