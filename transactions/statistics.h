#pragma once

#include "transactions/layout.h"

namespace tr6312 {  // calls of users in each hour of the day
constexpr int length = 205;
constexpr NextBlock next{{130, 11}};
constexpr Field companyId{141, 11}, unit{152, 1}, period{153, 1}, details{154, 14}, from{174, 8}, to{182, 8}, results{190, 9};
constexpr RowBlock targets{.count = {199, 5}, .first = 204, .rowLength = 11, .behind = 1, .plainCount = true};
constexpr Field target{0, 11};
namespace reply {
constexpr int length = 151;
constexpr RowBlock users{{141, 10}, 151, 535};
}  // namespace reply
namespace user {
constexpr Field userId{0, 11};
constexpr Field received{55, 10}, sent{65, 10};  // of the first hour
constexpr int hourLength = 20;
}  // namespace user
}  // namespace tr6312
