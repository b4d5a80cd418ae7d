/*
 * Draws the rows of a tree that fall into the clip box, the insert mark over them, and the picture
 * carried while an item is dragged. Paint gathers the handles of the rows first, and PaintItem
 * asks the owner what an item shows. Since the owner may change the tree meanwhile, both look
 * nodes up by handle again. PlacesOf supplies the rectangles for lines, button, state, image and
 * text, the same ones that HitTest uses.
 */
#include "platform/controls/CImageList.h"
#include "platform/inside/controls/tree/TreeView.h"
#include "platform/inside/paint/theme.h"

#include <algorithm>

namespace {

constexpr int buttonSize = 9;
// DragImage fills its bitmap with keyColour, which the image list then takes as transparent.
constexpr COLORREF lineColour = RGB(160, 160, 160), signColour = RGB(64, 64, 64), keyColour = RGB(255, 0, 255);

COLORREF Colour(COLORREF own, int system) {
    return own == CLR_NONE ? GetSysColor(system) : own;
}

// Every other pixel, so that lines of neighbouring items meet.
void DottedLine(CDC& dc, CPoint from, CPoint to) {
    for (int y = from.y; y <= to.y; ++y)
        for (int x = from.x; x <= to.x; ++x)
            if (((x + y) & 1) == 0) dc.SetPixel(x, y, lineColour);
}

}  // namespace

bool TreeView::IsLive() const {
    const CWnd* top = m_window->GetTopLevelParent();
    // Stops short of the top-level window: one disabled for the time of a modal dialog does not
    // turn the tree grey.
    for (const CWnd* each = m_window; each && each != top; each = each->GetParent())
        if (!each->IsWindowEnabled()) return false;
    return true;
}

void TreeView::Paint(CDC& dc) {
    const CRect area = dc.GetClipBox();
    dc.FillSolidRect(area, IsLive() ? Colour(backColour, COLOR_WINDOW) : GetSysColor(COLOR_BTNFACE));
    const int height = ItemHeight(), count = static_cast<int>(Rows().size());
    // Rows() ran on the line above and has put m_firstRow in range. With m_firstRow 0, rows 16
    // high and a clip from 20 to 50, first is 1 and end is (50 + 15) / 16 = 4, so rows 1 to 3 are
    // painted.
    const int first = m_firstRow + std::max<int>(area.top, 0) / height;
    const int end = std::min(count, m_firstRow + (area.bottom + height - 1) / height);
    // The owner may change the tree while it is asked about an item.
    std::vector<HTREEITEM> shown;
    for (int row = first; row < end; ++row) shown.push_back(Rows()[row]->handle);
    for (int i = 0; i < static_cast<int>(shown.size()); ++i)
        if (const TreeNode* node = m_nodes.Find(shown[i])) PaintItem(dc, *node, first + i);
    PaintMark(dc);
    if (!m_nodes.Find(selected) && !pressed && CWnd::GetFocus() == m_window) dc.DrawFocusRect(TopRow());
}

void TreeView::PaintItem(CDC& dc, const TreeNode& asked, int row) {
    // The node may be gone once the owner has answered, so its handle is kept to find it again.
    const HTREEITEM item = asked.handle;
    const TreeOwner::Shown shown = m_owner.AskAbout(asked, item == selected);
    const TreeNode* node = m_nodes.Find(item);
    if (!node) return;
    const Places places = PlacesOf(*node, row, TextWidth(*node, shown.text));
    if (HasStyle(TVS_HASLINES)) PaintLines(dc, *node, places);
    // A top-level item without TVS_LINESATROOT starts at x = -m_scrolled, which puts its button
    // one indent further left, outside the content, so none is drawn.
    if (HasStyle(TVS_HASBUTTONS) && shown.hasChildren && places.button.left >= -m_scrolled) PaintButton(dc, *node, places.button);
    if (!places.state.IsRectEmpty()) PaintState(dc, *node, places.state);
    if (images) {
        const int top = places.image.top + (places.image.Height() - images->GetImageSize().cy) / 2;
        images->Draw(dc, shown.image, CPoint(places.image.left, top));
    }
    PaintText(dc, *node, places.text, shown.text);
}

void TreeView::PaintLines(CDC& dc, const TreeNode& node, const Places& places) {
    const int middle = places.row.CenterPoint().y;
    int x = places.button.CenterPoint().x;
    const auto isShown = [&](const TreeNode& each) { return each.parent->parent || HasStyle(TVS_LINESATROOT); };
    if (!isShown(node)) return;
    const bool isTop = !node.previous && !node.parent->parent;
    // The upright begins at the middle for the first top-level item, which has nothing above it,
    // and ends there for a last child.
    DottedLine(dc, {x, isTop ? middle : places.row.top}, {x, node.next ? places.row.bottom - 1 : middle});
    DottedLine(dc, {x, middle}, {places.button.right - 1, middle});
    for (const TreeNode* ancestor = node.parent; ancestor->parent && isShown(*ancestor); ancestor = ancestor->parent) {
        x -= indent;
        // An ancestor with a later sibling has its line pass through this row on the way down to
        // it.
        if (ancestor->next) DottedLine(dc, {x, places.row.top}, {x, places.row.bottom - 1});
    }
}

void TreeView::PaintButton(CDC& dc, const TreeNode& node, const CRect& place) {
    const CPoint middle = place.CenterPoint();
    const int half = buttonSize / 2;
    // buttonSize 9 gives half = 4 and a box from middle - 4 up to middle + 5, exclusive: an odd
    // size leaves one centre pixel for the signs.
    const CRect box(middle.x - half, middle.y - half, middle.x + half + 1, middle.y + half + 1);
    dc.FillSolidRect(box, GetSysColor(COLOR_WINDOW));
    dc.Draw3dRect(box, lineColour, lineColour);
    dc.FillSolidRect({box.left + 2, middle.y, box.right - 2, middle.y + 1}, signColour);
    const bool isOpen = node.Is(TVIS_EXPANDED) && node.firstChild;
    if (!isOpen) dc.FillSolidRect({middle.x, box.top + 2, middle.x + 1, box.bottom - 2}, signColour);
}

void TreeView::PaintState(CDC& dc, const TreeNode& node, const CRect& place) {
    // State bits of 0x2000 give 2, which the built-in mark shows as checked.
    const int state = static_cast<int>((node.state & TVIS_STATEIMAGEMASK) >> 12);
    if (stateImages) return stateImages->Draw(dc, state, place.TopLeft());
    const CSize size = GetMarkSize();
    const CRect mark(CPoint(place.left, place.top + (place.Height() - size.cy) / 2), size);
    DrawCheckMark(dc, mark, {.isEnabled = IsLive(), .isChecked = state == 2});
}

void TreeView::PaintText(CDC& dc, const TreeNode& node, const CRect& place, const CString& text) {
    // While an item is pressed it alone looks selected, and the real selection does not.
    const bool hasFocus = CWnd::GetFocus() == m_window, isSelected = pressed ? pressed == node.handle : selected == node.handle;
    const bool isStrong = node.handle == dropTarget || (isSelected && hasFocus);
    const bool isWeak = isSelected && !hasFocus && HasStyle(TVS_SHOWSELALWAYS);
    if (isStrong || isWeak) dc.FillSolidRect(place, GetSysColor(isStrong ? COLOR_HIGHLIGHT : COLOR_BTNFACE));
    const bool isGrey = !IsLive() || node.Is(TVIS_CUT);
    dc.SetTextColor(isStrong ? GetSysColor(COLOR_HIGHLIGHTTEXT)
                    : isGrey ? GetSysColor(COLOR_GRAYTEXT)
                             : Colour(textColour, COLOR_WINDOWTEXT));
    dc.SetBkMode(TRANSPARENT);
    CFont* previous = dc.SelectObject(FontFor(node));
    CRect line = place;
    line.DeflateRect(textMargin, 0);
    dc.DrawText(text, &line, DT_SINGLELINE | DT_VCENTER | DT_NOPREFIX);
    // The old font goes back so that the context keeps no hold on m_bold, which FontChanged
    // deletes.
    dc.SelectObject(previous);
}

void TreeView::PaintMark(CDC& dc) {
    const TreeNode* node = m_nodes.Find(markedItem);
    const int row = node && node != m_nodes.Root() ? RowOf(*node) : -1;
    if (row < 0) return;
    const Places places = PlacesOf(*node, row, 0);
    const int y = isMarkAfter ? places.row.bottom - 1 : places.row.top;
    dc.FillSolidRect({places.text.left, y, places.row.right, y + 1}, Colour(markColour, COLOR_WINDOWTEXT));
}

std::unique_ptr<CImageList> TreeView::DragImage(const TreeNode& node) {
    const CString text = m_owner.AskAbout(node, false).text;
    // A text 40 pixels wide with images of 16 gives textWidth 44 and imageWidth 19, so the bitmap
    // is 63 wide; without images the text starts at 0.
    const int textWidth = TextWidth(node, text) + 2 * textMargin, imageWidth = images ? images->GetImageSize().cx + imageGap : 0;
    CDC dc;
    dc.CreateCompatibleDC(nullptr);
    CBitmap picture;
    picture.CreateCompatibleBitmap(&dc, imageWidth + textWidth, ItemHeight());
    dc.SelectObject(&picture);
    CRect place(0, 0, imageWidth + textWidth, ItemHeight());
    dc.FillSolidRect(place, keyColour);
    if (images) images->Draw(dc, node.image, CPoint(0, (place.Height() - images->GetImageSize().cy) / 2));
    place.left = imageWidth;
    dc.FillSolidRect(place, Colour(backColour, COLOR_WINDOW));
    PaintText(dc, node, place, text);
    auto list = std::make_unique<CImageList>();
    list->Create(imageWidth + textWidth, ItemHeight());
    list->Add(&picture, keyColour);
    return list;
}
