#pragma once

#include "platform/controls/CImageList.h"
#include "platform/window/dragdrop.h"

constexpr UINT CF_ROWDRAG = 0x3001;       // RowDragData
constexpr UINT CF_ROWDRAG_COPY = 0x3002;  // the same, dragged with Ctrl held

struct RowDragData {
    CString key;
    CString label;
    CWnd* grid = nullptr;
};

// Takes rows dragged from a grid, and text, for a control that hears of them by WM_DRAG_OVER, WM_DRAG_DROP and WM_DRAG_LEAVE.
class CESDropTarget : public COleDropTarget {
public:
    void SetDropControl(CWnd* control) { m_control = control; }  // until then it takes nothing

    static bool ReadDropText(const COleDataObject& data, CString& text);

    DROPEFFECT OnDragEnter(CWnd* window, COleDataObject* data, DWORD keyState, CPoint point) override;
    DROPEFFECT OnDragOver(CWnd* window, COleDataObject* data, DWORD keyState, CPoint point) override;
    BOOL OnDrop(CWnd* window, COleDataObject* data, DROPEFFECT effect, CPoint point) override;
    void OnDragLeave(CWnd* window) override;

private:
    void BuildDragImage(CWnd* window, const CString& text);
    void DropDragImage();

    CWnd* m_control = nullptr;
    CImageList m_dragImage;
};
