#pragma once

#include "platform/window/CWnd.h"

#include <optional>
#include <vector>

constexpr DWORD TTS_ALWAYSTIP = 0x01;  // also while another program is in front
constexpr UINT TTDT_AUTOMATIC = 0, TTDT_RESHOW = 1, TTDT_AUTOPOP = 2, TTDT_INITIAL = 3;

// A tip under the pointer, once it rests on a tool. It sees the messages of its tools' windows through RelayEvent.
class CToolTipCtrl : public CWnd {
public:
    BOOL Create(CWnd* parent, DWORD style = 0);
    BOOL AddTool(CWnd* window, const char* text, const RECT* area = nullptr, UINT id = 0);  // no area: the whole window
    void DelTool(CWnd* window, UINT id = 0);
    void UpdateTipText(const char* text, CWnd* window, UINT id = 0);  // an empty text shows no tip
    void Activate(BOOL active);
    void RelayEvent(const MSG* message);
    void SetDelayTime(UINT which, int milliseconds);
    void SetMaxTipWidth(int pixels);  // longer texts go on in the next line
    void SetTipBkColor(COLORREF colour);
    void Pop();  // until the pointer moves again

    static const MessageTable& Table();

protected:
    const MessageTable& Messages() const override { return Table(); }

private:
    struct Tool {
        HWND window;
        UINT id;
        std::optional<CRect> area;
        CString text;
    };
    Tool* Find(HWND window, UINT id);
    Tool* ToolAt(HWND window, CPoint point);

    void OnPaint();
    void Show();
    void HideWhenLeft();
    void Hide();
    void Rest();  // the tool has had its tip
    void Fit(const Tool& tool);
    CSize Measure(CDC& dc, const CString& text) const;

    std::vector<Tool> m_tools;
    std::optional<std::pair<HWND, UINT>> m_current;  // the tool under the pointer
    CPoint m_pointer;                                // on the screen
    bool m_isActive = true;
    bool m_isResting = false;
    DWORD m_hidden = 0;  // when the last tip went
    int m_initialDelay = 500, m_reshowDelay = 100, m_showTime = 5000;
    int m_maximumWidth = 0;
    COLORREF m_backColour = GetSysColor(COLOR_INFOBK);
    COLORREF m_textColour = GetSysColor(COLOR_INFOTEXT);
};
