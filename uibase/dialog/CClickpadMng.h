#pragma once

#include "controls/button/Clickpad.h"
#include "uibase/dialog/ControlOwner.h"

#include <initializer_list>

class CClickpadMng : public ControlOwner {
public:
    CClickpadMng() : ControlOwner(DestroyClickpadCtrl) {}
    BOOL Create(int id, CWnd* dialog, int style);
    void PutText(const char* text) const override { ButtonSetText(*this, text, 1); }
    void Enable(bool isEnabled) const override { ButtonEnableWindow(*this, isEnabled); }
};

class CESFlatButton : public CClickpadMng {
public:
    BOOL Create(int id, CWnd* dialog, const char* caption);
};

// Of the radio buttons that belong together one is chosen; the dialog calls this when one is clicked.
void ChooseRadioButton(CWnd& dialog, std::initializer_list<int> group, int chosen);
