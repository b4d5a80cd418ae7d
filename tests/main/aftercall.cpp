/*
 * Checks after which call events an automatic message is due. Tell turns a short Event into a
 * server record and passes it to MessageDueFor, whose answer also depends on the events before it.
 * The fixture holds settings that a test changes between its checks.
 */
#include "main/server/aftercall.h"
#include "store/Ledgerbase.h"
#include "transactions/events.h"
#include "transactions/TrRecord.h"

#include <gtest/gtest.h>

namespace {

constexpr const char *user = "0215881001", *mobile = "01012345678";

// The defaults are an incoming call at noon on a working day, within all limits, so a case names
// only what differs.
struct Event {
    int code = trevent::call;
    const char* phase = "R";
    const char* number = mobile;
    const char* date = "20240304";  // a Monday
    const char* time = "120000";
    const char* lastMessage = "";
    int messagesToday = 0;
    const char* refuses = "0";
};

std::optional<_ESAutoLetterInfo> Tell(const Event& told) {
    TrRecord event(told.code, tr0901::length);
    event.Text(trheader::userId, user).Text(tr0901::userId, user).Text(tr0901::phase, told.phase);
    event.Text(tr0901::otherNumber, told.number).Text(tr0901::date, told.date).Text(tr0901::time, told.time);
    event.Text(tr0901::lastMessageDate, told.lastMessage).Number(tr0901::messagesSent, told.messagesToday);
    event.Text(tr0901::refusesMessages, told.refuses).Number(tr0901::customerCount, 1).Text(tr0901::customerKey, "00000000001");
    return MessageDueFor(TrReply(event.Record()));
}

class AfterCall : public testing::Test {
protected:
    AfterCall() {
        LoadUserEnvInfo(user, "");
        settings.state = "1";
        settings.direction = "1";
        settings.moment = "2";
        settings.missedCalls = "1";
        // The seven digits begin with Monday: Monday the 4th is accepted below and Saturday the
        // 9th is not.
        settings.weekdays = "1111100";
        settings.from = "0900";
        settings.to = "1800";
        settings.repeatDays = "7";
        settings.dailyLimit = "200";
        Set();
    }
    void Set() const { SetAutoLetterInfo(user, settings); }
    bool IsDueAfter(std::initializer_list<Event> events) const {
        Set();
        bool isDue = false;
        // All events are passed on, but only the answer to the last one counts.
        for (const Event& event : events) isDue = Tell(event).has_value();
        return isDue;
    }

    _ESAutoLetterInfo settings;
    static constexpr Event rings{}, answered{.code = trevent::otherCall, .phase = "L"},
        over{.code = trevent::otherCall, .phase = "O"};
};

TEST_F(AfterCall, FollowsTheCallToTheMomentThatIsSet) {
    // The moment "0" means the ringing, "1" the answer and "2" the end of the call. With
    // missedCalls at "1" a call that nobody answered is left out.
    EXPECT_TRUE(IsDueAfter({rings, answered, over}));
    EXPECT_FALSE(IsDueAfter({rings, over})) << "a missed call";
    settings.missedCalls = "0";
    EXPECT_TRUE(IsDueAfter({rings, over}));
    settings.moment = "1";
    EXPECT_TRUE(IsDueAfter({rings, answered}));
    EXPECT_FALSE(IsDueAfter({rings, answered, over}));

    // The phase is the same as for a ringing call; the code alone makes it an outgoing one.
    const Event dials{.code = trevent::otherCall};
    EXPECT_FALSE(IsDueAfter({dials, answered})) << "only incoming calls are wanted";
    settings.direction = "0";
    EXPECT_TRUE(IsDueAfter({dials}));
    EXPECT_FALSE(IsDueAfter({rings}));
}

TEST_F(AfterCall, KeepsToItsDaysHoursAndLimits) {
    settings.moment = "0";
    // The closing time 1800 includes its whole minute, so 18:00:59 still counts. From 26 February
    // to 4 March 2024 are the seven days required, from the 27th only six. With 199 messages sent
    // there is room for one more, with 200 there is none.
    const struct {
        Event event;
        bool isDue;
    } cases[] = {
        {{.time = "180059"}, true},          {{.time = "180100"}, false},          {{.time = "085959"}, false},
        {{.date = "20240309"}, false},       {{.number = "0215880000"}, false},    {{.number = "01212345678"}, false},
        {{.lastMessage = "20240226"}, true}, {{.lastMessage = "20240227"}, false},  // the week runs over the end of February
        {{.messagesToday = 199}, true},      {{.messagesToday = 200}, false},      {{.date = ""}, false},
    };
    for (const auto& each : cases)
        EXPECT_EQ(IsDueAfter({each.event}), each.isDue)
            << each.event.date << each.event.time << each.event.number << each.event.lastMessage;
}

TEST_F(AfterCall, ForgetsNobodyWhoRefusesMessages) {
    settings.moment = "0";
    EXPECT_FALSE(IsDueAfter({{.number = "01099990000", .refuses = "1"}}));
    // The second call no longer carries the refusal, so it must be remembered by number. A number
    // of its own keeps this away from the other tests.
    EXPECT_FALSE(IsDueAfter({{.number = "01099990000"}}));
    settings.state = "0";
    EXPECT_FALSE(IsDueAfter({rings}));
}

}  // namespace
