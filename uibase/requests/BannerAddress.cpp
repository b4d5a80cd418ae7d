#include "uibase/requests/BannerAddress.h"

#include "store/records.h"
#include "transactions/notices.h"

using namespace tr0003;

TrRequest BannerAddressRequest(const _ESUserInfo& user, HWND replyTo) {
    TrRequest request(3, length, replyTo);
    request.Text(mode, "1").Text(userKey, user.userKey.Text()).Text(companyId, user.companyId.Text());
    return request;
}

CString ReadBannerAddress(const TrReply& reply, const CString& known) {
    return reply.Bytes(address).empty() ? known : reply.Text(address).Trim();
}
