/*
 * Checks the text and the line layout behind an edit without opening a window. EditText is tried
 * for selection, limits, words and undo; EditLayout for wrapping and for turning pixels into
 * positions. Positions are byte offsets into CP949 text: a Korean character takes two, and \r\n is
 * stepped over as one. The layout tests measure every byte as ten pixels, so the expected numbers
 * can be worked out by hand.
 */
#include "platform/inside/controls/edit/EditText.h"
#include "platform/inside/controls/edit/EditLayout.h"
#include "platform/text/codepage.h"

#include <gtest/gtest.h>

#include <random>

namespace {

EditText Field(const char* text, int anchor = 0, int caret = 0) {
    EditText field;
    // The text has to be set first, because Select brings positions into the range of the text
    // present.
    field.SetText(text);
    field.Select(anchor, caret);
    return field;
}

TEST(EditText, KeepsPositionsOffTheMiddleOfCharactersAndLineEnds) {
    // The characters start at 0, 2, 3 and 5, and the text ends at 7. Position 1 lies inside "가"
    // and moves back to 0; position 4 lies between \r and \n and moves back to 3.
    EditText field = Field("가a\r\n나", 1, 4);
    EXPECT_EQ(field.Selection(), (TextRange{0, 3}));
    field.Select(-5, 99);
    EXPECT_EQ(field.Selection(), (TextRange{0, 7}));
    EXPECT_EQ(field.After(3), 5);
    EXPECT_EQ(field.Before(5), 3);
    EXPECT_EQ(field.Before(7), 5);
}

TEST(EditText, NeverHoldsHalfACharacter) {
    EXPECT_EQ(Field("가\xB0").Text(), "가");
    EditText field = Field("가나", 2, 2);
    // A lone first byte must neither be stored nor join the letter put in next.
    field.Replace("\xB0");
    field.Replace("A");
    EXPECT_EQ(field.Text(), "가A나");
}

TEST(EditText, TakesWhatTheLimitLeavesRoomFor) {
    // Selected bytes count as room. With all six bytes of "가나다" selected and a limit of 4, "라마"
    // goes in and "바" does not. If not even the first character fits, the selection stays as it
    // was: replacing "가" in "가나" under a limit of 3 leaves one byte, too few for "다". A limit of 0
    // means none, and text already too long is not cut.
    struct {
        const char* text;
        TextRange selection;
        int limit;
        const char* put;
        const char* expected;
        bool isAll;
    } const cases[] = {
        {"가나", {4, 4}, 5, "다", "가나", false},       {"가나", {4, 4}, 5, "a", "가나a", true},
        {"가나", {2, 4}, 5, "다라", "가다", false},     {"가나다", {0, 0}, 4, "a", "가나다", false},
        {"가나다", {0, 6}, 4, "라마바", "라마", false}, {"", {0, 0}, 0, "라마바", "라마바", true},
        {"가나", {0, 2}, 3, "다", "가나", false},       {"가나", {0, 2}, 3, "", "나", true},
    };
    for (const auto& row : cases) {
        EditText field = Field(row.text, row.selection.start, row.selection.end);
        field.SetLimit(row.limit);
        EXPECT_EQ(field.Replace(row.put), row.isAll) << row.put << " into " << row.text;
        EXPECT_EQ(field.Text(), row.expected);
    }
}

TEST(EditText, FindsWords) {
    const EditText field = Field("홍길동 (010) 12\r\n끝");
    // The name covers 0 to 6, the bracket is at 7, "010" covers 8 to 11, "12" covers 13 to 15, and
    // the line break 15 to 17. Going forward skips the blanks after a word, so 0 leads to 7, while
    // the line break is a stop of its own.
    EXPECT_EQ(field.WordAt(2), (TextRange{0, 6}));
    EXPECT_EQ(field.WordAt(9), (TextRange{8, 11}));
    EXPECT_EQ(field.WordAt(15), (TextRange{13, 15}));  // at a line's end: the word before
    EXPECT_EQ(field.WordAfter(0), 7);
    EXPECT_EQ(field.WordAfter(13), 15);
    EXPECT_EQ(field.WordAfter(15), 17);
    EXPECT_EQ(field.WordBefore(13), 11);
    EXPECT_EQ(field.WordBefore(17), 15);
}

TEST(EditText, UndoesAWordAtATime) {
    EditText field = Field("");
    for (const char* typed : {"첫", "째", " ", "둘", "째"}) field.Replace(typed);
    // Takes the last "째" off the nine bytes typed. Undo then returns it, removes "둘째" and removes
    // "첫째" together with its blank: three steps for six edits.
    field.Erase({7, 9});
    field.Undo();
    EXPECT_EQ(field.Text(), "첫째 둘째");
    field.Undo();
    EXPECT_EQ(field.Text(), "첫째 ");
    field.Undo();
    EXPECT_EQ(field.Text(), "");
    EXPECT_FALSE(field.CanUndo());
    field.Redo();
    field.Redo();
    EXPECT_EQ(field.Text(), "첫째 둘째");
    // The erasing could still be redone at this point; a new edit has to discard it.
    field.Replace("!");
    EXPECT_FALSE(field.CanRedo());
}

// Ten pixels a byte.
EditLayout Lines(const char* text, int wrapWidth) {
    return EditLayout(
        text, [](std::string_view part) { return static_cast<int>(part.size()) * 10; }, true, wrapWidth);
}

TEST(EditLayout, WrapsAtBlanksAndAroundKoreanCharacters) {
    // A blank may hang over the edge: "ab cd " is 60 pixels in a width of 50. "가나" fits 40
    // exactly, but the full stop may not begin a line, so "나" moves down with it. Each line takes
    // at least one character, even at width 5, and a line break at the end leaves an empty last
    // line.
    struct {
        const char* text;
        int width;
        std::vector<std::string> lines;
    } const cases[] = {
        {"", 50, {""}},
        {"ab cd ef", 50, {"ab cd ", "ef"}},
        {"abcdefgh", 30, {"abc", "def", "gh"}},
        {"가나다라", 50, {"가나", "다라"}},
        {"가나.다", 40, {"가", "나.", "다"}},
        {"가나 abc", 50, {"가나 ", "abc"}},
        {"가나", 5, {"가", "나"}},
        {"a\r\n\r\nb\nc\r\n", 50, {"a", "", "b", "c", ""}},
        {"a\r\nb", EditLayout::noWrap, {"a", "b"}},
    };
    for (const auto& row : cases) {
        const EditLayout layout = Lines(row.text, row.width);
        std::vector<std::string> lines;
        for (int line = 0; line < layout.Count(); ++line) lines.emplace_back(layout.TextOf(line));
        EXPECT_EQ(lines, row.lines) << row.text;
    }
}

TEST(EditLayout, FindsTheNearestCharacterBorder) {
    const EditLayout layout = Lines("ab\r\n가나다", 1000);
    // Borders on the first line are at 0, 10 and 20, so 14 is nearer to 10 and 16 to 20. "가" is 20
    // pixels wide, so its halves part at 10: 9 gives its start, 11 its end.
    EXPECT_EQ(layout.PositionAt(0, 14), 1);
    EXPECT_EQ(layout.PositionAt(0, 16), 2);
    EXPECT_EQ(layout.PositionAt(0, 500), 2);
    EXPECT_EQ(layout.PositionAt(1, 9), 4);
    EXPECT_EQ(layout.PositionAt(1, 11), 6);
    EXPECT_EQ(layout.XOf(1, 8), 40);
    EXPECT_EQ(layout.LineOf(3), 0);
    EXPECT_EQ(layout.LineOf(4), 1);
}

TEST(EditText, StaysWholeUnderRandomUse) {
    std::mt19937 random(20240607);
    const auto pick = [&](int count) { return static_cast<int>(random() % static_cast<unsigned>(count)); };
    // Some pieces end in, or consist of, half a character, which must never reach the text.
    const char* const pieces[] = {"a", " ", "가", "힣", "\r\n", "뷁a나", "\xB0", "\xB0\xA1\xB0", "똠", "1,000"};
    const auto isWhole = [](const std::string& text) { return Cp949FromUtf8(Utf8FromCp949(text)) == text; };

    for (int run = 0; run < 50; ++run) {
        EditText field = Field("처음 text");
        field.SetLimit(pick(2) ? 30 : 0);
        std::vector<std::string> history{field.Text()};
        for (int step = 0; step < 150; ++step) {
            const std::string before = field.Text();
            switch (pick(5)) {
                // Runs from -2 to 37, so positions before the start and past the end are tried
                // too.
                case 0: field.Select(pick(40) - 2, pick(40) - 2); break;
                case 1:
                case 2: field.Replace(pieces[pick(std::size(pieces))]); break;
                case 3: field.Erase({field.Before(field.Caret()), field.Caret()}); break;
                case 4: field.Erase(field.WordAt(field.Caret())); break;
            }
            ASSERT_TRUE(isWhole(field.Text()));
            ASSERT_FALSE(SplitsCharacter(field.Text(), static_cast<std::size_t>(field.Caret())));
            // An edit may not lengthen the text beyond the limit; text that was longer before is
            // let be.
            ASSERT_TRUE(field.Limit() == 0 || field.Length() <= std::max<int>(field.Limit(), static_cast<int>(before.size())));
        }
        const std::string last = field.Text();
        while (field.CanUndo()) field.Undo();
        // Undoing everything must end at the text first set, which is therefore no step of its
        // own, and redoing everything must restore the last state exactly.
        ASSERT_EQ(field.Text(), "처음 text");
        while (field.CanRedo()) field.Redo();
        ASSERT_EQ(field.Text(), last);
    }
}

}  // namespace
