#pragma once

#include "platform/window/CWnd.h"
#include "transactions/KeptRow.h"

#include <vector>

// The buttons that show and change one field of a record: radio buttons with a value each, or a tick alone for "1" and "0".
struct OptionButton {
    int item;
    const char* value = "1";
};
struct OptionChoice {
    Field field;
    std::vector<OptionButton> buttons;
};

class OptionButtons {
public:
    OptionButtons(const CWnd& dialog, std::vector<OptionChoice> choices) : m_dialog(dialog), m_choices(std::move(choices)) {}

    void Show(const KeptRow& record) const;
    bool Press(int item, KeptRow& record) const;  // false: it belongs to none

private:
    const CWnd& m_dialog;
    std::vector<OptionChoice> m_choices;
};
