#include "stats/intro/SectionIntro.h"

#include "common/formatting.h"
#include "common/sitesettings.h"
#include "platform/system/shell.h"
#include "uibase/dialog/CPictureEx.h"
#include "uibase/dialog/finished.h"

namespace {

constexpr int questionPoints = 12;
constexpr COLORREF questionColour = RGB(80, 80, 80);

struct Question {
    const char* text;
    int y, height;
};

SectionQuestions Section(const char* ground, const char* example, COLORREF colour, int firstVideo,
                         const std::vector<Question>& questions) {
    std::vector<FormControl> controls;
    for (int i = 0; i < static_cast<int>(questions.size()); ++i) {
        const Question& question = questions[i];
        controls.push_back({SectionIntro::FirstQuestion + i, 402, question.y, 255, question.height,
                            TextLabel(question.text)
                                .With(LabelSetControlFont, questionPoints, "")
                                .With(LabelSetUsedMultiline)
                                .With(LabelSetLabelBackColor, colour, 0)
                                .With(LabelSetLabelTextColor, questionColour, 0)});
        controls.push_back({SectionIntro::FirstVideo + i, 420, question.y + question.height + 1, 90, 20,
                            Button(PushButton, "▶ 동영상보기")
                                .With(ButtonSetBtnBackColor, colour, colour, 0)
                                .With(ButtonSetControlFont, questionPoints, "")});
    }
    controls.push_back({SectionIntro::Example, 5, 68, 390, 230, Becomes<CPictureEx>(example)});
    controls.push_back({SectionIntro::Ground, 0, 0, 663, 303, Becomes<CPictureEx>(ground)});
    return {DialogForm("", 664, 303, controls, PageStyle), firstVideo, static_cast<int>(questions.size())};
}

}  // namespace

const std::vector<SectionQuestions>& IntroducedSections() {
    constexpr int line = 16, twoLines = 31;
    static const std::vector<SectionQuestions> sections = {
        Section("sp_Comp0.jpg", "sp_grp1.jpg", RGB(122, 209, 228), 0,
                {{"● 회사 내 부서간 월별 통화량이 알고 싶어요!", 68, line},
                 {"● 회사 직원들 월 통화량을 알고 싶어요!", 119, line},
                 {"● 회사 통화량이 가장 많은 시간대를 \r\n    알고 싶어요!", 170, twoLines},
                 {"● 한눈에 볼 수 있는 회사 현황! \r\n    통화 상태 별 건수를 알고 싶어요.", 236, twoLines}}),
        Section("sp_Comp1.jpg", "sp_grp2.jpg", RGB(199, 226, 159), 4,
                {{"● 월 신규상담 건수를 비교해보고 싶어요!", 68, line},
                 {"● 요즘 우리 회사에 \r\n    어떤 유형의 전화가 가장 많은지 궁금해요!", 119, twoLines}}),
        Section("sp_Comp2.jpg", "sp_grp3.jpg", RGB(250, 177, 98), 6,
                {{"● 우리 회사와 같은 업종의 통화량을 알고 싶어요!", 68, line}}),
    };
    return sections;
}

const MessageTable& SectionIntro::Messages() const {
    static const MessageTable table = MessageTable::After(Table()).On(WM_BUTTON_CLICK, &SectionIntro::ShowVideo);
    return table;
}

BOOL SectionIntro::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    for (int i = 0; i < m_section.videos; ++i)
        if (AddressOf(FirstVideo + i).IsEmpty()) GetDlgItem(FirstVideo + i)->ShowWindow(SW_HIDE);
    RememberPlaces();
    return TRUE;
}

CString SectionIntro::AddressOf(int button) const {
    std::vector<CString> addresses;
    SplitString(GetSiteSetting(SiteSetting::StatisticsVideos), " ", addresses);
    const auto index = static_cast<std::size_t>(m_section.firstVideo + button - FirstVideo);
    return index < addresses.size() ? addresses[index] : CString();
}

void SectionIntro::ShowVideo(WPARAM button, LPARAM) {
    OpenWebPage(AddressOf(static_cast<int>(button)));
}
