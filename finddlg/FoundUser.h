/*
 * A found user; CFindUserDlg fills the fields by position, so their order counts.
 */
#pragma once

#include "platform/text/CString.h"

struct FoundUser {
    CString key, id, name, extension;
};
