#pragma once

#include "controls/combo/Dropsel.h"
#include "uibase/dialog/ControlOwner.h"

class CDropselMng : public ControlOwner {
public:
    CDropselMng() : ControlOwner(DestroyDropselCtrl) {}
    BOOL Create(int id, CWnd* dialog, int kind = ComboList, const char* mask = "");
    CString GetCurData() const;
    CString GetCurHideData() const;  // the code of the chosen item
};

class CDropsel : public CDropselMng {};
class CESCalendar : public CDropselMng {};

// A date that steps by days, from today.
class CESMoveCalendar : public CDropselMng {
public:
    BOOL Create(CWnd* dialog);  // over item 1016
};
