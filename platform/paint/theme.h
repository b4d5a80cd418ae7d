#pragma once

#include "platform/geometry.h"

class CDC;

// The desktop's standard look, painted through the toolkit's style (private to the layer).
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
