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

namespace tr6919 {  // when a user is asked for the result of a call; the reply has the same fields
constexpr int length = 172;
constexpr Field mode{130, 1};  // '1' read, '2' save
constexpr Field companyId{131, 11}, userKey{142, 11};
constexpr Field settings{153, 19};
namespace setting {
constexpr Field isUnused{0, 1};  // '1': nobody is asked, the usual type is kept
constexpr Field usualType{1, 5};
constexpr Field direction{6, 1};          // '0' outgoing, '1' incoming, '2' both
constexpr Field moment{7, 1};             // '0' when it rings, '1' when it is answered, '2' when it is over
constexpr Field isUnusedForMissed{8, 1};  // the same for missed calls
constexpr Field missedType{9, 5}, minutes{14, 5};
}  // namespace setting
}  // namespace tr6919
