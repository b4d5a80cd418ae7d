#pragma once

#include "common/screen.h"
#include "platform/window/CDialog.h"

// What stands beside the letters of a window is as large as they are, also where its dialog is drawn closer than the screen's
// scale.

inline int LetterScale(const CWnd& window) {  // in percent
    return GetLetterDpi(window.m_hWnd) * 100 / 96;
}

inline int LetterPixels(const CWnd& window, int atFullSize) {
    return MulDiv(atFullSize, LetterScale(window), 100);
}

inline CString ImageBesideLetters(const CWnd& window, const char* name) {
    return ImageAtScale(LetterScale(window), name);
}
