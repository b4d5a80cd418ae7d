#include "controls/button/Clickpad.h"

#include "controls/button/CClickpadCtrl.h"

namespace {

CClickpadCtrl& Button(CWnd* ctrl) {
    return static_cast<CClickpadCtrl&>(*ctrl);
}

}  // namespace

CWnd* CreateClickpadCtrl(CWnd* owner) {
    return new CClickpadCtrl(owner);
}

int DestroyClickpadCtrl(CWnd* ctrl) {
    delete ctrl;
    return 1;
}

int ButtonSetButtonStyle(CWnd* ctrl, short style, int option) {
    return Button(ctrl).SetStyle(style, option);
}

int ButtonSetBorderStyle(CWnd* ctrl, short border) {
    Button(ctrl).SetBorder(border);
    return border;
}

int ButtonSetText(CWnd* ctrl, const char* text, int redraw) {
    return Button(ctrl).SetCaption(text, redraw);
}

CString* ButtonGetText(CWnd* ctrl, CString* out) {
    if (out) *out = Button(ctrl).Caption();
    return out;
}

void ButtonSetAlign(CWnd* ctrl, UINT format, int exact) {
    Button(ctrl).SetFormat(exact ? format : format | DT_VCENTER | DT_SINGLELINE);
}

int ButtonSetToolTipMsg(CWnd* ctrl, const char* text) {
    return Button(ctrl).SetTip(text);
}

// Pictures

int ButtonSetImage(CWnd* ctrl, const char* base, int fitWindow, int redraw) {
    return Button(ctrl).SetPictures(base, fitWindow, redraw);
}

int ButtonSetImageDirect(CWnd* ctrl, const char* focused, const char* normal, const char* pressed, const char* disabled,
                         const char* hovered, int redraw) {
    return Button(ctrl).SetPictures({focused, normal, pressed, disabled, hovered}, redraw);
}

void ButtonRemoveImage(CWnd* ctrl) {
    Button(ctrl).RemovePictures();
}

int ButtonSetImageStretchType(CWnd* ctrl, int stretch) {
    Button(ctrl).SetStretch(stretch);
    return stretch;
}

int ButtonSetImageTextPosition(CWnd* ctrl, int position) {
    Button(ctrl).SetPictureText(position);
    return position;
}

// Looks

int ButtonSetUseDspFocus(CWnd* ctrl, int show) {
    Button(ctrl).SetShowFocus(show);
    return show;
}

int ButtonSetShadowText(CWnd* ctrl, int shadow) {
    return Button(ctrl).SetShadow(shadow);
}

int ButtonSetBtnBackColor(CWnd* ctrl, COLORREF normal, COLORREF checked, int redraw) {
    return Button(ctrl).SetBackColours({normal, checked}, redraw);
}

int ButtonSetBtnTextColor(CWnd* ctrl, COLORREF normal, COLORREF checked, int redraw) {
    return Button(ctrl).SetTextColours({normal, checked}, redraw);
}

COLORREF ButtonGetBtnBackColor(CWnd* ctrl) {
    return Button(ctrl).BackColour();
}

int ButtonSetFlatDnBkColor(CWnd* ctrl, COLORREF colour, int mode) {
    return Button(ctrl).SetFlatDown(colour, mode);
}

void ButtonSetControlFont(CWnd* ctrl, int points, const char* face) {
    Button(ctrl).SetControlFonts(ctrl, points, face);
}

void ButtonSetParentFont(CWnd* ctrl, CFont** normal, CFont** bold) {
    Button(ctrl).SetParentFonts(normal, bold);
}

int ButtonSetFontBold(CWnd* ctrl, int bold) {
    Button(ctrl).SetBold(bold);
    return bold;
}

// State

int ButtonGetCurrentState(CWnd* ctrl) {
    return Button(ctrl).IsChecked();
}

int ButtonSetCurrentState(CWnd* ctrl, int checked) {
    return Button(ctrl).SetChecked(checked);
}

int ButtonEnableWindow(CWnd* ctrl, int enable) {
    return Button(ctrl).Enable(enable);
}

int IsButtonEnabled(CWnd* ctrl) {
    return ctrl->IsWindowEnabled();
}
