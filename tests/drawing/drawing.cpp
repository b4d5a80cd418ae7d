/*
 * Draws onto small surfaces in memory and checks single pixels, so no window is needed. Canvas
 * supplies pictures and targets alike; the tests cover drawing without magenta, drawing through a
 * buffer and the states of a button.
 */
#include "drawing/CESMemDC.h"
#include "drawing/CMyImgBtn.h"
#include "drawing/CSizedBitmap.h"
#include "drawing/transparent.h"

#include <gtest/gtest.h>

namespace {

constexpr COLORREF red = RGB(255, 0, 0), blue = RGB(0, 0, 255);

// A surface of its own to draw on.
struct Canvas : CDC {
    Canvas(int width, int height, COLORREF colour) {
        CreateCompatibleDC(nullptr);
        bitmap.CreateCompatibleBitmap(this, width, height);
        SelectObject(&bitmap);
        FillSolidRect(CRect(0, 0, width, height), colour);
    }
    // The bitmap is destroyed before the CDC base, so it must be taken out of the surface first.
    ~Canvas() override { SelectObject(static_cast<CBitmap*>(nullptr)); }

    CBitmap bitmap;
};

TEST(TransparentBlit, LeavesOutMagentaOnly) {
    Canvas picture(10, 10, MAGENTA), target(20, 20, red);
    picture.FillSolidRect(CRect(5, 5, 10, 10), blue);
    picture.SetPixel(6, 6, RGB(254, 0, 255));
    // The picture keeps its size within the larger rectangle: its (5, 5) lands on (8, 8), and (13,
    // 13) lies just past it.
    DrawTransparentBitmap(target, &picture.bitmap, CRect(3, 3, 100, 100));
    EXPECT_EQ(target.GetPixel(3, 3), red);
    EXPECT_EQ(target.GetPixel(8, 8), blue);
    EXPECT_EQ(target.GetPixel(9, 9), RGB(254, 0, 255));
    EXPECT_EQ(target.GetPixel(13, 13), red);
}

TEST(CESMemDC, ShowsItsAreaWhenItEnds) {
    Canvas target(20, 20, red);
    CSizedBitmap buffer;
    EXPECT_TRUE(buffer.EnsureSize(&target, 20, 20));
    EXPECT_TRUE(buffer.HasChanged());
    EXPECT_TRUE(buffer.EnsureSize(&target, 20, 20));
    EXPECT_FALSE(buffer.HasChanged());
    {
        // The buffer is copied when dc is destroyed, hence the inner block. The right and bottom
        // edges are left out, so (10, 10) stays red.
        CESMemDC dc(&target, &buffer, CRect(5, 5, 10, 10));
        dc.FillSolidRect(CRect(0, 0, 20, 20), blue);
        EXPECT_EQ(target.GetPixel(7, 7), red);
    }
    EXPECT_EQ(target.GetPixel(7, 7), blue);
    EXPECT_EQ(target.GetPixel(4, 4), red);
    EXPECT_EQ(target.GetPixel(10, 10), red);
    {
        CESMemDC scratch(&target, &buffer, 20, 20, FALSE);
        CESMemDC nowhere(&target, nullptr, 20, 20);
        EXPECT_FALSE(nowhere.IsOpen());
        scratch.FillSolidRect(CRect(0, 0, 20, 20), blue);
    }
    EXPECT_EQ(target.GetPixel(4, 4), red);
}

TEST(CMyImgBtn, ShowsItsState) {
    Canvas normal(4, 4, red), down(4, 4, blue), target(20, 20, 0);
    CMyImgBtn button;
    button.rect = CRect(10, 10, 14, 14);
    button.imageMode = true;
    button.images = {&normal.bitmap, &down.bitmap};
    button.Draw(target, CMyImgBtn::Normal);
    EXPECT_EQ(target.GetPixel(11, 11), red);
    button.Draw(target, CMyImgBtn::Down);
    EXPECT_EQ(target.GetPixel(11, 11), blue);
    button.enabled = false;
    button.Draw(target, CMyImgBtn::Normal);  // there is no picture for it
    EXPECT_EQ(target.GetPixel(11, 11), blue);

    button.imageMode = false;
    button.enabled = true;
    button.Draw(target, CMyImgBtn::Hover);
    // A COLORREF has blue in its high byte, so this is red 0xC6, green 0xCE, blue 0xE7. The light
    // pixel at top left and the dark one at bottom right make the edge look raised.
    EXPECT_EQ(target.GetPixel(11, 11), 0xE7CEC6U);
    EXPECT_EQ(target.GetPixel(10, 10), 0xFFFFFFU);
    EXPECT_EQ(target.GetPixel(13, 13), 0x000000U);
}

}  // namespace
