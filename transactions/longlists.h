#pragma once

#include "transactions/TrRequest.h"

#include <deque>
#include <functional>

// Lists that are sent, a few rows in each request.

// As many requests as a long list takes. A head that says "0" to more has all but the last say "1".
std::deque<TrRequest> InBlocks(const TrRequest& head, const RowBlock& rows, int count,
                               const std::function<void(TrWriter row, int index)>& fill);
// The same; all but the last say with which row the next one begins, where the record has a field for it.
std::deque<TrRequest> InSeveralRequests(const TrRequest& head, const RowBlock& rows, Field nextRow, int count,
                                        const std::function<void(TrWriter row, int index)>& fill);
