#pragma once

#include "controls/shared/CESControlBase.h"
#include "controls/shared/CESImgBtnObj.h"
#include "drawing/CSizedBitmap.h"

#include <algorithm>
#include <vector>

class CGlidebarCtrl : public CWnd, public CESControlBase {
public:
    explicit CGlidebarCtrl(CWnd* owner) : CESControlBase(owner) {}
    ~CGlidebarCtrl() override { DestroyWindow(); }

    struct Colours {
        COLORREF text = RGB(99, 114, 117), selectedBack = RGB(82, 174, 197), over = RGB(82, 174, 197), border = RGB(175, 175, 175);
    };

    void Reset();
    void SetRowsPerPage(int rows);
    void SetTotal(int rows);
    int Total() const { return m_total; }
    int Page() const { return m_page; }
    int FirstRow() const { return m_page * m_rowsPerPage; }

    void SetDrawBorder(BOOL draw);
    Colours& GetColours() { return m_colours; }
    void Redraw();  // at once

    static const MessageTable& Table();

protected:
    const MessageTable& Messages() const override { return Table(); }
    void PreSubclassWindow() override;

private:
    enum Hit { Nothing = -1, LeftArrow = 101, RightArrow = 102 };  // or the box of a page
    static constexpr int pagesShown = 10, usualRows = 20;

    int PageCount() const { return (m_total + m_rowsPerPage - 1) / m_rowsPerPage; }
    int FirstPage() const { return m_page / pagesShown * pagesShown; }
    int BoxCount() const { return std::min(pagesShown, PageCount() - FirstPage()); }
    bool HasLeftArrow() const { return FirstPage() > 0; }
    bool HasRightArrow() const { return FirstPage() + pagesShown < PageCount(); }
    void GoTo(int page);
    void Tell(UINT message);

    BOOL OnEraseBackground(CDC&) { return TRUE; }
    void OnPaint();
    void OnSize() { Redraw(); }
    void OnMouseMove(UINT keys, CPoint point);
    void OnMouseLeave();
    void OnLButtonDown(UINT keys, CPoint point);
    void OnLButtonUp(UINT keys, CPoint point);
    LRESULT OnGetDlgCode() { return Default() | DLGC_WANTALLKEYS | DLGC_WANTCHARS; }
    LRESULT OnControlResize(WPARAM, LPARAM parentSize);
    void OnControlRepaint() { Redraw(); }

    // Drawing
    int BoxWidth();
    void PlaceParts();
    int HitTest(CPoint point);
    void Draw(CDC& target);
    void DrawArrow(CDC& dc, const CESImgBtnObj& arrow) const;

    int m_total = 0;
    int m_rowsPerPage = usualRows;
    int m_page = 0;
    int m_hover = Nothing;
    int m_pressed = Nothing;
    BOOL m_drawBorder = FALSE;
    Colours m_colours;
    std::vector<CRect> m_boxes;
    CESImgBtnObj m_left{LeftArrow, false}, m_right{RightArrow, false};
    CSizedBitmap m_buffer;
};
