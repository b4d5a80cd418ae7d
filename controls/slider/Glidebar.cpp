#include "controls/slider/Glidebar.h"

#include "controls/slider/CGlidebarCtrl.h"

namespace {

CGlidebarCtrl& Pager(CWnd* ctrl) {
    return static_cast<CGlidebarCtrl&>(*ctrl);
}

void SetColour(CWnd* ctrl, COLORREF CGlidebarCtrl::Colours::*which, COLORREF colour, int redraw) {
    Pager(ctrl).GetColours().*which = colour;
    if (redraw) Pager(ctrl).Redraw();
}

}  // namespace

CWnd* CreateGlidebarCtrl(CWnd* owner) {
    return new CGlidebarCtrl(owner);
}

int DestroyGlidebarCtrl(CWnd* ctrl) {
    delete ctrl;
    return 1;
}

// Pages

void SliderInitSlider(CWnd* ctrl) {
    Pager(ctrl).Reset();
}

void SliderSetPageCount(CWnd* ctrl, int rowsPerPage) {
    Pager(ctrl).SetRowsPerPage(rowsPerPage);
}

void SliderSetTotalCount(CWnd* ctrl, int totalRows) {
    Pager(ctrl).SetTotal(totalRows);
}

int SliderGetTotalCount(CWnd* ctrl) {
    return Pager(ctrl).Total();
}

int SliderGetCurrentPage(CWnd* ctrl) {
    return Pager(ctrl).Page();
}

int SliderGetCurrentPos(CWnd* ctrl) {
    return Pager(ctrl).FirstRow();
}

// Looks

void SliderSetDrawBorder(CWnd* ctrl, int draw) {
    Pager(ctrl).SetDrawBorder(draw);
}

// The background stays white, also under the other pages.
void SliderSetSliderBackColor(CWnd* ctrl, COLORREF, COLORREF selected, int redraw) {
    SetColour(ctrl, &CGlidebarCtrl::Colours::selectedBack, selected, redraw);
}

// The current page's number has the colour of the others.
void SliderSetSliderTextColor(CWnd* ctrl, COLORREF normal, COLORREF, int redraw) {
    SetColour(ctrl, &CGlidebarCtrl::Colours::text, normal, redraw);
}

void SliderSetSliderOverColor(CWnd* ctrl, COLORREF colour, int redraw) {
    SetColour(ctrl, &CGlidebarCtrl::Colours::over, colour, redraw);
}

void SliderSetSliderBorderColor(CWnd* ctrl, COLORREF colour, int redraw) {
    SetColour(ctrl, &CGlidebarCtrl::Colours::border, colour, redraw);
}

void SliderSetControlFont(CWnd* ctrl, int points, const char* face) {
    Pager(ctrl).SetControlFonts(ctrl, points, face);
}

void SliderSetParentFont(CWnd* ctrl, CFont** normal, CFont** bold) {
    Pager(ctrl).SetParentFonts(normal, bold);
}

int SliderSetFontBold(CWnd* ctrl, int bold) {
    Pager(ctrl).SetBold(bold);
    return bold;
}
