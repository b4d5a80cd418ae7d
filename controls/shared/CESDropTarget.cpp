#include "controls/shared/CESDropTarget.h"

#include "controls/shared/notifications.h"
#include "drawing/holders.h"

namespace {

constexpr COLORREF labelBack = 0x400080, labelText = 0xFFFFFF, labelTransparent = 0xE4E4E4;
constexpr int labelMargin = 2;

}  // namespace

bool CESDropTarget::ReadDropText(const COleDataObject& data, CString& text) {
    for (UINT format : {CF_ROWDRAG_COPY, CF_ROWDRAG})
        if (const auto* row = data.Read<RowDragData>(format)) return text = row->label, true;
    const auto* plain = data.Read<CString>(CF_TEXT);
    if (plain) text = *plain;
    return plain;
}

DROPEFFECT CESDropTarget::OnDragEnter(CWnd* window, COleDataObject* data, DWORD keyState, CPoint) {
    CString text;
    if (!ReadDropText(*data, text)) return DROPEFFECT_NONE;
    BuildDragImage(window, text);
    return keyState & MK_CONTROL ? DROPEFFECT_COPY : DROPEFFECT_MOVE;
}

void CESDropTarget::BuildDragImage(CWnd* window, const CString& text) {
    DropDragImage();
    const CString label = IsKeyDown(VK_CONTROL) ? text + " 복사" : text;

    CClientDC screen(window);
    CDC dc;
    dc.CreateCompatibleDC(&screen);
    const SharedFont font(ESGDIGetDefaultFont(window->m_hWnd));
    dc.SelectObject(font.get());
    CRect fit;
    dc.DrawText(label, &fit, DT_CALCRECT);
    const CRect whole(0, 0, fit.Width() + 2 * labelMargin, fit.Height() + 2 * labelMargin);

    CBitmap picture;
    picture.CreateCompatibleBitmap(&screen, whole.Width(), whole.Height());
    dc.SelectObject(&picture);
    dc.FillSolidRect(whole, labelBack);
    dc.SetBkColor(labelBack);
    dc.SetTextColor(labelText);
    CRect inner = whole;
    inner.DeflateRect(labelMargin, labelMargin);
    dc.DrawText(label, &inner, DT_CENTER | DT_WORDBREAK);
    dc.DeleteDC();

    m_dragImage.Create(whole.Width(), whole.Height());
    m_dragImage.Add(&picture, labelTransparent);
    m_dragImage.BeginDrag(0, whole.CenterPoint());
    CImageList::DragEnter(nullptr, GetCursorPos());
    CImageList::DragShowNolock(TRUE);
}

DROPEFFECT CESDropTarget::OnDragOver(CWnd*, COleDataObject* data, DWORD keyState, CPoint point) {
    if (!m_control) return DROPEFFECT_NONE;
    m_control->SendMessage(WM_DRAG_OVER, static_cast<WPARAM>(MAKELONG(point.x, point.y)), reinterpret_cast<LPARAM>(data));
    if (m_dragImage.GetImageCount() > 0) CImageList::DragMove(GetCursorPos());
    return keyState & MK_CONTROL ? DROPEFFECT_NONE : DROPEFFECT_MOVE;
}

BOOL CESDropTarget::OnDrop(CWnd* window, COleDataObject* data, DROPEFFECT, CPoint point) {
    CString text;
    if (!m_control || !ReadDropText(*data, text)) return FALSE;
    DropDragImage();  // the control may tell the user something
    m_control->SendMessage(WM_DRAG_DROP, static_cast<WPARAM>(MAKELONG(point.x, point.y)), reinterpret_cast<LPARAM>(data));
    OnDragLeave(window);
    return TRUE;
}

void CESDropTarget::OnDragLeave(CWnd*) {
    DropDragImage();
    if (m_control) m_control->SendMessage(WM_DRAG_LEAVE);
}

void CESDropTarget::DropDragImage() {
    if (m_dragImage.GetImageCount() == 0) return;
    CImageList::DragLeave(nullptr);
    CImageList::EndDrag();
    m_dragImage.DeleteImageList();
}
