#pragma once

#include "transactions/layout.h"

namespace tr0000 {  // where a company's server stands, by its representative number
constexpr int length = 150;
constexpr Field representative{130, 20};
namespace reply {
constexpr int length = 258;
constexpr Field address{130, 15};
}  // namespace reply
}  // namespace tr0000

namespace tr0001 {  // login
constexpr int length = 210;
constexpr Field afterPasswordChange = trheader::flag;  // 'I', and so in the reply
constexpr Field userId{130, 40}, password{170, 20}, representative{190, 20};
namespace reply {  // the user's record; the store keeps it in three pieces
constexpr int length = 494;
constexpr Field userKey{130, 11}, companyId{141, 11}, name{152, 20}, firstScreen{172, 1}, userId{183, 40}, webPassword{223, 20};
constexpr Field receptionPopupPosition{243, 34}, lineNumber{277, 20}, cidPopup{297, 1}, cidOrderView{301, 1};
constexpr Field receptionDelayTime{305, 11}, senderNumber{316, 20}, animationBanner{336, 1}, receptionSize{340, 1};
constexpr Field clientAutoPopup{342, 1}, letterPopupPosition{346, 1}, letterDelayTime{348, 11};
constexpr Field phoneType{359, 1};  // '1' to '9'; else the starter goes on with tr0002
// What the company has subscribed to, and the user's own rights: '1' or '0'
constexpr Field dealer{375, 11}, masking{386, 1}, ownCallsOnly{387, 1}, isManager{388, 1}, handBack{389, 1},
    reservedMessages{390, 1};
constexpr Field refusals{391, 1}, templates{392, 1}, severalNumbers{393, 1}, callbacks{394, 1}, reservedCalls{395, 1};
constexpr Field ownCustomerFields{396, 1}, counselling{397, 1}, automaticMessages{398, 1}, webPagePush{399, 1}, webLink{400, 1};
constexpr Field record1{130, 245}, record2{412, 55}, record3{486, 8};
}  // namespace reply
}  // namespace tr0001

namespace tr0002 {  // which product the user's line is
constexpr int length = 157;
constexpr Field userKey{130, 11}, product{141, 1}, address{142, 15};
}  // namespace tr0002

namespace tr9017 {  // a company's users and the main users that they log in with
constexpr int length = 235;
constexpr NextBlock next{{130, 50}};
constexpr Field mode{180, 1};  // '1' list, '2' save, '3' the lines that one user logs in with
constexpr Field userId{181, 40}, companyId{221, 11};
constexpr RowBlock assignments{{232, 3}, 235, 80};
namespace assignment {
constexpr Field userId{0, 40}, mainUserId{40, 40};
}
namespace reply {
constexpr int length = 195;
constexpr Field companyId{181, 11};
constexpr RowBlock users{{192, 3}, 195, 120};
}  // namespace reply
namespace user {
constexpr Field userId{0, 40}, lineNumber{40, 20}, name{60, 20}, mainUserId{80, 40};
}
}  // namespace tr9017
