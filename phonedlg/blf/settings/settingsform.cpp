#include "phonedlg/blf/settings/settingsform.h"

#include "platform/paint/CDC.h"
#include "uibase/dialog/CPagerowMng.h"
#include "uibase/dialog/finished.h"

using namespace lampsettings;

namespace {

constexpr COLORREF blue = RGB(12, 19, 197);
constexpr int left = 12, field = 92, width = 400;

FinishedControl Name(const char* text) {
    return TextLabel(text).With(LabelSetAlign, DT_RIGHT | DT_VCENTER | DT_SINGLELINE);
}

FinishedControl Check(const char* text) {
    return Button(CheckButton, text);
}

std::vector<FormControl> CommonControls(FormRow& row) {
    return {
        {4114, left, row, 76, 15, Name("첫 화면 지정")},
        {OpensLines, field, row, 70, 15, Radio("내선현황")},
        {OpensKeys, field + 84, row, 70, 15, Radio("단축다이얼")},
        {StaysHidden, field + 168, row, 80, 15, Radio("미르담 숨김")},
        {4115, left, ++row, 76, 15, Name("클릭액션")},
        {DoubleClick, field, row, 70, 15, Radio("더블클릭")},
        {OneClick, field + 84, row, 70, 15, Radio("원클릭")},
        {OneClickAndMenu, field + 168, row, 80, 15, Radio("원클릭 + 팝업")},
        {4125, left, ++row, 76, 15, Name("항상 위 고정")},
        {OnTop, field, row, 90, 15, Check("항상 위 고정")},
        {4127, left, ++row, 76, 15, Name("미르담 팝업 설정")},
        {4128, field, row, 296, 15, Check("전화 수신팝업 출력 시 미르담를 출력합니다. (본인 번호)")},
        {4129, field, ++row, 296, 15, Check("전화 수신팝업 출력 시 미르담를 출력합니다. (전체 번호)")},
        {4130, field, ++row, 296, 15, Check("작업표시줄에서 Pelta 선택 시 미르담를 출력합니다.")},
        {4131, field, ++row, 296, 15, Check("작업표시줄에서 미르담 선택 시 Pelta을 출력합니다.")},
        {4132, field, ++row, 296, 15, Check("Pelta 닫기 시 미르담도 함께 닫힙니다.")},
        {4133, left, ++row, 76, 15, Name("화면 형식")},
        {AsWindow, field, row, 82, 15, Radio("기본 미르담 화면")},
        {AsRow, field + 84, row, 82, 15, Radio("가로 Bar 화면")},
        {AsColumn, field + 168, row, 82, 15, Radio("세로 Bar 화면")},
        {4138, left, ++row, 76, 15, Name("Bar 1줄 아이콘 수")},
        {LampsInRow, field, row, 26, 15, TextField().With(EditSetNumberUnit, 2, 0)},
        {MostLamps, field + 30, row, 90, 15, TextLabel("/")},
        {4123, 6, 4, width - 12, row + 23, GroupBox("공통기능")},
        {Tabs, 6, row + 33, width - 12, 17, Becomes<CPagerowMng>(static_cast<int>(FolderTabs)).With(TabSetControlFont, 11, "")},
    };
}

std::vector<FormControl> LinesPage(FormRow row) {
    return {
        {5011, left, row, 100, 15, Name("회선 설정")},
        {LinesButton, 118, row, 50, 15, Becomes<CESFlatButton>("설 정")},
        {5012, left, ++row, 100, 15, Name("공유회선 목록조회")},
        {SharedButton, 118, row, 50, 15, Becomes<CESFlatButton>("보 기")},
        {5013, left, ++row, 100, 15, Name("돌려주기 자동문자발송")},
        {HandBackButton, 118, row, 50, 15, Becomes<CESFlatButton>("설 정")},
    };
}

std::vector<FormControl> KeysPage(FormRow row) {
    return {
        {5111, left, row, 100, 15, Name("회선 설정"), true},
        {KeysButton, 118, row, 50, 15, Becomes<CESFlatButton>("설 정"), true},
        {5112, left, ++row, 100, 15, Name("팝업메뉴 설정"), true},
        {KeyCalls, 118, row, 60, 15, Radio("전화걸기"), true},
        {KeyWrites, 182, row, 60, 15, Radio("문자발송"), true},
        {KeyAsks, 246, row, 100, 15, Radio("전화걸기+문자발송"), true},
    };
}

std::vector<FormControl> CompanyPage(FormRow row) {
    return {
        {5211, left, row, 100, 15, Name("자리비움 시간 설정"), true},
        {Minutes, 118, row, 36, 15, TextField().With(EditSetLimitText, 4).With(EditSetModifyStyle, 0, ES_NUMBER), true},
        {5212, 158, row, 14, 15, TextLabel("분"), true},
        {5213, 118, ++row, 276, 15,
         TextLabel("* 자리비움 기본 시간은 5분입니다. (설정가능시간 - 최소:1분 / 최대:1440분)")
             .With(LabelSetLabelTextColor, blue, 0),
         true},
        {5214, left, ++row, 100, 15, Name("공유 회선 설정"), true},
        {SharingButton, 118, row, 50, 15, Becomes<CESFlatButton>("설 정"), true},
        {5215, left, ++row, 100, 15, Name("자리비움 상태정보"), true},
        {ReasonsButton, 118, row, 50, 15, Becomes<CESFlatButton>("설 정"), true},
    };
}

}  // namespace

const std::vector<int>& lampsettings::ItemsOf(Tab tab) {
    static const std::vector<int> items[] = {{5011, LinesButton, 5012, SharedButton, 5013, HandBackButton},
                                             {5111, KeysButton, 5112, KeyCalls, KeyWrites, KeyAsks},
                                             {5211, Minutes, 5212, 5213, 5214, SharingButton, 5215, ReasonsButton}};
    return items[tab];
}

const DialogForm& lampsettings::Form() {
    static const DialogForm form = [] {
        FormRow row(18, 17);
        std::vector<FormControl> controls = CommonControls(row);
        row += 61;
        for (const std::vector<FormControl>& page : {LinesPage(row), KeysPage(row), CompanyPage(row)})
            for (const FormControl& control : page) controls.push_back(control);
        row += 88;
        controls.push_back({SaveButton, width / 2 - 25, row, 50, 15, Becomes<CESFlatButton>("저 장")});
        return DialogForm("미르담 환경설정", width, row + 22, std::move(controls));
    }();
    return form;
}
