#include "main/presence/PresenceButton.h"

#include "common/CMyPopup.h"
#include "common/letterscale.h"
#include "controls/button/Clickpad.h"
#include "drawing/gdi/Paintkit.h"
#include "drawing/holders.h"
#include "main/presence/Presence.h"
#include "store/options/lamps.h"
#include "store/process.h"
#include "store/users.h"

#include <algorithm>

namespace {

constexpr int pictureAndGap = 20;  // at 100 percent

CRect PlaceWithin(const CWnd& button, CWnd& dialog) {
    CRect place = button.GetWindowRect();
    dialog.ScreenToClient(place);
    return place;
}

CString NameOf(int number) {
    const auto& reasons = AbsenceReasons();
    const auto reason = std::ranges::find(reasons, number, &AbsenceReason::number);
    return reason == reasons.end() ? CString("자리비움") : reason->name;
}

}  // namespace

PresenceButton::PresenceButton(CWnd& button, CWnd& dialog)
    : m_button(button), m_dialog(dialog), m_place(PlaceWithin(button, dialog)) {
    Show(atWork);
}

void PresenceButton::Offer() {
    m_button.ShowWindow(GetBLFCompUseFlag(GetMainID()) ? SW_SHOW : SW_HIDE);
    if (Presence() != atWork) Show(Presence());
}

void PresenceButton::Show(int number) {
    const CString picture =
        ImageBesideLetters(m_dialog, CString::Formatted("blf_condition_%d.bmp", std::clamp(number, atWork, away)));
    const CString name = NameOf(number);
    ButtonSetImageDirect(&m_button, picture, picture, picture, picture, picture, 0);
    ButtonSetImageStretchType(&m_button, 0);
    ButtonSetText(&m_button, name, 0);

    const SharedFont font(ESGDIGetNameFont(m_dialog.m_hWnd, GetDefaultFontName(), 9, FW_NORMAL));
    CClientDC dc(&m_dialog);
    const Selected selected(dc, font.get());
    CRect place = m_place;
    place.left = place.right - dc.GetTextExtent(name).cx - LetterPixels(m_dialog, pictureAndGap);
    m_button.MoveWindow(place);
}

void PresenceButton::Choose() {
    const int current = Presence();
    CMyPopup menu;
    for (const AbsenceReason& reason : AbsenceReasons())
        menu.AppendItem(reason.name, static_cast<UINT>(reason.number), reason.number == current);
    const CRect place = m_button.GetWindowRect();
    const int chosen = menu.TrackPopup(place.left, place.bottom, &m_dialog);
    if (chosen == 0) return;
    ReportPresence(chosen);
    Show(chosen);
}
