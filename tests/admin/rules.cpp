/*
 * Checks the rules for billing periods, prices, credit and company lines by plain calls, with no
 * window or server. Most tests run a table of cases, where the dates, amounts and codes show the
 * limits of a rule. The line rules depend on order: a product is chosen first, then the recording,
 * then the link, and each choice is judged by those before it.
 */
#include "admin/billing/billingrules.h"
#include "admin/credit/credit.h"
#include "admin/lines/linerules.h"
#include "transactions/billingperiods.h"

#include <gtest/gtest.h>

namespace line = tr9004::line;

TEST(BillingRules, FollowTheCalendar) {
    using enum PeriodUnit;
    // A period starts on the first of the month after registration, and payment is due on the 10th
    // of the month after its end. The start counts as a day, so 29 days from 20240201 end on
    // 20240229. A length of 0 gives a start alone, and an incomplete date gives three empty texts.
    const struct {
        const char* registered;
        int length;
        PeriodUnit unit;
        const char *start, *end, *due;
    } cases[] = {
        {"20240115", 1, Month, "20240201", "20240229", "20240310"},
        {"20231205", 24, Month, "20240101", "20251231", "20260110"},
        {"20240215", 1, Year, "20240301", "20250228", "20250310"},
        {"20240115", 29, Day, "20240201", "20240229", "20240310"},
        {"20240115", 0, Month, "20240201", "", ""},
        {"2024011", 1, Month, "", "", ""},
    };
    for (const auto& each : cases) {
        const BillingPeriod period = PeriodFromNextMonth(each.registered, each.length, each.unit);
        EXPECT_EQ(period.start + " " + period.end + " " + period.due, CString(each.start) + " " + each.end + " " + each.due)
            << each.registered << " " << each.length;
    }
    const BillingPeriod next = PeriodAfter("20240331", 1, Month);
    EXPECT_EQ(next.start + next.end + next.due, "202404012024043020240510");
}

TEST(BillingRules, KnowWhichPeriodIsBilledAlready) {
    namespace sold = tr9204::registration;
    KeptRow april(tr9204::registrations.rowLength);
    for (const auto& [field, text] :
         {std::pair{sold::line, "0215881001"}, {sold::service, "9"}, {sold::start, "20240401"}, {sold::end, "20240430"}})
        april.Set(field, text);
    const auto isBilled = [&](const char* line, int service, const char* start, const char* end) {
        return IsBilled({april}, line, service, {.start = start, .end = end});
    };
    EXPECT_TRUE(isBilled("0215881001", 9, "20240401", "20240430"));
    // An overlap is enough: the year contains the billed April without being equal to it.
    EXPECT_TRUE(isBilled("0215881001", 9, "20240101", "20241231"));
    EXPECT_FALSE(isBilled("0215881001", 9, "20240501", "20240531"));
    EXPECT_FALSE(isBilled("0215881001", 5, "20240401", "20240430"));
    EXPECT_FALSE(isBilled("0215881004", 9, "20240401", "20240430"));
}

TEST(BillingRules, PriceAServiceByItsUnit) {
    EXPECT_EQ(UnitPrice("9", PeriodUnit::Month, "20240101"), 5000);
    EXPECT_EQ(UnitPrice("5", PeriodUnit::Year, "20240101"), 100000);
    // A day costs the monthly 5000 divided by the days of that month, rounded down: 5000 / 31
    // gives 161 in January and 5000 / 30 gives 166 in April.
    EXPECT_EQ(UnitPrice("9", PeriodUnit::Day, "20240101"), 161);
    EXPECT_EQ(UnitPrice("9", PeriodUnit::Day, "20240401"), 166);
    EXPECT_EQ(UnitPrice("10", PeriodUnit::Day, "20240401"), 0);
}

TEST(Credit, IsWhatWasPaidWithoutItsTax) {
    // Tax is a tenth on top of the credit, so 100 paid is 90.9 and rounds to 91, leaving 9. Credit
    // and tax always add up to the payment in these cases. The largest amount times 100 would not
    // fit in a 32-bit int.
    const struct {
        int paid;
        const char* deal;
        int credit, tax;
    } cases[] = {
        {110000, "1", 100000, 10000}, {100, "1", 91, 9}, {110000, branchDeal, 110000, 0}, {99'999'999, "1", 90'909'090, 9'090'909}};
    for (const auto& each : cases) {
        const CreditPayment payment = SplitPayment(each.paid, each.deal);
        EXPECT_EQ(payment.credit, each.credit);
        EXPECT_EQ(payment.tax, each.tax);
    }
}

TEST(LineRules, LetALineBeRecordedOnlyAsItsProductAllows) {
    const struct {
        const char *product, *recording, *link;
        bool mayRecord, mayLink;
    } cases[] = {
        {"1", "1", "0", true, false}, {"1", "2", "0", true, true},  {"3", "1", "X", false, true}, {"3", "2", "0", true, true},
        {"9", "2", "0", true, false}, {"9", "2", "2", true, true},  {"9", "3", "X", false, true}, {"5", "4", "1", true, false},
        {"2", "2", "1", true, true},  {"2", "5", "X", false, true},
    };
    for (const auto& each : cases) {
        CompanyLine tested;
        Choose(tested, line::product, each.product);
        // WhyNot gives the reason against a choice, so an empty text means that it is allowed.
        EXPECT_EQ(WhyNot(tested, line::recordType, each.recording).IsEmpty(), each.mayRecord) << each.product << each.recording;
        Choose(tested, line::recordType, each.recording);
        EXPECT_EQ(WhyNot(tested, line::recordLink, each.link).IsEmpty(), each.mayLink)
            << each.product << each.recording << each.link;
    }
}

TEST(LineRules, ClearWhatAnotherProductHasNoPlaceFor) {
    CompanyLine tested;
    Choose(tested, line::product, "9");
    EXPECT_EQ(tested.Text(line::recordType) + tested.Text(line::recordLink), "2X");
    tested.Set(line::recordServer, "10.0.0.1");
    // Choosing a product also clears fields it has no use for: 3 drops the record server, and 1
    // later drops the exchange address.
    Choose(tested, line::product, "3");
    EXPECT_EQ(tested.Text(line::recordServer), "");
    EXPECT_TRUE(MayChange(tested, line::exchangeAddress));
    tested.Set(line::exchangeAddress, "10.0.0.2");
    Choose(tested, line::product, "1");
    EXPECT_EQ(tested.Text(line::exchangeAddress), "");
}

TEST(LineRules, RefuseAQuotaBelowWhatIsUsed) {
    CompanyLine tested;
    // The quota is a code and not a number of lamps: 2 suffices for the 12 in use, 1 does not, and
    // 0 is accepted too.
    tested.Set(line::lampCount, "00012");
    EXPECT_FALSE(WhyNot(tested, line::lamps, "1").IsEmpty());
    EXPECT_TRUE(WhyNot(tested, line::lamps, "2").IsEmpty());
    EXPECT_TRUE(WhyNot(tested, line::lamps, "0").IsEmpty());
}
