/*
 * Draws a horizontal line with a thumb and turns mouse and keyboard input into a position from 0
 * to m_highest. Dragging starts in OnLButtonDown, goes through Follow to Move, and ends in
 * OnCaptureChanged; keys go to Move directly. Move reports WM_TRACK_MOVE to the parent, and the
 * end of a drag or a key step reports WM_TRACK_DROP. While m_isHeld is set, positions from outside
 * are ignored. The exported functions at the end cast the CWnd* and forward.
 */
#include "controls/trackbar/Trackline.h"

#include "common/palette.h"
#include "common/pixels.h"
#include "controls/shared/CESControlBase.h"
#include "drawing/CESMemDC.h"
#include "drawing/CSizedBitmap.h"

#include <algorithm>
#include <utility>

namespace {

constexpr int thumbWidth = 8, thumbHeight = 14, lineHeight = 4, steps = 20;
constexpr COLORREF restColour = RGB(225, 229, 232), idleThumb = RGB(150, 160, 168);

class Line : public CWnd, public CESControlBase {
public:
    explicit Line(CWnd* owner) : CESControlBase(owner) {}
    // Destroyed here, while the members and the message table can still serve what the window
    // receives as it goes.
    ~Line() override { DestroyWindow(); }

    void SetRange(int highest) {
        m_highest = std::max(highest, 0);
        // With the thumb free, this brings the old position into the new range: 80 becomes 50 when
        // the highest value drops to 50.
        SetPos(m_position);
    }
    void SetPos(int position) {
        // A caller that keeps setting the position, as playback would, must not pull the thumb
        // from under the pointer.
        if (m_isHeld) return;
        m_position = std::clamp(position, 0, m_highest);
        // The position may be set before the control has a window; there is nothing to repaint
        // then.
        if (m_hWnd) Invalidate();
    }
    int Pos() const { return m_position; }

protected:
    const MessageTable& Messages() const override {
        // One table, built on the first call and shared by all lines.
        static const MessageTable table = MessageTable()
                                              .On(WM_ERASEBKGND, &Line::OnEraseBackground)
                                              .On(WM_PAINT, &Line::OnPaint)
                                              .On(WM_LBUTTONDOWN, &Line::OnLButtonDown)
                                              .On(WM_MOUSEMOVE, &Line::OnMouseMove)
                                              .On(WM_LBUTTONUP, &Line::OnLButtonUp)
                                              .On(WM_CAPTURECHANGED, &Line::OnCaptureChanged)
                                              .On(WM_GETDLGCODE, &Line::OnGetDlgCode)
                                              .On(WM_KEYDOWN, &Line::OnKeyDown)
                                              .On(WM_SETFOCUS, &Line::OnFocus)
                                              .On(WM_KILLFOCUS, &Line::OnFocus);
        return table;
    }

private:
    BOOL OnEraseBackground(CDC&) { return TRUE; }
    LRESULT OnGetDlgCode() { return DLGC_WANTARROWS; }
    void OnFocus() { Invalidate(); }

    // How far the thumb's left edge can travel. At least 1, because Follow divides by it and the
    // window may be narrower than the thumb.
    int Room() const { return std::max(GetClientRect().Width() - Pixels(thumbWidth), 1); }

    void OnPaint() {
        CPaintDC screen(this);
        const CRect client = GetClientRect();
        if (!m_buffer.EnsureSize(&screen, client.Width(), client.Height())) return;
        CESMemDC dc(&screen, &m_buffer, client.Width(), client.Height());
        dc.FillSolidRect(client, RGB(255, 255, 255));
        const int middle = client.Height() / 2, half = Pixels(thumbWidth) / 2;
        // If Pixels leaves sizes as they are, a client width of 208 gives a room of 200, and
        // position 25 of 100 puts the thumb's left edge at 50. The lower bound of 1 avoids a
        // division by zero for an empty range.
        const int left = MulDiv(Room(), m_position, std::max(m_highest, 1));
        const int top = middle - Pixels(lineHeight) / 2;
        // The line is inset by half a thumb on both sides, so the blue part ends under the middle
        // of the thumb, at 54 in the example above.
        dc.FillSolidRect(CRect(half, top, client.right - half, top + Pixels(lineHeight)), restColour);
        dc.FillSolidRect(CRect(half, top, left + half, top + Pixels(lineHeight)), palette::blue);
        const CRect thumb(left, middle - Pixels(thumbHeight) / 2, left + Pixels(thumbWidth), middle + Pixels(thumbHeight) / 2);
        dc.FillSolidRect(thumb, m_highest > 0 ? palette::blue : idleThumb);
        if (GetFocus() == this) dc.DrawFocusRect(client);
    }

    // The reverse of the sum in OnPaint: with the same sizes, a pointer at 54 gives (54 - 4) * 100
    // / 200 = 25.
    void Follow(CPoint point) { Move(MulDiv(point.x - Pixels(thumbWidth) / 2, m_highest, Room())); }

    void Move(int position) {
        // During a drag the pointer may be outside the window, which gives values below 0 or above
        // the highest.
        m_position = std::clamp(position, 0, m_highest);
        Invalidate();
        Tell(WM_TRACK_MOVE);
    }

    void Tell(UINT message) {
        if (CWnd* parent = GetParent()) parent->SendMessage(message, static_cast<WPARAM>(GetDlgCtrlID()), m_position);
    }

    void OnLButtonDown(UINT, CPoint point) {
        SetFocus();
        // An empty range takes the focus but starts no drag, so no message is sent.
        if (m_highest == 0) return;
        // Set before Follow, so that a parent which answers WM_TRACK_MOVE with TrackSetPos does
        // not move the thumb.
        m_isHeld = true;
        SetCapture();
        Follow(point);
    }
    void OnMouseMove(UINT, CPoint point) {
        if (m_isHeld) Follow(point);
    }
    void OnLButtonUp(UINT, CPoint) {
        // Only gives up the capture. Windows then sends WM_CAPTURECHANGED, whose handler ends the
        // drag, as it also does when another window takes the capture.
        if (m_isHeld) ReleaseCapture();
    }
    void OnCaptureChanged() {
        // The flag is cleared before the parent is told, so the parent can set the position in its
        // answer. A capture change without a drag reports nothing.
        if (!std::exchange(m_isHeld, false)) return;
        Tell(WM_TRACK_DROP);
    }

    void OnKeyDown(UINT key) {
        // A twentieth of the range, but at least 1: 100 gives steps of 5, and 10 gives 1 instead
        // of 0.
        const int step = std::max(m_highest / steps, 1);
        int position = m_position;
        switch (key) {
            case VK_LEFT:
            case VK_DOWN: position -= step; break;
            case VK_RIGHT:
            case VK_UP: position += step; break;
            case VK_HOME: position = 0; break;
            case VK_END: position = m_highest; break;
            default: Default(); return;
        }
        // Move clamps the result, so a step past an end stays there; both messages are sent even
        // if the position is the same.
        Move(position);
        Tell(WM_TRACK_DROP);
    }

    int m_highest = 0, m_position = 0;
    bool m_isHeld = false;
    CSizedBitmap m_buffer;
};

// Unchecked: the pointer must come from CreateTracklineCtrl.
Line& Of(CWnd* line) {
    return static_cast<Line&>(*line);
}

}  // namespace

CWnd* CreateTracklineCtrl(CWnd* owner) {
    return new Line(owner);
}

int DestroyTracklineCtrl(CWnd* line) {
    delete line;
    return 1;
}

void TrackSetRange(CWnd* line, int highest) {
    Of(line).SetRange(highest);
}

void TrackSetPos(CWnd* line, int position) {
    Of(line).SetPos(position);
}

int TrackGetPos(CWnd* line) {
    return Of(line).Pos();
}
