/*
 * A calendar popup whose result is a whole date rather than an item number, so the owner reads it
 * from ChosenDay().
 */
#pragma once

#include "controls/combo/CDropPopup.h"
#include "platform/controls/CMonthCalCtrl.h"

class CFont;

// The calendar of a date control.
class CESMonthList : public CDropPopup {
public:
    using CDropPopup::CDropPopup;
    BOOL Open(CFont* font, const SYSTEMTIME& day);
    const SYSTEMTIME& ChosenDay() const { return m_chosen; }

    bool OnKey(UINT key) override;
    void OnWheel(int delta) override;

    static const MessageTable& Table();

protected:
    const MessageTable& Messages() const override { return Table(); }

private:
    LRESULT OnSelect(NMHDR& notification);

    CMonthCalCtrl m_calendar;
    // Filled by OnSelect alone, so it means something only after a day has been picked.
    SYSTEMTIME m_chosen;
};
