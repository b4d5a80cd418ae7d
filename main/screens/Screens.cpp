#include "main/screens/Screens.h"

#include "main/CESMainDlg.h"
#include "main/screens/CallbackScreen.h"
#include "main/screens/CallScreen.h"
#include "main/screens/PhonebookScreen.h"
#include "store/options/services.h"
#include "uibase/dialog/CPagerowMng.h"

#include <algorithm>

namespace {

template <class Page>
Page& Open(CESMainDlg& main, const CWnd* tabs, CPoint place) {
    auto* page = new Page(main);  // deletes itself with the main window
    page->Create(&main);
    page->SetWindowPos(tabs, place.x, place.y, 0, 0, SWP_NOSIZE | SWP_HIDEWINDOW);  // the Tab key comes to it after the tabs
    return *page;
}

}  // namespace

Screens::Screens(CESMainDlg& main, CPagerowMng& tabs, CPoint place)
    : m_tabs(tabs),
      m_calls(Open<CallScreen>(main, tabs, place)),
      m_pages{{Screen::Calls, "통화/문자", m_calls, nullptr},
              {Screen::Phonebook, "주소록", Open<PhonebookScreen>(main, tabs, place), nullptr},
              {Screen::Callbacks, "콜백", Open<CallbackScreen>(main, tabs, place), Has<GetUseCallback>}} {}

void Screens::OfferTabs() {
    const short current = TabGetCurrentTab(m_tabs);
    const Page* const shown = current >= 0 ? m_offered[current] : &m_pages.front();
    m_offered.clear();
    TabDeleteAllTab(m_tabs);
    for (const Page& page : m_pages) {
        if (page.isOffered && !page.isOffered()) continue;
        m_offered.push_back(&page);
        TabInsertNormal(m_tabs, page.name, 0);
    }
    Show(shown->screen);
}

void Screens::Show(Screen screen) {
    const auto page = std::ranges::find(m_offered, screen, [](const Page* each) { return each->screen; });
    if (page != m_offered.end()) TabSetCurSel(m_tabs, static_cast<short>(page - m_offered.begin()));
}

void Screens::OnTabChosen() {
    const Page& chosen = *m_offered[TabGetCurrentTab(m_tabs)];
    for (const Page& page : m_pages) page.window.ShowWindow(&page == &chosen ? SW_SHOW : SW_HIDE);
    chosen.window.OnShown();
}

void Screens::FocusPage() {
    const short tab = TabGetCurrentTab(m_tabs);
    if (tab >= 0) m_offered[tab]->window.FocusFirst();
}

bool Screens::PressKey(UINT key) {
    const int tabs = TabGetTabCount(m_tabs), current = TabGetCurrentTab(m_tabs), step = IsKeyDown(VK_SHIFT) ? tabs - 1 : 1;
    const int wanted = key == VK_TAB ? (current + step) % tabs : static_cast<int>(key) - '1';
    if (wanted < 0 || wanted >= tabs) return false;
    TabSetCurSel(m_tabs, static_cast<short>(wanted));
    FocusPage();
    return true;
}

void Screens::TellStoreLoaded() {
    OfferTabs();
    for (const Page& page : m_pages) page.window.OnStoreLoaded();
    TellGroupsChanged();
}

void Screens::TellGroupsChanged() {
    for (const Page& page : m_pages) page.window.OnGroupsChanged();
}

void Screens::TellCustomerSaved(const TrReply& card) {
    for (const Page& page : m_pages) page.window.OnCustomerSaved(card);
}
