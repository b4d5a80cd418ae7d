#pragma once

#include "platform/window/CWnd.h"

#include <functional>
#include <memory>

// What a kind of window does with the messages that its object leaves to it. Standard controls are written as behaviours, so that
// any object can be put in front of them. A behaviour outlives the handling of its window's last message.
class WindowBehavior {
public:
    virtual ~WindowBehavior() = default;
    // The base handles what every window does: text, font, non-client area, activation, scroll bars, closing.
    virtual LRESULT Handle(CWnd& window, UINT message, WPARAM wParam, LPARAM lParam);
};

using MakeBehavior = std::function<std::unique_ptr<WindowBehavior>()>;
using MakeObject = std::function<std::unique_ptr<CWnd>()>;
// Names are compared without regard to letter case. makeObject: what GetDlgItem and FromHandle give for such a window while no
// other object is attached to it (std::make_unique<CEdit>), a plain CWnd if left out.
void RegisterWindowClass(const char* name, MakeBehavior make, MakeObject makeObject = {});

// Private to the layer.
std::unique_ptr<WindowBehavior> MakeWindowBehavior(const std::string& className);
std::unique_ptr<CWnd> MakePlainObject(const std::string& className);
