#include "telephony/alert/AlertSkin.h"

#include "common/screen.h"
#include "store/Ledgerbase.h"

AlertSkin::AlertSkin() {
    const std::pair<Button, const char*> buttons[] = {{Answer, "answer"},   {HangUp, "hangup"}, {Hold, "hold"},
                                                      {Unhold, "unhold"},   {Pickup, "pickup"}, {Dial, "call"},
                                                      {Message, "message"}, {Card, "card"},     {Close, "close"}};
    for (const auto& [button, name] : buttons) {
        const auto file = [name](const char* state) { return ImageForScreen(CString::Formatted("alert_%s_%s.bmp", name, state)); };
        m_buttons[button].LoadButtonImages(file("u"), file("d"), file("o"), "");
    }
    using Phase = LineEvent::Phase;
    const std::pair<Phase, const char*> pictures[] = {
        {Phase::Rings, "ringing"}, {Phase::Talks, "talking"}, {Phase::Held, "held"}, {Phase::Over, "missed"}};
    for (const auto& [phase, name] : pictures)
        m_pictures[phase].reset(ESGDIGetBitmap(ImageForScreen(CString::Formatted("alert_%s.bmp", name))));
}

CFont* AlertSkin::Font(int points, int weight) const {
    SharedFont& font = m_fonts[{points, weight}];
    if (!font) font.reset(ESGDIGetNameFont(nullptr, GetDefaultFontName(), points, weight));
    return font.get();
}
