#include "controls/edit/Typefield.h"
#include "store/Ledgerbase.h"
#include "telephony/Lineport.h"
#include "tests/main/OpenMainWindow.h"
#include "tests/support/BoxReader.h"
#include "tests/support/RealInput.h"

#include <set>

namespace {

std::set<std::string> Offered(Place place) {
    std::set<std::string> names;
    for (const FunctionGroup& group : FunctionsAt(place))
        for (const Function& function : group.functions) names.insert(function.name);
    return names;
}

TEST_F(MainWindow, OffersWhatTheUserMayUse) {
    EXPECT_TRUE(Offered(OnCaller).contains("예약콜"));
    SetUseReservationCall(GetCurrentID(), 0);
    EXPECT_FALSE(Offered(OnCaller).contains("예약콜"));
    EXPECT_FALSE(Offered(InMenu).contains("부가서비스 조회")) << "is for the operator";
}

TEST_F(MainWindow, OpensNothingForOtherWindowsThatTheUserMayNotUse) {
    SetUseReservationCall(GetCurrentID(), 0);
    BoxReader boxes;
    const ReservedCallRequest request{};
    EXPECT_EQ(
        window->SendMessage(WM_OPEN_FUNCTION, static_cast<WPARAM>(MainFunction::ReservedCall), reinterpret_cast<LPARAM>(&request)),
        0);
    EXPECT_EQ(boxes.texts.size(), 1U);
}

TEST_F(MainWindow, GivesTheOpenDiallerAnotherNumberWithoutAskingForTheLineAgain) {
    const auto call = [&](const Caller& caller) {
        window->SendMessage(WM_OPEN_FUNCTION, static_cast<WPARAM>(MainFunction::Call), reinterpret_cast<LPARAM>(&caller));
    };
    SetMultiLogin(0);
    call({.number = "0311234567"});
    const CWnd* const dialler = CWnd::FromHandle(FindWindow(nullptr, "전화 걸기"));
    ASSERT_TRUE(dialler);
    SetMultiLogin(1);
    call({.number = "01012345678", .customerKey = "00000000001"});
    CString number;
    EditGetEditText(dialler->GetWindow(GW_CHILD)->GetDlgItem(4008), &number);
    EXPECT_EQ(number, "01012345678");
}

TEST_F(MainWindow, HangsUpWhomTheUserTalksWithAndNotWhoIsOnHold) {
    using Phase = LineEvent::Phase;
    constexpr const char *first = "0215881001", *second = "0215881002";
    const auto become = [](const char* line, Phase phase) { return Until([=] { return ZlCallAtHand(line).phase == phase; }); };
    ASSERT_TRUE(Until([] { return ZlIsConnected(first) && ZlIsConnected(second); }));
    for (const auto& [line, number] : {std::pair{first, "0311234567"}, {second, "01012345678"}}) {
        server.Push({"call", number, line});
        ASSERT_TRUE(become(line, Phase::Rings));
        ZlAnswer(line);
        ASSERT_TRUE(become(line, Phase::Talks));
    }
    ZlHold(first);
    ASSERT_TRUE(become(first, Phase::Held));
    for (const FunctionGroup& group : FunctionsAt(InMenu))
        for (const Function& function : group.functions)
            if (CString(function.name) == "전화 끊기") function.open(*window, {});
    EXPECT_TRUE(become(second, Phase::Over));
    EXPECT_EQ(ZlCallAtHand(first).phase, Phase::Held);
}

TEST(Functions, AreAskedForByNumbersOfTheirOwn) {
    std::set<MainFunction> numbers;
    for (const FunctionGroup& group : Functions())
        for (const Function& function : group.functions)
            EXPECT_TRUE(function.number == MainFunction{} || numbers.insert(function.number).second) << function.name;
}

TEST_F(MainWindow, OpensTheCardFromTheMenuOfACaller) {
    RealInput input;
    CRect row;
    GridworkGetBodyCellRect(CallList(), 1, 2, &row);
    CallList()->ClientToScreen(row);
    const CPoint caller = row.CenterPoint();
    const TimerId chooses = SetTimer(nullptr, 0, 20, [&](HWND, TimerId timer) {
        const CWnd* menu = WindowFromPoint(caller + CPoint(10, 10));
        if (!menu || menu == CallList()) return;
        KillTimer(nullptr, timer);
        input.Type("Up");  // the last item
        input.Type("Return");
    });
    input.Click(caller, 3);
    EXPECT_TRUE(Until([] { return FindWindow(nullptr, "고객정보 및 전화목록") != nullptr; }));
    KillTimer(nullptr, chooses);
}

}  // namespace
