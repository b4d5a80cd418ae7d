/*
 * Works a tree control with mouse, keys and function calls and checks what its owner hears and how
 * the items end up. The tree reports to its owner and goes by the answers, so a test sets these
 * before it acts. The fixture builds the same small tree each time and offers a drag in single
 * steps. Menus and drags run loops of their own, so whatever is to end them has to be prepared
 * before they start.
 */
#include "controls/shared/CESDropTarget.h"
#include "controls/tree/Branchview.h"
#include "tests/controls/FieldsOwner.h"
#include "tests/support/ScreenInput.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <functional>
#include <map>
#include <utility>

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Answers what the tree tells, and writes down what it says of moved items.
class TreesOwner : public FieldsOwner {
public:
    CWnd* tree = nullptr;
    // A message without an entry is answered with 0, because looking it up creates a zero entry.
    std::map<UINT, LRESULT> answers;
    std::function<void(const PopupMenu_st&)> onCommand;
    std::vector<std::string> moves;

    // The base class is called for its record of messages; its result is dropped in favour of the
    // answer set by the test.
    LRESULT WindowProc(UINT message, WPARAM wParam, LPARAM lParam) override {
        FieldsOwner::WindowProc(message, wParam, lParam);
        const auto text = [&](HTREEITEM item) {
            CString found;
            // Without an item the text stays empty, so a drop on no item reads "sales> 0".
            if (item) TreeGetItemText(tree, item, &found);
            return found.Text();
        };
        const auto* drop = reinterpret_cast<const TreeDropInfo_st*>(lParam);
        // Reads the text from the newly created item and not from the old one, which shows that
        // the text was carried over.
        if (message == WM_TREE_ITEMMOVE) moves.push_back(text(drop->created));
        if (message == WM_TREE_DROP)
            moves.push_back(text(drop->item) + ">" + text(drop->target) + " " + std::to_string(drop->value) + drop->text.Text());
        if (message == WM_TREE_MENUCOMMAND && onCommand) onCommand(*reinterpret_cast<const PopupMenu_st*>(lParam));
        return answers[message];
    }
};

// Chooses the first item of a menu, which runs a loop of its own, as soon as it is open.
class MenuKeys {
public:
    // The menu's loop also dispatches timer messages, so this fires while the code that opened the
    // menu is still waiting. It repeats every 20 milliseconds until the object is gone, and the
    // owner must live that long.
    explicit MenuKeys(CWnd& owner)
        : m_timer(SetTimer(nullptr, 0, 20, [&owner](HWND, TimerId) {
              for (const UINT key : {VK_DOWN, VK_RETURN}) owner.PostMessage(WM_KEYDOWN, key, 1);
          })) {}
    ~MenuKeys() { KillTimer(nullptr, m_timer); }

private:
    TimerId m_timer;
};

class Trees : public testing::Test {
protected:
    // Builds company with sales and office under it, north under sales and first under north. The
    // messages caused by this are delivered and thrown away at the end, so a test starts with an
    // empty record.
    void SetUp() override {
        // The owner must know the tree before messages arrive whose items it looks up.
        owner.Put(owner.tree = tree);
        tree->MoveWindow(10, 10, 250, 180);
        TreeSetControlFont(tree, 9, "");
        company = Insert("company", TVI_ROOT);
        sales = Insert("sales", company);
        north = Insert("north", sales);
        Insert("first", north);
        office = Insert("office", company);
        // Expands only after all items are in, as an item without children has nothing to open.
        for (const HTREEITEM item : {company, sales, north}) TreeExpand(tree, item, TVE_EXPAND);
        owner.SetFocus();
        DeliverAll();
        owner.Take();
    }
    void TearDown() override { DestroyBranchviewCtrl(tree); }

    HTREEITEM Insert(const char* text, HTREEITEM parent) { return TreeInsertItemB(tree, text, parent, TVI_LAST); }
    // Gives the middle of an item in screen coordinates, as the mouse needs it. The rectangle is
    // relative to the inner control 1001, not to the tree window around it.
    CPoint On(HTREEITEM item) const {
        CRect place;
        EXPECT_TRUE(TreeGetItemRect(tree, item, &place, 1));
        CPoint middle = place.CenterPoint();
        tree->GetDlgItem(1001)->ClientToScreen(middle);
        return middle;
    }
    void Drag(HTREEITEM item, HTREEITEM target) { DragTo(item, On(target)); }
    void DragTo(HTREEITEM item, CPoint place) {
        user.MoveTo(On(item));
        user.Press();
        DeliverAll();
        // Comes to the place in several moves, 10 and 20 pixels beside it and then exactly on it,
        // and delivers each, so that the tree sees a movement and not one jump.
        for (const int step : {10, 20, 0}) {
            user.MoveTo(place + CPoint(step, 0));
            DeliverAll();
        }
        user.Release();
        DeliverAll();
    }
    std::vector<UINT> Told() {
        std::vector<UINT> messages;
        for (const Heard& heard : owner.Take()) messages.push_back(heard.message);
        return messages;
    }

    TreesOwner owner;
    // Declared after the owner, whose address it needs when it is created.
    CWnd* tree = CreateBranchviewCtrl(&owner);
    HTREEITEM company, sales, north, office;
    ScreenInput user;
};

TEST_F(Trees, PassOnWhatHappens) {
    CWnd& inner = *tree->GetDlgItem(1001);
    const struct {
        const char* what;
        std::function<void()> act;
        std::vector<UINT> told;
    } cases[] = {
        {"chosen", [&] { TreeSelectItem(tree, sales); }, {WM_TREE_SELCHANGING, WM_TREE_SELCHANGED}},
        {"opened", [&] { TreeExpand(tree, sales, TVE_TOGGLE); }, {WM_TREE_ITEMEXPANDING, WM_TREE_ITEMEXPANDED}},
        {"focus", [&] { tree->SetFocus(); }, {WM_TREE_SETFOCUS}},
        {"click", [&] { user.Click(On(office)); }, {WM_TREE_CLICK, WM_TREE_SELCHANGING, WM_TREE_SELCHANGED}},
        {"double click", [&] { inner.SendMessage(WM_LBUTTONDBLCLK, 0, MAKELPARAM(200, 150)); }, {WM_TREE_DBLCLK}},
        {"right click", [&] { user.Click(On(office), ScreenInput::Right); }, {}},
        {"right click for the owner",
         [&] { TreeUseRButton(tree, 1), user.Click(On(company), ScreenInput::Right); },
         {WM_TREE_RCLICK}},
        {"right double click", [&] { inner.SendMessage(WM_RBUTTONDBLCLK, 0, MAKELPARAM(200, 150)); }, {WM_TREE_RDBLCLK}},
        {"Enter", [&] { inner.SendMessage(WM_KEYDOWN, VK_RETURN); }, {WM_TREE_KEYDOWN, WM_TREE_RETURN}},
        {"Up", [&] { inner.SendMessage(WM_KEYDOWN, VK_UP); }, {WM_TREE_KEYDOWN, WM_TREE_SELCHANGING, WM_TREE_SELCHANGED}},
        {"focus lost", [&] { owner.SetFocus(); }, {WM_TREE_KILLFOCUS}},
        {"deleted", [&] { TreeDeleteItem(tree, office); }, {WM_TREE_DELETEITEM}},
    };
    // The cases go on from one another. Toggling closes sales, so Up from office skips the hidden
    // north and first and lands on sales, which is still selected when the loop is over.
    for (const auto& c : cases) {
        c.act();
        DeliverAll();
        EXPECT_EQ(Told(), c.told) << c.what;
    }
    // Answering 1 to WM_TREE_SELCHANGING forbids the change.
    owner.answers[WM_TREE_SELCHANGING] = 1;
    TreeSelectItem(tree, company);
    EXPECT_EQ(TreeGetSelectedItem(tree), sales) << "the owner has kept it";
}

TEST_F(Trees, MoveAnItemWithAllUnderIt) {
    Drag(sales, office);
    EXPECT_THAT(owner.moves, IsEmpty()) << "dragging is not allowed yet";
    TreeSetUseDrag(tree, 1, 0);
    // None of these three may do anything: office lies under company, north lies under sales, and
    // the last target is the item itself. Moving an item below itself would cut the branch off
    // from the tree.
    Drag(company, office);
    Drag(sales, north);
    Drag(sales, sales);
    EXPECT_THAT(owner.moves, IsEmpty());

    const int count = TreeGetCount(tree);
    Drag(sales, office);
    // The branch is rebuilt from the top down, with a message for each new item, and the drop is
    // told last. The count stays the same because the old items are removed.
    EXPECT_THAT(owner.moves, ElementsAre("sales", "north", "first", "sales>office 0"));
    EXPECT_EQ(TreeGetCount(tree), count);
    EXPECT_EQ(TreeGetChildItem(tree, company), office);
    EXPECT_EQ(CWnd::GetCapture(), nullptr);

    owner.moves.clear();
    // The moved items are new ones, so the old handle in sales can't be used any more.
    const HTREEITEM moved = TreeGetChildItem(tree, office);
    DragTo(moved, {tree->GetWindowRect().right + 20, On(office).y});
    EXPECT_THAT(owner.moves, IsEmpty()) << "beside the tree";
    user.Click(On(office));  // no double click on the other
    const CRect place = tree->GetWindowRect();
    // Near the bottom there is no item, so the drop has no target and the branch goes to the top
    // level, next to company.
    DragTo(moved, {place.left + 30, place.bottom - 10});
    EXPECT_THAT(owner.moves, ElementsAre("sales", "north", "first", "sales> 0"));
    EXPECT_TRUE(TreeGetNextSiblingItem(tree, company)) << "on the top level";
}

TEST_F(Trees, TakeRowsFromOutside) {
    TreeSetUseDrag(tree, 1, 0);
    TreeSelectItem(tree, sales);
    const CPoint start(owner.GetWindowRect().right - 20, owner.GetWindowRect().top + 100);
    user.MoveTo(start);
    user.Press();
    DeliverAll();
    user.MoveTo(On(office));
    // Let go of before DoDragDrop is called, so the drag finds the button up over office and drops
    // at once.
    user.Release();
    COleDataObject row;
    row.Offer(CF_ROWDRAG, RowDragData{.key = "4711", .label = "somebody"});
    EXPECT_EQ(DoDragDrop(owner, row, DROPEFFECT_MOVE), DROPEFFECT_MOVE);
    // The item named is the selected one, though it wasn't dragged. The key comes twice without a
    // gap: once as the number 4711 and once as the text.
    EXPECT_THAT(owner.moves, ElementsAre("sales>office 47114711"));
    EXPECT_EQ(TreeGetDropHilightItem(tree), nullptr);
}

TEST_F(Trees, EditATextOnlyForTheirMenu) {
    TreeSetEditLabel(tree, 1);
    TreeInsertPopupMenu(tree, 5, "rename", 0);
    // Allowing label edits isn't enough; the menu has to be used first.
    EXPECT_EQ(TreeEditLabel(tree, sales), nullptr);

    const auto chooseFromMenu = [&](HTREEITEM item, bool accept) {
        Told();
        owner.answers[WM_TREE_MENUCOMMAND] = accept;
        user.MoveTo(On(item));
        user.Press(ScreenInput::Right);
        DeliverAll();
        // Made between press and release: the menu opens on the release, and keys sent earlier
        // would reach the owner with no menu to take them.
        const MenuKeys chooses(owner);
        user.Release(ScreenInput::Right);
        DeliverAll();
        EXPECT_THAT(Told(), testing::Contains(WM_TREE_MENUCOMMAND));
    };
    owner.onCommand = [&](const PopupMenu_st& chosen) {
        EXPECT_EQ(chosen.command, 5);
        // The answer is set to 1 only for sales, so it also tells which item the menu should have
        // been opened on.
        EXPECT_EQ(chosen.item, owner.answers[WM_TREE_MENUCOMMAND] ? sales : office);
    };
    // The owner answers 0 here, and editing stays forbidden.
    chooseFromMenu(office, false);
    EXPECT_EQ(TreeEditLabel(tree, sales), nullptr);
    chooseFromMenu(sales, true);
    CWnd* edit = TreeEditLabel(tree, sales);
    ASSERT_NE(edit, nullptr);
    edit->SetWindowText("sold");
    // Has to be set before Enter, since the tree keeps the new text only if the owner agrees.
    owner.answers[WM_TREE_ENDLABELEDIT] = 1;
    edit->SendMessage(WM_KEYDOWN, VK_RETURN);
    CString text;
    TreeGetItemText(tree, sales, &text);
    EXPECT_EQ(text, "sold");
}

TEST_F(Trees, OpenTheMenuOfTheChosenItemByKey) {
    TreeInsertPopupMenu(tree, 5, "rename", 0);
    TreeSelectItem(tree, sales);
    tree->SetFocus();
    HTREEITEM asked = nullptr;
    owner.onCommand = [&](const PopupMenu_st& chosen) { asked = chosen.item; };
    // Must exist before the key is pressed, as the menu holds up the test until something is
    // chosen.
    const MenuKeys chooses(owner);
    Press(VK_APPS);
    EXPECT_EQ(asked, sales);
}

}  // namespace
