#pragma once

#include "drawing/CMyImgBtn.h"
#include "platform/window/CWnd.h"
#include "uibase/alert/AlertFonts.h"
#include "uibase/alert/AlertLook.h"
#include "uibase/alert/AlertPlace.h"

CMyImgSet AlertButtonImages(const char* name);

enum class AlertMatters { MissedCall, Message, ColleaguesCall, OwnCall };  // the more, the later

// A pop-up that tells of something while the user works: a band that says of what, buttons below it, and one that closes it. It
// goes after a while, and never takes the keyboard from what the user types into.
class AlertWindow : public CWnd {
public:
    void ShowAt(AlertPlace place);
    void StepAside();  // from buttons, unless the user has moved it
    void CloseAsUser() { Press(m_closeButton); }
    virtual AlertMatters Matters() const = 0;

protected:
    explicit AlertWindow(const AlertFonts& fonts);
    static const MessageTable& Table();
    const MessageTable& Messages() const override { return Table(); }

    static constexpr int untilClosed = 99;  // seconds

    virtual COLORREF Colour() const = 0;  // of its band
    virtual CString Title() const = 0;
    virtual CString Subject() const = 0;  // at the band's other end
    virtual void DrawContent(CDC& dc, CRect place) const = 0;
    virtual void Press(int button) = 0;

    void Begin(char size);  // as a new one
    const AlertLook& Look() const { return m_look; }
    void ClearButtons();
    void AddButton(int button, const CMyImgSet& images);
    void AddLastButton(int button, const CMyImgSet& images);  // at the other end
    void AddCloseButton(int button, const CMyImgSet& images);
    void StayFor(int seconds);  // when they are over, it closes as if the user had closed it
    void Leave();

    // As large as fits into one line; a text that is too long for that takes several lines. Returns where it ends.
    int DrawFitting(CDC& dc, const CString& text, CRect place, int points) const;

private:
    struct Button {
        int number;
        CMyImgBtn face;
    };

    void OnPaint();
    BOOL OnEraseBkgnd(CDC&) { return TRUE; }
    void DrawBand(CDC& dc) const;
    void OnTime();
    void OnMouseMove(UINT keys, CPoint place);
    void OnMouseLeave();
    void OnPress(UINT keys, CPoint place);
    void OnSecondPress(UINT keys, CPoint place);
    void OnRelease(UINT keys, CPoint place);
    void Drag();
    int ButtonAt(CPoint place) const;
    void PlaceInRow(int button, const CMyImgSet& images, int left);
    void Place(int button, const CMyImgSet& images, const CRect& rect);

    const AlertFonts& m_fonts;
    AlertLook m_look = AlertLookFor('L');
    std::vector<Button> m_buttons;
    AlertPlace m_place = AlertPlace::RightBottom;
    bool m_isMoved = false;
    int m_closeButton = 0;
    int m_hovered = -1, m_down = -1;
    int m_lastPressed = 0;  // its number
    CPoint m_grip;          // where it is dragged by
};
