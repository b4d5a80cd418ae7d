#pragma once

#include "transactions/layout.h"

namespace tr1000 {  // a user's program reports what happens to the line's call
constexpr int length = 485;
constexpr Field phase{130, 1};  // as in tr0901
constexpr Field companyId{131, 11}, userKey{142, 11}, userId{153, 40}, callKey{193, 20}, otherNumber{213, 20};
constexpr Field moment{233, 14};
constexpr Field kind{247, 1};  // 'R': a reserved call, whose key the text is
constexpr Field customerKey{248, 11}, dialled{259, 1}, recording{283, 102}, text{385, 100};
}  // namespace tr1000

namespace tr3005 {  // a page of the calls with customers, the latest first
constexpr int length = 260;
constexpr Field use{88, 1};  // comes back: '1' a customer's first page, '2' for a file, else '0'
constexpr Field pageSize{192, 3}, page{195, 5}, from{200, 8}, to{208, 8};
constexpr Field direction{216, 1};  // '0' all, '1' incoming, '2' outgoing, '3' missed, '4' incoming and outgoing
constexpr Field searchField{217,
                            1};     // '0' all, '1' customer's name, '2' number, '3' extensions, '4' user's name, '5' customer's key
constexpr Field phoneKind{218, 1};  // '0' all, else one ahead of a call's
constexpr Field searchText{219, 40}, olderRecords{259, 1};
namespace reply {
constexpr Field total{130, 5};
constexpr RowBlock calls{{135, 5}, 140, 476};
}  // namespace reply
namespace call {
constexpr Field customerKey{0, 11};  // 0: no known customer. The call itself is known by its own key.
constexpr Field date{11, 8}, time{19, 6}, duration{25, 6}, userName{31, 40}, state{71, 2}, customerName{73, 40};
constexpr Field userExtension{113, 20}, number{133, 20}, secondNumber{153, 20}, thirdNumber{173, 20}, memo{193, 100};
constexpr Field key{293, 20};
constexpr Field hasMore{313, 1};  // '1': the whole memo comes with tr3028
constexpr Field end{314, 14}, extension{328, 11}, recording{339, 100}, result{439, 5}, userKey{444, 11};
constexpr Field phoneKind{455, 1};  // '0' ordinary, '1' mobile of the company, '2' recorded face to face
constexpr Field ownNumber{456, 20};
}  // namespace call
}  // namespace tr3005

namespace tr3027 {  // a page of the calls that have a memo; it is asked for as in tr3005
constexpr int length = 278;
using tr3005::use, tr3005::pageSize, tr3005::page, tr3005::from, tr3005::to;
constexpr Field searchField{216, 1};  // '0' all, '1' customer's name, '2' number
constexpr Field searchText{217, 40}, extension{257, 11}, olderRecords{277, 1};
namespace reply {
using tr3005::reply::total;
constexpr RowBlock calls{{135, 5}, 140, 268};
}  // namespace reply
namespace call {
constexpr Field date{11, 8}, time{19, 6}, userName{25, 40}, state{65, 2}, customerName{67, 40}, extension{107, 20};
constexpr Field number{127, 20}, memo{147, 100}, hasMore{247, 1}, key{248, 20};  // as in tr3005
}  // namespace call
}  // namespace tr3027

namespace tr3010 {  // a call's memo saved or deleted; the reply has no data
constexpr int length = 1201;
constexpr Field deletes{88, 1};  // '0'; comes back
constexpr Field companyId{130, 11}, userId{141, 40}, callKey{181, 20}, memo{201, 1000};
}  // namespace tr3010

namespace tr3028 {  // a call's whole memo
constexpr int length = 213;
constexpr Field use{88, 1};  // comes back: '2' for a file
constexpr Field callKey{192, 20}, olderRecords{212, 1};
namespace reply {
constexpr int length = 1150;
constexpr Field callKey{130, 20}, memo{150, 1000};
}  // namespace reply
}  // namespace tr3028
