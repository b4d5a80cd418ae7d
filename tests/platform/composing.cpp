/*
 * Feeds input method events to an edit, as typing Korean does, and checks the text that results.
 * An event carries the syllable still being composed and the one just finished; only the latter
 * may enter the text. The edit stores CP949, where a Korean syllable takes two bytes, so caret,
 * limit and refused characters are tested for never splitting one.
 */
#include "platform/controls/standard.h"
#include "platform/text/codepage.h"
#include "platform/window/seam.h"
#include "platform/window/Surface.h"

#include <gtest/gtest.h>

#include <QApplication>
#include <QInputMethodEvent>
#include <QWidget>

namespace {

// What an input method sends, into an edit of a window on the screen.
class ComposingTest : public testing::Test {
protected:
    void SetUp() override {
        owner.CreateEx(0, "", "", WS_POPUP | WS_VISIBLE, CRect(0, 0, 300, 100), nullptr);
        edit.Create(WS_CHILD | WS_VISIBLE | ES_AUTOHSCROLL, {0, 0, 200, 20}, &owner, 1);
        edit.SetFocus();
    }

    // The event goes to the Qt widget behind the owner window, which passes it to the focused
    // edit. The queue is emptied afterwards, so the text can be read at once.
    void Send(const char* composed, const char* finished) {
        QInputMethodEvent event(QString::fromUtf8(composed), {});
        event.setCommitString(QString::fromUtf8(finished));
        QApplication::sendEvent(WidgetUnder(owner.m_hWnd), &event);
        Deliver();
    }
    static void Deliver() {
        MSG message;
        while (PeekMessage(&message, nullptr, 0, 0, PM_REMOVE)) RouteMessage(message);
    }
    std::string Text() { return Utf8FromCp949(edit.GetWindowText().Text()); }

    CWnd owner;
    CEdit edit;
};

TEST_F(ComposingTest, PutsFinishedSyllablesWhereTheCaretStands) {
    edit.SetWindowText(Cp949FromUtf8("가라").c_str());
    // Positions count bytes: 2 is behind the first syllable, not behind both.
    edit.SetSel(2, 2);
    Send("ㄴ", "");
    Send("나", "");
    EXPECT_EQ(Text(), "가라");
    // One event finishes 나 and starts 다. The caret moves behind 나, so 다 later lands before 라.
    Send("다", "나");
    EXPECT_EQ(Text(), "가나라");
    Send("", "다");
    EXPECT_EQ(Text(), "가나다라");
}

TEST_F(ComposingTest, LeavesOutTheSyllableThatPassesTheLimit) {
    // Two syllables fill four of the five bytes. The third would need six and is left out whole,
    // while the single-byte a still fits.
    edit.SetLimitText(5);
    for (const char* syllable : {"가", "나", "다"}) Send("", syllable);
    EXPECT_EQ(Text(), "가나");
    Send("", "a");
    EXPECT_EQ(Text(), "가나a");
}

// Refuses what isn't a letter of its own, a byte at a time.
class PickyEdit : public CEdit {
protected:
    const MessageTable& Messages() const override {
        static const MessageTable table = MessageTable().On(WM_CHAR, &PickyEdit::OnChar);
        return table;
    }

private:
    void OnChar(UINT byte) {
        if (byte < 0x80) Default();
    }
};

TEST_F(ComposingTest, DropsASyllableWhoseFirstHalfIsRefused) {
    // The control stays and only its object changes, so picky takes over the same edit under
    // number 1.
    edit.UnsubclassWindow();
    PickyEdit picky;
    picky.SubclassDlgItem(1, &owner);
    picky.SetFocus();
    // The first byte is above 0x7F and refused by OnChar. If the second were still delivered, it
    // would pass as a letter and the text would read cb.
    Send("", "똠");  // its second half is the letter c
    Send("", "b");
    EXPECT_EQ(picky.GetWindowText(), "b");
}

}  // namespace
