#pragma once

#include "uibase/messagebox/messages.h"

#include <functional>
#include <optional>

class CESBaseDlgEx;

// Asks before the user loses something. Enter loses nothing: it may come while he types. While a later question stands open, the
// caller can't hear the answer; goOn is what follows 예 at once then.
bool ConfirmsLoss(const CWnd& window, const char* question, std::function<void()> goOn = nullptr);

// Asks before what is unsaved in a window gives way to something else.
bool MayLeave(const CESBaseDlgEx& window);

// Of a text that both this user and somebody else may have changed since it was loaded: what is to be saved. None: the user has
// been asked, and leaves it at what the other has written.
std::optional<CString> TextToSave(const CWnd& window, const CString& before, const CString& typed, const CString& theirs);
