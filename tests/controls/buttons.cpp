#include "controls/button/Clickpad.h"
#include "tests/controls/FieldsOwner.h"
#include "tests/support/ScreenInput.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace {

using testing::ElementsAreArray;
using testing::IsEmpty;

// A button in its owner, without the focus.
struct Stage {
    explicit Stage(short style) : button(CreateClickpadCtrl(&owner)) {
        owner.Put(button);
        ButtonSetButtonStyle(button, style, 0);
        ButtonSetControlFont(button, 9, "");
        owner.SetFocus();
        Told();
    }
    ~Stage() { DestroyClickpadCtrl(button); }

    std::vector<UINT> Told() {
        DeliverAll();
        std::vector<UINT> messages;
        for (const Heard& heard : owner.Take()) messages.push_back(heard.message);
        return messages;
    }
    CPoint Inside(int x = 10, int y = 10) const {
        CPoint place(x, y);
        button->ClientToScreen(place);
        return place;
    }

    FieldsOwner owner;
    CWnd* button;
    ScreenInput input;
};

TEST(Buttons, TellWhatTheMouseDoes) {
    const std::vector<UINT> pressed = {WM_BUTTON_SETFOCUS, WM_BUTTON_PRESS};
    for (const short style : {PushButton, CheckButton, RadioButton}) {
        Stage stage(style);
        const CPoint inside = stage.Inside(), outside = stage.Inside(-20, -20);

        stage.input.MoveTo(inside);
        stage.input.Press();
        EXPECT_THAT(stage.Told(), ElementsAreArray(pressed));
        stage.input.MoveTo(outside);
        stage.input.Release();
        EXPECT_THAT(stage.Told(), IsEmpty()) << "let go beside the button";
        EXPECT_FALSE(ButtonGetCurrentState(stage.button));

        stage.input.MoveTo(inside);
        stage.input.Press();
        stage.input.MoveTo(outside);
        stage.input.MoveTo(inside);
        stage.input.Release();
        EXPECT_THAT(stage.Told(), ElementsAreArray({WM_BUTTON_PRESS, WM_BUTTON_RELEASE, WM_BUTTON_CLICK}));
        EXPECT_EQ(ButtonGetCurrentState(stage.button), style != PushButton);

        stage.input.Click(inside, ScreenInput::Right);
        EXPECT_THAT(stage.Told(), ElementsAreArray({WM_BUTTON_RCLICK}));
    }
}

TEST(Buttons, ChosenRadioButtonStaysChosen) {
    Stage stage(RadioButton);
    ButtonSetCurrentState(stage.button, 1);
    stage.input.Click(stage.Inside());
    EXPECT_THAT(stage.Told(), ElementsAreArray({WM_BUTTON_SETFOCUS}));
    EXPECT_TRUE(ButtonGetCurrentState(stage.button));
}

TEST(Buttons, HeldKeyClicksOnce) {
    Stage stage(CheckButton);
    stage.button->SetFocus();
    stage.Told();
    for (int i = 0; i < 5; ++i) stage.button->SendMessage(WM_KEYDOWN, VK_SPACE);
    stage.button->SendMessage(WM_KEYUP, VK_SPACE);
    EXPECT_THAT(stage.Told(), ElementsAreArray({WM_BUTTON_CLICK}));
    EXPECT_TRUE(ButtonGetCurrentState(stage.button));

    Press(VK_TAB, '\t');
    EXPECT_THAT(stage.Told(), ElementsAreArray({WM_NEXTDLGCTL}));
}

TEST(Buttons, DisabledButtonStaysStill) {
    Stage stage(CheckButton);
    ButtonEnableWindow(stage.button, 0);
    stage.input.Click(stage.Inside());
    stage.button->SendMessage(WM_KEYDOWN, VK_SPACE);
    EXPECT_THAT(stage.Told(), IsEmpty());
    EXPECT_FALSE(ButtonGetCurrentState(stage.button));
}

}  // namespace
