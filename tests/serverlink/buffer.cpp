/*
 * Checks how a stream of bytes is cut into records that begin with their own length in four
 * digits. The helpers build such records and feed them in through Room, Add and Next, in that
 * order, as a receiving loop would. The tests cover lengths out of range, a higher limit, random
 * splits and random bytes.
 */
#include "serverlink/RecordBuffer.h"

#include "tests/support/fuzzing.h"

#include <gtest/gtest.h>

namespace {

constexpr int longest = 7168;

// The length counts its own four digits: 60 gives 10060, without its first digit "0060", and then
// 56 times the fill.
std::string Record(int length, char fill = 'x') {
    std::string record = std::to_string(10000 + length).substr(1);
    record.resize(static_cast<std::size_t>(length), fill);
    return record;
}

// Cuts after each piece, because the room must again hold a longest record before the next one.
// Once the frame is lost, the remaining bytes aren't added.
std::vector<std::string> AddAndCut(RecordBuffer& buffer, std::string_view bytes) {
    std::vector<std::string> records;
    while (!bytes.empty() && !buffer.HasLostFrame()) {
        const std::span<char> room = buffer.Room();
        EXPECT_GE(room.size(), static_cast<std::size_t>(longest));
        const std::size_t added = bytes.copy(room.data(), room.size());
        buffer.Add(added);
        bytes.remove_prefix(added);
        while (const auto record = buffer.Next()) records.emplace_back(*record);
    }
    return records;
}

}  // namespace

// What follows may look like records, but nobody knows.
TEST(RecordBuffer, CutsNothingAfterALengthThatCannotBeTrue) {
    for (const std::string& junk :
         {"7169" + std::string(100, 'x'), std::string("0004x"), std::string("     "), std::string("bad!!")}) {
        RecordBuffer buffer;
        // The first four bytes of the junk decide nothing; the fifth, added below, does.
        EXPECT_EQ(AddAndCut(buffer, Record(7168) + Record(60) + junk.substr(0, 4)).size(), 2u) << "four bytes are no length yet";
        EXPECT_FALSE(buffer.HasLostFrame());
        EXPECT_TRUE(AddAndCut(buffer, junk.substr(4) + Record(60)).empty()) << junk;
        EXPECT_TRUE(buffer.HasLostFrame());
        EXPECT_TRUE(AddAndCut(buffer, Record(60)).empty()) << junk;
    }
}

TEST(RecordBuffer, TakesLongerRecordsWhereTheyAreExpected) {
    RecordBuffer buffer(9999);
    EXPECT_EQ(AddAndCut(buffer, Record(9999) + Record(60)), (std::vector{Record(9999), Record(60)}));
}

TEST(RecordBuffer, CutsTheSameRecordsHoweverTheyArrive) {
    Fuzz([](std::mt19937& random) {
        std::vector<std::string> sent, cut;
        std::string stream;
        for (int i = 0; i < 20; ++i)
            stream += sent.emplace_back(Record(5 + static_cast<int>(random() % 2000), static_cast<char>(random())));
        RecordBuffer buffer;
        for (std::size_t at = 0; at < stream.size();) {
            // About half the pieces have at most 10 bytes and so often split the digits of a
            // length; the others can reach 9000, more than a longest record.
            const std::string piece = stream.substr(at, 1 + random() % (random() % 2 ? 10 : 9000));
            for (std::string& record : AddAndCut(buffer, piece)) cut.push_back(std::move(record));
            at += piece.size();
        }
        ASSERT_EQ(cut, sent);
    });
}

TEST(RecordBuffer, StandsAnyBytes) {
    Fuzz([](std::mt19937& random) {
        RecordBuffer buffer;
        for (int i = 0; i < 50; ++i) {
            std::string bytes(random() % 9000, '\0');
            for (char& byte : bytes) byte = random() % 3 ? "0123456789 \x02"[random() % 12] : static_cast<char>(random());
            // Four digits and one more byte make the shortest record, so 0004 is no length.
            for (const std::string& record : AddAndCut(buffer, bytes)) ASSERT_GE(record.size(), 5u);
        }
    });
}
