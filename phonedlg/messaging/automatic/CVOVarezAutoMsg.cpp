#include "phonedlg/messaging/automatic/CVOVarezAutoMsg.h"

#include "common/formatting.h"
#include "common/RowAt.h"
#include "phonedlg/frame/phonecontrols.h"
#include "phonedlg/messaging/CVOVarezMsgNotice.h"
#include "phonedlg/messaging/SenderNumbers.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/dialog/shown.h"

#include <algorithm>

namespace {

enum Item {
    Sender = 4029,
    Callers = 4050,
    Points = 4052,
    Text = 4053,
    Counter = 4054,
    IsAdvertisement = 4056,
    ClearTextButton = 4057,
    SendButton = 4062,
    TextFrame = 4063,
    ClosesAfterwards = 4068,
    Pictures = 4102
};
enum Column { NumberColumn, DateColumn, StateColumn, RemoveColumn };

GridForm CallersForm() {
    return {.columns = {{.head = "수신번호", .rate = 32},
                        {.head = "마지막 발신일", .rate = 28},
                        {.head = "상태", .rate = 30},
                        {.rate = 10, .kind = ColumnKind::Picture, .picture = "grid_close"}},
            .rows = 5,
            .bodyLines = BottomLine,
            .frame = AllLines,
            .headBack = ESGDIGetColor(65)};
}

const PhoneForm& Form() {
    static const PhoneForm form("문자 자동 발송",
                                {
                                    {Text, 5, 20, 206, 84, MessageTextField()},
                                    {TextFrame, 4, 19, 208, 86, "", true},
                                    {IsAdvertisement, 4, 3, 62, 13, Button(CheckButton, "광고규정삽입")},
                                    {Points, 132, 3, 80, 13, RightText("0 Point")},
                                    {Counter, 4, 108, 120, 13, "", true},
                                    {ClearTextButton, 172, 108, 40, 13, Becomes<CESFlatButton>("다시쓰기")},
                                    {4107, 4, 124, 90, 13, "첨부된 이미지 목록"},
                                    {Pictures, 4, 138, 208, 76, ""},
                                    {Callers, 4, 220, 208, 78, Becomes<CGridworkMng>(CallersForm())},
                                    {ClosesAfterwards, 4, 306, 208, 13,
                                     Button(CheckButton, "전송후 화면 닫기 (전송 완료시에만 가능)").With(ButtonSetCurrentState, 1)},
                                    {4067, 4, 330, 32, 15, "발신번호"},
                                    {Sender, 38, 330, 90, 15, Combo()},
                                    {SendButton, 137, 330, 75, 15, PictureButton("btn_send_sms")},
                                });
    return form;
}

}  // namespace

const MessageTable& CVOVarezAutoMsg::Messages() const {
    using C = CVOVarezAutoMsg;
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_PAINT, &C::OnPaint)
                                          .On(WM_EDIT_CHANGE, Text, &C::OnText)
                                          .On(WM_BUTTON_CLICK, IsAdvertisement, &C::OnAdvertisement)
                                          .On(WM_BUTTON_CLICK, ClearTextButton, &C::ClearText)
                                          .On(WM_GRID_CELLCLICK, Callers, &C::OnCell)
                                          .On(WM_BUTTON_CLICK, SendButton, &C::Send);
    return table;
}

CVOVarezAutoMsg::CVOVarezAutoMsg(DueMessage first)
    : CVOVarezBase(Form(), first.userId),
      m_occasion(first.occasion),
      m_text(*this, {Text, TextFrame, Counter, IsAdvertisement}, m_user),
      m_pictures(*this, m_user, PictureKind::Automatic, [this] { m_text.SetHasPictures(!m_pictures.IsEmpty()); }),
      m_points(*this, Points, m_user),
      m_run(m_user) {
    m_rows.push_back({std::move(first)});
}

BOOL CVOVarezAutoMsg::OnInitDialog() {
    CVOVarezBase::OnInitDialog();
    m_pictures.ShowIn(Pictures);
    ListSenderNumbers(Control<CDropselMng>(Sender), m_userId, "");
    List(m_rows.front().due);
    Show(0);
    m_points.Refresh();
    return FALSE;
}

void CVOVarezAutoMsg::OnPaint() {
    CPaintDC dc(this);
    m_text.Draw(dc);
}

// The window goes on showing the same message, as its user may be writing.
void CVOVarezAutoMsg::Add(DueMessage due) {
    const bool waits = std::ranges::any_of(
        m_rows, [&](const Row& row) { return !row.isDone && row.due.recipient.number == due.recipient.number; });
    if (waits) return;
    List(due);
    m_rows.push_back({std::move(due)});
    if (m_rows.size() == 1) Show(0);
}

void CVOVarezAutoMsg::List(const DueMessage& due) {
    CGridworkMng& list = Control<CGridworkMng>(Callers);
    const int row = GridworkAddBodyText(list, ShownNumber(due.recipient.number), -1, 0);
    GridworkSetBodyText(list, row, DateColumn, FormattedField(due.callDate, FieldDate), -1, 0);
    SetState(static_cast<std::size_t>(row), "미발송");
}

void CVOVarezAutoMsg::SetState(std::size_t row, const CString& state) {
    CGridworkMng& list = Control<CGridworkMng>(Callers);
    GridworkSetBodyText(list, static_cast<int>(row), StateColumn, state, -1, 0);
    GridworkRedrawItems(list);
}

void CVOVarezAutoMsg::Show(std::size_t row) {
    m_shown = row;
    const DueMessage& due = m_rows[row].due;
    m_text.Advertise(due.isAdvertisement);
    m_text.SetText(due.text);
    m_pictures.Take(due.pictures, PictureKind::Automatic);
    ChooseSender(Control<CDropselMng>(Sender), due.sender);
}

void CVOVarezAutoMsg::KeepShown() {
    if (m_shown >= m_rows.size()) return;
    DueMessage& due = m_rows[m_shown].due;
    due.text = m_text.Text();
    due.isAdvertisement = m_text.IsAdvertisement();
    due.sender = ChosenSender(Control<CDropselMng>(Sender));
}

void CVOVarezAutoMsg::ClearText() {
    m_text.SetText("");
    GetDlgItem(Text)->SetFocus();
}

void CVOVarezAutoMsg::OnCell(GridCell cell) {
    if (m_run.IsRunning() || !RowAt(m_rows, cell.row)) return;
    const auto row = static_cast<std::size_t>(cell.row);
    KeepShown();
    cell.column == RemoveColumn ? Remove(row) : Show(row);
}

void CVOVarezAutoMsg::Remove(std::size_t row) {
    m_rows.erase(m_rows.begin() + static_cast<std::ptrdiff_t>(row));
    GridworkDeleteItem(Control<CGridworkMng>(Callers), static_cast<int>(row), 1, 1);
    if (m_rows.empty()) return CloseDialog();
    Show(std::min(m_shown > row ? m_shown - 1 : m_shown, m_rows.size() - 1));
}

void CVOVarezAutoMsg::Send() {
    if (m_run.IsRunning()) return;
    KeepShown();
    m_sending = 0;
    m_end = m_rows.size();
    SendNext();
}

void CVOVarezAutoMsg::SendNext() {
    while (m_sending < m_end && m_rows[m_sending].isDone) ++m_sending;
    if (m_sending >= m_end) {
        m_points.Refresh();
        if (std::ranges::all_of(m_rows, &Row::isSent) && ButtonGetCurrentState(GetDlgItem(ClosesAfterwards))) CloseDialog();
        return;
    }
    CString fault;
    const OutgoingMessage message = m_rows[m_sending].due.Composed(m_user, fault);
    if (!fault.IsEmpty()) {
        Show(m_sending);
        Mention(fault);
        return;
    }
    SetState(m_sending, "발송중");
    m_run.Start(message, [this](const SendOutcome& outcome) { OnSent(outcome); });
}

void CVOVarezAutoMsg::TakeLate(const RecipientResult& result) {
    const auto isMeant = [&](const Row& row) { return row.isDone && row.due.recipient.number == result.recipient.number; };
    const auto row = std::ranges::find_if(m_rows, isMeant);
    if (row == m_rows.end()) return;
    row->isDone = !result.MayBeTriedAgain();
    row->isSent = result.IsSent();
    SetState(static_cast<std::size_t>(row - m_rows.begin()), result.Text("발송"));
}

void CVOVarezAutoMsg::OnSent(const SendOutcome& outcome) {
    const RecipientResult& result = outcome.results.front();
    if (outcome.isLate) return TakeLate(result);
    Row& row = m_rows[m_sending];
    row.isDone = !result.MayBeTriedAgain();
    row.isSent = result.IsSent();
    SetState(m_sending, outcome.end == SendOutcome::Complete ? result.Text("발송") : "발송중 오류");
    if (outcome.end == SendOutcome::Complete) {
        ++m_sending;
        return SendNext();
    }
    m_points.Refresh();
    if (outcome.end == SendOutcome::SenderNotRegistered)
        CVOVarezMsgNotice(this, row.due.sender).DoModal();
    else
        Mention(outcome.error);
}
