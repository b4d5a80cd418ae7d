/*
 * Keeps the list of rows a tree shows and turns it into scroll positions, rectangles and hits.
 * Changed drops the list and posts one TVM_ARRANGE; Rows rebuilds it on the next demand, and
 * Arrange sets the scroll bars from it. m_firstRow counts rows and m_scrolled counts pixels, and
 * PlacesOf takes both off to reach client coordinates. The list holds bare node pointers, so
 * Changed must follow whatever adds or removes items before the rows are used again.
 */
#include "platform/inside/controls/tree/TreeView.h"

#include "platform/controls/CImageList.h"
#include "platform/inside/paint/theme.h"

#include <algorithm>

namespace {

constexpr int lineWidth = 16;  // lineWidth: a step of the horizontal scroll bar

}  // namespace

void TreeView::Changed() {
    m_areRowsKnown = false;
    m_window->Invalidate(FALSE);
    // Further changes before Arrange runs find the flag set and post nothing more.
    if (!std::exchange(m_isArrangeDue, true)) m_window->PostMessage(TVM_ARRANGE);
}

const std::vector<TreeNode*>& TreeView::Rows() {
    if (std::exchange(m_areRowsKnown, true)) return m_rows;
    m_rows.clear();
    for (TreeNode* node = m_nodes.Root()->firstChild; node;) {
        m_rows.push_back(node);
        // Only an open item with children is entered; otherwise the walk goes on past whatever the
        // item holds.
        node = node->firstChild && node->Is(TVIS_EXPANDED) ? node->firstChild : node->NextOutside();
    }
    // The list may have shrunk: with m_firstRow 30 and 10 rows left it becomes 9, and with no rows
    // 0.
    m_firstRow = std::clamp(m_firstRow, 0, std::max(0, static_cast<int>(m_rows.size()) - 1));
    return m_rows;
}

int TreeView::RowOf(const TreeNode& node) {
    const auto& rows = Rows();
    const auto found = std::find(rows.begin(), rows.end(), &node);
    return found == rows.end() ? -1 : static_cast<int>(found - rows.begin());
}

void TreeView::Arrange() {
    if (!std::exchange(m_isArrangeDue, false)) return;
    int width = 0;
    for (const TreeNode* node : Rows())
        width = std::max<int>(width, PlacesOf(*node, 0, TextWidth(*node, node->text)).text.right + m_scrolled);
    SetBar(SB_VERT, static_cast<int>(Rows().size()), RowsOnPage(), m_firstRow);
    SetBar(SB_HORZ, width, m_window->GetClientRect().Width(), m_scrolled);
    // The bars may have pulled the positions into their new range, so they are read back.
    m_firstRow = m_window->GetScrollPos(SB_VERT);
    m_scrolled = m_window->GetScrollPos(SB_HORZ);
}

void TreeView::SetBar(int bar, int total, int page, int position) {
    // nMax is the last position, not the count: 20 rows give 0 to 19, and with a page of 5 the bar
    // stops at 15.
    m_window->SetScrollInfo(bar, {.fMask = SIF_RANGE | SIF_PAGE | SIF_POS,
                                  .nMin = 0,
                                  .nMax = std::max(total - 1, 0),
                                  .nPage = static_cast<UINT>(std::max(page, 1)),
                                  .nPos = position});
}

void TreeView::Redraw(HTREEITEM item) {
    if (!item) {
        const CRect top = TopRow();
        m_window->InvalidateRect(&top, FALSE);
    }
    const TreeNode* node = m_nodes.Find(item);
    const int row = node && node != m_nodes.Root() ? RowOf(*node) : -1;
    if (row < 0) return;
    const CRect place = PlacesOf(*node, row, 0).row;
    m_window->InvalidateRect(&place, FALSE);
}

void TreeView::FontChanged() {
    // FontFor makes the bold font afresh from the new one when it finds none.
    m_bold.DeleteObject();
    Changed();
}

CFont* TreeView::FontFor(const TreeNode& node) const {
    CFont* font = m_window->GetFont();
    if (!node.Is(TVIS_BOLD)) return font;
    if (!m_bold.GetSafeHandle()) {
        LOGFONT description;
        if (font) font->GetLogFont(&description);
        description.lfWeight = FW_BOLD;
        m_bold.CreateFontIndirect(description);
    }
    return &m_bold;
}

int TreeView::TextWidth(const TreeNode& node, const CString& text) const {
    CClientDC dc(nullptr);
    dc.SelectObject(FontFor(node));
    return dc.GetTextExtent(text).cx;
}

int TreeView::ItemHeight() const {
    if (wantedHeight > 0) return wantedHeight;
    CClientDC dc(nullptr);
    dc.SelectObject(m_window->GetFont());
    return std::max<int>(dc.GetTextMetrics().tmHeight + 4, images ? images->GetImageSize().cy : 0);
}

int TreeView::RowsOnPage() const {
    // Counts whole rows, but at least one, so that a page step is not zero in a very low window.
    return std::max(1, m_window->GetClientRect().Height() / ItemHeight());
}

CRect TreeView::TopRow() const {
    return {0, 0, m_window->GetClientRect().right, ItemHeight()};
}

TreeNode* TreeView::FirstVisible() {
    // Rows() comes first because it brings m_firstRow into range.
    return Rows().empty() ? nullptr : Rows()[m_firstRow];
}

TreeNode* TreeView::Neighbour(const TreeNode& node, int rows) {
    const int row = RowOf(node);
    if (row < 0) return nullptr;
    return Rows()[std::clamp(row + rows, 0, static_cast<int>(Rows().size()) - 1)];
}

TreeNode* TreeView::After(const TreeNode& node) {
    // With 5 rows, row 4 gives 5 % 5 = 0, the first.
    return Rows()[static_cast<std::size_t>(RowOf(node) + 1) % Rows().size()];
}

void TreeView::ShowFirst(const TreeNode& node) {
    ScrollRows(RowOf(node) - m_firstRow);
}

void TreeView::ScrollIntoView(const TreeNode& node) {
    const int row = RowOf(node);
    // A row above becomes the first; one below becomes the last whole one: with 5 rows to a page
    // from row 0, row 7 scrolls by 3, which shows rows 3 to 7.
    if (row < m_firstRow)
        ScrollRows(row - m_firstRow);
    else if (row >= m_firstRow + RowsOnPage())
        ScrollRows(row - m_firstRow - RowsOnPage() + 1);
}

void TreeView::ScrollRows(int rows) {
    const int last = std::max(0, static_cast<int>(Rows().size()) - RowsOnPage());
    const int first = std::clamp(m_firstRow + rows, 0, last);
    if (first == m_firstRow) return;
    m_firstRow = first;
    m_window->SetScrollPos(SB_VERT, first);
    m_window->Invalidate(FALSE);
}

void TreeView::OnScroll(int bar, int how) {
    // A change not yet arranged would leave the bar's range and the positions out of step.
    Arrange();
    const bool vertical = bar == SB_VERT;
    const int position = vertical ? m_firstRow : m_scrolled;
    const int line = vertical ? 1 : lineWidth, page = vertical ? RowsOnPage() : m_window->GetClientRect().Width();
    SCROLLINFO info;
    m_window->GetScrollInfo(bar, info);
    int wanted = position;
    switch (how) {
        case SB_LINEUP: wanted -= line; break;
        case SB_LINEDOWN: wanted += line; break;
        case SB_PAGEUP: wanted -= page; break;
        case SB_PAGEDOWN: wanted += page; break;
        case SB_TOP: wanted = 0; break;
        case SB_BOTTOM: wanted = info.nMax; break;
        case SB_THUMBTRACK:
        case SB_THUMBPOSITION: wanted = info.nTrackPos; break;
    }
    if (vertical) return ScrollRows(wanted - position);
    // A width of 300 has nMax 299; with a page of 200 the view can go 299 - 200 + 1 = 100 pixels
    // to the right.
    m_scrolled = std::clamp(wanted, 0, std::max(0, info.nMax - static_cast<int>(info.nPage) + 1));
    m_window->SetScrollPos(bar, m_scrolled);
    m_window->Invalidate(FALSE);
}

TreeView::Places TreeView::PlacesOf(const TreeNode& node, int row, int textWidth) const {
    const int height = ItemHeight(), top = (row - m_firstRow) * height, bottom = top + height;
    int x = -m_scrolled;
    // The root does not count, so a child of a top-level item moves in by one indent, and by
    // another with TVS_LINESATROOT.
    for (const TreeNode* ancestor = node.parent; ancestor && ancestor->parent; ancestor = ancestor->parent) x += indent;
    if (HasStyle(TVS_LINESATROOT)) x += indent;

    Places places;
    places.row = {0, top, m_window->GetClientRect().right, bottom};
    places.button = {x - indent, top, x, bottom};
    // A call uses up the space from x on, so the order of calls is the order on screen.
    const auto take = [&](CRect& place, int width, int gap) {
        place = {x, top, x + width, bottom};
        x += width + gap;
    };
    // HasCheckBoxes is false once there are state images, so at most one of these two fills the
    // state place.
    if (HasCheckBoxes()) take(places.state, GetMarkSize().cx, imageGap);
    if (stateImages && node.Is(TVIS_STATEIMAGEMASK)) take(places.state, stateImages->GetImageSize().cx, 0);
    if (images) take(places.image, images->GetImageSize().cx, imageGap);
    take(places.text, textWidth + 2 * textMargin, 0);
    return places;
}

bool TreeView::GetRect(const TreeNode& node, bool textOnly, RECT& rect) {
    const int row = RowOf(node);
    if (row < 0) return false;
    const HTREEITEM item = node.handle;
    const CString text = m_owner.AskAbout(node, item == selected).text;
    const TreeNode* asked = m_nodes.Find(item);
    if (!asked) return false;
    const Places places = PlacesOf(*asked, row, TextWidth(*asked, text));
    rect = textOnly ? places.text : places.row;
    return true;
}

TreeNode* TreeView::HitTest(CPoint point, UINT& flags) {
    const CRect client = m_window->GetClientRect();
    flags = 0;
    if (point.y < client.top) flags |= TVHT_ABOVE;
    if (point.y >= client.bottom) flags |= TVHT_BELOW;
    if (point.x < client.left) flags |= TVHT_TOLEFT;
    if (point.x >= client.right) flags |= TVHT_TORIGHT;
    if (flags) return nullptr;
    const auto row = static_cast<std::size_t>(m_firstRow + point.y / ItemHeight());
    if (row >= Rows().size()) {
        flags = TVHT_NOWHERE;
        return nullptr;
    }
    const HTREEITEM item = Rows()[row]->handle;
    const TreeOwner::Shown shown = m_owner.AskAbout(*Rows()[row], item == selected);
    TreeNode* node = m_nodes.Find(item);
    if (!node) return nullptr;
    const Places places = PlacesOf(*node, static_cast<int>(row), TextWidth(*node, shown.text));
    const bool hasButton = HasStyle(TVS_HASBUTTONS) && shown.hasChildren;
    // Places that an item lacks are empty and contain no point. The button's place is as wide as
    // an indent and as tall as the row, so it can respond beyond the drawn box.
    flags = places.text.PtInRect(point)                  ? TVHT_ONITEMLABEL
            : places.image.PtInRect(point)               ? TVHT_ONITEMICON
            : places.state.PtInRect(point)               ? TVHT_ONITEMSTATEICON
            : point.x >= places.text.right               ? TVHT_ONITEMRIGHT
            : hasButton && places.button.PtInRect(point) ? TVHT_ONITEMBUTTON
                                                         : TVHT_ONITEMINDENT;
    return node;
}
