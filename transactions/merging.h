#pragma once

#include "transactions/KeptRow.h"
#include "transactions/TrReply.h"
#include "transactions/TrRequest.h"

#include <vector>

// Two users change one record: what one of them saves must not undo the other.

// A field as a reply has it, and as the request that saves it.
struct FieldPair {
    Field read, sent;
};

// What the user has typed since `before`, a request with all as it was loaded; in the other fields what the server has now.
TrRequest Merged(TrRequest typed, const TrRow& before, const TrRow& now, const std::vector<FieldPair>& fields);
// The same for a list's row: the one that the server has now, with those fields that the user has changed.
KeptRow Merged(const KeptRow& typed, const KeptRow& before, KeptRow now, const std::vector<Field>& fields);

// Of a list that came in blocks, and as long as these are kept.
std::vector<TrRow> AllRows(const std::vector<TrReply>& blocks, const RowBlock& rows);
