/*
 * Checks the byte layout of request and reply records and the limits on reading and writing them.
 * A request starts as a blank record with a 130-byte head. Its setters fill places given by offset
 * and width, while AddRow and AddText can lengthen it and the head's lengths follow. Replies are
 * made by ServerRecord or from random bytes, and tests patch the result code at 63 or the flag at
 * 74 to steer what TrReply gives out. BlockKeys then decides whether a reply's key may be used to
 * ask on.
 */
#include "tests/support/fuzzing.h"
#include "tests/support/ScriptedServer.h"
#include "transactions/BlockKeys.h"
#include "transactions/customers.h"
#include "transactions/organisation.h"
#include "transactions/TrReply.h"
#include "transactions/TrRequest.h"

#include <gtest/gtest.h>

#include <optional>

namespace {

const HWND window = reinterpret_cast<HWND>(4200017);

// The length is passed along because a record may hold zero bytes, at which a plain C string would
// end.
std::string Bytes(TrRecord& record) {
    return {record.Record(), static_cast<std::size_t>(record.Length())};
}

}  // namespace

// The head states two lengths: 0201 for the whole record and, at offset 50, 0151, which is 201 -
// 50. Numbers are filled with zeros from the left, so 7 becomes 00007, and texts with blanks on
// the right. Of the eleven-digit company id only the first five digits arrive, as its place holds
// no more.
TEST(TrRequest, WritesHeadAndFields) {
    TrRequest request{9102, tr9102::length, window};
    request.Text(tr9102::mode, "1").Text(tr9102::companyId, "00000000100").Number(tr9102::parent, 7).Text(tr9102::name, "영업부");
    std::string expected = "0201        DATA                                  0151000000000      9102  0000004200017";
    expected.resize(130, ' ');
    expected += "100000     00007영업부";
    expected.resize(201, ' ');
    EXPECT_EQ(Bytes(request), expected);
}

TEST(TrRequest, NeverWritesHalfACharacterOrPastAField) {
    TrRequest request{9102, tr9102::length, window};
    // A Korean character takes two bytes, so five bytes hold 가나 and a blank, not half of 다. "abc"
    // is cut to "ab" and 12345 to its leading digits 123. The last field starts two bytes before
    // the longest record ends, so seven of its nine bytes have no place there.
    request.Text({130, 5}, "가나다")
        .Text({135, 2}, "abc")
        .Number({137, 3}, 12345)
        .Bytes({trheader::longestRecord - 2, 9}, "123456789");
    EXPECT_EQ(Bytes(request).substr(130, 11), "가나 ab123 ");
}

TEST(TrRow, LeavesOutTheHalfOfACutCharacter) {
    const CString text = "ab가나";
    // The text is six bytes long. Width 5 would split 나 and width 3 would split 가, so both give
    // one character less, whereas widths 4 and 2 end exactly between characters.
    for (const auto& [width, whole] : {std::pair{6, "ab가나"}, {5, "ab가"}, {4, "ab가"}, {3, "ab"}, {2, "ab"}})
        EXPECT_EQ(TrRow(text.Text()).Text({0, width}), whole);
}

TEST(TrRequest, GrowsWithItsRowsAndTellsTheirCount) {
    TrRequest fixed{9101, tr9101::length, window};
    while (fixed.HasRoom(tr9101::departments)) fixed.AddRow(tr9101::departments).Number(tr9101::department::order, 5);
    EXPECT_EQ(Bytes(fixed).substr(141, 3), "450");
    EXPECT_TRUE(fixed.IsComplete());
    // AddRow still hands out a row when the block is full, so a caller needs no check for each
    // row. The overflow is remembered in IsComplete, and the record keeps its length.
    fixed.AddRow(tr9101::departments).Number(tr9101::department::order, 6);
    EXPECT_FALSE(fixed.IsComplete());  // and so is not sent
    EXPECT_EQ(fixed.Length(), tr9101::length);

    // The record starts with 204 + 1 = 205 bytes, and two rows of 11 make it 227. The head must
    // follow with 0227 and 0177. With plainCount the count is written as "2" and four blanks
    // instead of 00002, directly before the first row at 204.
    constexpr RowBlock targets{.count = {199, 5}, .first = 204, .rowLength = 11, .behind = 1, .plainCount = true};
    TrRequest growing{6312, targets.first + targets.behind, window};
    for (const char* user : {"11", "12"}) growing.AddRow(targets).Text({0, 11}, user);
    EXPECT_EQ(growing.Length(), 205 + 2 * 11);
    EXPECT_EQ(Bytes(growing).substr(0, 4) + Bytes(growing).substr(50, 4), "02270177");
    EXPECT_EQ(Bytes(growing).substr(199, 7), "2    11");
}

TEST(TrRequest, CarriesTextsOfAnyLength) {
    TrRequest request{2017, tr2017::length, window};
    // Each text is followed by one closing byte, so an empty one still keeps its position in the
    // list. The longest length counts bytes: 5 leaves 가나, which with its end takes 5 bytes after
    // the 7 and 1 of the others.
    request.AddText("홍길동", tr2017::name.longest).AddText("", tr2017::mobile.longest).AddText("가나다", 5);
    const TrRequest copy = request;
    EXPECT_EQ(TrRow(Bytes(request)).Texts(tr2017::length), (std::vector<CString>{"홍길동", "", "가나"}));
    EXPECT_EQ(copy.Length(), tr2017::length + 7 + 1 + 5);
}

TEST(TrReply, HidesTheDataOfAFailedReply) {
    std::string record = ServerRecord(9100, "00012이름", 400);
    EXPECT_EQ(TrReply(record.data()).Number(tr9100::next.key), 12);
    // Offset 63 holds the six-digit result and 74 the flag for more data. The flag is set to show
    // that a failure outweighs it: HasMore stays false although '1' would otherwise mean more. The
    // data stays readable through ErrorText alone.
    record.replace(63, 6, "009998").replace(74, 1, "1");
    const TrReply failed(record.data());
    EXPECT_TRUE(failed.Failed());
    EXPECT_EQ(failed.Result(), 9998);
    EXPECT_EQ(failed.ErrorText(), "00012이름");
    EXPECT_EQ(failed.Number(tr9100::next.key), 0);
    EXPECT_TRUE(failed.Rows(tr9100::departments).empty());
    EXPECT_FALSE(failed.HasMore(tr9100::next));  // who asks on without a check would ask for ever
    // The second argument names a result that the caller accepts, so the same record no longer
    // counts as failed. A result that is not a number, such as E00001, is a failure too.
    EXPECT_FALSE(TrReply(record.data(), 9998).Failed());
    EXPECT_TRUE(TrReply(record.replace(63, 6, "E00001").data()).Failed());
}

TEST(TrReply, OutlivesItsRecordWhenCopied) {
    std::optional<TrReply> kept, copyOfKept;
    {
        const std::string record = ServerRecord(6312, "key", 200);
        const TrReply reply(record.data());
        kept = reply;
    }
    copyOfKept = kept;
    // The record is gone and the first copy is emptied, so the text can only come from bytes that
    // the second copy keeps alive itself.
    kept.reset();
    EXPECT_EQ(copyOfKept->Text({130, 11}), "key");
}

// The flag decides first: '1' means more even with a blank key, and '0' means none even with a
// key. Other flags leave it to the key and the way of asking. A blank flag with key "a" is enough
// for the default way but not for the two others.
TEST(TrReply, KnowsAllWaysOfSayingThatMoreFollows) {
    using More = NextBlock::More;
    const struct {
        char flag;
        const char* key;
        bool unlessZero, unlessZeroOrBlank, ifOne;
    } cases[] = {
        {'0', "a", false, false, false}, {'1', "", true, true, true},    {'2', "a", true, true, false},
        {' ', "a", true, false, false},  {' ', "", false, false, false},
    };
    for (const auto& each : cases) {
        std::string record = ServerRecord(9100, each.key, 200);
        record[74] = each.flag;
        const TrReply reply(record.data());
        EXPECT_EQ(reply.HasMore({{130, 5}}), each.unlessZero) << each.flag << each.key;
        EXPECT_EQ(reply.HasMore({{130, 5}, More::UnlessZeroOrBlank}), each.unlessZeroOrBlank) << each.flag << each.key;
        EXPECT_EQ(reply.HasMore({{130, 5}, More::IfOne}), each.ifOne) << each.flag << each.key;
    }
}

TEST(BlockKeys, TakeEachKeyOnceAndABlankOneNever) {
    const NextBlock next{{130, 5}};
    BlockKeys keys;
    const auto take = [&](const std::string& key) { return keys.Take(next, TrReply(ServerRecord(9100, key, 200).data())); };
    for (const auto& [key, isTaken] : {std::pair{"a", true}, {"b", true}, {"a", false}, {"b", false}, {"", false}})
        EXPECT_EQ(take(key), isTaken) << key;
    // Gives back "b", the last key that was really taken. The refused calls after it do not count.
    keys.GiveBack();
    EXPECT_TRUE(take("b"));
    // Starts at 2 because "a" and "b" are held already. The keys "2" to "4999" bring the total to
    // 5000, and "5000" is refused though it is new. The bound of 10000 ends the loop if there were
    // no such limit.
    int taken = 2;
    while (taken < 10000 && take(std::to_string(taken))) ++taken;
    EXPECT_EQ(taken, 5000);
}

TEST(TrReply, ReadsShortAndBrokenRecordsWithoutLeavingThem) {
    Fuzz([](std::mt19937& random) {
        const std::size_t length = 130 + random() % 500;
        std::vector<char> record(length);  // on the heap, so that the sanitizer sees every byte too far
        for (char& byte : record) byte = random() % 2 ? static_cast<char>('0' + random() % 10) : static_cast<char>(random());
        // Writes the true length as four digits with leading zeros: for 345 the text is "10345",
        // copied from its second character as "0345". The reader thus gets a length that fits the
        // buffer, while the rest of the head stays random.
        std::to_string(10000 + length).copy(record.data(), 4, 1);
        // Half of the runs accept whatever result the record happens to hold. Otherwise nearly all
        // random records would count as failed and their data would be hidden before a field is
        // read.
        const TrReply reply(record.data(), random() % 2 ? TrReply(record.data()).Result() : 0);
        const auto any = [&] { return static_cast<int>(random() % 600); };
        // Offsets and widths reach 599 and may lie past the record's end. The row length is at
        // least 1.
        const RowBlock rows{{any(), any() % 10}, any(), 1 + any()};
        for (const TrRow& row : reply.Rows(rows)) row.Text({any(), any()});
        reply.Texts(any());
        reply.LongNumber({any(), any()});
        reply.ErrorText();
        const TrReply copy = reply;
        ASSERT_EQ(copy.Text({any(), 20}).GetLength() > 20, false);
    });
}
