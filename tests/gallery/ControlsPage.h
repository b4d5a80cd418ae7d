/*
 * Declares a dialog page that shows controls in their states, with the ids by which its form and
 * its handlers refer to them.
 */
#pragma once

#include "uibase/dialog/CESBaseDlgEx.h"

// A dialog as the system has them, with every control in every state.
class ControlsPage : public CESBaseDlgEx {
public:
    // Numbers left out, such as 102, serve labels in the form. FirstDisabled to LastDisabled is a
    // range that OnInitDialog disables as a whole, so other controls must stay outside it.
    enum Id {
        PlainField = 101,
        HintField = 103,
        PasswordField = 105,
        SearchField = 107,
        AmountField = 109,
        PhoneField = 111,
        MemoField = 116,
        Department = 120,
        Day,
        MovingDay,
        Absent,
        Chosen,
        Incoming,
        Outgoing,
        SaveButton = 130,
        OkButton,
        CancelButton,
        Fixed,
        Bands = 160,
        Folders,
        Branches,
        Pages,
        FirstDisabled = 200,
        DisabledDepartment = FirstDisabled,
        DisabledBranches,
        LastDisabled = 219,
    };

    ControlsPage();

    static const MessageTable& Table();

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override { return Table(); }

private:
    void ChooseDirection(WPARAM id, LPARAM);
};
