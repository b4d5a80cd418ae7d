#pragma once

#include "platform/window/messages.h"

#include <functional>

// Messages between windows, threads and the user's other programs. All of these may be called from any thread.

// Waits for the answer; a window of another thread answers on its own thread. 0 when the window is gone.
LRESULT SendMessage(HWND window, UINT message, WPARAM wParam = 0, LPARAM lParam = 0);
BOOL PostMessage(HWND window, UINT message, WPARAM wParam = 0, LPARAM lParam = 0);

// Returns at once. The answer is told later on the calling thread, while that thread fetches messages; when the thread has ended
// before, the callback is destroyed without a call.
using SendCallback = std::function<void(HWND window, UINT message, LRESULT result)>;
BOOL SendMessageCallback(HWND window, UINT message, WPARAM wParam, LPARAM lParam, SendCallback answered);

inline const HWND HWND_BROADCAST = reinterpret_cast<HWND>(0xFFFF);  // posted: every top-level window of the user's programs
UINT RegisterWindowMessage(const char* name);                       // the same number in all of the user's programs

using ThreadId = DWORD;
ThreadId GetCurrentThreadId();
BOOL PostThreadMessage(ThreadId thread, UINT message, WPARAM wParam = 0, LPARAM lParam = 0);

constexpr UINT PM_NOREMOVE = 0, PM_REMOVE = 1;
// A window of none means any; a range of 0 to 0 means every message.
BOOL GetMessage(MSG* message, HWND window = nullptr, UINT first = 0, UINT last = 0);  // waits; FALSE for WM_QUIT
BOOL PeekMessage(MSG* message, HWND window, UINT first, UINT last, UINT remove);
void TranslateMessage(const MSG* message);  // queues the characters of a key
LRESULT DispatchMessage(const MSG* message);
void PostQuitMessage(int exitCode);

using TimerId = WPARAM;
using TimerCallback = std::function<void(HWND window, TimerId timer)>;
// With a window: WM_TIMER, or the callback, under the given id, which a second call sets anew.
// Without: a new id; the callback runs when the calling thread's loop dispatches WM_TIMER.
TimerId SetTimer(HWND window, TimerId timer, UINT milliseconds, TimerCallback callback = {});
BOOL KillTimer(HWND window, TimerId timer);

DWORD GetTickCount();

// Sees the mouse messages of the calling thread before their windows; true keeps a message from its window.
using MouseHook = std::function<bool(const MSG& message, int hitTest)>;
using HookId = int;
HookId SetMouseHook(MouseHook hook);
void RemoveMouseHook(HookId hook);
