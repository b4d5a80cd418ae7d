#include "phonedlg/Callbench.h"

#include "phonedlg/blf/lists/CESBLFPermit.h"
#include "phonedlg/blf/panel.h"
#include "phonedlg/blf/settings/CESBLFSetupMain.h"
#include "phonedlg/blf/sharing/CESBLFMonitoring.h"
#include "phonedlg/callbacks/CVOVarezCallback.h"
#include "phonedlg/dialling/CVOVarezCall.h"
#include "phonedlg/dialling/CVOVarezThree.h"
#include "phonedlg/forwarding/CVOVarezSwitch.h"
#include "phonedlg/forwarding/forwarding.h"
#include "phonedlg/frame/CESWrapperDlg.h"
#include "phonedlg/frame/chosenuser.h"
#include "phonedlg/lines/refusedpassword.h"
#include "phonedlg/messaging/automatic/callrules.h"
#include "phonedlg/messaging/automatic/CESMakeAutoMsg.h"
#include "phonedlg/messaging/automatic/sending.h"
#include "phonedlg/messaging/chat/CVOVarezChatMsg.h"
#include "phonedlg/messaging/CVOVarezMsg.h"
#include "phonedlg/messaging/CVOVarezMsgAlarm.h"
#include "phonedlg/messaging/CVOVarezMsgChat.h"
#include "phonedlg/recordings/CVOVarezDown.h"
#include "phonedlg/reserved/CVOVarezAlarm.h"
#include "phonedlg/reserved/CVOVarezAlarmExe.h"
#include "phonedlg/webevents/CESMakeAutoPavlet.h"
#include "phonedlg/webevents/CESWebLinkSetup.h"
#include "phonedlg/webevents/weblink.h"
#include "phonedlg/webevents/webpush.h"
#include "platform/window/application.h"
#include "store/automatic.h"
#include "store/numbers.h"
#include "store/users.h"
#include "telephony/Lineport.h"
#include "transactions/callbacks.h"
#include "transactions/CallEvent.h"

namespace {

const LibraryHooks hooks([] {}, [] { DestroyVOVarez(); });

// Of a listed message, which the user writes once more.
MessageDraft DraftOf(const MessageResendRow& message, const CString& userId) {
    MessageDraft draft = MessageDraft::OfSent(message.text.Text(), userId);
    draft.recipients = {{message.name.Text(), message.customerKey.Text(), message.number.Text()}};
    draft.pictures = PicturesOf(message);
    for (MessagePicture& picture : draft.pictures) picture.address = MessageAddressOf(picture.address);
    return draft;
}

}  // namespace

int DestroyVOVarez() {
    EndSilentSends();
    CVOVarezMsgAlarm::CloseAll();
    DestroyLampPanel();
    return 0;
}

int ShowCallbackDlg(CWnd* list, const char* request) {
    OpenPhoneWindow<CVOVarezCallback>(std::string_view(request, tr3020::reply::requests.rowLength), list ? list->m_hWnd : nullptr);
    return 1;
}

int ShowCallDlg(const char* number, const CallDialInfo* customer, int customerPopup) {
    if (auto* open = FirstOpenPhone<CVOVarezCall>()) {
        open->Dial(number, customer, customerPopup);
        open->BringForward();
        return 1;
    }
    const std::optional<CString> user = ChooseUser();
    if (!user) return 0;
    auto* phone = OpenPhoneWindow<CVOVarezCall>(*user);
    phone->Dial(number, customer, customerPopup);
    phone->CheckService();
    return 1;
}

int ChangePhoneCallNunber(const char* number, const CallDialInfo* customer, int customerPopup) {
    if (auto* open = FirstOpenPhone<CVOVarezCall>())
        open->Dial(number, customer, customerPopup);
    else
        ShowCallDlg(number, customer, customerPopup);
    return 1;
}

int ShowThreeDlg() {
    const std::optional<CString> user = ChooseUser();
    if (!user) return 0;
    OpenPhoneWindow<CVOVarezThree>(*user)->CheckService();
    return 1;
}

int ShowSwitchDlg() {
    const std::optional<CString> user = ChooseUser();
    if (user) OpenPhoneWindow<CVOVarezSwitch>(*user);
    return user.has_value();
}

void ShowMainMessageBox(unsigned problem) {
    if (problem == WM_EXCHANGE_CONNECT_FAILED) TellRefusedPassword();
}

int ShowMsgDlg(const char* name, const char* number, const char* customerKey) {
    const std::optional<CString> user = ChooseUser();
    if (user) OpenPhoneWindow<CVOVarezMsg>(*user, MessageDraft{.recipients = {{name, customerKey, number}}});
    return user.has_value();
}

int ShowMsgResendDlg(const MessageResendRow* message, int windowKind) {
    if (windowKind == 0) {
        const std::optional<CString> user = ChooseUser();
        if (!user) return 0;
        const MessageDraft draft = DraftOf(*message, *user);
        auto* chat = OpenDialog<CVOVarezChatMsg>(*user, draft.recipients.front());
        if (chat) chat->Show(draft);
        return chat != nullptr;
    }
    const CString user = GetCurrentID();
    const MessageDraft draft = DraftOf(*message, user);
    const std::vector<CVOVarezMsg*> open = AllOpenPhones<CVOVarezMsg>();
    const auto free = std::ranges::find_if(open, [&](const CVOVarezMsg* each) { return each->WorksFor(user) && each->IsFree(); });
    if (free == open.end()) {
        OpenPhoneWindow<CVOVarezMsg>(user, draft);
    } else {
        (*free)->Show(draft);
        (*free)->BringForward();
    }
    return 1;
}

int GetMsgPoint() {
    const std::vector<CVOVarezMsg*> open = AllOpenPhones<CVOVarezMsg>();
    for (CVOVarezMsg* window : open) window->AskForPoints();
    return !open.empty();
}

int ShowMsgChatDlg(const char* name, const char* number, const char* customerKey) {
    OpenPhoneWindow<CVOVarezMsgChat>(MessageRecipient{name, customerKey, number});
    return 1;
}

void SendMsgChatAutoTr(const char* event) {
    for (CVOVarezMsgChat* window : AllOpenPhones<CVOVarezMsgChat>()) window->TellMessage(TrReply(event));
}

int ShowPhoneChatMsg(const char* name, const char* number, const char* customerKey) {
    const std::optional<CString> user = ChooseUser();
    if (user) OpenDialog<CVOVarezChatMsg>(*user, MessageRecipient{name, customerKey, number});
    return user.has_value();
}

int CheckMsgChat(const char* event) {
    for (CVOVarezChatMsg* chat : AllOpen<CVOVarezChatMsg>()) chat->TellMessage(TrReply(event));
    return 1;
}

int ShowMsgPopupDlg(const char* event) {
    CVOVarezMsgAlarm::Show(TrReply(event));
    return 1;
}

void CheckAutoLetter(const char* event) {
    const TrReply record(event);
    const CallEvent call(record);
    if (record.Text(tr0901::refusesMessages) == "1" && !IsValidDenyPhoneNo(call.number)) InsertDenyPhoneNo(call.number);
    _ESAutoLetterInfo settled;
    GetAutoLetterInfo(call.line, settled);
    static MessagedCalls calls;
    if (!IsMessageDue(record, settled) || !calls.Add(record)) return;
    settled.customerNumber = call.number;
    settled.customerKey = call.customerKey;
    ShowAutoMsgDlg(call.line, &settled, record.Text(tr0901::date));
}

int ShowAutoMsgDlg(const char* userId, const _ESAutoLetterInfo* settled, const char* callDate) {
    return SendDueMessage(DueAfterCall(userId, *settled, callDate));
}

int ShowBLFAutoMsgDlg(const char* userId, const _ESBLFAutoLetterInfo* settled, const char* callDate, const char* customerKey,
                      const char* text) {
    return SendDueMessage(DueAfterHandBack(userId, *settled, callDate, customerKey, text));
}

int ShowAutoLetterOption() {
    OpenDialog<CESMakeAutoMsg>();
    return 1;
}

void FollowForwardingTimes() {
    const std::vector<CString> users = AllUserIds();
    for (const CString& user : users) FollowForwardingTimes(user);
}

int ShowAlarmDlg(const char* customerName, const char* phone, const char* memo) {
    const std::optional<CString> user = ChooseUser();
    if (user) OpenPhoneWindow<CVOVarezAlarm>(*user, ReservedCustomer{customerName, phone, memo});
    return user.has_value();
}

int ShowAlarmExeDlg(const char* reservedCall) {
    OpenPhoneWindowQuietly<CVOVarezAlarmExe>(TrReply(reservedCall));
    return 1;
}

int ShowAutoPavletDlg(const char* callEvent) {
    return PushWebPage(PushedCall::From(CallEvent(TrReply(callEvent))));
}

int ShowAutoPavletDlg_Gyr(const char* event) {
    return PushWebPage(PushedCall::FromDeskPhone(event));
}

int ShowAutoPavletOption() {
    OpenDialog<CESMakeAutoPavlet>();
    return 1;
}

int SendWebLink(const _ESWebLinkInfo& settings, const char* callEvent) {
    TellWebLink(settings, WebLinkCall::From(settings, TrReply(callEvent)));
    return 1;
}

int SendWebLink_VRK(const _ESWebLinkInfo& settings, const char* upload) {
    TellWebLink(settings, WebLinkCall::FromRecording(settings, upload));
    return 1;
}

int ShowWebLinkOption() {
    OpenDialog<CESWebLinkSetup>();
    return 1;
}

int ShowBLFPermitDlg(const char* userId) {
    OpenDialog<CESBLFPermit>(nullptr, CString(userId));
    return 1;
}

void ShowBLFSetup() {
    OpenOnce<CESBLFSetupMain>();
}

int ShowBLFSharingCompanies() {
    return OpenOnce<CESBLFMonitoring>() != nullptr;
}

void ShowDownSetup() {
    OpenDialog<CVOVarezDown>();
}
