#include "telephony/lines/AfterCallMessages.h"

#include "common/formatting.h"
#include "common/keys.h"
#include "common/settings.h"
#include "store/automatic.h"
#include "store/options/messages.h"
#include "store/recordcodes.h"
#include "store/users.h"
#include "transactions/automessages.h"
#include "transactions/TrRequest.h"
#include "uibase/messagebox/messages.h"

namespace {

// The sender that was chosen last, when only this computer knows it yet.
constexpr const char* lastSenderKey = "AUTOMSGLASTSENDNO";

CString KnownHere(const CString& userId) {
    const CString sender = GetUserInfoDat(userId, lastSenderKey);
    return sender == "FALSE" ? CString() : sender;
}

void Keep(const CString& userId, const _ESAutoLetterInfo& info) {
    SetAutoMsgLastSendNo(userId, info.senderNumber.Text());
    SetAutoLetterInfo(userId, info);
}

}  // namespace

const MessageTable& AfterCallMessages::Messages() const {
    static const MessageTable table = MessageTable().On(WM_SERVER_REPLY, 3029, &AfterCallMessages::OnSettings);
    return table;
}

void AfterCallMessages::Load(const CString& userId) {
    const _ESUserInfo user = UserWithId(userId);
    TrRequest request(3029, tr3029::length, m_hWnd);
    request.Text(tr3029::mode, "1").Text(tr3029::companyId, user.companyId.Text());
    request.Text(tr3029::ownerNumber, PlainNumber(user.senderNumber.Text()));
    if (KnownHere(userId).IsEmpty()) request.Text(tr3029::userKey, user.userKey.Text());
    request.Send(userId);
}

void AfterCallMessages::OnSettings(const TrReply& reply) {
    const CString userId = reply.UserId(), lastSender = KnownHere(userId);
    SetUserInfoDat(userId, lastSenderKey, "");
    const _ESUserInfo user = UserWithId(userId);
    if (!HasAutoMessages(reply, user.userKey.Text()) || user.companyId.Text().IsEmpty()) {
        _ESAutoLetterInfo unused;
        unused.state = AutoMessages::Off;
        return Keep(userId, unused);
    }
    if (reply.Text(tr3029::sender).IsEmpty()) return KeepWithoutSender(userId, reply, lastSender);
    Keep(userId, ReadAutoLetter(reply));
}

void AfterCallMessages::KeepWithoutSender(const CString& userId, const TrReply& reply, const CString& lastSender) {
    if (lastSender.IsEmpty()) {
        CString line = userId;
        FormatPhoneNumber(line);
        ShowMessageFreeBox("자동문자 발신번호가 등록되지 않았습니다.\r\n 회선번호 : " + line, MB_OK);
        return;
    }
    _ESAutoLetterInfo info = ReadAutoLetter(reply);
    info.senderNumber = lastSender;
    Keep(userId, info);
    TrRequest save(3029, tr3029::length, nullptr);
    for (const Field same : {tr3029::companyId, tr3029::ownerNumber, tr3029::userKey, tr3029::settings})
        save.Bytes(same, reply.Bytes(same));
    save.Text(tr3029::mode, "2").Text(tr3029::sender, lastSender);
    save.Send(userId);
}
