#pragma once

#include "platform/inside/window/Window.h"

#include <string>
#include <vector>

struct NewWindow {
    std::string className, text;
    DWORD style = 0, exStyle = 0;
    CRect frame;
    Window* parentOrOwner = nullptr;
    int id = 0;
};

// All windows of the program: found by handle, made, put in order, destroyed.
struct WindowTree {
    static Window* Find(HWND handle);
    static Window* Find(const CWnd* object) { return object ? Find(object->m_hWnd) : nullptr; }
    static std::vector<Window*>& TopLevels();  // top first

    static Window* Create(const NewWindow& wanted, CWnd* object);
    static void Destroy(Window& window);
    static void DestroyAll();

    static void Attach(Window& window, CWnd& object);
    static void Detach(CWnd& object);
    static void Forget(CWnd& object);  // the object goes, whether its window still stands or not

    static std::vector<Window*>& Siblings(Window& window);
    // Right below another one; none: to the top. Whether the order changed.
    static bool PutBelow(Window& window, const Window* above);
    static bool PutToBottom(Window& window);
    static bool IsInside(const Window& window, const Window& ancestor);  // or the same
    static void Publish(const Window& topLevel);                         // its name for other threads

    // Lasts while a window handles a message, or a function needs its object. What was destroyed meanwhile is buried when the last
    // of them has returned.
    class Answering {
    public:
        explicit Answering(Window& window, UINT message = WM_NULL, WPARAM wParam = 0, LPARAM lParam = 0);
        ~Answering();
        static const Answering* Of(const CWnd& object);
        UINT message;
        WPARAM wParam;
        LPARAM lParam;

    private:
        Window& m_window;
        Answering* m_outer;
    };

private:
    static void End(Window& window, const std::shared_ptr<Grave>& grave);
    static void Bury(Grave& grave);
};
