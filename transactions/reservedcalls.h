#pragma once

#include "transactions/layout.h"

namespace tr3007 {  // a call reserved, and what became of it
constexpr int length = 781;
constexpr Field key{130, 11}, userKey{141, 11}, companyId{152, 11}, userId{163, 40};
constexpr Field customerName{225, 20}, customerNumber{245, 20}, memo{265, 320}, moment{585, 14}, lead{599, 11};
constexpr Field extension{610, 20};  // rings when nobody handles the alarm
constexpr Field reason{630, 50};
constexpr Field kind{680, 1};  // '0' reserve or change, '1' called, '2' at another time, '3' cancelled, '4' as '2' once again
namespace reply {
constexpr Field key{130, 11};
}
}  // namespace tr3007

namespace tr0902 {  // a reserved call is due
constexpr int length = 501;
constexpr Field key{130, 11}, reservedBy{152, 20}, customerName{245, 20}, customerNumber{265, 20}, memo{285, 100};
constexpr Field moment{385, 14}, lead{399, 11}, extension{410, 20};
}  // namespace tr0902
