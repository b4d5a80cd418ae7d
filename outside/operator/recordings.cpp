#include "transactions/recordings.h"

#include "outside/operator/answers.h"
#include "outside/operator/CustomerIndex.h"

namespace {

TrRecord CustomersWithNumbers(Exchange& exchange) {
    TrRecord reply = exchange.Reply(tr2021::reply::customers.first);
    reply.Number(tr2021::reply::customers.count, 0);
    const CustomerIndex customers(exchange.company);
    for (const TrRow& asked : exchange.request.Rows(tr2021::numbers)) {
        const CString number = asked.Text(tr2021::number::number);
        TrWriter row = reply.AddRow(tr2021::reply::customers);
        row.Text(tr2021::customer::row, asked.Text(tr2021::number::row)).Text(tr2021::customer::number, number);
        if (const Entry* customer = customers.WithNumber(number, exchange.OwnCompany()))
            row.Text(tr2021::customer::name, customer->Text("name"));
    }
    return reply;
}

TrRecord KeepRecording(Exchange& exchange) {
    const TrRow& request = exchange.request;
    const CString path = request.Text(tr3037::path);
    if (path.IsEmpty()) return exchange.Refuse(422, "녹취 파일이 없습니다.");
    Store(exchange.company["recordings"].FindOrAdd("path", path),
          {{tr3037::userId, "user"}, {tr3037::number, "number"}, {tr3037::moment, "moment"}}, request);
    exchange.company.Save();
    return exchange.Reply(trheader::size);
}

}  // namespace

Answers RecordingAnswers() {
    return {
        {2021, CustomersWithNumbers, ForUsers, {}},
        {3037, KeepRecording, ForOwner, {{"users", tr3037::userId}, {"recordings", tr3037::path}}},
    };
}
