/*
 * Checks what programs hand each other and what they keep encrypted: keyed hex and command
 * arguments, which can be read once, and sealed secrets, which open only unchanged. The fixture
 * turns XDG_DATA_HOME to one folder for all tests, as the key made there by the first has to serve
 * the later ones. Each failed reading gives an empty text or a record that is not valid, and no
 * exception.
 */
#include "common/secrets.h"

#include "common/cipher.h"
#include "common/CommandRecord.h"
#include "tests/support/TemporaryFolder.h"

#include <gtest/gtest.h>

#include <cstdlib>

namespace {

// Programs make the user's key once; the first test to need it makes it here.
const std::string& DataFolder() {
    // Static, so that the folder lasts until the program ends; one for each test would take the
    // key away from the next.
    static const TemporaryFolder folder;
    static const std::string path = folder.Path("");
    return path;
}

class Secrets : public testing::Test {
protected:
    Secrets() { setenv("XDG_DATA_HOME", DataFolder().c_str(), 1); }
};

TEST_F(Secrets, CommandsComeBackByteForByte) {
    std::string data(256, '\0');
    // Each byte value occurs once, so zeros and bytes that are no text are tried too.
    for (std::size_t i = 0; i < data.size(); ++i) data[i] = static_cast<char>(i);
    const CString hex = EncodeKeyedHex(data);
    // Two digits for each byte leave no room for a key, so DecodeKeyedHex has to find it
    // elsewhere.
    EXPECT_EQ(hex.GetLength(), 512);
    EXPECT_NE(EncodeKeyedHex(data), hex);
    EXPECT_EQ(DecodeKeyedHex(hex.Text()), data);
    EXPECT_EQ(DecodeKeyedHex(hex.Text()), "") << "a key is good for one use";
    EXPECT_EQ(DecodeKeyedHex("../../key"), "");
    EXPECT_STREQ(BytesToHex("\xAB\x01"), "ab01");
}

TEST_F(Secrets, OneProgramReadsTheOthersCommand) {
    CommandRecord command;
    command.userId = "0215881001";
    // No such window exists; the number only has to come through unchanged.
    command.SetStarter(reinterpret_cast<HWND>(1234567890));
    const CString argument = command.Argument();
    ASSERT_EQ(argument.GetLength(), CommandRecord::argumentLength);
    // This reading uses the argument up, which is why the same text is not valid below.
    const CommandRecord read(argument);
    EXPECT_TRUE(read.IsValid());
    EXPECT_STREQ(read.userId.Text(), "0215881001");
    EXPECT_EQ(read.Starter(), reinterpret_cast<HWND>(1234567890));
    EXPECT_FALSE(CommandRecord(argument).IsValid()) << "an argument is good for one start";
    EXPECT_FALSE(CommandRecord(argument.Left(150)).IsValid());
    EXPECT_FALSE(CommandRecord(argument.Left(150) + "00").IsValid());
}

TEST_F(Secrets, OpenOnlyUnchanged) {
    const CString sealed = SealSecret("비밀번호1!");
    EXPECT_EQ(OpenSecret(sealed.Text()), "비밀번호1!");
    EXPECT_NE(SealSecret("비밀번호1!"), sealed);
    std::string changed = sealed.Text();
    // Picks a digit that surely differs, whatever the last one is.
    changed.back() = changed.back() == '0' ? '1' : '0';
    EXPECT_EQ(OpenSecret(changed), "");
    EXPECT_EQ(OpenSecret("ab01"), "");
    EXPECT_EQ(OpenSecret(""), "");
}

TEST_F(Secrets, TheKeyIsTheUsersAlone) {
    // Makes the key if this test runs first or alone.
    SealSecret("x");
    using enum std::filesystem::perms;
    EXPECT_EQ(std::filesystem::status(DataFolder() + "pelta/key").permissions(), owner_read | owner_write);
}

}  // namespace
