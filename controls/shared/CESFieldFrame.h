#pragma once

#include "controls/shared/CESControlBase.h"
#include "controls/shared/CESImgBtnObj.h"
#include "platform/controls/standard.h"

#include <memory>
#include <vector>

enum FieldButton {
    NoButton = -1,
    DropButton = 0,
    SearchButton = 2,
    SpinUpButton = 3,
    SpinDownButton = 4,
    ClearButton = 5,
    FindButton = 6,
    PreviousDayButton = 7,
    NextDayButton = 8
};

// The frame that edit and combo controls have in common: border, background and small skinned buttons around an inner edit.
class CESFieldFrame : public CWnd, public CESControlBase {
public:
    explicit CESFieldFrame(CWnd* owner) : CESControlBase(owner) {}

    LRESULT Notify(UINT message, LPARAM lParam = 0);  // the owner, in this control's name
    void LeaveByTab();
    void TellFocus(HWND from);
    void TellFocusLost();
    void ApplyFont();  // to the inner edit, which may have to move for it
    void Redraw();

    BOOL PreTranslateMessage(MSG* message) override;
    static const MessageTable& Table();

protected:
    struct ButtonSkin {
        int id;
        const char *normal, *pressed, *hover;
    };

    // What the controls differ in.
    virtual void BuildParts() = 0;
    virtual void PlaceEdit() = 0;
    virtual CWnd* GetEdit() = 0;
    virtual CFont* GetEditFont() const { return GetDrawFont(); }
    virtual COLORREF BackColor() const = 0;
    virtual COLORREF BorderColor() const { return BackColor(); }
    virtual void DrawText(CDC&) {}
    virtual void ShowEnabled(BOOL enabled) = 0;
    virtual int HitButton(CPoint point) const;
    virtual void OnButton(int id) = 0;  // pressed and released; NoButton: beside the buttons
    virtual bool OnEscape() { return false; }

    void PreSubclassWindow() override;
    const MessageTable& Messages() const override { return Table(); }

    void MakeButtons(std::initializer_list<ButtonSkin> skins, bool stretch);
    int LeftOfButtons() const { return m_leftOfButtons; }
    const std::vector<std::unique_ptr<CESImgBtnObj>>& Buttons() const { return m_buttons; }
    void Layout();

private:
    void PlaceButtons();
    void OnNcCalcSize(NCCALCSIZE_PARAMS& sizes);
    void OnNcPaint();
    BOOL OnEraseBackground(CDC&) { return TRUE; }
    void OnPaint();
    void OnSize() { Layout(); }
    void OnEnable();
    LRESULT OnSelect(WPARAM start, LPARAM end) { return GetEdit()->SendMessage(EM_SETSEL, start, end); }
    void OnControlRepaint();
    LRESULT OnControlResize(WPARAM, LPARAM parentSize);

    void OnMouseMove(UINT keys, CPoint point);
    void OnMouseLeave();
    void ReleaseButtons();
    void OnLButtonDown(UINT keys, CPoint point);
    void OnLButtonDblClk(UINT keys, CPoint point);
    void OnLButtonUp(UINT keys, CPoint point);

    std::vector<std::unique_ptr<CESImgBtnObj>> m_buttons;
    int m_leftOfButtons = 0;
    int m_hover = NoButton;
    int m_pressed = NoButton;
    bool m_isPressing = false;
};
