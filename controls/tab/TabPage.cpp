/*
 * Makes a tab's page, either with a factory function or through the CreateESXScreen export of a
 * library, and ends it when the tab is left, unless it is kept.
 */
#include "controls/tab/TabPage.h"

bool TabPage::Create(TabPageSetup setup) {
    if (m_make) {
        m_window = m_make();
        if (!m_window) return false;
        m_window->Create("", "", WS_CHILD | WS_VISIBLE, setup.place, setup.row, pageId);
        // The window must exist before it can receive this; the pointer is good only during the
        // call, as setup is a local copy.
        m_window->SendMessage(WM_SCREEN_SETUP, 0, reinterpret_cast<LPARAM>(&setup));
        return true;
    }
    setup.screen = m_screen;
    m_library.reset(LoadLibrary(m_file));
    if (auto* create = ExportOf<CreateESXScreenFunction>(m_library.get(), "CreateESXScreen")) m_window.reset(create(setup));
    return m_window != nullptr;
}

void TabPage::Leave() {
    if (m_isKept) return;
    // The window goes first, as its code may lie in the library that is unloaded next.
    m_window.reset();
    m_library.reset();
}
