#pragma once

#include "transactions/layout.h"

// What companies have paid in advance for messages. Amounts and prices are in hundredths of a won.

namespace tr9006 {  // a company's payments listed, one added or deleted
constexpr int length = 276;
constexpr NextBlock next{{130, 50}};
constexpr Field companyId{180, 11}, userKey{191, 11};
constexpr Field mode{202, 1};  // '1' list, '2' add, '3' delete
constexpr Field key{203, 20}, amount{223, 22}, deal{245, 1}, shortPrice{246, 7}, longPrice{253, 7}, picturePrice{260, 7};
constexpr Field month{267, 6}, pageSize{273, 3};
namespace reply {
constexpr int length = 206;
constexpr RowBlock payments{{203, 3}, 206, 116};
}  // namespace reply
namespace payment {
constexpr Field key{0, 20}, date{20, 8}, time{28, 6}, amount{34, 11}, used{45, 11}, left{56, 11};
constexpr Field deal{67, 1};  // '1' to '5', see deals
constexpr Field shortPrice{68, 7}, longPrice{75, 7}, picturePrice{82, 7}, month{89, 6}, registeredBy{95, 21};
}  // namespace payment
}  // namespace tr9006

namespace tr9007 {  // what messages cost by deal and amount
constexpr int length = 134;
constexpr Field kind{130, 1}, most{131, 3};
constexpr RowBlock prices{{131, 3}, 134, 33};
namespace price {
constexpr Field amount{0, 11};  // 0: any
constexpr Field deal{11, 1}, shortPrice{12, 7}, longPrice{19, 7}, picturePrice{26, 7};
}  // namespace price
}  // namespace tr9007

namespace tr9019 {  // the companies that use automatic messages
constexpr int length = 240;
constexpr NextBlock next{{130, 50}};
constexpr Field name{180, 41}, companyId{221, 11}, leastRate{232, 6}, withoutUsedUp{238, 1};
constexpr RowBlock companies{{180, 5}, 185, 191};
namespace company {  // amounts in won
constexpr Field id{0, 11}, name{11, 41}, rate{52, 6}, paid{58, 11}, used{69, 11}, cancelled{80, 11}, left{91, 11};
constexpr Field shortPrice{102, 11}, longPrice{113, 11}, picturePrice{124, 11}, registered{135, 8}, registeredBy{150, 41};
}  // namespace company
}  // namespace tr9019
