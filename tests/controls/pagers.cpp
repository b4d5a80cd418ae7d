/*
 * Clicks on a pager at computed places and checks which page it moves to and which first row it
 * asks its owner to fetch. ClickAt keeps the messages sent during the click apart from those
 * posted and delivered later. The other tests set the row total and the rows per page and check
 * that the current page stays within them.
 */
#include "controls/slider/Glidebar.h"
#include "tests/controls/FieldsOwner.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

constexpr int width = 420, middle = width / 2;
// With a width of 420 the middle is 210, which puts the arrows at 60 and 355.
constexpr int leftArrow = middle - 150, rightArrow = middle + 145;

class Pagers : public testing::Test {
protected:
    void SetUp() override {
        owner.Put(pager);
        pager->MoveWindow(20, 20, width, 25);
    }
    void TearDown() override { DestroyGlidebarCtrl(pager); }

    // What was sent and what was posted by a press and a release at a place.
    void ClickAt(int x) {
        pager->SendMessage(WM_LBUTTONDOWN, MK_LBUTTON, MAKELPARAM(x, 12));
        pager->SendMessage(WM_LBUTTONUP, 0, MAKELPARAM(x, 12));
        // Has to be taken before DeliverAll, or sent and posted messages would run together.
        sent = owner.Take();
        DeliverAll();
        posted = owner.Take();
    }

    // Comes before the pager, whose initializer uses its address.
    FieldsOwner owner;
    CWnd* pager = CreateGlidebarCtrl(&owner);
    std::vector<Heard> sent, posted;
};

TEST_F(Pagers, GiveWideNumbersTheRoomTheyNeed) {
    pager->MoveWindow(20, 20, 1000, 25);
    SliderSetControlFont(pager, 20, "");
    SliderSetTotalCount(pager, 200);
    // At 28 pixels each, ten boxes around the middle at 500 would end near 640, so this hits the
    // tenth page only if the boxes grow with the font.
    ClickAt(680);  // far to the right of ten boxes of the usual width
    EXPECT_EQ(SliderGetCurrentPage(pager), 9);
}

TEST_F(Pagers, TellWhichRowsToFetch) {
    const auto window = reinterpret_cast<LPARAM>(pager->m_hWnd);
    const Heard click{WM_PAGER_CLICK, window}, select{WM_PAGER_SELECT, window};
    const auto change = [](int row) { return Heard{WM_PAGER_CHANGE, row}; };
    // Boxes stand 28 apart with a gap of 5 and are centred as a group. For box(2, 3) that is 208 -
    // 39 + 56 + 3 = 228, just inside the third box.
    const auto box = [](int index, int count) { return middle - 2 - (28 * count - 5) / 2 + 28 * index + 3; };

    SliderSetTotalCount(pager, 45);  // three pages of 20
    ClickAt(box(2, 3));
    EXPECT_THAT(sent, ElementsAre(click, select));
    // Page 2 at 20 rows a page starts at row 40.
    EXPECT_THAT(posted, ElementsAre(change(40)));
    ClickAt(box(2, 3));
    EXPECT_THAT(posted, IsEmpty()) << "the page is there already";
    for (const int beside : {box(3, 3), leftArrow, rightArrow}) {
        ClickAt(beside);
        EXPECT_THAT(sent, ElementsAre(click));
        EXPECT_THAT(posted, IsEmpty());
    }

    SliderInitSlider(pager);
    SliderSetPageCount(pager, 15);
    SliderSetTotalCount(pager, 250);  // 17 pages
    // The arrow goes to page 10, whose first row is 150. Pages 10 to 16 then fill seven boxes, the
    // last starting at row 240, and the left arrow returns to page 9 at row 135.
    ClickAt(rightArrow);
    EXPECT_THAT(sent, ElementsAre(click, select));
    EXPECT_THAT(posted, ElementsAre(change(150)));
    ClickAt(rightArrow);
    EXPECT_THAT(posted, IsEmpty()) << "there are no more pages";
    ClickAt(box(6, 7));
    EXPECT_THAT(posted, ElementsAre(change(240)));
    ClickAt(leftArrow);
    EXPECT_THAT(posted, ElementsAre(change(135)));
    EXPECT_EQ(SliderGetCurrentPage(pager), 9);

    pager->EnableWindow(FALSE);
    ClickAt(rightArrow);
    EXPECT_THAT(sent, IsEmpty());
}

TEST_F(Pagers, StayOnAPageThatThereIs) {
    SliderSetTotalCount(pager, 400);
    ClickAt(rightArrow);
    SliderSetTotalCount(pager, 401);
    EXPECT_EQ(SliderGetCurrentPage(pager), 10);
    // 50 rows make three pages, so page 10 falls back to the last one, which starts at row 40.
    SliderSetTotalCount(pager, 50);
    EXPECT_EQ(SliderGetCurrentPos(pager), 40);
    SliderSetPageCount(pager, 0);
    EXPECT_EQ(SliderGetCurrentPos(pager), 0);
    SliderSetTotalCount(pager, -1);
    EXPECT_EQ(SliderGetTotalCount(pager), 0);
}

}  // namespace
