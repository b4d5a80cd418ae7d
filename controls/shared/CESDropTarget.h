#pragma once

#include "platform/controls/CImageList.h"
#include "platform/window/dragdrop.h"

#include <set>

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
    explicit CESDropTarget(CWnd* control = nullptr) : m_control(control) {}
    void SetDropControl(CWnd* control);  // also what makes it accept anything

    static bool ReadDropText(const COleDataObject& data, CString& text);

    DROPEFFECT OnDragEnter(CWnd* window, COleDataObject* data, DWORD keyState, CPoint point) override;
    DROPEFFECT OnDragOver(CWnd* window, COleDataObject* data, DWORD keyState, CPoint point) override;
    BOOL OnDrop(CWnd* window, COleDataObject* data, DROPEFFECT effect, CPoint point) override;
    void OnDragLeave(CWnd* window) override;

private:
    bool BuildDragImage(CWnd* window, const CString& text);

    CWnd* m_control;
    std::set<UINT> m_formats;
    CImageList m_dragImage;
};
