#include "settings/options/OptionButtons.h"

#include "controls/button/Clickpad.h"

#include <algorithm>

void OptionButtons::Show(const KeptRow& record) const {
    for (const OptionChoice& choice : m_choices)
        for (const OptionButton& button : choice.buttons)
            ButtonSetCurrentState(m_dialog.GetDlgItem(button.item), record.Text(choice.field) == button.value);
}

bool OptionButtons::Press(int item, KeptRow& record) const {
    for (const OptionChoice& choice : m_choices) {
        const auto pressed = std::ranges::find(choice.buttons, item, &OptionButton::item);
        if (pressed == choice.buttons.end()) continue;
        const bool isTick = choice.buttons.size() == 1;
        record.Set(choice.field, isTick && record.Text(choice.field) == pressed->value ? "0" : pressed->value);
        Show(record);
        return true;
    }
    return false;
}
