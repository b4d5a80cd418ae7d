/*
 * Draws a button as a filled face or as an image, with a caption on top. Draw picks the way by
 * state: the extra states have just an image, while the others go through DrawFace, which adds the
 * caption and, outside image mode, a frame and a drop-down triangle. SetImages switches image mode
 * on.
 */
#include "drawing/CMyImgBtn.h"

#include "drawing/transparent.h"
#include "platform/text/codepage.h"

namespace {

constexpr COLORREF white = 0xFFFFFF, black = 0x000000, navy = 0x800000, red = 0x0000FF;

struct Face {
    COLORREF fill;
    bool framed;
    COLORREF text;
};
// Indexed by State, so the order has to follow that enumeration. The digits stand for blue, green
// and red, as in any COLORREF.
constexpr Face faces[] = {
    {0x92D6C0, false, navy},     // normal
    {0x92D6C0, true, navy},      // down
    {0xE7CEC6, true, 0xC5130C},  // hover
    {0x92D6C0, false, navy},     // disabled
};

constexpr std::size_t firstLineBytes = 4;
constexpr int gapAboveMiddle = 3, gapBelowMiddle = 2;

void DrawEdge(CDC& dc, COLORREF colour, std::initializer_list<POINT> points) {
    CPen pen(PS_SOLID, 1, colour);
    const Selected selected(dc, &pen);
    dc.Polyline(points.begin(), static_cast<int>(points.size()));
}

}  // namespace

void CMyImgBtn::Draw(CDC& dc, int state) const {
    // Goes before the checks, so a disabled button looks disabled even if an extra state is asked
    // for.
    if (!enabled) state = Disabled;
    if (state < Normal || state > SecondExtra) return;
    if (state >= FirstExtra)
        DrawImage(dc, static_cast<State>(state));
    else
        DrawFace(dc, static_cast<State>(state));
}

void CMyImgBtn::SetImages(const CMyImgSet& set) {
    for (std::size_t state = Normal; state <= Disabled; ++state) images[state] = set[state];
    imageMode = true;
}

void CMyImgBtn::DrawImage(CDC& dc, State state) const {
    if (images[state]) DrawTransparentBitmap(dc, images[state], rect);
}

void CMyImgBtn::DrawFace(CDC& dc, State state) const {
    const Face& face = faces[state];
    if (imageMode) {
        DrawImage(dc, state);
    } else {
        dc.FillSolidRect(rect, face.fill);
        DrawFrame(dc, face.framed, state == Down);
    }
    if (!caption.IsEmpty()) DrawCaption(dc, state, imageMode ? textColour : face.text);
}

void CMyImgBtn::DrawCaption(CDC& dc, State state, COLORREF faceColour) const {
    const Selected selected(dc, font);
    dc.SetBkMode(TRANSPARENT);
    // A caption on one line has textColour whatever the face; one on two lines takes the face's
    // colour unless it is to keep its own.
    dc.SetTextColor(twoLines && !twoLinesInOwnColour ? faceColour : textColour);
    CRect place = rect;
    if (state == Down) place.OffsetRect(1, twoLines + shiftWhenPressed);
    if (twoLines)
        DrawTwoLineCaption(dc, place);
    else
        dc.DrawText(caption, &place, DT_SINGLELINE | DT_VCENTER);
}

void CMyImgBtn::DrawTwoLineCaption(CDC& dc, CRect place) const {
    // Four bytes are two Korean characters in code page 949, or four Latin ones.
    const CString first(WholeCharacters(caption.Text(), firstLineBytes));
    const int middle = place.Height() / 2;
    // The lines meet near the middle: at a height of 40 the upper one ends at 17 and the lower one
    // starts at 18, counted from the top.
    CRect above(place.left, place.top, place.right, place.bottom - middle - gapAboveMiddle);
    CRect below(place.left, place.top + middle - gapBelowMiddle, place.right, place.bottom);
    dc.DrawText(first, &above, DT_SINGLELINE | DT_CENTER | DT_BOTTOM);
    dc.DrawText(caption.Mid(first.GetLength()), &below, DT_SINGLELINE | DT_CENTER);
}

void CMyImgBtn::DrawFrame(CDC& dc, bool framed, bool sunken) const {
    if (framed) {
        // Light falls from the upper left, so white and black change places when the button is
        // pressed.
        DrawEdge(dc, sunken ? black : white, {{rect.right - 1, rect.top}, {rect.left, rect.top}, {rect.left, rect.bottom}});
        DrawEdge(dc, sunken ? white : black,
                 {{rect.right - 1, rect.top}, {rect.right - 1, rect.bottom - 1}, {rect.left, rect.bottom - 1}});
    }
    if (!dropDown) return;
    // A pressed button moves the triangle down by one, as true counts 1.
    const int middle = rect.CenterPoint().y + sunken;
    const POINT triangle[] = {{rect.right - 9, middle}, {rect.right - 2, middle}, {rect.right - 6, middle + 4}};
    CBrush brush(framed ? red : navy);
    CPen pen(PS_SOLID, 1, framed ? red : navy);
    const Selected brushSelected(dc, &brush);
    const Selected penSelected(dc, &pen);
    dc.Polygon(triangle, 3);
}
