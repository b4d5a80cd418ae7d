/*
 * Keeps the companies' advance payments, lists message prices and shows how much of its payments
 * each company has used. Adding or withdrawing a payment also moves the points in the company's
 * own entry by what is left of that payment, so both change before the one Save. Points are in
 * whole won, so amounts are divided by 100 on the way. AutomaticMessageUsers adds the payments up
 * anew for each request.
 */
#include "transactions/credit.h"

#include "outside/operator/answers.h"
#include "outside/operator/companyusers.h"

#include <numeric>

namespace {

// The table "payments": what companies have paid in advance for messages. Its amounts and prices are in hundredths of a won.
const FieldColumns newPayment{
    {tr9006::companyId, "company"}, {tr9006::amount, "amount"},        {tr9006::deal, "deal"},   {tr9006::shortPrice, "short"},
    {tr9006::longPrice, "long"},    {tr9006::picturePrice, "picture"}, {tr9006::month, "month"},
};

// The result is in hundredths too. atof reads an empty text as 0, so a payment with nothing used
// yet counts in full.
double Left(const Entry& payment) {
    return std::atof(payment.Text("amount")) - std::atof(payment.Text("used"));
}

void FillPayment(TrWriter& row, const Entry& payment) {
    using namespace tr9006::payment;
    const CString registered = payment.Text("registered");
    Fill(row,
         {{key, "key"},
          {amount, "amount"},
          {used, "used"},
          {deal, "deal"},
          {shortPrice, "short"},
          {longPrice, "long"},
          {picturePrice, "picture"},
          {month, "month"},
          {registeredBy, "by"}},
         payment);
    // Payments writes registered as fourteen digits: the first eight are the date, the rest the
    // time.
    row.Text(date, registered.Left(8)).Text(tr9006::payment::time, registered.Mid(8)).Number(tr9006::payment::left, Left(payment));
}

// A negative amount takes points away. With 1200 points, 500000 hundredths lead to 6200. The new
// total is rounded to whole points, and nothing happens if the company isn't found.
void AddPoints(Exchange& exchange, const CString& company, double hundredths) {
    Entry* entry = exchange.company["company"].Find("id", company);
    if (entry) entry->Set("points", CString::Formatted("%.0f", std::atof(entry->Text("points")) + hundredths / 100));
}

TrRecord Payments(Exchange& exchange) {
    using namespace tr9006;
    const TrRow& request = exchange.request;
    const CString asked = request.Text(mode), company = request.Text(companyId);
    Table& payments = exchange.company["payments"];
    if (!exchange.company["company"].Find("id", company)) return exchange.RefuseMissing("회사를");
    std::vector<const Entry*> listed = Matching(payments, "company", company);
    // Matching keeps the order of the table, so after reversing, the payment added last is listed
    // first.
    std::ranges::reverse(listed);
    if (asked == "1") {
        RowBlock page = reply::payments;
        page.most = request.Number(pageSize);
        TrRecord reply = exchange.List(reply::length, next, page, listed, FillPayment);
        return reply.Text(mode, asked), reply;
    }
    // Modes 2 and 3 share the steps below: a new payment is stored first and then found by its
    // key, like one that is to be withdrawn.
    CString paymentKey = request.Text(key);
    if (asked == "2") {
        if (request.LongNumber(amount) <= 0) return exchange.Refuse(422, "충전금액이 없습니다.");
        paymentKey = CString::Formatted("%020d", payments.NextNumber("key"));
        Entry& added = payments.FindOrAdd("key", paymentKey);
        Store(added, newPayment, request);
        added.Set("registered", Now("%Y%m%d%H%M%S"));
        added.Set("by", exchange.userId);
    }
    const Entry* changed = payments.Find("key", paymentKey);
    // The key of another company's payment gets the same answer as an unknown key.
    if (!changed || !SameText(changed->Text("company"), company)) return exchange.RefuseMissing("충전 내역을");
    // As used is in hundredths, a payment can be withdrawn until a whole won of it is spent: 99
    // passes, 100 is refused. Only what is left is then taken from the points.
    if (asked == "3" && std::atof(changed->Text("used")) >= 100) return exchange.Refuse(409, "이미 사용한 충전금액입니다.");
    AddPoints(exchange, company, asked == "2" ? Left(*changed) : -Left(*changed));
    TrRecord reply = exchange.Reply(reply::length);
    reply.Text(mode, asked).Number(reply::payments.count, 0);
    TrWriter row = reply.AddRow(reply::payments);
    FillPayment(row, *changed);
    // The payment goes only after the row is filled, since changed points into the table.
    if (asked == "3") payments.Remove("key", paymentKey);
    exchange.company.Save();
    return reply;
}

TrRecord Prices(Exchange& exchange) {
    using namespace tr9007;
    const auto all = All(exchange.company["message-prices"]);
    return exchange.List(length, {}, prices, all,
                         {{price::amount, "amount"},
                          {price::deal, "deal"},
                          {price::shortPrice, "short"},
                          {price::longPrice, "long"},
                          {price::picturePrice, "picture"}});
}

// Who has paid for messages, with the prices of the last payment.
TrRecord AutomaticMessageUsers(Exchange& exchange) {
    using namespace tr9019;
    const TrRow& request = exchange.request;
    Table users;
    for (const Entry& each : exchange.company["company"].entries) {
        const std::vector<const Entry*> payments = Matching(exchange.company["payments"], "company", each.Text("id"));
        // The sums are in won: payments of 1000000 and 500000 give 15000 charged. If 900000 of
        // that is used, spent is 9000 and the rate 60. With nothing charged the rate is 0, which
        // avoids a division by zero.
        const auto sum = [&](const char* column) {
            return std::accumulate(payments.begin(), payments.end(), 0.0,
                                   [=](double total, const Entry* one) { return total + std::atof(one->Text(column)) / 100; });
        };
        const double charged = sum("amount"), spent = sum("used"), rate = charged > 0 ? 100 * spent / charged : 0;
        const bool isAsked = each.Text("name").Find(request.Text(name)) >= 0 &&
                             (request.Text(companyId).IsEmpty() || SameText(each.Text("id"), request.Text(companyId)));
        // The rate is compared before rounding but shown rounded, so 99.6 appears as 100 and still
        // doesn't count as used up.
        const bool isUsedUp = rate >= 100 && request.Text(withoutUsedUp) == "1";
        if (payments.empty() || !isAsked || rate < request.Number(leastRate) || isUsedUp) continue;
        // The row starts as a copy of the last payment, for its prices, its time and who
        // registered it. The copied column used belongs to that one payment, so the company's
        // total goes into spent.
        Entry& user = users.entries.emplace_back(*payments.back());
        user.Set("id", each.Text("id"));
        user.Set("name", each.Text("name"));
        const std::pair<const char*, double> amounts[] = {
            {"rate", rate}, {"paid", charged}, {"spent", spent}, {"left", charged - spent}};
        for (const auto& [column, amount] : amounts) user.Set(column, CString::Formatted("%.0f", amount));
    }
    RowBlock page = companies;
    page.most = 20;
    return exchange.List(companies.first, next, page, All(users),
                         {{company::id, "id"},
                          {company::name, "name"},
                          {company::rate, "rate"},
                          {company::paid, "paid"},
                          {company::used, "spent"},
                          {company::left, "left"},
                          {company::shortPrice, "short"},
                          {company::longPrice, "long"},
                          {company::picturePrice, "picture"},
                          {company::registered, "registered"},
                          {company::registeredBy, "by"}});
}

}  // namespace

// In 9006, mode 1 only lists, while 2 and 3 change payments and points.
Answers CreditAnswers() {
    return {
        {9006, Payments, {tr9006::mode, "1", "23", ForStaff}, {}},
        {9007, Prices, ForStaff, {}},
        {9019, AutomaticMessageUsers, ForStaff, {}},
    };
}
