#include "stats/intro/CESStatsIntro.h"

#include "stats/intro/CESStatsIntro_Comp.h"
#include "uibase/dialog/CPictureEx.h"
#include "uibase/dialog/finished.h"
#include "uibase/dialog/pages.h"

namespace {

using C = CESStatsIntro;

const DialogForm& Form() {
    static const DialogForm form("", 815, 493,
                                 {
                                     {C::Back, 28, 238, 18, 17, IconButton("btn_left", "이전")},
                                     {C::Splash, 74, 6, 664, 480, Becomes<CPictureEx>("intro_spl_0.jpg")},
                                     {C::Sections, 74, 6, 664, 480, ""},
                                     {C::Forward, 765, 238, 18, 17, IconButton("btn_right", "다음")},
                                 },
                                 PageStyle);
    return form;
}

}  // namespace

const MessageTable& CESStatsIntro::Messages() const {
    static const MessageTable table =
        MessageTable::After(Table()).On(WM_BUTTON_CLICK, Back, &C::Turn).On(WM_BUTTON_CLICK, Forward, &C::Turn);
    return table;
}

CESStatsIntro::CESStatsIntro() : ShrinkingPage(Form()) {}

BOOL CESStatsIntro::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    PlacePage<CESStatsIntro_Comp>(*this, Sections).ShowWindow(SW_HIDE);
    RememberPlaces();
    return TRUE;
}

void CESStatsIntro::Turn() {
    const bool showsSections = GetDlgItem(Splash)->IsWindowVisible();
    GetDlgItem(Splash)->ShowWindow(showsSections ? SW_HIDE : SW_SHOW);
    GetDlgItem(Sections)->ShowWindow(showsSections ? SW_SHOW : SW_HIDE);
}
