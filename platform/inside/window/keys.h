#pragma once

#include "platform/window/messages.h"

#include <string>

class QKeyEvent;

// Between the toolkit's keys and the system's (private to the layer).
int KeyFromQt(const QKeyEvent& event);  // VK_..., 0 for one without a number

// WM_KEYDOWN carries the characters of its key above the 32 bits that everyone knows.
LPARAM PackKey(const QKeyEvent& event, const std::string& characters, bool withAlt);

// What is held while messages are handled: as of the last input that was taken.
void HoldKey(int key, bool isDown);
void HoldModifiers(WPARAM held, bool withAlt);
void LetGoOfKeys();
WPARAM HeldButtons();  // MK_...
void HoldButtons(WPARAM held);
bool IsLeftButtonStillDown();  // now, whatever input still waits to be taken
