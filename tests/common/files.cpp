/*
 * Checks the path helpers, the user's kept settings and the choice of the folder that a settings
 * file goes to. The tests that touch files do so in a TemporaryFolder of their own, whose Path
 * gives full names and whose Write and Read go past the functions under test. The last test also
 * turns XDG_DATA_HOME to its folder and puts the old value back at its end.
 */
#include "common/paths.h"
#include "common/settings.h"
#include "tests/support/TemporaryFolder.h"

#include <gtest/gtest.h>
#include <unistd.h>

namespace {

TEST(Paths, FoldersAreMadeWithTheirParents) {
    const TemporaryFolder folder;
    EXPECT_TRUE(CreateDirectoryTree(folder.Path("A/B/").c_str()));
    // The backslash counts as a separator, so this is the folder made above. The type is -1 for a
    // folder, 1 for a file and 0 for nothing there.
    EXPECT_EQ(GetPathType(folder.Path("A\\B").c_str()), -1);
    folder.Write("file", "text");
    EXPECT_EQ(GetPathType(folder.Path("file").c_str()), 1);
    // A file in the way is a failure both as a parent and as the last part, though the name
    // exists.
    EXPECT_FALSE(CreateDirectoryTree(folder.Path("file/C").c_str()));
    EXPECT_FALSE(CreateDirectoryTree(folder.Path("file").c_str()));
    EXPECT_EQ(GetPathType(folder.Path("missing").c_str()), 0);
    EXPECT_STREQ(GetPathDir("/a/b/x.txt"), "/a/b/");
}

TEST(Paths, AFileIsCopiedWhole) {
    const TemporaryFolder folder;
    const std::string bytes(25'000, 'x');
    folder.Write("old", bytes);
    // The last argument, 1, makes the copy a move: the old file goes, but only once the new one is
    // written.
    EXPECT_FALSE(CopyFileBlocks(folder.Path("old").c_str(), folder.Path("missing/new").c_str(), 1));
    EXPECT_EQ(GetPathType(folder.Path("old").c_str()), 1) << "a failed move must not lose the file";
    EXPECT_TRUE(CopyFileBlocks(folder.Path("old").c_str(), folder.Path("new").c_str(), 1));
    EXPECT_EQ(folder.Read("new"), bytes);
    EXPECT_EQ(GetPathType(folder.Path("old").c_str()), 0);
}

TEST(UserInfoDat, KeepsAndRemovesKeys) {
    EXPECT_STREQ(GetUserInfoDat("TEST_FILES", "KEY"), "FALSE");
    SetUserInfoDat("TEST_FILES", "KEY", "값");
    EXPECT_STREQ(GetUserInfoDat("TEST_FILES", "KEY"), "값");
    // An empty text removes the key, which then reads as "FALSE", the answer for a key that was
    // never set.
    SetUserInfoDat("TEST_FILES", "KEY", "");
    EXPECT_STREQ(GetUserInfoDat("TEST_FILES", "KEY"), "FALSE");
}

// Nobody may write in /proc.
TEST(SettingsFile, IsTheUsersOwnWhereTheInstallationCantBeWritten) {
    const TemporaryFolder folder;
    const std::string before = std::getenv("XDG_DATA_HOME");
    setenv("XDG_DATA_HOME", folder.Path("data").c_str(), 1);

    const CString own = SettingsFile("UserInfo.dat", "/proc");
    EXPECT_TRUE(WriteIniString("USERINFO", "AUTOLOGIN", "NO", own));
    EXPECT_FALSE(folder.Read("data/pelta/System/UserInfo.dat").empty());
    EXPECT_EQ(SettingsFile("UserInfo.dat", "/proc"), own);

    const CString installation = folder.Path("Pelta").c_str();
    EXPECT_EQ(SettingsFile("AppCfg.ini", installation), installation + "/System/AppCfg.ini");
    const bool isRoot = geteuid() == 0;
    // Root can write anywhere, so for root the folder is given to another owner; any other user
    // tries /tmp. In both cases the file must stay the user's own.
    EXPECT_TRUE(!isRoot || chown(installation, 1, 1) == 0);
    EXPECT_EQ(SettingsFile("UserInfo.dat", isRoot ? installation : CString("/tmp")), own) << "others may write there, too";
    setenv("XDG_DATA_HOME", before.c_str(), 1);
}

}  // namespace
