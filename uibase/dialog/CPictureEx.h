#pragma once

#include "uibase/dialog/ControlOwner.h"

// A picture of the image folder, as large as its place; nothing when the file isn't there.
class CPictureEx : public ControlOwner {
public:
    CPictureEx();
    BOOL Create(int id, CWnd* dialog, const char* file);
};
