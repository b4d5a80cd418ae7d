#pragma once

#include "drawing/CMyImgSet.h"
#include "telephony/Lineport.h"
#include "uibase/alert/AlertFonts.h"

#include <map>

// What pop-ups are drawn with. Read once, so that a call shows at once.
class AlertSkin : public AlertFonts {
public:
    enum Button { Answer, HangUp, Hold, Unhold, Pickup, Dial, Message, Card, Close };
    AlertSkin();

    const CMyImgSet& operator[](Button button) const { return m_buttons.at(button); }
    const CMyImgSet& CloseButton(LineEvent::Phase phase) const { return m_closeButtons.at(phase); }
    CBitmap* Picture(LineEvent::Phase phase) const { return m_pictures.at(phase).get(); }  // none: it can't be read

private:
    std::map<Button, CMyImgSet> m_buttons;
    std::map<LineEvent::Phase, CMyImgSet> m_closeButtons;
    std::map<LineEvent::Phase, SharedBitmap> m_pictures;
};
