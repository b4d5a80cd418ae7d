#pragma once

#include "transactions/layout.h"

namespace tr2021 {  // whose numbers these are
constexpr int length = 144;
constexpr Field companyId{130, 11};
constexpr RowBlock numbers{{141, 3}, 144, 25, 91};
namespace number {
constexpr Field row{0, 5}, number{5, 20};  // the row of the list that asks comes back
}
namespace reply {
constexpr RowBlock customers{{141, 3}, 144, 76};
}
namespace customer {
constexpr Field row{0, 5}, number{5, 20}, name{36, 40};
}
}  // namespace tr2021

namespace tr3037 {  // a recording has been put on a server; the reply has no data
constexpr int length = 349;
constexpr Field companyId{130, 11}, userKey{141, 11}, userId{152, 40}, extension{192, 20}, number{212, 20}, moment{232, 14};
constexpr Field olderRecords{246, 1}, isOnDealersServer{247, 1}, path{248, 100}, isUploaded{348, 1};
}  // namespace tr3037
