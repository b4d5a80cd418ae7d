#pragma once

#include "transactions/layout.h"

// The add-on services that companies pay for. Dates are yyyymmdd.

namespace tr9202 {  // who a company is, for its invoices
constexpr int length = 152;
constexpr NextBlock next{{130, 11}};
constexpr Field companyId{141, 11};
constexpr RowBlock records{{152, 3}, 155, 1638};
namespace record {
constexpr Field businessNumber{50, 30}, name{80, 50}, representative{141, 40}, address{219, 120}, type{699, 120}, item{819, 120};
constexpr Field firstContact{997, 40}, firstPhone{1077, 20}, firstEmail{1097, 80};
constexpr Field secondContact{1177, 40}, secondPhone{1257, 20}, secondEmail{1277, 80};
constexpr Field key{1372, 11}, branch{1383, 20}, salesPerson{1403, 20};
}  // namespace record
}  // namespace tr9202

namespace tr9203 {  // one registration changed, or renewed; the reply has no data
constexpr int length = 296;
constexpr Field mode{130, 1};  // '1' renewed for its next period, '2' changed
constexpr Field key{131, 11}, companyId{142, 11}, registered{186, 8}, service{194, 11}, line{205, 20}, unitPrice{225, 11};
constexpr Field quantity{236, 11}, unit{247, 1}, period{248, 4}, start{252, 8}, end{260, 8}, stop{268, 8};
constexpr Field payment{276, 4}, paid{280, 8}, invoiced{288, 8};
}  // namespace tr9203

namespace tr9205 {  // all companies' registrations
constexpr int length = 233;
constexpr NextBlock next{{130, 11}};
constexpr Field askedBy{141, 11};
constexpr Field dateKind{152, 1};  // '0' any, '1' registered, '2' start, '3' end, '4' stop, '5' paid, '6' invoiced
constexpr Field from{153, 8}, to{161, 8};
constexpr Field service{169, 2};   // "99": all
constexpr Field payment{171, 1};   // '0': all
constexpr Field invoiced{172, 1};  // '1' yes, '2' no
constexpr Field customer{173, 40}, line{213, 20};
namespace reply {
constexpr int length = 170;
constexpr Field total{144, 4}, supply{148, 11}, withTax{159, 11};
constexpr RowBlock registrations{{141, 3}, 170, 205};
}  // namespace reply
namespace registration {
constexpr Field key{0, 11}, registered{11, 8}, secondKey{19, 11}, customer{30, 40}, line{70, 20}, service{90, 11};
constexpr Field unitPrice{101, 11}, quantity{112, 11}, supply{123, 11}, withTax{134, 11}, period{145, 4};
constexpr Field unit{149, 1};  // '0' days, '1' months, '2' years
constexpr Field start{150, 8}, end{158, 8}, stop{166, 8};
constexpr Field payment{174, 4};  // 1 cash, 2 direct debit
constexpr Field paid{178, 8}, invoiced{186, 8}, companyId{194, 11};
}  // namespace registration
}  // namespace tr9205
