#pragma once

#include "platform/window/messages.h"

#include <string>
#include <vector>

// What the parts of the layer ask of each other (private to the layer).

// Answered by the window tree, on the windows' thread, for its queue. Messages come in this order: sent, posted, WM_QUIT, input,
// WM_PAINT, timers. The filters are those of PeekMessage.
LRESULT CallWindow(HWND window, UINT message, WPARAM wParam, LPARAM lParam);  // its WindowProc; 0 when it is gone
// Keys and mouse, aimed at their window at this moment; mouse hooks are asked here.
bool TakeInput(MSG* message, HWND window, UINT first, UINT last, bool remove);
bool TakePaint(MSG* message, HWND window, UINT first, UINT last);
std::string CharactersOfKey(const MSG& key);  // what TranslateMessage posts as WM_CHARs (WM_SYSCHARs), a byte each
void RouteMessage(MSG& message);              // PreTranslateMessage, TranslateMessage, DispatchMessage: what each loop does

// Answered by the queues.
void OpenWindowQueue();          // by the thread that runs Qt, as soon as Qt is up
void CloseWindowQueue();         // once the windows have gone, before Qt ends: who still waits for an answer gets 0
void WakeQueue();                // input or painting is waiting: also when the queue runs inside one of Qt's own loops
void ForgetWindow(HWND window);  // it is being destroyed: its timers and posted messages go
bool MouseHooksKeep(const MSG& message, int hitTest);  // asked by TakeInput for messages that it removes

// Between this program's windows and the user's other programs.

// From any thread: the first two are answered by the window tree, the others by the queues.
bool IsLocalWindow(HWND window);
struct LocalWindow {
    HWND handle = nullptr;
    std::string className;
    std::string text;
};
std::vector<LocalWindow> LocalTopLevelWindows();
LRESULT SendLocal(HWND window, UINT message, WPARAM wParam, LPARAM lParam);
bool PostLocal(HWND window, UINT message, WPARAM wParam, LPARAM lParam);

// Answered by the link to the other programs. A handle says which program it belongs to: its upper digits are that program's
// number.
void OpenProgramLink();  // takes a number, listens for the same user's programs
void CloseProgramLink();
DWORD ProgramNumber();  // 1 to 99999; handles are number * 100000 + the window's own count, at most 10 digits
bool IsRemoteWindow(HWND window);
LRESULT SendRemote(HWND window, UINT message, WPARAM wParam, LPARAM lParam);  // numbers only; 0 at once when the program has gone
bool PostRemote(HWND window, UINT message, WPARAM wParam, LPARAM lParam);
void BroadcastRemote(UINT message, WPARAM wParam, LPARAM lParam);
HWND FindRemote(const char* className, const char* text);  // either may be null
std::string RemoteText(HWND window);
DWORD RemoteProcess(HWND window);  // 0: gone
