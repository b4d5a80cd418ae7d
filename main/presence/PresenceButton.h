#pragma once

#include "platform/geometry.h"

class CWnd;

// Shows whether the user is at work, and lets the user choose why not.
class PresenceButton {
public:
    PresenceButton(CWnd& button, CWnd& dialog);

    void Offer();           // where the company has busy lamps
    void Show(int number);  // of an AbsenceReason, or away
    void Choose();

private:
    CWnd& m_button;
    CWnd& m_dialog;
    const CRect m_place;  // the button takes as much of its right end as it needs
};
