#pragma once

#include "drawing/CMyImgBtn.h"
#include "platform/window/CWnd.h"
#include "telephony/alert/AlertedCall.h"
#include "telephony/alert/AlertLook.h"
#include "telephony/alert/AlertSkin.h"
#include "transactions/TrReply.h"

#include <functional>

// The pop-up of one call: who it is, and what can be done. It never takes the keyboard from what the user types into. Closed, it
// waits for another call.
class CallAlert : public CWnd {
public:
    using Pressed = std::function<void(const AlertedCall& call, AlertSkin::Button button)>;
    CallAlert(const AlertSkin& skin, Pressed pressed);

    void Open(const AlertedCall& call);  // ShowAt shows it
    void Close();
    const AlertedCall& Call() const { return m_call; }
    void Change(LineEvent::Phase phase);
    void ShowAt(CPoint place);  // unless the user has moved it

private:
    struct Button {
        AlertSkin::Button kind;
        CMyImgBtn face;
    };

    const MessageTable& Messages() const override;
    void OnPaint();
    BOOL OnEraseBkgnd(CDC&) { return TRUE; }
    void OnCustomer(const TrReply& card);
    void OnTime();
    void OnMouseMove(UINT keys, CPoint place);
    void OnMouseLeave();
    void OnPress(UINT keys, CPoint place);
    void OnRelease(UINT keys, CPoint place);

    const char* Title() const;
    void AskForCustomer();
    void StayAWhile();
    void OfferButtons();
    void Drag(CPoint place);
    void AddButton(AlertSkin::Button kind);
    int ButtonAt(CPoint place) const;
    void DrawBand(CDC& dc) const;
    void DrawCaller(CDC& dc) const;
    int DrawFitting(CDC& dc, const CString& text, CRect place, int points) const;

    const AlertSkin& m_skin;
    Pressed m_pressed;
    AlertedCall m_call;
    AlertLook m_look;
    std::vector<Button> m_buttons;
    int m_hovered = -1, m_down = -1;
    CPoint m_grip;  // where it is dragged by
    bool m_isMoved = false;
};
