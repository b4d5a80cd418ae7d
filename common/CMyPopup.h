#pragma once

#include "platform/controls/CMenu.h"

struct CInfoMenuData;

// A popup menu in the system's own look.
class CMyPopup : public CMenu {
public:
    CMyPopup();
    ~CMyPopup() override;

    void CreatePopup();  // empties it
    void AppendItem(const char* text, UINT id, bool marked = false);
    void AppendSeparator();
    void AppendSubMenu(const char* text, std::unique_ptr<CMyPopup> subMenu);
    // At a place of the screen; the chosen item's id, 0 when there was none. The owner hears nothing of it.
    int TrackPopup(int x, int y, CWnd* owner, UINT flags = 0);
    void DestroyMenu();

    void DrawItem(DRAWITEMSTRUCT* item) override;
    void MeasureItem(MEASUREITEMSTRUCT* item) override;

private:
    void Append(std::unique_ptr<CInfoMenuData> item);

    std::vector<std::unique_ptr<CInfoMenuData>> m_items;
};

struct CInfoMenuData {
    CString text;
    UINT flags = MF_OWNERDRAW;
    UINT id = 0xFFFFFFFF;
    bool marked = false;
    std::unique_ptr<CMyPopup> subMenu;
};
