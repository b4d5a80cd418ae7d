#include "platform/inside/controls/tree/TreeBehavior.h"

#include "platform/controls/CImageList.h"

#include <utility>

namespace {

constexpr int wheelRows = 3;

}  // namespace

LRESULT TreeBehavior::Handle(CWnd& window, UINT message, WPARAM wParam, LPARAM lParam) {
    m_window = &window;
    m_tree.Attach(window);
    const CPoint point(lParam);
    const int code = LOWORD(static_cast<LPARAM>(wParam));
    switch (message) {
        case WM_PAINT: return OnPaint(), 0;
        case WM_ERASEBKGND: return TRUE;
        case WM_SIZE: m_tree.View().Changed(); break;
        case WM_ENABLE: window.Invalidate(FALSE); break;
        case WM_SETFONT: {
            const LRESULT answer = WindowBehavior::Handle(window, message, wParam, lParam);
            m_tree.View().FontChanged();
            return answer;
        }
        case WM_DESTROY: m_tree.Delete(TVI_ROOT); break;
        case WM_VSCROLL: return m_tree.EndEdit(true), m_tree.View().OnScroll(SB_VERT, code), 0;
        case WM_HSCROLL: return m_tree.EndEdit(true), m_tree.View().OnScroll(SB_HORZ, code), 0;
        case WM_MOUSEWHEEL: return OnMouseWheel(GET_Y_LPARAM(static_cast<LPARAM>(wParam))), 0;

        case WM_SETFOCUS: return OnFocus(true), 0;
        case WM_KILLFOCUS: return OnFocus(false), 0;
        case WM_GETDLGCODE: return DLGC_WANTARROWS | DLGC_WANTCHARS;
        case WM_KEYDOWN: return OnKeyDown(static_cast<int>(wParam)), 0;
        case WM_CHAR: return OnChar(static_cast<char>(wParam), lParam), 0;

        case WM_LBUTTONDOWN: return OnButtonDown(point, false), 0;
        case WM_RBUTTONDOWN: return OnButtonDown(point, true), 0;
        case WM_MOUSEMOVE: return OnMouseMove(point), 0;
        case WM_LBUTTONUP: return OnButtonUp(false), 0;
        case WM_RBUTTONUP:
            if (OnButtonUp(true)) return 0;
            break;
        case WM_LBUTTONDBLCLK: return OnDoubleClick(point, false), 0;
        case WM_RBUTTONDBLCLK: return OnDoubleClick(point, true), 0;
        case WM_CAPTURECHANGED:
            m_press.isHeld = false;
            SetPressed(nullptr);
            break;
        case WM_TIMER:
            if (wParam != editTimer) break;
            window.KillTimer(editTimer);
            m_tree.EditLabel(m_tree.View().selected);
            return 0;
    }
    if (message >= TVM_INSERTITEM && message <= TVM_GETINSERTMARKCOLOR) return HandleItems(message, wParam, lParam);
    if (message == TVM_ARRANGE) return m_tree.View().Arrange(), 0;
    return WindowBehavior::Handle(window, message, wParam, lParam);
}

LRESULT TreeBehavior::HandleItems(UINT message, WPARAM wParam, LPARAM lParam) {
    const auto item = reinterpret_cast<HTREEITEM>(lParam);
    const auto number = [](const void* value) { return reinterpret_cast<LRESULT>(value); };
    TreeView& view = m_tree.View();
    switch (message) {
        case TVM_INSERTITEM: return number(m_tree.Insert(*reinterpret_cast<const TVINSERTSTRUCT*>(lParam)));
        case TVM_DELETEITEM: return m_tree.Delete(item);
        case TVM_GETITEM: return m_tree.Get(*reinterpret_cast<TVITEM*>(lParam));
        case TVM_SETITEM: return m_tree.Set(*reinterpret_cast<const TVITEM*>(lParam));
        case TVM_GETCOUNT: return m_tree.Count();
        case TVM_GETNEXTITEM: return number(m_tree.Next(static_cast<UINT>(wParam), item));
        case TVM_EXPAND: return m_tree.Expand(item, static_cast<UINT>(wParam));
        case TVM_ENSUREVISIBLE: return m_tree.EnsureVisible(item);
        case TVM_SELECTITEM:
            if (wParam == TVGN_CARET) return m_tree.Select(item, TVC_UNKNOWN);
            if (wParam == TVGN_FIRSTVISIBLE) return m_tree.ShowFirst(item);
            return m_tree.SelectDropTarget(item), TRUE;

        case TVM_SORTCHILDREN:
            return m_tree.Sort(item, [](const TreeNode& a, const TreeNode& b) { return a.text.CompareNoCase(b.text) < 0; });
        case TVM_SORTCHILDRENCB: {
            const auto& wanted = *reinterpret_cast<const TVSORTCB*>(lParam);
            return m_tree.Sort(wanted.hParent, [&](const TreeNode& a, const TreeNode& b) {
                return wanted.lpfnCompare(a.data, b.data, wanted.lParam) < 0;
            });
        }

        case TVM_EDITLABEL: return number(m_tree.EditLabel(item));
        case TVM_GETEDITCONTROL: return number(m_tree.Edit());
        case TVM_ENDEDITLABELNOW: return m_tree.EndEdit(!wParam), TRUE;

        case TVM_HITTEST: {
            auto& test = *reinterpret_cast<TVHITTESTINFO*>(lParam);
            const TreeNode* node = view.HitTest(test.pt, test.flags);
            return number(test.hItem = node ? node->handle : nullptr);
        }
        case TVM_GETITEMRECT: {
            auto& wanted = *reinterpret_cast<TVITEMRECT*>(lParam);
            const TreeNode* node = m_tree.Find(wanted.hItem);
            return node && view.GetRect(*node, wParam != 0, wanted.rect);
        }
        case TVM_CREATEDRAGIMAGE: {
            const TreeNode* node = m_tree.Find(item);
            return node ? number(view.DragImage(*node).release()) : 0;
        }
    }
    return HandleLook(message, wParam, lParam);
}

LRESULT TreeBehavior::HandleLook(UINT message, WPARAM wParam, LPARAM lParam) {
    TreeView& view = m_tree.View();
    const auto change = [&](auto& value, auto wanted) {
        const auto old = std::exchange(value, wanted);
        view.Changed();
        return old;
    };
    CImageList*& images = wParam == TVSIL_STATE ? view.stateImages : view.images;
    const auto colour = static_cast<COLORREF>(lParam);
    switch (message) {
        case TVM_GETINDENT: return view.indent;
        case TVM_SETINDENT: return change(view.indent, static_cast<int>(wParam)), TRUE;
        case TVM_GETITEMHEIGHT: return view.ItemHeight();
        case TVM_SETITEMHEIGHT: {
            const int old = view.ItemHeight();
            change(view.wantedHeight, static_cast<int>(wParam));
            return old;
        }
        case TVM_GETVISIBLECOUNT: return view.RowsOnPage();
        case TVM_GETIMAGELIST: return reinterpret_cast<LRESULT>(images);
        case TVM_SETIMAGELIST: return reinterpret_cast<LRESULT>(change(images, reinterpret_cast<CImageList*>(lParam)));
        case TVM_GETBKCOLOR: return view.backColour;
        case TVM_SETBKCOLOR: return change(view.backColour, colour);
        case TVM_GETTEXTCOLOR: return view.textColour;
        case TVM_SETTEXTCOLOR: return change(view.textColour, colour);
        case TVM_GETINSERTMARKCOLOR: return view.markColour;
        case TVM_SETINSERTMARKCOLOR: return change(view.markColour, colour);
        case TVM_SETINSERTMARK:
            view.isMarkAfter = wParam != 0;
            change(view.markedItem, reinterpret_cast<HTREEITEM>(lParam));
            return TRUE;
        case TVM_GETTOOLTIPS: return reinterpret_cast<LRESULT>(m_toolTips);
        case TVM_SETTOOLTIPS: return reinterpret_cast<LRESULT>(std::exchange(m_toolTips, reinterpret_cast<HWND>(wParam)));
    }
    return 0;
}

void TreeBehavior::OnPaint() {
    m_tree.View().Arrange();
    CPaintDC dc(m_window);
    m_tree.View().Paint(dc);
}

void TreeBehavior::OnFocus(bool has) {
    m_tree.View().Redraw(m_tree.View().selected);
    m_tree.Owner().Tell(has ? NM_SETFOCUS : NM_KILLFOCUS);
}

void TreeBehavior::OnMouseWheel(int delta) {
    m_tree.EndEdit(true);
    m_tree.View().ScrollRows(-delta * wheelRows / WHEEL_DELTA);
}
