#pragma once

#include "controls/button/Clickpad.h"
#include "uibase/dialog/ControlOwner.h"

class CClickpadMng : public ControlOwner {
public:
    CClickpadMng() : ControlOwner(DestroyClickpadCtrl) {}
    BOOL Create(int id, CWnd* dialog, int style);
};

class CESFlatButton : public CClickpadMng {
public:
    BOOL Create(int id, CWnd* dialog, const char* caption);
};
