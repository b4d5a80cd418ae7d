/*
 * Declares a control that owns a tree window and stands between it and the owner window. Handlers
 * listed in Table() take what Windows, the tree and the drop target send, and Tell passes the
 * outcome on as a message. Menu choices, pictures and the switches for border, editing and right
 * button are kept as plain state that the handlers read when they run.
 */
#pragma once

#include "common/CMyPopup.h"
#include "controls/shared/CESControlBase.h"
#include "controls/shared/CESDropTarget.h"
#include "controls/tree/CESMyTree.h"

// The frame around a tree. It tells the owner all that the tree tells, and has a menu and images for the items.
class CBranchviewCtrl : public CWnd, public CESControlBase {
public:
    explicit CBranchviewCtrl(CWnd* owner) : CESControlBase(owner) {}
    // The window goes while the members still exist, so messages sent during its destruction find
    // the tree and the image list alive.
    ~CBranchviewCtrl() override { DestroyWindow(); }

    CESMyTree& Tree() { return m_tree; }
    // SendMessage returns only after the owner has handled the message, so a temporary record will
    // do. The owner must copy what it wants to keep, as the address is valid only during the call.
    template <class Record>
    LRESULT Tell(UINT message, const Record& record) {
        return m_owner->SendMessage(message, static_cast<WPARAM>(GetDlgCtrlID()), reinterpret_cast<LPARAM>(&record));
    }

    void SetDrawBorder(BOOL draw);
    void SetUseRightButton(BOOL use) { m_usesRightButton = use; }
    void SetAllowEdit(BOOL allow) { m_allowsEdit = allow; }
    void SetUseDrag(BOOL enable, BOOL allowRootDrag);
    void AddMenuItem(PopupMenu_st item) { m_menuItems.push_back(std::move(item)); }
    void RemoveMenuItems() { m_menuItems.clear(); }

    void AddImage(const CString& file);
    CImageList* UseImages();  // the list before
    BOOL ClearImages();

    static const MessageTable& Table();

protected:
    const MessageTable& Messages() const override { return Table(); }
    void PreSubclassWindow() override;

private:
    static constexpr int treeId = 1001;
    static constexpr TimerId openTimer = 2000;

    void PlaceTree();
    void DressTree();
    HTREEITEM ItemAt(CPoint point) const;  // of this window's client area
    void ShowMenu(HTREEITEM item, CPoint screen);
    int AskMenu(HTREEITEM item, CPoint screen);

    BOOL OnEraseBackground(CDC&) { return TRUE; }
    void OnPaint();
    void OnSize();
    void OnSetFocus() { m_tree.SetFocus(); }
    LRESULT OnControlResize(WPARAM storesPlace, LPARAM parentSize);
    void OnControlRepaint() { RedrawWindow(); }
    LRESULT OnContextMenu(CPoint screen);

    LRESULT OnTreeNotify(NMHDR& notification);
    LRESULT OnTreeRightClick(NMHDR& notification);
    LRESULT OnTreeRightDoubleClick(NMHDR& notification);
    LRESULT OnTreeBeginDrag(NMHDR& notification);
    LRESULT OnTreeBeginLabelEdit(NMHDR& notification);

    void OnDragOver(WPARAM place, LPARAM data);
    void OnDragLeave();
    void OnDragDrop(WPARAM place, LPARAM data);
    void OnOpenTimer();

    // The tree only stores this reference in its constructor, so it may be given before the
    // control is complete.
    CESMyTree m_tree{*this};
    BOOL m_drawsBorder = FALSE;
    BOOL m_usesRightButton = FALSE;
    BOOL m_allowsEdit = FALSE;
    bool m_isEditAccepted = false;  // the owner has just accepted a menu command
    std::vector<PopupMenu_st> m_menuItems;
    std::vector<SharedBitmap> m_pictures;
    // Owned here, while the tree merely refers to it; ClearImages therefore detaches it before the
    // reset.
    std::unique_ptr<CImageList> m_images;
    CESDropTarget m_dropTarget;
    HTREEITEM m_hover = nullptr;  // under what is dragged from outside
};
