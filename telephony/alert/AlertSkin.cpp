#include "telephony/alert/AlertSkin.h"

#include "common/screen.h"
#include "uibase/alert/AlertWindow.h"

AlertSkin::AlertSkin() {
    const std::pair<Button, const char*> buttons[] = {{Answer, "answer"},   {HangUp, "hangup"}, {Hold, "hold"},
                                                      {Unhold, "unhold"},   {Pickup, "pickup"}, {Dial, "call"},
                                                      {Message, "message"}, {Card, "card"}};
    for (const auto& [button, name] : buttons) m_buttons[button] = AlertButtonImages(name);
    using Phase = LineEvent::Phase;
    const std::pair<Phase, const char*> pictures[] = {
        {Phase::Rings, "ringing"}, {Phase::Talks, "talking"}, {Phase::Held, "talking"}, {Phase::Over, "missed"}};
    for (const auto& [phase, name] : pictures) {
        m_pictures[phase].reset(ESGDIGetBitmap(ImageForScreen(CString::Formatted("alert_%s.bmp", name))));
        m_closeButtons[phase] = AlertButtonImages(CString::Formatted("close_%s", name));
    }
}
