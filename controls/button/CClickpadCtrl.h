#pragma once

#include "controls/button/CESToolTipCtrlEx.h"
#include "controls/button/Clickpad.h"
#include "controls/shared/CESControlBase.h"
#include "drawing/CSizedBitmap.h"

#include <array>

// A button of the system's own look. What it shows follows from whether it is checked, from the pointer and from the focus.
class CClickpadCtrl : public CWnd, public CESControlBase {
public:
    explicit CClickpadCtrl(CWnd* owner) : CESControlBase(owner) {}
    ~CClickpadCtrl() override;

    struct Colours {
        COLORREF normal = CLR_NONE, checked = CLR_NONE;  // none: the colour table's
    };
    enum class PictureText { Over, TextAbove, TextBelow, TextLeft, TextRight };

    int SetStyle(short style, int option);
    void SetBorder(short border) { m_border = border; }
    int SetCaption(const char* text, BOOL redraw);
    const CString& Caption() const { return m_caption; }
    void SetFormat(UINT format) { m_format = format; }
    int SetTip(const char* text);

    int SetPictures(const char* base, BOOL fitWindow, BOOL redraw);
    int SetPictures(const std::array<const char*, 5>& names, BOOL redraw);
    void RemovePictures();
    void SetStretch(BOOL stretch) { m_stretch = stretch; }
    void SetPictureText(int position) { m_pictureText = static_cast<PictureText>(position); }

    void SetShowFocus(BOOL show) { m_showFocus = show; }
    int SetShadow(BOOL shadow);
    int SetBackColours(Colours colours, BOOL redraw);
    int SetTextColours(Colours colours, BOOL redraw);
    COLORREF BackColour() const { return m_backColours.normal; }
    int SetFlatDown(COLORREF colour, int mode);

    int IsChecked() const { return m_isChecked; }
    int SetChecked(BOOL checked);
    int Enable(BOOL enable);
    int Redraw();  // at once; whether there is a window

    static const MessageTable& Table();

protected:
    const MessageTable& Messages() const override { return Table(); }
    void PreSubclassWindow() override;

private:
    enum class Mouse { ReleasedInside, PressedInside, Over, ReleasedOutside, PressedOutside, Gone };
    enum Picture { FocusedPicture, NormalPicture, PressedPicture, DisabledPicture, HoveredPicture };
    struct Face {
        COLORREF back, first, second;
    };
    using Corners = std::array<SharedBitmap, 4>;

    void LoadSkin();
    bool IsInside(CPoint point) const { return GetClientRect().PtInRect(point); }
    bool IsPush() const { return m_style == PushButton; }
    void Choose();  // what a click does to a check box or a radio button
    void Tell(UINT message);
    void PassKeyOn(UINT message, WPARAM wParam, LPARAM lParam);

    BOOL OnEraseBackground(CDC&) { return TRUE; }
    void OnPaint();
    void OnLButtonDown(UINT keys, CPoint point);
    void OnLButtonUp(UINT keys, CPoint point);
    void OnMouseMove(UINT keys, CPoint point);
    void OnMouseLeave();
    void OnRButtonDown() { Tell(WM_BUTTON_RCLICK); }
    void OnEnable();
    void OnSetFocus();
    void OnKillFocus();
    void OnKeyDown(WPARAM key, LPARAM details);
    void OnKeyUp(WPARAM key, LPARAM details);
    void OnChar(WPARAM character, LPARAM details) { PassKeyOn(WM_CHAR, character, details); }
    LRESULT OnGetDlgCode() { return Default() | DLGC_WANTCHARS | DLGC_WANTALLKEYS; }
    LRESULT OnControlResize(WPARAM, LPARAM parentSize);
    LRESULT OnControlRepaint();

    // Drawing
    void Draw(CDC& target);
    bool HasMark() const;  // a check or radio mark beside the caption
    bool IsFlat() const { return m_border == FlatBorder && m_style != RadioButton; }
    Face ChooseFace() const;
    void DrawFrame(CDC& dc, const CRect& area) const;
    void DrawBox(CDC& dc, const CRect& area, COLORREF back, COLORREF line) const;
    void KeepFlatLook();
    void DrawFlat(CDC& dc, const CRect& area) const;
    void DrawMark(CDC& dc, const CRect& area) const;
    CRect MarkBox(const CRect& area) const;
    void DrawCaption(CDC& dc, CRect area) const;
    COLORREF CaptionColour() const;
    CBitmap* ChoosePicture() const;
    Picture PictureIndex() const;
    void DrawPicture(CDC& dc, const CRect& area) const;

    short m_style = PushButton;
    int m_option = 0;
    short m_border = LightBorder;
    CString m_caption;
    UINT m_format = DT_CENTER | DT_VCENTER | DT_SINGLELINE;
    PictureText m_pictureText = PictureText::Over;
    Colours m_backColours, m_textColours;
    BOOL m_stretch = TRUE;
    BOOL m_showFocus = TRUE;
    BOOL m_shadow = TRUE;
    int m_flatDownMode = 0;
    COLORREF m_flatDownColour = 0;
    bool m_isFlatDownKept = false;
    struct FlatLook {
        bool isActive = false;
        COLORREF back = 0;
    } m_flatLook;

    std::array<SharedBitmap, 5> m_pictures;
    std::array<SharedBitmap, 8> m_marks;  // check box, then radio button: checked, not, and both disabled
    Corners m_corners, m_activeCorners;
    CSizedBitmap m_buffer;
    CString m_tipText;
    CESToolTipCtrlEx m_tip;

    BOOL m_isChecked = FALSE;
    Mouse m_mouse = Mouse::Gone;
    bool m_isEngaged = false;  // focused, pressed or clicked, and not left since
    WPARAM m_heldKey = 0;
};
