#include "common/callcolours.h"
#include "drawing/transparent.h"
#include "telephony/alert/CallAlert.h"
#include "telephony/alert/naming.h"
#include "uibase/dialog/LineOwner.h"
#include "uibase/dialog/shown.h"

#include <algorithm>

using namespace alertlook;

namespace {

constexpr COLORREF grey = RGB(112, 120, 128);

}  // namespace

CString CallAlert::Title() const {
    constexpr const char* titles[] = {"전화를 거는 중", "전화가 왔습니다", "통화 중", "통화 보류 중", "부재중 전화"};
    return titles[static_cast<int>(m_call.phase)];
}

COLORREF CallAlert::Colour() const {
    constexpr COLORREF colours[] = {palette::ringing, palette::ringing, palette::talking, palette::talking, palette::missed};
    return colours[static_cast<int>(m_call.phase)];
}

CString CallAlert::Subject() const {
    return TitleOf(m_call.line, m_call.userId);
}

void CallAlert::DrawContent(CDC& dc, CRect text) const {
    const LineOwner colleague = OwnerOf(m_call.number, m_call.userId);
    CString name = ShownName(m_call.name.IsEmpty() ? colleague.name : m_call.name);
    CString number = ShownNumber(colleague.extension.IsEmpty() ? m_call.number : colleague.extension);
    if (name.IsEmpty()) std::swap(name, number);
    if (name.IsEmpty()) name = hiddenCaller;

    if (Look().picture > 0) {
        CBitmap* const picture = m_skin.Picture(m_call.phase);
        const int size = Scaled(Look().picture);
        if (picture) DrawTransparentBitmap(dc, picture, {text.left, text.top, text.left + size, text.top + size});
        text.left += size + Scaled(12);
    }
    text.top = DrawFitting(dc, name, text, Look().namePoints);
    {
        const Selected font(dc, m_skin.Font(10));
        text.top += dc.DrawText(number, &text, DT_NOPREFIX);
    }
    const Selected font(dc, m_skin.Font(9));
    dc.SetTextColor(grey);
    text.top += Scaled(4);
    const int lineHeight = dc.GetTextMetrics().tmHeight;
    const int lines = std::min(Look().detailLines, (text.bottom - text.top) / lineHeight);
    text.bottom = text.top + lines * lineHeight;
    dc.DrawText(m_call.details, &text, DT_WORDBREAK | DT_NOPREFIX);
}
