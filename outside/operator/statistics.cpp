#include "transactions/statistics.h"

#include "outside/operator/answers.h"

namespace {

constexpr int hours = 24;

TrRecord CallsByHour(Exchange& exchange) {
    const TrRow& request = exchange.request;
    Table& users = exchange.company["users"];
    std::vector<const Entry*> targets;
    for (const TrRow& target : request.Rows(tr6312::targets)) {
        if (const Entry* user = users.Find("key", target.Text(tr6312::target))) targets.push_back(user);
    }
    const CString from = request.Text(tr6312::from), to = request.Text(tr6312::to);
    const auto fill = [&](TrWriter& row, const Entry& user) {
        int received[hours] = {}, sent[hours] = {};
        for (const Entry* call : Matching(exchange.company["calls"], "user", user.Text("id"))) {
            const CString moment = call->Text("begun"), day = moment.Left(8);
            const int hour = std::atoi(moment.Mid(8, 2));
            if (day < from || to < day || hour < 0 || hour >= hours) continue;
            ++(call->Text("direction") == "in" ? received : sent)[hour];
        }
        row.Text(tr6312::user::userId, user.Text("key"));
        for (int hour = 0; hour < hours; ++hour) {
            row.Number(tr6312::user::received.InGroup(hour, tr6312::user::hourLength), received[hour]);
            row.Number(tr6312::user::sent.InGroup(hour, tr6312::user::hourLength), sent[hour]);
        }
    };
    return exchange.List(tr6312::reply::length, tr6312::next, tr6312::reply::users, targets, fill);
}

}  // namespace

Answers StatisticsAnswers() {
    return {{6312, CallsByHour}};
}
