#pragma once

#include "common/FixedText.h"
#include "uibase/dialog/CClickpadMng.h"

#include <algorithm>
#include <vector>

// Radio buttons that stand for the values of a record's field: one character, counted up from the first button.
template <class Record>
struct Choice {
    Choice(FixedText<1> Record::*field, auto first, std::vector<int> buttons)
        : field(field), first(static_cast<char>(first)), buttons(std::move(buttons)) {}

    FixedText<1> Record::*field;
    char first;
    std::vector<int> buttons;
};

template <class Record>
class Choices {
public:
    Choices(const CWnd& dialog, std::vector<Choice<Record>> all) : m_dialog(dialog), m_all(std::move(all)) {}

    void Show(const Record& record) const {
        for (const Choice<Record>& choice : m_all)
            for (std::size_t i = 0; i < choice.buttons.size(); ++i)
                ButtonSetCurrentState(m_dialog.GetDlgItem(choice.buttons[i]),
                                      (record.*choice.field).bytes[0] == choice.first + static_cast<char>(i));
    }

    bool Press(int button, Record& record) const {  // false: it belongs to none
        for (const Choice<Record>& choice : m_all) {
            const auto pressed = std::ranges::find(choice.buttons, button);
            if (pressed == choice.buttons.end()) continue;
            (record.*choice.field).bytes[0] = static_cast<char>(choice.first + (pressed - choice.buttons.begin()));
            Show(record);
            return true;
        }
        return false;
    }

private:
    const CWnd& m_dialog;
    std::vector<Choice<Record>> m_all;
};
