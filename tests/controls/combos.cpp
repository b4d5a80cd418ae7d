/*
 * Drives combo controls with keys, clicks and direct calls, then compares the messages their owner
 * window heard, the text shown and the data chosen. Most tests start from a Stage, which puts a
 * filled combo into a FieldsOwner, gives it the focus and throws away the messages of that setup.
 * Input is followed by DeliverAll, which has to run before owner.Take so that posted messages are
 * in the list as well. The popup is a separate top-level window, so the tests look for it among
 * the owner's siblings.
 */
#include "controls/combo/Dropsel.h"
#include "store/Ledgerbase.h"
#include "tests/controls/FieldsOwner.h"
#include "tests/support/ScreenInput.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <functional>

namespace {

using testing::ElementsAre;
using testing::ElementsAreArray;
using testing::IsEmpty;

constexpr Heard opened{WM_COMBO_DROPDOWN}, closed{WM_COMBO_CLOSEUP}, chosen{WM_COMBO_SELECT}, changed{WM_COMBO_TEXTCHANGE};

// A combo in its owner, with the focus: a list of 25 items, or a date.
struct Stage {
    // Every kind gets the same 25 items: the second string holds codes c0 to c24, and the third is
    // set on odd indexes only. A date or day-stepping combo then has its text replaced below.
    explicit Stage(int kind = ComboList, CPoint place = {200, 200})
        : owner(place), combo(CreateDropselCtrl(&owner, kind, "9999/99/99")) {
        owner.Put(combo);
        ComboSetControlFont(combo, 9, "");
        for (int i = 0; i < 25; ++i)
            ComboAddString(combo, CString::Formatted("항목 %d", i), CString::Formatted("c%d", i), i % 2 ? "홀수" : "");
        // Cases that expect "항목 3" afterwards are therefore cases in which the choice must not
        // move.
        ComboSetCurSel(combo, 3);
        // From this leap day the keyboard case goes Down to open, Down a week to 7 March, Left to
        // 6 March and Page Down to 6 April.
        if (kind == ComboDate) ComboSetWindowTextFormal(combo, "20240229");
        if (kind == ComboDayStep) ComboSetEnableEdit(combo, 0);
        // The last day of a year makes the next day cross into 2024.01.01.
        if (kind == ComboDayStep) ComboSetMoveMonthText(combo, "20231231");
        combo->SetFocus();
        // Setting the focus makes the owner hear messages. They are delivered and taken here, or
        // they would head the list that each test compares.
        DeliverAll();
        owner.Take();
    }
    // The body of a destructor runs before the members go, so the combo is destroyed while its
    // owner still exists.
    ~Stage() { DestroyDropselCtrl(combo); }

    CString Text() const {
        CString text;
        ComboGetWindowText(combo, &text);
        return text;
    }
    CString Data() const {
        CString data;
        ComboGetCurData(combo, &data);
        return data;
    }
    // Walks the top-level windows in Z order and returns the first visible one that is not the
    // owner, or null when there is none.
    CWnd* Popup() const {  // the list or calendar that is open
        for (CWnd* window = owner.GetWindow(GW_HWNDFIRST); window; window = window->GetWindow(GW_HWNDNEXT))
            if (window != &owner && window->IsWindowVisible()) return window;
        return nullptr;
    }
    // The point is in screen coordinates for ScreenInput, eight pixels in from the top right
    // corner.
    CPoint ArrowOnScreen() const {
        const CRect place = combo->GetWindowRect();
        return {place.right - 8, place.top + 8};
    }

    // Must stay declared before the combo: members are initialized in this order, and creating the
    // combo needs the owner's address.
    FieldsOwner owner;
    CWnd* combo;
};

// Each row of the table runs on a fresh Stage. The messages must match in number and order, so an
// extra or repeated one fails the case too.
TEST(Combos, TellTheirOwnerOnceOfAllThatHappens) {
    const Heard focus{WM_FIELD_SETFOCUS}, lost{WM_FIELD_KILLFOCUS}, left{WM_EDIT_KILLFOCUS};
    // The returned function holds its own copy of the key list, so it may run long after the
    // braces in the table are gone. The type helper below copies just a pointer and relies on
    // string literals.
    const auto keys = [](std::vector<UINT> keys) {
        return [=](CWnd*) {
            for (const UINT key : keys) Press(key);
        };
    };
    const auto click = [](int x) { return [=](CWnd* combo) { Click(*combo, {x, 10}); }; };
    const auto type = [](const char* text) { return [=](CWnd*) { Type(text); }; };

    // The calendar kinds expect no opened message, unlike the list. Changes made by the program
    // expect no messages at all. A page in the list is ten rows, from item 3 to item 13.
    const struct {
        const char* name;
        int kind;
        std::function<void(CWnd*)> act;
        std::vector<Heard> heard;
        const char* text;
    } cases[] = {
        {"the arrow", ComboList, click(190), {lost, focus, opened}, "항목 3"},
        {"the arrow twice",
         ComboList,
         [=](CWnd* combo) { click(190)(combo), click(190)(combo); },
         {lost, focus, opened, lost, focus, closed},
         "항목 3"},
        {"a choice by keyboard",
         ComboList,
         keys({VK_DOWN, VK_DOWN, VK_DOWN, VK_UP, VK_RETURN}),
         {opened, closed, chosen},
         "항목 4"},
        {"the first choice of all",
         ComboList,
         [=](CWnd* combo) {
             // With the list emptied nothing is chosen, so the first Down opens it and the second
             // lands on the single item.
             ComboResetContent(combo), ComboAddString(combo, "하나", "", ""), keys({VK_DOWN, VK_DOWN, VK_RETURN})(combo);
         },
         {opened, closed, chosen},
         "하나"},
        {"a choice a page on", ComboList, keys({VK_DOWN, VK_NEXT, VK_RETURN}), {opened, closed, chosen}, "항목 13"},
        {"End in a list beside a text", ComboList, keys({VK_DOWN, VK_END, VK_RETURN}), {opened, closed, chosen}, "항목 3"},
        {"the last of a list without typing",
         ComboList,
         [=](CWnd* combo) {
             // Home goes to item 0, End to 24 and Up to 23. Setting the focus again after typing
             // is turned off accounts for the lost and focus messages at the head of the list.
             // Beside a text that can be edited, End leaves the choice at item 3.
             ComboSetEnableEdit(combo, 0), combo->SetFocus(), keys({VK_DOWN, VK_HOME, VK_END, VK_UP, VK_RETURN})(combo);
         },
         {lost, focus, opened, closed, chosen},
         "항목 23"},
        {"Escape in the list", ComboList, keys({VK_DOWN, VK_ESCAPE}), {opened, closed}, "항목 3"},
        {"Escape", ComboList, keys({VK_ESCAPE}), {{WM_KEYDOWN}}, "항목 3"},
        {"Enter", ComboList, keys({VK_RETURN}), {{WM_COMBO_ENTER}}, "항목 3"},
        {"Tab", ComboList, keys({VK_TAB}), {{WM_EDIT_KEYDOWN}, {WM_NEXTDLGCTL}}, "항목 3"},
        {"typing", ComboList, type("가"), {changed}, "가"},
        {"the last place", ComboList, [](CWnd* combo) { ComboSetLimitText(combo, 1), Type("a"); }, {changed, {WM_COMBO_FULL}}, "a"},
        {"emptying it", ComboList, [=](CWnd* combo) { click(190)(combo), Type("\b"); }, {lost, focus, opened, closed}, ""},
        {"a choice of the program's", ComboList, [](CWnd* combo) { ComboSetCurSel(combo, 7); }, {}, "항목 7"},
        {"a text of the program's", ComboList, [](CWnd* combo) { ComboSetWindowText(combo, "가"); }, {}, "가"},
        {"a day of the program's", ComboDate, [](CWnd* combo) { ComboSetWindowTextFormal(combo, "20240101"); }, {}, "2024/01/01"},
        {"leaving the open list",
         ComboList,
         [=](CWnd* combo) { click(190)(combo), combo->GetParent()->SetFocus(); },
         {lost, focus, opened, left, lost, closed},
         "항목 3"},
        {"a day by keyboard", ComboDate, keys({VK_DOWN, VK_DOWN, VK_LEFT, VK_NEXT, VK_RETURN}), {closed, chosen}, "2024/04/06"},
        {"a month by keyboard",
         ComboDate,
         [=](CWnd* combo) {
             // The shorter mask goes first so that the six digits have year and month places to
             // fill. Page Down then moves one month, from 2024/02 to 2024/03.
             ComboSetMaskedFormat(combo, "9999/99"), ComboSetWindowTextFormal(combo, "202402");
             keys({VK_DOWN, VK_NEXT, VK_RETURN})(combo);
         },
         {changed, closed, chosen},
         "2024/03"},
        {"the next day", ComboDayStep, click(190), {changed, chosen}, "2024.01.01 (월)"},
        {"the day before", ComboDayStep, click(8), {changed, chosen}, "2023.12.30 (토)"},
        {"a day from the date",
         ComboDayStep,
         [=](CWnd* combo) {
             // A click on the date between the two arrows opens the calendar, where Home goes from
             // the 31st to the 1st of the same month.
             click(100)(combo), keys({VK_HOME, VK_RETURN})(combo);
         },
         {closed, changed, chosen},
         "2023.12.01 (금)"},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.name);
        Stage stage(c.kind);
        c.act(stage.combo);
        DeliverAll();
        EXPECT_THAT(stage.owner.Take(), ElementsAreArray(c.heard));
        EXPECT_EQ(stage.Text(), c.text);
        const bool hasChosen = std::find(c.heard.begin(), c.heard.end(), chosen) != c.heard.end();
        // The owner must have noted the very data the combo now gives when a choice is expected,
        // and nothing otherwise.
        EXPECT_EQ(stage.owner.selected, hasChosen ? stage.Data().Text() : "");
    }
}

// Tries all three kinds at five places, one of them partly left of x = 0, so that the popup has to
// shift or flip to fit.
TEST(Combos, OpenOnTheirScreenAndCloseForAnyClickElsewhere) {
    const CPoint corners[] = {{100, 100}, {-20, 100}, {610, 555}, {790, 100}, {1650, 700}};
    for (const int kind : {ComboList, ComboDate, ComboDayStep}) {
        for (const CPoint& corner : corners) {
            SCOPED_TRACE(testing::Message() << kind << " at " << corner.x << ", " << corner.y);
            Stage stage(kind, corner);
            ScreenInput user;
            Press(VK_DOWN);
            ASSERT_TRUE(stage.Popup());
            const CRect popup = stage.Popup()->GetWindowRect(), combo = stage.combo->GetWindowRect();
            // The intersection equals the popup only if the popup lies wholly inside the work area
            // of the screen that holds the combo's lower left corner.
            EXPECT_EQ(popup & GetWorkArea({combo.left, combo.bottom}), popup);
            // One shared pixel row is allowed, so the popup may touch the combo's border above or
            // below but not cover it.
            EXPECT_LE((popup & combo).Height(), 1);

            user.MoveTo(popup.CenterPoint());
            user.Wheel(-1);
            DeliverAll();
            EXPECT_TRUE(stage.Popup());
            // Drops what opening and wheeling caused, so that the one closed message counted below
            // belongs to the click outside.
            stage.owner.Take();
            user.Click({stage.owner.GetWindowRect().left + 5, stage.owner.GetWindowRect().top + 5});
            DeliverAll();
            EXPECT_FALSE(stage.Popup());
            EXPECT_THAT(stage.owner.Take(), testing::Contains(closed).Times(1));
        }
    }
}

// Destroys a combo while its popup is open, in both orders: the combo object first, or the owner's
// window first with the object deleted afterwards.
TEST(Combos, LeaveNothingBehindWhenTheirWindowGoes) {
    FieldsOwner other({500, 100});
    ScreenInput user;
    for (const int kind : {ComboList, ComboDate}) {
        for (const bool objectFirst : {true, false}) {
            auto stage = std::make_unique<Stage>(kind);
            user.Click(stage->ArrowOnScreen());
            DeliverAll();
            ASSERT_TRUE(stage->Popup());
            if (!objectFirst) stage->owner.DestroyWindow();
            stage.reset();
            // The stage's owner is gone by now, so the search for leftover popups starts from the
            // other window.
            for (CWnd* window = other.GetWindow(GW_HWNDFIRST); window; window = window->GetWindow(GW_HWNDNEXT))
                EXPECT_TRUE(window == &other || !window->IsWindowVisible());
            user.Click({510, 110});  // a hook of theirs would hear of it
            DeliverAll();
        }
    }
}

TEST(Combos, ChooseWhatTheMousePointsAt) {
    Stage stage;
    ScreenInput user;
    user.Click(stage.ArrowOnScreen());
    DeliverAll();
    const CRect list = stage.Popup()->GetWindowRect();
    // The list starts at the chosen item 3, so the second row is item 4, and two notches of the
    // wheel bring item 6 under the pointer.
    user.MoveTo({list.left + 20, list.top + 30});
    user.Wheel(-2);
    DeliverAll();
    user.Click({list.left + 20, list.top + 30});
    DeliverAll();
    EXPECT_EQ(stage.Text(), "항목 6");  // the second row, two lines on
    EXPECT_EQ(ComboGetPrevSel(stage.combo), 3);
}

TEST(Combos, AnswerForTheirItems) {
    Stage stage;
    CString text;
    EXPECT_EQ(ComboFindString(stage.combo, 0, "항목 5", 0), 5);
    // The last argument is where the search starts. Item 5 holds "c5", so a search from 6 misses
    // it and does not wrap round, and "c15" is no match either.
    EXPECT_EQ(ComboFindString(stage.combo, 1, "c5", 6), -1);
    EXPECT_EQ(ComboFindString(stage.combo, 1, "C5", 0), -1);
    EXPECT_EQ(ComboFindString(stage.combo, 3, "c5", 0), -1);
    // Valid indexes end at 24. The refused call leaves item 3 chosen, which the checks further
    // down rely on.
    EXPECT_EQ(ComboSetCurSel(stage.combo, 25), 0);
    // The comma makes the getter fill text first and then compares that text.
    EXPECT_EQ((ComboGetSelHideData2(stage.combo, &text, 5), text), "홀수");
    EXPECT_EQ((ComboGetSelData(stage.combo, &text, -1), text), "");

    // Inserting beyond the end fills the gap: 25 items become 28, with the new one at index 27.
    ComboInsertString(stage.combo, 27, "z", "cz", "");
    EXPECT_EQ(ComboGetCount(stage.combo), 28);
    ComboInsertString(stage.combo, 0, "a", "ca", "");
    // The choice stays at index 3 and does not follow its item, so after an insertion at 0 it
    // points to what used to be item 2.
    EXPECT_EQ((ComboGetCurHideData(stage.combo, &text), text), "c2");
    ComboDeleteString(stage.combo, 99);

    ComboResetContent(stage.combo);
    EXPECT_EQ(ComboIsComboSelect(stage.combo), 0);
    EXPECT_EQ(stage.Data(), CString(' ', 75));
}

TEST(Combos, WithNothingChosenHaveSeventyFiveBlanks) {
    FieldsOwner owner;
    CWnd* combo = CreateDropselCtrl(&owner, ComboList, "");
    CString data;
    ComboGetCurData(combo, &data);
    EXPECT_EQ(data, CString(' ', 75));
    EXPECT_EQ(ComboIsComboSelect(combo), 0);
    DestroyDropselCtrl(combo);
}

TEST(Combos, RefuseWhatIsNoDay) {
    Stage stage(ComboDayStep);
    // In turn: a day February lacks, a year before 1900, too few digits, a letter and a thirteenth
    // month. The date set by the Stage must outlast them all.
    for (const char* day : {"20240230", "18991231", "2024", "2024010a", "20241301"}) ComboSetMoveMonthText(stage.combo, day);
    EXPECT_EQ(stage.Text(), "2023.12.31 (일)");
    EXPECT_EQ(stage.Data(), "20231231");

    // The newer Stage takes the focus, so the keys pressed below go to this combo.
    Stage typed(ComboDate);
    ComboSetWindowTextFormal(typed.combo, "2024");
    Press(VK_DOWN);  // opens on today
    Press(VK_RETURN);
    // Today's date varies, so just the length of a full yyyymmdd is checked.
    EXPECT_EQ(typed.Data().GetLength(), 8);
}

TEST(Combos, OfferTheUsersCustomerGroups) {
    SetCurrentID("tester", 6);
    LoadUserEnvInfo("tester", "");
    _ESGroupMng first, second;
    first.code = "g1", first.name = "단골";
    second.code = "g2", second.name = "새 손님";
    // The user and the groups have to be in place before ComboSettingGroup fills the combo from
    // them.
    SetGroupMngList("tester", {first, second});

    FieldsOwner owner;
    CWnd* combo = CreateDropselCtrl(&owner, ComboList, "");
    owner.Put(combo);
    ComboSettingGroup(1, combo);
    CString text;
    EXPECT_EQ((ComboGetCurHideData(combo, &text), text), "%");
    EXPECT_EQ((ComboGetSelData(combo, &text, 2), text), "새 손님");
    ComboSetCurSel(combo, 2);
    // Filling again while item 2 is chosen must leave the choice on "g2".
    ComboSettingGroup(1, combo);
    EXPECT_EQ(ComboGetCount(combo), 6);
    EXPECT_EQ((ComboGetCurHideData(combo, &text), text), "g2");
    DestroyDropselCtrl(combo);
}

}  // namespace
