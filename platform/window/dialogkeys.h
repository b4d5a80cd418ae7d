#pragma once

#include "platform/window/CWnd.h"

// Moving the focus through a dialog (private to the layer).
constexpr const char* dialogClass = "#32770";

CWnd* FirstControl(CWnd& dialog);  // that takes the focus; none: null
void FocusNextControl(CWnd& dialog, bool backwards);
void FocusControl(CWnd* control);  // an edit field's text is selected
