#pragma once

#include "telephony/alert/AlertedCall.h"
#include "telephony/alert/AlertSkin.h"
#include "transactions/TrReply.h"
#include "uibase/alert/AlertWindow.h"

#include <functional>

// The pop-up of one call: who it is, and what can be done. Closed, it waits for another call.
class CallAlert : public AlertWindow {
public:
    using Pressed = std::function<void(const AlertedCall& call, AlertSkin::Button button)>;
    CallAlert(const AlertSkin& skin, Pressed pressed);

    void Open(const AlertedCall& call);  // ShowAt shows it
    void Close();
    const AlertedCall& Call() const { return m_call; }
    void Change(LineEvent::Phase phase);
    AlertMatters Matters() const override;

private:
    const MessageTable& Messages() const override;
    void OnCustomer(const TrReply& card);

    COLORREF Colour() const override;
    CString Title() const override;
    CString Subject() const override;
    void DrawContent(CDC& dc, CRect place) const override;
    void Press(int button) override { m_pressed(m_call, static_cast<AlertSkin::Button>(button)); }
    void AskForCustomer();
    void OfferButtons();
    bool CanBeHandled() const;  // the telephone does what the buttons say
    void Offer(AlertSkin::Button button) { AddButton(button, m_skin[button]); }

    const AlertSkin& m_skin;
    Pressed m_pressed;
    AlertedCall m_call;
};
