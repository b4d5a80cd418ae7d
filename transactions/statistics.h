#pragma once

#include "transactions/layout.h"

namespace tr6401 {  // a page of the company's calls, one by one
constexpr int length = 213;
constexpr Field use{88, 1};  // comes back: '2' for a file, else '0'
constexpr Field companyId{130, 11}, pageSize{141, 3}, page{144, 5};
constexpr Field from{149, 10}, to{159, 10};  // yyyymmddhh
constexpr Field direction{169, 1};           // '0' all, '1' received, '2' sent
constexpr Field state{170, 2};               // '0' all, else that of a call
constexpr Field searchField{172, 1};         // '0' all, '1' extension, '2' user's name, '3' number, '4' customer's name
constexpr Field searchText{173, 40};
namespace reply {
constexpr Field total{130, 5};
constexpr RowBlock calls{{135, 5}, 140, 272};
}  // namespace reply
namespace call {
constexpr Field userName{71, 20}, extension{91, 20}, begun{111, 14}, ended{125, 14}, seconds{139, 5};
constexpr Field direction{144, 1};  // '0' received, '1' sent
constexpr Field state{145, 2};      // 11 connected, 21 missed, 22 missed while busy, 31 failed
constexpr Field number{147, 40}, customerName{187, 40}, key{227, 20}, customerKey{247, 20}, result{267, 5};
}  // namespace call
}  // namespace tr6401

namespace tr6501 {  // the calls of a company beside those of its whole industry
constexpr int length = 168;
constexpr Field companyId{130, 11}, unit{141, 1}, from{142, 8}, to{150, 8};  // as in callcounts
constexpr Field group{158, 5}, industry{163, 5};
namespace reply {
constexpr int length = 251;
constexpr Field received{141, 20}, sent{161, 20}, ofAllReceived{181, 20}, ofAllSent{201, 20};
constexpr Field companies{221, 10}, users{231, 10}, ofAllUsers{241, 10};
}  // namespace reply
}  // namespace tr6501
