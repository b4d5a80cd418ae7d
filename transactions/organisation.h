#pragma once

#include "transactions/layout.h"

namespace tr9100 {  // the company's departments
constexpr int length = 151;
constexpr NextBlock next{{130, 5}};
constexpr Field companyId{135, 11}, most{146, 5};
namespace reply {
constexpr int length = 149;
}
constexpr RowBlock departments{{146, 3}, 149, 70};
namespace department {
constexpr Field code{0, 5}, parent{5, 5}, name{10, 50}, level{60, 5}, order{65, 5};
}
}  // namespace tr9100

namespace tr9101 {  // parent and order of every department; the reply has no data
constexpr int length = 6894;
constexpr Field companyId{130, 11};
constexpr RowBlock departments{{141, 3}, 144, 15, 450};
namespace department {
constexpr Field code{0, 5}, parent{5, 5}, order{10, 5};
}
}  // namespace tr9101

namespace tr9102 {  // one department added, deleted or renamed
constexpr int length = 201;
constexpr Field mode{130, 1};  // '1' add, '2' delete, '3' rename
constexpr Field companyId{131, 5}, code{136, 5}, parent{141, 5}, name{146, 50}, order{196, 5};
namespace reply {
constexpr int length = 141;
}
}  // namespace tr9102

namespace tr9106 {  // the company's ranks or duties
constexpr int length = 147;
constexpr Field list{130, 1};  // '1' ranks, '2' duties
constexpr NextBlock next{{131, 5}};
constexpr Field companyId{136, 11};
namespace reply {
constexpr int length = 150;
}
constexpr RowBlock entries{{147, 3}, 150, 55};
namespace entry {
constexpr Field code{0, 5}, name{5, 50};
}
}  // namespace tr9106
