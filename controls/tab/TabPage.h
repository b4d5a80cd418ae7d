#pragma once

#include "controls/tab/Pagerow.h"
#include "platform/system/library.h"

// The window that belongs to a tab, made when the tab first needs it.
class TabPage {
public:
    explicit TabPage(MakeTabPage make) : m_make(make) {}
    TabPage(CString library, CString screen, bool isKept) : m_file(library), m_screen(screen), m_isKept(isKept) {}

    CWnd* Window() const { return m_window.get(); }
    bool Create(TabPageSetup setup);  // false: there is no such page
    void Leave();                     // some pages end when their tab is left

private:
    static constexpr UINT pageId = 999;

    MakeTabPage m_make = nullptr;
    CString m_file;
    CString m_screen;
    bool m_isKept = true;
    std::unique_ptr<LoadedLibrary, void (*)(HMODULE)> m_library{nullptr, FreeLibrary};  // outlives its window
    std::unique_ptr<CWnd> m_window;
};
