#pragma once

#include "platform/geometry.h"
#include "tests/support/messages.h"

// Moves the screen's own pointer and presses its own buttons and keys; for tests that run under a display.
class RealInput {
public:
    RealInput();
    ~RealInput();
    RealInput(const RealInput&) = delete;
    RealInput& operator=(const RealInput&) = delete;

    void MoveTo(CPoint screen);
    void Press(int button = 1);
    void Release(int button = 1);
    void Click(CPoint screen, int button = 1);  // once the screen shows a window there
    void Key(const char* name, bool isDown);    // "a", "Tab", "Shift_L" ...; once one of our windows has the keyboard
    void Type(const char* name);
    unsigned long WindowWithKeyboard();  // the screen's number of it; 0: none of ours

private:
    bool ShowsWindowAt(CPoint screen);

    void* m_display;
};
