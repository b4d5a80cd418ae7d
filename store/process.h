#pragma once

#include "common/Code.h"
#include "platform/export.h"
#include "platform/text/CString.h"
#include "platform/types.h"
#include "store/recordcodes.h"

#include <memory>
#include <vector>

class CWnd;

// The process.
PELTA_EXPORT CWnd* SetMainFrame(CWnd* window);  // returns it
PELTA_EXPORT CWnd* GetMainFrame();
PELTA_EXPORT void AddOpenWindow(HWND window);  // beside the main window; known until it ends
PELTA_EXPORT const std::vector<HWND>& GetOpenWindows();
// Saves that the program's end waits for: until nobody keeps any more what HoldProgram returned. Then the main window hears it.
constexpr UINT WM_SAVES_OVER = 0x82B2;
PELTA_EXPORT std::shared_ptr<void> HoldProgram();
PELTA_EXPORT int IsProgramHeld();
PELTA_EXPORT void SetCompanyNum(const char* text, int length);  // the company's representative number
PELTA_EXPORT const CString& GetCompanyNum();
PELTA_EXPORT void SetCompanyID(const char* text, int length);
PELTA_EXPORT const CString& GetCompanyID();
PELTA_EXPORT const CString& GetDefaultFontName();
#define VALUE(member, setter, getter)    \
    PELTA_EXPORT void setter(int value); \
    PELTA_EXPORT int getter();
#define TEXT_VALUE(member, setter, getter)      \
    PELTA_EXPORT void setter(const char* text); \
    PELTA_EXPORT const CString& getter();
#include "store/ProcessValues.inc"
#undef VALUE
#undef TEXT_VALUE
inline RecordingLink RecordingServerLink() {
    return Code<RecordingLink>(GetTapewiseLinkType());
}

PELTA_EXPORT int LoadShortCutInfo(const char* file);
PELTA_EXPORT int GetTrCodeFromShortCut(int key);  // F1 to F12, 0 to 9, A to Z; 0 when none
