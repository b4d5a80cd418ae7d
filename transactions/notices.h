#pragma once

#include "transactions/layout.h"

namespace tr9014 {  // an HTML notice registered, changed or deleted; its page goes out in pieces
constexpr int length = 3949;
constexpr Field moreFollows = trheader::more, isFollowUp = trheader::followUp;
constexpr Field date{130, 8}, sequence{138, 5}, sentBytes{143, 10}, from{153, 8}, to{161, 8}, title{169, 128}, link{297, 128};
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
