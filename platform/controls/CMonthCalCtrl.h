#pragma once

#include "platform/system/localtime.h"
#include "platform/window/CWnd.h"

class CDC;

constexpr int MCN_SELCHANGE = -749;  // the user has marked another day
constexpr int MCN_SELECT = -746;     // the user has chosen a day, by a click or by Enter
struct NMSELCHANGE : NMHDR {
    SYSTEMTIME stSelStart;
    SYSTEMTIME stSelEnd;
};

// A month on a page, to choose a day from.
class CMonthCalCtrl : public CWnd {
public:
    BOOL Create(DWORD style, const RECT& rect, CWnd* parent, UINT id);
    BOOL SetCurSel(const SYSTEMTIME& day);  // FALSE: there is no such day
    SYSTEMTIME GetCurSel() const { return m_selected; }
    CSize GetMinReqSize() const;  // of the whole window
    void SizeMinReq();

protected:
    const MessageTable& Messages() const override;

private:
    // A place on the page: an arrow, a day of the page counted from its first, or the line that names today.
    enum Place { Nowhere = -1, FirstDay = 0, LastDay = 41, Today, LastYear, LastMonth, NextMonth, NextYear };
    CSize Cell() const;
    CRect RectOf(int place) const;
    int PlaceAt(CPoint point) const;
    int FirstDayOfPage() const;
    void Turn(int months);

    void OnPaint();
    void PaintArrow(CDC& dc, int place) const;
    void PaintDay(CDC& dc, int place) const;
    void OnMouseMove(UINT keys, CPoint point);
    void OnMouseLeave();
    void OnLButtonDown(UINT keys, CPoint point);
    void OnLButtonUp(UINT keys, CPoint point);
    LRESULT OnGetDlgCode();
    void OnFocus() { Invalidate(); }
    void OnKeyDown(UINT key);
    void Mark(const SYSTEMTIME& day);
    void Tell(int code);
    LRESULT OnMouseWheel(WPARAM wParam, LPARAM lParam);

    SYSTEMTIME m_selected = GetLocalTime();
    int m_year = m_selected.wYear;
    int m_month = m_selected.wMonth;
    int m_pointed = Nowhere;
    int m_pressed = Nowhere;
};
