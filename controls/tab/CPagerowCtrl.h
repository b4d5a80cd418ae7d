/*
 * Keeps a row of captions, each with an optional page window, and tells its owner or the page when
 * the current tab changes. The tabs stand in m_tabs, and m_current and m_previous are positions in
 * it, so removing an entry shifts what they refer to. A change of size leads to FitRow, while
 * focus and repaint notices only invalidate the window and leave the drawing to OnPaint.
 */
#pragma once

#include "controls/shared/CESControlBase.h"
#include "controls/tab/TabPage.h"
#include "drawing/CSizedBitmap.h"

#include <vector>

class CPagerowCtrl : public CWnd, public CESControlBase {
public:
    explicit CPagerowCtrl(CWnd* owner) : CESControlBase(owner) {}
    ~CPagerowCtrl() override;

    int Insert(const char* caption, BOOL redraw, std::unique_ptr<TabPage> page = nullptr);  // whether it is drawn anew
    BOOL CreatePage(int index);
    BOOL Delete(int index);
    void DeleteAll();

    BOOL Choose(int index);
    int Current() const { return m_current; }
    int Previous() const { return m_previous; }
    int Count() const { return static_cast<int>(m_tabs.size()); }
    CWnd* Page(int index) const;

    void SetStyle(int style);
    void SetSaveScreenOpen(BOOL save) { m_savesScreenOpen = save; }
    void SetSendInitialUpdate(BOOL send) { m_sendsInitialUpdate = send; }
    int FitRow();  // in the client area, whose height it returns

    static const MessageTable& Table();

protected:
    const MessageTable& Messages() const override { return Table(); }
    void PreSubclassWindow() override { SaveLayoutRatio(this, m_owner); }

private:
    struct CPagerowData {
        CString caption;
        // Empty for a tab inserted without a page; erasing the entry destroys the page with it.
        std::unique_ptr<TabPage> page;
    };
    // Negative, so IsTab rejects it without a test of its own: with three tabs 0 to 2 pass, -1 and
    // 3 do not.
    static constexpr int none = -1;

    bool IsTab(int index) const { return index >= 0 && index < Count(); }
    void Tell(UINT message, int index);
    void TellPage(int index, UINT message);
    void ShowPage(int index);
    void LeavePage(int index);
    int HeightAbovePages();
    CRect PlaceOfPages() const;

    // TRUE tells Windows that the background is done, so OnPaint has to cover the whole client
    // area itself.
    BOOL OnEraseBackground(CDC&) { return TRUE; }
    void OnPaint();
    void OnSize() { FitRow(); }
    void OnLButtonDown(UINT keys, CPoint point);
    void OnKeyDown(UINT key);
    void OnFocus() { Invalidate(); }
    // Without this a dialog would use the arrow keys to move the focus, and they would not reach
    // OnKeyDown.
    LRESULT OnGetDlgCode() { return DLGC_WANTARROWS; }
    LRESULT OnControlResize(WPARAM, LPARAM parentSize);
    void OnControlRepaint() { Invalidate(); }

    // Drawing
    int TabWidth(CDC& dc) const;
    CRect TabRect(int index, int width) const;
    int HitTest(CPoint point);
    void Draw(CDC& dc, const CRect& client) const;
    void DrawBandTab(CDC& dc, const CRect& tab, bool isCurrent) const;
    void DrawFolderTab(CDC& dc, const CRect& tab, bool isCurrent) const;

    std::vector<CPagerowData> m_tabs;
    int m_current = none;
    int m_previous = none;
    int m_rowHeight = 22;
    int m_style = BandTabs;
    BOOL m_savesScreenOpen = FALSE;
    BOOL m_sendsInitialUpdate = TRUE;
    CSizedBitmap m_buffer;
};
