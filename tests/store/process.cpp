/*
 * Checks what the store keeps once for the whole process: company texts, refused numbers, short
 * cuts and installation paths. Nothing resets these between tests, so the last test puts the
 * installation path back itself.
 */
#include "platform/window/messages.h"
#include "store/Ledgerbase.h"
#include "tests/support/TemporaryFolder.h"

#include <gtest/gtest.h>

namespace {

TEST(Process, CompanyTextsAreTrimmed) {
    // The length applies before the blanks are trimmed: the first six characters hold two blanks
    // and 1234.
    SetCompanyID("  1234567", 6);
    EXPECT_STREQ(GetCompanyID(), "1234");
    SetCompanyNum("15881234", 20);
    EXPECT_STREQ(GetCompanyNum(), "15881234");
}

TEST(Process, RefusedNumbersAreKnownHoweverWritten) {
    InsertDenyPhoneNo("010-1234-5678");
    EXPECT_TRUE(IsValidDenyPhoneNo(" 01012345678 "));
    EXPECT_FALSE(IsValidDenyPhoneNo("0101234567"));
}

TEST(Process, ShortCutsAreReadFromLinesOfEight) {
    const TemporaryFolder folder;
    // Four characters for the key, blank or zero filled, then four for the code: 112 is VK_F1 and
    // gives 2001, 65 is A and gives 3001. The third line has ten characters and does not replace
    // the entry for A.
    folder.Write("keys", " 1122001\r\n  653001\n0065 30023\n00999999\n");
    EXPECT_TRUE(LoadShortCutInfo(folder.Path("keys").c_str()));
    EXPECT_EQ(GetTrCodeFromShortCut(VK_F1), 2001);
    EXPECT_EQ(GetTrCodeFromShortCut('A'), 3001);
    EXPECT_EQ(GetTrCodeFromShortCut('B'), 0);
    EXPECT_EQ(GetTrCodeFromShortCut(99), 0);

    // A file that does not exist yet still loads and empties the table; a missing folder makes it
    // fail.
    EXPECT_TRUE(LoadShortCutInfo(folder.Path("new").c_str()));
    EXPECT_EQ(GetTrCodeFromShortCut(VK_F1), 0);
    EXPECT_FALSE(LoadShortCutInfo(folder.Path("missing/new").c_str()));
}

CString PathFrom(void (*get)(CString&, const char*), const char* name) {
    CString path;
    get(path, name);
    return path;
}

TEST(Process, PathsStartAtTheInstallation) {
    CString installation, path;
    ESPATHGetExecPath(installation);
    EXPECT_FALSE(installation.IsEmpty());

    ESPATHSetExecPath("/opt/pelta");
    EXPECT_STREQ(PathFrom(ESPATHGetMakeImageFilePath, "a.bmp"), "/opt/pelta/Image/a.bmp");
    EXPECT_STREQ(PathFrom(ESPATHGetMakeUserFilePath, "a"), "/opt/pelta/User/a");
    ESPATHSetUserPath("kim");
    EXPECT_STREQ(PathFrom(ESPATHGetMakeUserFilePath, "a"), "/opt/pelta/User/kim/a");
    // Only the first four characters of the code are used, so 200199 leads to SCR2001.
    ESPATHGetMakeScreenFilePath(path, "200199", 4);
    EXPECT_STREQ(path, "/opt/pelta/Screen/SCR2001.dll");
    ESPATHGetMakeThemeFile(path, 2, "a.bmp");
    EXPECT_STREQ(path, "Tme2/a.bmp");
    ESPATHSetExecPath(installation);
}

}  // namespace
