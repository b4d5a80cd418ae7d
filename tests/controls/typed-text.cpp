/*
 * Checks the rules for typing into masked and numeric fields without any window: a case holds a
 * text with its caret or selection, makes one edit and compares the outcome. Two helpers translate
 * between such a field and a readable string with a bar or brackets, so the tables can be read
 * like screens. The mask keeps its separators in place and blanks what is cleared, while the
 * number closes gaps and sets its commas anew.
 */
#include "controls/shared/InputMask.h"
#include "controls/shared/NumberInput.h"

#include <gtest/gtest.h>

namespace {

// Eight digits in ten places; the slashes at 4 and 7 are never typed or cleared.
const InputMask Date{.m_mask = "9999/99/99"};

// A text with its selection in brackets, or its caret as a bar.
std::string Shown(const TypedText& field) {
    std::string text = field.text.Text();
    if (!field.HasSelection()) return text.insert(static_cast<std::size_t>(field.start), "|");
    // The closing bracket goes in first, because inserting the opening one would shift the end by
    // one.
    return text.insert(static_cast<std::size_t>(field.end), "]").insert(static_cast<std::size_t>(field.start), "[");
}
// The reverse of Shown. The string must contain either one bar or both brackets.
TypedText Field(std::string shown) {
    TypedText field;
    if (const auto caret = shown.find('|'); caret != std::string::npos) {
        field.MoveCaret(static_cast<int>(caret));
        shown.erase(caret, 1);
    } else {
        field.start = static_cast<int>(shown.find('['));
        // The opening bracket stands before the end and counts in what find returns: in
        // "20[24/01]/15" the closing one is found at 8, but the selection ends at 7.
        field.end = static_cast<int>(shown.find(']')) - 1;
        std::erase_if(shown, [](char c) { return c == '[' || c == ']'; });
    }
    field.text = shown;
    return field;
}

TEST(InputMask, PutsAValueBetweenItsSeparators) {
    const struct {
        const char *mask, *fixed, *value, *shown;
    } cases[] = {
        {"9999/99/99", "", "20240115", "2024/01/15"},
        {"9999/99/99", "", "2024", "2024/  /  "},
        {"9999/99/99", "", "2024    ", "2024/  /  "},
        {"9999/99/99", "", "2024 01 15", "2024/01/15"},
        {"9999/99/99", "", "20x4", "20  /  /  "},  // what doesn't fit leaves blanks, never the mask's own digits
        {"9999-9999", "01||-||||", "01234567", "0123-4567"},
        {"####", "", "가나", "가나"},
        {"###", "", "가나", "가 "},  // no half character
        {"999번", "", "123", "123번"},
    };
    for (const auto& c : cases) {
        // With a fixed text the value still brings the fixed digits along: "01234567" gives
        // "0123-4567", the 01 is not put in twice.
        const InputMask mask{.m_mask = c.mask, .m_fixedText = c.fixed};
        EXPECT_EQ(mask.Apply(c.value).Text(), c.shown) << c.mask << " " << c.value;
    }
    EXPECT_EQ(Date.Remove("2024/ 1/15", true, false), "2024115");
    // The last flag decides over blanks: with true the empty place in the month stays, so that the
    // parts of the date keep their positions.
    EXPECT_EQ(Date.Remove("2024/ 1/15", true, true), "2024 115");
}

TEST(InputMask, TakesTypedCharactersAtTheirPlaces) {
    using enum InputMask::Typed;
    // Filling the last place gives Full and selects everything, so that the next digit starts the
    // field anew. A letter also gives Full and selects, but changes nothing. Typing behind the end
    // is Beyond and leaves the field alone.
    const struct {
        const char* before;
        char typed;
        InputMask::Typed result;
        const char* after;
    } cases[] = {
        {"|    /  /  ", '2', Placed, "2|   /  /  "},  {"202| /  /  ", '4', Placed, "2024/|  /  "},  // steps over the separator
        {"2024|/  /  ", '1', Placed, "2024/1| /  "},  {"2024/01/1|  ", '5', Full, "[2024/01/15]"},
        {"[2024/01/15]", '3', Placed, "3|   /  /  "}, {"20|24/01/15", 'x', Full, "[2024/01/15]"},
        {"20|24/01/15", '.', Ignored, "20|24/01/15"}, {"2024/01/15|", '1', Beyond, "2024/01/15|"},
    };
    for (const auto& c : cases) {
        TypedText field = Field(c.before);
        EXPECT_EQ(Date.Type(field, c.typed), c.result) << c.before;
        EXPECT_EQ(Shown(field), c.after) << c.before;
    }
}

TEST(InputMask, ClearsWhatWasTypedAndNothingElse) {
    // Backspace blanks a digit and doesn't pull up the rest; behind a separator it only moves the
    // caret. A field that has become empty is selected as a whole.
    const struct {
        const char* before;
        // A plain function pointer is enough, since Date is at namespace scope and the lambdas
        // capture nothing.
        void (*edit)(TypedText&);
        const char* after;
    } cases[] = {
        {"2024/0|1/15", [](TypedText& f) { Date.Backspace(f); }, "2024|/ 1/15"},
        {"2024/|01/15", [](TypedText& f) { Date.Backspace(f); }, "2024|/01/15"},
        {"2|   /  /  ", [](TypedText& f) { Date.Backspace(f); }, "[    /  /  ]"},
        {"|2024/01/15", [](TypedText& f) { Date.Backspace(f); }, "|2024/01/15"},
        {"20[24/01]/15", [](TypedText& f) { Date.Delete(f); }, "20|  /  /15"},
        {"[2024/01/15]", [](TypedText& f) { Date.Delete(f); }, "[    /  /  ]"},
        {"[2024/01/15]", [](TypedText& f) { Date.Paste(f, "1999-12-31"); }, "[1999/12/31]"},
        {"2024/|  /  ", [](TypedText& f) { Date.Paste(f, "0가 1 15"); }, "2024/|0 /1 "},
    };
    for (const auto& c : cases) {
        TypedText field = Field(c.before);
        // The last paste at place 5 runs on: 0 is put in, 가 leaves a blank, 1 comes after the
        // slash, and for 15 there is no room. The caret stays where it was.
        c.edit(field);
        EXPECT_EQ(Shown(field), c.after) << c.before;
    }
    const InputMask spelled{.m_mask = "99년99월"};
    TypedText field = Field("[24년0]1월");
    // Covers two digits, the two-byte 년 and one more digit; only the digits are blanked.
    spelled.Delete(field);
    EXPECT_EQ(Shown(field), "|  년 1월");
}

TEST(NumberInput, TypesEditsAndRefuses) {
    // These two stand in the key column of the table and choose the method to call; they are not
    // typed.
    constexpr char Backspace = 8, Delete = 127;
    // The digits count only what is before the point: with 5 and 2, "12,345" takes no further
    // digit but a point and then two more.
    const NumberInput plain{.m_digits = 5, .m_decimals = 2}, whole{.m_digits = 7}, signedNumber{.m_digits = 5, .m_minus = true};
    const struct {
        const NumberInput& number;
        const char* before;
        char key;
        const char* after;  // none: refused
    } cases[] = {
        {plain, "123|", '4', "1,234|"},       {plain, "12,345|", '6', nullptr},
        {plain, "12,345|", '.', "12,345.|"},  {plain, "12,345.67|", '8', nullptr},
        {plain, "1.2|", '.', nullptr},        {plain, "0|", '5', nullptr},
        {plain, "1|00", '5', "1,5|00"},       {plain, "[12,345]", 'a', nullptr},
        {plain, "[12,345]", '7', "7|"},       {plain, "1|", '-', nullptr},
        {whole, "1|", '.', nullptr},          {whole, "123,4|56", '9', "1,234,9|56"},
        {signedNumber, "|12", '-', "-|12"},   {signedNumber, "-|12", '-', nullptr},
        {signedNumber, "1|2", '-', nullptr},  {signedNumber, "-12,345|", '6', nullptr},
        {whole, "1,2|34", Backspace, "1|34"}, {whole, "1,|234", Backspace, "1|,234"},
        {whole, "1|,234", Delete, "1|34"},    {plain, "12|.34", Delete, "12|.4"},
        {whole, "12|", Delete, nullptr},      {whole, "[1,2]34", Delete, "|34"},
    };
    // The caret stays with its digit and not at its index: 5 typed into "1|00" gives "1,5|00", so
    // it moves from 1 to 3 past the new comma. Behind a comma Backspace only steps over it,
    // whereas Delete in front of one takes the digit after it.
    for (const auto& c : cases) {
        TypedText field = Field(c.before);
        const bool taken = c.key == Backspace ? c.number.Backspace(field)
                           : c.key == Delete  ? c.number.Delete(field)
                                              : c.number.Type(field, c.key);
        EXPECT_EQ(taken, c.after != nullptr) << c.before << " " << c.key;
        // A refused key must leave text and caret exactly as they were.
        EXPECT_EQ(Shown(field), c.after ? c.after : c.before) << c.before << " " << c.key;
    }
}

TEST(NumberInput, PastesOnlyNumbersThatFit) {
    const NumberInput number{.m_digits = 5, .m_decimals = 2};
    const struct {
        const char *before, *pasted, *after;
    } cases[] = {
        {"|", " 12,345.6\n", "12,345.6|"}, {"1|2", "34", "1,34|2"}, {"|", "123456", nullptr},
        {"|", "1.234", nullptr},           {"|", "12a", nullptr},   {"1|", "-2", nullptr},
    };
    // Space and line ends around a number are dropped and its commas accepted, but it goes in
    // whole or not at all: "1.234" has one decimal too many and isn't shortened.
    for (const auto& c : cases) {
        TypedText field = Field(c.before);
        EXPECT_EQ(number.Paste(field, c.pasted), c.after != nullptr) << c.pasted;
        EXPECT_EQ(Shown(field), c.after ? c.after : c.before) << c.pasted;
    }
}

TEST(NumberInput, PrintsAndReadsWithoutLoss) {
    const NumberInput money{.m_digits = 18, .m_decimals = 2};
    EXPECT_EQ(money.Print(1234567.5), "1,234,567.50");
    EXPECT_EQ(money.Print(0), "0.00");
    // Zero has no minus sign in print, even when it was read with one.
    EXPECT_EQ(money.Print(NumberInput::Value("-0")), "0.00");
    EXPECT_EQ(money.Print(NumberInput::Value("  12")), "12.00");
    // Eighteen digits are more than a double can hold; going through one would turn the final 678
    // into 680.
    EXPECT_EQ(money.Print(NumberInput::Value("123,456,789,012,345,678")), "123,456,789,012,345,678.00");
}

}  // namespace
