/*
 * Checks settings kept in INI files, read and written through the profile functions, and registry
 * values read from such a file. The tests compare whole files as well as single values, because a
 * write must leave other people's comments, spacing and order alone.
 */
#include "platform/system/profile.h"
#include "platform/system/registry.h"

#include "tests/support/TemporaryFolder.h"

#include <gtest/gtest.h>

#include <thread>
#include <vector>

namespace {

class SettingsFile : public testing::Test {
protected:
    CString Read(const char* section, const char* key) const {
        // The default "(none)" tells a missing key from one with an empty value.
        return GetPrivateProfileString(section, key, "(none)", file.c_str());
    }
    BOOL Write(const char* section, const char* key, const char* value) const {
        return WritePrivateProfileString(section, key, value, file.c_str());
    }

    const TemporaryFolder folder;
    // This only names the path: the file and its folder appear with the first folder.Write, so a
    // test without one has nowhere to write.
    const std::string file = folder.Path("System/UserInfo.dat");
};

TEST_F(SettingsFile, ReadsWhatOthersWrote) {
    // Blanks around a key and its value are dropped, quotes come off but keep the blanks inside
    // them, and a line that starts with a semicolon is no key.
    folder.Write("System/UserInfo.dat",
                 "; made by hand\r\n[UserInfo]\r\n LogLevel = 3 \r\nTITLE=\"  상담 = 1  \"\r\n;HIDDEN=1\r\n[Other]\r\nLOGLEVEL=9");
    EXPECT_EQ(Read("USERINFO", "LOGLEVEL"), "3");
    EXPECT_EQ(Read("USERINFO", "title"), "  상담 = 1  ");
    EXPECT_EQ(Read("USERINFO", "HIDDEN"), "(none)");
    EXPECT_EQ(Read("OTHER", "LOGLEVEL"), "9");
    EXPECT_EQ(Read("MISSING", "LOGLEVEL"), "(none)");
    EXPECT_EQ(GetPrivateProfileInt("USERINFO", "LOGLEVEL", -1, file.c_str()), 3);
    EXPECT_EQ(GetPrivateProfileInt("USERINFO", "MISSING", -1, file.c_str()), -1);
}

TEST_F(SettingsFile, KeepsEverythingThatItDoesNotChange) {
    const std::string before = "; servers\r\n[HOST]\r\nMain_Port = 7000\r\nUNKNOWN\r\n\r\n[USERINFO]\r\nA=1";
    folder.Write("System/UserInfo.dat", before);
    EXPECT_TRUE(Write("host", "MAIN_PORT", "7001"));
    EXPECT_TRUE(Write("HOST", "ADDRESS", "10.0.0.1"));
    EXPECT_TRUE(Write("USERINFO", "B", "2"));
    EXPECT_TRUE(Write("NEW", "C", ""));
    // The key keeps its own spelling and the blank before the equals sign. A new key goes after
    // the last filled line of its section, before the empty line, and the unfinished last line
    // gets its line end.
    EXPECT_EQ(folder.Read("System/UserInfo.dat"),
              "; servers\r\n[HOST]\r\nMain_Port =7001\r\nUNKNOWN\r\nADDRESS=10.0.0.1\r\n\r\n"
              "[USERINFO]\r\nA=1\r\nB=2\r\n[NEW]\r\nC=\r\n");
    // A null value removes the key, and a null key removes the whole section.
    EXPECT_TRUE(Write("HOST", "main_port", nullptr));
    EXPECT_TRUE(Write("USERINFO", nullptr, nullptr));
    EXPECT_EQ(folder.Read("System/UserInfo.dat"), "; servers\r\n[HOST]\r\nUNKNOWN\r\nADDRESS=10.0.0.1\r\n\r\n[NEW]\r\nC=\r\n");
}

TEST_F(SettingsFile, TakesNoValueForANewLine) {
    folder.Write("System/UserInfo.dat", "");
    // Line breaks in a value must not start a section or a key of their own.
    EXPECT_TRUE(Write("USERINFO", "NAME", "a\r\n[HOST]\nADDRESS=evil"));
    EXPECT_EQ(Read("HOST", "ADDRESS"), "(none)");
    EXPECT_FALSE(Write("USERINFO", "[HOST]", "1"));
    EXPECT_FALSE(Write("USERINFO", "A=B", "1"));
}

TEST_F(SettingsFile, TellsWhenItCannotWrite) {
    EXPECT_FALSE(Write("USERINFO", "A", "1"));  // there is no folder
    // Removing what isn't there succeeds, as nothing has to be written.
    EXPECT_TRUE(Write("USERINFO", "A", nullptr));
}

TEST_F(SettingsFile, LosesNothingBetweenWriters) {
    folder.Write("System/UserInfo.dat", "");
    std::vector<std::thread> writers;
    for (int writer = 0; writer < 4; ++writer)
        writers.emplace_back([this, writer] {
            // Every write touches the same file, so a writer that put back an old copy would wipe
            // out keys of the others, and one of the 80 would read "(none)".
            for (int i = 0; i < 20; ++i) Write("USERINFO", CString::Formatted("KEY%d_%d", writer, i), "1");
        });
    for (std::thread& writer : writers) writer.join();
    for (int writer = 0; writer < 4; ++writer)
        for (int i = 0; i < 20; ++i) EXPECT_EQ(Read("USERINFO", CString::Formatted("KEY%d_%d", writer, i)), "1");
}

TEST(Registry, ReadsTheUsersKeys) {
    const TemporaryFolder folder;
    setenv("XDG_CONFIG_HOME", folder.Path("").c_str(), 1);
    folder.Write("pelta/registry.ini", "[SoftWare\\pelta]\nphoneNO=0215880000\nid=\n");
    CString value = "before";
    EXPECT_TRUE(ReadRegistryString("SOFTWARE\\Pelta", "PhoneNo", value));
    EXPECT_EQ(value, "0215880000");
    // A missing name leaves the variable as it was, while a name with an empty value below sets it
    // to "".
    EXPECT_FALSE(ReadRegistryString("SoftWare\\pelta", "ip", value));
    EXPECT_EQ(value, "0215880000");
    EXPECT_TRUE(ReadRegistryString("SoftWare\\pelta", "id", value));
    EXPECT_EQ(value, "");
}

}  // namespace
