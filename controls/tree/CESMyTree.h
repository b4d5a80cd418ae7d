#pragma once

#include "controls/tree/Branchview.h"
#include "platform/controls/CImageList.h"

class CBranchviewCtrl;

// The tree inside the control. An item can be dragged to another one, with all that is under it.
class CESMyTree : public CTreeCtrl {
public:
    explicit CESMyTree(CBranchviewCtrl& control) : m_control(control) {}

    void AllowDrag(BOOL allow, BOOL ofRoot);
    void BeginDrag(const NMTREEVIEW& start);

    static const MessageTable& Table();

protected:
    const MessageTable& Messages() const override { return Table(); }

private:
    // Beside those of the tree itself.
    enum Timer : TimerId { OpenTimer = 101, ScrollUpTimer, ScrollDownTimer };

    void OnMouseMove(UINT keys, CPoint point);
    void OnLButtonUp(UINT, CPoint point);
    void OnKeyDown(UINT key);
    void OnCaptureChanged();
    void OnOpenTimer();
    void OnScrollUpTimer() { SendMessage(WM_VSCROLL, SB_LINEUP); }
    void OnScrollDownTimer() { SendMessage(WM_VSCROLL, SB_LINEDOWN); }

    void ScrollWhile(bool isBeyond, Timer timer);
    void EndDrag();
    bool IsInside(HTREEITEM item, HTREEITEM ancestor) const;
    void Move(HTREEITEM item, HTREEITEM target);  // none: to the top level
    HTREEITEM Copy(HTREEITEM item, HTREEITEM parent);

    CBranchviewCtrl& m_control;
    BOOL m_allowsDrag = FALSE;
    BOOL m_allowsRootDrag = TRUE;
    std::unique_ptr<CImageList> m_dragImage;
    HTREEITEM m_dragged = nullptr;
    HTREEITEM m_target = nullptr;
};
