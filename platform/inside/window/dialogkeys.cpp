/*
 * Decides whether a key message belongs to the dialog or to its focused control, and carries out
 * the dialog's part: Tab, arrows, Enter, Escape and marked letters. IsDialogMessage asks the
 * control through WM_GETDLGCODE what it wants for itself, then hands over to PressKey or
 * PressShortcut. Moving the focus works on a flat list of controls, built anew for each key, in
 * which an index steps round modulo the size. The focus itself is set through FocusControl.
 */
#include "platform/inside/window/dialogkeys.h"

#include "platform/controls/standard.h"
#include "platform/inside/window/activation.h"
#include "platform/inside/window/DialogBehavior.h"
#include "platform/inside/window/seam.h"
#include "platform/inside/window/WindowTree.h"
#include "platform/window/CDialog.h"

#include <cctype>

namespace {

bool TakesInput(const Window& window) {
    return window.IsVisible() && window.IsEnabled();
}

bool IsTabStop(const Window& window) {
    return TakesInput(window) && (window.style & WS_TABSTOP);
}

// All controls in order; what is inside of a part with controls of its own stands in its place.
void Collect(const Window& parent, std::vector<Window*>& controls) {
    for (Window* child : parent.children) {
        // A nested part that is hidden or disabled drops out with all its controls, while a plain
        // control stays listed even then, so callers test it themselves.
        if (!(child->exStyle & WS_EX_CONTROLPARENT))
            controls.push_back(child);
        else if (TakesInput(*child))
            Collect(*child, controls);
    }
}

// A dialog that is itself a part of another window climbs to the outer one, so that Tab can leave
// a page for the controls around it.
std::vector<Window*> ControlsOf(CWnd& dialog) {
    const Window* root = WindowTree::Find(&dialog);
    while (root && root->parent && (root->exStyle & WS_EX_CONTROLPARENT)) root = root->parent;
    std::vector<Window*> controls;
    if (root) Collect(*root, controls);
    return controls;
}

// The focus may be in a child of a control, hence IsInside. The list's size means that no control
// has it.
std::size_t IndexOfFocus(const std::vector<Window*>& controls) {
    const Window* focused = WindowTree::Find(CWnd::GetFocus());
    for (std::size_t i = 0; focused && i < controls.size(); ++i)
        if (WindowTree::IsInside(*focused, *controls[i])) return i;
    return controls.size();
}

LRESULT CodeOf(HWND control) {
    return SendMessage(control, WM_GETDLGCODE);
}

// Of a group of radio buttons, Tab goes to the one that is chosen.
Window* ChosenInGroup(const std::vector<Window*>& controls, std::size_t index) {
    if (!(CodeOf(controls[index]->handle) & DLGC_RADIOBUTTON)) return controls[index];
    std::size_t first = index;
    while (first > 0 && !(controls[first]->style & WS_GROUP)) --first;
    // The first control is exempt from the WS_GROUP test because it usually carries that style
    // itself. With groups starting at 3 and 6, index 4 searches 3 to 5; if none is checked, index
    // 4 is kept.
    for (std::size_t i = first; i < controls.size() && (i == first || !(controls[i]->style & WS_GROUP)); ++i)
        if (SendMessage(controls[i]->handle, BM_GETCHECK)) return controls[i];
    return controls[index];
}

// Arrows stay between one WS_GROUP and the next.
void FocusInGroup(CWnd& dialog, bool backwards) {
    const std::vector<Window*> controls = ControlsOf(dialog);
    const std::size_t own = IndexOfFocus(controls);
    if (own == controls.size()) return;
    std::size_t first = own, end = own + 1;
    while (first > 0 && !(controls[first]->style & WS_GROUP)) --first;
    while (end < controls.size() && !(controls[end]->style & WS_GROUP)) ++end;
    const std::size_t size = end - first;
    // Starts at 1 and stays below size, so the focused control is never its own target and a group
    // of one does nothing.
    for (std::size_t step = 1; step < size; ++step) {
        // Going back adds size - step, which keeps the unsigned sum from dropping below zero. In a
        // group from 2 to 4 with the focus on 2, one step back gives (0 + 2) % 3 = 2, which is
        // control 4.
        const Window& control = *controls[first + (own - first + (backwards ? size - step : step)) % size];
        const HWND next = control.handle;
        const LRESULT code = CodeOf(next);
        if ((code & DLGC_STATIC) || !TakesInput(control)) continue;
        FocusControl(CWnd::FromHandle(next));
        // Arrows choose a radio button as well as focusing it.
        if (code & DLGC_RADIOBUTTON) SendMessage(next, BM_CLICK);
        return;
    }
}

// Enter presses the button that has the focus, else the dialog's default.
void PressDefault(CWnd& dialog, CWnd* focused) {
    const bool isButton = focused && (CodeOf(focused->m_hWnd) & (DLGC_DEFPUSHBUTTON | DLGC_UNDEFPUSHBUTTON));
    const int id = isButton ? focused->GetDlgCtrlID() : static_cast<int>(dialog.SendMessage(DM_GETDEFID));
    CWnd* button = isButton ? focused : dialog.GetDlgItem(id);
    // A disabled button swallows Enter with a beep, so its command can't be reached by the
    // keyboard.
    if (button && !button->IsWindowEnabled()) return MessageBeep();
    // An id of 0 is sent as IDOK.
    dialog.SendMessage(WM_COMMAND, static_cast<WPARAM>(MAKELONG(id ? id : IDOK, BN_CLICKED)),
                       reinterpret_cast<LPARAM>(button ? button->m_hWnd : nullptr));
}

int ShortcutOf(const Window& control) {
    // Style bits mean different things to different classes, so this one counts only if the
    // control calls itself static.
    if ((control.style & SS_NOPREFIX) && (CodeOf(control.handle) & DLGC_STATIC)) return 0;
    return std::toupper(static_cast<unsigned char>(MarkedLetter(CString(control.text))));
}

BOOL PressShortcut(CWnd& dialog, WPARAM character) {
    const int wanted = std::toupper(static_cast<int>(character));
    const std::vector<Window*> controls = ControlsOf(dialog);
    const std::size_t own = IndexOfFocus(controls);
    // The search begins after the focus and comes to the focused control last, so pressing the
    // same letter again goes round all controls that share it. An empty list never reaches the
    // modulo.
    for (std::size_t step = 1; step <= controls.size(); ++step) {
        const std::size_t index = (own + step) % controls.size();
        const HWND control = controls[index]->handle;
        // Blanks never count as a marked letter, so the space bar is left to the control.
        if (std::isspace(wanted) || !TakesInput(*controls[index]) || ShortcutOf(*controls[index]) != wanted) continue;
        const LRESULT code = CodeOf(control);
        if (code & DLGC_STATIC) {  // a label speaks for what follows it
            // Looks only forward, without wrapping round; a label with no tab stop after it still
            // uses up the character.
            for (std::size_t next = index + 1; next < controls.size(); ++next)
                if (IsTabStop(*controls[next])) return FocusControl(controls[next]->object), TRUE;
            return TRUE;
        }
        FocusControl(CWnd::FromHandle(control));
        if (code & (DLGC_BUTTON | DLGC_DEFPUSHBUTTON | DLGC_UNDEFPUSHBUTTON)) SendMessage(control, BM_CLICK);
        return TRUE;
    }
    return FALSE;
}

// FALSE leaves the key to the focused control, TRUE means that the dialog has used it.
BOOL PressKey(CWnd& dialog, CWnd* focused, WPARAM key, LRESULT code) {
    const bool wantsAll = code & DLGC_WANTALLKEYS;
    switch (key) {
        case VK_TAB:
            // Tab with Ctrl is left alone too.
            if (wantsAll || (code & DLGC_WANTTAB) || IsKeyDown(VK_CONTROL)) return FALSE;
            FocusNextControl(dialog, IsKeyDown(VK_SHIFT));
            return TRUE;
        case VK_LEFT:
        case VK_UP:
        case VK_RIGHT:
        case VK_DOWN:
            if (wantsAll || (code & DLGC_WANTARROWS)) return FALSE;
            FocusInGroup(dialog, key == VK_LEFT || key == VK_UP);
            return TRUE;
        case VK_RETURN:
            if (wantsAll) return FALSE;
            PressDefault(dialog, focused);
            return TRUE;
        case VK_ESCAPE:
            if (wantsAll) return FALSE;
            // Sent whether or not the dialog has a cancel button.
            dialog.SendMessage(WM_COMMAND, IDCANCEL);
            return TRUE;
        default: return FALSE;
    }
}

}  // namespace

char MarkedLetter(const CString& text) {
    // Skips two characters after a miss, so the second half of "&&" isn't taken for a mark. In
    // "A&&B&C" the pair at 1 is passed, the search goes on at 3, and the mark at 4 gives 'C'. A
    // lone '&' at the end marks nothing.
    for (int at = text.Find('&'); at >= 0; at = text.Find('&', at + 2))
        if (at + 1 < text.GetLength() && text[at + 1] != '&') return text[at + 1];
    return '\0';
}

CWnd* FirstControl(CWnd& dialog) {
    const Window* window = WindowTree::Find(&dialog);
    std::vector<Window*> controls;
    // Collects from the dialog itself, not from an outer window as ControlsOf does, so a page
    // finds its own first control.
    if (window) Collect(*window, controls);
    for (std::size_t i = 0; i < controls.size(); ++i)
        if (IsTabStop(*controls[i])) return ChosenInGroup(controls, i)->object;
    return nullptr;
}

void FocusNextControl(CWnd& dialog, bool backwards) {
    const std::vector<Window*> controls = ControlsOf(dialog);
    const std::size_t own = IndexOfFocus(controls), size = controls.size();
    // Without a focus the start is chosen so that the first step lands on an end: of 5 controls,
    // forwards (4 + 1) % 5 = 0, backwards (0 + 4) % 5 = 4.
    const std::size_t start = own < size ? own : backwards ? 0 : size - 1;
    for (std::size_t step = 1; step <= size; ++step) {
        const std::size_t index = (start + (backwards ? size - step : step)) % size;
        if (IsTabStop(*controls[index])) return FocusControl(ChosenInGroup(controls, index)->object);
    }
}

void FocusControl(CWnd* control) {
    if (!control) return;
    // Kept because handlers of the focus change may destroy the control.
    const HWND handle = control->m_hWnd;
    control->SetFocus();
    const Window *focused = FocusedWindow(), *wanted = WindowTree::Find(handle);  // a control may hand the focus to a part of it
    // If the focus was refused or went elsewhere, no foreign field gets its text selected.
    if (!focused || !wanted || !WindowTree::IsInside(*focused, *wanted)) return;
    const HWND field = focused->handle;
    if (CodeOf(field) & DLGC_HASSETSEL) SendMessage(field, EM_SETSEL, 0, -1);
}

BOOL IsDialogMessage(CWnd& dialog, MSG* message) {
    const bool isKey = message->message == WM_KEYDOWN, isSystemCharacter = message->message == WM_SYSCHAR;
    if (!isKey && !isSystemCharacter && message->message != WM_CHAR) return FALSE;
    CWnd* focused = CWnd::FromHandle(message->hwnd);
    if (!focused || (focused != &dialog && !dialog.IsChild(focused))) return FALSE;
    // With Alt held, a letter is a shortcut whatever the focused control wants.
    if (isSystemCharacter) return PressShortcut(dialog, message->wParam);
    // The message goes along, so a control can answer differently for each key.
    const LRESULT code = SendMessage(message->hwnd, WM_GETDLGCODE, message->wParam, reinterpret_cast<LPARAM>(message));
    if (isKey) return PressKey(dialog, focused, message->wParam, code);
    // A plain letter works as a shortcut only while the focus is on something that takes no
    // typing, such as a button.
    if (code & (DLGC_WANTCHARS | DLGC_WANTALLKEYS)) return FALSE;
    return PressShortcut(dialog, message->wParam);
}
