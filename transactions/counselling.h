#pragma once

#include "store/records.h"
#include "transactions/TrRequest.h"

namespace tr6918 {  // the company's counselling types, by which the result of a call is named
constexpr int length = 161;
constexpr NextBlock next{{130, 11}};
constexpr Field companyId{141, 11};
constexpr Field mode{152, 1};   // '1' list, '2' save, '3' delete
constexpr Field group{153, 1};  // always '7'
constexpr RowBlock types{{153, 3}, 156, 52};
constexpr RowBlock savedTypes{{158, 3}, 161, 51, 0, 0, true};
namespace type {
constexpr Field sequence{0, 11}, group{11, 5}, code{16, 5}, name{21, 30};
constexpr Field isUsed{51, 1};  // '0': only older calls have it
}  // namespace type
}  // namespace tr6918

namespace tr6921 {  // what the company calls its counselling types
constexpr int length = 1387;
constexpr Field mode{141, 1};  // '1' read, '2' save
constexpr Field companyId{142, 11}, userKey{153, 11};
constexpr Field item{164, 6};                               // always 1
constexpr Field count{170, 3}, name{176, 40}, id{216, 11};  // saved
namespace reply {
constexpr Field count{170, 3}, id{173, 11}, name{190, 40};
}
}  // namespace tr6921

TrRequest CounsellingTypesRequest(const CString& companyId, HWND replyTo);
TrRequest CounsellingNameRequest(const _ESUserInfo& user, HWND replyTo);  // of tr6921
_ESResultMng ReadCounsellingType(const TrRow& row);

namespace tr6920 {  // the result of a call; the reply has no data
constexpr int length = 178;
constexpr Field callKey{130, 20}, companyId{150, 11}, userKey{161, 11}, type{172, 5}, olderRecords{177, 1};
}  // namespace tr6920

namespace tr6919 {  // when a user is asked for the result of a call; the reply has the same fields
constexpr int length = 172;
constexpr Field mode{130, 1};  // '1' read, '2' save
constexpr Field companyId{131, 11}, userKey{142, 11};
constexpr Field settings{153, 19};
namespace setting {
constexpr CodeField<Usage> question{0}, questionForMissed{8};  // off: nobody is asked, the usual type is kept
constexpr CodeField<ChosenCalls> direction{6};
constexpr CodeField<CallMoment> moment{7};
constexpr Field usualType{1, 5}, missedType{9, 5}, minutes{14, 5};
}  // namespace setting
}  // namespace tr6919

// The codes by which talks with customers are sorted: two plain lists, and one of three levels.
namespace counsellingcode {
constexpr int length = 72, most = 97;  // in one list: what a record has room for
constexpr Field id{0, 11}, name{11, 50}, order{61, 11};
}  // namespace counsellingcode

namespace tr9301 {  // a plain list saved
constexpr int length = 146;
constexpr Field mode{130, 1};  // '1' all codes, of which new ones have no id; '2' deletes those with these ids
constexpr Field list{131, 1}, companyId{132, 11};
constexpr RowBlock codes{{143, 3}, 146, counsellingcode::length, counsellingcode::most};
}  // namespace tr9301

namespace tr9302 {  // a plain list
constexpr int length = 142;
constexpr Field list{130, 1};  // '1' divisions, '2' types
constexpr Field companyId{131, 11};
constexpr RowBlock codes{{131, 3}, 134, counsellingcode::length};  // of the reply
}  // namespace tr9302

namespace tr9303 {  // codes of one level saved, as in tr9301
constexpr int length = 157;
constexpr Field mode{130, 1}, companyId{131, 11}, level{142, 1}, parent{143, 11};
constexpr RowBlock codes{{154, 3}, 157, counsellingcode::length, counsellingcode::most};
}  // namespace tr9303

namespace tr9304 {  // the codes of one level that stand below one of the level above
constexpr int length = 153;
constexpr Field isSaving{88, 3};  // whether it is asked for while a save goes on; comes back
constexpr Field level{130, 1};    // '0' to '2'
constexpr Field companyId{131, 11}, parent{142, 11};
constexpr RowBlock codes{{142, 3}, 145, counsellingcode::length};  // of the reply
}  // namespace tr9304

namespace tr9305 {  // a talk saved or deleted; the reply has no data
constexpr int length = 4342;
constexpr Field mode{130, 1};  // '1' save, '2' delete
constexpr Field key{131, 11}, companyId{142, 11}, userKey{153, 11}, customerKey{164, 11};
constexpr Field division{175, 11}, direction{186, 1}, type{187, 11}, levels[]{{198, 11}, {209, 11}, {220, 11}};
constexpr Field title{231, 100}, text{331, 4000}, userKeyAgain{4331, 11};
}  // namespace tr9305

namespace tr9306 {  // talks with customers
constexpr int length = 286;
constexpr NextBlock next{{130, 11}};
constexpr Field companyId{141, 11}, userKey{152, 11}, from{163, 8}, to{171, 8};  // '0': all, also of the codes
constexpr Field division{179, 11}, direction{190, 1}, type{191, 11}, levels[]{{202, 11}, {213, 11}, {224, 11}};
constexpr Field searchField{235, 1};  // '0' customer's name, '1' title
constexpr Field searchText{236, 50};
constexpr RowBlock talks{{141, 3}, 144, 604};  // of the reply
namespace talk {
constexpr Field key{0, 11}, moment{11, 14}, division{25, 11}, divisionName{36, 50};
constexpr Field direction{86, 1};  // '0' incoming, '1' outgoing
constexpr Field type{87, 11}, typeName{98, 50};
constexpr Field levels[]{{148, 11}, {209, 11}, {270, 11}}, levelNames[]{{159, 50}, {220, 50}, {281, 50}};
constexpr Field title{331, 100}, text{431, 100};
constexpr Field hasMore{531, 1};  // '1': the whole text comes with tr9307
constexpr Field userKey{532, 11}, customerName{543, 50}, customerKey{593, 11};
}  // namespace talk
}  // namespace tr9306

namespace tr9307 {  // the whole text of a talk
constexpr int length = 141;
constexpr Field key{130, 11};
namespace reply {
constexpr int length = 4141;
constexpr Field text{141, 4000};
}  // namespace reply
}  // namespace tr9307
