/*
 * Drives the tree control through its own calls and through raw window messages, and checks the
 * answers, the scroll position, single pixels and the order in which the owner is told. The
 * fixture puts one small tree into a popup whose OnNotify logs what it hears, can answer with a
 * chosen value and can run a hook in the middle of a notification. Taking the log also empties it,
 * so a comparison covers only what came since the last taking. The image list tests at the end use
 * no tree: they check how bitmaps are cut and masked, and where a dragged picture stands.
 */
#include "platform/controls/CImageList.h"
#include "platform/controls/CTreeCtrl.h"
#include "platform/controls/standard.h"
#include "platform/paint/CDC.h"
#include "tests/support/messages.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <map>

namespace {

using testing::ElementsAre;

// Writes down what the tree tells, as "selected:text", and answers as the test wants.
class Owner : public CWnd {
public:
    CTreeCtrl tree;
    std::vector<std::string> told;
    // Keyed by notification code. A code without an entry answers 0, because operator[] adds a
    // zero the first time it is asked.
    std::map<int, LRESULT> answers;
    // Runs after the notification is logged and before its answer is read, so a test can change
    // the tree while the tree still waits for its owner.
    std::function<void(int code)> meanwhile;

    std::vector<std::string> Told() { return std::exchange(told, {}); }

protected:
    // The cast to NMTREEVIEW comes before the code is known, so change may be read only under
    // codes that really carry that structure; the clicks don't touch it, and the label cases cast
    // again.
    BOOL OnNotify(WPARAM, LPARAM lParam, LRESULT* result) override {
        auto& head = *reinterpret_cast<NMHDR*>(lParam);
        // A null item becomes "-", so a first selection of a2 is logged as "->a2": no old item,
        // the arrow, the new one.
        const auto text = [&](HTREEITEM item) { return std::string(item ? tree.GetItemText(item).GetString() : "-"); };
        const auto& change = reinterpret_cast<const NMTREEVIEW&>(head);
        switch (head.code) {
            case TVN_SELCHANGING: told.push_back("selecting:" + text(change.itemNew.hItem)); break;
            case TVN_SELCHANGED: told.push_back(text(change.itemOld.hItem) + ">" + text(change.itemNew.hItem)); break;
            case TVN_ITEMEXPANDING: told.push_back("opening:" + text(change.itemNew.hItem)); break;
            case TVN_ITEMEXPANDED: told.push_back("opened:" + text(change.itemNew.hItem)); break;
            // The item's text is still asked from the tree here, so the tree has to tell before it
            // frees the item.
            case TVN_DELETEITEM: told.push_back("deleted:" + text(change.itemOld.hItem)); break;
            case TVN_BEGINDRAG: told.push_back("dragged:" + text(change.itemNew.hItem)); break;
            case NM_CLICK: told.push_back("click"); break;
            case NM_RCLICK: told.push_back("rclick"); break;
            case TVN_ENDLABELEDIT: {
                // The label is null when the edit was given up, which is logged as "label:-".
                const char* label = reinterpret_cast<const NMTVDISPINFO&>(head).item.pszText;
                told.push_back(std::string("label:") + (label ? label : "-"));
                break;
            }
            // Gives the text of items that were inserted with LPSTR_TEXTCALLBACK. It isn't logged,
            // since reading a text for the log may itself bring this notification.
            case TVN_GETDISPINFO: reinterpret_cast<NMTVDISPINFO&>(head).item.pszText = "asked"; break;
        }
        if (meanwhile) meanwhile(head.code);
        *result = answers[head.code];
        return TRUE;
    }
};

class StandardTree : public testing::Test {
protected:
    // TVS_SHOWSELALWAYS keeps a selection visible without the focus, which the drawing test relies
    // on; TVS_EDITLABELS is needed for EditLabel.
    static constexpr DWORD style = TVS_HASBUTTONS | TVS_HASLINES | TVS_LINESATROOT | TVS_EDITLABELS | TVS_SHOWSELALWAYS;

    // Leaves two roots, a and b, with a1 and a2 under a. The parent stays closed, so at first only
    // two rows are visible.
    void SetUp() override {
        owner.Create("", "", WS_POPUP | WS_VISIBLE, CRect(0, 0, 300, 200), nullptr, 0);
        owner.tree.Create(WS_CHILD | WS_VISIBLE | style, CRect(0, 0, 200, 100), &owner, 7);
        a = tree.InsertItem("a");
        a1 = tree.InsertItem("a1", a);
        a2 = tree.InsertItem("a2", a);
        b = tree.InsertItem("b");
        DeliverAll();
    }

    // The window goes while the members still exist: the tree tells of its remaining items as it
    // ends, and OnNotify then writes to the log and asks the tree for texts.
    void TearDown() override { owner.DestroyWindow(); }

    // Gives a point in the tree's client area, fromText pixels right of where the label begins and
    // halfway down the row. A negative distance lands left of the label, on the button for
    // instance. The item has to be visible, as one in a closed parent has no rectangle.
    CPoint On(HTREEITEM item, int fromText = 3) {
        RECT place;
        EXPECT_TRUE(tree.GetItemRect(item, place, TRUE));
        return {place.left + fromText, (place.top + place.bottom) / 2};
    }
    // Goes straight to the tree with client coordinates, past any search for the window under the
    // pointer.
    void Mouse(UINT message, CPoint place) { tree.SendMessage(message, 0, MAKELPARAM(place.x, place.y)); }
    void Click(CPoint place) {
        Mouse(WM_LBUTTONDOWN, place);
        Mouse(WM_LBUTTONUP, place);
    }
    void Key(int key) { tree.SendMessage(WM_KEYDOWN, static_cast<WPARAM>(key)); }
    // Lists the direct children only, with a space after each text, so the fixture's roots read "a
    // b ".
    std::string Order(HTREEITEM parent = TVI_ROOT) {
        std::string order;
        for (HTREEITEM item = tree.GetChildItem(parent); item; item = tree.GetNextSiblingItem(item))
            order += tree.GetItemText(item).Text() + " ";
        return order;
    }

    // Must stand before the reference below, which is bound to its member.
    Owner owner;
    CTreeCtrl& tree = owner.tree;
    HTREEITEM a, a1, a2, b;
};

TEST_F(StandardTree, KeepsItsItemsInTheirPlaces) {
    tree.InsertItem("first", TVI_ROOT, TVI_FIRST);
    // An item given as the third argument is the one to insert behind.
    tree.InsertItem("after a", TVI_ROOT, a);
    EXPECT_EQ(Order(), "first a after a b ");
    EXPECT_EQ(tree.GetParentItem(a2), a);
    EXPECT_EQ(tree.GetParentItem(a), nullptr);
    EXPECT_EQ(tree.GetNextItem(a2, TVGN_PREVIOUS), a1);
    // Counts items at all depths, hidden ones too: the four of the fixture and the two new ones.
    EXPECT_EQ(tree.SendMessage(TVM_GETCOUNT), 6);

    tree.SendMessage(TVM_SORTCHILDREN, 0, reinterpret_cast<LPARAM>(TVI_ROOT));
    EXPECT_EQ(Order(), "a after a b first ");
    // Numbers the roots in their sorted order: a 0, after a 1, b 2, first 3. The comparison gets
    // these numbers, not the items, and puts the greater one in front, which turns the order
    // round.
    int data = 0;
    for (HTREEITEM item = tree.GetRootItem(); item; item = tree.GetNextSiblingItem(item))
        tree.SetItem({.mask = TVIF_PARAM, .hItem = item, .lParam = data++});
    const TVSORTCB backwards{.lpfnCompare = [](LPARAM first, LPARAM second, LPARAM) { return static_cast<int>(second - first); }};
    tree.SendMessage(TVM_SORTCHILDRENCB, 0, reinterpret_cast<LPARAM>(&backwards));
    EXPECT_EQ(Order(), "first b after a a ");
}

TEST_F(StandardTree, SelectsWithTheOwnersConsent) {
    EXPECT_TRUE(tree.SelectItem(a2));
    // Selecting a hidden item opens its parent. Consent comes first, then the opening, and the
    // change is told last.
    EXPECT_THAT(owner.Told(), ElementsAre("selecting:a2", "opening:a", "opened:a", "->a2"));
    // For this notification anything but 0 refuses.
    owner.answers[TVN_SELCHANGING] = 1;
    EXPECT_FALSE(tree.SelectItem(b));
    EXPECT_EQ(tree.GetSelectedItem(), a2);
    owner.answers.clear();
    // Drops the "selecting:b" that the refused attempt has left.
    owner.Told();

    tree.Expand(a, TVE_COLLAPSE);  // the selection doesn't hide
    // The same two codes tell of closing as well. The selection moves to the parent between them,
    // and no "selecting" asks for consent, since a2 can't stay selected out of sight.
    EXPECT_THAT(owner.Told(), ElementsAre("opening:a", "a2>a", "opened:a"));
    owner.answers[TVN_ITEMEXPANDING] = 1;
    EXPECT_FALSE(tree.Expand(a, TVE_EXPAND));
    // Row b still follows a directly, so the refused opening has shown no children.
    EXPECT_EQ(tree.GetNextItem(a, TVGN_NEXTVISIBLE), b);
}

TEST_F(StandardTree, TellsOfEveryItemThatGoes) {
    tree.SelectItem(a1);
    owner.Told();
    EXPECT_TRUE(tree.DeleteItem(a));
    // The selection leaves first, for the next root, so it never rests on an item that is gone.
    // Then children are told before their parent, the last child first.
    EXPECT_THAT(owner.Told(), ElementsAre("a1>b", "deleted:a2", "deleted:a1", "deleted:a"));
    // Both handles now name deleted items. The tree has to recognise that and refuse, not follow
    // them.
    EXPECT_FALSE(tree.DeleteItem(a));
    EXPECT_FALSE(tree.SelectItem(a1));
    tree.DestroyWindow();
    EXPECT_THAT(owner.Told(), ElementsAre("deleted:b"));
}

// In each round the owner deletes the parent during one kind of notification, and the remaining
// steps go on with dead handles. A call inside the tree must therefore look again whether its item
// still exists whenever it has told the owner something.
TEST_F(StandardTree, OutlivesItemsThatGoWhileTheOwnerIsTold) {
    for (const int moment : {TVN_SELCHANGING, TVN_ITEMEXPANDING, TVN_SELCHANGED, NM_CLICK, TVN_BEGINLABELEDIT, TVN_ENDLABELEDIT}) {
        const HTREEITEM parent = tree.InsertItem("parent"), child = tree.InsertItem("child", parent);
        owner.meanwhile = [&](int code) {
            // May meet itself: deleting a selected child tells of a new selection, which can run
            // this hook again inside its own DeleteItem. The second deletion then finds nothing.
            if (code == moment) tree.DeleteItem(parent);
        };
        tree.SelectItem(child);
        tree.Expand(parent, TVE_TOGGLE);
        // Clicks only if the parent has survived so far; otherwise there is no rectangle to aim
        // at.
        if (RECT place; tree.GetItemRect(parent, place, TRUE)) Click({place.left + 1, place.top + 1});
        tree.EditLabel(child);
        tree.SendMessage(TVM_ENDEDITLABELNOW);
        // Also proves that the moment was reached, for otherwise "parent" would still be listed.
        EXPECT_EQ(Order(), "a b ") << moment;
        // The hook refers to variables of this round, so it must not be there for the deletions
        // that TearDown causes.
        owner.meanwhile = {};
    }
}

TEST_F(StandardTree, AnswersTheMouse) {
    Click(On(b));
    // The click is told before the selection changes, which is why the answer 1 further down can
    // still prevent the selection.
    EXPECT_THAT(owner.Told(), ElementsAre("click", "selecting:b", "->b"));
    Click(On(a, -6));  // its button
    EXPECT_THAT(owner.Told(), ElementsAre("click", "opening:a", "opened:a"));

    owner.answers[NM_CLICK] = 1;
    Click(On(a2));
    EXPECT_EQ(tree.GetSelectedItem(), b);
    owner.Told();

    const CPoint start = On(a2);
    Mouse(WM_LBUTTONDOWN, start);
    // One pixel is still a trembling hand and not a drag; twenty pixels are one. The release after
    // a drag then counts as no click.
    Mouse(WM_MOUSEMOVE, start + CPoint(1, 0));
    EXPECT_THAT(owner.Told(), ElementsAre());
    Mouse(WM_MOUSEMOVE, start + CPoint(20, 0));
    Mouse(WM_LBUTTONUP, start + CPoint(20, 0));
    EXPECT_THAT(owner.Told(), ElementsAre("dragged:a2"));

    UINT flags = 0;
    EXPECT_EQ(tree.HitTest(On(b), &flags), b);
    EXPECT_EQ(flags, TVHT_ONITEMLABEL);
    // Close to the lower edge of the tree, which is 100 high, and below its four visible rows.
    EXPECT_EQ(tree.HitTest({5, 95}, &flags), nullptr);
    EXPECT_EQ(flags, TVHT_NOWHERE);
}

TEST_F(StandardTree, AnswersTheKeyboard) {
    tree.SelectItem(a);
    // The rows build on one another. Right opens a, then enters it; Down stops at the last row;
    // Left goes from a2 to its parent and, once there, closes it. So the last Down goes from a
    // straight to b.
    const struct {
        int key;
        HTREEITEM selected;
    } keys[] = {{VK_RIGHT, a}, {VK_RIGHT, a1}, {VK_DOWN, a2}, {VK_DOWN, b}, {VK_DOWN, b}, {VK_UP, a2},
                {VK_LEFT, a},  {VK_END, b},    {VK_HOME, a},  {VK_LEFT, a}, {VK_DOWN, b}};
    for (const auto& row : keys) {
        Key(row.key);
        EXPECT_EQ(tree.GetSelectedItem(), row.selected) << row.key;
    }
    const HTREEITEM found = tree.InsertItem("Barn");
    // The search ignores case and begins behind the selected item: b itself would match, but Barn
    // comes first.
    tree.SendMessage(WM_CHAR, 'b');
    EXPECT_EQ(tree.GetSelectedItem(), found);
}

TEST_F(StandardTree, ChangesLabelsThatTheOwnerAccepts) {
    // The cases share one item, so the second and third find the label that the first has set, and
    // show that it stays.
    const struct {
        const char* typed;
        int key;
        LRESULT answer;
        const char *told, *label;
    } cases[] = {
        {"가나", VK_RETURN, 1, "label:가나", "가나"},
        {"no", VK_RETURN, 0, "label:no", "가나"},
        {"no", VK_ESCAPE, 1, "label:-", "가나"},
    };
    for (const auto& row : cases) {
        // Here 1 accepts, whereas for the other notifications in these tests 1 refuses.
        owner.answers[TVN_ENDLABELEDIT] = row.answer;
        CEdit* edit = tree.EditLabel(b);
        ASSERT_TRUE(edit);
        EXPECT_EQ(CWnd::GetFocus(), edit);
        edit->SetWindowText(row.typed);
        owner.Told();
        edit->SendMessage(WM_KEYDOWN, static_cast<WPARAM>(row.key));
        // Escape hands over no text at all, so even the accepting answer of the third case changes
        // nothing.
        EXPECT_THAT(owner.Told(), ElementsAre(row.told));
        EXPECT_EQ(tree.GetItemText(b), row.label);
        EXPECT_EQ(CWnd::GetFocus(), &tree);
    }
    // At the beginning of an edit 1 refuses again, and no field is returned.
    owner.answers[TVN_BEGINLABELEDIT] = 1;
    EXPECT_FALSE(tree.EditLabel(b));
}

TEST_F(StandardTree, EditsNoLabelWhenAFieldKeepsTheFocus) {
    class Holding : public CEdit {
        const MessageTable& Messages() const override {
            static const MessageTable table = MessageTable().On(WM_KILLFOCUS, &Holding::OnKillFocus);
            return table;
        }
        // Takes the focus back while it is on its way to the label's field. That field can't stay
        // open without it, so EditLabel has to return null and leave the focus where it is.
        void OnKillFocus() { SetFocus(); }
    } field;
    field.Create(WS_CHILD | WS_VISIBLE, CRect(200, 0, 300, 20), &owner, 8);
    field.SetFocus();
    EXPECT_FALSE(tree.EditLabel(b));
    EXPECT_EQ(CWnd::GetFocus(), &field);
}

TEST_F(StandardTree, LosesItsItemsWhileALabelOpens) {
    class Emptied : public CTreeCtrl {
        // Runs inside EditLabel, while the field is still being set up, and takes away the very
        // item that is being edited.
        BOOL OnCommand(WPARAM, LPARAM) override { return DeleteAllItems(); }  // the edit tells of its text
    } emptied;
    emptied.Create(WS_CHILD | WS_VISIBLE | style, CRect(0, 100, 200, 200), &owner, 9);
    EXPECT_FALSE(emptied.EditLabel(emptied.InsertItem("a")));
}

// Only the control around the tree is disabled; the tree itself is never told to change. The pixel
// at (90, 40) lies on the empty ground of the 100 by 50 tree.
TEST_F(StandardTree, LooksDisabledInsideADisabledControl) {
    CWnd around;
    CTreeCtrl inner;
    around.Create("", "", WS_CHILD | WS_VISIBLE, CRect(0, 100, 100, 150), &owner, 8);
    inner.Create(WS_CHILD | WS_VISIBLE, CRect(0, 0, 100, 50), &around, 9);
    const auto colour = [&] {
        DeliverAll();
        return CClientDC(&inner).GetPixel(90, 40);
    };
    EXPECT_EQ(colour(), GetSysColor(COLOR_WINDOW));
    around.EnableWindow(FALSE);
    EXPECT_EQ(colour(), GetSysColor(COLOR_BTNFACE));
}

TEST_F(StandardTree, AsksForWhatTheOwnerKeeps) {
    // Says that it has children without having any, so it can be opened although nothing is under
    // it yet.
    const HTREEITEM item =
        tree.InsertItem({.item = {.mask = TVIF_TEXT | TVIF_CHILDREN, .pszText = LPSTR_TEXTCALLBACK, .cChildren = 1}});
    EXPECT_EQ(tree.GetItemText(item), "asked");
    EXPECT_EQ(Order(item), "");
    owner.Told();
    tree.Expand(item, TVE_EXPAND);  // the owner may add the children now
    // The owner is told even though there is nothing to show, which gives it the chance to fill
    // the item.
    EXPECT_THAT(owner.Told(), ElementsAre("opening:asked", "opened:asked"));
}

TEST_F(StandardTree, ScrollsToWhatIsWanted) {
    HTREEITEM last = nullptr;
    for (int i = 0; i < 50; ++i) last = tree.InsertItem("more");
    DeliverAll();
    const int page = static_cast<int>(tree.SendMessage(TVM_GETVISIBLECOUNT));
    tree.EnsureVisible(last);
    // 50 new roots with a and b make 52 rows. With the last row at the bottom, the first visible
    // one is 52 less a page: with 6 rows to a page, 46, and one line up, 45.
    EXPECT_EQ(tree.GetScrollPos(SB_VERT), 52 - page);
    tree.SendMessage(WM_VSCROLL, SB_LINEUP);
    EXPECT_EQ(tree.GetScrollPos(SB_VERT), 51 - page);
    tree.SendMessage(WM_VSCROLL, SB_TOP);
    EXPECT_EQ(tree.GetNextItem(nullptr, TVGN_FIRSTVISIBLE), a);
    tree.DeleteAllItems();
    DeliverAll();
    EXPECT_EQ(tree.GetScrollPos(SB_VERT), 0);
}

TEST_F(StandardTree, DrawsWhatIsSelectedAndWhatIsDragged) {
    RECT place;
    tree.GetItemRect(b, place, TRUE);
    // Paints what is due before it reads, since a new selection or colour otherwise only marks the
    // row as invalid. The pixel is the upper left corner of the label of b, which belongs to its
    // background.
    const auto corner = [&] {
        tree.UpdateWindow();
        return CClientDC(&tree).GetPixel(place.left, place.top);
    };
    const COLORREF plain = RGB(1, 2, 3);
    tree.SendMessage(TVM_SETBKCOLOR, 0, plain);
    EXPECT_EQ(corner(), plain);
    tree.SetFocus();
    tree.SelectItem(b);
    EXPECT_EQ(corner(), GetSysColor(COLOR_HIGHLIGHT));
    // The selection remains but the focus is gone, so it turns grey instead of disappearing.
    owner.SetFocus();
    EXPECT_EQ(corner(), GetSysColor(COLOR_BTNFACE));
    tree.SelectItem(a);
    // The selection is now on a and the focus is elsewhere, so the highlight on b can only come
    // from its being the drop target.
    tree.SelectDropTarget(b);
    EXPECT_EQ(corner(), GetSysColor(COLOR_HIGHLIGHT));

    const auto picture = tree.CreateDragImage(b);
    ASSERT_TRUE(picture);
    EXPECT_EQ(picture->GetImageSize().cx, place.right - place.left);
}

TEST_F(StandardTree, ShowsTheFocusWithoutASelection) {
    // Two neighbouring pixels in the top line differ only if a dotted frame runs through them.
    // They lie far to the right of the short labels, so no letter can disturb the comparison.
    const auto isDotted = [&] {
        tree.UpdateWindow();
        const CClientDC dc(&tree);
        return dc.GetPixel(150, 0) != dc.GetPixel(151, 0);
    };
    EXPECT_FALSE(isDotted());
    tree.SetFocus();
    EXPECT_TRUE(isDotted());
    // The frame goes with the selection to the second row, so the top line is plain again.
    tree.SelectItem(b);
    EXPECT_FALSE(isDotted());
    tree.DeleteAllItems();
    // An empty tree still has to show that it has the focus.
    EXPECT_TRUE(isDotted());
    owner.SetFocus();
    EXPECT_FALSE(isDotted());
}

TEST(ImageList, CutsBitmapsAndLeavesOutTheirHoles) {
    constexpr COLORREF white = RGB(255, 255, 255), hole = RGB(255, 0, 255), red = RGB(255, 0, 0);
    CDC dc;
    dc.CreateCompatibleDC(nullptr);
    CBitmap strip, target;
    strip.CreateCompatibleBitmap(&dc, 8, 4);
    dc.SelectObject(&strip);
    dc.FillSolidRect({0, 0, 8, 4}, hole);
    // Right and bottom don't belong to the rectangle, so columns 5 and 6 are red. Cut into pieces
    // 4 wide, the first piece is all hole, and the second has red at its own columns 1 and 2.
    dc.FillSolidRect({5, 1, 7, 3}, red);
    CImageList list;
    ASSERT_TRUE(list.Create(4, 4));
    // Add returns the index of the first new image. A strip 8 wide gives two, so the second call
    // returns 2 and the list ends with four.
    EXPECT_EQ(list.Add(&strip, hole), 0);
    EXPECT_EQ(list.Add(&strip, CLR_NONE), 2);
    EXPECT_EQ(list.GetImageCount(), 4);

    target.CreateCompatibleBitmap(&dc, 4, 4);
    dc.SelectObject(&target);
    dc.FillSolidRect({0, 0, 4, 4}, white);
    list.Draw(dc, 0, CPoint(0, 0));
    EXPECT_EQ(dc.GetPixel(1, 1), white);
    list.Draw(dc, 1, CPoint(0, 0));
    EXPECT_EQ(dc.GetPixel(1, 1), red);
    EXPECT_EQ(dc.GetPixel(0, 0), white);
    // Added with CLR_NONE, this image has no holes, and the same colour is drawn like any other.
    list.Draw(dc, 2, CPoint(0, 0));
    EXPECT_EQ(dc.GetPixel(0, 0), hole);
    // There is no image 9; the call only has to come back.
    list.Draw(dc, 9, CPoint(0, 0));
}

TEST(ImageList, LetsAPictureFollowThePointer) {
    constexpr COLORREF hole = RGB(255, 0, 255), red = RGB(255, 0, 0);
    CDC dc;
    dc.CreateCompatibleDC(nullptr);
    CBitmap bitmap;
    bitmap.CreateCompatibleBitmap(&dc, 10, 10);
    dc.SelectObject(&bitmap);
    dc.FillSolidRect({0, 0, 10, 10}, hole);
    dc.FillSolidRect({2, 2, 8, 8}, red);
    CImageList list;
    list.Create(10, 10);
    list.Add(&bitmap, hole);
    CWnd below;
    below.Create("", "", WS_POPUP | WS_VISIBLE, CRect(100, 100, 300, 300), nullptr, 0);

    // Nothing is being dragged yet, so there is nothing to move.
    EXPECT_FALSE(CImageList::DragMove({0, 0}));
    ASSERT_TRUE(list.BeginDrag(0, {5, 5}));
    CImageList::DragEnter(&below, {20, 20});
    CImageList::DragMove({50, 60});
    CWnd* picture = CWnd::FromHandle(FindWindow("DragImage", nullptr));
    ASSERT_TRUE(picture);
    DeliverAll();
    // Positions count from the corner of the window below: 100 + 50 and 100 + 60 give (150, 160)
    // on the screen. The picture is held at its point (5, 5), so it begins at (145, 155).
    EXPECT_EQ(picture->GetWindowRect(), CRect(145, 155, 155, 165));
    EXPECT_EQ(CClientDC(picture).GetPixel(5, 5), red);
    // The corner is a hole, where the picture has no pixel at all, not even one in the hole's
    // colour.
    EXPECT_EQ(CClientDC(picture).GetPixel(0, 0), CLR_NONE);
    // The picture covers this point but must not be found there, or a drag would only ever see its
    // own picture instead of the window to drop on.
    EXPECT_EQ(WindowFromPoint({150, 160}), &below);
    CImageList::EndDrag();
    EXPECT_FALSE(FindWindow("DragImage", nullptr));
}

}  // namespace
