/*
 * A choosing window starts with saving disabled, and it stays so until AllowSaving is called by
 * the window built on this one. Take then ends the choice: it hands the targets to the page,
 * reports success and closes the window.
 */
#include "stats/choosing/ChoosingDialog.h"

#include "common/keys.h"
#include "uibase/dialog/CClickpadMng.h"

#include <algorithm>
#include <map>

const MessageTable& ChoosingDialog::Table() {
    using C = ChoosingDialog;
    static const MessageTable table = MessageTable::After(CESBaseDlgEx::Table())
                                          .On(WM_BUTTON_CLICK, SaveButton, &C::Save)
                                          .On(WM_BUTTON_CLICK, EndButton, &C::CloseDialog);
    return table;
}

ChoosingDialog::ChoosingDialog(const DialogForm& form, TargetChoice choice)
    : CESBaseDlgEx(form, &choice.page), m_page(choice.page.m_hWnd), m_choice(std::move(choice)) {
    m_caption = {.height = 40, .border = 2, .points = 11, .separator = true};
}

BOOL ChoosingDialog::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    CenterWindow(GetParent());
    EnableControl(SaveButton, false);
    return TRUE;
}

void ChoosingDialog::AllowSaving() {
    EnableControl(SaveButton, true);
}

bool ChoosingDialog::WasChosen(const CString& id) const {
    return std::ranges::any_of(m_choice.chosen, HasKey(id), &StatsTarget::id);
}

// Names are counted before any is changed, so that namesakes can be told apart: two named Kim with
// extensions 101 and 102 become "Kim (101)" and "Kim (102)". A namesake without an extension keeps
// the bare name.
void ChoosingDialog::Take(const std::vector<NamedTarget>& chosen) {
    std::map<CString, int> names;
    for (const NamedTarget& each : chosen) ++names[each.target.name];
    std::vector<StatsTarget> targets;
    for (const auto& [target, extension] : chosen) {
        targets.push_back(target);
        if (names[target.name] > 1 && !extension.IsEmpty()) targets.back().name += " (" + extension + ")";
    }
    m_choice.take(targets);
    // The handle is copied because the window may already be gone when Tell returns; IsWindow then
    // prevents a second destruction.
    const HWND window = m_hWnd;
    Tell("저장되었습니다.");
    if (IsWindow(window)) DestroyWindow();
}
