#include "phonedlg/messaging/CVOVarezMsg.h"

#include "phonedlg/messaging/beside.h"
#include "phonedlg/messaging/CESFindCustomerDlg.h"
#include "phonedlg/messaging/CESFindTemplateDlg.h"
#include "phonedlg/messaging/chat/CVOVarezChatMsg.h"
#include "phonedlg/messaging/CVOVarezMsgNotice.h"
#include "phonedlg/messaging/CVOVarezMsgResult.h"
#include "phonedlg/messaging/SenderNumbers.h"
#include "phonedlg/messaging/sendform.h"
#include "phonedlg/reserved/CSetupAlarmDlg.h"
#include "uibase/messagebox/messages.h"

using namespace sendform;

const MessageTable& CVOVarezMsg::Messages() const {
    using C = CVOVarezMsg;
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_PAINT, &C::OnPaint)
                                          .On(WM_EDIT_CHANGE, Text, &C::OnText)
                                          .On(WM_EDIT_RCLICK, Text, &C::OnRightClick)
                                          .On(WM_BUTTON_CLICK, IsAdvertisement, &C::OnAdvertisement)
                                          .On(WM_BUTTON_CLICK, ClearTextButton, &C::ClearText)
                                          .On(WM_BUTTON_CLICK, TemplateButton, &C::FindTemplate)
                                          .On(WM_BUTTON_CLICK, AttachButton, &C::ChoosePictures)
                                          .On(WM_BUTTON_CLICK, RemovePicturesButton, &C::RemovePictures)
                                          .On(WM_EDIT_ENTER, Number, &C::AddTyped)
                                          .On(WM_BUTTON_CLICK, AddButton, &C::AddTyped)
                                          .On(WM_BUTTON_CLICK, SearchButton, &C::FindCustomers)
                                          .On(WM_BUTTON_CLICK, FailedButton, &C::TakeFailed)
                                          .On(WM_GRID_CELLCLICK, Recipients, &C::OnCell)
                                          .On(WM_BUTTON_CLICK, ClearRecipientsButton, &C::ClearRecipients)
                                          .On(WM_BUTTON_CLICK, IsReserved, &C::OnReserved)
                                          .On(WM_LABEL_CLICKED, ReservedTime, &C::AskForTime)
                                          .On(WM_ALARMTIME_SET, &C::OnTime)
                                          .On(WM_BUTTON_CLICK, ChatButton, &C::OpenChat)
                                          .On(WM_BUTTON_CLICK, SendButton, &C::Send);
    return table;
}

CVOVarezMsg::CVOVarezMsg(const CString& userId, Draft draft)
    : CVOVarezBase(Form(), userId),
      m_draft(std::move(draft)),
      m_text(*this, {Text, TextFrame, Counter}, m_user),
      m_pictures(*this, m_user, PictureKind::Message, [this] { m_text.SetHasPictures(!m_pictures.IsEmpty()); }),
      m_run(m_user),
      m_points(*this, Points, m_user) {}

BOOL CVOVarezMsg::OnInitDialog() {
    CVOVarezBase::OnInitDialog();
    m_recipients.ShowIn(Control<CGridworkMng>(Recipients));
    m_pictures.ShowIn(Pictures);
    m_text.Advertise(false);
    ListSenderNumbers(Control<CDropselMng>(Sender), m_userId, GetMsgLastSendNo(m_userId));
    m_points.Refresh();
    Rewrite(m_draft);
    GetDlgItem(Text)->SetFocus();
    return FALSE;
}

void CVOVarezMsg::OnPaint() {
    CPaintDC dc(this);
    m_text.Draw(dc);
}

void CVOVarezMsg::Rewrite(const Draft& draft) {
    m_recipients.Clear();
    m_recipients.Add(draft.recipient);
    ShowCount();
    TakeText(draft.text);
    m_pictures.Take(draft.pictures, PictureKind::Message);
}

void CVOVarezMsg::TakeText(const CString& text) {
    ButtonSetCurrentState(GetDlgItem(IsAdvertisement), m_text.TakeSent(text));
}

void CVOVarezMsg::OnRightClick() {
    if (ButtonGetCurrentState(GetDlgItem(UsesPlaceholders))) m_text.OfferPlaceholders();
}

void CVOVarezMsg::OnAdvertisement() {
    m_text.Advertise(ButtonGetCurrentState(GetDlgItem(IsAdvertisement)) != 0);
}

void CVOVarezMsg::ClearText() {
    m_text.SetText("");
    GetDlgItem(Text)->SetFocus();
}

void CVOVarezMsg::FindTemplate() {
    OpenBeside<CESFindTemplateDlg>(*this, [this](const MessageTemplate& chosen) { UseTemplate(chosen); });
}

void CVOVarezMsg::UseTemplate(const MessageTemplate& chosen) {
    TakeText(chosen.text);
    if (chosen.pictures.empty()) return;  // those that are attached stay
    MessagePictures pictures = chosen.pictures;
    for (MessagePicture& picture : pictures) picture.address = MessageAddressOf(picture.address);
    m_pictures.Take(pictures, PictureKind::Template);
}

void CVOVarezMsg::AddTyped() {
    const CString number = Control<CTypefieldMng>(Number).GetEditText();
    const RecipientList::Added added = m_recipients.Add({Control<CTypefieldMng>(Name).GetEditText().Trim(), "", number});
    if (added == RecipientList::IsListed) Mention("이미 등록된 번호입니다");
    if (added != RecipientList::IsAdded) return;
    ShowCount();
    for (const Item field : {Name, Number}) EditSetWindowText(GetDlgItem(field), "", 1);
}

void CVOVarezMsg::FindCustomers() {
    OpenBeside<CESFindCustomerDlg>(*this, &m_recipients, [this] { ShowCount(); });
}

void CVOVarezMsg::TakeFailed() {
    if (!IsValidFailMsg(m_userId)) {
        Mention("발송 실패한 건수가 없습니다.");
        return;
    }
    std::vector<_tagESTemplate> failed;
    TakeText(GetFailMsgList(m_userId, failed));
    m_recipients.Clear();
    for (const _tagESTemplate& each : failed) m_recipients.Add({each.second.Text(), each.third.Text(), each.first.Text()});
    ShowCount();
}

void CVOVarezMsg::OnCell(GridCell cell) {
    constexpr int removeColumn = 2;
    if (cell.column != removeColumn) return;
    m_recipients.Remove(cell.row);
    ShowCount();
}

void CVOVarezMsg::ClearRecipients() {
    m_recipients.Clear();
    if (!m_run.IsRunning()) LabelSetText(GetDlgItem(Progress), "", 1);
    ShowCount();
}

void CVOVarezMsg::ShowCount() {
    m_recipients.Redraw();
    LabelSetText(GetDlgItem(RecipientCount), CString::Formatted("총 %d명", m_recipients.Count()), 1);
}

// At first as early as the server takes it.
void CVOVarezMsg::OnReserved() {
    constexpr std::time_t earliest = 600;
    const ClockTime proposed(std::time(nullptr) + earliest);
    const bool isReserved = ButtonGetCurrentState(GetDlgItem(IsReserved)) != 0;
    Reserve(isReserved ? proposed.Text() : "", isReserved ? proposed.Words() : "");
}

void CVOVarezMsg::AskForTime() {
    CSetupAlarmDlg::Open(*this);
}

void CVOVarezMsg::OnTime(WPARAM words, LPARAM time) {
    ButtonSetCurrentState(GetDlgItem(IsReserved), 1);
    Reserve(reinterpret_cast<const char*>(time), reinterpret_cast<const char*>(words));
}

void CVOVarezMsg::Reserve(const CString& time, const CString& words) {
    m_reservedTime = time;
    LabelSetText(GetDlgItem(ReservedTime), words, 1);
}

void CVOVarezMsg::OpenChat() {
    const MessageRecipient peer = m_recipients.Count() > 0 ? m_recipients.All().front() : MessageRecipient();
    if (auto* chat = OpenDialog<CVOVarezChatMsg>(m_userId, peer)) chat->Write(m_text.Text(), m_pictures.All());
}

void CVOVarezMsg::Send() {
    if (m_run.IsRunning()) return;
    if (m_recipients.Count() == 0) {
        Mention("수신자가 지정되지 않았습니다. 확인하여 주시기 바랍니다.");
        return;
    }
    const ComposedMessage message = m_text.Compose();
    if (!message.fault.IsEmpty()) {
        Mention(message.fault);
        return;
    }
    // What the user agrees to goes out, whatever changes meanwhile.
    OutgoingMessage outgoing{.text = message.text,
                             .pictures = m_pictures.All(),
                             .recipients = m_recipients.All(),
                             .sender = ChosenSender(Control<CDropselMng>(Sender)),
                             .reservedTime = m_reservedTime};
    if (!Confirms(*this, m_run.Question(outgoing))) return;
    m_pictures.Upload(outgoing.pictures, [this, outgoing](const MessagePictures& uploaded) mutable {
        outgoing.pictures = uploaded;
        Start(std::move(outgoing));
    });
}

void CVOVarezMsg::Start(OutgoingMessage message) {
    if (!message.reservedTime.IsEmpty() && message.reservedTime < ClockTime(std::time(nullptr)).Text()) {
        ShowMessage(0, "예약 시간이 지났습니다. 시간을 다시 지정해 주세요.", m_hWnd, "", MB_OK);
        return;
    }
    m_sentText = message.text;
    m_sender = message.sender;
    m_run.Start(
        std::move(message), [this](const SendOutcome& outcome) { OnSent(outcome); },
        [this](int asked, int all) {
            LabelSetText(GetDlgItem(Progress), CString::Formatted("문자 발송중 (%d / %d)", asked, all), 1);
        });
}

void CVOVarezMsg::OnSent(const SendOutcome& outcome) {
    LabelSetText(GetDlgItem(Progress), "", 1);
    m_points.Refresh();
    const auto isUntouched = [](const RecipientResult& result) { return result.state == RecipientResult::NotSent; };
    if (outcome.isLate || !std::ranges::all_of(outcome.results, isUntouched)) ShowResults(outcome);
    if (outcome.end == SendOutcome::SenderNotRegistered)
        CVOVarezMsgNotice(this, m_sender).DoModal();
    else if (outcome.end != SendOutcome::Complete)
        Mention(outcome.error);
}

void CVOVarezMsg::ShowResults(const SendOutcome& outcome) {
    const auto remove = [this](const std::set<CString>& numbers) {
        m_recipients.Remove(numbers);
        ShowCount();
    };
    if (auto* results = OpenBeside<CVOVarezMsgResult>(*this, m_userId, remove)) results->Add(outcome, m_sentText);
}

bool CVOVarezMsg::MayClose() {
    return !(m_run.IsRunning() || m_pictures.IsUploading()) ||
           Confirms(*this, "문자를 발송하는 중입니다.\n창을 닫으면 나머지 수신자에게는 발송되지 않습니다.\n닫으시겠습니까?");
}
