#pragma once

#include "settings/lines/LineChoiceDialog.h"

// The lines whose calls pop up at the user as well.
class CESReceptionPopup : public LineChoiceDialog {
public:
    CESReceptionPopup();

private:
    std::function<void()> WhenSaved() const override;
};
