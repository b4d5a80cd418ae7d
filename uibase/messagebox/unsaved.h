#pragma once

#include "uibase/messagebox/messages.h"

// Asks before a window closes with what its user hasn't saved.
inline bool MayLoseTyped(const CWnd& window) {
    return Confirms(window, "저장하지 않은 내용이 있습니다.\r\n저장하지 않고 닫으시겠습니까?");
}
