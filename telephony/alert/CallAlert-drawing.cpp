#include "common/formatting.h"
#include "common/palette.h"
#include "drawing/transparent.h"
#include "store/Ledgerbase.h"
#include "telephony/alert/AlertLook.h"
#include "telephony/alert/CallAlert.h"
#include "telephony/alert/naming.h"

#include <algorithm>

using namespace alertlook;

namespace {

constexpr COLORREF white = RGB(255, 255, 255), grey = RGB(112, 120, 128);

}  // namespace

const char* CallAlert::Title() const {
    constexpr const char* titles[] = {"전화를 거는 중", "전화가 왔습니다", "통화 중", "통화 보류 중", "받지 못한 전화"};
    return titles[static_cast<int>(m_call.phase)];
}

// As large as fits into one line, else in as many lines as it takes. Returns where it ends.
int CallAlert::DrawFitting(CDC& dc, const CString& text, CRect place, int points) const {
    constexpr int smallest = 9;
    const Selected font(dc, m_skin.Font(points, FW_BOLD));
    while (points > smallest && dc.GetTextExtent(text).cx > place.Width()) dc.SelectObject(m_skin.Font(--points, FW_BOLD));
    return place.top + dc.DrawText(text, &place, DT_WORDBREAK | DT_NOPREFIX);
}

void CallAlert::OnPaint() {
    CPaintDC dc(this);
    const CRect all = GetClientRect();
    dc.FillSolidRect(all, white);
    dc.SetBkMode(TRANSPARENT);
    DrawBand(dc);
    DrawCaller(dc);
    dc.Draw3dRect(all, palette::blue, palette::blue);
    for (std::size_t i = 0; i < m_buttons.size(); ++i) {
        const bool isHovered = static_cast<int>(i) == m_hovered, isDown = static_cast<int>(i) == m_down;
        m_buttons[i].face.Draw(dc, isHovered && isDown ? CMyImgBtn::Down : isHovered ? CMyImgBtn::Hover : CMyImgBtn::Normal);
    }
}

void CallAlert::DrawBand(CDC& dc) const {
    CRect band = Scaled(0, 0, m_look.width, m_look.band);
    dc.FillSolidRect(band, palette::blue);
    dc.SetTextColor(white);
    band.left += Scaled(margin);
    band.right -= Scaled(m_look.band);
    {
        const Selected font(dc, m_skin.Font(10, FW_SEMIBOLD));
        dc.DrawText(Title(), &band, DT_SINGLELINE | DT_VCENTER | DT_NOPREFIX);
        band.left += dc.GetTextExtent(Title()).cx + Scaled(margin);
    }
    const Selected font(dc, m_skin.Font(9));
    dc.DrawText(TitleOf(m_call.line, m_call.userId), &band, DT_SINGLELINE | DT_VCENTER | DT_RIGHT | DT_NOPREFIX | DT_END_ELLIPSIS);
}

void CallAlert::DrawCaller(CDC& dc) const {
    const int secrecy = GetSecurityInfo(m_call.userId);
    const LineOwner colleague = OwnerOf(m_call.number, m_call.userId);
    CString name = m_call.name, number = colleague.extension.IsEmpty() ? m_call.number : colleague.extension;
    if (name.IsEmpty()) name = colleague.name;
    FormatPhoneNumber(number);
    MaskPhoneNumber(number, secrecy);
    MaskNameOrNumber(name, secrecy);
    if (name.IsEmpty()) std::swap(name, number);

    CRect text =
        Scaled(margin, m_look.band + 10, m_look.width - 2 * margin, m_look.height - m_look.band - 10 - margin - buttonHeight);
    if (m_look.picture > 0) {
        CBitmap* const picture = m_skin.Picture(m_call.phase);
        const int size = Scaled(m_look.picture);
        if (picture) DrawTransparentBitmap(dc, picture, {text.left, text.top, text.left + size, text.top + size});
        text.left += size + Scaled(12);
    }
    dc.SetTextColor(palette::ink);
    text.top = DrawFitting(dc, name, text, m_look.namePoints);
    {
        const Selected font(dc, m_skin.Font(10));
        text.top += dc.DrawText(number, &text, DT_NOPREFIX);
    }
    const Selected font(dc, m_skin.Font(9));
    dc.SetTextColor(grey);
    text.top += Scaled(4);
    const int lineHeight = dc.GetTextMetrics().tmHeight;
    const int lines = std::min(m_look.detailLines, (text.bottom - text.top) / lineHeight);
    text.bottom = text.top + lines * lineHeight;
    dc.DrawText(m_call.details, &text, DT_WORDBREAK | DT_NOPREFIX);
}
