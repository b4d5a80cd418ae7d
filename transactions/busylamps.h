#pragma once

#include "store/records.h"
#include "transactions/layout.h"

class TrRow;

namespace tr3039 {  // a user's presence, and the options of the busy-lamp panel; the reply has the same fields
constexpr int length = 435;
constexpr Field mode{130, 1};  // '1' read, '2' save
constexpr Field companyId{131, 11}, userKey{142, 11};
constexpr Field subject{153, 5};  // '1' presence, '2' common options, '3' lamps, '5' bar, '6' speed-dial keys
constexpr Field userId{158, 40}, label{198, 50}, zero{433, 1}, style{434, 1};
constexpr Field presence{248, 5};                                                                             // of subject 1
constexpr Field firstPage{248, 5}, clickAction{253, 10}, onTop{263, 20}, position{283, 50}, links{333, 100};  // 2
constexpr Field barFormat{248, 5}, lampsInRow{253, 10};                                                       // 5
constexpr Field keyMenu{248, 5};                                                                              // 6
}  // namespace tr3039

namespace tr3040 {  // the company's options for busy lamps
constexpr int length = 161;
constexpr NextBlock next{{131, 11}, NextBlock::More::IfOne};
constexpr Field mode{130, 1};  // '1' read, '2' save, '3' delete
constexpr Field companyId{142, 11};
constexpr Field subject{153, 5};  // '1' partner companies, '2' reasons of absence, '3' minutes until away
constexpr RowBlock records{{158, 3}, 161, 302, 13};
namespace record {
constexpr Field key{0, 11}, label{11, 50}, zero{301, 1};
constexpr Field partnerId{61, 50}, partnerNumber{111, 40}, sharedLines{151, 50}, partnerName{201, 100};  // of subject 1
constexpr Field code{61, 20}, name{81, 30}, icon{111, 40}, isUnused{151, 50};                            // 2
constexpr Field minutes{61, 20};                                                                         // 3
}  // namespace record
}  // namespace tr3040

_ESBLFList ReadLampLine(const TrRow& row);  // a row of tr9207
