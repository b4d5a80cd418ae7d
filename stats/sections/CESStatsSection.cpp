/*
 * Shows the pages of a statistics section under a row of tabs. The pages are all made when the
 * dialog opens and stay; choosing a tab only shows one and hides the rest. Their order in m_pages
 * is that of the tabs, and this is what links a tab to its page.
 */
#include "stats/sections/CESStatsSection.h"

#include "uibase/dialog/CPagerowMng.h"

#include <algorithm>

namespace {

constexpr COLORREF frameColour = RGB(160, 160, 160);

const DialogForm& Form() {
    static const DialogForm form(
        "", 812, 492,
        {{CESStatsSection::Tabs, 0, 3, 810, 17, Becomes<CPagerowMng>(static_cast<int>(FolderTabs)).With(TabSetControlFont, 9, "")}},
        PageStyle);
    return form;
}

}  // namespace

const MessageTable& CESStatsSection::Messages() const {
    using C = CESStatsSection;
    static const MessageTable table = MessageTable::After(Table()).On(WM_SIZE, &C::OnSize).On(WM_TAB_SELCHANGE, Tabs, &C::ShowPage);
    return table;
}

CESStatsSection::CESStatsSection(const StatsSection& section, const CounsellingTypes& types)
    : CESBaseDlgEx(Form()), m_section(section), m_types(types) {
    m_caption.border = 1;
    m_caption.frameColour = frameColour;
}

BOOL CESStatsSection::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    const CPagerowMng& tabs = Control<CPagerowMng>(Tabs);
    for (const StatsTab& tab : m_section.tabs) {
        CESBaseDlgEx* page = tab.makePage(m_types);
        page->Create(this);
        // Page and tab are added in the same step, so that both get the same index, on which
        // ShowPage relies.
        m_pages.push_back(page);
        TabInsertNormal(tabs, tab.caption, 0);
    }
    // OnSize leaves early as long as there are no pages, so they are given their place here,
    // before the first tab is chosen.
    OnSize();
    TabSetCurSel(tabs, m_section.firstTab);
    return TRUE;
}

void CESStatsSection::OnSize() {
    Default();
    if (m_pages.empty()) return;
    CRect place = GetClientRect();
    CWnd& tabs = *GetDlgItem(Tabs);
    CRect row = tabs.GetWindowRect();
    // The window rectangle is in screen coordinates, but MoveWindow wants those of the parent. The
    // tab row keeps its height and takes the full width; the pages share the area below it.
    ScreenToClient(row);
    tabs.MoveWindow(row.left, row.top, place.Width(), row.Height());
    place.top = row.bottom;
    for (CESBaseDlgEx* page : m_pages) page->MoveWindow(place);
}

void CESStatsSection::ShowPage(WPARAM, LPARAM tab) {
    for (std::size_t i = 0; i < m_pages.size(); ++i) m_pages[i]->ShowWindow(static_cast<LPARAM>(i) == tab ? SW_SHOW : SW_HIDE);
}
