#pragma once

#include "store/records.h"
#include "transactions/layout.h"

class TrReply;
class TrRequest;
class TrWriter;

namespace tr3032 {  // the web page that is pushed to a caller: a user's settings; the reply has the same fields and more
constexpr int length = 485;
constexpr Field mode{130, 1};  // '1' read, '2' save and use, '3' save without use
constexpr Field companyId{131, 11}, userKey{142, 11}, userId{153, 40}, lineNumber{193, 20}, url{213, 200};
constexpr Field direction{413, 1}, moment{414, 1}, confirm{415, 1}, skipUnconfirmed{416, 1}, skipMissedCalls{417, 1};
constexpr Field weekdays{418, 7}, from{425, 6}, to{431, 6};
namespace reply {
constexpr int length = 528;
constexpr Field kept{437, 8}, state{485, 1}, applied{486, 14}, modified{500, 14}, cancelled{514, 14};
}  // namespace reply
}  // namespace tr3032

namespace tr3033 {  // the web address that is called on call events: a user's settings; the reply has the same fields and more
constexpr int length = 466;
constexpr Field mode{130, 1};  // '1' read, '2' save, '3' delete
constexpr Field companyId{131, 11}, userKey{142, 11}, userId{153, 40}, method{193, 1}, platform{194, 1};
constexpr Field width{195, 5}, height{200, 5}, x{205, 5}, y{210, 5}, position{215, 1}, url{266, 200};
namespace reply {
constexpr int length = 509;
constexpr Field kept1{216, 10}, kept2{226, 40}, state{466, 1}, applied{467, 14}, modified{481, 14}, cancelled{495, 14};
}  // namespace reply
}  // namespace tr3033

// What a good reply says, as the store keeps it.
_ESAutoPavletInfo ReadWebPagePush(const TrReply& reply);
void WriteWebPagePush(TrWriter& request, const _ESAutoPavletInfo& info);
TrRequest WebLinkSettings(const char* mode, const _ESUserInfo& user);  // tr3033
_ESWebLinkInfo ReadWebLink(const TrReply& reply, const CString& companyNumber);
void WriteWebLink(TrWriter& request, const _ESWebLinkInfo& info);
