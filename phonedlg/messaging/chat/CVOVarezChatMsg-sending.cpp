#include "common/days.h"
#include "phonedlg/frame/CESWrapperDlg.h"
#include "phonedlg/messaging/beside.h"
#include "phonedlg/messaging/CESFindTemplateDlg.h"
#include "phonedlg/messaging/chat/chatform.h"
#include "phonedlg/messaging/chat/CVOVarezChatMsg.h"
#include "phonedlg/messaging/CVOVarezMsg.h"
#include "phonedlg/messaging/CVOVarezMsgNotice.h"
#include "phonedlg/messaging/SenderNumbers.h"

#include <algorithm>
#include <ranges>

using namespace chatform;

namespace {

CString WhyNotSent(const RecipientResult& result) {
    if (result.IsRefused()) return "문자수신 거부 등록된 번호입니다.";
    return result.code == "9990" ? "포인트가 부족합니다.\n충전 후 다시 이용하세요." : result.Text();
}

}  // namespace

// What is written for somebody waits until the conversation is with him again. What was written before anybody was chosen stays.
void CVOVarezChatMsg::ChangeDraft(const CString& formerPeer) {
    if (formerPeer.IsEmpty()) return;
    m_drafts[formerPeer] = m_editor.Draft();
    m_editor.Show(m_drafts[m_peer.number]);
    m_drafts.erase(m_peer.number);
}

void CVOVarezChatMsg::ForgetDraft(const CString& peer, const MessageDraft& sent) {
    if (peer != m_peer.number) {
        std::erase_if(m_drafts, [&](const auto& draft) { return draft.first == peer && draft.second.IsWithin(sent); });
    } else if (m_editor.Draft().IsWithin(sent)) {
        m_editor.Show({});
        GetDlgItem(Text)->SetFocus();
    }
}

bool CVOVarezChatMsg::HasUnsaved() const {
    const auto isUnsent = [this](const MessageDraft& draft) { return !draft.IsWithin(m_settled); };
    const bool isSending = m_run.IsRunning() || m_editor.Pictures().IsUploading();
    return isSending || isUnsent(m_editor.Draft()) || std::ranges::any_of(m_drafts | std::views::values, isUnsent);
}

const char* CVOVarezChatMsg::LossQuestion() const {
    return UnsentQuestion(m_run.IsRunning(), m_editor.Pictures().IsUploading());
}

void CVOVarezChatMsg::ClearMessage() {
    m_editor.Pictures().Clear();
    m_editor.ClearText();
}

// On a small screen the search covers the text, and would hide what it has filled in.
void CVOVarezChatMsg::FindTemplate() {
    OpenBeside<CESFindTemplateDlg>(*this, m_user, [this](const MessageTemplate& chosen) {
        m_editor.Use(chosen);
        const CRect text = GetDlgItem(Text)->GetWindowRect();
        for (CESFindTemplateDlg* search : AllOpen<CESFindTemplateDlg>())
            if (search->GetParent() == this && !(text & search->GetWindowRect()).IsRectEmpty()) search->PostMessage(WM_CLOSE);
    });
}

void CVOVarezChatMsg::WriteToMany() {
    MessageDraft draft = m_editor.Draft();
    draft.recipients = {m_peer};
    if (auto* window = OpenPhoneWindow<CVOVarezMsg>(m_userId, MessageDraft())) window->GoOnWith(draft);
}

void CVOVarezChatMsg::Send() {
    if (m_run.IsRunning()) return;
    if (m_peer.number.IsEmpty()) {
        Mention("수신자가 지정되지 않았습니다. 확인하여 주시기 바랍니다.");
        return;
    }
    const ComposedMessage composed = m_editor.Text().Compose();
    if (!composed.fault.IsEmpty()) {
        Mention(composed.fault);
        return;
    }
    const MessageDraft written = m_editor.Draft();
    OutgoingMessage message{.text = composed.text,
                            .pictures = written.pictures,
                            .recipients = {m_peer},
                            .sender = ChosenSender(Control<CDropselMng>(Sender))};
    m_run.Renew(message);  // in a conversation people may say the same twice
    if (!m_run.MaySend(*this, message)) return;
    m_editor.Pictures().Upload(message.pictures, [this, message, written](const MessagePictures& uploaded) mutable {
        message.pictures = uploaded;
        m_run.Start(message, [=, this](const SendOutcome& outcome) { OnSent(message, written, outcome); });
    });
}

void CVOVarezChatMsg::OnSent(const OutgoingMessage& message, const MessageDraft& written, const SendOutcome& outcome) {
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
             .text = message.TextFor(result.recipient),
             .pictures = message.pictures});
    ForgetDraft(result.recipient.number, written);
    AskForContacts();
    Mention("문자 발송에 성공했습니다.");
}
