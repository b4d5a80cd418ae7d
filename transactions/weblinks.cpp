/*
 * Translates a user's two web settings between the server's blocks and the store's records: the
 * page pushed to a caller (tr3032) and the address called on call events (tr3033). Reader and
 * writer of a pair share one table of fields, so a changed offset reaches both. What stands in the
 * nested reply tables is read but not written back. The writers leave mode and user to the caller;
 * for tr3033, WebLinkSettings fills in the mode, the company and the user's key.
 */
#include "transactions/weblinks.h"

#include "transactions/TrReply.h"
#include "transactions/TrRequest.h"
#include "transactions/TrWriter.h"

_ESAutoPavletInfo ReadWebPagePush(const TrReply& reply) {
    _ESAutoPavletInfo info;
    // At 485, the first place behind the request's own length, so only a reply is long enough to
    // have it.
    info.state = reply.Meaning(tr3032::reply::state);
    info.lineNumber = reply.Text(tr3032::lineNumber);
    // The address and the two times are trimmed here; the other texts are taken as Text returns
    // them.
    info.url = reply.Text(tr3032::url).Trim();
    info.direction = reply.Meaning(tr3032::direction);
    info.moment = reply.Meaning(tr3032::moment);
    info.confirm = reply.Meaning(tr3032::confirm);
    info.unconfirmed = reply.Meaning(tr3032::unconfirmed);
    info.missedCalls = reply.Meaning(tr3032::missedCalls);
    info.weekdays = reply.Text(tr3032::weekdays);
    info.from = reply.Text(tr3032::from).Trim();
    info.to = reply.Text(tr3032::to).Trim();
    info.kept245 = reply.Text(tr3032::reply::kept);
    info.applied = reply.Text(tr3032::reply::applied);
    info.modified = reply.Text(tr3032::reply::modified);
    info.cancelled = reply.Text(tr3032::reply::cancelled);
    return info;
}

// state, kept245, applied, modified and cancelled are left out, as their fields are declared for
// the reply only.
void WriteWebPagePush(TrWriter& request, const _ESAutoPavletInfo& info) {
    request.Text(tr3032::lineNumber, info.lineNumber.Text()).Text(tr3032::url, info.url.Text());
    request.Text(tr3032::direction, info.direction).Text(tr3032::moment, info.moment);
    request.Text(tr3032::confirm, info.confirm).Text(tr3032::unconfirmed, info.unconfirmed);
    request.Text(tr3032::missedCalls, info.missedCalls).Text(tr3032::weekdays, info.weekdays.Text());
    request.Text(tr3032::from, info.from.Text()).Text(tr3032::to, info.to.Text());
}

// The mode is '1', '2' or '3' as listed at tr3033. To save, the values that WriteWebLink puts in
// are still needed.
TrRequest WebLinkSettings(const char* mode, const _ESUserInfo& user) {
    TrRequest request(3033, tr3033::length, nullptr);
    request.Text(tr3033::mode, mode).Text(tr3033::companyId, user.companyId.Text()).Text(tr3033::userKey, user.userKey.Text());
    return request;
}

_ESWebLinkInfo ReadWebLink(const TrReply& reply, const CString& companyNumber) {
    _ESWebLinkInfo info;
    info.state = reply.Meaning(tr3033::reply::state);
    info.userKey = reply.Text(tr3033::userKey);
    // Comes from the caller, as it isn't taken from the reply.
    info.companyNumber = companyNumber;
    info.userId = reply.Text(tr3033::userId);
    info.method = reply.Meaning(tr3033::method);
    info.platform = reply.Meaning(tr3033::platform);
    info.width = reply.Text(tr3033::width);
    info.height = reply.Text(tr3033::height);
    info.x = reply.Text(tr3033::x);
    info.y = reply.Text(tr3033::y);
    info.position = reply.Meaning(tr3033::position);
    // These two fill the gap between position at 215 and url at 266: 10 places from 216, then 40
    // from 226.
    info.kept95 = reply.Text(tr3033::reply::kept1);
    info.kept105 = reply.Text(tr3033::reply::kept2);
    info.url = reply.Text(tr3033::url);
    info.applied = reply.Text(tr3033::reply::applied);
    info.modified = reply.Text(tr3033::reply::modified);
    info.cancelled = reply.Text(tr3033::reply::cancelled);
    return info;
}

// Leaves the places from 216 to 265 alone, so the two kept texts don't go back to the server.
void WriteWebLink(TrWriter& request, const _ESWebLinkInfo& info) {
    request.Text(tr3033::method, info.method).Text(tr3033::platform, info.platform);
    request.Text(tr3033::width, info.width.Text()).Text(tr3033::height, info.height.Text());
    request.Text(tr3033::x, info.x.Text()).Text(tr3033::y, info.y.Text());
    request.Text(tr3033::position, info.position).Text(tr3033::url, info.url.Text());
}
