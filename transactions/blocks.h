#pragma once

#include "transactions/TrReply.h"

#include <vector>

// Whether another block follows those that have come. One that repeats its key would follow for ever.
inline bool HasMore(const std::vector<TrReply>& blocks, const NextBlock& next) {
    const std::size_t count = blocks.size();
    const bool isRepeated = count > 1 && blocks[count - 1].Bytes(next.key) == blocks[count - 2].Bytes(next.key);
    return count > 0 && !isRepeated && blocks.back().HasMore(next);
}
