#pragma once

#include "platform/inside/controls/edit/EditField.h"

// The usual commands of an edit field, at a place of the screen; the chosen one is sent to the window.
void OpenEditMenu(CWnd& window, const EditField& field, CPoint screen);
