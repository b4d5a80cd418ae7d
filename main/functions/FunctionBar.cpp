#include "main/functions/FunctionBar.h"

#include "common/letterscale.h"
#include "common/RowAt.h"
#include "controls/button/Clickpad.h"

#include <algorithm>

void FunctionBar::Offer() {
    m_functions.clear();
    for (const FunctionGroup& group : FunctionsAt(OnBar))
        m_functions.insert(m_functions.end(), group.functions.begin(), group.functions.end());
    m_functions.resize(std::min(m_functions.size(), static_cast<std::size_t>(m_places)));
    for (int i = 0; i < m_places; ++i) {
        CWnd* button = m_dialog.GetDlgItem(m_firstId + i);
        const Function* const function = Pressed(static_cast<WPARAM>(m_firstId + i));
        if (function) {
            ButtonSetImage(button, ImageBesideLetters(m_dialog, function->picture), 0, 0);
            ButtonSetText(button, CString("\n") + function->name, 1);
        }
        button->ShowWindow(function ? SW_SHOW : SW_HIDE);
    }
}

const Function* FunctionBar::Pressed(WPARAM button) const {
    const int unused = m_places - static_cast<int>(m_functions.size()), place = static_cast<int>(button) - m_firstId - unused;
    return RowAt(m_functions, place);
}
