/*
 * Sends characters, keys, compositions and clipboard text to a real CEdit and checks its text,
 * selection, caret and the notifications it gives its owner. The fixture creates a hidden owner
 * that records what it hears, and tests then make the edit with the style they need. Text is
 * CP949, so a Korean character takes two bytes, and positions, limits and lengths all count bytes.
 * The last test mixes these inputs at random and checks after every step that no character is
 * split and no text is lost between lines.
 */
#include "platform/controls/standard.h"
#include "platform/inside/window/composition.h"
#include "platform/paint/CDC.h"
#include "platform/system/clipboard.h"
#include "platform/text/codepage.h"

#include <gtest/gtest.h>

#include <cstring>
#include <random>

namespace {

// A window that writes down what its edit tells it.
class Owner : public CWnd {
public:
    std::vector<int> heard;
    CWnd* doomed = nullptr;  // destroyed at the first word

protected:
    BOOL OnCommand(WPARAM wParam, LPARAM) override {
        // The high word is the notification code; the control's id is not kept.
        heard.push_back(HIWORD(static_cast<LPARAM>(wParam)));
        // The pointer is cleared before the window is destroyed, so a notification sent during
        // destruction cannot destroy it twice.
        if (doomed) std::exchange(doomed, nullptr)->DestroyWindow();
        return TRUE;
    }
};

// Answers for its own changes.
class KeenEdit : public CEdit {
public:
    int changes = 0;

protected:
    const MessageTable& Messages() const override {
        // Handles the edit's own EN_CHANGE in the edit itself; the owner then no longer hears it.
        static const MessageTable table = MessageTable().OnReflected(EN_CHANGE, &KeenEdit::OnChange);
        return table;
    }

private:
    void OnChange() { ++changes; }
};

class EditFields : public testing::Test {
protected:
    void SetUp() override { owner.CreateEx(0, "", "", WS_POPUP, CRect(0, 0, 400, 300), nullptr); }

    // There is one edit for the fixture, so a test that calls this again must have destroyed the
    // previous window.
    CEdit& Make(DWORD style, CRect rect = {10, 10, 210, 30}) {
        edit.Create(WS_CHILD | WS_VISIBLE | style, rect, &owner, 1);
        return edit;
    }
    void Type(std::string_view text) {
        // Sends one message a byte, so a Korean character arrives as two. The cast to BYTE keeps
        // bytes from 0x80 up from turning negative and being widened to huge values.
        for (std::size_t at = 0; at < text.size(); ++at) edit.SendMessage(WM_CHAR, static_cast<BYTE>(text[at]));
    }
    void Compose(const char* text) {
        // The caret goes to the end of the composed text. The structure lives on the stack, which
        // is enough because SendMessage returns only after it was handled.
        const Composition composition{text, static_cast<int>(std::strlen(text))};
        edit.SendMessage(WM_COMPOSITION, 0, reinterpret_cast<LPARAM>(&composition));
    }
    CRect Caret() {
        CompositionPlace place;
        edit.SendMessage(WM_COMPOSITIONPLACE, 0, reinterpret_cast<LPARAM>(&place));
        return place.caret;
    }
    Owner owner;
    CEdit edit;
};

TEST_F(EditFields, TakesWhatItsStyleAllows) {
    // Case conversion must leave the bytes of Korean characters alone. Without ES_WANTRETURN even
    // a multi-line edit drops the return, and one backspace takes both bytes of a character.
    struct {
        DWORD style;
        const char* typed;
        const char* expected;
    } const cases[] = {
        {ES_AUTOHSCROLL, "홍길동 a1", "홍길동 a1"},
        {ES_AUTOHSCROLL | ES_UPPERCASE, "가abC", "가ABC"},
        {ES_AUTOHSCROLL | ES_LOWERCASE, "가abC", "가abc"},
        {ES_AUTOHSCROLL | ES_NUMBER, "1가a-2", "12"},
        {ES_AUTOHSCROLL | ES_READONLY, "a", ""},
        {ES_AUTOHSCROLL, "a\r\tb\x1B", "ab"},
        {ES_MULTILINE | ES_AUTOVSCROLL | ES_WANTRETURN, "가\r나", "가\r\n나"},
        {ES_MULTILINE | ES_AUTOHSCROLL, "가\r나", "가나"},
        {ES_AUTOHSCROLL, "가나\b다", "가다"},
    };
    for (const auto& row : cases) {
        Make(row.style);
        Type(row.typed);
        EXPECT_EQ(edit.GetWindowText(), row.expected) << row.typed;
        edit.DestroyWindow();
    }
}

TEST_F(EditFields, DropsTheHalfWhoseOtherHalfWasRefused) {
    Make(ES_AUTOHSCROLL);
    const std::string syllable = "똠";  // its second half is the letter c
    // The byte alone would be a good letter c; only the flag tells that it belongs to a character
    // whose first half never came.
    edit.SendMessage(WM_CHAR, static_cast<BYTE>(syllable[1]), SECOND_HALF);
    EXPECT_EQ(edit.GetWindowText(), "");
    edit.SendMessage(WM_CHAR, static_cast<BYTE>(syllable[0]), FIRST_HALF);
    // An ordinary character after a first half drops that half: "x" remains, without a stray byte
    // before it.
    edit.SendMessage(WM_CHAR, 'x');
    EXPECT_EQ(edit.GetWindowText(), "x");
    edit.SendMessage(WM_CHAR, static_cast<BYTE>(syllable[0]), FIRST_HALF);
    edit.SendMessage(WM_CHAR, static_cast<BYTE>(syllable[1]), SECOND_HALF);
    EXPECT_EQ(edit.GetWindowText(), "x똠");
}

TEST_F(EditFields, TellsItsOwnerOfChangesInOrder) {
    Make(ES_AUTOHSCROLL);
    // Three bytes hold one Korean character. A second would make four, so it is refused whole with
    // EN_MAXTEXT alone. SetWindowText is not bound by the limit and stores all nine bytes.
    edit.SetLimitText(3);
    Type("가");
    EXPECT_EQ(owner.heard, (std::vector{EN_UPDATE, EN_CHANGE}));
    owner.heard.clear();
    Type("나");
    EXPECT_EQ(owner.heard, std::vector{EN_MAXTEXT});
    owner.heard.clear();
    edit.SetWindowText("제한 없이");
    EXPECT_EQ(owner.heard, (std::vector{EN_UPDATE, EN_CHANGE}));
    EXPECT_EQ(edit.GetWindowText(), "제한 없이");
}

TEST_F(EditFields, MayBeDestroyedByWhomItTells) {
    // The second input is Ctrl+V, with five bytes to paste against a limit of two, so the edit is
    // destroyed on the typing path and on the pasting path. Either way it must not go on using its
    // window.
    for (const char* typed : {"a", "\x16"}) {
        Make(ES_AUTOHSCROLL);
        SetClipboardText("긴 글");
        edit.SetLimitText(2);
        owner.doomed = &edit;
        Type(typed);
        EXPECT_EQ(edit.m_hWnd, nullptr);
    }
}

TEST_F(EditFields, SaysNothingWhenAMultiLineTextIsSet) {
    Make(ES_MULTILINE);
    edit.SetWindowText("가");
    // Unlike a single-line edit, which reports EN_UPDATE and EN_CHANGE for the same call.
    EXPECT_TRUE(owner.heard.empty());
}

TEST_F(EditFields, AsksItsOwnObjectFirst) {
    KeenEdit keen;
    keen.Create(WS_CHILD | ES_AUTOHSCROLL, {0, 0, 100, 20}, &owner, 2);
    keen.SendMessage(WM_CHAR, 'a');
    EXPECT_EQ(keen.changes, 1);
    EXPECT_EQ(owner.heard, std::vector{EN_UPDATE});
}

TEST_F(EditFields, ReadsItsLinesWhileHidden) {
    Make(ES_MULTILINE | ES_AUTOVSCROLL, {0, 0, 120, 60});
    edit.ShowWindow(SW_HIDE);
    const CString text = "오늘 오후 세 시에 다시 전화해 달라고 하심\r\n담당: 홍길동";
    edit.SetWindowText(text);
    // The text has one line break, so more than two lines prove that it was also wrapped.
    ASSERT_GT(edit.GetLineCount(), 2);
    CString joined;
    for (int line = 0; line < edit.GetLineCount(); ++line) {
        // A wrapped line starts just where the one before ended. Where the start differs, a real
        // line break of two bytes lies between and has to be put back.
        if (edit.LineIndex(line) != joined.GetLength()) joined += "\r\n";
        EXPECT_EQ(edit.LineFromChar(joined.GetLength()), line);
        joined += edit.GetLine(line);
    }
    EXPECT_EQ(joined, text);
}

TEST_F(EditFields, CutsAndPastesWholeCharacters) {
    Make(ES_AUTOHSCROLL);
    edit.SetWindowText("가나다");
    edit.SetSel(2, 4);
    edit.Cut();
    EXPECT_EQ(edit.GetWindowText(), "가다");
    EXPECT_EQ(GetClipboardText(), "나");
    SetClipboardText("라마\n둘째 줄");
    // "가다" takes four of the seven bytes. The three left hold "라" but not "라마", and the odd byte
    // stays unused instead of taking half a character.
    edit.SetLimitText(7);
    edit.Paste();
    EXPECT_EQ(edit.GetWindowText(), "가라다");
    edit.Undo();
    EXPECT_EQ(edit.GetWindowText(), "가다");
}

TEST_F(EditFields, NeverCopiesAPassword) {
    Make(ES_AUTOHSCROLL | ES_PASSWORD);
    SetClipboardText("before");
    edit.SetWindowText("secret");
    edit.SetSel(0, -1);
    edit.Copy();
    // Cutting must do nothing at all here: had it removed the text without copying it, the text
    // would be lost.
    edit.Cut();
    EXPECT_EQ(GetClipboardText(), "before");
    EXPECT_EQ(edit.GetWindowText(), "secret");
}

TEST_F(EditFields, ComposesInPlace) {
    Make(ES_AUTOHSCROLL);
    edit.SetWindowText("가다");
    edit.SetSel(2, 2);
    const CRect before = Caret();
    Compose("나");
    EXPECT_GT(Caret().left, before.left);
    // While composing, only the caret moves; the text changes once the finished character arrives
    // through WM_CHAR.
    EXPECT_EQ(edit.GetWindowText(), "가다");
    EXPECT_EQ(edit.GetLine(0), "가다");
    Compose("");
    EXPECT_EQ(Caret(), before);
    Type("나");
    EXPECT_EQ(edit.GetWindowText(), "가나다");
}

TEST_F(EditFields, KeepsTheCaretInSight) {
    Make(ES_AUTOHSCROLL, {0, 0, 80, 20});
    Type("한 줄에 다 보이지 않는 긴 글");
    const auto isInside = [&] { return Caret().left >= 0 && Caret().right <= edit.GetClientRect().right; };
    EXPECT_TRUE(isInside());
    edit.SendMessage(WM_KEYDOWN, VK_HOME);
    EXPECT_EQ(Caret().left, 0);
    edit.SendMessage(WM_KEYDOWN, VK_END);
    EXPECT_TRUE(isInside());
}

TEST_F(EditFields, StaysSoundUnderRandomUse) {
    // The fixed seed makes a failing run repeat exactly.
    std::mt19937 random(7);
    const auto pick = [&](std::size_t count) { return static_cast<int>(random() % count); };
    // The control codes from \x16 to \x1A are what Ctrl+V, Ctrl+X, Ctrl+Z and Ctrl+Y type, so
    // pasting, cutting, undo and redo are mixed in.
    const char* const pieces[] = {"a", "가", "똠", "\r", "\b", " ", "1", "\x16", "\x18", "\x1A", "\x19", "\x7F"};
    const int keys[] = {VK_LEFT, VK_RIGHT, VK_UP, VK_DOWN, VK_HOME, VK_END, VK_DELETE, VK_NEXT, VK_PRIOR};
    const DWORD styles[] = {ES_AUTOHSCROLL,
                            0,
                            ES_MULTILINE | ES_AUTOVSCROLL | ES_WANTRETURN,
                            ES_MULTILINE | ES_AUTOHSCROLL | ES_WANTRETURN,
                            ES_AUTOHSCROLL | ES_RIGHT,
                            ES_MULTILINE | ES_WANTRETURN | ES_CENTER};
    for (const DWORD style : styles) {
        Make(style, {0, 0, 90, 50});
        edit.SetLimitText(60);
        for (int step = 0; step < 400; ++step) {
            switch (pick(7)) {
                case 0: edit.SendMessage(WM_KEYDOWN, static_cast<WPARAM>(keys[pick(std::size(keys))])); break;
                // Goes past the limit of 60 and also gives ends in reverse order or in the middle
                // of a character.
                case 1: edit.SetSel(pick(70), pick(70)); break;
                case 2: Compose(pick(2) ? "하" : ""); break;
                case 3: SetClipboardText(pick(2) ? "붙인 글\r\n둘" : "x"); break;
                // Runs from -10 to 109 across and -10 to 59 down, so some clicks fall outside the
                // edit of 90 by 50.
                case 4: edit.SendMessage(WM_LBUTTONDOWN, 0, MAKELPARAM(pick(120) - 10, pick(70) - 10)); break;
                // pick(7) gives 0 to 6, so 5 and 6 both end here and typing comes up twice as
                // often as any other action.
                default: Type(pieces[pick(std::size(pieces))]);
            }
            const CString text = edit.GetWindowText();
            int start = 0, end = 0;
            edit.GetSel(start, end);
            ASSERT_LE(text.GetLength(), 60);
            // Half a character would not survive the way to UTF-8 and back.
            ASSERT_EQ(Cp949FromUtf8(Utf8FromCp949(text.Text())), text.Text());
            ASSERT_TRUE(0 <= start && start <= end && end <= text.GetLength());
            ASSERT_FALSE(SplitsCharacter(text.Text(), static_cast<std::size_t>(start)));
            ASSERT_FALSE(SplitsCharacter(text.Text(), static_cast<std::size_t>(end)));
            int bytes = 0;
            // The lines together must hold every byte except the line ends, which shows that
            // wrapping neither drops nor repeats text.
            for (int line = 0; line < edit.GetLineCount(); ++line) bytes += edit.GetLine(line).GetLength();
            CString withoutEnds = text;
            withoutEnds.Remove('\r');
            withoutEnds.Remove('\n');
            ASSERT_EQ(bytes, withoutEnds.GetLength());
        }
        edit.DestroyWindow();
    }
}

}  // namespace
