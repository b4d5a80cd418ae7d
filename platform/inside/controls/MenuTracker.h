#pragma once

#include "platform/inside/controls/MenuWindow.h"

#include <memory>
#include <vector>

// A popup menu with its open sub-menus, from opening to the choice (private to the layer). The windows below keep the activation
// and the focus; the keys go to the menu all the same.
class MenuTracker {
public:
    MenuTracker(CMenu& menu, UINT flags, CPoint place);
    ~MenuTracker();
    int Run(HWND owner);  // the chosen command, 0 when there was none, or when the owner has gone

    void PointAt(CPoint screen);
    void Press(CPoint screen);
    void Release(CPoint screen);
    void FollowSelection(const MenuWindow& menu);  // opens the sub-menu of its selected item, closes others

private:
    MenuWindow& Top() { return *m_open.back(); }
    MenuWindow* MenuAt(CPoint screen) const;
    void Open(CMenu& menu, const CRect& beside);
    void CloseAfter(const MenuWindow& menu);
    void Choose(const MenuWindow& menu);
    void End(int chosen = 0);
    bool SeesMouse(const MSG& message);
    void OnKey(const MSG& message);
    void OnLetter(char letter);
    void OpenBySelection();

    CPoint m_place;
    std::vector<std::unique_ptr<MenuWindow>> m_open;  // each opened by the one before it
    HookId m_hook;
    int m_chosen = 0;
    bool m_hasEnded = false;
    bool m_isAimed = false;  // the pointer has been used on the menu: a release chooses
};
