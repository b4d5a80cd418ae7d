#include "settings/options/advancedform.h"

#include "phonedlg/Callbench.h"
#include "settings/lines/CESCallBack.h"
#include "settings/lines/CESRefusalLetter.h"
#include "settings/lines/CESTurnover.h"
#include "settings/lists/CESUserItem.h"
#include "settings/messages/CESTemplate.h"
#include "settings/options/FormRows.h"
#include "stats/Tallybook.h"
#include "transactions/options.h"
#include "uibase/dialog/opendialogs.h"

namespace {

constexpr int width = 519;
constexpr COLORREF lines = RGB(189, 194, 195);

template <class Dialog, int... values>
int Open() {
    return OpenDialog<Dialog>(values...), 1;
}

struct Feature {
    int button;
    const char* caption;
    int (*open)();
    int label = 0;  // before the button
    const char* name = "";
};
struct FeatureRow {
    int label;
    const char* name;
    std::vector<Feature> features;
};

const std::vector<FeatureRow>& FeatureRows() {
    static const std::vector<FeatureRow> rows = {
        {4015, "문자 수신거부", {{4029, "설정", Open<CESRefusalLetter>}}},
        {4023,
         "문자 템플릿",
         {{4019, "설정", Open<settings::CESTemplate, 1>, 4033, "기본1"},
          {4020, "설정", Open<settings::CESTemplate, 2>, 4031, "기본2"}}},
        {4026, "멀티번호 수신", {{4022, "회선설정", Open<CESTurnover>}}},
        {4032, "콜백 기능", {{4038, "설정", Open<CESCallBack>}}},
        {4017, "사용자 지정항목", {{4030, "설정", Open<CESUserItem>}}},
        {4025, "문자 자동발송", {{4046, "문자설정", ShowAutoLetterOption}}},
        {4059,
         "콜통계관리",
         {{4061, "팝업설정", ShowOptionPopup}, {4062, "그룹설정", ShowStatsGroup}, {4063, "대표번호설정", ShowStatsDirect}}},
        {4009, "웹연동", {{4067, "웹연동설정", ShowWebLinkOption}}},
        {4065, "reduva", {{4058, "파블렛설정", ShowAutoPavletOption}}},
        {4069, "공유회선 목록조회", {{4070, "보 기", ShowBLFSharingCompanies}}},
    };
    return rows;
}

}  // namespace

const DialogForm& advancedsettings::Form() {
    static const DialogForm form = [] {
        constexpr int buttonWidth = 62;
        FormRows rows(width);
        for (const FeatureRow& row : FeatureRows()) {
            rows.Row(row.label, row.name);
            for (const Feature& feature : row.features) {
                if (feature.label) rows.Add(feature.label, 24, feature.name);
                rows.Add(feature.button, buttonWidth, Becomes<CESFlatButton>(feature.caption));
            }
        }
        rows.Line(4007, lines);
        rows.Row(4027, "통화/문자 지정 설정").Add(SeesOwnCallsOnly, 60, Button(CheckButton, "사용"));
        rows.Row(4044, "멀티 로그인").Add(HasSeveralLines, 60, Button(CheckButton, "사용"));
        rows.Line(4021, lines);
        rows.Row(4041, "녹취저장위치").Add(Folder, 270, TextField().With(EditSetLimitText, tr3036::recordPath.width));
        rows.Add(FolderButton, 42, Becomes<CESFlatButton>("변경"));
        rows.RowBelow().Add(InFolder, 140, Button(RadioButton, "경로지정(네트워크 드라이브)").With(ButtonSetShadowText, 0));
        rows.Add(OnServer, 160, Button(RadioButton, "녹취서버IP 사용 (Tapewise연동)").With(ButtonSetShadowText, 0));
        rows.Row(4010, "녹취설정").Add(ByHand, 44, Button(CheckButton, "사용"));
        rows.Add(WholeCalls, 58, Button(RadioButton, "전수녹취").With(ButtonSetShadowText, 0));
        rows.Add(PartsOfCalls, 58, Button(RadioButton, "부분녹취").With(ButtonSetShadowText, 0));
        FinishedControl directions = Combo();
        directions.With(ComboAddString, "전체", "0", "")
            .With(ComboAddString, "수신", "1", "")
            .With(ComboAddString, "발신", "2", "");
        rows.Row(DirectionName, "자동녹취설정").Add(Direction, 60, directions.With(ComboSetCurSel, 0));
        rows.controls.push_back({SaveButton, width / 2 - 21, rows.Bottom() + 6, 42, 15, Becomes<CESFlatButton>("저장")});
        return DialogForm("", width, rows.Bottom() + 25, rows.controls, PageStyle);
    }();
    return form;
}

std::vector<OptionChoice> advancedsettings::RecordingChoices() {
    return {{tr3036::recordManual, {{ByHand}}},
            {tr3036::recordPart, {{WholeCalls, "1"}, {PartsOfCalls, "2"}}},
            {tr3036::listenType, {{InFolder, "0"}, {OnServer, "1"}}}};
}

void advancedsettings::OpenFeature(int button) {
    for (const FeatureRow& row : FeatureRows())
        for (const Feature& feature : row.features)
            if (feature.button == button) feature.open();
}
