/*
 * Creates and destroys the tree control and forwards its settings: fonts, border, images, menu and
 * dragging. Unlike the item functions, which talk to the inner tree, these mostly go to the
 * CBranchviewCtrl around it, which keeps the settings.
 */
#include "controls/tree/Branchview.h"

#include "controls/tree/CBranchviewCtrl.h"

namespace {

// Unchecked: the pointer must come from CreateBranchviewCtrl.
CBranchviewCtrl& Control(CWnd* ctrl) {
    return static_cast<CBranchviewCtrl&>(*ctrl);
}

}  // namespace

CWnd* CreateBranchviewCtrl(CWnd* owner) {
    return new CBranchviewCtrl(owner);
}

int DestroyBranchviewCtrl(CWnd* ctrl) {
    delete ctrl;
    return 1;
}

// Looks

void TreeSetControlFont(CWnd* ctrl, int points, const char* face) {
    Control(ctrl).SetControlFonts(ctrl, points, face);
    // Setting a font here does not rely on a repaint by the callee; the same goes for the next two
    // functions.
    ctrl->Invalidate();
}

void TreeSetParentFont(CWnd* ctrl, CFont** normal, CFont** bold) {
    Control(ctrl).SetParentFonts(normal, bold);
    ctrl->Invalidate();
}

int TreeSetFontBold(CWnd* ctrl, int bold) {
    Control(ctrl).SetBold(bold);
    ctrl->Invalidate();
    return bold;
}

int TreeSetUseTreeBorder(CWnd* ctrl, int border) {
    Control(ctrl).SetDrawBorder(border);
    return 1;
}

int TreeSetModify(CWnd* ctrl, DWORD remove, DWORD add, UINT flags) {
    // Goes to the inner tree, since TVS_ styles mean nothing to the window around it.
    return Control(ctrl).Tree().ModifyStyle(remove, add, flags);
}

// Images

void TreeAddBitmapFile(CWnd* ctrl, const char* fileName) {
    const CString name = fileName;
    CString upper = name;
    upper.MakeUpper();
    // Searched in an upper-case copy, so the case of the extension does not matter and the name
    // keeps its own: "leaf.Bmp" stays, and "leaf" becomes "leaf.bmp".
    Control(ctrl).AddImage(upper.Find(".BMP") >= 0 ? name : name + ".bmp");
}

CImageList* TreeCreateImageListCtrl(CWnd* ctrl) {
    return Control(ctrl).UseImages();
}

int TreeClearBitmap(CWnd* ctrl) {
    return Control(ctrl).ClearImages();
}

// The images are transparent either way.
int TreeSetUseImageListMask(CWnd*, int mask) {
    return mask;
}

// What the user may do

int TreeUseRButton(CWnd* ctrl, int use) {
    Control(ctrl).SetUseRightButton(use);
    return use;
}

void TreeInsertPopupMenu(CWnd* ctrl, int command, const char* text, int showWithoutItem) {
    // The text is held in a CString, so the caller's buffer need not outlive the call.
    Control(ctrl).AddMenuItem({.showWithoutItem = showWithoutItem, .command = command, .text = text});
}

void TreeRemovePopupMenuList(CWnd* ctrl) {
    Control(ctrl).RemoveMenuItems();
}

int TreeSetEditLabel(CWnd* ctrl, int allow) {
    Control(ctrl).SetAllowEdit(allow);
    return allow;
}

int TreeSetUseDrag(CWnd* ctrl, int enable, int allowRootDrag) {
    Control(ctrl).SetUseDrag(enable, allowRootDrag);
    // Tells whether root items can be dragged: 0 whenever dragging is off, even if allowRootDrag
    // was set.
    return enable ? allowRootDrag : 0;
}
