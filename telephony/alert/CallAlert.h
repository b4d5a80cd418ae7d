#pragma once

#include "drawing/CMyImgBtn.h"
#include "platform/window/CWnd.h"
#include "telephony/alert/AlertedCall.h"
#include "transactions/TrReply.h"

#include <functional>

struct AlertLook;

// The pop-up of one call: who it is, and what can be done. It never takes the keyboard from what the user types into.
class CallAlert : public CWnd {
public:
    enum Action { Answer, HangUp, Hold, Unhold, Pickup, Dial, Message, Card, Close };
    // What the pop-up is pressed for; it may be gone when this returns.
    using Pressed = std::function<void(const AlertedCall& call, Action action)>;

    CallAlert(const AlertedCall& call, Pressed pressed);

    const AlertedCall& Call() const { return m_call; }
    void Change(LineEvent::Phase phase);
    void ShowAt(CPoint place);  // unless the user has moved it

private:
    struct Button {
        Action action;
        CMyImgSet images;
        CMyImgBtn face;
    };

    const MessageTable& Messages() const override;
    void OnPaint();
    BOOL OnEraseBkgnd(CDC&) { return TRUE; }
    void OnCustomer(const TrReply& card);
    void OnTime();
    LRESULT OnHitTest(CPoint screen);
    void OnMoved() { m_isMoved = true; }
    void OnMouseMove(UINT keys, CPoint place);
    void OnMouseLeave();
    void OnPress(UINT keys, CPoint place);
    void OnRelease(UINT keys, CPoint place);

    const char* Title() const;
    const char* Picture() const;
    void Press(Action action);
    void AskForCustomer();
    void StayAWhile();
    void OfferButtons();
    void AddButton(Action action);
    int ButtonAt(CPoint place) const;
    void DrawBand(CDC& dc) const;
    void DrawCaller(CDC& dc) const;

    AlertedCall m_call;
    Pressed m_pressed;
    const AlertLook& m_look;
    std::vector<Button> m_buttons;
    int m_hovered = -1, m_down = -1;
    bool m_isMoved = false;
};
