#pragma once

#include "settings/window/pagesize.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/dialog/finished.h"
#include "uibase/lists/EditedListDialog.h"

// A page of the settings that is one list, with the buttons for its ticked rows below.
inline DialogForm ListPage(int list, GridForm look, bool canDelete, std::vector<FormControl> above = {}) {
    constexpr int width = 520, button = 52;
    const int height = PageHeight(), top = above.empty() ? 4 : 24;
    look.frame = BottomLine | LeftLine | RightLine;
    std::vector<FormControl> controls = std::move(above);
    controls.push_back({list, 0, top, width, height - 26 - top, Becomes<CGridworkMng>(std::move(look))});
    if (canDelete)
        controls.push_back({EditedListDialog::DeleteButton, 0, height - 19, button, 15, Becomes<CESFlatButton>("선택 삭제")});
    controls.push_back(
        {EditedListDialog::SaveButton, width - button, height - 19, button, 15, Becomes<CESFlatButton>("선택 저장")});
    return DialogForm("", width, height, std::move(controls), PageStyle);
}
