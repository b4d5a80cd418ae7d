/*
 * Checks who is asked, and how often, when windows with unsaved input are closed while other
 * questions or message loops are running. Letter reports unsaved input at all times, so closing it
 * brings up a question. The fixture supplies a main frame, finds a question by the window that
 * owns it, and answers it by message. Timers run the steps, because the calls under test block in
 * loops of their own.
 */
#include "store/process.h"
#include "tests/support/BoxReader.h"
#include "uibase/messagebox/messages.h"

#include <gtest/gtest.h>

namespace {

const DialogForm form("", 200, 60, {});

// Something is typed in it.
class Letter : public CESBaseDlgEx {
public:
    explicit Letter(CWnd* owner = nullptr) : CESBaseDlgEx(form, owner) {}
    bool HasUnsaved() const override { return true; }
};

class Letters : public testing::Test {
protected:
    Letters() {
        main.CreateEx(0, "", "", WS_POPUP, CRect(), nullptr);
        SetMainFrame(&main);
    }
    ~Letters() override {
        // Dialogs have to go while the main frame is still set and its window exists, as the
        // member is destroyed after this body.
        CloseOpenDialogs();
        SetMainFrame(nullptr);
    }

    static CWnd* QuestionOver(HWND window) {
        for (const HWND box : GetOpenWindows())
            if (const CWnd* owner = CWnd::FromHandle(box)->GetWindow(GW_OWNER); owner && owner->m_hWnd == window)
                return CWnd::FromHandle(box);
        return nullptr;
    }
    // A question must stand over the window, since the result is used unchecked. SendMessage
    // returns after the click is handled, so callers can look at the outcome at once.
    static void Answer(HWND window, BoxReader::Button button) { QuestionOver(window)->SendMessage(WM_BUTTON_CLICK, button); }

    // While questions stand over both.
    static void AskBoth(CESBaseDlgEx& first, HWND second, const std::function<void()>& then) {
        // The handle is kept because the dialog may be destroyed while its question is being
        // answered, and the timer goes on looking.
        const HWND window = first.m_hWnd;
        // The flag is set before the callback runs, so a timer message dispatched from within it
        // cannot start it a second time.
        const TimerId timer = SetTimer(nullptr, 0, 1, [&, isOver = false](HWND, TimerId) mutable {
            if (!isOver && QuestionOver(window) && QuestionOver(second)) isOver = true, then();
        });
        // Posted first, so that the loop of the first dialog's question picks it up and the second
        // question opens inside the first. CloseDialog returns once its own question has ended.
        PostMessage(second, WM_CLOSE);
        first.CloseDialog();
        KillTimer(nullptr, timer);
    }

    CWnd main;
};

TEST_F(Letters, AreGoneOnYesThoughAnotherQuestionStandsOpen) {
    auto* letter = OpenDialog<Letter>();
    const HWND first = letter->m_hWnd, second = OpenDialog<Letter>()->m_hWnd;
    AskBoth(*letter, second, [&] {
        Answer(first, BoxReader::Yes);
        EXPECT_FALSE(IsWindow(first));
        Answer(second, BoxReader::No);
    });
    EXPECT_TRUE(IsWindow(second));
}

TEST_F(Letters, AreNotAskedOnceTheyHaveEnded) {
    Letter letter(&main);
    const HWND other = OpenDialog<CESMessageBox>(nullptr, "", "", MB_OK)->m_hWnd;
    const auto soon = [](const std::function<void()>& step) {
        // The step is copied, as the caller's function is gone when the timer fires. The timer is
        // killed first because a step may run a message loop in which it would fire again.
        SetTimer(nullptr, 0, 1, [step](HWND, TimerId timer) {
            KillTimer(nullptr, timer);
            step();
        });
    };
    soon([&] {
        // Runs inside the loop of ShowMessage below. EndDialog has then been called, but DoModal
        // cannot return until that inner box is closed. In this state the letter must not count as
        // a window that wants to stay.
        soon([&] {
            letter.EndDialog(IDOK);
            const BoxReader boxes(BoxReader::No);
            EXPECT_FALSE(FirstToStay());
            Answer(other, BoxReader::Ok);
        });
        ShowMessage(1, "", other, "", MB_OK);
    });
    EXPECT_EQ(letter.DoModal(), IDOK);
}

TEST_F(Letters, CloseWithWhatBelongsToThemAfterOneQuestion) {
    auto* owner = OpenDialog<CESMessageBox>(nullptr, "", "", MB_OK);
    const HWND window = owner->m_hWnd;
    OpenDialog<Letter>(owner);
    // No comes first, since after Yes the owner no longer exists. The unsaved letter belongs to
    // the box, so its answer decides over both.
    for (const auto answer : {BoxReader::No, BoxReader::Yes}) {
        const BoxReader boxes(answer);
        owner->CloseDialog();
        EXPECT_EQ(IsWindow(window), answer == BoxReader::No);
    }
}

}  // namespace
