#include "serverlink/RecordBuffer.h"

#include "tests/support/fuzzing.h"

#include <gtest/gtest.h>

namespace {

constexpr int longest = 7168;

std::string Record(int length, char fill = 'x') {
    std::string record = std::to_string(10000 + length).substr(1);
    record.resize(static_cast<std::size_t>(length), fill);
    return record;
}

std::vector<std::string> AddAndCut(RecordBuffer& buffer, std::string_view bytes) {
    std::vector<std::string> records;
    while (!bytes.empty()) {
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

TEST(RecordBuffer, DropsWhatIsBufferedAfterALengthThatCannotBeTrue) {
    struct {
        std::string bytes;
        std::string next;
        std::size_t cut;  // how many records come out in the end
    } const cases[] = {
        {Record(7168), "", 1},
        {"7169" + std::string(100, 'x'), Record(60), 1},
        {"0004x", Record(60), 1},
        {"    " + Record(60), Record(70), 1},
        {"0004", "x" + Record(60), 0},          // four bytes are no length yet
        {"bad!!\x02", "1234" + Record(60), 0},  // a 0x02 near the end waits for what follows it
        {"bad!!\x02"
         "1234",
         Record(60), 1},
        {std::string(20000, '\x02'), "x", 0},
    };
    for (const auto& each : cases) {
        RecordBuffer buffer;
        const std::size_t cut = AddAndCut(buffer, each.bytes).size();
        EXPECT_EQ(cut + AddAndCut(buffer, each.next).size(), each.cut) << each.bytes.substr(0, 12);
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
            for (const std::string& record : AddAndCut(buffer, bytes)) ASSERT_GE(record.size(), 5u);
        }
    });
}
