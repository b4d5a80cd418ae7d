#include "main/server/requests/requests.h"
#include "store/numbers.h"
#include "store/options/lamps.h"
#include "store/options/lists.h"
#include "store/options/recording.h"
#include "store/options/services.h"
#include "store/options/windows.h"
#include "store/process.h"
#include "store/users.h"
#include "transactions/busylamps.h"
#include "transactions/callbacks.h"
#include "transactions/counselling.h"
#include "transactions/customers.h"
#include "transactions/lines.h"
#include "transactions/merging.h"
#include "uibase/requests/CustomerGroups.h"

#include <algorithm>

namespace {

// What is set for a line whose user is logged in here.
void KeepLineOptions(const TrRow& line) {
    const CString userId = line.Text(tr9004::line::userId);
    _ESUserInfo user = UserWithId(userId);
    if (user.userId != userId) return;
    user.userKey = line.Text(tr9004::line::userKey);  // a further line's login doesn't tell it
    user.senderNumber = line.Text(tr9004::line::number);
    AddSubUserInfo(user);
    SetRecordType(userId, static_cast<short>(line.Number(tr9004::line::recordType)));
    SetRecordExtension(userId, line.Text(tr9004::line::recordExtension));
    SetCallStatsManager(userId, line.Text(tr9004::line::seesStatistics) == "1");
    SetBLFUseFlag(userId, static_cast<short>(line.Number(tr9004::line::lamps)));
    SetBLFUseCnt(userId, std::min(line.Number(tr9004::line::lampCount), mostLamps));
    SetBLFManagerFlag(userId, line.Text(tr9004::line::managesLamps) == "1");
    SetDialUseFlag(userId, static_cast<short>(line.Number(tr9004::line::dialKeys)));
    SetDialUseCnt(userId, std::min(line.Number(tr9004::line::dialKeyCount), mostLamps));
    if (userId != GetMainID()) return;
    SetTapewiseLinkType(line.Text(tr9004::line::recordLink));
    SetTapewiseServerIP(line.Text(tr9004::line::recordServer));
}

void KeepLines(const CString&, const std::vector<TrReply>& blocks) {
    const std::vector<TrRow> lines = AllRows(blocks, tr9004::reply::lines);
    std::vector<_ESAccntMng> accounts;
    for (const TrRow& line : lines) {
        KeepLineOptions(line);
        _ESAccntMng& account = accounts.emplace_back();
        account.userKey = line.Text(tr9004::line::userKey);
        account.name = line.Text(tr9004::line::name);
        account.userId = line.Text(tr9004::line::userId);
        account.extension = line.Text(tr9004::line::extension);
        account.lineNumber = line.Text(tr9004::line::number);
    }
    const auto isUsed = [&](Field option) {
        return std::ranges::any_of(lines, [&](const TrRow& line) { return line.Number(option) > 0; });
    };
    const std::vector<CString> users = AllUserIds();
    for (const CString& user : users) {
        SetAccountMngList(user, accounts);
        SetBLFCompUseFlag(user, isUsed(tr9004::line::lamps));
        SetDialCompUseFlag(user, isUsed(tr9004::line::dialKeys));
    }
}

void KeepGroups(const CString& userId, const std::vector<TrReply>& blocks) {
    std::vector<_ESGroupMng> groups;
    for (const TrReply& block : blocks) AddCustomerGroups(groups, block);
    SetGroupMngList(userId, groups);
}

void KeepCustomerFields(const CString& userId, const std::vector<TrReply>& blocks) {
    SetUserItemList(userId, ReadCustomerFields(AllRows(blocks, tr3014::reply::fields)));
}

}  // namespace

LoginRequest CompanyLines() {
    return {.code = 9004,
            .length = tr9004::length,
            .fill =
                [](TrRequest& request, const _ESUserInfo& user) {
                    request.Text(tr9004::userKey, user.userKey.Text()).Text(tr9004::companyId, user.companyId.Text());
                },
            .keep = KeepLines,
            .next = tr9004::next};
}

LoginRequest ViewableLines() {
    return {.code = 9207,
            .length = tr9207::length,
            .fill =
                [](TrRequest& request, const _ESUserInfo& user) {
                    request.Text(tr9207::companyId, user.companyId.Text()).Text(tr9207::userKey, user.userKey.Text());
                    request.Text(tr9207::kind, "0");
                },
            .keep =
                [](const CString& userId, const std::vector<TrReply>& blocks) {
                    std::vector<_tagESTemplate> lines;
                    for (const TrRow& row : AllRows(blocks, tr9207::lines))
                        lines.emplace_back().first = row.Text(tr9207::line::userId);
                    SetAdminPermitList(userId, lines, 0);
                },
            .next = tr9207::next,
            .forEachLine = true};
}

LoginRequest DesignatedLines() {
    return {.code = 2008,
            .length = tr2008::length,
            .fill =
                [](TrRequest& request, const _ESUserInfo& user) {
                    request.Text(tr2008::userKey, user.userKey.Text()).Text(tr2008::companyId, user.companyId.Text());
                    request.Text(tr2008::userId, user.userId.Text());
                },
            .keep =
                [](const CString& userId, const std::vector<TrReply>& blocks) {
                    std::vector<_tagESTemplate> lines;
                    for (const TrRow& row : AllRows(blocks, tr2008::lines)) lines.push_back(ReadDesignatedLine(row));
                    SetPopupNumber(userId, 0, lines);
                },
            .next = tr2008::next,
            .forEachLine = true};
}

LoginRequest CallbackLines() {
    return {.code = 3013,
            .length = tr3013::length,
            .fill =
                [](TrRequest& request, const _ESUserInfo& user) {
                    request.Text(tr3013::companyId, user.companyId.Text()).Text(tr3013::userId, user.userId.Text());
                    request.Text(tr3013::mode, "0");
                },
            .keep =
                [](const CString& userId, const std::vector<TrReply>& blocks) {
                    std::vector<_tagESTemplate> lines;
                    for (const TrRow& row : AllRows(blocks, tr3013::reply::lines))
                        lines.emplace_back().first = row.Text(tr3013::line::number);
                    SetCallBackList(userId, lines);
                },
            .next = tr3013::next,
            .isNeeded = [](const CString& userId) { return GetUseCallback(userId) != 0; }};
}

LoginRequest CustomerGroups() {
    return {.code = 2001,
            .length = tr2001::length,
            .fill =
                [](TrRequest& request, const _ESUserInfo& user) {
                    request.Text(tr2001::mark, "z").Text(tr2001::kind, "0");
                    request.Text(tr2001::companyId, user.companyId.Text()).Text(tr2001::userId, user.userId.Text());
                },
            .keep = KeepGroups,
            .next = tr2001::next,
            .forEachLine = true};
}

LoginRequest CustomerFields() {
    return {.code = 3014,
            .length = tr3014::length,
            .fill =
                [](TrRequest& request, const _ESUserInfo& user) {
                    request.Text(tr3014::companyId, user.companyId.Text()).Text(tr3014::userId, user.userId.Text());
                    request.Text(tr3014::mode, "0");
                },
            .keep = KeepCustomerFields,
            .forEachLine = true};
}

LoginRequest CounsellingTypeNames() {
    return {.code = 6918,
            .length = tr6918::length,
            .fill =
                [](TrRequest& request, const _ESUserInfo& user) {
                    request.Text(tr6918::companyId, user.companyId.Text()).Text(tr6918::mode, "1").Text(tr6918::group, "7");
                },
            .keep =
                [](const CString& userId, const std::vector<TrReply>& blocks) {
                    std::vector<_ESResultMng> types;
                    for (const TrRow& row : AllRows(blocks, tr6918::types))
                        if (row.Text(tr6918::type::isUsed) == "1") types.push_back(ReadCounsellingType(row));
                    SetResultMngList(userId, types);
                },
            .next = tr6918::next};
}

LoginRequest FurtherLines() {
    return {.code = 3012,
            .length = tr3012::length,
            .fill =
                [](TrRequest& request, const _ESUserInfo& user) {
                    request.Text(tr3012::userKey, user.userKey.Text()).Text(tr3012::companyId, user.companyId.Text());
                    request.Text(tr3012::userId, user.userId.Text()).Text(tr3012::mode, "0");
                },
            .keep =
                [](const CString& userId, const std::vector<TrReply>& blocks) {
                    std::vector<_tagESTemplate> lines;
                    for (const TrRow& row : AllRows(blocks, tr3012::reply::lines)) lines.push_back(ReadFurtherLine(row));
                    SetTurnOverList(userId, lines);
                },
            .next = tr3012::next,
            .forEachLine = true,
            .isNeeded = [](const CString& userId) { return GetUseMultiNumber(userId) != 0; }};
}
