#pragma once

#include "drawing/holders.h"
#include "platform/window/CWnd.h"

// What every control has beside its window: the owner that hears of it, its place within the owner, and its fonts.
class CESControlBase {
public:
    explicit CESControlBase(CWnd* owner) : m_owner(owner) {}
    virtual ~CESControlBase() = default;
    CESControlBase(const CESControlBase&) = delete;
    CESControlBase& operator=(const CESControlBase&) = delete;

    CWnd* Owner() const { return m_owner; }

    // Remembers the control's place as shares of the reference window, which WM_CONTROL_RESIZE scales to a new size.
    void SaveLayoutRatio(CWnd* control, CWnd* reference);
    void MoveByRatio(CWnd* control, LPARAM parentSize) const;

    void SetControlFonts(CWnd* control, int points, const char* face);  // an empty face: the user's default one
    void SetParentFonts(CFont** normal, CFont** bold);                  // followed when the parent replaces its fonts
    void SetBold(BOOL bold) { m_bold = bold; }
    CFont* GetDrawFont() const { return GetDrawFont(m_bold); }
    CFont* GetDrawFont(BOOL bold) const;

    void TrackMouseLeave(CWnd* window);
    void ForgetMouse() { m_trackedWindow = nullptr; }
    bool IsTrackingMouse() const { return m_trackedWindow != nullptr; }

protected:
    CWnd* m_owner;
    BOOL m_enabled = TRUE;

private:
    struct Ratio {
        double left = 0, top = 0, right = 0, bottom = 0;
    } m_ratio;
    CFont** m_parentFont = nullptr;
    CFont** m_parentBoldFont = nullptr;
    SharedFont m_font;
    SharedFont m_boldFont;
    BOOL m_bold = FALSE;
    CWnd* m_trackedWindow = nullptr;
};
