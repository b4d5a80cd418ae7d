#pragma once

#include "transactions/layout.h"

namespace tr1000 {  // a user's program reports what happens to the line's call
constexpr int length = 485;
constexpr Field phase{130, 1};  // as in tr0901
constexpr Field companyId{131, 11}, userKey{142, 11}, userId{153, 40}, callKey{193, 20}, otherNumber{213, 20}, time{233, 14};
constexpr Field kind{247, 1};  // 'R': a reserved call, whose key the text is
constexpr Field customerKey{248, 11}, recording{283, 102}, text{385, 100};
}  // namespace tr1000
