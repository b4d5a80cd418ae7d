/*
 * Checks the per-user lists of the store: how they are replaced, extended, copied out and searched
 * for numbers. The store is shared by the whole process, so the fixture loads a user named after
 * the running test and no test meets another's entries.
 */
#include "store/Ledgerbase.h"

#include <gtest/gtest.h>

namespace {

_tagESTemplate Entry(const char* first, const char* second = "") {
    _tagESTemplate entry;
    entry.first = first;
    entry.second = second;
    return entry;
}

class Lists : public testing::Test {
protected:
    Lists() { LoadUserEnvInfo(id, ""); }

    const char* id = testing::UnitTest::GetInstance()->current_test_info()->name();
};

TEST_F(Lists, AreReplacedAndCopiedOut) {
    std::vector<_ESGroupMng> groups;
    EXPECT_EQ(GetGroupMngList(id, groups), 0);
    // The second call replaces the first, leaving two entries. Each Get appends them to the
    // caller's vector, so two calls make 2 + 2 = 4.
    SetGroupMngList(id, std::vector<_ESGroupMng>(3));
    SetGroupMngList(id, std::vector<_ESGroupMng>(2));
    EXPECT_EQ(GetGroupMngList(id, groups), 1);
    EXPECT_EQ(GetGroupMngList(id, groups), 1);
    EXPECT_EQ(groups.size(), 4U) << "the caller's own entries stay";
}

TEST_F(Lists, ASecondEntryLimitsWhatAUserMaySee) {
    SetCallMsgQueryKind(id, 0);
    EXPECT_TRUE(IsAllowNumber(id, "02"));
    SetCallMsgQueryKind(id, 1);
    // FALSE replaces the list and TRUE below adds to it. With the one entry 031, kind 1 allows
    // just the user's own number; with 032 added, kind 0 allows 032 but no longer 02.
    SetAdminPermitList(id, {Entry("031")}, FALSE);
    EXPECT_TRUE(IsAllowNumber(id, id));
    EXPECT_FALSE(IsAllowNumber(id, "031"));
    SetCallMsgQueryKind(id, 0);
    SetAdminPermitList(id, {Entry("032")}, TRUE);
    EXPECT_TRUE(IsAllowNumber(id, "032"));
    EXPECT_FALSE(IsAllowNumber(id, "02"));
    EXPECT_FALSE(IsAllowNumber("nobody", "nobody"));

    std::vector<_ESBLFList> lines(1);
    EXPECT_TRUE(IsBLFAllowNumber(id, id));
    lines[0].userId = "kim";
    SetBLFPermit(id, lines, FALSE);
    EXPECT_FALSE(IsBLFAllowNumber(id, "kim"));
    SetBLFPermit(id, lines, TRUE);
    EXPECT_TRUE(IsBLFAllowNumber(id, "kim"));
}

TEST_F(Lists, NumbersAreFoundInTheirFields) {
    SetPopupNumber(id, 0, {Entry("x", "0212345678")});
    EXPECT_TRUE(IsAppointerNumber(id, "0212345678"));
    // The length cuts the text after ten digits and two blanks, so the words behind them play no
    // part.
    EXPECT_TRUE(IsAppointerNumberA(id, "0212345678   and more", 12));
    EXPECT_FALSE(IsAppointerNumber(id, "x"));
    SetCallBackList(id, {Entry("01012345678")});
    // Stored as bare digits, yet found with dashes and a trailing blank, 14 characters in all.
    EXPECT_TRUE(IsCallbackNumber(id, "010-1234-5678 ", 14));
}

TEST_F(Lists, AnEmptyListOfFailuresHasNoMessage) {
    SetFailMsgList(id, {Entry("010")}, {.text = "text"});
    std::vector<_tagESTemplate> failed;
    EXPECT_EQ(GetFailMsgList(id, failed).text, "text");
    EXPECT_EQ(failed.size(), 1U);
    // The text passed along with an empty list is not kept.
    SetFailMsgList(id, {}, {.text = "text"});
    EXPECT_EQ(GetFailMsgList(id, failed).text, "");
    EXPECT_FALSE(IsValidFailMsg(id));
}

}  // namespace
