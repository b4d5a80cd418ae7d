#pragma once

#include "platform/export.h"
#include "platform/system/dialogs.h"
#include "platform/window/CDialog.h"

// What Pelta tells its user, and asks. The type's low bits choose the buttons, as MB_OKCANCEL and its kin; the pressed one's id
// comes back.

// Over the parent, which it disables while it is open; not modal: returns 0 at once. A modeless box shows the caption in the task
// bar.
extern "C" PELTA_EXPORT int ShowMessage(int modal, const char* text, HWND parent, const char* caption, UINT type);
extern "C" PELTA_EXPORT int ShowMessageBox(const char* text, const char* caption, UINT type);
extern "C" PELTA_EXPORT void ShowMessageFreeBox(const char* text, UINT type);

// Tells that the user's line doesn't offer a service.
enum Service { DialService = 1, HangUpService, HoldService, ForwardService, ThreePartyService, PartialRecordingService = 17 };
extern "C" PELTA_EXPORT int ShowMessageTapewise(UINT service, HWND parent, const char* caption, UINT type);

// Yes or no.
inline bool Confirms(const CWnd& window, const char* question) {
    return ShowMessage(1, question, window.m_hWnd, "", MB_YESNO) == IDYES;
}
