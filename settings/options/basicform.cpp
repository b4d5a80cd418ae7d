#include "settings/options/basicform.h"

#include "settings/options/FormRows.h"
#include "transactions/options.h"

namespace {

constexpr int width = 520;
constexpr COLORREF lines = RGB(204, 203, 204), blue = RGB(12, 19, 197);

FinishedControl Tick(const char* text) {
    return Button(CheckButton, text);
}

FinishedControl Seconds() {
    return TextField().With(EditSetNumberUnit, 2, 0);
}

}  // namespace

const DialogForm& basicsettings::Form() {
    static const DialogForm form = [] {
        constexpr const char* possibleSeconds = "초(입력값:0 ~ 60, 99:계속, 초기값 : 10)";
        FormRows rows(width);
        rows.Row(4002, "첫 화면 지정").Add(4003, 74, Radio("메인(초기값)")).Add(4004, 78, Radio("통화/문자기록"));
        rows.Add(4005, 56, Radio("주소록")).Add(4006, 60, Radio("콜백확인"));
        rows.Row(4035, "고객정보 첫화면 지정").Add(4050, 74, Radio("기업정보(메모)")).Add(4053, 78, Radio("통화내역"));
        rows.Add(4054, 60, Radio("상담관리"));
        rows.Row(4051, "문자발송 기본화면 지정").Add(4052, 98, Radio("1:1 문자채팅(초기값)")).Add(4055, 80, Radio("단체문자발송"));
        rows.Line(4007, lines);

        rows.Row(4008, "수신팝업 위치 지정").Add(4009, 58, Radio("좌측상단")).Add(4010, 58, Radio("우측상단"));
        rows.Add(4013, 58, Radio("화면중앙")).Add(4011, 58, Radio("좌측하단")).Add(4012, 90, Radio("우측하단(초기값)"));
        rows.RowBelow().Add(4014, 40, TextLabel("크기설정")).Add(4015, 40, Radio("작게")).Add(4017, 40, Radio("보통"));
        rows.Add(4016, 74, Radio("크게(초기값)"));
        rows.Row(4018, "지속시간").Add(CallSeconds, 24, Seconds()).Add(4020, 200, TextLabel(possibleSeconds));
        rows.Row(4062, "수신팝업 위치 이동").Add(4063, 58, Radio("위치고정"));
        rows.Add(4064, 58, Radio("위치이동").With(ButtonSetShadowText, 0).With(ButtonEnableWindow, 0));
        rows.Line(4021, lines);

        rows.Row(4022, "수신 CID 팝업 설정").Add(4023, 74, Tick("본인 번호 팝업")).Add(4024, 74, Tick("전체 번호 팝업"));
        rows.Add(ChosenLines, 74, Tick("지정 번호 팝업")).Add(LinesButton, 42, Becomes<CESFlatButton>("설정"));
        rows.RowBelow().Add(4026, 160, Tick("본인전화 다른 사용자에게 보이기"));
        rows.Row(4058, "수신 CID 팝업 타이틀").Add(4059, 58, Radio("내선번호")).Add(4060, 58, Radio("사용자명"));
        rows.Add(4061, 96, Radio("내선번호+사용자명")).Add(4065, 96, Radio("사용자명+내선번호"));
        rows.Line(4027, lines);

        rows.Row(4029, "문자수신 팝업 위치").Add(4030, 58, Radio("좌측하단")).Add(4031, 58, Radio("중앙하단"));
        rows.Add(4032, 90, Radio("우측하단(초기값)"));
        rows.Row(4033, "지속시간").Add(MessageSeconds, 24, Seconds()).Add(4037, 200, TextLabel(possibleSeconds));
        rows.Line(4034, lines);

        rows.Row(4038, "고객정보 자동 팝업").Add(4039, 150, Tick("전화 발신시 고객정보 자동 팝업"));
        rows.Add(4049, 160, Tick("중복 팝업 허용(미체크시 단일 팝업)"));
        rows.Line(4040, lines);

        rows.Row(4041, "실행 및 로그인").Add(StartsAlone, 150, Tick("윈도우 실행시 자동실행(초기값)"));
        rows.Add(LogsInAlone, 100, Tick("자동로그인(초기값)"));
        rows.Line(4043, lines);

        rows.Row(4045, "광고 애니메이션 설정").Add(4046, 100, Tick("애니메이션 설정"));
        rows.Row(4056, "Pelta 항상 위 고정").Add(4057, 160, Tick("Pelta을 항상 위에 고정합니다."));
        rows.Line(4047, lines);

        rows.Row(4066, "화면보호기 방지").Add(StaysAwake, 180, Tick("Pelta 실행 시 화면보호기 사용안함"));
        rows.RowBelow().Add(
            4068, 300,
            TextLabel("* 화면보호기, 절전모드 진입 시 Pelta 연결이 끊어질 수 있습니다.").With(LabelSetLabelTextColor, blue, 0));
        rows.controls.push_back({SaveButton, width / 2 - 21, rows.Bottom(), 42, 15, Becomes<CESFlatButton>("저장")});
        return DialogForm("", width, rows.Bottom() + 19, rows.controls, PageStyle);
    }();
    return form;
}

std::vector<OptionChoice> basicsettings::BasicChoices() {
    using namespace tr2007;
    std::vector<OptionChoice> choices = {
        {customerTab, {{4050, "0"}, {4053, "1"}, {4054, "2"}}},
        {receptionPopupPosition,
         {{4009, "LeftnTop"}, {4010, "RightnTop"}, {4013, "Center"}, {4011, "LeftnBottom"}, {4012, "RightnBottom"}}},
        {receptionSize, {{4015, "S"}, {4017, "M"}, {4016, "L"}}},
        {cidPopup, {{4023, "0"}, {4024, "1"}, {ChosenLines, "2"}}},
        {cidOrderView, {{4026}}},
        {letterPopupPosition, {{4030, "2"}, {4031, "1"}, {4032, "0"}}},
        {clientAutoPopup, {{4039}}},
        {openNewScreen, {{4049}}},
        {animationBanner, {{4046}}}};
    for (const OptionChoice& choice : MainUsersChoices()) choices.push_back(choice);
    return choices;
}

std::vector<OptionChoice> basicsettings::MainUsersChoices() {
    return {{tr2007::firstScreen, {{4003, "0"}, {4004, "1"}, {4005, "2"}, {4006, "3"}}},
            {tr2007::messageWindow, {{4052, "0"}, {4055, "1"}}}};
}

std::vector<OptionChoice> basicsettings::PopupChoices() {
    using namespace tr3036;
    return {{popupMovable, {{4063, "0"}, {4064, "1"}}},
            {popupTitle, {{4059, "0"}, {4060, "1"}, {4061, "2"}, {4065, "3"}}},
            {alwaysOnTop, {{4057}}}};
}
