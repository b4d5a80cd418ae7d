#pragma once

#include "transactions/layout.h"
#include "transactions/TrRequest.h"

// By what a company's calls are counted: the departments of its statistics, and its representative numbers.

namespace tr6911 {  // the departments, or one of them changed
constexpr int length = 228;
constexpr NextBlock next{{130, 11}, NextBlock::More::IfOne, NextBlock::Mark::Second};
constexpr Field companyId{141, 11};
constexpr Field mode{152, 1};               // '1' list, '2' add or rename, '3' delete; also of the reply
constexpr Field kind{153, 1}, use{164, 1};  // always '0' and '1'
constexpr Field id{167, 11}, code{178, 5}, upperCode{183, 5}, name{188, 40};  // a new one has only the code it goes under
namespace reply {
constexpr Field companyName{153, 40};
constexpr RowBlock departments{{193, 3}, 196, 61};
}  // namespace reply
namespace department {
constexpr Field id{0, 11};
constexpr Field code{11, 5};       // "U01"
constexpr Field upperCode{16, 5};  // "000": it stands right below the company
constexpr Field name{21, 40};
}  // namespace department
}  // namespace tr6911

namespace tr6912 {  // users by their departments
constexpr int length = 188;
constexpr NextBlock next{{130, 11}, NextBlock::More::UnlessZero, NextBlock::Mark::Second};
constexpr Field companyId{141, 11};
constexpr Field mode{152, 1};   // '1' list, '2' save; also of the reply
constexpr Field isOne{153, 1};  // '1': only those of a department, else all
constexpr Field code{154, 5}, upperCode{159, 5};
constexpr int savedLength = 167;
constexpr RowBlock saved{.count = {164, 3}, .first = savedLength, .rowLength = 21, .plainCount = true};
constexpr RowBlock users{{153, 3}, 156, 101};  // of the reply
namespace savedUser {
constexpr Field key{0, 11}, code{11, 5}, upperCode{16, 5};
}
namespace user {
constexpr Field key{0, 11}, name{11, 20}, id{31, 40}, extension{71, 20}, code{91, 5}, upperCode{96, 5};
}
}  // namespace tr6912

namespace tr6913 {                             // the representative numbers
constexpr int length = 177, listLength = 248;  // the longer one for those who only choose among them
constexpr NextBlock next{{130, 11}, NextBlock::More::UnlessZeroOrBlank, NextBlock::Mark::Second};
constexpr Field companyId{141, 11};
constexpr Field mode{152, 1};  // '1' list, '2' save, '3' delete; also of the reply
constexpr Field isOne{153, 1};
constexpr RowBlock saved{.count = {174, 3}, .first = length, .rowLength = 71, .plainCount = true};
constexpr RowBlock numbers{{153, 3}, 156, 71};  // of the reply
namespace number {
constexpr Field id{0, 11}, number{11, 20}, name{31, 40};  // a new one has no id
}
}  // namespace tr6913

namespace tr6914 {  // users by their representative numbers
constexpr int length = 177;
constexpr NextBlock next{{130, 11}, NextBlock::More::IfOne, NextBlock::Mark::Second};
constexpr Field companyId{141, 11};
constexpr Field mode{152, 1};   // '1' list, '2' save; also of the reply
constexpr Field isOne{153, 1};  // '1': only those of a number, else all
constexpr Field number{154, 20};
constexpr RowBlock saved{.count = {174, 3}, .first = length, .rowLength = 31, .plainCount = true};
constexpr RowBlock users{{153, 3}, 156, 111};  // of the reply
namespace savedUser {
constexpr Field key{0, 11}, number{11, 20};
}
namespace user {
constexpr Field key{0, 11}, name{11, 20}, id{31, 40}, extension{71, 20}, number{91, 20};
}
}  // namespace tr6914

TrRequest CallGroupsRequest(int code, int length, const CString& companyId, const char* mode, HWND replyTo);  // how the four begin
