#pragma once

#include "transactions/layout.h"

// The industries by which statistics compare companies: groups, and industries in them, each with the basic ones that belong to it.

namespace tr6915 {  // groups and industries
constexpr int length = 217;
constexpr NextBlock next{{130, 11}, NextBlock::More::IfOne, NextBlock::Mark::Second};
constexpr Field kind{141, 1}, mode{142, 1};  // '1' and '0'
constexpr RowBlock industries{{142, 3}, 145, 61};
namespace industry {
constexpr Field id{0, 11}, group{11, 5};
constexpr Field code{16, 5};  // "000": the group itself
constexpr Field name{21, 40};
}  // namespace industry
}  // namespace tr6915

namespace tr6916 {  // the basic ones of an industry, or all that belong to none
constexpr int length = 161;
constexpr NextBlock next{{130, 11}, NextBlock::More::IfOne, NextBlock::Mark::Second};
constexpr Field mode{141, 1};  // '1' list, '2' save; also of the reply
constexpr Field kind{142, 1};  // always 1
constexpr Field group{143, 5}, industry{148, 5}, name{153, 8};
constexpr RowBlock saved{.count = {158, 3}, .first = 161, .rowLength = 146, .plainCount = true};
namespace reply {
constexpr RowBlock basics{{142, 3}, 145, 146};
}  // namespace reply
namespace basic {
constexpr Field id{0, 11}, group{11, 5}, industry{16, 5}, standardCode{21, 5}, name{26, 120};
}
}  // namespace tr6916

namespace tr6917 {  // a company's industry; with codes: the names of that one
constexpr int length = 156;
constexpr Field companyId{130, 11}, group{141, 5}, industry{146, 5};
namespace reply {
constexpr int length = 396;
constexpr Field group{141, 5}, industry{146, 5}, groupName{156, 120}, industryName{276, 120};
}  // namespace reply
}  // namespace tr6917
