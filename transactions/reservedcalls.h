#pragma once

#include "transactions/layout.h"

// What became of a reserved call. A request for another time says so if it isn't the first one of its window.
enum class CallOutcome : char { Open = '0', Called = '1', PutOff = '2', Cancelled = '3', PutOffAgain = '4' };

namespace tr3007 {  // a call reserved, and what became of it
constexpr int length = 781;
constexpr Field key{130, 11}, userKey{141, 11}, companyId{152, 11}, userId{163, 40};
constexpr Field customerName{225, 20}, customerNumber{245, 20}, memo{265, 320}, moment{585, 14}, lead{599, 11};
constexpr Field extension{610, 20};  // rings when nobody handles the alarm
constexpr Field reason{630, 50};
constexpr CodeField<CallOutcome> outcome{680};
namespace reply {
constexpr Field key{130, 11};
}
}  // namespace tr3007

namespace tr3008 {  // a page of the reserved calls; it may come in several blocks
constexpr int length = 217;
constexpr Field from{192, 8}, to{200, 8}, page{208, 3}, pageSize{211, 3};  // pages count from 1
constexpr Field received{214, 3};                                          // rows of this page that have come already
constexpr int longestPage = 999;                                           // no more is asked for, whatever the server says
namespace reply {
constexpr int length = 163;
constexpr Field pageSize{130, 3}, total{133, 3}, all{136, 6}, open{142, 6}, called{148, 6}, cancelled{154, 6};
constexpr RowBlock calls{{160, 3}, 163, 371};
}  // namespace reply
namespace call {
constexpr Field key{0, 11}, reservedBy{22, 20}, customerName{115, 20}, customerNumber{135, 20}, memo{155, 100}, moment{255, 12};
constexpr Field missed{280, 20}, reason{300, 50};
constexpr CodeField<CallOutcome> outcome{350};
constexpr Field extension{351, 20};
}  // namespace call
}  // namespace tr3008

namespace tr0902 {  // a reserved call is due
constexpr int length = 501;
constexpr Field key{130, 11}, reservedBy{152, 20}, customerName{245, 20}, customerNumber{265, 20}, memo{285, 100};
constexpr Field moment{385, 14}, lead{399, 11}, extension{410, 20};
}  // namespace tr0902
