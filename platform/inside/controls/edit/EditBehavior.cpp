/*
 * Turns window messages into operations on an EditField, which holds the text and the view. Handle
 * first points m_window and m_field at the window, then passes the message to a handler, to
 * HandleText for the EM_ range, or to WindowBehavior. Keys become either a command or a new caret
 * place, characters are put together from their bytes, and the mouse drags a selection under
 * capture. Between messages it remembers a pending first byte, the x that vertical movement aims
 * for, and whether a drag is on.
 */
#include "platform/inside/controls/edit/EditBehavior.h"

#include "platform/controls/standard.h"
#include "platform/inside/controls/edit/editmenu.h"
#include "platform/inside/window/notify.h"
#include "platform/text/codepage.h"

#include <algorithm>
#include <cstring>
#include <utility>

namespace {

constexpr TimerId caretTimer = 0xED01, dragTimer = 0xED02;
// In milliseconds: the drag timer fires up to 20 times a second.
constexpr UINT blinkTime = 530, dragTime = 50;
constexpr int wheelLines = 3;

// Ctrl with a letter arrives as the letter's place in the alphabet: 'C' gives 67 - 65 + 1 = 3. It
// is constexpr so that it can stand in case labels.
constexpr char CtrlKey(char letter) {
    return static_cast<char>(letter - 'A' + 1);
}

}  // namespace

LRESULT EditBehavior::Handle(CWnd& window, UINT message, WPARAM wParam, LPARAM lParam) {
    // Must come before the switch: the handlers reach the window and its style only through these
    // two.
    m_window = &window;
    m_field.Attach(window);
    const CPoint point(lParam);
    switch (message) {
        case WM_CREATE: return OnCreate(), 0;
        case WM_SETTEXT: return m_field.SetText(reinterpret_cast<const char*>(lParam)), TRUE;
        case WM_GETTEXT: return OnGetText(wParam, reinterpret_cast<char*>(lParam));
        case WM_GETTEXTLENGTH: return m_field.Text().Length();

        case WM_PAINT: return OnPaint(), 0;
        case WM_ERASEBKGND: return TRUE;
        case WM_SETFOCUS: return OnSetFocus(), 0;
        case WM_KILLFOCUS: return OnKillFocus(), 0;
        case WM_GETDLGCODE: return OnGetDlgCode(reinterpret_cast<const MSG*>(lParam));
        case WM_COMPOSITION: return OnComposition(*reinterpret_cast<const Composition*>(lParam));
        case WM_COMPOSITIONPLACE: return OnCompositionPlace(*reinterpret_cast<CompositionPlace*>(lParam));

        case WM_KEYDOWN: return OnKeyDown(static_cast<int>(wParam)), 0;
        case WM_CHAR: return OnChar(static_cast<char>(wParam), lParam & (FIRST_HALF | SECOND_HALF)), 0;
        case WM_LBUTTONDOWN: return OnLButtonDown(static_cast<UINT>(wParam), point), 0;
        case WM_LBUTTONDBLCLK: return OnLButtonDblClk(point), 0;
        case WM_MOUSEMOVE: return OnMouseMove(point), 0;
        case WM_LBUTTONUP: return OnLButtonUp(), 0;
        case WM_RBUTTONDOWN: return window.SetFocus(), 0;
        case WM_CONTEXTMENU: return OnContextMenu(point), 0;
        case WM_VSCROLL: return OnVScroll(LOWORD(static_cast<LPARAM>(wParam))), 0;
        case WM_MOUSEWHEEL: {
            // Counts whole notches of 120: a turn of 240 away from the user gives 2 and moves the
            // first line up by 6.
            const int turned = GET_Y_LPARAM(static_cast<LPARAM>(wParam)) / WHEEL_DELTA;
            if (m_field.View().ScrollToLine(m_field.View().FirstLine() - turned * wheelLines)) return 0;
            break;  // the window behind may scroll
        }
        case WM_SETCURSOR:
            if (LOWORD(lParam) != HTCLIENT) break;
            return SetCursor(Cursor::IBeam), TRUE;

        case WM_CUT: return m_field.Cut(), 0;
        case WM_COPY: return m_field.Copy(), 0;
        case WM_PASTE: return m_field.Paste(), 0;
        case WM_CLEAR: return m_field.Erase(m_field.Text().Selection()), 0;
        case WM_UNDO: return m_field.Undo(), TRUE;

        case WM_CAPTURECHANGED: return StopDragging(), 0;
        case WM_ENABLE: window.Invalidate(FALSE); break;
        case WM_SIZE: m_field.View().SetFrame({}); break;
        case WM_SETFONT: {
            // The base class takes the font first; the other way round, ScrollToCaret would still
            // measure with the old one.
            const LRESULT answer = WindowBehavior::Handle(window, message, wParam, lParam);
            m_field.View().Forget();
            m_field.View().ScrollToCaret();
            return answer;
        }
    }
    // A message in this range that HandleText has no case for is answered with 0 and doesn't reach
    // the base class.
    if (message >= EM_GETSEL && message <= EM_GETLIMITTEXT) return HandleText(message, wParam, lParam);
    return WindowBehavior::Handle(window, message, wParam, lParam);
}

LRESULT EditBehavior::HandleText(UINT message, WPARAM wParam, LPARAM lParam) {
    EditView& view = m_field.View();
    const EditText& text = m_field.Text();
    const EditLayout& lines = view.Lines();
    const int number = static_cast<int>(wParam);
    // A negative line number means the line with the caret.
    const int line = number < 0 ? view.LineOfCaret() : number;
    switch (message) {
        case EM_GETSEL: {
            const auto [start, end] = text.Selection();
            if (wParam) *reinterpret_cast<int*>(wParam) = start;
            if (lParam) *reinterpret_cast<int*>(lParam) = end;
            // MAKELONG keeps 16 bits of each offset, so in a text longer than 65535 bytes only the
            // pointers give the full values.
            return MAKELONG(start, end);
        }
        case EM_SETSEL: {
            const int end = static_cast<int>(lParam);
            // A negative start drops the selection and leaves the caret where it is. Otherwise a
            // negative end means the end of the text, so 0 and -1 select everything.
            if (number < 0) return m_field.Select(text.Caret(), text.Caret()), 1;
            return m_field.Select(number, end < 0 ? text.Length() : end), 1;
        }
        case EM_SCROLLCARET: return view.ScrollToCaret(), 1;

        case EM_GETRECT: return *reinterpret_cast<RECT*>(lParam) = view.Frame(), 1;
        case EM_SETRECT: return view.SetFrame(*reinterpret_cast<const RECT*>(lParam)), 1;

        case EM_GETLINECOUNT: return lines.Count();
        case EM_LINEINDEX: return line < lines.Count() ? lines.At(line).start : -1;
        case EM_LINEFROMCHAR: return number < 0 ? line : lines.LineOf(number);
        case EM_GETLINE: {
            // lParam points at a CString here, not at a character buffer. A line past the last one
            // gives an empty string and length 0.
            const CString shown(line < lines.Count() ? lines.TextOf(line) : std::string_view());
            *reinterpret_cast<CString*>(lParam) = shown;
            return shown.GetLength();
        }

        case EM_LIMITTEXT: return m_field.SetLimit(std::max(0, number)), 1;
        case EM_GETLIMITTEXT: return text.Limit();
        case EM_UNDO: return m_field.Undo(), 1;
        // The window style is the only record of being read-only; EditField::RefusesChange looks
        // it up at each edit.
        case EM_SETREADONLY: return m_window->ModifyStyle(wParam ? 0 : ES_READONLY, wParam ? ES_READONLY : 0), view.Redraw(), 1;
        case EM_SETPASSWORDCHAR: return view.SetPasswordCharacter(static_cast<char>(wParam)), 1;
    }
    return 0;
}

// The text that the window was made with.
void EditBehavior::OnCreate() {
    // The base class is asked directly, because WM_GETTEXT sent to the window would be answered
    // from m_field, which isn't filled yet. The extra byte is for the terminating zero.
    std::string text(static_cast<std::size_t>(WindowBehavior::Handle(*m_window, WM_GETTEXTLENGTH, 0, 0)) + 1, '\0');
    WindowBehavior::Handle(*m_window, WM_GETTEXT, text.size(), reinterpret_cast<LPARAM>(text.data()));
    // Start, unlike SetText, tells the owner nothing about this first text.
    m_field.Start(text.c_str());
}

void EditBehavior::OnPaint() {
    CPaintDC dc(m_window);
    m_field.View().Paint(dc);
}

void EditBehavior::OnSetFocus() {
    m_field.View().ShowCaret(true);
    // A timer callback doesn't pass through Handle, so it has to attach the field to the window
    // itself before using the view.
    m_window->SetTimer(caretTimer, blinkTime, [this](HWND window, TimerId) {
        m_field.Attach(*CWnd::FromHandle(window));
        m_field.View().BlinkCaret();
    });
    NotifyOwner(*m_window, EN_SETFOCUS);
}

void EditBehavior::OnKillFocus() {
    // A first byte still waiting must not join a byte typed after the focus comes back.
    m_firstHalf = 0;
    m_window->KillTimer(caretTimer);
    m_field.View().ShowCaret(false);
    // An empty composition removes unfinished input from the view.
    m_field.View().Compose({});
    NotifyOwner(*m_window, EN_KILLFOCUS);
}

LRESULT EditBehavior::OnGetDlgCode(const MSG* key) const {
    // The key may be null when the question isn't about a particular message. Enter is claimed
    // only by a multi-line field with ES_WANTRETURN; elsewhere it is left to the dialog.
    const bool takesEnter = key && key->wParam == VK_RETURN && m_field.Is(ES_MULTILINE) && m_field.Is(ES_WANTRETURN);
    return DLGC_HASSETSEL | DLGC_WANTCHARS | DLGC_WANTARROWS | (takesEnter ? DLGC_WANTALLKEYS : 0);
}

LRESULT EditBehavior::OnGetText(std::size_t size, char* buffer) const {
    if (size == 0) return 0;
    // The size includes the terminating zero, so one byte is held back. The cut falls between
    // characters: with 2 bytes free, "a" followed by a two-byte character yields only "a".
    const std::string_view text = WholeCharacters(m_field.Text().Text(), size - 1);
    std::memcpy(buffer, text.data(), text.size());
    buffer[text.size()] = 0;
    return static_cast<LRESULT>(text.size());
}

LRESULT EditBehavior::OnComposition(const Composition& composition) {
    if (m_field.Is(ES_READONLY)) return FALSE;
    m_field.View().Compose(composition);
    return TRUE;
}

LRESULT EditBehavior::OnCompositionPlace(CompositionPlace& place) {
    place.caret = m_field.View().CaretRect();
    // The place is filled in either way; the answer says whether composing is welcome, which it
    // isn't in read-only and password fields.
    return !m_field.Is(ES_READONLY) && !m_field.Is(ES_PASSWORD);
}

void EditBehavior::OnContextMenu(CPoint screen) {
    if (screen == CPoint(-1, -1)) {  // asked for by a key
        const CRect caret = m_field.View().CaretRect();
        screen = {caret.left, caret.bottom};
        m_window->ClientToScreen(screen);
    }
    OpenEditMenu(*m_window, m_field, screen);
}

void EditBehavior::Ask(UINT command) {
    m_window->SendMessage(command);
}

void EditBehavior::OnKeyDown(int key) {
    const bool shift = IsKeyDown(VK_SHIFT), control = IsKeyDown(VK_CONTROL);
    const EditText& text = m_field.Text();
    m_firstHalf = 0;
    // Shift is tested before the plain case below, which would otherwise take Shift+Delete as a
    // simple erase.
    if (key == VK_DELETE && shift) return Ask(WM_CUT);
    if (key == VK_DELETE) return m_field.EraseSelectionOr(control ? text.WordAfter(text.Caret()) : text.After(text.Caret()));
    if (key == VK_INSERT && control) return Ask(WM_COPY);
    if (key == VK_INSERT && shift) return Ask(WM_PASTE);
    const int place = PlaceForKey(key, control);
    // -1 means that the key doesn't move the caret. With Shift the anchor stays and the selection
    // grows or shrinks.
    if (place >= 0) m_field.MoveCaret(place, shift);
}

int EditBehavior::PlaceForKey(int key, bool control) {
    EditView& view = m_field.View();
    const int line = view.LineOfCaret();
    switch (key) {
        // These four return before m_wishedX is reset, so a run of vertical moves keeps aiming for
        // the same x even across short lines.
        case VK_UP: return PlaceInLine(line - 1);
        case VK_DOWN: return PlaceInLine(line + 1);
        case VK_PRIOR: return PlaceInLine(line - view.VisibleLines());
        case VK_NEXT: return PlaceInLine(line + view.VisibleLines());
    }
    m_wishedX = -1;

    const EditText& text = m_field.Text();
    const int caret = text.Caret();
    const TextRange selection = text.Selection();
    // A plain arrow leaves a selection at its edge: with 3 to 7 selected, Left goes to 3 and Right
    // to 7. With Ctrl or Shift the move starts from the caret instead.
    const bool leavesSelection = !selection.IsEmpty() && !control && !IsKeyDown(VK_SHIFT);
    // The line was read above, before this flag changes, so Home and End work on the line where
    // the caret stood. Keys other than End clear the flag.
    view.StandAtLineEnd(key == VK_END);
    switch (key) {
        case VK_LEFT: return leavesSelection ? selection.start : control ? text.WordBefore(caret) : text.Before(caret);
        case VK_RIGHT: return leavesSelection ? selection.end : control ? text.WordAfter(caret) : text.After(caret);
        case VK_HOME: return control ? 0 : view.Lines().At(line).start;
        case VK_END: return control ? text.Length() : view.Lines().At(line).end;
    }
    return -1;
}

int EditBehavior::PlaceInLine(int line) {
    // A single line has nowhere to go up or down, and -1 leaves the caret alone.
    if (!m_field.Is(ES_MULTILINE)) return -1;
    EditView& view = m_field.View();
    if (m_wishedX < 0) m_wishedX = view.CaretRect().left;
    return view.PositionInLine(std::clamp(line, 0, view.Lines().Count() - 1), m_wishedX);
}

// Takes one byte at a time and joins the two bytes of a double-byte character. If the first was
// marked FIRST_HALF, only a byte marked SECOND_HALF completes it; if it came unmarked, whatever
// byte follows does.
void EditBehavior::OnChar(char byte, LPARAM half) {
    m_wishedX = -1;
    // Emptied at once, so a first byte whose partner fails to come is dropped and the new byte is
    // judged by itself.
    const char first = std::exchange(m_firstHalf, '\0');
    if (first && (half == SECOND_HALF || !m_isHalfMarked)) return TypeCharacter({first, byte});
    // A second half without its first is no character.
    if (half == SECOND_HALF) return;
    if (IsLeadByte(byte)) {
        m_firstHalf = byte;
        m_isHalfMarked = half == FIRST_HALF;
        return;
    }
    // Without the cast, bytes from 0x80 up would be negative where char is signed and would pass
    // for control characters.
    if (static_cast<unsigned char>(byte) < ' ' || byte == '\x7F') return OnControlChar(byte);
    TypeCharacter(std::string(1, byte));
}

void EditBehavior::TypeCharacter(std::string character) {
    // The first byte is enough, since the lead byte of a two-byte character is never a digit.
    const bool isDigit = character[0] >= '0' && character[0] <= '9';
    if (m_field.Is(ES_NUMBER) && !isDigit) return MessageBeep();
    m_field.Type(std::move(character));
}

void EditBehavior::OnControlChar(char character) {
    const EditText& text = m_field.Text();
    switch (character) {
        case '\b': return m_field.EraseSelectionOr(text.Before(text.Caret()));
        case '\x7F': return m_field.EraseSelectionOr(text.WordBefore(text.Caret()));  // Ctrl+Backspace
        case '\r':
            // Line breaks are stored as the pair "\r\n", the form that EditField::Paste also
            // produces. In other fields Enter is swallowed without a beep.
            if (m_field.Is(ES_MULTILINE) && m_field.Is(ES_WANTRETURN)) m_field.Type("\r\n");
            return;
        case CtrlKey('A'): return m_field.Select(0, text.Length());
        case CtrlKey('C'): return Ask(WM_COPY);
        case CtrlKey('V'): return Ask(WM_PASTE);
        case CtrlKey('X'): return Ask(WM_CUT);
        case CtrlKey('Y'): return m_field.Redo();
        case CtrlKey('Z'): return m_field.Undo();
    }
}

void EditBehavior::OnLButtonDown(UINT keys, CPoint point) {
    m_window->SetFocus();
    // Handlers that run during SetFocus may send the focus elsewhere; then no capture is taken and
    // no drag begins.
    if (CWnd::GetFocus() != m_window) return;
    m_window->SetCapture();
    m_isDragging = true;
    m_wishedX = -1;
    m_field.MoveCaret(m_field.View().PositionAt(point), keys & MK_SHIFT);
    m_window->SetTimer(dragTimer, dragTime, [](HWND window, TimerId) {  // goes on scrolling while the pointer rests outside
        CWnd& edit = *CWnd::FromHandle(window);
        CPoint pointer = GetCursorPos();
        edit.ScreenToClient(pointer);
        // Inside the client area real mouse moves do the work. Outside, a made-up one runs
        // OnMouseMove again, and MoveCaret scrolls to the new caret.
        if (!edit.GetClientRect().PtInRect(pointer)) edit.SendMessage(WM_MOUSEMOVE, MK_LBUTTON, MAKELPARAM(pointer.x, pointer.y));
    });
}

void EditBehavior::OnLButtonDblClk(CPoint point) {
    const TextRange word = m_field.Text().WordAt(m_field.View().PositionAt(point));
    m_field.Select(word.start, word.end);
}

void EditBehavior::OnMouseMove(CPoint point) {
    if (m_isDragging) m_field.MoveCaret(m_field.View().PositionAt(point), true);
}

void EditBehavior::OnLButtonUp() {
    // Without a drag the capture isn't this field's to release.
    if (!m_isDragging) return;
    // ReleaseCapture brings WM_CAPTURECHANGED, which calls StopDragging as well; by then the drag
    // is already over.
    StopDragging();
    ReleaseCapture();
}

void EditBehavior::StopDragging() {
    m_isDragging = false;
    m_window->KillTimer(dragTimer);
}

void EditBehavior::OnVScroll(int how) {
    EditView& view = m_field.View();
    SCROLLINFO bar;
    m_window->GetScrollInfo(SB_VERT, bar);
    const int first = view.FirstLine(), page = view.VisibleLines(), last = view.Lines().Count();
    switch (how) {
        case SB_LINEUP: view.ScrollToLine(first - 1); break;
        case SB_LINEDOWN: view.ScrollToLine(first + 1); break;
        case SB_PAGEUP: view.ScrollToLine(first - page); break;
        case SB_PAGEDOWN: view.ScrollToLine(first + page); break;
        case SB_TOP: view.ScrollToLine(0); break;
        case SB_BOTTOM: view.ScrollToLine(last); break;
        case SB_THUMBTRACK:
        // Only the low word of wParam is passed in, so the thumb's place comes from the scroll bar
        // itself.
        case SB_THUMBPOSITION: view.ScrollToLine(bar.nTrackPos); break;
        default: return;
    }
}
