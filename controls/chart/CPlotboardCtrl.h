#pragma once

#include "controls/chart/ChartLayout.h"
#include "controls/shared/CESControlBase.h"
#include "drawing/CSizedBitmap.h"
#include "platform/controls/CToolTipCtrl.h"

class CPlotboardCtrl : public CWnd, public CESControlBase {
public:
    explicit CPlotboardCtrl(CWnd* owner) : CESControlBase(owner) {}
    ~CPlotboardCtrl() override { DestroyWindow(); }

    void SetData(const ChartData& data);
    void SetStyle(ChartStyle style);
    void SetSeriesColour(int series, COLORREF colour);
    int SelectedSeries() const { return m_selected; }

    static const MessageTable& Table();

protected:
    const MessageTable& Messages() const override { return Table(); }
    void PreSubclassWindow() override;

private:
    BOOL OnEraseBackground(CDC&) { return TRUE; }
    void OnPaint();
    void OnSize() { Arrange(); }
    void OnShowWindow(WPARAM isShown, LPARAM);
    void OnHScroll(int code, int position);
    LRESULT OnMouseWheel(WPARAM wParam, LPARAM lParam);
    void OnMouseMove(UINT keys, CPoint point);
    void OnMouseLeave();
    void OnLButtonDown(UINT keys, CPoint point);
    LRESULT OnControlResize(WPARAM, LPARAM parentSize);
    void OnControlRepaint() { Invalidate(); }

    void Arrange();
    void ScrollTo(int offset);
    bool IsInScrolledPart(CPoint point) const;
    const ChartLayout::Mark* MarkAt(CPoint point) const;
    void TellValue(const ChartLayout::Mark* mark, CPoint point);

    // Drawing
    void Draw(CDC& dc) const;
    void DrawAround(CDC& dc) const;
    void DrawScrolledPart(CDC& dc) const;
    void DrawMarks(CDC& dc, const CRect& visible) const;
    void DrawLines(CDC& dc) const;

    ChartData m_data;
    ChartStyle m_style = ChartStyle::Bars;
    ChartLayout m_layout;
    bool m_isShown = false;
    int m_offset = 0;
    int m_selected = -1;
    const ChartLayout::Mark* m_hovered = nullptr;
    CToolTipCtrl m_tip;
    CSizedBitmap m_buffer;
};
