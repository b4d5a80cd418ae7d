#include "transactions/HeardCalls.h"
#include "transactions/CallEvent.h"
#include "transactions/TrRecord.h"

#include <gtest/gtest.h>

namespace {

constexpr const char *own = "0215881001", *colleague = "0215881003", *none = "00000000000000";

struct Told {
    int code = trevent::otherCall;
    const char *phase = "", *state = "", *dialled = "", *line = own, *key = "1", *begun = none;
};

std::string Hear(HeardCalls& calls, const Told& told) {
    TrRecord event(told.code, tr0901::length);
    event.Text(trheader::userId, own).Text(tr0901::userId, told.line).Text(tr0901::callKey, told.key);
    event.Text(tr0901::phase, told.phase).Text(tr0901::state, told.state).Text(tr0901::dialled, told.dialled);
    event.Text(tr0901::beginTime, told.begun);
    return calls.Completed(TrReply(event.Record()));
}

}  // namespace

TEST(HeardCalls, KnowWhoCalledWhomHoweverTheServerSaysIt) {
    const struct {
        const char* what;
        std::vector<Told> events;
        bool isOutgoing;
    } cases[] = {
        {"the code says that it comes in", {{.code = trevent::call}}, false},
        {"or that it was dialled", {{.phase = "R"}}, true},
        {"and later events keep it", {{.phase = "R"}, {.phase = "L", .state = "12"}, {.phase = "O", .state = "13"}}, true},
        {"0901 wins", {{.phase = "R"}, {.code = trevent::call, .phase = "R", .dialled = "1"}}, false},
        {"and stays", {{.code = trevent::call}, {.phase = "R", .state = "21", .dialled = "1"}}, false},
        {"a colleague's rings", {{.phase = "R", .state = "11", .line = colleague}}, false},
        {"or dials", {{.phase = "R", .state = "21", .line = colleague}, {.phase = "O", .line = colleague}}, true},
        {"his lamp shows his other call", {{.phase = "R", .state = "22", .dialled = "0", .line = colleague}}, false},
        {"the beginning wasn't heard", {{.phase = "L", .state = "22", .dialled = "0"}}, true},
        {"nor has the lamp a call", {{.phase = "O", .state = "00", .dialled = "1"}}, true},
        {"another call of the line", {{.phase = "R"}, {.phase = "O", .key = "2"}}, false},
        {"calls without keys", {{.phase = "R", .key = ""}, {.phase = "O", .key = ""}}, false},
    };
    for (const auto& [what, events, isOutgoing] : cases) {
        HeardCalls calls;
        std::string last;
        for (const Told& event : events) last = Hear(calls, event);
        EXPECT_EQ(CallEvent(TrReply(last.data())).isOutgoing, isOutgoing) << what;
    }
}

TEST(HeardCalls, TellMissedOnesFromThoseThatWereAnswered) {
    HeardCalls calls;
    for (const char* key : {"1", "2"}) {
        const std::string rings = Hear(calls, {.code = trevent::call, .key = key});
        EXPECT_EQ(CallEvent(TrReply(rings.data())).phase, CallEvent::Phase::Rings);
    }
    Hear(calls, {.phase = "L", .key = "1"});
    for (const char* key : {"1", "2"}) {
        const std::string over = Hear(calls, {.phase = "O", .key = key});
        EXPECT_EQ(CallEvent(TrReply(over.data())).IsMissed(), CString(key) == "2") << key;
    }
}

TEST(HeardCalls, TakeNoCallForAnsweredWhoseStateSaysThatNobodyDid) {
    constexpr const char *begun = "20261224090000", *unanswered = "14";
    const auto isMissed = [](bool wasAnswered) {
        HeardCalls calls;
        Hear(calls, {.code = trevent::call});
        if (wasAnswered) Hear(calls, {.phase = "L"});
        return CallEvent(TrReply(Hear(calls, {.phase = "O", .state = unanswered, .begun = begun}).data())).IsMissed();
    };
    EXPECT_TRUE(isMissed(false));
    EXPECT_FALSE(isMissed(true)) << "the state is that of another call";
}

TEST(CallEvent, HasTheCallersNumberOrNone) {
    constexpr std::pair<const char*, const char*> cases[] = {{"01012345678", "01012345678"},
                                                             {"010-1234-5678", "01012345678"},
                                                             {"+8210123", "+8210123"},
                                                             {"anonymous", ""},
                                                             {"발신번호표시제한", ""}};
    for (const auto& [told, number] : cases) {
        TrRecord event(trevent::call, tr0901::length);
        event.Text(tr0901::otherNumber, told);
        EXPECT_STREQ(CallEvent(event.Row()).number, number);
    }
}

TEST(HeardCalls, LeaveToTheLampsWhatNeitherBeginsNorEndsACall) {
    HeardCalls calls;
    for (const char* phase : {"H", "", "X"}) {
        const std::string event = Hear(calls, {.phase = phase, .state = "12"});
        EXPECT_EQ(TrReply(event.data()).Code(), trevent::otherLineChanged) << phase;
        EXPECT_EQ(TrReply(event.data()).Text(tr0901::state), "12");
    }
}
