#pragma once

#include "platform/window/CWnd.h"

// The keyboard in a dialog (private to the layer).
constexpr const char* dialogClass = "#32770";

CWnd* FirstControl(CWnd& dialog);  // that takes the focus; none: null
void FocusNextControl(CWnd& dialog, bool backwards);
void FocusControl(CWnd* control);        // an edit field's text is selected
char MarkedLetter(const CString& text);  // the one after its '&', which "&&" isn't; 0: none
