#include "transactions/merging.h"

#include <algorithm>
#include <iterator>

TrRequest Merged(TrRequest typed, const TrRow& before, const TrRow& now, const std::vector<FieldPair>& fields) {
    for (const FieldPair& field : fields)
        if (typed.Row().Text(field.sent) == before.Text(field.sent)) typed.Text(field.sent, now.Text(field.read));
    return typed;
}

KeptRow Merged(const KeptRow& typed, const KeptRow& before, KeptRow now, const std::vector<Field>& fields) {
    for (const Field field : fields)
        if (typed.Text(field) != before.Text(field)) now.Set(field, typed.Text(field));
    return now;
}

std::vector<TrRow> AllRows(const std::vector<TrReply>& blocks, const RowBlock& rows) {
    std::vector<TrRow> all;
    for (const TrReply& block : blocks) std::ranges::copy(block.Rows(rows), std::back_inserter(all));
    return all;
}
