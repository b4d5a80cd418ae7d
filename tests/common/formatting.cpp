/*
 * Checks how values are written into fixed fields and read back, shown by type, masked and split,
 * and how the packer shrinks a text and restores it. Many tests run a table of cases through one
 * function that changes a CString in place, and some name the case that fails. The packer's random
 * texts come from fixed seeds, so a failure can be repeated.
 */
#include "common/formatting.h"
#include "common/fields.h"
#include "common/packer.h"

#include <gtest/gtest.h>

#include <cstring>
#include <random>

namespace {

// The buffer has just the width of the field and starts as blanks, so the comparison also shows
// that each place was written.
std::string IntField(int value, int width) {
    std::string field(static_cast<std::size_t>(width), ' ');
    SetIntField(field.data(), value, width);
    return field;
}

std::string DoubleField(double value, int width, int withDecimals) {
    std::string field(static_cast<std::size_t>(width), ' ');
    SetDoubleField(field.data(), value, width, withDecimals);
    return field;
}

// The sign takes one of the places, as in "-007". A number that is too long keeps its first
// digits, so 123456 in four places becomes "1234" and not "3456".
TEST(Fields, AreWrittenWithZerosAndCutOnTheRight) {
    EXPECT_EQ(IntField(7, 4), "0007");
    EXPECT_EQ(IntField(-7, 4), "-007");
    EXPECT_EQ(IntField(123456, 4), "1234");
    EXPECT_EQ(DoubleField(1234567, 10, 0), "0001234567");
    // With decimals there are two of them, and the point counts in the width: four digits, a point
    // and two digits fill 7.
    EXPECT_EQ(DoubleField(3.14159, 7, 1), "0003.14");
    // Halves go up; printf would round 2.5 to the even 2.
    EXPECT_EQ(DoubleField(2.5, 2, 0), "03");
}

TEST(Fields, AreReadAsFarAsTheyGo) {
    EXPECT_EQ(GetIntField("    ", 4), 0);
    EXPECT_EQ(GetIntField("0042", 4), 42);
    EXPECT_EQ(GetIntField("-012", 4), -12);
    // Reading ends at the first character that is no part of the number; the 34 behind the blank
    // is not added.
    EXPECT_EQ(GetIntField("12 34", 5), 12);
    // This is more than an int holds, so wide fields are read as doubles.
    EXPECT_EQ(GetDoubleField("004294967295", 12), 4294967295.0);
    const std::string shorter = "12";  // the sanitizer watches its end
    // The width is only an upper limit: the end of the text stops the reading before it.
    EXPECT_EQ(GetIntField(shorter.c_str(), 12), 12);
}

struct FieldCase {
    int type;
    const char* source;
    const char* shown;
};

TEST(FormatFieldValue, ShowsFieldsByTheirType) {
    // The type alone chooses the form. Type 0 trims and type 1 leaves the blanks, 2 drops leading
    // zeros and groups by thousands, 26 also rounds and 27 also drops the sign. A date of blanks
    // or zeros is shown as nothing, but a number of zeros as "0".
    const FieldCase cases[] = {
        {0, "  김 철수  ", "김 철수"},
        {1, " a ", " a "},
        {2, "001234567", "1,234,567"},
        {2, "  1234", "1,234"},
        {2, "000", "0"},
        {2, "-01234.50", "-1,234.50"},
        {3, "20240105", "2024/01/05"},
        {4, "093005", "09:30:05"},
        {4, "      ", ""},
        {3, "        ", ""},
        {3, "00000000", ""},
        {25, "1234567890 ", "123-45-67890"},
        {26, "00012.6", "13"},
        {27, "-001500", "1,500"},
        {27, "+001500", "1,500"},
        {29, "01012345678 ", "010-1234-5678"},
        {30, "20240105093000", "2024-01-05 09:30:00"},
        {30, "              ", ""},
        {30, "00000000000000", ""},
    };
    for (const FieldCase& c : cases) {
        CString text;
        EXPECT_EQ(FormatFieldValue(text, c.source, static_cast<int>(std::strlen(c.source)), c.type, ""), 1);
        EXPECT_STREQ(text, c.shown) << "type " << c.type;
    }
}

// Hands over the bytes of the value itself with a length of 0, so the type must tell how many
// bytes are read and as what. Value has to match it: int for 5, 6 and 8, float for 13, double for
// 20.
template <class Value>
CString ShownFromMemory(Value value, int type) {
    CString text;
    FormatFieldValue(text, reinterpret_cast<const char*>(&value), 0, type, "원");
    return text;
}

TEST(FormatFieldValue, ShowsNumbersFromMemory) {
    EXPECT_STREQ(ShownFromMemory(-1234567, 5), "-1,234,567원");
    // Type 8 shows thousands, rounded: 1234567 / 1000 is 1234.567 and becomes 1,235.
    EXPECT_STREQ(ShownFromMemory(1234567, 8), "1,235원");
    // What is rounded to nothing must not keep its minus sign.
    EXPECT_STREQ(ShownFromMemory(-4, 6), "0원");
    EXPECT_STREQ(ShownFromMemory(1234.5F, 13), "1,234.50원");
    EXPECT_STREQ(ShownFromMemory(0.0, 20), "0.00원");
}

// The dashes depend on the beginning and the length. 02 is an area code of two digits, so it is
// cut after two where the others are cut after three or four. What has its dashes already, is too
// short or is no number stays as it is.
TEST(FormatPhoneNumber, PutsDashesWhereTheNumberHasThem) {
    const char* cases[][2] = {
        {"01012345678", "010-1234-5678"},   {"0111234567", "011-123-4567"},
        {"0212345678", "02-1234-5678"},     {"021234567", "02-123-4567"},
        {"0311234567", "031-123-4567"},     {"15881234", "1588-1234"},
        {"123456789012", "1234-5678-9012"}, {"114", "114"},
        {"07012345678", "070-1234-5678"},   {"010-1234-5678", "010-1234-5678"},
        {"anonymous", "anonymous"},         {"발신번호표시제한", "발신번호표시제한"},
    };
    for (const auto& [plain, dashed] : cases) {
        CString number = plain;
        FormatPhoneNumber(number);
        EXPECT_STREQ(number, dashed);
    }
}

// Dashes and blanks are dropped only from what is otherwise digits. "A-1 " is just trimmed, and a
// lone dash stays, as nothing would be left to search for.
TEST(SearchedText, HasNumbersAsTheyAreKept) {
    for (const auto& [typed, searched] :
         {std::pair("010-1234-5678", "01012345678"), {" 02 999 ", "02999"}, {"-", "-"}, {"A-1 ", "A-1"}})
        EXPECT_STREQ(SearchedText(typed), searched);
}

struct MaskCase {
    const char* text;
    int level;
    const char* masked;
};

// The level is a choice and no scale: 1 hides a mobile number but not one that begins with 02, and
// 3 shows the mobile number again. One star stands for each hidden digit and dashes stay in place.
// The last four digits remain, except in 15881234, where they are what is hidden.
TEST(MaskPhoneNumber, HidesByTheLevel) {
    const MaskCase cases[] = {
        {"01012345678", 0, "01012345678"},     {"01012345678", 1, "010****5678"},
        {"01012345678", 3, "01012345678"},     {"0212345678", 2, "02****5678"},
        {"0212345678", 1, "0212345678"},       {"07012345678", 5, "070****5678"},
        {"123456789012", 2, "1234****9012"},   {"0311234567", 2, "0311**4567"},
        {"15881234", 2, "1588****"},           {"114", 2, "114"},
        {"010-1234-5678", 1, "010-****-5678"}, {"02-1234-5678", 2, "02-****-5678"},
        {"anonymous", 2, "anonymous"},         {"발신번호표시제한", 5, "발신번호표시제한"},
    };
    for (const MaskCase& c : cases) {
        CString number = c.text;
        MaskPhoneNumber(number, c.level);
        EXPECT_STREQ(number, c.masked) << c.text << " at " << c.level;
    }
}

// A Korean character is hidden whole and never cut within its bytes. Two stars stand for 철 alone
// and also for 홍길 together, so they do not count the characters. Unlike MaskPhoneNumber, this
// drops the dashes of a number.
TEST(MaskNameOrNumber, KeepsWholeCharacters) {
    const MaskCase cases[] = {
        {"김철수", 3, "김**수"},
        {"김철수", 2, "김철수"},
        {"김철", 4, "김**"},
        {"Tom", 5, "To*"},
        {"A홍길동", 3, "A**동"},
        {"010-1234-5678", 3, "010****5678"},
        {"02-123-4567", 4, "02***4567"},
    };
    for (const MaskCase& c : cases) {
        CString text = c.text;
        MaskNameOrNumber(text, c.level);
        EXPECT_STREQ(text, c.masked) << c.text << " at " << c.level;
    }
}

// The vector is emptied by each call, so it can be used again. An empty piece at the front is
// kept, but nothing is added for a separator at the end: "a,b," gives two pieces.
TEST(SplitString, TrimsAllButTheLastPiece) {
    std::vector<CString> pieces;
    SplitString("a, b,c", ",", pieces);
    EXPECT_EQ(pieces, (std::vector<CString>{"a", "b", "c"}));
    SplitString("a,b,", ",", pieces);
    EXPECT_EQ(pieces, (std::vector<CString>{"a", "b"}));
    SplitString(",a ", ",", pieces);
    EXPECT_EQ(pieces, (std::vector<CString>{"", "a "}));
    SplitString("", ",", pieces);
    EXPECT_TRUE(pieces.empty());
}

TEST(Packer, WritesTheAgreedForm) {
    using namespace std::string_literals;
    // The text begins with its unpacked length in four decimal digits; the packed bits follow.
    EXPECT_EQ(LzCompress(""), "0000");
    // One repetition: flag 1, position 0, length 31, next byte 0.
    EXPECT_EQ(LzCompress("\0\0\0"s), "0003\x80\x07\xC0\x00"s);
    // Nothing repeats here, so each letter takes a flag bit and its eight bits: 7 * 9 = 63 bits
    // fill 8 bytes, and the length adds 4.
    EXPECT_EQ(LzCompress("abcdefg").size(), 12U);
    // The repetition names more bytes than the text has; it is the length in front that ends it
    // after three.
    EXPECT_EQ(LzExpand("0003\x80\x07\xC0\x00"s), "\0\0\0"s);
}

TEST(Packer, BringsAnyTextBack) {
    std::mt19937 random(7);
    for (const std::size_t length : {1, 31, 32, 33, 128, 600}) {
        std::string text(length, '\0');
        // Two of three characters are a, b or c, so that there is much to repeat; the others can
        // be any byte, zero included.
        for (char& character : text) character = static_cast<char>(random() % 3 ? 'a' + random() % 3 : random());
        EXPECT_EQ(LzExpand(LzCompress(text)), text);
    }
}

TEST(Packer, SurvivesDamage) {
    std::mt19937 random(8);
    for (int round = 0; round < 2000; ++round) {
        // The length that is claimed, up to 998, has nothing to do with the random bytes behind
        // it. A short number leaves the rest of the four digits to those bytes as well.
        std::string packed = "0" + std::to_string(random() % 999);
        while (packed.size() < random() % 60) packed += static_cast<char>(random());
        // Four digits can claim no more than 9999, so no damage may bring a longer text.
        EXPECT_LE(LzExpand(packed).size(), 9999U);
    }
}

}  // namespace
