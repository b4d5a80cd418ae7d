#include "commondlg/messages/CESTemplate.h"

#include "commondlg/lists/caption.h"
#include "commondlg/messages/MessageList.h"
#include "transactions/messages.h"
#include "uibase/dialog/CCaptionkitMng.h"
#include "uibase/dialog/CClickpadMng.h"
#include "uibase/dialog/mainwindow.h"
#include "uibase/messagebox/unsaved.h"

namespace {

constexpr int saveButton = 4148;

const DialogForm& Form() {
    static const DialogForm form = MessageTextDialog::Form("문자발송 내용 편집", saveButton, tr3023::text.width);
    return form;
}

}  // namespace

const MessageTable& CESTemplate::Messages() const {
    static const MessageTable table = MessageTable::After(Table()).On(WM_BUTTON_CLICK, saveButton, &CESTemplate::Save);
    return table;
}

CESTemplate::CESTemplate(EditedMessage message, const CString& title) : MessageTextDialog(::Form()), m_message(std::move(message)) {
    m_title = title.IsEmpty() ? CString(::Form().title) : title;
    m_caption = listCaption;
}

BOOL CESTemplate::OnInitDialog() {
    MessageTextDialog::OnInitDialog();
    PutText(Subject, "제목 : " + m_message.subject);
    SetText(m_message.text);
    m_known = Typed();
    return FALSE;
}

// The server fills in the customer's name by itself, but not that of the colleague who looks after him.
CString CESTemplate::AsSent(const CString& typed) const {
    CString text = typed;
    text.Replace("{담당}", m_user.name.Text());
    return text;
}

// Colleagues may change it, too.
void CESTemplate::Save() {
    const CString text = AsSent(Typed());
    if (text.GetLength() > tr3023::text.width) return Mention("문자 내용이 너무 깁니다.");
    if (!HasUnsaved()) return Close();
    constexpr int asker = 0;
    const auto save = [this, text](const TrReply& now) {
        const CString theirs = now.Text(tr3019::reply::text);  // a server need not tell that of a short message
        if (theirs.IsEmpty() || TextToSave(*this, m_message.text, text, theirs)) Send(text);
    };
    m_saving.Look(WholeMessageRequest(m_message.key, asker, nullptr), save, HoldReason::Saves, Saving::IsBlank);
}

void CESTemplate::Send(const CString& text) {
    TrRequest request(3023, tr3023::length, m_hWnd);
    request.Text(tr3023::userKey, m_user.userKey.Text()).Text(tr3023::companyId, m_user.companyId.Text());
    request.Text(tr3023::storedKey, m_message.key).Number(tr3023::kind, SentKind()).Text(tr3023::when, "C");
    request.Number(tr3023::textLength, text.GetLength()).Text(tr3023::text, text);
    if (HasPictures()) request.Number(tr3023::imageCount, static_cast<double>(m_message.images.size()));
    for (int i = 0; const CString& image : m_message.images)
        request.Text(tr3023::firstImage.InGroup(i++, tr3023::firstImage.width), image);
    request.AddRow(tr3023::recipients)
        .Text(tr3023::recipient::customerKey, m_message.customerKey)
        .Text(tr3023::recipient::number, m_message.number);
    const auto hear = [this, text, typed = Typed()](SaveEnd end, const SavedRequests&) {
        if (end != SaveEnd::Done) return;
        m_message.text = text;
        m_known = typed;
        if (!HasUnsaved()) Close();  // false: a late answer, and the user has typed on
    };
    m_saving.Send({request}, hear, [notifies = m_message.notifies] {
        if (IsWindow(notifies)) ::SendMessage(notifies, WM_OPEN_FUNCTION, 0, 0);
    });
}
