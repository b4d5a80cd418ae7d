/*
 * Checks how recordings are read from their names and WAV headers, found in folders by day, and
 * matched to answered calls. A name gives extension, direction, number and moment; the header
 * gives the length and whether the file is whole; RecentCalls uses number and moment to pick a
 * call's recording. The tests work on made-up names, bytes from Sound() and a temporary folder,
 * without a window or a server.
 */
#include "recordings/files/Recording.h"
#include "recordings/files/wavheader.h"
#include "recordings/site/RecentCalls.h"
#include "tests/recordings/sounds.h"
#include "tests/support/TemporaryFolder.h"

#include <gtest/gtest.h>

namespace {

TEST(Recordings, AreKnownByTheirNames) {
    // The parts are extension|direction|number|moment. A Site name that doesn't fit becomes the
    // number as a whole, while a DeskPhone name without an extension gives four empty parts.
    const struct {
        const char* name;
        RecordedBy recorder;
        const char* parts;
    } cases[] = {
        {"601-0212345678_20240105093000_mix.wav", RecordedBy::Site, "601||0212345678|20240105093000"},
        {"sample.wav", RecordedBy::Site, "||sample.wav|"},
        {"2001_I_0212345678_20240105093000.wav", RecordedBy::DeskPhone, "2001|I|0212345678|20240105093000"},
        {"2001-0212345678_20240105093000_mix.wav", RecordedBy::DeskPhone, "2001||0212345678|20240105093000"},
        {"601-_20240105093000_mix.wav", RecordedBy::DeskPhone, "601|||20240105093000"},  // withheld
        {"_I__20240105093000.wav", RecordedBy::DeskPhone, "|||"},
    };
    for (const auto& each : cases) {
        const Recording found = NamedRecording(each.name, each.recorder);
        EXPECT_EQ(found.extension + "|" + found.direction + "|" + found.number + "|" + found.moment, each.parts) << each.name;
    }
}

TEST(Recordings, LastAsLongAsTheirSoundSays) {
    // A chunk with an odd length of 3 is followed by a padding byte, 12 bytes in all. A reader
    // that skips only 3 would miss the "data" after it.
    const std::string note = std::string("LIST\x03\0\0\0abc\0", 12);
    // 40,000 bytes at 16,000 a second are 2.5 seconds; the file is 44 bytes longer for its
    // headers.
    EXPECT_EQ(ReadWavHeader(Sound(40'000), 40'044)->milliseconds, 2500);
    EXPECT_EQ(ReadWavHeader(Sound(40'000, 8'000, note), 40'056)->milliseconds, 5000);
    EXPECT_TRUE(ReadWavHeader(Sound(40'000), 40'044)->isWhole);
    EXPECT_FALSE(ReadWavHeader(Sound(40'000), 20'044)->isWhole);
    // Only 20,000 of the 40,000 promised bytes are there, so the time follows the file's size:
    // 1.25 seconds.
    EXPECT_EQ(ReadWavHeader(Sound(40'000), 20'044)->milliseconds, 1250);
    for (const char* streamed : {"data\xFF\xFF\xFF\xFF", "data\0\0\0\0"}) {
        // Offset 36 is where "data" and its length stand. With all bits set or zero there, the
        // length comes from the file size, 40,044 - 44.
        const std::string sound = Sound(40'000).replace(36, 8, streamed, 8);
        EXPECT_TRUE(ReadWavHeader(sound, 40'044)->isWhole);
        EXPECT_EQ(ReadWavHeader(sound, 40'044)->milliseconds, 2500);
    }
    EXPECT_TRUE(ReadWavHeader(Sound(0), 44)->isWhole) << "nobody spoke";
    // Nothing, a web page, a header cut at 30 bytes, and a rate of 0 bytes a second, which would
    // leave nothing to divide by.
    for (const std::string& other :
         {std::string(), std::string("<script>alert('no')</script>"), Sound(100).substr(0, 30), Sound(9, 0)})
        EXPECT_FALSE(ReadWavHeader(other, other.size()));
}

TEST(Recordings, AreFoundInTheFoldersOfTheirDays) {
    const TemporaryFolder folder;
    folder.Write("2024/202402/20240229/601-1_20240229120000_mix.wav", Sound(16'000));
    folder.Write("2024/202402/20240229/note.txt", "");
    // The ending in capitals still counts for Site, and the search has to cross from 29 February
    // into the next month's folder.
    folder.Write("2024/202403/20240301/601-2_20240301120000_mix.WAV", Sound(16'000));
    folder.Write("2024/202403/20240302/601-3_20240302120000_mix.wav", Sound(16'000));
    const auto count = [&](const char* from, const char* to, RecordedBy recorder) {
        return RecordingsOf(folder.Path("").c_str(), from, to, recorder, StopSignal()).size();
    };
    EXPECT_EQ(count("20240229", "20240301", RecordedBy::Site), 2U);
    EXPECT_EQ(count("20240229", "20240301", RecordedBy::DeskPhone), 1U);
    EXPECT_EQ(count("20240302", "20240229", RecordedBy::Site), 1U) << "the first day alone";
    EXPECT_EQ(count("19000101", "99991231", RecordedBy::Site), 3U);
}

// The same number calls three times in a minute; the second call isn't recorded.
TEST(Recordings, BelongToTheNearestCall) {
    const AnsweredCall first{"01012345678", "20240105093000", "20240105093010"},
        second{"01012345678", "20240105093021", "20240105093025"}, third{"01012345678", "20240105093036", "20240105093500"};
    const CString ofFirst = "601-01012345678_20240105093002_mix.wav", ofThird = "601-01012345678_20240105093038_mix.wav";
    RecentCalls calls;
    // All three calls are added before asking, since a recording goes to the nearest call and that
    // needs the neighbours.
    for (const AnsweredCall& call : {first, second, third}) calls.Add(call);
    // The first name has the second call's exact moment but another number, and the other two are
    // listed out of order.
    const std::vector<CString> listed{"601-01099999999_20240105093021_mix.wav", ofThird, ofFirst};
    EXPECT_EQ(calls.RecordingOf(first, listed), ofFirst);
    // ofThird starts 17 seconds after the second call was answered but 2 after the third, so the
    // second gets nothing.
    EXPECT_EQ(calls.RecordingOf(second, listed), "");
    EXPECT_EQ(calls.RecordingOf(third, listed), ofThird);
    EXPECT_EQ(calls.RecordingOf(first, {ofThird}), "") << "its own isn't listed yet";
    // 09:33:00 is 144 seconds after the answer but before the end at 09:35:00, so it still belongs
    // to the call.
    EXPECT_EQ(calls.RecordingOf(third, {"601-01012345678_20240105093300_mix.wav"}), "601-01012345678_20240105093300_mix.wav")
        << "a part of the call";
}

TEST(Recordings, NoNameLeadsOutOfTheirFolder) {
    // Path steps, a moment that is too short, a line break and a name without parts all give an
    // empty path.
    for (const char* name :
         {"601-1/../../2_20240105093000_mix.wav", "601-1_2024_mix.wav", "601-1\n_20240105093000_mix.wav", "a.wav"})
        EXPECT_EQ(FileOfRecording("0215881001", name), "") << name;
}

}  // namespace
