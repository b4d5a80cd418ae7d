/*
 * Checks the process-wide register of users: who is current, who is the main one, and how entries
 * are found and replaced by id. Lookups fill a struct the caller passes in, and its userId says
 * whom to look for. What one step stores the next relies on, so the order of the steps matters.
 */
#include "platform/controls/CMenu.h"
#include "platform/window/CWnd.h"
#include "store/Ledgerbase.h"

#include <gtest/gtest.h>

namespace {

_ESUserInfo User(const char* id, const char* line = "1") {
    _ESUserInfo user;
    user.userId = id;
    user.lineNumber = line;
    user.phoneType = LineProduct::Dcs;
    return user;
}

// The store lives as long as the process, so its users are met in one order.
TEST(Users, TheFirstOneNamedIsTheMainUser) {
    _ESUserInfo out = User("untouched");
    GetUserInfo(out);
    EXPECT_STREQ(out.userId.Text(), "untouched");
    EXPECT_EQ(GetPhoneType("nobody"), 0);

    const FixedText<40> field("0701234567");
    // The whole 40-byte field is passed; what follows the number must not become part of the id.
    SetCurrentID(field.bytes, sizeof field);
    EXPECT_STREQ(GetCurrentID(), "0701234567");
    EXPECT_STREQ(GetMainID(), "0701234567");

    SetUserInfo(User("0701234567", "20"));
    SetUserInfo(User("07012345678", "10"));  // another user, though the number begins alike
    GetMainUserInfo(out);
    EXPECT_STREQ(out.userId.Text(), "0701234567");
    EXPECT_EQ(GetPhoneType("0701234567"), 3);

    // The same id again replaces the entry, so the count stays at two and the line becomes 21.
    AddSubUserInfo(User("0701234567", "21"));
    std::vector<CString> ids{"old"};
    // The list is emptied before it is filled: the old entry is gone.
    GetAllUserID(ids);
    EXPECT_EQ(ids.size(), 2U);
    GetUserInfo(out);
    EXPECT_STREQ(out.lineNumber.Text(), "21");
}

TEST(Users, CallIdentifiersAreKeptUnderTheirKey) {
    SetCallUniqueInfo("line", {{"a", "b", "c"}});
    _ESCallUniqueMng call;
    GetCallUniqueInfo("other", call);
    EXPECT_STREQ(call.texts[0], "");
    GetCallUniqueInfo("line", call);
    EXPECT_STREQ(call.texts[2], "c");
}

}  // namespace
