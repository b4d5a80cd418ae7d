#pragma once

#include "platform/controls/standard.h"
#include "tests/controls/Skin.h"
#include "tests/support/messages.h"

#include <ostream>
#include <string>
#include <vector>

struct Heard {
    UINT message;
    LPARAM lParam = 0;
    bool operator==(const Heard&) const = default;
};
std::ostream& operator<<(std::ostream& out, const Heard& heard);

// A window with a placeholder for one control. It writes down what the control tells it, in the control's name.
class FieldsOwner : public CWnd {
public:
    static constexpr int controlId = 100;

    explicit FieldsOwner(CPoint place = {200, 200});
    ~FieldsOwner() override;
    void Put(CWnd* control);    // over the placeholder
    std::vector<Heard> Take();  // since the last time
    std::string selected;       // what WM_COMBO_SELECT has brought

    LRESULT WindowProc(UINT message, WPARAM wParam, LPARAM lParam) override;

private:
    Skin m_skin;
    CStatic m_placeholder;
    std::vector<Heard> m_heard;
};

void Press(UINT key, char character = 0);  // in the focused window, and lets it go again
void Type(const char* text);
void Click(CWnd& window, CPoint place);
