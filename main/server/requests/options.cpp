#include "transactions/options.h"
#include "main/server/requests/requests.h"
#include "store/automatic.h"
#include "store/options/alerts.h"
#include "store/options/services.h"
#include "store/process.h"
#include "transactions/counselling.h"
#include "transactions/weblinks.h"
#include "uibase/requests/UserOptions.h"

LoginRequest BasicOptions() {
    return {.code = 2007,
            .length = tr2007::length,
            .fill =
                [](TrRequest& request, const _ESUserInfo& user) {
                    request.Text(tr2007::mark, "z").Text(tr2007::mode, "1");
                    request.Text(tr2007::companyId, user.companyId.Text()).Text(tr2007::userId, user.userId.Text());
                },
            .keep = [](const CString& userId, const std::vector<TrReply>& blocks) { KeepBasicOptions(userId, blocks.front()); },
            .forEachLine = true};
}

LoginRequest RecordingOptions() {
    return {.code = 3036,
            .length = tr3036::length,
            .fill =
                [](TrRequest& request, const _ESUserInfo& user) {
                    request.Text(tr3036::mode, "1").Text(tr3036::companyId, user.companyId.Text());
                    request.Text(tr3036::userKey, user.userKey.Text()).Text(tr3036::userId, user.userId.Text());
                },
            .keep = [](const CString& userId, const std::vector<TrReply>& blocks) { KeepRecordingOptions(userId, blocks.front()); },
            .forEachLine = true};
}

LoginRequest ResultQuestion() {
    return {.code = 6919,
            .length = tr6919::length,
            .fill =
                [](TrRequest& request, const _ESUserInfo& user) {
                    request.Text(tr6919::mode, "1").Text(tr6919::companyId, user.companyId.Text());
                    request.Text(tr6919::userKey, user.userKey.Text());
                },
            .keep =
                [](const CString& userId, const std::vector<TrReply>& blocks) {
                    SetResultQuestion(userId, blocks.front().Text(tr6919::settings));
                },
            .forEachLine = true};
}

LoginRequest WebPagePush() {
    return {.code = 3032,
            .length = tr3032::length,
            .fill =
                [](TrRequest& request, const _ESUserInfo& user) {
                    request.Text(tr3032::mode, "1").Text(tr3032::companyId, user.companyId.Text());
                    request.Text(tr3032::userKey, user.userKey.Text());
                },
            .keep = [](const CString& userId,
                       const std::vector<TrReply>& blocks) { SetAutoPavletInfo(userId, ReadWebPagePush(blocks.front())); },
            .forEachLine = true,
            .isNeeded = [](const CString& userId) { return GetUseAutoPavlet(userId) != 0; }};
}

LoginRequest WebLink() {
    return {
        .code = 3033,
        .length = tr3033::length,
        .fill =
            [](TrRequest& request, const _ESUserInfo& user) {
                request.Text(tr3033::mode, "1").Text(tr3033::companyId, user.companyId.Text());
                request.Text(tr3033::userKey, user.userKey.Text());
            },
        .keep = [](const CString& userId,
                   const std::vector<TrReply>& blocks) { SetWebLinkInfo(userId, ReadWebLink(blocks.front(), GetCompanyNum())); },
        .forEachLine = true,
        .isNeeded = [](const CString& userId) { return GetUseWebLink(userId) != 0; }};
}
