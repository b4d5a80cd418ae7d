/*
 * Runs a masked edit, a layout helper and a drop target against real windows and checks what they
 * do and tell. A popup window stands in as parent or drag partner and writes down the application
 * messages it gets; a test acts, takes that record and compares it with a table. Sent messages are
 * in the record as soon as the act returns, posted ones only after DeliverAll has run the queue.
 * The drag test also steers the mouse, so there the screen places of the windows matter.
 */
#include "controls/shared/CESControlBase.h"
#include "controls/shared/CESDropTarget.h"
#include "controls/shared/CESMaskEdit.h"
#include "tests/support/messages.h"
#include "tests/support/ScreenInput.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <functional>
#include <utility>

namespace {

using testing::ElementsAre;
using testing::ElementsAreArray;

// One message as it was received. The comparison takes in both parameters, so an expectation that
// leaves them out insists that they are zero.
struct Heard {
    UINT message;
    WPARAM wParam = 0;
    LPARAM lParam = 0;
    bool operator==(const Heard&) const = default;
};

// Records only messages from WM_APP up to, but not including, WM_REGISTERED_FIRST; what the system
// sends for painting, focus and the like would otherwise end up in the expectations.
class Listener : public CWnd {
public:
    std::vector<Heard> heard;
    HWND escapes = nullptr;  // gets an Escape as soon as something is dragged over this

    explicit Listener(const CRect& place) {
        CreateEx(0, "", "", WS_POPUP, place, nullptr);
        ShowWindow(SW_SHOW);
    }
    // Hands over the record and leaves it empty, so the next call gives only what came in between.
    std::vector<Heard> Take() { return std::exchange(heard, {}); }
    LRESULT WindowProc(UINT message, WPARAM wParam, LPARAM lParam) override {
        if (message >= WM_APP && message < WM_REGISTERED_FIRST) heard.push_back({message, wParam, lParam});
        // Posted and not sent, so the key waits in the queue of the source window until this
        // message has been dealt with.
        if (message == WM_DRAG_OVER && escapes) ::PostMessage(escapes, WM_KEYDOWN, VK_ESCAPE);
        return CWnd::WindowProc(message, wParam, lParam);
    }
};

TEST(MaskEdit, SendsAndPostsItsMessagesAsToldAndOnce) {
    const auto key = [](UINT key) {
        return [=](CESMaskEdit& edit) { edit.SendMessage(WM_KEYDOWN, key), edit.SendMessage(WM_KEYUP, key); };
    };
    const auto type = [](char character) {
        return [=](CESMaskEdit& edit) { edit.SendMessage(WM_CHAR, static_cast<BYTE>(character)); };
    };
    const auto date = [](CESMaskEdit& edit) { edit.SetMaskedFormat("9999/99/99"); };
    // The bars in "01-||" are the places left for typing. The caret goes to 5, the end of the
    // text, so Left has somewhere to go and the parent hears nothing.
    const auto fixed = [](CESMaskEdit& edit) { edit.SetMaskedFormat("99-99"), edit.SetFixedText("01-||"), edit.SetSel(5, 5); };
    const auto all = [=](CESMaskEdit& edit) { date(edit), edit.SetMaskedText("20240115"), edit.SetSel(0, -1); };
    // With the caret at 2 in "123", Delete takes the 3, the last digit.
    const auto number = [](CESMaskEdit& edit) { edit.SetNumberUnit(3, 0), edit.SetWindowText("123"), edit.SetSel(2, 2); };
    const auto keyDown = [](WPARAM key) { return Heard{WM_EDIT_KEYDOWN, key}; };
    const Heard cleared{WM_EDIT_INPUT, 1, 0};

    const struct {
        const char* name;
        std::function<void(CESMaskEdit&)> prepare, act;
        std::vector<Heard> sent, posted;
    } cases[] = {
        {"Tab", {}, key(VK_TAB), {}, {keyDown(VK_TAB)}},
        {"Up", {}, key(VK_UP), {}, {keyDown(VK_UP)}},
        {"Page Down", {}, key(VK_NEXT), {}, {keyDown(VK_NEXT)}},
        {"Left at the start", {}, key(VK_LEFT), {}, {keyDown(VK_LEFT)}},
        {"Right at the end", {}, key(VK_RIGHT), {}, {keyDown(VK_RIGHT)}},
        {"Right within", [](CESMaskEdit& edit) { edit.SetWindowText("ab"), edit.SetSel(0, 0); }, key(VK_RIGHT), {}, {}},
        {"Left with a fixed text", fixed, key(VK_LEFT), {}, {}},
        {"Enter", {}, key(VK_RETURN), {}, {{WM_EDIT_ENTER}}},
        {"Enter let go of alone", {}, [](CESMaskEdit& edit) { edit.SendMessage(WM_KEYUP, VK_RETURN); }, {}, {}},
        {"the same where every Enter counts",
         [](CESMaskEdit& edit) { edit.ReportEveryEnter(TRUE); },
         [](CESMaskEdit& edit) { edit.SendMessage(WM_KEYUP, VK_RETURN); },
         {},
         {{WM_EDIT_ENTER}}},
        {"a place filled", date, type('2'), {{WM_EDIT_INPUT, 1, 1}}, {}},
        {"a letter where digits belong", date, type('x'), {}, {{WM_EDIT_FULL}}},
        {"Backspace with nothing before it", date, type('\b'), {cleared}, {}},
        {"Delete of all", all, key(VK_DELETE), {cleared}, {}},
        {"a number's last digit deleted", number, key(VK_DELETE), {}, {{WM_EDIT_FULL}}},
        {"the focus", {}, [](CESMaskEdit& edit) { edit.SetFocus(); }, {{WM_EDIT_SETFOCUS}}, {}},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.name);
        Listener parent({100, 100, 300, 200});
        parent.SetActiveWindow();
        CESMaskEdit edit;
        edit.Create(WS_CHILD | WS_VISIBLE | ES_AUTOHSCROLL, {0, 0, 100, 20}, &parent, 1);
        if (c.prepare) c.prepare(edit);
        // Drops what the preparation has sent. Anything it had posted would still be in the queue
        // and show up among the posted messages below.
        parent.Take();
        c.act(edit);
        // Must come before DeliverAll: a message that is posted where it should be sent is missing
        // here and surplus in the next check, and the other way round.
        EXPECT_EQ(parent.Take(), c.sent);
        DeliverAll();
        EXPECT_EQ(parent.Take(), c.posted);
    }
}

TEST(MaskEdit, GoesFromPlaceToPlaceAroundAFixedText) {
    Listener parent({100, 100, 300, 200});
    CESMaskEdit edit;
    edit.Create(WS_CHILD | WS_VISIBLE, {0, 0, 100, 20}, &parent, 1);
    edit.SetMaskedFormat("99-99");
    edit.SetFixedText("01-||");
    EXPECT_EQ(edit.GetWindowText(), "01-  ");
    // Home goes to the first free place, 3, and not to 0: the digits typed next land behind "01-".
    edit.SendMessage(WM_KEYDOWN, VK_HOME);
    for (const char digit : {'4', '5'}) edit.SendMessage(WM_CHAR, static_cast<BYTE>(digit));
    EXPECT_EQ(edit.GetWindowText(), "01-45");
    // Takes out the typed 4 and 5 alone; the fixed "01-" stays.
    edit.SendMessage(WM_CUT);
    EXPECT_EQ(edit.GetWindowText(), "01-  ");
    edit.SetMaskedFormat("9999");
    EXPECT_EQ(edit.GetWindowText(), "    ");  // the fixed text went with its mask
}

TEST(ControlBase, KeepsAControlsShareOfItsParent) {
    Listener parent({0, 0, 200, 100});
    CWnd control;
    control.Create("", "", WS_CHILD, CRect(10, 20, 110, 60), &parent, 1);
    CESControlBase base(&parent);
    base.SaveLayoutRatio(&control, &parent);
    const auto placeAt = [&](int width, int height) {
        // The new size of the parent travels in one value, width in the low half and height in the
        // high half.
        base.MoveByRatio(&control, MAKELONG(width, height));
        CRect place = control.GetWindowRect();
        // GetWindowRect gives screen coordinates, while the expected places are relative to the
        // parent.
        parent.ScreenToClient(place);
        return place;
    };
    // The parent was 200 by 100 when the share was saved. At 400 by 300 the horizontal edges
    // double (10 to 20, 110 to 220) and the vertical ones triple (20 to 60, 60 to 180).
    EXPECT_EQ(placeAt(400, 300), CRect(20, 60, 220, 180));
    // Fractions are cut off, not rounded: 10 * 199 / 200 is 9.95 and becomes 9, 20 * 99 / 100 is
    // 19.8 and becomes 19.
    EXPECT_EQ(placeAt(199, 99), CRect(9, 19, 109, 59));
}

TEST(DropTarget, HearsOfWhatIsDraggedOverItAndDroppedThere) {
    Listener source({0, 0, 100, 100}), target({200, 0, 300, 100});
    CESDropTarget drop;
    ASSERT_TRUE(drop.Register(&target));
    drop.SetDropControl(&target);
    const RowDragData row{.key = "k", .label = "줄", .grid = &source};
    // A drop needs both a known format and a button let go of. In the other two cases the target
    // still hears of the drag above it and of its end, but gets no WM_DRAG_DROP and the effect is
    // none.
    const struct {
        UINT format;
        bool isLetGo;
        DROPEFFECT effect;
        std::vector<UINT> heard;
    } cases[] = {
        {CF_ROWDRAG, true, DROPEFFECT_MOVE, {WM_DRAG_OVER, WM_DRAG_DROP, WM_DRAG_LEAVE}},
        {CF_ROWDRAG, false, DROPEFFECT_NONE, {WM_DRAG_OVER, WM_DRAG_LEAVE}},
        {0x3333, true, DROPEFFECT_NONE, {WM_DRAG_OVER, WM_DRAG_LEAVE}},
    };
    for (const auto& c : cases) {
        ScreenInput user;
        user.MoveTo({50, 50});
        user.Press();
        DeliverAll();
        target.Take();
        user.MoveTo({250, 40});
        // The mouse has to be in its final state before DoDragDrop, which returns only when the
        // drag is over. With the button still down, the Escape that the target posts to the source
        // ends it.
        if (c.isLetGo) user.Release();
        target.escapes = c.isLetGo ? nullptr : source.m_hWnd;

        COleDataObject data;
        data.Offer(c.format, row);
        // A small rectangle around the press at 50, 50; the pointer is at 250, 40 by now and so
        // well outside of it.
        const CRect start(45, 45, 55, 55);
        EXPECT_EQ(DoDragDrop(source, data, DROPEFFECT_MOVE, &start), c.effect);
        std::vector<UINT> heard;
        for (const Heard& each : target.Take()) heard.push_back(each.message);
        EXPECT_EQ(heard, c.heard);
        EXPECT_EQ(CWnd::GetCapture(), nullptr);
        // Lets go of the button where the case has kept it down, so that the next one can begin
        // with a fresh press.
        user.Release();
        DeliverAll();
    }
}

}  // namespace
