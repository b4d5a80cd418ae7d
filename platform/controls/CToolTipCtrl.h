#pragma once

#include "platform/window/CWnd.h"

constexpr DWORD TTS_ALWAYSTIP = 0x01, TTS_NOPREFIX = 0x02, TTS_BALLOON = 0x40;
constexpr UINT TTM_ACTIVATE = 0x401, TTM_SETDELAYTIME = 0x403, TTM_RELAYEVENT = 0x407, TTM_SETTIPBKCOLOR = 0x413,
               TTM_SETTIPTEXTCOLOR = 0x414, TTM_SETMAXTIPWIDTH = 0x418, TTM_POP = 0x41C;
constexpr UINT TTDT_AUTOMATIC = 0, TTDT_RESHOW = 1, TTDT_AUTOPOP = 2, TTDT_INITIAL = 3;

// A tip under the pointer. It sees the messages of its tools' windows through RelayEvent.
class CToolTipCtrl : public CWnd {  // "tooltips_class32"
public:
    BOOL Create(CWnd* parent, DWORD style = 0);
    BOOL AddTool(CWnd* window, const char* text, const RECT* area = nullptr, UINT id = 0);  // no area: the whole window
    void DelTool(CWnd* window, UINT id = 0);
    void UpdateTipText(const char* text, CWnd* window, UINT id = 0);
    void SetToolRect(CWnd* window, UINT id, const RECT& area);
    void Activate(BOOL active);
    void RelayEvent(const MSG* message);
    void SetDelayTime(UINT which, int milliseconds);
    void SetMaxTipWidth(int pixels);
    void SetTipBkColor(COLORREF colour);
    void SetTipTextColor(COLORREF colour);
    void Pop();
};
