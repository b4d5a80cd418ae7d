#pragma once

#include "transactions/layout.h"

namespace tr9206 {  // the lines that a user's busy lamps may show
constexpr int length = 4282;
constexpr Field mode{130, 1};  // '2' first, without lines; then '1' with them
constexpr Field companyId{131, 11}, userKey{142, 11}, kind{153, 1};
constexpr RowBlock lines{{154, 3}, 157, 25, 165};
namespace line {
constexpr Field userKey{0, 11}, order{11, 3}, sharedCompanyId{14, 11};
}
namespace reply {
constexpr int length = 131;
}
}  // namespace tr9206

namespace tr9207 {  // the same lines as saved
constexpr int length = 164;
constexpr NextBlock next{{130, 11}, NextBlock::More::IfOne, {88, 1}};
constexpr Field companyId{141, 11}, userKey{152, 11}, kind{163, 1};
constexpr RowBlock lines{{164, 3}, 167, 113};
namespace line {
constexpr Field userKey{0, 11}, userId{11, 40}, extensionDial{51, 1}, name{52, 20}, extension{72, 20}, state{92, 2}, status{94, 5};
constexpr Field order{99, 3}, sharedCompanyId{102, 11};
}  // namespace line
}  // namespace tr9207
