/*
 * Checks the shared bitmaps, brushes, pens, fonts and colours of the drawing library, and the
 * thread that draws cells. The fixture points the installation path at a temporary folder, where
 * tests put their own images and colour table, and puts the path back afterwards. ColorInfo and
 * CellDrawThread run without the fixture; the contrast check there measures the installation's own
 * colours.
 */
#include "drawing/gdi/Paintkit.h"

#include "platform/paint/CDC.h"
#include "platform/window/CWinThread.h"
#include "platform/window/CWnd.h"
#include "store/Ledgerbase.h"
#include "tests/support/TemporaryFolder.h"

#include <gtest/gtest.h>

#include <cmath>

namespace {

// An installation of the test's own.
class Paintkit : public testing::Test {
protected:
    Paintkit() {
        ESPATHGetExecPath(installation);
        ESPATHSetExecPath(folder.Path("").c_str());
    }
    // The colours are read again once the path is back, as ColorInfo could otherwise measure those
    // of a test's file.
    ~Paintkit() override {
        ESPATHSetExecPath(installation);
        ESGDIReadColorInfo();
    }

    void MakeImage(const char* name) {
        folder.Write(std::string("Image/") + name, "");
        CClientDC screen(nullptr);
        CBitmap bitmap;
        bitmap.CreateCompatibleBitmap(&screen, 3, 2);
        ASSERT_TRUE(bitmap.SaveFile(folder.Path(std::string("Image/") + name).c_str()));
    }

    TemporaryFolder folder;
    CString installation;
};

TEST_F(Paintkit, BitmapsAreSharedByNameUntilAllAreGivenBack) {
    MakeImage("close.bmp");
    CBitmap* bitmap = ESGDIGetBitmap("close.bmp");
    ASSERT_TRUE(bitmap);
    EXPECT_EQ(ESGDIGetBitmap("CLOSE.bmp"), bitmap);
    EXPECT_EQ(ESGDIDeleteBitmap(bitmap), 1);
    BITMAP size;
    EXPECT_TRUE(bitmap->GetBitmap(&size));
    EXPECT_EQ(size.bmWidth, 3);
    EXPECT_EQ(ESGDIDeleteBitmap(bitmap), 1);
    // Two were handed out and two given back, so the pointer is no longer known.
    EXPECT_EQ(ESGDIDeleteBitmap(bitmap), 0);
    EXPECT_EQ(ESGDIDeleteBitmap(nullptr), 0);
    EXPECT_EQ(ESGDIGetBitmap("missing.bmp"), nullptr);
}

TEST_F(Paintkit, ABitmapThatWasMissingIsFoundOnceItIsThere) {
    // The first miss must not be remembered. Img125/late.bmp has to be missing although late.bmp
    // is there by then, so the folder counts as part of the name.
    for (const char* name : {"early.bmp", "late.bmp", "Img125/late.bmp"}) {
        EXPECT_EQ(ESGDIGetBitmap(name), nullptr);
        MakeImage(name);
        CBitmap* bitmap = ESGDIGetBitmap(CString(name).MakeUpper());
        EXPECT_EQ(ESGDIDeleteBitmap(bitmap), 1) << name;
    }
}

TEST_F(Paintkit, BrushesAndPensAreSharedByTheirLook) {
    CBrush* blue = ESGDIGetBrush(0xFF0000);
    CBrush* pattern = ESGDIGetPtnBrush("missing.bmp");
    EXPECT_EQ(ESGDIGetBrush(0xFF0000), blue);
    EXPECT_NE(pattern, nullptr);
    EXPECT_NE(ESGDIGetBrush(0), pattern);
    CPen* pen = ESGDIGetPen(PS_SOLID, 1, 0);
    EXPECT_NE(ESGDIGetPen(PS_SOLID, 2, 0), pen);
    EXPECT_EQ(ESGDIGetPen(PS_SOLID, 1, 0), pen);
}

LOGFONT About(CFont* font) {
    LOGFONT about;
    font->GetLogFont(&about);
    return about;
}

TEST_F(Paintkit, FontsTakeTheDefaultFaceAndGrowBolder) {
    EXPECT_STREQ(About(ESGDIGetNameFont(nullptr, "맑은 고딕 Semilight", 9, 400)).lfFaceName, GetDefaultFontName());
    // lfFaceName has room for 31 characters and the ending zero; a name of 32 leaves it empty.
    EXPECT_STREQ(About(ESGDIGetNameFont(nullptr, std::string(32, 'x').c_str(), 9, 400)).lfFaceName, "");

    CFont* normal = ESGDIGetDefaultFont(nullptr);
    EXPECT_EQ(ESGDIGetDefaultFontSize(nullptr, nullptr, 9), normal);
    // Text grows bolder by 50 for each pixel beyond the usual 12: 12 points are 16 pixels at 96
    // dpi, so 400 + 4 * 50 = 600.
    EXPECT_EQ(About(ESGDIGetDefaultFontSize(nullptr, nullptr, 12)).lfWeight, 600);
    EXPECT_EQ(ESGDIFontHeightPixel2Dev(nullptr, 9), -12);
    EXPECT_EQ(About(ESGDIGetPointFont("", 90, 400, nullptr)).lfHeight, -12);
}

TEST_F(Paintkit, FontsCountTheirHolders) {
    CFont* font = ESGDIGetNameFont(nullptr, "Counted", 9, 400);
    const LOGFONT about = About(font);
    EXPECT_TRUE(ESGDIAddFontRefCnt(font, 2));
    CFont* larger = ESGDIGetLogFontSize(about, -20, TRUE, TRUE);
    EXPECT_EQ(About(larger).lfWeight, 400 + 8 * 50);
    EXPECT_EQ(ESGDIDeleteFont(font), 1);
    EXPECT_EQ(ESGDIDeleteFont(font), 1);
    EXPECT_EQ(ESGDIDeleteFont(font), 0);
}

// As Qt does when the screen is lost.
TEST_F(Paintkit, EndsWithAProgramThatExitsInTheMidstOfIt) {
    // The child starts the program anew for this test, so ASAN_OPTIONS must be set before
    // EXPECT_EXIT. Code 3 shows that the cleanup at exit got through with the font still held.
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    setenv("ASAN_OPTIONS", "detect_leaks=0", 1);  // Qt isn't taken down then
    const auto exitWithAFont = [] {
        ESGDIGetNameFont(nullptr, "", 9, FW_NORMAL);
        std::exit(3);
    };
    EXPECT_EXIT(exitWithAFont(), testing::ExitedWithCode(3), "");
}

TEST_F(Paintkit, ColoursAreReadByRowAndTheme) {
    folder.Write("System/ColorInfo.txt", "# comment (1,2,3)\r\n(255,0,0) red ( 0 , 256 , 7 )\r\nx\r\nno colour\r\n(broken\r\n");
    ESGDIReadColorInfo();
    EXPECT_EQ(ESGDIGetColorCount(), 3);
    EXPECT_EQ(ESGDIGetColor(0), RGB(255, 0, 0));
    // Theme 1 is the second bracket of row 0: spaces are skipped, and of 256 the low byte, 0,
    // remains. Theme 2 has no bracket there and gives black.
    EXPECT_EQ(ESGDIGetThemeColor(1, 0), RGB(0, 0, 7));
    EXPECT_EQ(ESGDIGetThemeColor(2, 0), RGB(0, 0, 0));
    EXPECT_EQ(ESGDIGetColor(15), RGB(255, 255, 255)) << "the file lacks it";
    EXPECT_EQ(ESGDIGetColor(999), 0U);

    // Colours can be set under theme 6 but not before it is chosen, so these steps depend on their
    // order.
    EXPECT_EQ(ESGDISetColor(0, 5), 0);
    EXPECT_EQ(ESGDISetColorTheme(6), 6);
    EXPECT_EQ(ESGDISetColor(0, 5), 1);
    EXPECT_EQ(ESGDIGetColor(0), 5U);
    EXPECT_EQ(ESGDISetColorTheme(7), 0);
}

// Relative luminance as WCAG defines it: 0 for black, 1 for white.
double Luminance(COLORREF colour) {
    const auto part = [](int value) {
        return value <= 10 ? value / 255.0 / 12.92 : std::pow((value / 255.0 + 0.055) / 1.055, 2.4);
    };
    return 0.2126 * part(GetRValue(colour)) + 0.7152 * part(GetGValue(colour)) + 0.0722 * part(GetBValue(colour));
}

// The lighter one goes on top, so the order of the two doesn't matter; black on white gives 1.05 /
// 0.05 = 21.
double Contrast(short first, short second) {
    const double a = Luminance(ESGDIGetColor(first)), b = Luminance(ESGDIGetColor(second));
    return (std::max(a, b) + 0.05) / (std::min(a, b) + 0.05);
}

TEST(ColorInfo, TextCanBeReadOnWhatItStandsOn) {
    ASSERT_GE(ESGDIGetColorCount(), 197);
    const std::pair<short, std::vector<short>> texts[] = {
        {18, {17}}, {24, {23, 15}}, {30, {29, 15, 16}}, {64, {63, 65, 67, 69, 78, 79, 16}}, {195, {194}},
    };
    for (const auto& [text, grounds] : texts)
        for (const short ground : grounds) EXPECT_GE(Contrast(text, ground), 4.5) << text << " on " << ground;
}

TEST(CellDrawThread, DrawsCellsIntoABitmap) {
    class Receiver : public CWnd {
    public:
        std::unique_ptr<CBitmap> bitmap;
        RECT place;

    protected:
        const MessageTable& Messages() const override {
            static const MessageTable table = MessageTable().On(WM_CELLDRAW_DONE, &Receiver::OnDone);
            return table;
        }
        // Both parameters are pointers that the receiver owns: the rectangle is copied and freed
        // at once, the bitmap is kept.
        void OnDone(WPARAM rect, LPARAM picture) {
            place = *std::unique_ptr<RECT>(reinterpret_cast<RECT*>(rect));
            bitmap.reset(reinterpret_cast<CBitmap*>(picture));
        }
    } window;
    EXPECT_EQ(ESLockDrawThread(), 0);
    window.CreateEx(0, "", "", 0, CRect(0, 0, 10, 10), nullptr);
    CWinThread* thread = ESThreadDrawStart(&window);
    // The request isn't touched or freed here once it is posted. Its source is 40 by 20, so (39,
    // 19) is the last pixel, and the border at y = 10 ends up at y = 0.
    auto* request = new CellDrawRequest{.window = window.m_hWnd, .source = {10, 10, 50, 30}, .result = {1, 2, 3, 4}, .cells = {}};
    request->cells.push_back(
        {.background = RGB(1, 2, 3), .text = "셀", .borders = {{.rect = {10, 10, 49, 29}, .top = RGB(9, 9, 9)}}});
    thread->PostThreadMessage(WM_CELLDRAW_REQUEST, 0, reinterpret_cast<LPARAM>(request));

    // The reply arrives as a message, so the test has to run the loop itself; without a reply it
    // would wait on.
    MSG message;
    while (!window.bitmap && GetMessage(&message)) DispatchMessage(&message);
    EXPECT_EQ(window.place, (RECT{1, 2, 3, 4}));
    CDC picture;
    picture.CreateCompatibleDC(nullptr);
    picture.SelectObject(window.bitmap.get());
    EXPECT_EQ(picture.GetPixel(39, 19), RGB(1, 2, 3));
    EXPECT_EQ(picture.GetPixel(5, 0), RGB(9, 9, 9));
    EXPECT_EQ(ESLockDrawThread(), 1);
    EXPECT_EQ(ESUnlockDrawThread(), 1);
}

}  // namespace
