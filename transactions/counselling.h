#pragma once

#include "transactions/layout.h"

namespace tr6918 {  // the company's counselling types, by which the result of a call is named
constexpr int length = 161;
constexpr NextBlock next{{130, 11}};
constexpr Field companyId{141, 11};
constexpr Field mode{152, 1};   // '1' list
constexpr Field group{153, 1};  // always '7'
constexpr RowBlock types{{153, 3}, 156, 52};
namespace type {
constexpr Field sequence{0, 11}, group{11, 5}, code{16, 5}, name{21, 30};
constexpr Field isUsed{51, 1};  // '0': only older calls have it
}  // namespace type
}  // namespace tr6918

namespace tr6920 {  // the result of a call; the reply has no data
constexpr int length = 178;
constexpr Field callKey{130, 20}, companyId{150, 11}, userKey{161, 11}, type{172, 5}, olderRecords{177, 1};
}  // namespace tr6920
