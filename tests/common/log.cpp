/*
 * Checks where the log puts its file, how a line looks, what is left out or cut, when a new file
 * begins, which old ones are deleted, and that threads do not mix their lines. The fixture names
 * the log before it starts it, in a fresh folder, and the tests read the file from disk. The last
 * test starts a log of its own, because the kept level has to be removed first.
 */
#include "common/CLibWriteLog.h"
#include "common/paths.h"
#include "common/settings.h"
#include "tests/support/TemporaryFolder.h"

#include <gtest/gtest.h>
#include <sys/stat.h>

#include <filesystem>
#include <thread>

namespace {

class Log : public testing::Test {
protected:
    Log() {
        log.SetLogNames("Log", folder.Path("new").c_str());
        log.InitLog("Test");
        name = ("new/Log/Log_" + GetTodayText() + "_Test.log").Text();
    }

    // Stands before the log, so that it is destroyed after it and the log never outlives its
    // folder.
    TemporaryFolder folder;
    CLibWriteLog log;
    std::string name;
};

TEST_F(Log, MakesItsFolderAndWritesLines) {
    log.WriteLog(0, 2350, "/some/where/CommLib", "값 %d", 7);
    const std::string text = folder.Read(name);
    EXPECT_NE(text.find("START LOG"), std::string::npos);
    // Only the last part of the source's path is kept, filled up with blanks so that the texts
    // line up.
    EXPECT_NE(text.find("] (2350:CommLib        ) [Level0]값 7\r\n"), std::string::npos) << text;
}

TEST_F(Log, LeavesOutWhatIsAboveTheLevel) {
    log.SetLogLevel(1);
    // The level itself is still written; only what lies above it is dropped.
    WRITE_LOG(log, 1, "one");
    WRITE_LOG(log, 3, "three");
    EXPECT_NE(folder.Read(name).find("one"), std::string::npos);
    EXPECT_EQ(folder.Read(name).find("three"), std::string::npos);
}

TEST_F(Log, NeverHoldsAPassword) {
    // Has to be told before the line is written. Each place where the word stands is hidden, and
    // the rest of the line stays readable.
    log.KeepOut("s3cret!");
    WRITE_LOG(log, 0, "login as hong, password s3cret!, again s3cret!");
    EXPECT_EQ(folder.Read(name).find("s3cret"), std::string::npos);
    EXPECT_NE(folder.Read(name).find("login as hong"), std::string::npos);
}

TEST_F(Log, CutsLongLines) {
    WRITE_LOG(log, 0, "%s", std::string(10'000, 'x').c_str());
    const std::string text = folder.Read(name);
    // The search starts before the last line's own end, so it finds the end of the line before.
    const std::size_t start = text.rfind('\n', text.size() - 2) + 1;
    // The 4095 bytes include the head of the line and its \r\n, which is not lost in the cut.
    EXPECT_EQ(text.size() - start, 4095U);
    EXPECT_TRUE(text.ends_with("x\r\n"));
}

TEST_F(Log, StartsANewFileWhenOneIsFull) {
    log.SetRollSize(2000);
    // This number is taken, so the full file must become 001 and must not write over it.
    folder.Write(name + "_000.log", "older");
    WRITE_LOG(log, 0, "%s", std::string(2000, 'x').c_str());
    WRITE_LOG(log, 0, "after");
    EXPECT_EQ(folder.Read(name + "_000.log"), "older");
    EXPECT_GT(folder.Read(name + "_001.log").size(), 2000U);
    EXPECT_LT(folder.Read(name).size(), 100U);
}

TEST_F(Log, DeletesLogsOlderThanAWeek) {
    for (const char* file : {"new/Log/Log_20200101_Old.log", "new/Log/short.log", "new/Log/Log_20200101_Old.txt"}) {
        folder.Write(file, "");
        // All three get the oldest time there is, yet only the one with both a dated name and the
        // ending .log is deleted: age alone is not enough.
        std::filesystem::last_write_time(folder.Path(file), std::filesystem::file_time_type::min());
    }
    EXPECT_TRUE(log.DeleteOldLogs());
    EXPECT_EQ(GetPathType(folder.Path("new/Log/Log_20200101_Old.log").c_str()), 0);
    EXPECT_EQ(GetPathType(folder.Path("new/Log/short.log").c_str()), 1);
    EXPECT_EQ(GetPathType(folder.Path("new/Log/Log_20200101_Old.txt").c_str()), 1);
    EXPECT_FALSE(folder.Read(name).empty());
}

TEST_F(Log, KeepsLinesOfSeveralThreadsWhole) {
    std::vector<std::thread> threads;
    for (int i = 0; i < 4; ++i)
        threads.emplace_back([this] {
            for (int line = 0; line < 200; ++line) WRITE_LOG(log, 0, "[%s]", std::string(50, 'y').c_str());
        });
    for (std::thread& thread : threads) thread.join();
    std::istringstream lines(folder.Read(name));
    int whole = 0;
    // getline takes the \n away, so a whole line ends with \r. A line with another thread's text
    // in its middle or at its end is not counted, and 4 threads with 200 lines each make 800.
    for (std::string line; std::getline(lines, line);) whole += line.ends_with("[" + std::string(50, 'y') + "]\r");
    EXPECT_EQ(whole, 800);
}

TEST(LogLevel, IsWrittenBackWhenMissing) {
    const TemporaryFolder folder;
    // Removes the kept level, so that the log has to fall back on 1 and write that down.
    SetUserInfoDat("USERINFO", "LOGLEVEL", "");
    CLibWriteLog log;
    log.SetLogNames("Log", folder.Path("").c_str());
    log.InitLog("Test");
    EXPECT_EQ(log.SetLogLevel(0), 1);
    EXPECT_STREQ(GetUserInfoDat("USERINFO", "LOGLEVEL"), "1");
}

}  // namespace
