#pragma once

#include "transactions/layout.h"

// Notices are known by their key: the day of their registration, yyyymmdd, and five digits that count them on that day.

enum class NoticeKind : char { Urgent = '1', Normal = '2', Restart = '3' };

namespace tr0906 {  // a text notice, told when it is registered
constexpr int length = 3289;
constexpr Field key{130, 13}, date{130, 8}, time{143, 6}, title{150, 128}, text{289, 3000};
constexpr CodeField<NoticeKind> kind{149};
}  // namespace tr0906

namespace tr9011 {  // the text notices for a user, the newest first
constexpr int length = 226;
constexpr NextBlock next{{130, 50}, NextBlock::More::IfOne};
constexpr Field companyId{180, 11}, userId{191, 20}, after{211, 13}, most{224, 2};
namespace reply {
constexpr RowBlock notices{{180, 2}, 182, 159};
}
namespace notice {
constexpr Field key{0, 13}, date{0, 8}, time{13, 6}, title{20, 128};
constexpr CodeField<NoticeKind> kind{19};
}  // namespace notice
}  // namespace tr9011

namespace tr9009 {  // the text of one of them
constexpr int length = 143;
constexpr Field key{130, 13};
namespace reply {
constexpr int length = 3130;
constexpr Field text{130, 3000};
}  // namespace reply
}  // namespace tr9009

namespace tr9008 {  // the text notices registered on a day
constexpr int length = 191;
constexpr NextBlock next{{130, 50}};
constexpr Field date{180, 8}, kind{188, 1}, most{189, 2};  // kind '0': all
namespace reply {
constexpr RowBlock notices{{180, 2}, 182, 230};
}
namespace notice {
constexpr Field key{0, 13}, date{0, 8}, time{13, 6}, title{91, 128};
constexpr CodeField<NoticeKind> kind{19};
constexpr Field companyId{20, 11}, companyName{31, 20}, userId{51, 20}, userName{71, 20};  // blank: to all
}  // namespace notice
}  // namespace tr9008

namespace tr9010 {  // a text notice registered or deleted
constexpr int length = 3317;
constexpr CodeField<NoticeKind> kind{143};
constexpr Field date{130, 8}, sequence{138, 5}, companyId{144, 11}, userId{155, 11}, title{166, 128};
constexpr Field text{294, 3000}, userKey{3294, 11}, askingCompany{3305, 11}, operation{3316, 1};  // '1' register, '3' delete
}  // namespace tr9010

namespace tr9012 {  // the HTML notices registered on a day; without a day those that are posted now
constexpr int length = 190;
constexpr NextBlock next{{130, 50}, NextBlock::More::IfOne};
constexpr Field date{180, 8}, most{188, 2};
namespace reply {
constexpr RowBlock notices{{180, 2}, 182, 304};
}
namespace notice {
constexpr Field key{0, 13}, date{0, 8}, from{13, 8}, to{21, 8}, title{29, 128}, link{157, 128}, extension{285, 8};
}
}  // namespace tr9012

namespace tr9013 {  // the page of one; it comes in pieces, one record after the other
constexpr int length = 204;
constexpr Field companyId{130, 11}, userId{141, 40}, key{181, 13}, position{194, 10};
namespace reply {
constexpr Field position{130, 10}, pieceLength{140, 4};
constexpr int piece = 144, longestPiece = 7000;
}  // namespace reply
}  // namespace tr9013

namespace tr9014 {  // an HTML notice registered, changed or deleted; its page goes out in pieces
constexpr int length = 3949;
constexpr Field moreFollows = trheader::more, isFollowUp = trheader::followUp;
constexpr Field key{130, 13}, date{130, 8}, sequence{138, 5}, sentBytes{143, 10}, from{153, 8}, to{161, 8}, title{169, 128},
    link{297, 128};
constexpr Field pieceLength{425, 4}, piece{429, 3500}, extension{3929, 8}, userKey{3937, 11};
constexpr Field operation{3948, 1};  // '1' register, '2' change, '3' delete
namespace reply {
constexpr int length = 154;
constexpr Field position{143, 10}, deleted{153, 1};
}  // namespace reply
}  // namespace tr9014

namespace tr0003 {  // where a click on the operator's banner leads; the reply has the same fields
constexpr int length = 235;
constexpr Field mode{130, 1};  // '1' read, '2' save
constexpr Field userKey{131, 11}, companyId{142, 11}, one{153, 1}, newPicture{154, 1}, address{155, 80};
}  // namespace tr0003

namespace tr0132 {  // a piece of the banner's picture
constexpr int length = 1011;
constexpr Field position{130, 10};  // behind this piece; of the reply: where the next one begins
constexpr Field kind{140, 11}, mark{160, 1}, name{161, 48}, folder{209, 20}, sameFolder{229, 20}, fileSize{249, 9}, count{265, 5};
constexpr Field bytes{271, 740};
namespace reply {
constexpr int length = 140;
}
}  // namespace tr0132
