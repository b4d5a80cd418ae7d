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
constexpr CodeField<ChosenCalls> direction{413};
constexpr CodeField<CallMoment> moment{414};
constexpr CodeField<Confirmation> confirm{415};
constexpr CodeField<Unconfirmed> unconfirmed{416};
constexpr CodeField<MissedCalls> missedCalls{417};
constexpr Field weekdays{418, 7}, from{425, 6}, to{431, 6};
namespace reply {
constexpr int length = 528;
constexpr CodeField<Usage> state{485};
constexpr Field kept{437, 8}, applied{486, 14}, modified{500, 14}, cancelled{514, 14};
}  // namespace reply
}  // namespace tr3032

namespace tr3033 {  // the web address that is called on call events: a user's settings; the reply has the same fields and more
constexpr int length = 466;
constexpr Field mode{130, 1};  // '1' read, '2' save, '3' delete
constexpr Field companyId{131, 11}, userKey{142, 11}, userId{153, 40};
constexpr CodeField<LinkMethod> method{193};
constexpr CodeField<LinkPlatform> platform{194};
constexpr CodeField<LinkPosition> position{215};
constexpr Field width{195, 5}, height{200, 5}, x{205, 5}, y{210, 5}, url{266, 200};
namespace reply {
constexpr int length = 509;
constexpr CodeField<Usage> state{466};
constexpr Field kept1{216, 10}, kept2{226, 40}, applied{467, 14}, modified{481, 14}, cancelled{495, 14};
}  // namespace reply
}  // namespace tr3033

// What a good reply says, as the store keeps it.
_ESAutoPavletInfo ReadWebPagePush(const TrReply& reply);
void WriteWebPagePush(TrWriter& request, const _ESAutoPavletInfo& info);
TrRequest WebLinkSettings(const char* mode, const _ESUserInfo& user);  // tr3033
_ESWebLinkInfo ReadWebLink(const TrReply& reply, const CString& companyNumber);
void WriteWebLink(TrWriter& request, const _ESWebLinkInfo& info);
