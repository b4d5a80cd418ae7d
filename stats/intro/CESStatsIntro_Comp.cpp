#include "stats/intro/CESStatsIntro_Comp.h"

#include "stats/intro/SectionIntro.h"
#include "uibase/dialog/CPictureEx.h"
#include "uibase/dialog/finished.h"

namespace {

using C = CESStatsIntro_Comp;

constexpr int buttons[] = {C::Company, C::Result, C::Kind};

const DialogForm& Form() {
    static const DialogForm form("", 664, 480,
                                 {
                                     {C::Title, 0, 0, 664, 50, Becomes<CPictureEx>("sp_title.jpg")},
                                     {C::Company, 0, 55, 120, 120, IconButton("sp_company", "회사")},
                                     {C::Result, 270, 55, 120, 120, IconButton("sp_result", "상담유형")},
                                     {C::Kind, 543, 55, 120, 120, IconButton("sp_kind", "업종")},
                                     {C::Page, 0, 177, 664, 303, ""},
                                 },
                                 PageStyle);
    return form;
}

}  // namespace

const MessageTable& CESStatsIntro_Comp::Messages() const {
    static const MessageTable table = [] {
        MessageTable rows = MessageTable::After(Table());
        for (const int button : buttons) rows.On(WM_BUTTON_CLICK, static_cast<WPARAM>(button), &C::ShowPage);
        return rows;
    }();
    return table;
}

CESStatsIntro_Comp::CESStatsIntro_Comp() : ShrinkingPage(Form()) {}

BOOL CESStatsIntro_Comp::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    CRect place = GetDlgItem(Page)->GetWindowRect();
    ScreenToClient(place);
    GetDlgItem(Page)->DestroyWindow();
    for (const SectionQuestions& section : IntroducedSections()) {
        auto* page = new SectionIntro(section);
        page->Create(this);
        page->MoveWindow(place);
        m_pages.push_back(page);
    }
    m_pages.front()->ShowWindow(SW_SHOW);
    RememberPlaces();
    return TRUE;
}

void CESStatsIntro_Comp::ShowPage(WPARAM button, LPARAM) {
    for (std::size_t i = 0; i < m_pages.size(); ++i)
        m_pages[i]->ShowWindow(static_cast<int>(button) == buttons[i] ? SW_SHOW : SW_HIDE);
}
