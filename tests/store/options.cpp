/*
 * Checks the options the store holds for each user: the defaults, what is written to UserInfo.dat
 * and what a later load brings back. Load reads the file from the test's temporary folder, setters
 * change the values in memory, and WriteUserEnvInfo puts them in the file. Some options stand in a
 * section shared by all users, others under the user's own name.
 */
#include "store/Ledgerbase.h"
#include "tests/support/TemporaryFolder.h"

#include <gtest/gtest.h>

namespace {

class Options : public testing::Test {
protected:
    void Load(const char* id) { LoadUserEnvInfo(id, folder.Path("").c_str()); }

    TemporaryFolder folder;
};

TEST_F(Options, UnknownUsersHaveFixedValues) {
    // Setting an option of a user who was never loaded has no effect, so the size stays L.
    SetReceptionSize("nobody", 'S');
    EXPECT_EQ(GetReceptionSize("nobody"), 'L');
    // Here the unknown user differs from a loaded one, who starts with 0.
    EXPECT_EQ(GetOpenNewScreen("nobody"), 1);
    EXPECT_STREQ(GetRecordPath("nobody"), "");

    Load("loaded");
    EXPECT_EQ(GetReceptionSize("loaded"), 'L');
    EXPECT_EQ(GetOpenNewScreen("loaded"), 0);
    SetReceptionSize("loaded", 'S');
    EXPECT_EQ(GetReceptionSize("loaded"), 'S');
}

TEST_F(Options, SomeAreKeptInTheSettingsFile) {
    // Only the upper-case NO switches off: AUTOSTART=no reads as 1, AUTOLOGIN=NO as 0. Of the four
    // windows two remain, as x is malformed and weekday 7 is past the last one, 6.
    folder.Write("UserInfo.dat",
                 "[USERINFO]\r\nAUTOSTART=no\r\nAUTOLOGIN=NO\r\n[kim]\r\nMSGLASTSENDNO=021234567\r\n"
                 "EXCEPTFWDNO=15881234\r\nEXCEPTFWDTIME=2,900,1800;3,900,1800;x;7,900,1800;\r\n");
    Load("kim");
    EXPECT_EQ(GetAutoStart("kim"), 1);
    EXPECT_EQ(GetAutoLogin("kim"), 0);
    EXPECT_STREQ(GetMsgLastSendNo("kim"), "021234567");
    CString number;
    std::vector<_ESFWDExceptInfo> windows;
    EXPECT_EQ(GetFWDExceptInfo("kim", number, windows), 1);
    EXPECT_STREQ(number, "15881234");
    EXPECT_EQ(windows.size(), 2U);

    SetAutoStart("kim", 0);
    SetMsgLastSendNo("kim", "031");
    WriteUserEnvInfo("kim");
    // Changed in memory but not written, so the 0 below can only come from the file.
    SetAutoStart("kim", 1);
    Load("kim");
    EXPECT_EQ(GetAutoStart("kim"), 0);
    EXPECT_STREQ(GetMsgLastSendNo("kim"), "031");
    EXPECT_EQ(GetFWDExceptInfo("kim", number, windows), 1);
}

// Its own copy of what all share must not undo one user's choice when everybody's options are written at the end, nor that of
// another program.
TEST_F(Options, OneUsersChoiceHoldsForAll) {
    Load("choi");
    Load("jung");
    SetAutoStart("choi", 0);
    EXPECT_EQ(GetAutoStart("jung"), 0);
    // Stands for another program's write. The new file has no AUTOSTART, so the 0 found at the end
    // must come from the two writes that follow, and these must leave AUTOLOGIN alone.
    folder.Write("UserInfo.dat", "[USERINFO]\r\nAUTOLOGIN=NO\r\n");
    WriteUserEnvInfo("choi");
    WriteUserEnvInfo("jung");
    Load("jung");
    EXPECT_EQ(GetAutoStart("jung"), 0);
    EXPECT_EQ(GetAutoLogin("jung"), 0);
}

TEST_F(Options, MessageSettingsHaveDefaultsUntilSet) {
    Load("lee");
    _ESAutoLetterInfo info;
    GetAutoLetterInfo("lee", info);
    // Compares 23 bytes from weekdays on as one text, blanks and zeros included, so a change to
    // the layout there shows up here.
    EXPECT_EQ(std::string(info.weekdays.bytes, 23), "11111110900180000070200");
    EXPECT_EQ(info.direction, ChosenCalls::Incoming);

    info.state = AutoMessages::InUse;
    info.from = "1000";
    SetAutoLetterInfo("lee", info);
    SetAutoLetterCallStatus("lee", 1, 2);
    SetAutoLetterSendPhoneNO("lee", " 010-1234-5678 ");
    // The first number is kept as 11 digits and this one as 8, so the last three must be cleared.
    SetAutoLetterSendPhoneNO("lee", "1588-1234");
    GetAutoLetterInfo("lee", info);
    EXPECT_EQ(info.from, "1000");
    EXPECT_EQ(info.callState, "2");
    EXPECT_STREQ(info.senderNumber.Text(), "15881234") << "nothing of a longer number stays behind";

    _ESWebLinkInfo link;
    // The old address must be overwritten even for an unknown user: the whole struct becomes a 1
    // and 386 blanks, 387 bytes.
    link.url = "old";
    GetWebLinkInfo("nobody", link);
    const std::string notInUse = "1" + std::string(386, ' ');  // no call opens what was never set
    EXPECT_EQ(std::string(reinterpret_cast<const char*>(&link), sizeof link), notInUse);
    GetWebLinkInfo("lee", link);
    EXPECT_EQ(std::string(reinterpret_cast<const char*>(&link), sizeof link), notInUse);
}

TEST_F(Options, DefaultMessagesAreTwo) {
    Load("park");
    SetBaseMsgTemplate("park", 2, "안녕하세요");
    // Number 3 is out of range: the text is dropped, and reading it gives an empty text, as 0
    // does.
    SetBaseMsgTemplate("park", 3, "x");
    EXPECT_STREQ(GetBaseMsgTemplate("park", 2), "안녕하세요");
    EXPECT_STREQ(GetBaseMsgTemplate("park", 0), "");
    EXPECT_STREQ(GetBaseMsgTemplate("park", 3), "");
}

}  // namespace
