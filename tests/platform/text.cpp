/*
 * Checks the conversion between code page 949 and UTF-8, and that strings are searched, changed
 * and cut by whole characters. Korean literals hold two bytes a syllable here and positions count
 * bytes, so "a가b나" is 6 long.
 */
#include "platform/text/codepage.h"
#include "platform/text/CString.h"

#include <gtest/gtest.h>

namespace {

TEST(CodePage, TurnsEveryCharacterIntoUtf8AndBack) {
    int characters = 0;
    for (int lead = 0x81; lead <= 0xFE; ++lead) {
        for (int trail = 0x41; trail <= 0xFE; ++trail) {
            const std::string bytes{static_cast<char>(lead), static_cast<char>(trail)};
            if (CharacterLength(bytes, 0) != 2) continue;
            const std::string text = Utf8FromCp949(bytes);
            // A pair that stands for no character gives "?" and isn't counted.
            if (text == "?") continue;
            ++characters;
            ASSERT_EQ(Cp949FromUtf8(text), bytes) << text;
        }
    }
    EXPECT_EQ(characters, 17048);  // 8226 of the older standard and 8822 more syllables
}

TEST(CodePage, KnowsSyllablesOutsideTheOlderStandard) {
    EXPECT_EQ(Utf8FromCp949("\x8C\x63\xB9\xE6\xB0\xA2\xC7\xCF"), "\xEB\x98\xA0\xEB\xB0\xA9\xEA\xB0\x81\xED\x95\x98");  // 똠방각하
}

TEST(CodePage, NeverShowsHalfACharacter) {
    const std::string text = "a가b나";
    EXPECT_EQ(Utf8FromCp949(text.substr(0, 2)), "a");
    EXPECT_EQ(WholeCharacters(text, 2), "a");
    EXPECT_EQ(WholeCharacters(text, 3), "a가");
    EXPECT_EQ(WholeCharacters(text, 99), text);
    EXPECT_EQ(Cp949FromUtf8("\xF0\x9F\x98\x80!"), "?!");
    // The syllables take bytes 1 to 2 and 4 to 5, so only a cut at 2 or 5 falls inside one.
    const bool split[] = {false, false, true, false, false, true};
    for (std::size_t at = 0; at < std::size(split); ++at) EXPECT_EQ(SplitsCharacter(text, at), split[at]) << at;
}

// The second byte of this syllable is the letter A.
const std::string syllable = "\x8C\x41";

TEST(Text, FindsOnlyWholeCharacters) {
    // The bytes are 8C 41 41 8C 41: only the one at 2 is a real A, those at 1 and 4 are second
    // halves.
    const CString text(syllable + "A" + syllable);
    EXPECT_EQ(text.Find('A'), 2);
    EXPECT_EQ(text.Find("A"), 2);
    EXPECT_EQ(text.ReverseFind('A'), 2);
    EXPECT_EQ(text.FindOneOf("xA"), 2);
    EXPECT_EQ(CString("가나").Find("\xA1\xB3"), -1);  // second byte of one, first byte of the other

    CString changed = text;
    EXPECT_EQ(changed.Replace("A", "--"), 1);
    EXPECT_EQ(changed, CString(syllable + "--" + syllable));
    changed = text;
    EXPECT_EQ(changed.MakeLower(), CString(syllable + "a" + syllable));
    EXPECT_EQ(changed.TrimRight('A'), CString(syllable + "a" + syllable));
}

TEST(Text, CutsWithinItsBounds) {
    const CString text("0123456789");
    EXPECT_EQ(text.Left(3), "012");
    EXPECT_EQ(text.Right(3), "789");
    EXPECT_EQ(text.Mid(8, 5), "89");
    EXPECT_EQ(text.Mid(20), "");
    EXPECT_EQ(text.Left(-1), "");
    EXPECT_EQ(text.Right(50), text);
    EXPECT_EQ(text.Find("0", 50), -1);
    EXPECT_EQ(CString(" \t a b \r\n").Trim(), "a b");
    EXPECT_EQ(CString(" \t ").Trim(), "");
}

TEST(Text, FormatsItself) {
    CString text("12");
    // The text is its own argument, so it must be read before it is overwritten.
    text.Format("%s-%s-%05.1f", text.GetString(), "가", 3.25);
    EXPECT_EQ(text, "12-가-003.2");
    text.AppendFormat("%*d", 5000, 7);
    // The 11 bytes are 2 + 1 + 2 + 1 + 5, and the width of 5000 pads the 7.
    EXPECT_EQ(text.GetLength(), 11 + 5000);
}

}  // namespace
