#include "grid/CGridworkCtrl.h"

namespace {

constexpr int sideStep = 5, sidePage = 10;

}  // namespace

void CGridworkCtrl::ScrollBy(int rows) {
    const int top = std::clamp(layout.TopRow() + rows, 0, layout.LastTopRow());
    if (top != layout.TopRow()) layout.ScrollToRow(top);
}

void CGridworkCtrl::OnVScroll(int code, int) {
    editor.End();
    const int page = layout.metrics.Page();
    switch (code) {
        case SB_LINEUP: return ScrollBy(-1);
        case SB_LINEDOWN: return ScrollBy(1);
        case SB_PAGEUP: return ScrollBy(-page);
        case SB_PAGEDOWN: return ScrollBy(page);
        case SB_TOP: return ScrollBy(-layout.TopRow());
        case SB_BOTTOM: return ScrollBy(data.rows.Count());
        case SB_THUMBTRACK: {
            SCROLLINFO info;
            if (GetScrollInfo(SB_VERT, info, SIF_TRACKPOS)) ScrollBy(info.nTrackPos - layout.TopRow());
            return;
        }
        case SB_ENDSCROLL: TellEnd();
    }
}

void CGridworkCtrl::TellEnd() {
    if (data.rows.Count() > 0 && layout.TopRow() == layout.LastTopRow()) AskOwner(WM_GRID_SCROLLEND, 0);
}

void CGridworkCtrl::OnHScroll(int code, int) {
    editor.End();
    SCROLLINFO info;
    if (!GetScrollInfo(SB_HORZ, info)) return;
    const int offset = layout.Offset(), last = std::max(info.nMax - static_cast<int>(info.nPage), 0);
    int target = offset;
    switch (code) {
        case SB_LINELEFT: target = std::max(offset - sideStep, 0); break;
        case SB_PAGELEFT: target = std::max(offset - sidePage, 0); break;
        case SB_LINERIGHT: target = offset < last ? offset + sideStep : offset; break;
        case SB_PAGERIGHT: target = offset < last ? offset + sidePage : offset; break;
        case SB_LEFT: target = 0; break;
        case SB_RIGHT: target = std::max(offset, last); break;
        case SB_THUMBTRACK: target = info.nTrackPos; break;
    }
    if (target != offset) layout.ScrollToOffset(target);
}

LRESULT CGridworkCtrl::OnMouseWheel(WPARAM wParam, LPARAM) {
    const int delta = static_cast<short>(HIWORD(static_cast<LPARAM>(wParam)));
    if (delta != 0) ScrollBy(delta < 0 ? 1 : -1);
    if (delta < 0) TellEnd();
    return TRUE;
}

void CGridworkCtrl::OnKeyDown(UINT key) {
    ShowFocus(true);
    switch (key) {
        case VK_TAB:
            if (m_owner) m_owner->PostMessage(WM_NEXTDLGCTL, IsKeyDown(VK_SHIFT));
            break;
        case VK_UP: MoveFocusBy(-1); break;
        case VK_DOWN: MoveFocusBy(1); break;
        case VK_LEFT: ChooseCell(focus.column - 1, -1); break;
        case VK_RIGHT: ChooseCell(focus.column + 1, 1); break;
        case VK_SPACE: return PressFocus();
        case VK_PRIOR:
        case VK_NEXT:
            OnVScroll(key == VK_PRIOR ? SB_PAGEUP : SB_PAGEDOWN, 0);
            if (data.rows.Count() > 0) SetFocusRow(layout.TopRow());
            RepaintAll();
    }
    if (key == VK_DOWN || key == VK_NEXT) TellEnd();
    Default();
}

// Among those of the row that can be pressed.
void CGridworkCtrl::ChooseCell(int from, int step) {
    int column = from;
    while (column >= 0 && column < data.columns.Count() && !IsActive(column)) column += step;
    if (!IsActive(column)) return;
    focus.column = column;
    RepaintAll();
}

void CGridworkCtrl::PressFocus() {
    if (!data.rows.Find(focus.row)) MoveFocusBy(0);
    if (!IsActive(focus.column)) ChooseCell(0, 1);
    if (data.rows.Find(focus.row)) m_mouse.Act({-1, focus.row, std::max(focus.column, 0)});
}

void CGridworkCtrl::MoveFocusBy(int rows) {
    const int row = focus.row < 0 ? layout.TopRow() : focus.row + rows;
    if (!data.rows.Find(row)) return;
    focus.column = std::max(focus.column, 0);
    SetFocusRow(row);
    layout.RevealRow(row);
    RepaintAll();
}
