/*
 * Draws on small bitmaps in memory and on one translucent window, then reads the pixels back to
 * check lines, shapes, clipping, copying, regions, picture files and text. One fixture turns a 12
 * by 6 picture into rows of characters, so an expected result can be written as a drawing; another
 * finds the rectangle that holds a text's ink. Drawing lands on the bitmap selected into a
 * context, so one has to be selected before anything is painted.
 */
#include "platform/inside/window/Surface.h"
#include "platform/paint/CDC.h"
#include "platform/window/CWnd.h"
#include "tests/support/TemporaryFolder.h"

#include <gtest/gtest.h>

#include <cstdio>
#include <string>
#include <string_view>

namespace {

using namespace std::string_view_literals;

constexpr COLORREF white = RGB(255, 255, 255), black = 0, red = RGB(255, 0, 0), green = RGB(0, 255, 0), magenta = RGB(255, 0, 255);

// A white picture of its own, shown in failures as rows of characters.
class Painting : public testing::Test {
protected:
    Painting() { Open(m_dc, m_bitmap, 12, 6, white); }

    // Static, so that tests can also open a second context to copy from. The fill has to follow
    // SelectObject, since it colours the bitmap that is selected.
    static void Open(CDC& dc, CBitmap& bitmap, int width, int height, COLORREF colour) {
        dc.CreateCompatibleDC(nullptr);
        bitmap.CreateCompatibleBitmap(&dc, width, height);
        dc.SelectObject(&bitmap);
        dc.FillSolidRect({0, 0, width, height}, colour);
    }

    std::string Picture() const { return Picture(m_dc, m_bitmap); }
    static std::string Picture(const CDC& dc, const CBitmap& bitmap) {
        BITMAP size;
        bitmap.GetBitmap(&size);
        std::string rows;
        for (int y = 0; y < size.bmHeight; ++y) {
            for (int x = 0; x < size.bmWidth; ++x) {
                const COLORREF colour = dc.GetPixel(x, y);
                // A colour outside the five named cases becomes '?', so a blended edge shows up as
                // a difference.
                rows += colour == white ? '.' : colour == black ? '#' : colour == red ? 'r' : colour == green ? 'g' : '?';
            }
            // With the line end, a row of the 12 wide picture takes 13 characters; tests that cut
            // out leading rows count on this.
            rows += '\n';
        }
        return rows;
    }

    CDC m_dc;
    CBitmap m_bitmap;
};

// The line from (1, 0) to (5, 0) colours columns 1 to 4, and (5, 0) is coloured by the next line,
// which starts there. The last stroke stops before (2, 3), and the diagonal ends at (10, 4).
TEST_F(Painting, LinesLeaveOutTheirLastPoint) {
    m_dc.MoveTo(1, 0);
    m_dc.LineTo(5, 0);
    m_dc.LineTo(5, 3);
    m_dc.LineTo(2, 3);
    m_dc.MoveTo(7, 1);
    m_dc.LineTo(11, 5);
    EXPECT_EQ(Picture(),
              ".#####......\n"
              ".....#.#....\n"
              ".....#..#...\n"
              "...###...#..\n"
              "..........#.\n"
              "............\n");
}

// A pen of width 2 reaches one pixel to each side of the points: y = 3 fills rows 2 and 3, and x
// from 2 to 6 fills columns 1 to 6.
TEST_F(Painting, WideLinesLieAroundTheirPoints) {
    CPen pen(PS_SOLID, 2, red);
    m_dc.SelectObject(&pen);
    m_dc.MoveTo(2, 3);
    m_dc.LineTo(6, 3);
    EXPECT_EQ(Picture(),
              "............\n"
              "............\n"
              ".rrrrrr.....\n"
              ".rrrrrr.....\n"
              "............\n"
              "............\n");
}

TEST_F(Painting, RectanglesEndBeforeRightAndBottom) {
    CBrush brush(green);
    CPen pen(PS_SOLID, 1, red);
    m_dc.SelectObject(&brush);
    m_dc.SelectObject(&pen);
    m_dc.Rectangle({1, 1, 5, 5});
    // The first colour takes the top and left edges, the second the right and bottom ones,
    // including the top right and bottom left corners.
    m_dc.Draw3dRect({6, 1, 10, 4}, black, red);
    // Three wide and two high, so the one pixel frame leaves no inside.
    m_dc.FrameRect({6, 4, 9, 6}, &brush);
    EXPECT_EQ(Picture(),
              "............\n"
              ".rrrr.###r..\n"
              ".rggr.#..r..\n"
              ".rggr.rrrr..\n"
              ".rrrr.ggg...\n"
              "......ggg...\n");
}

// The ellipse may fill columns 0 to 5 and the triangle starts at 7, so column 6 must stay white.
// No '?' in the picture means that no edge was blended. Unlike an open line, the polygon colours
// its corner at (11, 1).
TEST_F(Painting, ShapesStayInTheirRectangleWithoutSoftEdges) {
    CBrush brush(green);
    m_dc.SelectObject(&brush);
    m_dc.Ellipse({0, 0, 6, 6});
    const POINT triangle[] = {{7, 1}, {11, 1}, {9, 3}};
    m_dc.Polygon(triangle, 3);
    const std::string picture = Picture();
    EXPECT_EQ(picture.find('?'), std::string::npos) << picture;
    for (int y = 0; y < 6; ++y) EXPECT_EQ(m_dc.GetPixel(6, y), white) << picture;
    EXPECT_EQ(m_dc.GetPixel(0, 0), white) << picture;
    EXPECT_EQ(m_dc.GetPixel(3, 0), black) << picture;
    EXPECT_EQ(m_dc.GetPixel(5, 3), black) << picture;
    EXPECT_EQ(m_dc.GetPixel(3, 3), green) << picture;
    EXPECT_EQ(m_dc.GetPixel(9, 2), green) << picture;
    EXPECT_EQ(m_dc.GetPixel(11, 1), black) << picture;
}

// The second drawing inverts the same pixels again, which brings the old colours back without the
// picture having been kept.
TEST_F(Painting, FocusRectangleVanishesWhenDrawnTwice) {
    const std::string before = Picture();
    m_dc.DrawFocusRect({1, 1, 8, 5});
    EXPECT_NE(Picture(), before);
    m_dc.DrawFocusRect({1, 1, 8, 5});
    EXPECT_EQ(Picture(), before);
}

TEST_F(Painting, ClipsAndOriginsComeBackWithTheSavedContext) {
    m_dc.IntersectClipRect({0, 0, 8, 3});
    const int saved = m_dc.SaveDC();
    // Moving the origin leaves the clip where it was on the bitmap, but its coordinates change:
    // {0, 0, 8, 3} now reads as {-2, -1, 6, 2}, and the next intersection cuts it to {0, 0, 6, 2}.
    m_dc.SetViewportOrg(2, 1);
    m_dc.IntersectClipRect({0, 0, 100, 100});
    // Logical pixel (1, 0) is (3, 1) on the bitmap, the white gap in the second row below. The box
    // around the clip stays the same, since the hole does not reach across it.
    m_dc.ExcludeClipRect({1, 0, 2, 1});
    EXPECT_EQ(m_dc.GetClipBox(), CRect(0, 0, 6, 2));
    m_dc.FillSolidRect({-5, -5, 50, 50}, red);
    EXPECT_TRUE(m_dc.RestoreDC(saved));
    // Restoring uses up the saved state, so the same number works only once.
    EXPECT_FALSE(m_dc.RestoreDC(saved));
    // The origin is back at the corner and the clip at three rows, so only the first three pixels
    // of column 0 turn green.
    m_dc.FillSolidRect({0, 0, 1, 50}, green);
    m_dc.SelectClipRgn(nullptr);
    EXPECT_EQ(Picture(),
              "g...........\n"
              "g.r.rrrr....\n"
              "g.rrrrrr....\n"
              "............\n"
              "............\n"
              "............\n");
}

// The operations work bit by bit on source and target. A red and a green pixel over red give red
// and black with SRCAND, but black and yellow with SRCINVERT.
TEST_F(Painting, CopiesCombineByTheirOperation) {
    CDC source;
    CBitmap bitmap;
    Open(source, bitmap, 2, 1, red);
    source.SetPixel(1, 0, green);
    const struct {
        DWORD operation;
        COLORREF under, left, right;
    } cases[] = {
        {SRCCOPY, black, red, green},
        {SRCAND, white, red, green},
        {SRCAND, red, red, black},
        {SRCPAINT, red, red, RGB(255, 255, 0)},
        {SRCINVERT, red, black, RGB(255, 255, 0)},
        {NOTSRCCOPY, black, RGB(0, 255, 255), magenta},
    };
    for (const auto& test : cases) {
        m_dc.FillSolidRect({0, 0, 12, 6}, test.under);
        m_dc.BitBlt(3, 2, 2, 1, &source, 0, 0, test.operation);
        EXPECT_EQ(m_dc.GetPixel(3, 2), test.left) << std::hex << test.operation;
        EXPECT_EQ(m_dc.GetPixel(4, 2), test.right) << std::hex << test.operation;
        // The pixel just right of the two copied ones must keep the colour from before.
        EXPECT_EQ(m_dc.GetPixel(5, 2), test.under) << std::hex << test.operation;
    }
}

// The source is magenta, red, magenta, with magenta left out. Stretched from 3 by 1 to 9 by 2, its
// middle pixel becomes columns 3 to 5; smoothing would mix magenta into the red and spoil both the
// match and the picture.
TEST_F(Painting, StretchedAndTransparentCopiesKeepColoursWhole) {
    CDC source;
    CBitmap bitmap;
    Open(source, bitmap, 3, 1, magenta);
    source.SetPixel(1, 0, red);
    m_dc.TransparentBlt(0, 0, 3, 1, &source, 0, 0, 3, 1, magenta);
    m_dc.TransparentBlt(0, 2, 9, 2, &source, 0, 0, 3, 1, magenta);
    m_dc.StretchBlt(10, 0, 2, 6, &source, 1, 0, 1, 1);
    EXPECT_EQ(Picture(),
              ".r........rr\n"
              "..........rr\n"
              "...rrr....rr\n"
              "...rrr....rr\n"
              "..........rr\n"
              "..........rr\n");
}

// Starting at (-1, -1), the 2 by 2 source lands on target pixels (1, 1) to (2, 2), and whatever
// falls outside it leaves the target as it was. An origin at 1 << 30 copies nothing.
TEST_F(Painting, ReadsNothingOutsideTheSource) {
    CDC source;
    CBitmap bitmap;
    Open(source, bitmap, 2, 2, red);
    m_dc.BitBlt(0, 0, 6, 6, &source, -1, -1);
    m_dc.BitBlt(8, 0, 2, 2, &source, 1 << 30, 5);
    EXPECT_EQ(Picture(),
              "............\n"
              ".rr.........\n"
              ".rr.........\n"
              "............\n"
              "............\n"
              "............\n");
}

// Source and target overlap by four rows. The copy must behave as if the source had been read
// first; going down row by row in place would carry the red of row 0 through all of them.
TEST_F(Painting, ScrollsItsOwnPicture) {
    m_dc.FillSolidRect({0, 0, 12, 1}, red);
    m_dc.FillSolidRect({0, 1, 12, 2}, green);
    m_dc.BitBlt(0, 1, 12, 5, &m_dc, 0, 0);
    EXPECT_EQ(Picture().substr(0, 39), "rrrrrrrrrrrr\nrrrrrrrrrrrr\ngggggggggggg\n");
}

// The pattern is counted from x = 0, not from the filled rectangle, so a fill that starts at
// column 1 begins with the second colour, green.
TEST_F(Painting, PatternsStartAtTheContextsOrigin) {
    CDC source;
    CBitmap bitmap;
    Open(source, bitmap, 2, 1, red);
    source.SetPixel(1, 0, green);
    CBrush brush;
    ASSERT_TRUE(brush.CreatePatternBrush(bitmap));
    m_dc.FillRect({1, 0, 6, 1}, &brush);
    EXPECT_EQ(Picture().substr(0, 12), ".grgrg......");
}

TEST_F(Painting, RegionsAreFilledFramedAndCombined) {
    CRgn outer, hole, ring;
    outer.CreateRectRgn(1, 0, 9, 6);
    hole.CreateRectRgn(6, 2, 20, 4);
    // Takes columns 6 to 8 out of rows 2 and 3. The hole reaches past the outer rectangle, so the
    // region is open to the right.
    ring.CombineRgn(&outer, &hole, RGN_DIFF);
    CBrush fill(green), frame(red);
    m_dc.FillRgn(&ring, &fill);
    // The frame lies inside the region, 2 wide along upright edges and 1 high along level ones,
    // and it follows the hole as well: in row 2 columns 4 and 5 are red.
    m_dc.FrameRgn(&ring, &frame, 2, 1);
    EXPECT_FALSE(ring.PtInRegion(7, 3));
    EXPECT_EQ(Picture(),
              ".rrrrrrrr...\n"
              ".rrgggrrr...\n"
              ".rrgrr......\n"
              ".rrgrr......\n"
              ".rrgggrrr...\n"
              ".rrrrrrrr...\n");
}

TEST(Bitmap, ComesBackFromItsFiles) {
    CDC dc;
    dc.CreateCompatibleDC(nullptr);
    CBitmap bitmap;
    bitmap.CreateCompatibleBitmap(&dc, 5, 3);
    dc.SelectObject(&bitmap);
    dc.FillSolidRect({0, 0, 5, 3}, magenta);
    const TemporaryFolder folder;
    // Both formats keep colours exactly, so the pixel read back can be compared for equality. The
    // file name also has to survive characters outside ASCII.
    for (const char* ending : {"bmp", "png"}) {
        const CString path = CString(folder.Path("").c_str()) + "그림." + ending;
        ASSERT_TRUE(bitmap.SaveFile(path));
        CBitmap loaded;
        ASSERT_TRUE(loaded.LoadFile(path));
        CDC reader;
        reader.CreateCompatibleDC(nullptr);
        reader.SelectObject(&loaded);
        EXPECT_EQ(reader.GetPixel(4, 2), magenta);
        // The picture is 5 wide, so its last column is 4 and x = 5 lies outside.
        EXPECT_EQ(reader.GetPixel(5, 2), CLR_NONE);
    }
    EXPECT_FALSE(CBitmap().LoadFile("nowhere.bmp"));
}

TEST(Bitmap, ReadsWhatAPictureIsNotWhatItIsCalled) {
    CDC dc;
    CBitmap bitmap;
    dc.CreateCompatibleDC(nullptr);
    bitmap.CreateCompatibleBitmap(&dc, 40, 20);
    const TemporaryFolder folder;
    const CString photo = folder.Path("photo.jpg").c_str(), renamed = folder.Path("photo.png").c_str();
    ASSERT_TRUE(bitmap.SaveFile(photo));
    ASSERT_EQ(std::rename(photo, renamed), 0);
    // The content is still a JPEG, so the loader has to go by the bytes and not by the ending.
    // Fitting 40 by 20 into 100 by 100 keeps the proportions: the smaller factor, 2.5, gives 100
    // by 50.
    ASSERT_TRUE(bitmap.LoadFile(renamed, CSize(100, 100)));
    BITMAP size;
    bitmap.GetBitmap(&size);
    EXPECT_EQ(CSize(size.bmWidth, size.bmHeight), CSize(100, 50));
    // The sv suffix keeps the length, as the data holds zero bytes at which a plain C string would
    // end.
    EXPECT_TRUE(CBitmap().LoadMemory("GIF89a\1\0\1\0\x80\0\0\xff\0\0\0\0\0,\0\0\0\0\1\0\1\0\0\2\2D\1\0;"sv));
    EXPECT_FALSE(CBitmap().LoadMemory("no picture"));
}

// An opaque red pixel and a half transparent black one.
constexpr auto redAndShade =
    "\211\120\116\107\015\012\032\012\000\000\000\015\111\110\104\122\000\000\000\002\000\000\000\001\010\006\000\000\000\364"
    "\042\177\212\000\000\000\017\111\104\101\124\170\332\143\370\317\300\000\104\014\015\000\015\174\002\177\261\306\327\161"
    "\000\000\000\000\111\105\116\104\256\102\140\202"sv;

TEST_F(Painting, BlendsPicturesThatHaveAlpha) {
    CBitmap picture;
    ASSERT_TRUE(picture.LoadMemory(redAndShade));
    CDC source;
    source.CreateCompatibleDC(nullptr);
    source.SelectObject(&picture);
    m_dc.BitBlt(0, 0, 2, 1, &source, 0, 0);
    EXPECT_EQ(m_dc.GetPixel(0, 0), red);
    // Black with alpha 128 over white leaves 255 * (255 - 128) / 255 = 127 in each channel.
    EXPECT_EQ(m_dc.GetPixel(1, 0), RGB(127, 127, 127));
}

// Draws its picture whenever it is asked.
class Pane : public CWnd {
public:
    Pane() { m_picture.LoadMemory(redAndShade); }

protected:
    const MessageTable& Messages() const override {
        // Built at the first call and then shared by all windows of this class.
        static const MessageTable table = MessageTable().On(WM_ERASEBKGND, &Pane::OnEraseBkgnd).On(WM_PAINT, &Pane::OnPaint);
        return table;
    }

private:
    // Reports the background as done without painting any, so that only the picture adds to the
    // window's alpha.
    BOOL OnEraseBkgnd(CDC&) { return TRUE; }
    void OnPaint() {
        CPaintDC dc(this);
        CDC source;
        source.CreateCompatibleDC(&dc);
        source.SelectObject(&m_picture);
        dc.BitBlt(0, 0, 2, 1, &source, 0, 0);
    }
    CBitmap m_picture;
};

// A half transparent pixel painted over itself grows denser: 128 would become about 192 the second
// time. Alpha still at 128 after three rounds shows that each painting starts from a clear
// surface. The third pixel is never drawn and stays at 0.
TEST(TranslucentWindow, HasItsPicturesOwnAlphaHoweverOftenItPaints) {
    Pane pane;
    pane.CreateEx(WS_EX_LAYERED, "", "", WS_POPUP | WS_VISIBLE, CRect(0, 0, 3, 1), nullptr);
    for (int i = 0; i < 3; ++i) pane.RedrawWindow();
    const QImage& picture = *PlaceToDraw(pane.m_hWnd, WindowArea::Whole).picture;
    EXPECT_EQ(qAlpha(picture.pixel(0, 0)), 255);
    EXPECT_EQ(qAlpha(picture.pixel(1, 0)), 128);
    EXPECT_EQ(qAlpha(picture.pixel(2, 0)), 0);
}

TEST(Font, IsReadBackAsDescribed) {
    LOGFONT described;
    // A negative height asks for the height of the characters instead of the whole line, so the
    // sign has to come back too.
    described.lfHeight = -12;
    described.lfWeight = FW_BOLD;
    described.lfCharSet = DEFAULT_CHARSET;
    std::snprintf(described.lfFaceName, LF_FACESIZE, "%s", "맑은 고딕");
    CFont font;
    font.CreateFontIndirect(described);
    LOGFONT read;
    ASSERT_TRUE(font.GetLogFont(&read));
    EXPECT_EQ(std::string(read.lfFaceName), described.lfFaceName);
    EXPECT_EQ(read.lfHeight, -12);
    EXPECT_EQ(read.lfWeight, FW_BOLD);
}

// Where a drawn text left its ink.
class DrawnText : public testing::Test {
protected:
    static constexpr int width = 200, height = 100;
    DrawnText() {
        m_dc.CreateCompatibleDC(nullptr);
        m_bitmap.CreateCompatibleBitmap(&m_dc, width, height);
        m_dc.SelectObject(&m_bitmap);
        m_dc.SetBkMode(TRANSPARENT);
    }
    // Joins a one pixel rectangle for each pixel that is not white. Right and bottom therefore lie
    // one past the last ink, and a picture without ink gives an empty rectangle.
    CRect Ink() const {
        CRect ink;
        for (int y = 0; y < height; ++y)
            for (int x = 0; x < width; ++x)
                if (m_dc.GetPixel(x, y) != white) ink = ink | CRect(x, y, x + 1, y + 1);
        return ink;
    }
    // Wipes the last text first, so that only the new one is measured. The area is a copy, because
    // DrawText takes a pointer to it and may change it.
    CRect Draw(const char* text, CRect area, UINT format) {
        m_dc.FillSolidRect({0, 0, width, height}, white);
        m_dc.DrawText(text, &area, format);
        return Ink();
    }
    CDC m_dc;
    CBitmap m_bitmap;
};

TEST_F(DrawnText, StandsWhereItsFlagsSay) {
    const CRect area(20, 10, 180, 90);
    const int textWidth = m_dc.GetTextExtent("한글 Text").cx;
    for (const UINT across : {DT_LEFT, DT_CENTER, DT_RIGHT}) {
        for (const UINT down : {DT_TOP, DT_VCENTER, DT_BOTTOM}) {
            const CRect ink = Draw("한글 Text", area, DT_SINGLELINE | across | down);
            // The area is 160 wide, from 20 to 180. The tolerance of 3 below allows for glyphs
            // that do not fill the width they are measured with.
            const int left = across == DT_LEFT ? 20 : across == DT_CENTER ? 20 + (160 - textWidth) / 2 : 180 - textWidth;
            EXPECT_NEAR(ink.left, left, 3);
            EXPECT_NEAR(ink.right, left + textWidth, 3);
            const int middle = (ink.top + ink.bottom) / 2;
            // The area runs from 10 to 90 with its middle at 50. Comparing the two truths makes
            // centred text fail either way if it lies above 30 or below 70.
            EXPECT_EQ(middle < 30, down == DT_TOP);
            EXPECT_EQ(middle > 70, down == DT_BOTTOM);
        }
    }
}

TEST_F(DrawnText, IsClippedToItsRectangleUnlessToldOtherwise) {
    const CRect area(50, 10, 80, 20);
    const char* text = "가나다라마바사아자차카타파하";
    const CRect ink = Draw(text, area, DT_SINGLELINE);
    // Cutting the ink to the area changes nothing, so no ink lies outside it.
    EXPECT_EQ(ink & area, ink);
    EXPECT_GT(Draw(text, area, DT_SINGLELINE | DT_NOCLIP).right, 150);
}

TEST_F(DrawnText, BreaksAndMeasuresLines) {
    const int line = m_dc.GetTextMetrics().tmHeight;
    const int word = m_dc.GetTextExtent("단어").cx, blank = m_dc.GetTextExtent(" ").cx;
    // The measured width is that of the widest line. With room for two words and a blank, three
    // words take two lines; a run without blanks is broken inside; and a lone & takes no width
    // unless DT_NOPREFIX is given.
    const struct {
        const char* text;
        int width;
        UINT format;
        int lines, measured;
    } cases[] = {
        {"단어", 500, 0, 1, word},
        {"단어\r\n단어\n단어", 500, 0, 3, word},
        {"단어\n단어", 500, DT_SINGLELINE, 1, 2 * word},
        {"단어 단어 단어", 2 * word + blank, DT_WORDBREAK, 2, 2 * word + blank},
        {"단어단어단어", 2 * word, DT_WORDBREAK, 2, 2 * word},
        {"단어 단어", 1, 0, 1, 2 * word + blank},
        {"&단어", 500, 0, 1, word},
        {"&단어", 500, DT_NOPREFIX, 1, word + static_cast<int>(m_dc.GetTextExtent("&").cx)},
        {"", 500, 0, 0, 0},
    };
    for (const auto& test : cases) {
        // Starts one pixel high. DT_CALCRECT draws nothing but moves right and bottom to fit the
        // text, even past the width given when lines may not break.
        CRect area(10, 10, 10 + test.width, 11);
        EXPECT_EQ(m_dc.DrawText(test.text, &area, test.format | DT_CALCRECT), test.lines * line) << test.text;
        EXPECT_EQ(area, CRect(10, 10, 10 + test.measured, 10 + test.lines * line)) << test.text;
    }
}

TEST_F(DrawnText, EndsInDotsWhenTooLong) {
    const CRect area(0, 0, 70, 20);
    const CRect whole = Draw("가나다라마바사아자차", area, DT_SINGLELINE | DT_END_ELLIPSIS);
    EXPECT_LE(whole.right, 70);
    // A text that fits must look the same as without the flag.
    EXPECT_EQ(Draw("가나", area, DT_SINGLELINE | DT_END_ELLIPSIS), Draw("가나", area, DT_SINGLELINE));
}

}  // namespace
