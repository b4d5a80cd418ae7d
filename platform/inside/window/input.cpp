/*
 * Turns mouse, wheel, key and input method events of the toolkit into entries of one queue, and
 * later into window messages. The Queue functions append to waiting; TakeInput walks it from the
 * front, runs news and compositions on the spot, and gives the rest a window only then, since
 * focus and windows may have changed meanwhile. What counts as held follows the input being taken,
 * not the input arriving. QueueComposition and FinishComposition share composing, isFinishing and
 * handedOver, because the input method may answer while it is being told to finish.
 */
#include "platform/inside/window/input.h"

#include "platform/inside/text/qtext.h"
#include "platform/inside/window/activation.h"
#include "platform/inside/window/composition.h"
#include "platform/inside/window/keys.h"
#include "platform/inside/window/painting.h"
#include "platform/inside/window/pointer.h"
#include "platform/inside/window/seam.h"
#include "platform/inside/window/systemmove.h"
#include "platform/inside/window/WindowTree.h"
#include "platform/text/codepage.h"

#include <QGuiApplication>
#include <QInputMethod>
#include <QKeyEvent>
#include <QMouseEvent>
#include <QStyleHints>

#include <deque>
#include <utility>

namespace {

// Which fields count depends on kind: tell is for News, composition for Composition. A null window
// on a key or character leaves the target to KeyboardTarget; a time of 0 makes Queue put in the
// current tick count.
struct Input {
    enum class Kind { Mouse, Wheel, News, Key, Character, Composition } kind = Kind::Mouse;
    HWND window = nullptr;  // a mouse's top-level window; whose text is composed
    UINT message = 0;
    WPARAM wParam = 0;
    LPARAM lParam = 0;
    CPoint screen = {};
    WPARAM held = 0;
    bool withAlt = false;
    DWORD time = 0;
    Composition composition = {};
    std::function<void()> tell = {};
    // Identity of the entry: places in the deque shift while handlers run, serials don't.
    unsigned serial = 0;
};

std::deque<Input> waiting;
// Set by the first event of a composition and kept until it ends, so its text stays with that
// window even if the focus moves.
HWND composing = nullptr;
bool isFinishing = false;
std::string handedOver;  // by the input method when it was told to finish; some tell it once more, later

void Queue(Input input) {
    static unsigned serial = 0;
    input.serial = ++serial;
    if (input.time == 0) input.time = GetTickCount();
    const bool isMove = input.kind == Input::Kind::Mouse && input.message == WM_MOUSEMOVE;
    // A move right behind a waiting move replaces it, so a slow program gets the latest place
    // instead of a long trail. Any other input in between stops the merging.
    if (isMove && !waiting.empty() && waiting.back().message == WM_MOUSEMOVE)
        waiting.back() = std::move(input);
    else
        waiting.push_back(std::move(input));
    WakeQueue();
}

void Remove(const Input& input) {
    std::erase_if(waiting, [&](const Input& each) { return each.serial == input.serial; });
}

WPARAM HeldFrom(Qt::MouseButtons buttons, Qt::KeyboardModifiers modifiers) {
    WPARAM held = 0;
    if (buttons & Qt::LeftButton) held |= MK_LBUTTON;
    if (buttons & Qt::RightButton) held |= MK_RBUTTON;
    if (buttons & Qt::MiddleButton) held |= MK_MBUTTON;
    if (modifiers & Qt::ShiftModifier) held |= MK_SHIFT;
    if (modifiers & Qt::ControlModifier) held |= MK_CONTROL;
    return held;
}

UINT MessageOf(Qt::MouseButton button, bool isPress) {
    const UINT down = button == Qt::LeftButton     ? WM_LBUTTONDOWN
                      : button == Qt::RightButton  ? WM_RBUTTONDOWN
                      : button == Qt::MiddleButton ? WM_MBUTTONDOWN
                                                   : 0;
    // The up message is the number after its down message: WM_LBUTTONDOWN is 0x201, WM_LBUTTONUP
    // 0x202. Other buttons give 0, and QueueMouse drops them.
    return down == 0 || isPress ? down : down + 1;
}

CPoint PlaceOf(const QPointF& global) {
    const QPoint place = global.toPoint();
    return {place.x(), place.y()};
}

// Presses reach a busy program late; how soon one has followed the other is the screen's to say.
DWORD TimeOfPress(quint64 onScreen) {
    static quint64 lastOnScreen = 0;
    static DWORD last = 0;
    const quint64 since = onScreen - std::exchange(lastOnScreen, onScreen);
    // With an interval of 400 ms, presses stamped 1000 and 1200 of which the first got tick 5000
    // give 5200 for the second, even if it is handled seconds later.
    const bool isQuick = onScreen > 0 && since <= static_cast<quint64>(QGuiApplication::styleHints()->mouseDoubleClickInterval());
    return last = isQuick ? last + static_cast<DWORD>(since) : GetTickCount();
}

void QueueText(HWND window, const std::string& text) {
    for (std::size_t position = 0; position < text.size();) {
        // A two-byte character becomes two WM_CHAR entries, told apart by lParam: the syllable 한
        // gives 0xC7 with FIRST_HALF, then 0xD1 with SECOND_HALF. A single byte has 0.
        const bool isDouble = CharacterLength(text, position) == 2;
        for (const LPARAM half : {isDouble ? FIRST_HALF : 0, SECOND_HALF}) {
            if (half == SECOND_HALF && !isDouble) break;
            Queue({.kind = Input::Kind::Character,
                   .window = window,
                   .message = WM_CHAR,
                   .wParam = static_cast<BYTE>(text[position++]),
                   .lParam = half});
        }
    }
}

bool IsFor(const MSG& message, HWND window, UINT first, UINT last) {
    if ((first || last) && (message.message < first || message.message > last)) return false;
    return !window || message.hwnd == window;
}

// Where a key or a character goes now.
HWND KeyboardTarget(const Input& input) {
    if (input.window) return WindowTree::Find(input.window) ? input.window : nullptr;
    const Window* window = FocusedWindow();
    if (!window) window = ActiveTopLevel();
    return window && window->Top().IsEnabled() ? window->handle : nullptr;
}

bool TakeKey(const Input& input, MSG* message, bool remove) {
    if (remove) {
        HoldModifiers(input.held, input.withAlt);
        // The low bit marks a release: WM_KEYDOWN is 0x100, WM_KEYUP 0x101. This comes after
        // HoldModifiers so that the key itself has the last word when it is Shift, Ctrl or Alt.
        if (input.kind == Input::Kind::Key) HoldKey(static_cast<int>(input.wParam), !(input.message & 1));
    }
    message->hwnd = KeyboardTarget(input);
    return message->hwnd;
}

// Fills in the message and tells whether it passes the filter. A null hwnd afterwards has
// TakeInput drop the input, while one that merely doesn't fit stays queued for a later call.
bool Take(const Input& input, MSG* message, HWND window, UINT first, UINT last, bool remove) {
    *message = {.message = input.message, .wParam = input.wParam, .lParam = input.lParam, .time = input.time, .pt = input.screen};
    if (input.kind == Input::Kind::Key || input.kind == Input::Kind::Character)
        return TakeKey(input, message, remove) && IsFor(*message, window, first, last);
    return AimMouse(input.window, input.held, message) && IsFor(*message, window, first, last);
}

}  // namespace

void QueueMouse(HWND window, const QMouseEvent& event, bool isPress) {
    const bool isMove = event.type() == QEvent::MouseMove;
    const UINT message = isMove ? WM_MOUSEMOVE : MessageOf(event.button(), isPress);
    if (!message) return;
    // Goes before the next check, so that a press which ends a system move can still be queued
    // itself.
    if (isPress) EndSystemMoveByPress();
    if (IsSystemMoving()) return;
    // The composed text has to stand in the queue before the press, as the click may move the
    // focus.
    if (isPress) FinishComposition(false);
    const CPoint place = PlaceOf(event.globalPosition());
    PointerIsAt(place);
    Queue({.kind = Input::Kind::Mouse,
           .window = window,
           .message = message,
           .screen = place,
           .held = HeldFrom(event.buttons(), event.modifiers()),
           .withAlt = event.modifiers().testFlag(Qt::AltModifier),
           .time = isPress ? TimeOfPress(event.timestamp()) : 0});
}

void QueueWheel(HWND window, const QWheelEvent& event) {
    const int delta = event.angleDelta().y();
    if (delta == 0) return;
    const CPoint place = PlaceOf(event.globalPosition());
    const WPARAM held = HeldFrom(event.buttons(), event.modifiers());
    // The low word has the held flags, the high word the turn: 120 with Ctrl held gives
    // 0x00780008.
    Queue({.kind = Input::Kind::Wheel,
           .window = window,
           .message = WM_MOUSEWHEEL,
           .wParam = static_cast<WPARAM>(MAKELONG(static_cast<int>(held), delta)),
           .screen = place,
           .held = held});
}

void QueueLeave() {
    PointerIsAway();
    QueueNews(PointerHasLeft);
}

void QueueNews(std::function<void()> tell) {
    Queue({.kind = Input::Kind::News, .tell = std::move(tell)});
}

void QueueKey(const QKeyEvent& event) {
    const int key = KeyFromQt(event);
    const std::string characters = Cp949FromQt(event.text());
    const bool isDown = event.type() == QEvent::KeyPress;
    const Qt::KeyboardModifiers modifiers = event.modifiers();
    // Ctrl together with Alt doesn't count as Alt, so such keys stay ordinary WM_KEYDOWN messages.
    const bool withAlt = modifiers.testFlag(Qt::AltModifier) && !modifiers.testFlag(Qt::ControlModifier);
    const bool isSystem = (withAlt && key != VK_SHIFT) || key == VK_F10;
    // A key without a number can still carry text, which goes in as characters alone; its release
    // has nothing to tell.
    if (!key && isDown) return QueueText(nullptr, characters);
    if (!key) return;
    Queue({.kind = Input::Kind::Key,
           .message = (isSystem ? WM_SYSKEYDOWN : WM_KEYDOWN) + (isDown ? 0 : 1),
           .wParam = static_cast<WPARAM>(key),
           .lParam = PackKey(event, isDown ? characters : std::string(), withAlt),
           .screen = GetCursorPos(),
           .held = HeldFrom({}, modifiers),
           .withAlt = withAlt});
}

void QueueComposition(const QInputMethodEvent& event) {
    const std::string finished = Cp949FromQt(event.commitString());
    // Text that comes while finishing is noted. If the same text comes again with no new
    // composition in between, it is dropped, once: the exchange clears the note, so later typing
    // of the same word gets through.
    if (isFinishing && !finished.empty())
        handedOver = finished;
    else if (!event.preeditString().isEmpty())
        handedOver.clear();
    else if (!finished.empty() && std::exchange(handedOver, {}) == finished)
        return;

    const Window* focused = FocusedWindow();
    if (!composing) composing = focused ? focused->handle : nullptr;
    const HWND window = composing;
    if (!window) return;

    Composition composition{.text = Cp949FromQt(event.preeditString())};
    // The caret counts bytes of the CP949 text, the toolkit UTF-16 units: behind the first of two
    // Hangul syllables, start 1 becomes caret 2.
    composition.caret = static_cast<int>(composition.text.size());
    for (const auto& attribute : event.attributes())
        if (attribute.type == QInputMethodEvent::Cursor)
            composition.caret = static_cast<int>(Cp949FromQt(event.preeditString().left(attribute.start)).size());

    // The finished text takes the place of what was composed; what follows it is the next composition.
    if (!finished.empty()) {
        // An empty composition first takes away what was shown as composed; then the characters
        // arrive.
        Queue({.kind = Input::Kind::Composition, .window = window});
        QueueText(window, finished);
    }
    if (composition.text.empty()) composing = nullptr;
    if (finished.empty() || !composition.text.empty())
        Queue({.kind = Input::Kind::Composition, .window = window, .composition = std::move(composition)});
}

void FinishComposition(bool atOnce) {
    const HWND window = composing;
    if (!window) return;
    isFinishing = true;
    QGuiApplication::inputMethod()->commit();
    if (composing) QGuiApplication::inputMethod()->reset();  // some input methods hand over their text only then
    isFinishing = false;
    composing = nullptr;
    if (!atOnce) return;

    std::deque<Input> text;
    // Moved out before anything is sent, since a handler may queue or take input and so change the
    // deque.
    std::erase_if(waiting, [&](const Input& input) {
        if (input.window != window || (input.kind != Input::Kind::Character && input.kind != Input::Kind::Composition))
            return false;
        text.push_back(input);
        return true;
    });
    for (Input& input : text) {
        if (input.kind == Input::Kind::Composition)
            SendMessage(window, WM_COMPOSITION, 0, reinterpret_cast<LPARAM>(&input.composition));
        else
            SendMessage(window, input.message, input.wParam, input.lParam);
    }
}

bool TakeInput(MSG* message, HWND window, UINT first, UINT last, bool remove) {
    for (std::size_t i = 0; i < waiting.size();) {
        Input input = waiting[i];
        if (input.kind == Input::Kind::News || input.kind == Input::Kind::Composition) {
            // Removed before it runs, so that a message loop inside the handler doesn't run it
            // again. This happens whatever the filter says and even when remove is false.
            Remove(input);
            if (input.kind == Input::Kind::News)
                input.tell();
            else
                SendMessage(input.window, WM_COMPOSITION, 0, reinterpret_cast<LPARAM>(&input.composition));
            continue;
        }
        const bool fits = Take(input, message, window, first, last, remove);
        if (!message->hwnd) {
            Remove(input);
            continue;
        }
        if (!fits) {
            ++i;
            continue;
        }
        if (!remove) return true;
        Remove(input);
        if (input.kind != Input::Kind::Mouse && input.kind != Input::Kind::Wheel) return true;
        HoldModifiers(input.held, input.withAlt);
        HoldButtons(input.held);
        // DeliverMouse may use the input up itself; the search then goes on at the same index,
        // where the next entry has moved up.
        if (DeliverMouse(message)) return true;
    }
    return false;
}
