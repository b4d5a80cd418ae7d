#pragma once

#include "transactions/layout.h"

// The add-on services that companies pay for. Dates are yyyymmdd.

enum class PeriodUnit : char { Day = '0', Month = '1', Year = '2' };

namespace tr9202 {  // who a company is, for its invoices
constexpr int length = 152;
constexpr NextBlock next{{130, 11}};
constexpr Field companyId{141, 11};
constexpr RowBlock records{{152, 3}, 155, 1638};
namespace record {
constexpr Field kind{0, 50}, businessNumber{50, 30}, name{80, 50}, registeredBy{130, 11}, representative{141, 40}, opened{181, 8};
constexpr Field corporateNumber{189, 30}, address{219, 120}, addressRest{339, 120}, headOffice{459, 120}, headOfficeRest{579, 120};
constexpr Field type{699, 120}, item{819, 120}, reason{939, 50}, issued{989, 8};
constexpr Field firstContact{997, 40}, firstTitle{1037, 40}, firstPhone{1077, 20}, firstEmail{1097, 80};
constexpr Field secondContact{1177, 40}, secondTitle{1217, 40}, secondPhone{1257, 20}, secondEmail{1277, 80};
constexpr Field isFixed{1357, 1};  // '0': can't be ticked
constexpr Field registered{1358, 8}, key{1372, 11}, branch{1383, 20}, salesPerson{1403, 20};
constexpr Field industryGroup{1423, 5}, industry{1428, 5}, standardIndustry{1433, 5}, statisticsReason{1438, 50};
}  // namespace record
}  // namespace tr9202

namespace tr9200 {  // one such record saved or deleted
constexpr int length = 1376;
constexpr Field mode{130, 1};  // '1' new, '2' change, '3' delete
constexpr Field key{131, 11}, companyId{142, 11}, registeredBy{153, 11}, userKey{164, 11}, kind{175, 50}, businessNumber{225, 30};
constexpr Field name{255, 50}, representative{305, 40}, opened{345, 8}, corporateNumber{353, 30}, address{383, 120};
constexpr Field addressRest{503, 120}, headOffice{623, 120}, headOfficeRest{743, 120}, type{863, 120}, item{983, 120};
constexpr Field reason{1103, 50}, issued{1153, 8}, industryGroup{1161, 5}, industry{1166, 5}, statisticsReason{1176, 50};
namespace reply {
constexpr int length = 152;
constexpr Field key{130, 11};
}  // namespace reply
}  // namespace tr9200

namespace tr9201 {  // its contact persons saved; the reply has no data
constexpr int length = 501;
constexpr Field key{130, 11}, firstContact{141, 40}, firstTitle{181, 40}, firstPhone{221, 20}, firstEmail{241, 80};
constexpr Field secondContact{321, 40}, secondTitle{361, 40}, secondPhone{401, 20}, secondEmail{421, 80};
}  // namespace tr9201

namespace tr9204 {  // what a company has bought
constexpr int length = 152;
constexpr NextBlock next{{130, 11}};
constexpr Field companyId{141, 11};
constexpr RowBlock registrations{{141, 3}, 144, 143};
namespace registration {
constexpr Field key{0, 11}, registered{11, 8}, line{19, 20}, service{39, 11}, unitPrice{50, 11}, quantity{61, 11}, supply{72, 11};
constexpr Field withTax{83, 11}, period{94, 4}, start{99, 8}, end{107, 8}, stop{115, 8}, payment{123, 4};
constexpr CodeField<PeriodUnit> unit{98};
constexpr Field paid{127, 8}, invoiced{135, 8};
}  // namespace registration
}  // namespace tr9204

namespace tr9203 {  // one registration changed; the reply has no data
constexpr int length = 296;
constexpr Field mode{130, 1};  // '1' new, also for its next period, '2' change, '3' delete
constexpr Field key{131, 11}, companyId{142, 11}, branch{153, 11}, business{164, 11}, userKey{175, 11}, registered{186, 8},
    service{194, 11}, line{205, 20}, unitPrice{225, 11};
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
constexpr CodeField<PeriodUnit> unit{149};
constexpr Field start{150, 8}, end{158, 8}, stop{166, 8};
constexpr Field payment{174, 4};  // 1 cash, 2 direct debit
constexpr Field paid{178, 8}, invoiced{186, 8}, companyId{194, 11};
}  // namespace registration
}  // namespace tr9205
