#pragma once

#include "transactions/layout.h"

namespace tr9005 {  // sender numbers that the operator has registered for customers
constexpr int length = 283, savedLength = 342;
constexpr NextBlock next{{130, 50}, NextBlock::More::IfOne};
constexpr Field userKey{180, 11}, companyId{191, 11}, userId{202, 40};
constexpr Field mode{242, 1};  // '1' list, '2' save, '3' delete
constexpr Field kind{243, 1};  // '0' by date, '1' number, '2' customer
constexpr Field searched{244, 20}, from{264, 8}, to{272, 8}, pageSize{280, 3};
constexpr RowBlock saved{{280, 3}, 283, 59, 1};
namespace entry {
constexpr Field key{0, 11}, number{11, 20}, refusals{31, 14}, customer{45, 14};
}
namespace reply {
constexpr int length = 246;
constexpr RowBlock entries{{243, 3}, 246, 73};
}  // namespace reply
namespace listed {
constexpr Field key{0, 11}, number{11, 20}, registered{31, 14}, refusals{45, 14}, customer{59, 14};
}
}  // namespace tr9005
