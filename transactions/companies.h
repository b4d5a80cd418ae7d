#pragma once

#include "transactions/layout.h"

constexpr int operatorsCompany = 2;  // looks after the others

namespace tr9003 {  // companies that fit a search
constexpr int length = 308;
constexpr NextBlock next{{130, 50}};
constexpr Field userKey{180, 11};
constexpr Field kind{191, 1};  // '1' name, '2' registered, '3' number, '4' line, '5' id, '6' representative, '7' contact
constexpr Field searched{192, 100}, from{292, 8}, to{300, 8};
namespace reply {
constexpr RowBlock companies{{180, 5}, 185, 105};
}
namespace company {
constexpr Field id{0, 11}, name{11, 60}, number{71, 20}, registeredDate{91, 8}, registeredTime{99, 6};
}
}  // namespace tr9003

namespace tr9001 {  // a customer company read or saved by the operator
constexpr int length = 661;
constexpr Field savesKnown{88, 1};  // of a save: '1' a new company, '2' a known one
constexpr Field userKey{130, 11}, companyId{141, 11}, userName{152, 20};
constexpr Field mode{172, 1};  // '0' read, '1' save
constexpr Field name{173, 60}, representativeName{233, 20}, contact{253, 20}, contactTitle{273, 20}, email{293, 50},
    mobile{343, 20};
constexpr Field fax{363, 20}, representative{383, 20}, address1{403, 100}, address2{503, 100}, reserved{608, 18}, branch{626, 11};
constexpr Field isBranch{637, 1}, salesPerson{638, 11}, viewSetting{649, 1}, privacy{650, 1}, statisticsSite{651, 8};
constexpr Field noStatistics{659, 1}, partnerBranch{660, 1};
namespace reply {
constexpr int length = 766;
constexpr Field mode{130, 1}, companyId{131, 11}, name{142, 60}, representativeName{202, 20}, contact{222, 20},
    contactTitle{242, 20};
constexpr Field email{262, 50}, mobile{312, 20}, fax{332, 20}, representative{352, 20}, address1{372, 100}, address2{472, 100};
constexpr Field reserved{577, 18}, points{595, 11}, branch{606, 11}, branchName{617, 50}, isBranch{667, 1}, salesPerson{668, 11};
constexpr Field salesPersonName{679, 50}, memoKey{729, 11}, viewSetting{740, 1}, privacy{741, 1}, statisticsSite{742, 8};
constexpr Field noStatistics{750, 1}, connectionAddress{751, 15};
}  // namespace reply
}  // namespace tr9001

namespace tr2020 {  // the memo that the operator keeps of a company
constexpr int length = 152;
constexpr Field kind{130, 11};  // always 2
constexpr Field key{141, 11};
namespace reply {
constexpr int length = 4141;
constexpr Field text{141, 4000};
}  // namespace reply
}  // namespace tr2020

namespace tr2022 {  // the same saved
constexpr int length = 4141;
constexpr Field key{130, 11}, text{141, 4000};
}  // namespace tr2022

namespace tr9015 {  // the operator's sales branches
constexpr int length = 141;
constexpr NextBlock next{{130, 11}};
constexpr RowBlock branches{{141, 3}, 144, 31};
namespace branch {
constexpr Field key{0, 11}, name{11, 20};
}
}  // namespace tr9015

namespace tr9016 {  // the sales persons of one
constexpr int length = 152;
constexpr NextBlock next{{130, 11}};
constexpr Field branch{141, 11};
constexpr RowBlock persons{{152, 3}, 155, 111};
namespace person {
constexpr Field key{0, 11}, name{11, 20}, userId{31, 40}, extension{71, 20}, line{91, 20};
}
}  // namespace tr9016
