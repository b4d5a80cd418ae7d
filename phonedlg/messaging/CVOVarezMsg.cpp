#include "phonedlg/messaging/CVOVarezMsg.h"

#include "common/formatting.h"
#include "common/RowAt.h"
#include "phonedlg/frame/CSetupAlarmDlg.h"
#include "phonedlg/messaging/beside.h"
#include "phonedlg/messaging/CESFindCustomerDlg.h"
#include "phonedlg/messaging/CESFindTemplateDlg.h"
#include "phonedlg/messaging/chat/CVOVarezChatMsg.h"
#include "phonedlg/messaging/CVOVarezMsgNotice.h"
#include "phonedlg/messaging/CVOVarezMsgResult.h"
#include "phonedlg/messaging/SenderNumbers.h"
#include "phonedlg/messaging/sendform.h"
#include "store/automatic.h"
#include "store/options/messages.h"
#include "store/options/services.h"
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

CVOVarezMsg::CVOVarezMsg(const CString& userId, MessageDraft draft)
    : CVOVarezBase(Form(), userId),
      m_settled(std::move(draft)),
      m_editor(*this, {{Text, TextFrame, Counter, IsAdvertisement}, Pictures}, m_user, PictureKind::Message),
      m_run(m_user),
      m_points(*this, Points, m_user) {}

BOOL CVOVarezMsg::OnInitDialog() {
    CVOVarezBase::OnInitDialog();
    m_recipients.ShowIn(Control<CGridworkMng>(Recipients));
    m_editor.Begin();
    ListSenderNumbers(Control<CDropselMng>(Sender), m_userId, GetMsgLastSendNo(m_userId));
    m_points.Refresh();
    EnableControl(IsReserved, GetUseLetterReservation(m_userId));
    Show(m_settled);
    GetDlgItem(Text)->SetFocus();
    return FALSE;
}

void CVOVarezMsg::OnPaint() {
    CPaintDC dc(this);
    m_editor.Text().Draw(dc);
}

void CVOVarezMsg::Show(const MessageDraft& draft) {
    GoOnWith(draft);
    m_settled = Written();
}

void CVOVarezMsg::GoOnWith(const MessageDraft& draft) {
    m_recipients.Clear();
    for (const MessageRecipient& recipient : draft.recipients) m_recipients.Add(recipient);
    ShowCount();
    Reserve(draft.reservedTime);
    m_editor.Show(draft);
}

MessageDraft CVOVarezMsg::Written() const {
    MessageDraft written = m_editor.Draft();
    written.recipients = m_recipients.All();
    written.reservedTime = m_reservedTime;
    return written;
}

bool CVOVarezMsg::HasUnsaved() const {
    return m_run.IsRunning() || m_editor.Pictures().IsUploading() || !Written().IsWithin(m_settled);
}

const char* CVOVarezMsg::LossQuestion() const {
    return UnsentQuestion(m_run.IsRunning(), m_editor.Pictures().IsUploading());
}

bool CVOVarezMsg::IsFree() const {
    return !m_editor.Pictures().IsBusy() && GetTopLevelParent()->IsWindowEnabled() && !HasUnsaved();
}

void CVOVarezMsg::OnRightClick() {
    if (ButtonGetCurrentState(GetDlgItem(UsesPlaceholders))) m_editor.Text().OfferPlaceholders();
}

void CVOVarezMsg::FindTemplate() {
    OpenBeside<CESFindTemplateDlg>(*this, m_user, [this](const MessageTemplate& chosen) { m_editor.Use(chosen); });
}

void CVOVarezMsg::AddTyped() {
    const CString number = TypedText(Number);
    const RecipientList::Added added = m_recipients.Add({TypedText(Name).Trim(), "", number});
    if (added == RecipientList::IsListed) Mention("이미 등록된 번호입니다");
    if (added != RecipientList::IsAdded) return;
    ShowCount();
    for (const Item field : {Name, Number}) PutText(field, "");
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
    const FailedMessage& message = GetFailMsgList(m_userId, failed);
    MessageDraft draft = MessageDraft::OfSent(message.text, m_userId);
    draft.reservedTime = message.reservedTime;
    for (const CString& address : message.pictures) draft.pictures.push_back({"", address});
    for (const _tagESTemplate& each : failed)
        draft.recipients.push_back({each.second.Text(), each.third.Text(), each.first.Text()});
    const bool wouldLose = HasUnsaved() && !Written().IsWithin(draft);
    if (wouldLose && !Confirms(*this, "작성 중인 문자와 수신자가 지워집니다.\n발송 실패 건을 가져오시겠습니까?")) return;
    SetFailMsgList(m_userId, {}, {});
    GoOnWith(draft);
    m_settled = {};
}

void CVOVarezMsg::OnCell(GridCell cell) {
    constexpr int removeColumn = 2;
    const MessageRecipient* const removed = RowAt(m_recipients.All(), cell.row);
    if (cell.column != removeColumn || !removed) return;
    m_run.LeaveOut(removed->number);
    m_recipients.Remove(cell.row);
    ShowCount();
}

void CVOVarezMsg::ClearRecipients() {
    m_recipients.Clear();
    ShowCount();
    PutText(Progress, m_run.IsRunning() ? "발송을 멈추는 중" : "");
    m_run.Stop();
}

void CVOVarezMsg::ShowCount() {
    m_recipients.Redraw();
    PutText(RecipientCount, CString::Formatted("총 %d명", m_recipients.Count()));
}

// A message that is to go out later first gets the earliest time that the server takes.
void CVOVarezMsg::OnReserved() {
    constexpr std::time_t earliest = 600;
    const bool isReserved = ButtonGetCurrentState(GetDlgItem(IsReserved)) != 0;
    Reserve(isReserved ? ClockTime(std::time(nullptr) + earliest).Text() : "");
}

void CVOVarezMsg::AskForTime() {
    if (GetUseLetterReservation(m_userId)) CSetupAlarmDlg::Open(*this, m_reservedTime);
}

void CVOVarezMsg::OnTime(WPARAM, LPARAM time) {
    Reserve(reinterpret_cast<const char*>(time));
}

void CVOVarezMsg::Reserve(const CString& time) {
    m_reservedTime = time;
    ButtonSetCurrentState(GetDlgItem(IsReserved), !time.IsEmpty());
    PutText(ReservedTime, time.IsEmpty() ? CString() : ClockTime::Read(time).Words());
}

void CVOVarezMsg::OpenChat() {
    const MessageRecipient peer = m_recipients.Count() > 0 ? m_recipients.All().front() : MessageRecipient();
    if (auto* chat = OpenDialog<CVOVarezChatMsg>(m_userId, peer)) chat->GoOnWith(m_editor.Draft());
}

void CVOVarezMsg::Send() {
    if (m_run.IsRunning()) return;
    if (m_recipients.Count() == 0) {
        Mention("수신자가 지정되지 않았습니다. 확인하여 주시기 바랍니다.");
        return;
    }
    const ComposedMessage message = m_editor.Text().Compose();
    if (!message.fault.IsEmpty()) {
        Mention(message.fault);
        return;
    }
    // Taken before the question below: what the user agrees to goes out, whatever changes meanwhile.
    const MessageDraft written = Written();
    OutgoingMessage outgoing{.text = message.text,
                             .pictures = written.pictures,
                             .recipients = written.recipients,
                             .sender = ChosenSender(Control<CDropselMng>(Sender)),
                             .reservedTime = written.reservedTime};
    if (!m_run.MaySend(*this, outgoing)) return;
    m_editor.Pictures().Upload(outgoing.pictures, [this, outgoing, written](const MessagePictures& uploaded) mutable {
        outgoing.pictures = uploaded;
        Start(std::move(outgoing), written);
    });
}

void CVOVarezMsg::Start(OutgoingMessage message, const MessageDraft& written) {
    if (!message.reservedTime.IsEmpty() && message.reservedTime < ClockTime(std::time(nullptr)).Text()) {
        AskForTime();
        Mention("예약 시간이 지났습니다. 시간을 다시 지정해 주세요.");
        return;
    }
    m_sent = message;
    m_written = written;
    m_run.Start(
        std::move(message), [this](const SendOutcome& outcome) { OnSent(outcome); },
        [this](int asked, int all) { PutText(Progress, CString::Formatted("문자 발송중 (%d / %d)", asked, all)); });
}

void CVOVarezMsg::OnSent(const SendOutcome& outcome) {
    PutText(Progress, "");
    m_points.Refresh();
    const bool isDone = !outcome.isLate && std::ranges::none_of(outcome.results, &RecipientResult::MayBeTriedAgain);
    if (isDone) m_settled = m_written;
    const auto isUntouched = [](const RecipientResult& result) { return result.state == RecipientResult::NotSent; };
    const bool isNews = outcome.isLate || outcome.end == SendOutcome::Stopped || !std::ranges::all_of(outcome.results, isUntouched);
    if (isNews) ShowResults(outcome);
    if (outcome.end == SendOutcome::SenderNotRegistered)
        CVOVarezMsgNotice(this, m_sent.sender).DoModal();
    else if (!outcome.error.IsEmpty())
        Mention(outcome.error);
}

void CVOVarezMsg::ShowResults(const SendOutcome& outcome) {
    const CVOVarezMsgResult::Sender sender{.remove = [this](const std::set<CString>& numbers) { Remove(numbers); },
                                           .handOn = [this](const OutgoingMessage& rest) { return HandOn(rest); }};
    if (auto* results = OpenQuietlyBeside<CVOVarezMsgResult>(*this, m_userId, sender)) results->Add(outcome, m_sent);
}

void CVOVarezMsg::Remove(const std::set<CString>& numbers) {
    m_recipients.Remove(numbers);
    ShowCount();
}

// The window that fetches the rest sends it. Here they stay in the list only if another message is written to them by now.
bool CVOVarezMsg::HandOn(const OutgoingMessage& rest) {
    if (m_run.IsRunning() || m_editor.Pictures().IsUploading() || !GetTopLevelParent()->IsWindowEnabled()) return false;
    const OutgoingMessage shown{.text = m_editor.Text().Compose().text, .pictures = m_editor.Pictures().All()};
    if (shown.Content() != rest.Content()) return true;
    std::set<CString> numbers;
    for (const MessageRecipient& recipient : rest.recipients) numbers.insert(PlainNumber(recipient.number));
    Remove(numbers);
    m_settled = m_written;
    return true;
}
