#pragma once

#include "platform/inside/controls/tree/TreeOwner.h"
#include "platform/paint/CDC.h"

#include <utility>
#include <vector>

// Where a tree shows its items, and how they look (private to the layer).
class TreeView {
public:
    TreeView(TreeNodes& nodes, TreeOwner& owner) : m_nodes(nodes), m_owner(owner) {}
    void Attach(CWnd& window) { m_window = &window; }

    // What the owner sets.
    int indent = 19;
    int wantedHeight = -1;
    COLORREF backColour = CLR_NONE, textColour = CLR_NONE, markColour = CLR_NONE;
    CImageList* images = nullptr;
    CImageList* stateImages = nullptr;

    HTREEITEM selected = nullptr;
    HTREEITEM pressed = nullptr;  // looks selected while the button is held
    HTREEITEM dropTarget = nullptr;
    HTREEITEM markedItem = nullptr;  // the insert mark lies before or after it
    bool isMarkAfter = false;

    void Changed();               // items came, went, opened, closed or grew
    void Arrange();               // counts the rows and sets the scroll bars
    void Redraw(HTREEITEM item);  // none: where the focus shows while nothing is selected
    void FontChanged();

    int ItemHeight() const;
    int RowsOnPage() const;
    TreeNode* FirstVisible();
    TreeNode* Neighbour(const TreeNode& node, int rows);  // that many rows on, as far as there are
    TreeNode* After(const TreeNode& node);                // the next shown one; after the last, the first
    void ShowFirst(const TreeNode& node);
    void ScrollIntoView(const TreeNode& node);  // its parents are open
    void ScrollRows(int rows);
    void OnScroll(int bar, int how);

    TreeNode* HitTest(CPoint point, UINT& flags);
    bool GetRect(const TreeNode& node, bool textOnly, RECT& rect);
    void Paint(CDC& dc);
    std::unique_ptr<CImageList> DragImage(const TreeNode& node);

private:
    // From left to right; those that an item lacks are empty.
    struct Places {
        CRect row, button, state, image, text;
    };
    Places PlacesOf(const TreeNode& node, int row, int textWidth) const;
    const std::vector<TreeNode*>& Rows();
    int RowOf(const TreeNode& node);
    CRect TopRow() const;
    bool HasStyle(DWORD style) const { return m_window->GetStyle() & style; }
    bool HasCheckBoxes() const { return HasStyle(TVS_CHECKBOXES) && !stateImages; }
    CFont* FontFor(const TreeNode& node) const;
    int TextWidth(const TreeNode& node, const CString& text) const;
    void SetBar(int bar, int total, int page, int position);

    bool IsLive() const;  // neither it nor a control around it is disabled
    void PaintItem(CDC& dc, const TreeNode& node, int row);
    void PaintLines(CDC& dc, const TreeNode& node, const Places& places);
    void PaintButton(CDC& dc, const TreeNode& node, const CRect& place);
    void PaintState(CDC& dc, const TreeNode& node, const CRect& place);
    void PaintText(CDC& dc, const TreeNode& node, const CRect& place, const CString& text);
    void PaintMark(CDC& dc);

    static constexpr int textMargin = 2, imageGap = 3;
    CWnd* m_window = nullptr;
    TreeNodes& m_nodes;
    TreeOwner& m_owner;
    std::vector<TreeNode*> m_rows;
    bool m_areRowsKnown = false;
    bool m_isArrangeDue = false;
    int m_firstRow = 0;
    int m_scrolled = 0;  // pixels to the right
    mutable CFont m_bold;
};

constexpr UINT TVM_ARRANGE = WM_USER + 0x7F0;  // posted to itself after changes
