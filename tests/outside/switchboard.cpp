/*
 * Plays calls on a Switchboard directly, without a server. Its commands return an empty text when
 * they succeed and a reason when they are refused. Sides puts the state of all parties into one
 * line of text, which the tests compare after the commands; TakeChanges shows which sides have
 * ended meanwhile.
 */
#include "outside/exchange/Switchboard.h"

#include <gtest/gtest.h>

namespace {

constexpr const char *one = "0215881001", *two = "0215881002", *three = "0215881003", *outside = "01012345678";

struct Exchange601 : testing::Test {
    // The function finds the line for a number or extension: "602" gives the second line, and an
    // empty text means that the number is outside. It compares exactly, so the board itself must
    // drop the hyphen of "60-2" before asking.
    Switchboard board{1, [](const CString& number, const CString&) {
                          for (const CString line : {one, two, three}) {
                              if (number == line || number == "60" + line.Right(1)) return line;
                          }
                          return CString();
                      }};

    // What everyone does: "1:talks 2:held".
    std::string Sides() {
        // The order must be that of CallSide::State, whose value is the index.
        constexpr const char* names[] = {"dials", "rings", "talks", "held", "over"};
        std::string text;
        // Sides are listed by party, not by time, and named by the last digit, so the outside
        // number is 8. Someone with two calls appears twice, as in "1:held 1:dials".
        for (const CString who : {one, two, three, outside}) {
            for (const CallSide& side : board.SidesOf(who)) {
                text += (text.empty() ? "" : " ") + who.Right(1).Text() + ":" + names[static_cast<int>(side.state)];
            }
        }
        return text;
    }
};

}  // namespace

TEST_F(Exchange601, CarriesACallThroughAllThatCanHappenToIt) {
    struct Step {
        const char* what;
        std::function<CString()> act;
        const char* sides;
    };
    // Each step starts from what the one before has left, so their order can't be changed. In a
    // conference the first line keeps a side for each of its two calls, hence "1:talks 1:talks".
    // When the second line leaves, the side that belonged to that call goes with it.
    const Step steps[] = {
        {"from outside", [&] { return board.Call(outside, one); }, "1:rings 8:dials"},
        {"answered", [&] { return board.Answer(one); }, "1:talks 8:talks"},
        {"held", [&] { return board.Hold(one); }, "1:held 8:talks"},
        {"asks a colleague meanwhile", [&] { return board.Call(one, "60-2"); }, "1:held 1:dials 2:rings 8:talks"},
        {"who answers", [&] { return board.Answer(two); }, "1:held 1:talks 2:talks 8:talks"},
        {"all in one call", [&] { return board.Confer(one, one); }, "1:talks 1:talks 2:talks 8:talks"},
        {"with a third colleague", [&] { return board.Confer(one, "603"); }, "1:talks 1:talks 2:talks 3:rings 8:talks"},
        {"who is busy", [&] { return board.HangUp(three); }, "1:talks 1:talks 2:talks 8:talks"},
        {"who leaves", [&] { return board.HangUp(two); }, "1:talks 8:talks"},
        {"handed over", [&] { return board.Transfer(one, "602"); }, "2:rings 8:talks"},
        {"picked up by another", [&] { return board.Pickup(three, "602"); }, "3:talks 8:talks"},
        {"over for both", [&] { return board.HangUp(outside); }, ""},
    };
    for (const Step& step : steps) {
        EXPECT_EQ(step.act(), "") << step.what;
        EXPECT_EQ(Sides(), step.sides) << step.what;
    }
}

TEST_F(Exchange601, ForwardsCallsAndNeverInCircles) {
    EXPECT_EQ(board.Forward(one, "602"), "");
    // Both forwards are followed in turn: a call to the first line passes the second and rings
    // outside.
    EXPECT_EQ(board.Forward(two, outside), "");
    board.Call(three, one);
    EXPECT_EQ(Sides(), "3:dials 8:rings");
    board.AnswerOutside(0);
    EXPECT_EQ(Sides(), "3:talks 8:talks");
    board.HangUp(three);
    // Now the first line forwards to the second and the second back to the first. The call must
    // still come to an end of its own, with a single side for the caller.
    board.Forward(two, one);
    board.Call(three, one);
    EXPECT_EQ(board.SidesOf(three).size(), 1u);
    board.HangUp(three);
    // An empty target ends the forwarding. The second line still forwards to the first, but that
    // doesn't matter for a call that goes to the first directly.
    board.Forward(one, "");
    board.Call(three, one);
    EXPECT_EQ(Sides(), "1:rings 3:dials");
}

TEST_F(Exchange601, KeepsTwoCallsFromOneNumberApart) {
    board.Call(outside, one);
    board.Call(outside, one);
    const std::vector<CallSide> calls = board.SidesOf(one);
    ASSERT_EQ(calls.size(), 2u);
    EXPECT_NE(calls[0].key, calls[1].key);
    board.Answer(one);
    board.Answer(one);
    // The second Answer takes the call that is still waiting, so the line is now at the later of
    // the two.
    EXPECT_EQ(board.At(one)->key, calls[1].key);
}

TEST_F(Exchange601, RefusesWhatCannotBe) {
    board.Call(outside, two);
    const std::function<CString()> impossible[] = {
        [&] { return board.Call(one, "601"); },    [&] { return board.Call(one, ""); },
        [&] { return board.Answer(one); },         [&] { return board.HangUp(one); },
        [&] { return board.Hold(one); },           [&] { return board.Unhold(one); },
        [&] { return board.Pickup(one, "603"); },  [&] { return board.Transfer(one, "603"); },
        [&] { return board.Confer(one, one); },    [&] { return board.Transfer(two, outside); },
        [&] { return board.Forward(one, "601"); },
    };
    // Shows the index of the command that was wrongly accepted, counted from 0. This needs the
    // loop variable to be a reference into the array.
    for (const auto& act : impossible) EXPECT_NE(act(), "") << &act - impossible;
    // The refused commands must have left the one ringing call as it was.
    EXPECT_EQ(Sides(), "2:rings 8:dials");
}

TEST_F(Exchange601, KeepsTheCallOfAThirdPartyAsLongAsHeIsThere) {
    board.Call(outside, one);
    board.Answer(one);
    board.Call(one, two);
    // The colleague is joined while his phone still rings. He takes part once he answers.
    board.Confer(one, one);
    EXPECT_EQ(Sides(), "1:talks 1:dials 2:rings 8:talks");
    board.Answer(two);
    EXPECT_EQ(Sides(), "1:talks 1:talks 2:talks 8:talks");
    // The outside party leaves, but the two lines go on talking, and the first is left with one
    // side whose other end is the colleague.
    board.HangUp(outside);
    EXPECT_EQ(Sides(), "1:talks 2:talks");
    EXPECT_EQ(board.At(one)->other, two);
    board.HangUp(one);
    EXPECT_EQ(Sides(), "");
}

TEST_F(Exchange601, TellsACallThatAColleagueTookFromAMissedOne) {
    // Lists the lines whose side has ended since the last time, as TakeChanges hands out a change
    // once. The outside party is left out.
    const auto ends = [&] {
        std::string text;
        for (const CallSide& side : board.TakeChanges())
            if (side.state == CallSide::State::Over && side.isLine)
                text += side.number.Right(1).Text() + (side.wentOn ? ":went on " : ":over ");
        return text;
    };
    board.Call(outside, one);
    board.Pickup(two, "601");
    EXPECT_EQ(ends(), "1:went on ");
    // The second line had answered, so its side is simply over, although the call goes on
    // elsewhere. Only a line that was still ringing "went on", as the third does below.
    board.Transfer(two, "603");
    EXPECT_EQ(ends(), "2:over ");
    board.Transfer(three, "601");
    EXPECT_EQ(ends(), "3:went on ");
    // The caller gives up while the first line rings, and nobody has taken the call: this is the
    // missed one.
    board.HangUp(outside);
    EXPECT_EQ(ends(), "1:over ");
}

TEST_F(Exchange601, LetsWhoeverGetsTheForwardedCallsRingTheLineItself) {
    board.Forward(one, "602");
    // Following the forward would lead the call back to the one who dials.
    EXPECT_EQ(board.Call(two, "601"), "");
    EXPECT_EQ(Sides(), "1:rings 2:dials");
}
