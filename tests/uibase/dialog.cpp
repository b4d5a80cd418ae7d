/*
 * Drives the base dialog with real pointer and keyboard input and checks its frame, caption, close
 * button and controls. SampleDialog counts closings and destructions in static members, which can
 * still be read after a dialog has deleted itself. The fixture creates a modeless dialog on the
 * heap and waits until the pointer reaches it before a test begins. Input arrives with delay, so
 * the tests wait with Until for an effect before they check it.
 */
#include "platform/window/application.h"
#include "tests/support/RealInput.h"
#include "uibase/dialog/CDropselMng.h"
#include "uibase/dialog/CESBaseDlgEx.h"
#include "uibase/dialog/CTypefieldMng.h"

#include <gtest/gtest.h>

namespace {

// Positions are in dialog units, not pixels. With passes further setup to the finished control: a
// limit of three characters for the field and one entry for the combo.
const DialogForm form("Dialog", 150, 100,
                      {
                          {IDC_STATIC, 10, 12, 30, 12, "이름"},
                          {1001, 42, 10, 60, 14, Becomes<CTypefieldMng>().With(EditSetLimitText, 3)},
                          {1002, 42, 30, 60, 14, Becomes<CDropselMng>().With(ComboAddString, "서울", "02", "")},
                      });

class SampleDialog : public CESBaseDlgEx {
public:
    explicit SampleDialog(bool withMinimize = false) : CESBaseDlgEx(form, nullptr, withMinimize) { m_title = "대화상자"; }
    ~SampleDialog() override { ++destroyed; }

    LRESULT WindowProc(UINT message, WPARAM wParam, LPARAM lParam) override {
        // The caption lies outside the client area, so this message shows that the pointer has
        // really arrived over the dialog.
        seesPointer |= message == WM_NCMOUSEMOVE;
        return CESBaseDlgEx::WindowProc(message, wParam, lParam);
    }
    using CESBaseDlgEx::Control;

    void CloseDialog() override {
        ++closed;
        CESBaseDlgEx::CloseDialog();
    }
    // Both points are computed from the current window place, so they stay right after the dialog
    // has moved. They share the height of 18 pixels below the top, inside the caption.
    CPoint CloseButton() const { return CPoint(GetWindowRect().right - 20, GetWindowRect().top + 18); }
    CPoint Caption() const { return CPoint(GetWindowRect().left + 20, GetWindowRect().top + 18); }

    bool seesPointer = false;
    static inline int closed = 0, destroyed = 0;
};

class BaseDialog : public testing::Test {
protected:
    BaseDialog() {
        // The counters are shared by all tests of the process and would otherwise still hold the
        // figures of the previous one.
        SampleDialog::closed = SampleDialog::destroyed = 0;
        dialog->Create();
        dialog->MoveWindow(200, 200, dialog->GetWindowRect().right - dialog->GetWindowRect().left,
                           dialog->GetWindowRect().bottom - dialog->GetWindowRect().top);
        dialog->ShowWindow(SW_SHOW);
        // Until the screen shows it, the pointer meets what was there before.
        Until([&, step = 0]() mutable {
            // The target switches between two neighbouring pixels, since a pointer that is already
            // in place would cause no new move message.
            input.MoveTo(dialog->Caption() + CPoint(++step % 2, 0));
            return dialog->seesPointer;
        });
    }
    ~BaseDialog() override {
        // A modeless dialog deletes itself with its window. The pointer may therefore be used only
        // while the counter is 0, and there is no delete here.
        if (!SampleDialog::destroyed) dialog->DestroyWindow();
    }

    RealInput input;
    SampleDialog* dialog = new SampleDialog;
};

TEST_F(BaseDialog, AddsItsFrameToTheTemplate) {
    const CRect window = dialog->GetWindowRect(), client = dialog->MapDialogRect(CRect(0, 0, form.cx, form.cy));
    // The template gives the size of the content alone. The frame adds 2 pixels to the width and
    // 40 to the height, caption included.
    EXPECT_EQ(window.Size(), CSize(client.Width() + 2, client.Height() + 40));
    // Paints at once, so that the pixels read next are those of the dialog. Points in the border
    // and the caption show the frame colour, and x = 3 is already content.
    dialog->RedrawWindow();
    EXPECT_EQ(CWindowDC(dialog).GetPixel(0, 100), RGB(83, 174, 197));
    EXPECT_EQ(CWindowDC(dialog).GetPixel(5, 5), RGB(83, 174, 197));
    EXPECT_EQ(CWindowDC(dialog).GetPixel(3, 100), RGB(255, 255, 255));
}

TEST_F(BaseDialog, HoldsPagesAsLargeAsTheirTemplate) {
    // Static, because the page is destroyed with its parent in the fixture's destructor, after the
    // locals of this test are gone.
    static const DialogForm page("", 60, 30, {}, PageStyle);
    auto* child = new CESBaseDlgEx(page);
    ASSERT_TRUE(child->Create(dialog));
    const CSize size = child->MapDialogRect(CRect(0, 0, page.cx, page.cy)).Size();
    EXPECT_EQ(child->GetWindowRect().Size(), size);
    EXPECT_EQ(child->GetClientRect().Size(), size);
    EXPECT_EQ(child->GetParent(), dialog);
}

TEST_F(BaseDialog, ClosesOnlyWhenTheButtonIsReleasedOverItself) {
    input.MoveTo(dialog->CloseButton());
    input.Press();
    input.MoveTo(dialog->CloseButton() + CPoint(-100, 100));
    input.Release();
    // One more move after the release serves as a marker. Once the pointer is seen there, the
    // release has gone out before it, and a count of 0 means more than that nothing has arrived
    // yet.
    input.MoveTo(dialog->CloseButton() + CPoint(-101, 100));
    Until([&] { return GetCursorPos() == dialog->CloseButton() + CPoint(-101, 100); });
    EXPECT_EQ(SampleDialog::closed, 0);

    input.Click(dialog->CloseButton());
    EXPECT_TRUE(Until([] { return SampleDialog::destroyed == 1; }));
    EXPECT_EQ(SampleDialog::closed, 1);
}

TEST_F(BaseDialog, MovesByItsCaption) {
    const CPoint grip = dialog->Caption();
    input.MoveTo(grip);
    input.Press();
    ASSERT_TRUE(Until([] { return !CWnd::GetForegroundWindow(); }));  // the window manager has taken over
    // Moves in five steps of (10, 5), as a hand would, which adds up to the (50, 25) expected
    // below.
    for (int step = 1; step <= 5; ++step) input.MoveTo(grip + CPoint(10 * step, 5 * step));
    input.Release();
    EXPECT_TRUE(Until([&] { return dialog->Caption() == grip + CPoint(50, 25); }));
}

TEST_F(BaseDialog, EnterAndEscapeDoNotCloseIt) {
    // Return and Escape are typed before the letters. When "abc" has arrived, both keys have been
    // handled and the counters can be checked. The "d" is refused by the limit of three.
    for (const char* key : {"Return", "Escape", "a", "b", "c", "d"}) input.Type(key);
    EXPECT_TRUE(Until([&] { return dialog->Control<CTypefieldMng>(1001).GetEditText() == "abc"; })) << "its form allows three";
    EXPECT_EQ(SampleDialog::closed + SampleDialog::destroyed, 0);
}

TEST_F(BaseDialog, FinishesTheControlsOfItsForm) {
    CWnd* combo = dialog->Control<CDropselMng>(1002);
    EXPECT_EQ(ComboGetCount(combo), 1);
    EXPECT_EQ(combo, dialog->GetDlgItem(1002));
    // Control checks the real type of the control, so a wrong type is reported by an exception
    // instead of giving a bad reference.
    EXPECT_THROW(dialog->Control<CTypefieldMng>(1002), std::bad_cast);
}

TEST(ModalBaseDialog, AnswersCancelAndSurvives) {
    SampleDialog::closed = SampleDialog::destroyed = 0;
    RealInput input;
    SampleDialog dialog(true);
    // DoModal blocks, so the click has to come from a timer in its loop. It tries again every 100
    // ms until the dialog is visible and closes.
    SetTimer(nullptr, 0, 100, [&](HWND, TimerId) {
        if (dialog.IsWindowVisible()) input.Click(dialog.CloseButton());
    });
    EXPECT_EQ(dialog.DoModal(), IDCANCEL);
    // Unlike the modeless dialogs above, a modal one belongs to its caller, here the stack, and
    // must not delete itself.
    EXPECT_EQ(SampleDialog::destroyed, 0);
}

}  // namespace
