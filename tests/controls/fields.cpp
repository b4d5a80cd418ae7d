/*
 * Checks single edit fields: the messages they send their owner, and how masks, numbers, spin
 * buttons, character filters, composed Korean, hints and disabled states shape their text. A Stage
 * creates the field in a FieldsOwner, focuses it and discards the messages of the setup. Tests
 * then type or call the Edit functions and read the result through Text or owner.Take. Calling
 * Take both before and after DeliverAll tells sent messages from posted ones.
 */
#include "controls/edit/Typefield.h"
#include "platform/paint/CDC.h"
#include "platform/system/clipboard.h"
#include "tests/controls/FieldsOwner.h"
#include "tests/support/ScreenInput.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <functional>

namespace {

using testing::ElementsAreArray;

// A text field in its owner, with the focus.
struct Stage {
    explicit Stage(int kind = FieldPlain, int style = 0) : field(CreateTypefieldCtrl(&owner, kind, style)) {
        owner.Put(field);
        EditSetControlFont(field, 9, "");
        field->SetFocus();
        DeliverAll();
        // Empties the owner's record after the focus messages have arrived, so that tests see only
        // what they cause themselves.
        owner.Take();
    }
    ~Stage() { DestroyTypefieldCtrl(field); }

    CEdit& Edit() const { return static_cast<CEdit&>(*field->GetDlgItem(1001)); }
    CString Text() const {
        CString text;
        EditGetEditText(field, &text);
        return text;
    }

    // Declared ahead of the field, whose creation in the initializer list needs the owner.
    FieldsOwner owner;
    CWnd* field;
};

// Each case lists what the owner hears while the action runs and what reaches it only through the
// message queue. The message for a full field belongs to the second group, so it comes after the
// change that filled the field.
TEST(Fields, TellTheirOwnerOnceOfAllThatHappens) {
    const Heard change{WM_EDIT_CHANGE}, editFocus{WM_EDIT_SETFOCUS}, editLost{WM_EDIT_KILLFOCUS};
    const Heard fieldFocus{WM_FIELD_SETFOCUS}, fieldLost{WM_FIELD_KILLFOCUS};
    const auto type = [](const char* text) { return [=](CWnd*) { Type(text); }; };
    const auto press = [](UINT key, char character) { return [=](CWnd*) { Press(key, character); }; };
    const auto click = [](int x, int y) { return [=](CWnd* field) { Click(*field, {x, y}); }; };
    const auto leave = [](CWnd* field) { field->GetParent()->SetFocus(); };
    // The limit counts bytes: a single "가" takes both and fills the field.
    const auto limit = [](CWnd* field) { EditSetLimitText(field, 2); };
    const auto mask = [](CWnd* field) { EditSetMaskedFormat(field, "9-9"); };
    const auto number = [](CWnd* field) { EditSetNumberUnit(field, 2, 0); };

    const struct {
        const char* name;
        int kind, style;
        // Either may rely on the Stage having focused the field. The leave helper undoes that for
        // cases that watch the focus come back.
        std::function<void(CWnd*)> prepare, act;
        std::vector<Heard> atOnce, later;
    } cases[] = {
        {"a character", FieldPlain, 0, {}, type("a"), {change}, {}},
        {"a double-byte character", FieldPlain, 0, {}, type("가"), {change}, {}},
        {"the last place", FieldPlain, 0, limit, type("가"), {change}, {{WM_EDIT_FULL}}},
        {"a mask's first place", FieldPlain, 0, mask, type("1"), {change, {WM_EDIT_INPUT, 2}}, {}},
        {"a mask's last place", FieldPlain, 0, mask, type("12"), {change, {WM_EDIT_INPUT, 2}, change}, {{WM_EDIT_FULL}}},
        {"a number's last digit", FieldPlain, 0, number, type("12"), {change, change}, {{WM_EDIT_FULL}}},
        {"a refused character", FieldPlain, 0, number, type("x가"), {}, {}},
        {"a text set", FieldPlain, 0, {}, [](CWnd* field) { EditSetWindowText(field, "x", 1); }, {}, {}},
        {"Enter", FieldPlain, 0, {}, press(VK_RETURN, '\r'), {{WM_EDIT_ENTER}}, {}},
        {"Tab", FieldPlain, 0, {}, press(VK_TAB, '\t'), {{WM_NEXTDLGCTL}}, {}},
        {"Escape", FieldPlain, 0, {}, press(VK_ESCAPE, 27), {{WM_KEYDOWN}}, {}},
        {"the focus lost", FieldPlain, 0, {}, leave, {editLost, fieldLost}, {}},
        {"the focus gained", FieldPlain, 0, leave, [](CWnd* field) { field->SetFocus(); }, {editFocus, fieldFocus}, {}},
        {"the search button", FieldSearchSpin, 0, leave, click(190, 10), {editFocus, fieldFocus, {WM_EDIT_SEARCH}}, {}},
        {"the find button", FieldNumberSearch, 0, leave, click(190, 10), {editFocus, fieldFocus, {WM_EDIT_SEARCH}}, {}},
        {"the clear button", FieldNumberSearch, 0, leave, click(165, 10), {editFocus, fieldFocus, {WM_EDIT_CLEAR}}, {}},
        {"a spin button", FieldSpin, 0, leave, click(190, 5), {editFocus, fieldFocus, change}, {}},
        {"Enter among lines", FieldPlain, ES_MULTILINE | ES_WANTRETURN, {}, type("\r"), {{WM_EDIT_ENTER}, change}, {}},
        {"the right button",
         FieldPlain,
         ES_MULTILINE,
         {},
         [](CWnd* field) { field->GetDlgItem(1001)->SendMessage(WM_RBUTTONDOWN); },
         {{WM_EDIT_RCLICK}},
         {}},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.name);
        Stage stage(c.kind, c.style);
        // Calling an empty std::function throws, so cases without preparation are skipped here.
        if (c.prepare) c.prepare(stage.field);
        DeliverAll();
        // Discards what the preparation caused, such as the messages of leaving the field.
        stage.owner.Take();
        c.act(stage.field);
        EXPECT_THAT(stage.owner.Take(), ElementsAreArray(c.atOnce));
        DeliverAll();
        EXPECT_THAT(stage.owner.Take(), ElementsAreArray(c.later));
    }
}

// A click far to the right must put the caret behind the last filled place, not at the end of the
// mask. After "2024" the next digit lands behind the slash as "2024/1 /  ", and a full date takes
// no more.
TEST(Fields, GoOnBehindWhatTheirMaskHoldsWhereverTheyAreClicked) {
    const struct {
        const char *text, *typed, *shown;
    } cases[] = {{"", "2024", "2024/  /  "}, {"2024", "1", "2024/1 /  "}, {"20241225", "1", "2024/12/25"}};
    for (const auto& c : cases) {
        Stage stage;
        EditSetMaskedFormat(stage.field, "9999/99/99");
        EditSetWindowText(stage.field, "    /  /  ", 1);
        Type(c.text);
        Click(stage.Edit(), {150, 8});
        Type(c.typed);
        EXPECT_EQ(stage.Text(), c.shown);
    }
}

TEST(Fields, CountByTheirSpinButtonsAsFarAsTheyMay) {
    Stage stage(FieldSpin);
    EditSetNumberUnit(stage.field, 4, 1);
    // The step comes first and then the limit. 1000.8 + 0.5 would be 1001.3 and is cut to 1001.0,
    // while 2000 is already above the limit and stays as it is.
    EditSetSpinUpValue(stage.field, 0.5, 1001);
    // 300 - 400 would be -100 and stops at -5. A number already below that, such as -7, is not
    // pulled up.
    EditSetSpinDnValue(stage.field, 400, -5);
    // Heights within the field that hit the upper and the lower of the two buttons at x = 190.
    constexpr int up = 5, down = 18;
    const struct {
        const char* number;
        int button;
        const char* shown;
    } cases[] = {{"1000", up, "1,000.5"}, {"1000.8", up, "1,001.0"}, {"2000", up, "2,000.0"}, {"1000", down, "600.0"},
                 {"300", down, "-5.0"},   {"-7", down, "-7.0"},      {"", up, "0.5"}};
    for (const auto& c : cases) {
        EditSetNumber(stage.field, c.number);
        Click(*stage.field, {190, c.button});
        EXPECT_EQ(stage.Text(), c.shown) << c.number;
    }
    EditSetNumber(stage.field, "1");
    // The Up key counts by the same step as the upper button.
    Press(VK_UP);
    EXPECT_EQ(stage.Text(), "1.5");
}

TEST(Fields, TakeOnlyTheCharactersTheyWereGiven) {
    Stage stage;
    // Backspace is listed because it arrives as a character. Typing then leaves "1", "12", "1"
    // again and finally "13", with the letters refused.
    for (const char valid : {'1', '2', '3', '\b'}) EditAddValidChar(stage.field, static_cast<unsigned>(valid));
    Type("1a가2\b3");
    EXPECT_EQ(stage.Text(), "13");
    stage.owner.Take();

    SetClipboardText("가2x1");
    // A paste is filtered and not refused as a whole: "가2x1" shrinks to "21", added behind "13"
    // with a single change message.
    stage.Edit().Paste();
    EXPECT_EQ(stage.Text(), "1321");
    EXPECT_THAT(stage.owner.Take(), ElementsAreArray({Heard{WM_EDIT_CHANGE}}));
    // Lifts the whole filter, after which Korean is taken again.
    EditRemoveValidChar(stage.field);
    Type("가");
    EXPECT_EQ(stage.Text(), "1321가");
}

// A mask picks the characters that fit, so "가나1" leaves a lone 1 in the first place and clears the
// old date. A number takes the paste whole or not at all: 1234567 has more than the five digits
// allowed before the point, so 12 stays.
TEST(Fields, KeepMasksAndNumbersWholeWhateverTheClipboardHolds) {
    const struct {
        std::function<void(CWnd*)> prepare;
        const char *text, *pasted, *shown;
    } cases[] = {
        {[](CWnd* field) { EditSetMaskedFormat(field, "9999/99/99"); }, "2024/01/15", "가나1", "1   /  /  "},
        {[](CWnd* field) { EditSetNumberUnit(field, 5, 2); }, "12", "9,876.5", "9,876.5"},
        {[](CWnd* field) { EditSetNumberUnit(field, 5, 2); }, "12", "abc", "12"},
        {[](CWnd* field) { EditSetNumberUnit(field, 5, 2); }, "12", "1234567", "12"},
    };
    for (const auto& c : cases) {
        Stage stage;
        c.prepare(stage.field);
        EditSetWindowText(stage.field, c.text, 0);
        SetClipboardText(c.pasted);
        Press(VK_INSERT);  // alone it does nothing
        // 'V' - 'A' + 1 is 22, the character that Ctrl+V produces.
        stage.Edit().SendMessage(WM_CHAR, 'V' - 'A' + 1);
        EXPECT_EQ(stage.Text(), c.shown);
    }
}

// Composed text has to obey the same rules as typed text. With a limit of 2, the "a" takes one
// byte and "한" needs two more, so it is refused and no change is reported.
TEST(Fields, TakeComposedKoreanWhereTheyTakeText) {
    const struct {
        std::function<void(CWnd*)> prepare;
        const char* shown;
        int changes;
    } cases[] = {
        {{}, "a한", 1},
        {[](CWnd* field) { EditSetLimitText(field, 2); }, "a", 0},
        {[](CWnd* field) { EditSetNumberUnit(field, 5, 0); }, "a", 0},
        {[](CWnd* field) { EditSetMaskedFormat(field, "a##"), EditSetWindowText(field, "a  ", 1); }, "a  ", 0},
        {[](CWnd* field) { EditAddValidChar(field, 'a'); }, "a", 0},
        {[](CWnd* field) { EditEnableInput(field, 0); }, "a", 0},
    };
    for (const auto& c : cases) {
        Stage stage;
        EditSetWindowText(stage.field, "a", 1);
        if (c.prepare) c.prepare(stage.field);
        // Puts the caret behind the "a", where the syllable is to appear.
        stage.Edit().SetSel(1, 1);
        stage.owner.Take();
        // Goes through the three stages of building the syllable before it is committed. The owner
        // may hear of one change at most, not one for each stage.
        for (const char* composed : {"ㅎ", "하", "한"}) ScreenInput::Compose(composed);
        ScreenInput::Commit("한");
        DeliverAll();
        EXPECT_EQ(stage.Text(), c.shown);
        EXPECT_THAT(stage.owner.Take(), testing::Contains(Heard{WM_EDIT_CHANGE}).Times(c.changes));
    }
}

TEST(Fields, GiveTheirValueWithAndWithoutItsLooks) {
    Stage stage;
    CString text;
    EditSetNumberUnit(stage.field, 7, 2);
    EditSetNumber(stage.field, "1234.56");
    EXPECT_EQ(stage.Text(), "1,234.56");
    EXPECT_DOUBLE_EQ(EditGetNumber(stage.field), 1234.56);
    EXPECT_EQ((EditGetNumberString(stage.field, &text), text), "1234.56");
    // This form drops the point and keeps both decimals, so 1234.56 becomes 123456.
    EXPECT_EQ((EditGetNumberPowString(stage.field, &text), text), "123456");

    EditSetWindowText(stage.field, "", 1);
    // An emptied number field shows 0.00 once the focus has left it.
    stage.owner.SetFocus();
    EXPECT_EQ(stage.Text(), "0.00");

    EditSetMaskedFormat(stage.field, "9999/99/99");
    EditSetWindowText(stage.field, "2024/ 1/15", 1);
    // The first form drops the separators and the blank before the 1. The second keeps the blank,
    // so each digit stays in its own place.
    EXPECT_EQ((EditGetFormalText(stage.field, &text, 1), text), "2024115");
    EXPECT_EQ((EditGetFormalTextContainSpace(stage.field, &text, 1), text), "2024 115");
}

TEST(Fields, ReadSeveralLinesAsShownOrAsTyped) {
    Stage stage(FieldPlain, ES_MULTILINE | ES_WANTRETURN);
    EditSetWindowText(stage.field, "ab\r\ncd", 1);
    EXPECT_EQ(stage.Text(), "ab\r\ncd");
    // The text has six characters, but the line break counts as one.
    EXPECT_EQ(EditGetTextLength(stage.field), 5);

    const CString longText(std::string(100, 'x'));
    EditSetWindowText(stage.field, longText, 1);
    // Too long for one line, the text is read with the breaks where it wraps until these are
    // switched off below.
    EXPECT_GT(stage.Text().Find("\r\n"), 0);
    EditMultiAutoReturnLine(stage.field, 0);
    EXPECT_EQ(stage.Text(), longText);
}

TEST(Fields, HintOnlyWhileEmptyAndElsewhere) {
    for (const int style : {0, static_cast<int>(ES_MULTILINE)}) {
        Stage stage(FieldPlain, style);
        EditSetInitailText(stage.field, "이름  ");
        // The hint is a child window of the inner edit, not of the field.
        CWnd& hint = *stage.Edit().GetDlgItem(1000);
        // The field is empty but has the focus, so the hint stays hidden.
        EXPECT_FALSE(hint.IsWindowVisible());
        stage.owner.SetFocus();
        EXPECT_TRUE(hint.IsWindowVisible());
        EditSetEnableEdit(stage.field, 0);
        // Paints at once, so that the pixels compared next show the disabled state.
        stage.field->RedrawWindow();
        // The first point lies to the right of the short hint text, so both pixels should be plain
        // background.
        EXPECT_EQ(CClientDC(&hint).GetPixel(150, 3), CClientDC(stage.field).GetPixel(1, 0))
            << "the hint leaves a patch in a disabled field";
        EditSetEnableEdit(stage.field, 1);
        EditSetWindowText(stage.field, "x", 1);
        EXPECT_FALSE(hint.IsWindowVisible());
        EditSetWindowText(stage.field, "", 1);
        // The hint lies over the edit and gets the click itself. It has to pass the focus on and
        // disappear.
        Click(*stage.Edit().GetDlgItem(1000), {5, 5});
        EXPECT_FALSE(hint.IsWindowVisible());
        EXPECT_EQ(CWnd::GetFocus(), &stage.Edit());
    }
}

// Each way of blocking input is undone before the next is tried. The letters differ, so a failure
// at the end shows which one got through.
TEST(Fields, ReadOnlyAndDisabledOnesTakeNothing) {
    Stage stage;
    EditEnableInput(stage.field, 0);
    Type("a");
    EditEnableInput(stage.field, 1);
    EditSetReadOnly(stage.field, 1);
    // Sent straight to the edit, because a disabled window does not get typed keys. Read-only
    // disables the field as well, as the check below shows.
    stage.Edit().SendMessage(WM_CHAR, 'b');
    stage.Edit().SendMessage(WM_KEYDOWN, VK_DELETE);
    EXPECT_FALSE(stage.field->IsWindowEnabled());
    EditSetReadOnly(stage.field, 0);
    EditSetEnableEdit(stage.field, 0);
    stage.Edit().SendMessage(WM_CHAR, 'c');
    EXPECT_EQ(stage.Text(), "");
}

TEST(Fields, WithoutAPlaceholderTheirCallsDoNothing) {
    // Never created as a window, so there is no dialog item to attach the field to and the field
    // stays without a window.
    CWnd owner;
    CWnd* field = CreateTypefieldCtrl(&owner, FieldNumberSearch, 0);
    EXPECT_FALSE(field->SubclassDlgItem(1, &owner));
    CString text = "as before";
    EditSetControlFont(field, 9, "");
    EditSetWindowText(field, "x", 0);
    EditSetMaskedFormat(field, "99");
    EditSetInitailText(field, "hint");
    EditSetEnableEdit(field, 0);
    EditGetEditText(field, &text);
    // Reading still overwrites the caller's string: the old value must give way to an empty text.
    EXPECT_EQ(text, "");
    EXPECT_EQ(DestroyTypefieldCtrl(field), 1);
    EXPECT_EQ(DestroyTypefieldCtrl(nullptr), 1);
}

}  // namespace
