#pragma once

#include "controls/combo/Dropsel.h"
#include "uibase/dialog/ControlOwner.h"

class CDropselMng : public ControlOwner {
public:
    CDropselMng() : ControlOwner(DestroyDropselCtrl) {}
    BOOL Create(int id, CWnd* dialog, int kind = ComboList, const char* mask = "");
    void PutText(const char* text) const override { ComboSetWindowTextFormal(*this, text); }
    CString TypedText() const override { return GetWindowTextFormal(); }
    void Enable(bool isEnabled) const override { ComboEnableWindow(*this, isEnabled); }
    CString GetWindowText() const;        // as it is shown
    CString GetWindowTextFormal() const;  // without the mask
    CString GetCurData() const;
    CString GetCurHideData() const;  // the code of the chosen item
};

class CDropsel : public CDropselMng {};

// A date with a calendar, today at first.
class CESCalendar : public CDropselMng {
public:
    BOOL Create(int id, CWnd* dialog, const char* mask = "9999/99/99");
    void SetToday();
    void SetDateText(const char* yyyymmdd);
    CString GetDateText() const { return GetWindowTextFormal(); }  // yyyymmdd
};

// A date that steps by days, from today.
class CESMoveCalendar : public CDropselMng {
public:
    BOOL Create(CWnd* dialog);  // over item 1016
};
