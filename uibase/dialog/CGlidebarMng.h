#pragma once

#include "controls/slider/Glidebar.h"
#include "uibase/dialog/ControlOwner.h"

class CGlidebarMng : public ControlOwner {
public:
    CGlidebarMng() : ControlOwner(DestroyGlidebarCtrl) {}
    BOOL Create(int id, CWnd* dialog) { return Place(CreateGlidebarCtrl(dialog), id, dialog, SS_NOTIFY | WS_CLIPSIBLINGS); }
};
