#include "common/days.h"
#include "phonedlg/frame/CESWrapperDlg.h"
#include "phonedlg/messaging/beside.h"
#include "phonedlg/messaging/CESFindTemplateDlg.h"
#include "phonedlg/messaging/chat/chatform.h"
#include "phonedlg/messaging/chat/CVOVarezChatMsg.h"
#include "phonedlg/messaging/CVOVarezMsg.h"
#include "phonedlg/messaging/CVOVarezMsgNotice.h"
#include "phonedlg/messaging/SenderNumbers.h"
#include "uibase/messagebox/messages.h"

using namespace chatform;

namespace {

CString WhyNotSent(const RecipientResult& result) {
    if (result.IsRefused()) return "문자수신 거부 등록된 번호입니다.";
    return result.code == "9990" ? "포인트가 부족합니다.\n충전 후 다시 이용하세요." : result.Text();
}

}  // namespace

void CVOVarezChatMsg::Write(const CString& text, const MessagePictures& pictures) {
    ButtonSetCurrentState(GetDlgItem(IsAdvertisement), m_text.TakeSent(text));
    m_pictures.Take(pictures, PictureKind::Message);
}

// What is written for somebody waits until the conversation is with him again. What was written before anybody was chosen stays.
void CVOVarezChatMsg::ChangeDraft(const CString& formerPeer) {
    if (formerPeer.IsEmpty()) return;
    m_drafts[formerPeer] = {m_text.Text(), m_pictures.All()};
    const Draft draft = m_drafts[m_peer.number];
    Write(draft.text, draft.pictures);
}

void CVOVarezChatMsg::ForgetDraft(const CString& peer, const CString& text) {
    if (peer != m_peer.number)
        std::erase_if(m_drafts, [&](const auto& draft) { return draft.first == peer && draft.second.text == text; });
    else if (m_text.Text() == text)
        ClearMessage();
}

bool CVOVarezChatMsg::MayClose() {
    constexpr const char* question = "문자를 발송하는 중입니다.\n창을 닫으면 발송되지 않습니다.\n닫으시겠습니까?";
    return !m_pictures.IsUploading() || Confirms(*this, question);
}

void CVOVarezChatMsg::OnAdvertisement() {
    m_text.Advertise(ButtonGetCurrentState(GetDlgItem(IsAdvertisement)) != 0);
}

void CVOVarezChatMsg::ClearMessage() {
    m_text.SetText("");
    m_pictures.Clear();
    GetDlgItem(Text)->SetFocus();
}

void CVOVarezChatMsg::FindTemplate() {
    OpenBeside<CESFindTemplateDlg>(*this, [this](const MessageTemplate& chosen) {
        ButtonSetCurrentState(GetDlgItem(IsAdvertisement), m_text.TakeSent(chosen.text));
        MessagePictures pictures = chosen.pictures;
        for (MessagePicture& picture : pictures) picture.address = MessageAddressOf(picture.address);
        m_pictures.Take(pictures, PictureKind::Template);
    });
}

// What has been written so far goes with it.
void CVOVarezChatMsg::WriteToMany() {
    OpenPhoneWindow<CVOVarezMsg>(m_userId, CVOVarezMsg::Draft{m_peer, m_text.Text(), m_pictures.All()});
}

void CVOVarezChatMsg::Send() {
    if (m_run.IsRunning()) return;
    if (m_peer.number.IsEmpty()) {
        Mention("수신자가 지정되지 않았습니다. 확인하여 주시기 바랍니다.");
        return;
    }
    const ComposedMessage composed = m_text.Compose();
    if (!composed.fault.IsEmpty()) {
        Mention(composed.fault);
        return;
    }
    OutgoingMessage message{.text = composed.text,
                            .pictures = m_pictures.All(),
                            .recipients = {m_peer},
                            .sender = ChosenSender(Control<CDropselMng>(Sender))};
    const CString typed = m_text.Text();
    if (!Confirms(*this, m_run.Question(message))) return;
    m_pictures.Upload(message.pictures, [this, message, typed](const MessagePictures& uploaded) mutable {
        message.pictures = uploaded;
        m_run.Start(message, [=, this](const SendOutcome& outcome) { OnSent(message, typed, outcome); });
    });
}

void CVOVarezChatMsg::OnSent(const OutgoingMessage& message, const CString& typed, const SendOutcome& outcome) {
    m_points.Refresh();
    const RecipientResult& result = outcome.results.front();
    if (outcome.end == SendOutcome::SenderNotRegistered) {
        CVOVarezMsgNotice(this, message.sender).DoModal();
        return;
    }
    if (!result.IsSent()) {
        const CString why = outcome.end == SendOutcome::Complete ? WhyNotSent(result) : outcome.error + "\n" + result.Text();
        Mention(why);
        return;
    }
    if (result.recipient.number == m_peer.number)
        Add({.sentAt = WriteMoment(GetLocalTime()),
             .userName = m_user.name.Text(),
             .text = message.text,
             .pictures = message.pictures});
    ForgetDraft(result.recipient.number, typed);
    AskForContacts();
    Mention("문자 발송에 성공했습니다.");
}
