#pragma once

#include "platform/paint/CDC.h"

// The desktop's standard look, painted through Qt's style (private to the layer). Texts are the caller's to draw.

struct ControlLook {
    bool isEnabled = true;
    bool isPressed = false;
    bool isPointed = false;  // the pointer is over it
    bool isFocused = false;
    bool isChecked = false;
    bool isDefault = false;  // Enter presses it
};

void DrawPushButton(CDC& dc, const RECT& rect, const ControlLook& look);  // without its caption
void DrawCheckMark(CDC& dc, const RECT& rect, const ControlLook& look);
void DrawRadioMark(CDC& dc, const RECT& rect, const ControlLook& look);
CSize GetMarkSize();  // of check and radio marks
void DrawProgress(CDC& dc, const RECT& rect, int minimum, int maximum, int position);
enum class Direction { Up, Down, Left, Right };
void DrawArrow(CDC& dc, const RECT& rect, const ControlLook& look, Direction direction);
