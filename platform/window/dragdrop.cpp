#include "platform/window/dragdrop.h"

namespace {

std::map<HWND, COleDropTarget*>& Targets() {
    static std::map<HWND, COleDropTarget*> targets;
    return targets;
}

DWORD HeldKeys() {
    return static_cast<DWORD>((IsKeyDown(VK_LBUTTON) ? MK_LBUTTON : 0) | (IsKeyDown(VK_SHIFT) ? MK_SHIFT : 0) |
                              (IsKeyDown(VK_CONTROL) ? MK_CONTROL : 0));
}

// One drag: what lies under the pointer, and what it would make of the data. The windows on the way may go at any time.
class Drag {
public:
    Drag(COleDataObject& data, DROPEFFECT allowed) : m_data(data), m_allowed(allowed) {}

    void Move(CPoint screen) {
        m_place = screen;
        CWnd* window = WindowFromPoint(screen);
        while (window && !Targets().contains(window->m_hWnd)) window = window->GetParent();
        if (const HWND under = window ? window->m_hWnd : nullptr; under != m_window) {
            Leave();
            m_window = under;
            if (COleDropTarget* target = Target()) target->OnDragEnter(window, &m_data, HeldKeys(), Place());
        }
        COleDropTarget* target = Target();
        m_effect = target ? target->OnDragOver(window, &m_data, HeldKeys(), Place()) & m_allowed : DROPEFFECT_NONE;
        SetCursor(m_effect == DROPEFFECT_NONE ? Cursor::No : Cursor::Arrow);
    }

    DROPEFFECT Drop() {
        COleDropTarget* target = Target();
        if (!target || m_effect == DROPEFFECT_NONE) return Cancel();
        const DROPEFFECT effect = m_effect;
        return target->OnDrop(CWnd::FromHandle(m_window), &m_data, effect, Place()) ? effect : Cancel();
    }

    DROPEFFECT Cancel() {
        Leave();
        return DROPEFFECT_NONE;
    }

private:
    COleDropTarget* Target() const {
        const auto found = Targets().find(m_window);
        return found == Targets().end() || !IsWindow(m_window) ? nullptr : found->second;
    }
    void Leave() {
        if (COleDropTarget* target = Target()) target->OnDragLeave(CWnd::FromHandle(m_window));
        m_window = nullptr;
    }
    CPoint Place() const {
        CPoint place = m_place;
        CWnd::FromHandle(m_window)->ScreenToClient(place);
        return place;
    }

    COleDataObject& m_data;
    DROPEFFECT m_allowed;
    DROPEFFECT m_effect = DROPEFFECT_NONE;
    HWND m_window = nullptr;
    CPoint m_place;
};

}  // namespace

COleDropTarget::~COleDropTarget() {
    Revoke();
}

BOOL COleDropTarget::Register(CWnd* window) {
    if (!window->m_hWnd || Targets().emplace(window->m_hWnd, this).first->second != this) return FALSE;
    m_window = window->m_hWnd;
    return TRUE;
}

void COleDropTarget::Revoke() {
    if (m_window) Targets().erase(m_window);
    m_window = nullptr;
}

DROPEFFECT COleDropTarget::OnDragEnter(CWnd*, COleDataObject*, DWORD, CPoint) {
    return DROPEFFECT_NONE;
}
DROPEFFECT COleDropTarget::OnDragOver(CWnd*, COleDataObject*, DWORD, CPoint) {
    return DROPEFFECT_NONE;
}
BOOL COleDropTarget::OnDrop(CWnd*, COleDataObject*, DROPEFFECT, CPoint) {
    return FALSE;
}
void COleDropTarget::OnDragLeave(CWnd*) {}

DROPEFFECT DoDragDrop(CWnd& source, COleDataObject& data, DROPEFFECT allowed, const RECT* start) {
    const HWND window = source.m_hWnd;
    Drag drag(data, allowed);
    bool begun = !start;
    source.SetCapture();
    if (begun) drag.Move(GetCursorPos());

    MSG message;
    while (IsWindow(window) && CWnd::GetCapture() == &source) {
        if (!GetMessage(&message)) {
            PostQuitMessage(static_cast<int>(message.wParam));
            break;
        }
        const bool isKey = message.message == WM_KEYDOWN || message.message == WM_KEYUP;
        if (message.message == WM_LBUTTONUP) {
            ReleaseCapture();
            return begun ? drag.Drop() : DROPEFFECT_NONE;
        }
        if (message.message == WM_KEYDOWN && message.wParam == VK_ESCAPE) break;
        if (message.message == WM_MOUSEMOVE || isKey) {
            begun = begun || !CRect(*start).PtInRect(message.pt);
            if (begun) drag.Move(message.pt);
            continue;
        }
        DispatchMessage(&message);
    }
    if (IsWindow(window) && CWnd::GetCapture() == &source) ReleaseCapture();
    return drag.Cancel();
}
