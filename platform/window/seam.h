#pragma once

#include "platform/window/messages.h"

#include <string>
#include <vector>

// Between this program's windows and the user's other programs (private to the layer).

// Answered by the window tree and the queues, from any thread.
struct LocalWindow {
    HWND handle = nullptr;
    std::string className;
    std::string text;
};
bool IsLocalWindow(HWND window);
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
