/*
 * Lets the user type a message and paints around it what will be added on sending. Changes to the
 * text, the advertisement or the pictures only invalidate the counter's place; the length and the
 * kind are worked out in Draw, from the composed message rather than the typed one. An engaged
 * m_advertiser is what makes the message an advertisement, so composing, layout and painting all
 * depend on Advertise having set it.
 */
#include "phonedlg/messaging/MessageField.h"

#include "common/pixels.h"
#include "phonedlg/messaging/placeholders.h"
#include "store/process.h"

namespace {

constexpr COLORREF black = RGB(31, 31, 31), red = RGB(219, 24, 22), blue = RGB(51, 123, 182), deepBlue = RGB(12, 20, 197);
constexpr short frameColour = 55;

// Writes pieces of a line behind each other.
class Line {
public:
    Line(const CWnd& window, CDC& dc, CRect place) : m_window(window), m_dc(dc), m_place(place) { dc.SetBkMode(TRANSPARENT); }

    // Each piece moves the left edge on by its own width and a small gap, so calls can be chained.
    // The width is measured while the font is still selected, or the next piece would start in the
    // wrong place.
    Line& Write(const CString& text, int points, int weight, COLORREF colour) {
        const SharedFont font(ESGDIGetNameFont(m_window.m_hWnd, GetDefaultFontName(), points, weight));
        const Selected selected(m_dc, font.get());
        m_dc.SetTextColor(colour);
        m_dc.DrawText(text, &m_place, DT_LEFT | DT_VCENTER | DT_SINGLELINE | DT_NOPREFIX | DT_END_ELLIPSIS);
        m_place.left += m_dc.GetTextExtent(text).cx + Pixels(3);
        return *this;
    }

private:
    const CWnd& m_window;
    CDC& m_dc;
    CRect m_place;
};

}  // namespace

FinishedControl MessageTextField() {
    return LinesField(longestMessage)
        .With(EditSetDrawBorder, 0)
        .With(EditSetInitailText,
              "발신번호 미등록 시 메시지가 정상적으로\r\n전송되지 않을 수 있습니다.\r\n발송확인은 문자 수신/발신 "
              "내역에서\r\n확인바랍니다.");
}

CRect MessageField::PlaceOf(int item) const {
    CRect place = m_window.GetDlgItem(item)->GetWindowRect();
    m_window.ScreenToClient(place);
    return place;
}

// Line ends are first reduced to a bare \n and then widened, so "a\nb" and "a\r\nb" both reach the
// control as "a\r\nb", without a doubled \r.
void MessageField::SetText(const CString& text) {
    CString lines = text;
    lines.Remove('\r');
    lines.Replace("\n", "\r\n");
    m_window.PutText(m_items.text, lines);
    ShowLength();
}

CString MessageField::Text() const {
    return m_window.TypedText(m_items.text);
}

ComposedMessage MessageField::Compose() const {
    return ComposeMessage(Text(), m_advertiser ? &*m_advertiser : nullptr, m_sender);
}

// The advertiser is fetched anew each time the mark is set, and dropped when it is cleared. The
// button is set too, so that a draft or template shown by code leaves the box in the same state as
// the text.
void MessageField::Advertise(bool isAdvertisement) {
    m_advertiser.reset();
    if (isAdvertisement) m_advertiser = GetAdvertiser(m_sender.userId.Text());
    if (m_items.advertisementMark) ButtonSetCurrentState(m_window.GetDlgItem(m_items.advertisementMark), isAdvertisement);
    const CRect frame = PlaceOf(m_items.frame);
    constexpr int edge = 2;
    CRect text(frame.left + edge, frame.top + edge, frame.right - edge, frame.bottom - edge);
    // The margins leave room for the lines that DrawAdvertisement writes. With unscaled pixels the
    // upper line ends 2 + 15 = 17 below the frame's top, where the text begins; the lower one
    // starts 19 above the frame's bottom, and the text ends 22 above it. Change both methods
    // together.
    if (isAdvertisement)
        text = CRect(text.left + Pixels(10), text.top + Pixels(15), text.right - Pixels(10), text.bottom - Pixels(20));
    Field()->MoveWindow(text);
    m_window.InvalidateRect(&frame);
    ShowLength();
}

void MessageField::FollowMark() {
    Advertise(ButtonGetCurrentState(m_window.GetDlgItem(m_items.advertisementMark)) != 0);
}

void MessageField::SetHasPictures(bool hasPictures) {
    m_hasPictures = hasPictures;
    ShowLength();
}

void MessageField::OfferPlaceholders() {
    ::OfferPlaceholders(m_window, *Field());
}

void MessageField::ShowLength() const {
    const CRect place = PlaceOf(m_items.counter);
    m_window.InvalidateRect(&place);
}

// The counter is drawn before the frame is looked at, since a field without a frame still shows
// its length.
void MessageField::Draw(CDC& dc) const {
    DrawLength(dc);
    if (!m_items.frame) return;
    const CRect frame = PlaceOf(m_items.frame);
    dc.FillSolidRect(frame, RGB(255, 255, 255));
    const SharedBrush line(ESGDIGetBrush(ESGDIGetColor(frameColour)));
    dc.FrameRect(frame, line.get());
    if (m_advertiser) DrawAdvertisement(dc, frame);
}

void MessageField::DrawAdvertisement(CDC& dc, const CRect& frame) const {
    const int left = frame.left + Pixels(5), right = frame.right - Pixels(5), height = Pixels(15);
    Line(m_window, dc, {left, frame.top + Pixels(2), right, frame.top + Pixels(2) + height})
        .Write("(광고)", 10, FW_BOLD, black)
        .Write(m_advertiser->name, 9, FW_NORMAL, black);
    const int bottom = frame.bottom - Pixels(4);
    Line(m_window, dc, {left, bottom - height, right, bottom})
        .Write("무료 수신거부", 10, FW_BOLD, black)
        .Write(m_advertiser->refusalNumber, 9, 500, deepBlue);
}

// The kind is judged by the composed text, so the advertisement's additions count, and by
// m_hasPictures, which the owner of the pictures must keep up to date.
void MessageField::DrawLength(CDC& dc) const {
    const ComposedMessage message = Compose();
    Line(m_window, dc, PlaceOf(m_items.counter))
        .Write(CString::Formatted("%d Bytes", message.length), 10, FW_SEMIBOLD, red)
        .Write("/", 10, FW_SEMIBOLD, black)
        .Write(NameOf(KindOf(message.text, m_hasPictures)), 10, FW_SEMIBOLD, blue);
}
