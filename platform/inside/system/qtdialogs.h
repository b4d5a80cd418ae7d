#pragma once

#include "platform/system/dialogs.h"

class QWidget;

// The window that one of the toolkit's dialogs belongs to; without an owner the active one (private to the layer).
QWidget* DialogParent(HWND owner);
QWidget* DialogParent(const CWnd* owner);
