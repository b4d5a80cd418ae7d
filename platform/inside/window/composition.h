#pragma once

#include "platform/geometry.h"
#include "platform/window/messages.h"

#include <string>
#include <string_view>

// How text that is typed or composed reaches a window (private to the layer).

// Posts a byte at a time, of a key as of an input method's finished text. The halves of a double-byte character say in lParam
// which they are, so that a half is dropped when a filter has refused the other.
constexpr LPARAM FIRST_HALF = 1 << 25, SECOND_HALF = 1 << 26;
void PostCharacters(HWND window, std::string_view text, UINT message = WM_CHAR);

// Sent to the focused window while the input method composes, at each change: lParam is a Composition. Its text is empty when the
// composition has ended, which is told before the finished text is posted.
// The window tree has a running composition finished before it queues a mouse press and before the focus moves.
constexpr UINT WM_COMPOSITION = 0x010F;
struct Composition {
    std::string text;  // CP949
    int caret = 0;     // a byte position in it
};

// The input method's question to the focused window; lParam is a CompositionPlace. TRUE: the window takes composed text there.
// Asked anew whenever the window has answered a message.
constexpr UINT WM_COMPOSITIONPLACE = 0x0288;
struct CompositionPlace {
    CRect caret;  // client coordinates
};
