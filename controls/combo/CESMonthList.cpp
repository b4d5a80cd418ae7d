/*
 * Drops a month calendar below a date control. Open builds the popup and the calendar in it, sizes
 * both from the font and shows them. Keys and wheel turns are passed on to the calendar, and a
 * picked day comes back through OnSelect, which ends in Choose.
 */
#include "controls/combo/CESMonthList.h"

namespace {

constexpr int calendarId = 10001;

}  // namespace

const MessageTable& CESMonthList::Table() {
    static const MessageTable table =
        MessageTable::After(CDropPopup::Table()).OnNotify(calendarId, MCN_SELECT, &CESMonthList::OnSelect);
    return table;
}

BOOL CESMonthList::Open(CFont* font, const SYSTEMTIME& day) {
    if (!Create(0) || !m_calendar.Create(WS_CHILD | WS_VISIBLE | WS_BORDER | WS_CLIPSIBLINGS, CRect(), this, calendarId))
        return FALSE;
    m_calendar.SetFont(font);
    // The smallest size that fits a month depends on the font, so it is taken after SetFont and
    // before ShowBelow reads it.
    m_calendar.SizeMinReq();
    m_calendar.SetCurSel(day);
    ShowBelow(m_calendar.GetWindowRect().Size());
    return TRUE;
}

LRESULT CESMonthList::OnSelect(NMHDR& notification) {
    // Stored before Choose, so that whoever hears of the choice can already read ChosenDay().
    m_chosen = static_cast<NMSELCHANGE&>(notification).stSelStart;
    Choose(0);
    return 0;
}

bool CESMonthList::OnKey(UINT key) {
    switch (key) {
        case VK_LEFT:
        case VK_RIGHT:
        case VK_UP:
        case VK_DOWN:
        case VK_PRIOR:
        case VK_NEXT:
        case VK_HOME:
        case VK_END:
        case VK_RETURN: m_calendar.SendMessage(WM_KEYDOWN, key); return true;
    }
    return false;
}

void CESMonthList::OnWheel(int delta) {
    // The turn belongs in the high word; the low word, for held keys, stays 0.
    m_calendar.SendMessage(WM_MOUSEWHEEL, static_cast<WPARAM>(MAKELONG(0, delta)));
}
