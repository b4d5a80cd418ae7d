#include "transactions/messages.h"
#include "common/formatting.h"
#include "main/server/requests/requests.h"
#include "store/automatic.h"
#include "store/numbers.h"
#include "store/options/lamps.h"
#include "store/options/lists.h"
#include "store/options/services.h"
#include "store/recordcodes.h"
#include "store/users.h"
#include "transactions/automessages.h"

namespace {

CString TitleOfBasic(int number) {
    return CString::Formatted("기본%d", number);
}

void KeepNoHandBackMessage(const CString& userId) {
    _ESBLFAutoLetterInfo none;
    none.state = AutoMessages::Off;
    SetBLFAutoLetterInfo(userId, none);
}

}  // namespace

// The user's templates with these titles are the basic messages. The server finds longer titles, too.
LoginRequest BasicMessage(int number) {
    return {.code = 3003,
            .length = tr3003::length,
            .fill =
                [number](TrRequest& request, const _ESUserInfo& user) {
                    request.Number(trheader::tag, number).Text(tr3003::title, TitleOfBasic(number));
                    request.Text(tr3003::companyId, user.companyId.Text()).Text(tr3003::userId, user.userId.Text());
                },
            .keep =
                [number](const CString& userId, const std::vector<TrReply>& blocks) {
                    const CString title = TitleOfBasic(number);
                    for (const TrReply& block : blocks)
                        for (const TrRow& row : block.Rows(tr3003::templates))
                            if (row.Text(tr3003::row::title).Trim() == title)
                                return SetBaseMsgTemplate(userId, number, row.Text(tr3003::row::text));
                },
            .next = {tr3003::replysNextKey, NextBlock::More::IfOne},
            .goOn =
                [](TrRequest& request, const TrReply& reply) {
                    request.Text(trheader::followUp, "1").Text(tr3003::nextKey, reply.Text(tr3003::replysNextKey));
                },
            .forEachLine = true};
}

LoginRequest RefusalLine() {
    return {.code = 3011,
            .length = tr3011::length,
            .fill =
                [](TrRequest& request, const _ESUserInfo& user) {
                    request.Text(tr3011::companyId, user.companyId.Text()).Text(tr3011::userId, user.userId.Text());
                    request.Text(tr3011::mode, "0");
                },
            .keep = [](const CString& userId,
                       const std::vector<TrReply>& blocks) { SetRefusalLetterList(userId, {ReadRefusalLine(blocks.front())}); },
            .forEachLine = true,
            .isNeeded = [](const CString& userId) { return GetUseLetterRefusal(userId) != 0; }};
}

LoginRequest RefusedNumbers() {
    return {.code = 3030,
            .length = tr3030::length,
            .fill = [](TrRequest& request, const _ESUserInfo& user) { request.Text(tr3030::companyId, user.companyId.Text()); },
            .keep =
                [](const CString&, const std::vector<TrReply>& blocks) {
                    for (const TrReply& block : blocks)
                        for (const TrRow& row : block.Rows(tr3030::numbers)) InsertDenyPhoneNo(row.Text(tr3030::number));
                },
            .next = tr3030::next};
}

LoginRequest HandBackMessage() {
    return {
        .code = 3045,
        .length = tr3045::length,
        .fill =
            [](TrRequest& request, const _ESUserInfo& user) {
                request.Text(tr3045::mode, "1").Text(tr3045::companyId, user.companyId.Text()).Text(tr3045::always, "1");
                request.Text(tr3045::ownerNumber, PlainNumber(user.senderNumber.Text())).Text(tr3045::userKey, user.userKey.Text());
            },
        .keep =
            [](const CString& userId, const std::vector<TrReply>& blocks) {
                if (!HasAutoMessages(blocks.front(), UserWithId(userId).userKey.Text())) return KeepNoHandBackMessage(userId);
                const _ESBLFAutoLetterInfo info = ReadHandBackLetter(blocks.front());
                SetBLFAutoLetterInfo(userId, info);
                SetBLFUseAutoLetter(userId, !info.handBackText.Text().IsEmpty());
            },
        .forEachLine = true,
        .refused = KeepNoHandBackMessage};
}
