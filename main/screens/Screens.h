#pragma once

#include "platform/geometry.h"

#include <vector>

class CallScreen;
class CESMainDlg;
class CPagerowMng;
class SubScreen;
class TrReply;

enum class Screen { Calls = 1, Phonebook, Callbacks };  // as the user's option for the first one counts them

// The main window's pages, one of which is shown, and their tabs.
class Screens {
public:
    Screens(CESMainDlg& main, CPagerowMng& tabs, CPoint place);

    void Show(Screen screen);
    void OnTabChosen();
    void FocusPage();
    bool PressKey(UINT key);  // held with Ctrl; false: it means nothing here
    void OfferTabs();         // those that the user's rights allow
    void TellStoreLoaded();
    void TellGroupsChanged();
    void TellCustomerSaved(const TrReply& card);

    CallScreen& Calls() const { return m_calls; }

private:
    struct Page {
        Screen screen;
        const char* name;
        SubScreen& window;
        bool (*isOffered)();
    };

    CPagerowMng& m_tabs;
    CallScreen& m_calls;
    std::vector<Page> m_pages;
    std::vector<const Page*> m_offered;  // as the tabs
};
