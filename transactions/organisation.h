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

namespace tr9107 {  // a rank or duty saved; the reply has no data
constexpr int length = 5646;
constexpr Field mode{130, 1};  // '1' add, '2' delete, '3' change
constexpr Field list{131, 1};  // as tr9106's
constexpr Field companyId{132, 11};
constexpr RowBlock entries{{143, 3}, 146, 55, 100};
}  // namespace tr9107

namespace tr9104 {  // the members of a department
constexpr int length = 151;
constexpr NextBlock next{{130, 5}};
constexpr Field companyId{135, 11}, department{146, 5};
namespace reply {
constexpr int length = 154;
}
constexpr RowBlock members{{151, 3}, 154, 187};
namespace member {
constexpr Field key{0, 11}, userKey{11, 11}, name{22, 50}, duty{97, 5}, userId{102, 20}, extension{122, 20}, line{142, 20};
constexpr Field mobile{162, 20}, order{182, 3};
constexpr Field flagA{185, 1}, flagB{186, 1};  // kept as they are; '0' and '1' for who is new
}  // namespace member
}  // namespace tr9104

namespace tr9103 {  // members added, deleted or changed
constexpr int length = 5850;
constexpr Field moves{88, 3};  // 0: only duties or numbers change
constexpr Field mode{130, 1};  // '1' add, '2' delete, '3' change
constexpr Field companyId{131, 11}, department{142, 5};
constexpr RowBlock members{{147, 3}, 150, 57, 100};
namespace member {
constexpr Field key{0, 11}, userKey{11, 11}, department{22, 5}, duty{27, 5}, mobile{32, 20}, flagA{52, 1}, flagB{53, 1},
    order{54, 3};
}
namespace reply {
constexpr int length = 150;
constexpr RowBlock members{{147, 3}, 150, 25};
constexpr Field key{0, 11}, userKey{11, 11};
}  // namespace reply
}  // namespace tr9103

namespace tr9105 {  // the order of a department's members; the reply has no data
constexpr int length = 5749;
constexpr Field companyId{130, 11}, department{141, 5};
constexpr RowBlock members{{146, 3}, 149, 14, 400};
namespace member {
constexpr Field key{0, 11}, order{11, 3};
}
}  // namespace tr9105
