#pragma once

#include "common/Code.h"
#include "uibase/dialog/CClickpadMng.h"

#include <algorithm>
#include <functional>
#include <vector>

// Radio buttons that stand for the values of a record's field: one letter, counted up from the first button.
template <class Record>
struct Choice {
    Choice(auto field, auto first, std::vector<int> buttons)
        : letterIn([field](const Record& record) { return (record.*field).Text(); }),
          choose([field](Record& record, const CString& letter) { record.*field = letter; }),
          first(static_cast<char>(first)),
          buttons(std::move(buttons)) {}

    CString LetterOf(std::size_t button) const { return CString(static_cast<char>(first + button), 1); }

    std::function<CString(const Record&)> letterIn;
    std::function<void(Record&, const CString& letter)> choose;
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
                ButtonSetCurrentState(m_dialog.GetDlgItem(choice.buttons[i]), choice.letterIn(record) == choice.LetterOf(i));
    }

    bool Press(int button, Record& record) const {  // false: it belongs to none
        for (const Choice<Record>& choice : m_all) {
            const auto pressed = std::ranges::find(choice.buttons, button);
            if (pressed == choice.buttons.end()) continue;
            choice.choose(record, choice.LetterOf(static_cast<std::size_t>(pressed - choice.buttons.begin())));
            Show(record);
            return true;
        }
        return false;
    }

private:
    const CWnd& m_dialog;
    std::vector<Choice<Record>> m_all;
};
