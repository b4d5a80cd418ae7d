#pragma once

#include "store/records.h"
#include "transactions/TrRequest.h"

namespace tr3013 {  // the lines on which callers ask to be called back
constexpr int length = 237;
constexpr NextBlock next{{130, 50}, NextBlock::More::IfOne};
constexpr Field companyId{180, 11}, userId{191, 40};
constexpr Field mode{231, 1};  // '0' read, '1' save
constexpr RowBlock savedLines{{232, 5}, 237, 37, 100};
namespace reply {
constexpr int length = 186;
constexpr Field mode{180, 1};
constexpr RowBlock lines{{181, 5}, 186, 37};
}  // namespace reply
namespace line {
constexpr Field key{0, 11}, order{11, 6}, number{17, 20};
}
}  // namespace tr3013

namespace tr3012 {  // further lines whose calls the user receives
constexpr int length = 248;
constexpr NextBlock next{{130, 50}};
constexpr Field userKey{180, 11}, companyId{191, 11}, userId{202, 40};
constexpr Field mode{242, 1};  // '0' read, '1' save, '2' delete
constexpr RowBlock savedLines{{243, 5}, 248, 71, 40};
namespace reply {
constexpr int length = 186;
constexpr Field mode{180, 1};
constexpr RowBlock lines{{181, 5}, 186, 71};
}  // namespace reply
namespace line {
constexpr Field key{0, 11}, name{11, 20}, number{31, 20}, password{51, 20};
}
}  // namespace tr3012

TrRequest FurtherLinesRequest(const _ESUserInfo& user, HWND replyTo);
_tagESTemplate ReadFurtherLine(const TrRow& row);

namespace tr3020 {  // a page of the calls back that were asked for, the latest first
constexpr int length = 227;
constexpr Field from{192, 8};
constexpr Field state{200, 1}, line{201, 20};  // '%': all
constexpr Field page{221, 3}, pageSize{224, 3};
namespace reply {
constexpr int length = 145;
constexpr RowBlock requests{{142, 3}, 145, 241};
}  // namespace reply
namespace request {
constexpr Field key{0, 10}, secondKey{10, 10}, reference{20, 11}, date{31, 8}, time{39, 6}, doneDate{45, 8}, doneTime{53, 6};
constexpr Field name{59, 40}, number{99, 20}, doneBy{119, 40}, line{159, 20};
constexpr Field state{179, 1};  // '0' open, '1' done, '2' tried once, '3' cancelled
constexpr Field refusesMessages{180, 1}, company{181, 60};
}  // namespace request
}  // namespace tr3020

namespace tr3015 {  // what became of a call back that was asked for; the reply has no data
constexpr int length = 425;
constexpr Field key{130, 10}, userKey{141, 11}, companyId{152, 11}, reference{163, 11}, userId{174, 40}, secondKey{214, 10};
constexpr Field state{224, 1}, memo{225, 100};  // as in tr3020
}  // namespace tr3015
