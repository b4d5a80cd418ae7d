#pragma once

#include "store/records.h"
#include "transactions/TrRequest.h"

namespace tr2004 {  // the company's users and their lines
constexpr int length = 272;
constexpr NextBlock next{{130, 50}, NextBlock::More::IfOne};
constexpr Field companyId{180, 11}, userId{191, 40};
constexpr Field isSearch{231, 1}, searched{232, 40};  // only users whose name or extension has this
constexpr RowBlock users{{180, 3}, 183, 132};
namespace user {
constexpr Field userKey{0, 11}, name{11, 20}, userId{31, 40}, password{71, 20}, extension{91, 20}, line{111, 20}, product{131, 1};
}
}  // namespace tr2004

TrRequest CompanyUsersRequest(const _ESUserInfo& user, HWND replyTo);
_ESAccntMng ReadCompanyUser(const TrRow& row);  // without the password

namespace tr2005 {  // the same lines saved
constexpr int length = 184;
constexpr Field companyId{130, 11}, userId{141, 40};
constexpr RowBlock lines{{181, 3}, 184, 140, 27};
constexpr Field line{0, 132};  // as in tr2004
}  // namespace tr2005

namespace tr2014 {  // whom a user may want to call: colleagues and customers
constexpr int length = 235;
constexpr NextBlock next{{130, 50}};
constexpr Field companyId{180, 11};
constexpr Field kind{191, 1};  // '1' by number, '2' by name
constexpr Field mobiles{192, 1}, extensions{193, 1}, otherNumbers{194, 1};
constexpr Field searched{195, 40};
constexpr RowBlock numbers{{180, 3}, 183, 60};
namespace found {
constexpr Field name{0, 40}, number{40, 20};
}
}  // namespace tr2014

namespace tr2010 {  // to whom a user may hand calls over
constexpr int length = 242;
constexpr NextBlock next{{130, 4}, NextBlock::More::IfOne};
constexpr Field userKey{180, 11}, companyId{191, 11}, userId{202, 40};
constexpr RowBlock colleagues{{242, 3}, 245, 71};
namespace colleague {
constexpr Field key{0, 11}, name{11, 20}, userId{31, 40};
}
}  // namespace tr2010

namespace tr9206 {  // the lines that a user's busy lamps may show
constexpr int length = 4282;
constexpr Field mode{130, 1};  // '2' first, without lines; then '1' with them
constexpr Field companyId{131, 11}, userKey{142, 11}, kind{153, 1};
constexpr RowBlock lines{{154, 3}, 157, 25, 165};
namespace line {
constexpr Field userKey{0, 11}, order{11, 3}, sharedCompanyId{14, 11};
}
namespace reply {
constexpr int length = 131;
}
}  // namespace tr9206

namespace tr9207 {  // the same lines as saved
constexpr int length = 164;
constexpr NextBlock next{{130, 11}, NextBlock::More::IfOne, NextBlock::Mark::Both};
constexpr Field companyId{141, 11}, userKey{152, 11}, kind{163, 1};
constexpr RowBlock lines{{164, 3}, 167, 113};
namespace line {
constexpr Field userKey{0, 11}, userId{11, 40}, extensionDial{51, 1}, name{52, 20}, extension{72, 20}, state{92, 2}, status{94, 5};
constexpr Field order{99, 3}, sharedCompanyId{102, 11};
}  // namespace line
}  // namespace tr9207

namespace tr9004 {  // the company's lines with all that is set for them
constexpr int length = 202;
constexpr NextBlock next{{130, 50}};
constexpr Field userKey{180, 11}, companyId{191, 11};
namespace reply {
constexpr int length = 196;
constexpr Field companyId{180, 11};
constexpr RowBlock lines{{191, 5}, 196, 271};
}  // namespace reply
namespace line {
constexpr Field userKey{0, 11}, name{11, 40}, userId{51, 40}, password{91, 20}, extension{111, 20}, number{131, 20};
constexpr CodeField<LineProduct> product{151};
constexpr CodeField<RecordingKind> recordType{186};
constexpr CodeField<RecordingLink> recordLink{270};
constexpr CodeField<Usage> use{255};
constexpr Field exchangeAddress{152, 20}, lastDate{172, 8}, lastTime{180, 6}, isSales{187, 1}, isMain{188, 1};
constexpr Field isOnline{189, 1}, recordExtension{190, 20}, recordName{210, 20}, recordServer{230, 15}, noStatistics{245, 1};
constexpr Field isHiddenInStatistics{246, 1}, seesStatistics{247, 1};
constexpr Field lamps{248, 1}, lampCount{249, 5}, managesLamps{254, 1}, dialKeys{256, 1}, dialKeyCount{257, 5};
constexpr Field passwordDate{262, 8};
}  // namespace line
}  // namespace tr9004

namespace tr9002 {  // lines saved or deleted by the operator
constexpr int length = 197;
constexpr NextBlock next{{130, 50}};
constexpr Field mode{180, 1};  // '1' save, '2' delete
constexpr Field companyId{181, 11};
constexpr RowBlock lines{{192, 5}, 197, 226, 2};
namespace line {
constexpr Field userKey{0, 11}, name{11, 20}, userId{31, 40}, password{71, 20}, extension{91, 20}, number{111, 20}, product{131, 1};
constexpr Field exchangeAddress{132, 20}, recordType{152, 1}, isSales{153, 1}, isMain{154, 1}, recordExtension{155, 20};
constexpr Field recordName{175, 20}, recordServer{195, 15}, noStatistics{210, 1}, isHiddenInStatistics{211, 1};
constexpr Field seesStatistics{212, 1}, lamps{213, 1}, managesLamps{214, 1}, use{215, 1}, dialKeys{216, 1}, passwordDate{217, 8};
constexpr Field recordLink{225, 1};
}  // namespace line
namespace reply {
constexpr int length = 186;
constexpr RowBlock lines{{181, 5}, 186, 51};
constexpr Field userKey{0, 11}, userId{11, 40};
}  // namespace reply
}  // namespace tr9002

TrRequest CompanyLinesRequest(const CString& userKey, const CString& companyId, HWND replyTo);

namespace tr2008 {  // the lines whose calls pop up at a user as well
constexpr int length = 242;
constexpr NextBlock next{{130, 4}, NextBlock::More::IfOne};
constexpr Field userKey{180, 11}, companyId{191, 11}, userId{202, 40};
constexpr RowBlock lines{{242, 3}, 245, 71};
namespace line {
constexpr Field userKey{0, 11}, name{11, 20}, userId{31, 40};
}
}  // namespace tr2008

namespace tr2009 {  // the same saved in two steps: '1' begins, without lines; '2' brings them
constexpr int length = 196;
constexpr Field userKey{130, 11}, companyId{141, 11}, userId{152, 40}, step{192, 1};
constexpr RowBlock lines{{193, 3}, 196, 11, 354};
}  // namespace tr2009

_tagESTemplate ReadDesignatedLine(const TrRow& row);
