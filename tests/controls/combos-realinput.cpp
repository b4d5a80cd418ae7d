/*
 * Works a drop-down list with real mouse and keyboard input and checks that the owner stays the
 * foreground window while the list is open. Since such input takes effect later, each step is
 * awaited before the next.
 */
#include "controls/combo/Dropsel.h"
#include "tests/controls/FieldsOwner.h"
#include "tests/support/RealInput.h"

#include <gtest/gtest.h>

namespace {

TEST(CombosOnTheScreen, DropDownWithoutTakingTheActivation) {
    FieldsOwner owner;
    RealInput user;
    CWnd* combo = CreateDropselCtrl(&owner, ComboList, "");
    owner.Put(combo);
    ComboSetControlFont(combo, 9, "");
    for (const char* text : {"하나", "둘", "셋"}) ComboAddString(combo, text, text, "");
    ASSERT_TRUE(Until([&] { return CWnd::GetForegroundWindow() == &owner; }));

    const CRect place = combo->GetWindowRect();
    const auto shown = [&] {
        CString text;
        ComboGetWindowText(combo, &text);
        return text;
    };
    // The open list has a top-level window of its own; when it is closed, the same point below the
    // combo belongs to the owner.
    const auto isOpen = [&] { return WindowFromPoint({place.left + 30, place.bottom + 20})->GetTopLevelParent() != &owner; };

    user.Click({place.right - 8, place.top + 10});
    ASSERT_TRUE(Until(isOpen));
    EXPECT_EQ(CWnd::GetForegroundWindow(), &owner);
    user.Click({place.left + 30, place.bottom + 25});
    EXPECT_TRUE(Until([&] { return shown() == "둘" && !isOpen(); }));

    // The first Down opens the list at the second entry, the next moves to the third, and Return
    // takes it.
    for (const char* key : {"Down", "Down", "Return"}) user.Type(key);
    EXPECT_TRUE(Until([&] { return shown() == "셋" && !isOpen(); }));

    user.Type("Down");
    ASSERT_TRUE(Until(isOpen));
    user.Type("Escape");
    EXPECT_TRUE(Until([&] { return !isOpen(); }));
    DestroyDropselCtrl(combo);
}

}  // namespace
