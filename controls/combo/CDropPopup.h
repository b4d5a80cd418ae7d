#pragma once

#include "platform/window/CWnd.h"

constexpr UINT WM_COMBO_CLOSELIST = 0x8950;   // to the combo: close without a choice
constexpr UINT WM_COMBO_LISTSELECT = 0x8951;  // to the combo: wParam has been chosen

// What drops down from a combo. It never takes the focus: the combo hands it its keys. Any press elsewhere closes it.
class CDropPopup : public CWnd {
public:
    explicit CDropPopup(CWnd& control) : m_control(control) {}
    ~CDropPopup() override;

    virtual bool OnKey(UINT key) = 0;     // FALSE: not a key for it
    virtual void OnWheel(int delta) = 0;  // upwards: positive

    static const MessageTable& Table();

protected:
    BOOL Create(DWORD style);
    void ShowBelow(CSize size);  // above when there is no room below
    void Close() { m_control.PostMessage(WM_COMBO_CLOSELIST); }
    void Choose(int index) { m_control.PostMessage(WM_COMBO_LISTSELECT, static_cast<WPARAM>(index)); }
    CWnd& Control() const { return m_control; }
    const MessageTable& Messages() const override { return Table(); }

private:
    void OnActivateProgram(WPARAM isActive, LPARAM);
    void OnDestroy();
    LRESULT OnMouseActivate() { return MA_NOACTIVATE; }
    void OnMouseWheel(WPARAM wParam, LPARAM);
    void CloseOnPress(const MSG& press);

    CWnd& m_control;
    HookId m_hook = 0;
};
