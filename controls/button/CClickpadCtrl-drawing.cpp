#include "common/letterscale.h"
#include "common/palette.h"
#include "controls/button/CClickpadCtrl.h"
#include "drawing/CESMemDC.h"
#include "drawing/transparent.h"

#include <cmath>

namespace {

enum ColourRow : short {
    PictureGround = 15,
    BackRow = 17,
    TextRow = 18,
    FirstLineRow = 19,
    SecondLineRow = 20,
    CheckedBackRow = 23,
    CheckedTextRow = 24,
    CheckedFirstLineRow = 25,
    CheckedSecondLineRow = 26,
    DisabledBackRow = 29,
    DisabledTextRow = 30,
    ShadowRow = 31,
    DisabledLineRow = 32
};

constexpr COLORREF white = RGB(255, 255, 255), black = RGB(0, 0, 0), flatLine = palette::line, flatActive = palette::blue;
constexpr int markSize = 13, markMargin = 2, markGap = 4, cornerSize = 3;

COLORREF OrRow(COLORREF colour, ColourRow row) {
    return colour == CLR_NONE ? ESGDIGetColor(row) : colour;
}

COLORREF Lighter(COLORREF colour) {
    const auto lighter = [](int part) { return part < 240 ? part + 15 : 255; };
    return RGB(lighter(GetRValue(colour)), lighter(GetGValue(colour)), lighter(GetBValue(colour)));
}

}  // namespace

int CClickpadCtrl::Redraw() {
    if (!m_hWnd) return 0;
    if (IsWindowVisible()) {
        CClientDC dc(this);
        Draw(dc);
    }
    return 1;
}

void CClickpadCtrl::OnPaint() {
    CPaintDC dc(this);
    if (!dc.m_rcPaint.IsRectEmpty()) Draw(dc);
}

void CClickpadCtrl::Draw(CDC& target) {
    const CRect client = GetClientRect();
    if (client.IsRectEmpty() || !m_buffer.EnsureSize(&target, client.Width(), client.Height())) return;
    CESMemDC dc(&target, &m_buffer, client.Width(), client.Height());
    KeepFlatLook();
    // The frame fills its inside unless a picture stands there.
    const bool isFilled = ChoosePicture() != nullptr;
    if (isFilled) dc.FillSolidRect(client, ESGDIGetColor(PictureGround));

    CRect picture = client, text = client;
    const CPoint middle = client.CenterPoint();
    const bool hasPictures = std::any_of(m_pictures.begin(), m_pictures.end(), [](const SharedBitmap& p) { return p != nullptr; });
    switch (hasPictures ? m_pictureText : PictureText::Over) {
        case PictureText::Over: break;
        case PictureText::TextAbove: text.bottom = picture.top = middle.y; break;
        case PictureText::TextBelow: picture.bottom = text.top = middle.y; break;
        case PictureText::TextLeft: text.right = picture.left = middle.x; break;
        case PictureText::TextRight: picture.right = text.left = middle.x; break;
        default: return DrawFrame(dc, client);
    }
    if (!isFilled) DrawFrame(dc, client);
    DrawPicture(dc, picture);
    DrawCaption(dc, text);
    if (isFilled) DrawFrame(dc, client);
}

bool CClickpadCtrl::HasMark() const {
    if (m_style == CheckButton) return m_border != BoxBorder && m_border != FlatBorder;
    return m_style == RadioButton && m_border != BoxBorder;
}

// Frame and background

CClickpadCtrl::Face CClickpadCtrl::ChooseFace() const {
    if (!IsWindowEnabled()) return {ESGDIGetColor(DisabledBackRow), ESGDIGetColor(DisabledLineRow), ESGDIGetColor(DisabledLineRow)};
    if (!m_isChecked) return {OrRow(m_backColours.normal, BackRow), ESGDIGetColor(FirstLineRow), ESGDIGetColor(SecondLineRow)};
    const bool isBox = m_border == BoxBorder || m_border == CheckedBoxBorder;
    return {OrRow(m_backColours.checked, CheckedBackRow), ESGDIGetColor(isBox ? FirstLineRow : CheckedFirstLineRow),
            ESGDIGetColor(isBox ? SecondLineRow : CheckedSecondLineRow)};
}

void CClickpadCtrl::DrawFrame(CDC& dc, const CRect& area) const {
    const Face face = ChooseFace();
    const bool hasPictures = ChoosePicture() != nullptr;
    if (IsFlat()) return DrawFlat(dc, area);
    if (!IsPush()) {
        if (m_border == BoxBorder) return DrawBox(dc, area, face.back, face.first);
        if (m_border == CheckedBoxBorder) return DrawBox(dc, area, face.back, m_isChecked ? face.second : face.first);
        if (hasPictures) return;
        dc.FillSolidRect(area, OrRow(m_backColours.normal, PictureGround));
        if (m_border != FlatBorder) DrawMark(dc, area);
        return;
    }
    switch (m_border) {
        case DarkBorder: return DrawBox(dc, area, face.back, face.second);
        case LightBorder: return DrawBox(dc, area, face.back, face.first);
        case RaisedBorder:
            if (!hasPictures) dc.FillSolidRect(area, face.back);
            return dc.Draw3dRect(area, face.first, face.second);
        default:
            if (!hasPictures) dc.FillSolidRect(area, face.back);
    }
}

void CClickpadCtrl::DrawBox(CDC& dc, const CRect& area, COLORREF back, COLORREF line) const {
    const bool isLit = m_mouse == Mouse::PressedInside || m_mouse == Mouse::Over;
    if (!ChoosePicture()) dc.FillSolidRect(area, isLit ? Lighter(back) : back);
    dc.Draw3dRect(area, line, line);
}

// A button that has been clicked can be told to stay as it looks when the pointer goes.
void CClickpadCtrl::KeepFlatLook() {
    const bool isClicked = m_mouse == Mouse::ReleasedInside, hasOwnColour = m_flatDownMode == 1;
    if (hasOwnColour && m_isFlatDownKept && m_mouse == Mouse::Gone) return;
    const bool isActive = IsPush() ? m_mouse == Mouse::PressedInside || m_mouse == Mouse::Over : m_isChecked != 0;
    m_flatLook = {isActive, isActive ? flatActive : white};
    if (hasOwnColour && (isActive || isClicked)) m_flatLook.back = m_flatDownColour;
    if (hasOwnColour && isClicked) m_isFlatDownKept = true;
}

void CClickpadCtrl::DrawFlat(CDC& dc, const CRect& area) const {
    if (!ChoosePicture()) dc.FillSolidRect(area, m_flatLook.back);
    const bool isFocused = GetFocus() == this;
    const COLORREF line = isFocused ? flatActive : flatLine;
    dc.Draw3dRect(area, line, line);

    const int corner = LetterPixels(*this, cornerSize), right = area.right - corner, bottom = area.bottom - corner;
    const std::array<CPoint, 4> places = {CPoint(area.left, area.top), {right, area.top}, {right, bottom}, {area.left, bottom}};
    for (std::size_t i = 0; i < places.size(); ++i) {
        if (!m_corners[i] || !m_activeCorners[i]) continue;
        DrawTransparentBitmap(dc, (m_flatLook.isActive || isFocused ? m_activeCorners : m_corners)[i].get(),
                              CRect(places[i], SIZE{corner, corner}));
    }
    if (!isFocused) return;
    CRect inside = area;
    inside.DeflateRect(1, 1);
    const COLORREF innerLine = m_flatLook.isActive ? white : flatActive;
    dc.Draw3dRect(inside, innerLine, innerLine);
    inside.DeflateRect(1, 1);
    if (!ChoosePicture()) dc.FillSolidRect(inside, m_flatLook.back);  // the corners reach into it
}

CRect CClickpadCtrl::MarkBox(const CRect& area) const {
    const int side = LetterPixels(*this, markSize), margin = LetterPixels(*this, markMargin);
    const int top = area.top + static_cast<int>(std::floor((area.Height() - side) / 2.0 + 0.5));
    const int left = m_option & MarkAtRight ? area.right - margin - side : area.left + margin;
    return {left, top, left + side, std::min(top + side, area.bottom - 1)};
}

void CClickpadCtrl::DrawMark(CDC& dc, const CRect& area) const {
    const std::size_t mark = (m_style == RadioButton ? 4u : 0u) + (IsWindowEnabled() ? 0u : 2u) + (m_isChecked ? 0u : 1u);
    if (m_marks[mark]) DrawTransparentBitmap(dc, m_marks[mark].get(), MarkBox(area));
}

// Caption

COLORREF CClickpadCtrl::CaptionColour() const {
    if (IsFlat() && m_flatLook.isActive) return white;
    if (!IsWindowEnabled()) return ESGDIGetColor(DisabledTextRow);
    if (IsFlat()) return black;
    return m_isChecked ? OrRow(m_textColours.checked, CheckedTextRow) : OrRow(m_textColours.normal, TextRow);
}

void CClickpadCtrl::DrawCaption(CDC& dc, CRect area) const {
    UINT format = m_format;
    if (HasMark()) {
        const CRect mark = MarkBox(area);
        const bool isAtRight = m_option & MarkAtRight;
        format = DT_VCENTER | DT_SINGLELINE | (isAtRight ? DT_RIGHT : DT_LEFT);
        if (isAtRight)
            area.right = mark.left - LetterPixels(*this, markGap);
        else
            area.left = mark.right + LetterPixels(*this, markGap);
        if (isAtRight) area.DeflateRect(1, 0);
    }
    if (!m_caption.IsEmpty()) {
        Selected font(dc, GetDrawFont());
        dc.SetBkMode(TRANSPARENT);
        CRect measured = area;
        const int height = dc.DrawText(m_caption, &measured, format | DT_CALCRECT);
        const bool isLow = IsPush() ? m_mouse == Mouse::PressedInside : m_isChecked && m_border == FlatBorder;
        CRect place = area;
        place.top += (area.Height() - height + 3) / 2 - 1;
        place.bottom = place.top + height;
        if (isLow) place.OffsetRect(0, 1);
        if (m_shadow && !IsWindowEnabled() && m_border != BoxBorder && m_style == RadioButton) {
            CRect shadow = place;
            shadow.OffsetRect(1, 1);
            dc.SetTextColor(ESGDIGetColor(ShadowRow));
            dc.DrawText(m_caption, &shadow, format);
        }
        dc.SetTextColor(CaptionColour());
        dc.DrawText(m_caption, &place, format);
    }
    if (!m_showFocus || GetFocus() != this) return;
    CRect focus = GetClientRect();
    if (m_border != NoBorder) focus.DeflateRect(2, 2);
    dc.DrawFocusRect(focus);
}

// Pictures

CClickpadCtrl::Picture CClickpadCtrl::PictureIndex() const {
    if (!IsWindowEnabled()) return DisabledPicture;
    if (IsPush()) {
        if (m_isEngaged && m_mouse == Mouse::PressedInside) return PressedPicture;
        return m_mouse == Mouse::Over ? HoveredPicture : NormalPicture;
    }
    if (m_isChecked || (m_isEngaged && m_mouse == Mouse::PressedInside)) return PressedPicture;
    if (m_isEngaged) return m_style == CheckButton && m_mouse == Mouse::ReleasedInside ? NormalPicture : FocusedPicture;
    return m_mouse == Mouse::Over || m_mouse == Mouse::Gone ? HoveredPicture : NormalPicture;
}

CBitmap* CClickpadCtrl::ChoosePicture() const {
    const Picture index = PictureIndex();
    if (m_pictures[index] || (index != FocusedPicture && index != HoveredPicture)) return m_pictures[index].get();
    return m_pictures[m_isChecked ? PressedPicture : NormalPicture].get();
}

void CClickpadCtrl::DrawPicture(CDC& dc, const CRect& area) const {
    CBitmap* picture = ChoosePicture();
    if (!picture) return;
    if (!m_stretch) return DrawTransparentBitmap(dc, picture, area);
    CDC source;
    source.CreateCompatibleDC(&dc);
    Selected bitmap(source, picture);
    BITMAP size;
    picture->GetBitmap(&size);
    dc.TransparentBlt(area.left, area.top, area.Width(), area.Height(), &source, 0, 0, size.bmWidth, size.bmHeight, MAGENTA);
}
