#pragma once

#include "platform/geometry.h"

#include <string>

// Moves a pointer over this program's windows and composes text in the focused one, without a display.
class ScreenInput {
public:
    enum Button { Left = 1, Right = 2 };

    void MoveTo(CPoint screen);
    void Press(Button button = Left);
    void Release(Button button = Left);
    void Click(CPoint screen, Button button = Left);
    void Wheel(int notches);  // upwards: positive

    static void Compose(const std::string& cp949);  // shown, not yet typed
    static void Commit(const std::string& cp949);

private:
    void Send(int type, int button);

    CPoint m_place;
    int m_held = 0;
};
