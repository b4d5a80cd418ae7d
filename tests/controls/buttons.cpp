/*
 * Checks what a button reports, which state it keeps and what it paints. Stage sets up an owner
 * with one button and discards the messages of the setup, so each test starts with an empty
 * record. Mouse input goes in at screen positions, the messages come back through Told, and
 * painting is judged by single pixels. Pictures have to be saved after the owner is made, because
 * its Skin sets the folder.
 */
#include "controls/button/Clickpad.h"
#include "platform/paint/CDC.h"
#include "tests/controls/FieldsOwner.h"
#include "tests/support/ScreenInput.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace {

using testing::ElementsAreArray;
using testing::IsEmpty;

// A button in its owner, without the focus.
struct Stage {
    // The owner is declared before the button and so is ready when the button is created in it.
    // The focus goes to the owner so that a first click has to bring it to the button.
    explicit Stage(short style) : button(CreateClickpadCtrl(&owner)) {
        owner.Put(button);
        ButtonSetButtonStyle(button, style, 0);
        ButtonSetControlFont(button, 9, "");
        owner.SetFocus();
        Told();
    }
    ~Stage() { DestroyClickpadCtrl(button); }

    // Delivers what is still waiting, then empties the owner's record, so each call returns only
    // what came since the last one.
    std::vector<UINT> Told() {
        DeliverAll();
        std::vector<UINT> messages;
        for (const Heard& heard : owner.Take()) messages.push_back(heard.message);
        return messages;
    }
    COLORREF Pixel(int x, int y = 12) const { return CClientDC(button).GetPixel(x, y); }
    // Turns a place in the button into a screen position for the mouse. Negative values lie
    // outside: (-20, -20) is the owner's upper left corner.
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
        // Letting go outside ends the press without a release or click message, and the state
        // stays.
        stage.input.MoveTo(outside);
        stage.input.Release();
        EXPECT_THAT(stage.Told(), IsEmpty()) << "let go beside the button";
        EXPECT_FALSE(ButtonGetCurrentState(stage.button));

        stage.input.MoveTo(inside);
        stage.input.Press();
        // Leaving and coming back before letting go still makes a click. WM_BUTTON_SETFOCUS is
        // absent this time, as the button already has the focus.
        stage.input.MoveTo(outside);
        stage.input.MoveTo(inside);
        stage.input.Release();
        EXPECT_THAT(stage.Told(), ElementsAreArray({WM_BUTTON_PRESS, WM_BUTTON_RELEASE, WM_BUTTON_CLICK}));
        // One click has been completed by now, which turns on a check or radio button; a push
        // button keeps no state.
        EXPECT_EQ(ButtonGetCurrentState(stage.button), style != PushButton);

        stage.input.Click(inside, ScreenInput::Right);
        EXPECT_THAT(stage.Told(), ElementsAreArray({WM_BUTTON_RCLICK}));
    }
}

// Clicking it again brings the focus and nothing else, neither a press nor a click.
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
    // Repeated key downs without a key up, as a held key sends them. Five changes would leave the
    // button checked too, so it is the single click message that shows the repeats are ignored.
    for (int i = 0; i < 5; ++i) stage.button->SendMessage(WM_KEYDOWN, VK_SPACE);
    stage.button->SendMessage(WM_KEYUP, VK_SPACE);
    EXPECT_THAT(stage.Told(), ElementsAreArray({WM_BUTTON_CLICK}));
    EXPECT_TRUE(ButtonGetCurrentState(stage.button));

    stage.button->SendMessage(WM_KEYDOWN, VK_SHIFT);  // held too, to go back
    Press(VK_TAB, '\t');
    EXPECT_THAT(stage.Told(), ElementsAreArray({WM_NEXTDLGCTL}));
}

TEST(Buttons, DisabledButtonStaysStill) {
    Stage stage(CheckButton);
    ButtonEnableWindow(stage.button, 0);
    stage.input.Click(stage.Inside());
    // SendMessage goes straight to the window procedure, so the button itself has to ignore the
    // key.
    stage.button->SendMessage(WM_KEYDOWN, VK_SPACE);
    EXPECT_THAT(stage.Told(), IsEmpty());
    EXPECT_FALSE(ButtonGetCurrentState(stage.button));
}

constexpr COLORREF white = RGB(255, 255, 255), red = RGB(200, 0, 0);

TEST(Buttons, ShowThePictureOfTheirState) {
    enum Picture { Focused, Normal, Pressed, Disabled, Hovered };
    // In the order of Picture, whose values serve as indices here.
    constexpr const char* endings[] = {"_f", "_u", "_d", "_x", "_o"};
    // The green part tells the pictures apart: 50 for Normal, 100 for Pressed, 200 for Hovered.
    const auto colour = [](int picture) { return RGB(10, 50 * picture, 100); };
    // "left" means left alone. With all pictures a check button then shows the hovered one and a
    // push button the normal one; with few, the normal one stands in for hovered and focused.
    const struct {
        short style;
        const char* state;
        Picture full, sparse;  // with all pictures, and with those of the normal and the pressed button alone
    } cases[] = {
        {PushButton, "left", Normal, Normal},          {PushButton, "over", Hovered, Normal},
        {PushButton, "pressed", Pressed, Pressed},     {PushButton, "focused", Normal, Normal},
        {CheckButton, "left", Hovered, Normal},        {CheckButton, "focused", Focused, Normal},
        {CheckButton, "pressed", Pressed, Pressed},    {CheckButton, "checked", Pressed, Pressed},
        {RadioButton, "checked", Pressed, Pressed},    {RadioButton, "focused", Focused, Normal},
        {CheckButton, "disabled", Disabled, Disabled},
    };
    for (const auto& c : cases) {
        for (const bool isFull : {true, false}) {
            if (!isFull && c.sparse == Disabled) continue;  // nothing stands in for that one
            SCOPED_TRACE(testing::Message() << c.style << " " << c.state << (isFull ? "" : ", few pictures"));
            Stage stage(c.style);
            for (int i = 0; i < 5; ++i)
                if (isFull || i == Normal || i == Pressed)
                    SavePicture(std::string(isFull ? "full" : "few") + endings[i], 40, colour(i));
            ButtonSetImage(stage.button, isFull ? "full" : "few", 1, 1);
            // The button takes the size of its picture, 40 by 20, instead of the placeholder's 200
            // by 24.
            EXPECT_EQ(stage.button->GetClientRect(), CRect(0, 0, 40, 20));

            const std::string state = c.state;
            if (state == "over") stage.input.MoveTo(stage.Inside());
            if (state == "pressed") stage.input.MoveTo(stage.Inside()), stage.input.Press();
            if (state == "focused") stage.button->SetFocus();
            if (state == "checked") ButtonSetCurrentState(stage.button, 1);
            if (state == "disabled") ButtonEnableWindow(stage.button, 0);
            DeliverAll();
            // The middle of the picture, well inside the coloured block and away from the margin.
            EXPECT_EQ(stage.Pixel(20, 10), colour(isFull ? c.full : c.sparse));
            // Otherwise the mouse button would still be down in the next case.
            if (state == "pressed") stage.input.Release();
            ButtonRemoveImage(stage.button);
        }
    }
}

TEST(Buttons, MarkStandsOnItsSide) {
    for (const short style : {CheckButton, RadioButton}) {
        for (const int option : {0, MarkAtRight}) {
            FieldsOwner owner;
            // Saved after the owner has set the image folder and before the button is created.
            SavePicture(style == CheckButton ? "check_chk" : "radio_chk", 13, red);
            CWnd* button = CreateClickpadCtrl(&owner);
            owner.Put(button);
            ButtonSetButtonStyle(button, style, option);
            ButtonSetCurrentState(button, 1);
            const CClientDC dc(button);
            EXPECT_EQ(dc.GetPixel(8, 12) == red, option == 0);
            // The button is 200 wide, so this is the ninth pixel from the right, as 8 is the ninth
            // from the left.
            EXPECT_EQ(dc.GetPixel(200 - 9, 12) == red, option == MarkAtRight);
            ButtonSetCurrentState(button, 0);
            EXPECT_NE(dc.GetPixel(8, 12), red);
            DestroyClickpadCtrl(button);
        }
    }
}

// With mode 1 the colour stays after the click, even when the focus has gone; with mode 0 the
// button is white again.
TEST(Buttons, FlatButtonKeepsItsColourOnceClicked) {
    for (const int mode : {0, 1}) {
        Stage stage(PushButton);
        ButtonSetBorderStyle(stage.button, FlatBorder);
        ButtonSetFlatDnBkColor(stage.button, red, mode);
        EXPECT_EQ(stage.Pixel(20), white);
        stage.input.Click(stage.Inside());
        stage.owner.SetFocus();
        DeliverAll();
        EXPECT_EQ(stage.Pixel(20), mode == 1 ? red : white);
    }
}

}  // namespace
