#pragma once

#include "uibase/messagebox/messages.h"

#include <optional>

// Asks before the user loses something. Enter loses nothing: it may come while he types.
bool ConfirmsLoss(const CWnd& window, const char* question);

// Of a text that both this user and somebody else may have changed since it was loaded: what is to be saved. None: the user has
// been asked, and leaves it at what the other has written.
std::optional<CString> TextToSave(const CWnd& window, const CString& before, const CString& typed, const CString& theirs);
