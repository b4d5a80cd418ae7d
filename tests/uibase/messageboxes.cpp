/*
 * Checks which button of a message box answers to the keyboard and how texts are laid out.
 * ShowMessage blocks until it is answered, so AnswerWith types from a timer that runs in the box's
 * own loop. ShowMessageFreeBox returns while its box stands open, and the tests then find it with
 * FirstOpen and close it themselves.
 */
#include "tests/support/RealInput.h"
#include "uibase/dialog/CClickpadMng.h"
#include "uibase/dialog/opendialogs.h"
#include "uibase/messagebox/CESMessageBox.h"
#include "uibase/messagebox/messages.h"

#include <gtest/gtest.h>

namespace {

// Types a key once the box stands open and has the keyboard.
int AnswerWith(const char* key, UINT type, int tabs = 0) {
    RealInput input;
    // Remembers the window that was active beforehand, so that the keys are not typed into it
    // while the box is still opening.
    const HWND before = CWnd::GetActiveWindow() ? CWnd::GetActiveWindow()->m_hWnd : nullptr;
    const TimerId timer = SetTimer(nullptr, 0, 50, [&, typed = false](HWND, TimerId) mutable {
        const CWnd* active = CWnd::GetActiveWindow();
        if (typed || !active || active->m_hWnd == before || !input.WindowWithKeyboard()) return;
        // Set before typing, so later ticks of the timer send nothing more.
        typed = true;
        for (int i = 0; i < tabs; ++i) input.Type("Tab");
        input.Type(key);
    });
    const int answer = ShowMessage(1, "저장하시겠습니까?", nullptr, "", type);
    KillTimer(nullptr, timer);
    return answer;
}

TEST(MessageBoxes, AnswerWithTheirFocusedButton) {
    EXPECT_EQ(AnswerWith("Return", MB_OK), IDOK);
    EXPECT_EQ(AnswerWith("Return", MB_YESNO | MB_ICONQUESTION), IDYES);
    // One Tab leads from Yes to No. MB_DEFBUTTON2 in the next line gets there without a Tab.
    EXPECT_EQ(AnswerWith("space", MB_YESNO, 1), IDNO);
    EXPECT_EQ(AnswerWith("Return", MB_YESNO | MB_DEFBUTTON2), IDNO);
    EXPECT_EQ(AnswerWith("Return", MB_YESNOCANCEL, 2), IDCANCEL);
    EXPECT_EQ(AnswerWith("Return", MB_RETRYCANCEL), IDRETRY);
}

TEST(MessageBoxes, ShowTextsOfTheServerAsTheyAre) {
    // The ampersand must not turn into an underlined shortcut, nor <b> into bold type, and the
    // line break has to stay.
    ShowMessageFreeBox("A&B <b>\r\n둘째 줄", MB_OK);
    CWnd* box = FirstOpen<CESMessageBox>();
    ASSERT_TRUE(box);
    CWnd* text = box->GetDlgItem(1120);
    EXPECT_EQ(text->GetWindowText(), "A&B <b>\r\n둘째 줄");
    EXPECT_LE(text->GetWindowRect().bottom, box->GetDlgItem(1022)->GetWindowRect().top);
    box->SendMessage(WM_BUTTON_CLICK, 1022);
    EXPECT_FALSE(FirstOpen<CESMessageBox>());
}

TEST(MessageBoxes, StayOnTheScreenWithALongText) {
    // Two words of 300 letters offer a single place to break the line, so a box that grew with its
    // longest word could become wider than the screen.
    ShowMessageFreeBox(CString('a', 300) + " " + CString('b', 300), MB_OK);
    CWnd* box = FirstOpen<CESMessageBox>();
    ASSERT_TRUE(box);
    const CRect place = box->GetWindowRect(), screen = GetWorkArea(place.TopLeft());
    EXPECT_TRUE(place.left >= screen.left && place.right <= screen.right);
    CloseOpenDialogs();
}

}  // namespace
