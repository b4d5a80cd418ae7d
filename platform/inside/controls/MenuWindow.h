/*
 * Declares a window that shows the items of one CMenu as rows, with at most one row selected and
 * the rows able to scroll. Items are known by number, and -1 stands for none both in Select and in
 * ItemAt. Callers work in screen coordinates through ItemAt and ItemOnScreen, while RowOf works in
 * client coordinates.
 */
#pragma once

#include "platform/controls/CMenu.h"
#include "platform/window/CWnd.h"

#include <vector>

class MenuTracker;

// One open popup menu (private to the layer).
class MenuWindow : public CWnd {
public:
    MenuWindow(CMenu& menu, MenuTracker& tracker);

    CSize Size() const { return m_size; }
    void ShowAt(CPoint corner);  // kept on its monitor
    CMenu& Menu() const { return m_menu; }

    int Selected() const { return m_selected; }
    const CMenu::Item* SelectedItem() const;
    void Select(int item);  // -1: none
    void SelectNext(int direction, int from);
    int ItemAt(CPoint screen) const;  // -1: none
    CRect ItemOnScreen(int item) const;

private:
    const MessageTable& Messages() const override;
    void OnPaint();
    BOOL OnEraseBackground(CDC& dc);
    void OnMouseMove(UINT keys, CPoint point);
    void OnButtonDown(UINT keys, CPoint point);
    void OnButtonUp(UINT keys, CPoint point);
    LRESULT OnMouseWheel(WPARAM wParam, LPARAM lParam);
    void OnTimer(UINT timer);

    void Arrange();
    CRect RowOf(int item) const;  // in client coordinates
    void Scroll(int offset);
    void DrawRow(CDC& dc, int item);
    void DrawText(CDC& dc, const CMenu::Item& item, CRect row, bool isSelected);
    bool DrawByMenu(CDC& dc, const CMenu::Item& item, const CRect& row, bool isSelected);
    CSize Measure(CDC& dc, const CMenu::Item& item);

    // The menu and the tracker are held by reference, so both must outlive this window.
    CMenu& m_menu;
    MenuTracker& m_tracker;
    std::vector<CRect> m_rows;  // from the top of the first one
    CSize m_size;
    int m_selected = -1;
    int m_scroll = 0;
};
