#pragma once

#include "store/records.h"
#include "transactions/layout.h"

class TrRequest;
class TrRow;

constexpr int mostLamps = 50;  // of a user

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

TrRequest LampOptionsRequest(const _ESUserInfo& user, const char* mode, const char* subject, HWND replyTo);  // tr3039

namespace tr3040 {  // the company's options for busy lamps
constexpr int length = 161;
constexpr NextBlock next{{131, 11}, NextBlock::More::IfOne, NextBlock::Mark::Both};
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

namespace tr3041 {  // a company's lines that another one may watch
constexpr int length = 167;
constexpr NextBlock next{{131, 11}, NextBlock::More::IfOne};
constexpr Field mode{130, 1};                            // '1' list, '2' add, '3' take away
constexpr Field nextRow{131, 11}, moreFollows{88, 1};    // of a long list that is sent: from where it goes on; comes back
constexpr Field companyId{142, 11}, partnerId{153, 11};  // whose lines, and who may watch them
constexpr RowBlock lines{{164, 3}, 167, 23, 170};
namespace line {
constexpr Field key{0, 11}, userKey{11, 12};
}
namespace reply {
constexpr RowBlock lines{{164, 3}, 167, 103};
namespace line {
constexpr Field key{0, 11}, userKey{11, 11}, name{22, 40}, userId{63, 40};
}
}  // namespace reply
}  // namespace tr3041

namespace tr3042 {  // companies that fit a search
constexpr int length = 323;
constexpr NextBlock next{{130, 50}};
constexpr Field userKey{180, 11};
constexpr Field searchedField{191, 1};  // '1' name, '3' number, '4' line, '5' id, '6' representative, '7' contact
constexpr Field searched{192, 116}, connectionAddress{308, 15};
namespace reply {
constexpr RowBlock companies{{180, 5}, 185, 136};
}
namespace company {
constexpr Field id{0, 11}, name{11, 60}, number{71, 20}, connectionAddress{105, 15}, secondAddress{120, 15};
}
}  // namespace tr3042

namespace tr3043 {  // the companies whose lines the user's company may watch
constexpr int length = 157;
constexpr NextBlock next{{130, 11}, NextBlock::More::UnlessZero, NextBlock::Mark::Both};
constexpr Field companyId{141, 11}, kind{152, 5};  // kind "1"
constexpr RowBlock partners{{157, 3}, 160, 86};
namespace partner {
constexpr Field id{11, 11}, name{22, 40};
}
}  // namespace tr3043

namespace tr3044 {  // all companies that share lines with the user's
constexpr int length = 164;
constexpr Field companyId{141, 11}, userKey{152, 11}, kind{163, 1};  // kind '1'
constexpr RowBlock partners{{164, 3}, 167, 74};
namespace partner {
constexpr Field id{0, 11}, name{11, 40}, number{51, 20};
}
}  // namespace tr3044

namespace tr9208 {  // a user's speed-dial keys
constexpr int length = 4318;
constexpr NextBlock next{{130, 11}, NextBlock::More::IfOne, NextBlock::Mark::Both};
constexpr Field mode{141, 1};  // '1' read; to save '3' first, without keys, then '2' with them
constexpr Field companyId{142, 11}, userKey{153, 11}, kind{164, 1};  // kind '2'
constexpr RowBlock keys{{165, 3}, 168, 83, 50};
namespace key {
constexpr Field name{0, 40}, number{40, 20}, customerKey{60, 20}, position{80, 3};  // positions count from 1
}
}  // namespace tr9208

_ESBLFList ReadLampLine(const TrRow& row);       // a row of tr9207
_ESBLFList ReadCompanyLine(const TrRow& row);    // a row of tr9004
_ESBLFList ReadSharedLine(const TrRow& row);     // a row of tr3041
_ESDialList ReadSpeedDialKey(const TrRow& row);  // a row of tr9208
