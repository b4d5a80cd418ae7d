/*
 * Checks a ring of bytes that takes received data and gives back records, each led by its length
 * in four digits. The helpers put bytes in and then cut until no whole record is left, so what
 * stays behind is an unfinished record at most. Other than a buffer that is lost for good, this
 * queue drops what it holds after an impossible length and goes on with what comes next.
 */
#include <gtest/gtest.h>

#include <random>

#include "serverlink/CCircleQueue.h"
#include "tests/support/fuzzing.h"

namespace {

constexpr int capacity = 71680, longest = 7168;

std::string Record(int length, char fill = 'x') {
    std::string record = std::to_string(10000 + length).substr(1);
    record.resize(static_cast<std::size_t>(length), fill);
    return record;
}

// GetPacket fills the same string each time, so it is copied into the list before the next call.
std::vector<std::string> Cut(CCircleQueue& queue) {
    std::vector<std::string> records;
    for (std::string record; queue.GetPacket(record);) records.push_back(record);
    return records;
}

// PutData takes all the bytes or none, so a refusal fails the test here rather than showing up
// later as a missing record.
std::vector<std::string> PutAndCut(CCircleQueue& queue, const std::string& bytes) {
    EXPECT_TRUE(queue.PutData(bytes.data(), static_cast<int>(bytes.size())));
    return Cut(queue);
}

}  // namespace

TEST(ReceiveQueue, DropsWhatIsBufferedAfterALengthThatCannotBeTrue) {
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
    };
    // The second put shows what the first left behind. With "0004" and then "x" plus a record, the
    // fifth byte arrives together with the record, which is dropped along with the junk: 0
    // records. With "0004x" first, the junk is gone before the record comes: 1.
    for (const auto& each : cases) {
        CCircleQueue queue(capacity, longest);
        std::size_t cut = PutAndCut(queue, each.bytes).size();
        cut += PutAndCut(queue, each.next).size();
        EXPECT_EQ(cut, each.cut) << each.bytes.substr(0, 12);
    }
}

TEST(ReceiveQueue, RefusesWhatDoesNotFitAndKeepsTheRest) {
    CCircleQueue queue(100, longest);
    // A queue of 100 holds at most 99 bytes, and a refused put leaves nothing of itself behind, or
    // the 99 bytes below wouldn't fit.
    EXPECT_FALSE(queue.PutData(std::string(100, 'x').data(), 100));
    const std::string record = Record(99);
    EXPECT_TRUE(queue.PutData(record.data(), 99));
    EXPECT_FALSE(queue.PutData("x", 1));
    EXPECT_EQ(Cut(queue), std::vector{record});
}

TEST(ReceiveQueue, ReadsRecordsAndLengthsAcrossTheEnd) {
    CCircleQueue queue(100, longest);
    // The lengths run from 5 to 94, so each record fits into the emptied queue, while the place
    // where it begins moves on and wraps round.
    for (int i = 0; i < 500; ++i) {
        const std::string record = Record(5 + i % 90, static_cast<char>('a' + i % 26));
        ASSERT_EQ(PutAndCut(queue, record), std::vector{record});
    }
}

TEST(ReceiveQueue, CutsTheSameRecordsHoweverTheyArrive) {
    Fuzz([](std::mt19937& random) {
        std::vector<std::string> sent;
        std::string stream;
        for (int i = 0; i < 20; ++i)
            stream += sent.emplace_back(Record(5 + static_cast<int>(random() % 2000), static_cast<char>(random())));
        CCircleQueue queue(capacity, longest);
        std::vector<std::string> cut;
        for (std::size_t at = 0; at < stream.size();) {
            // At most 7168 bytes are put at once. With an unfinished record of up to 2003 bytes
            // before them, they stay far below the capacity.
            const std::string piece = stream.substr(at, 1 + random() % (random() % 2 ? 10 : 7168));
            for (const std::string& record : PutAndCut(queue, piece)) cut.push_back(record);
            at += piece.size();
        }
        ASSERT_EQ(cut, sent);
    });
}

TEST(ReceiveQueue, StandsAnyBytes) {
    Fuzz([](std::mt19937& random) {
        CCircleQueue queue(capacity, longest);
        for (int i = 0; i < 50; ++i) {
            std::string bytes(random() % 7169, '\0');
            // Two bytes in three come from digits, blank and 0x02, so that believable lengths turn
            // up often and not just plain junk.
            for (char& byte : bytes) byte = random() % 3 ? "0123456789 \x02"[random() % 12] : static_cast<char>(random());
            for (const std::string& record : PutAndCut(queue, bytes)) ASSERT_GE(record.size(), 5u);
            ASSERT_GE(queue.Room(), longest);  // so that the next receive always fits
        }
    });
}
