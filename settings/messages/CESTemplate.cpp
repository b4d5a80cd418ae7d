#include "settings/messages/CESTemplate.h"

#include "common/formatting.h"
#include "store/automatic.h"
#include "store/users.h"
#include "transactions/messages.h"
#include "uibase/dialog/finished.h"

#include <algorithm>

namespace {

constexpr COLORREF blue = RGB(12, 19, 197);
constexpr const char* mark = "(광고)";

FinishedControl Part() {
    return TextLabel().With(LabelSetControlFont, 10, "").With(LabelSetFontBold, 1).With(LabelSetLabelTextColor, blue, 0);
}

const DialogForm& Form() {
    using C = settings::CESTemplate;
    static const DialogForm form = C::Form("템플릿 만들기", C::SaveButton, tr3004::text.width,
                                           {{C::Mark, 11, 93, 172, 13, Part()}, {C::Refusal, 11, 235, 172, 13, Part()}});
    return form;
}

CString RefusalText() {
    const _ESUserInfo user = CurrentUser();
    CString number = user.senderNumber.Text();
    FormatPhoneNumber(number);
    return ("무료 수신거부 " + number).TrimRight();
}

}  // namespace

namespace settings {

const MessageTable& CESTemplate::Messages() const {
    using C = CESTemplate;
    static const MessageTable table =
        MessageTable::After(Table()).On(WM_SERVER_REPLY, 3003, &C::OnStored).On(WM_BUTTON_CLICK, SaveButton, &C::Save);
    return table;
}

CESTemplate::CESTemplate(int number)
    : MessageTextDialog(::Form()), m_number(number), m_before(CString(mark) + "\r\n"), m_behind("\r\n" + RefusalText()) {
    m_title = ::Form().title;
}

BOOL CESTemplate::OnInitDialog() {
    MessageTextDialog::OnInitDialog();
    PutText(Subject, CString::Formatted("제목 : 기본%d", m_number));
    PutText(Mark, mark);
    PutText(Refusal, RefusalText());
    ShowAdvertisement();
    EnableControl(SaveButton, false);
    AskForStored();
    return FALSE;
}

void CESTemplate::AskForStored(const CString& nextKey) {
    TrRequest request(3003, tr3003::length, m_hWnd);
    request.Text(tr3003::companyId, m_user.companyId.Text()).Text(tr3003::userId, m_user.userId.Text());
    request.Text(tr3003::title, Title()).Text(tr3003::nextKey, nextKey);
    if (nextKey.IsEmpty())
        m_blocks.Clear();
    else
        request.Text(trheader::followUp, "1");
    m_question.Ask(request);
}

// An advertisement's text stands between its mark and the words about refusing it; any other text has their places, too.
void CESTemplate::ShowAdvertisement() {
    const auto placeOf = [this](int item) {
        CRect place = GetDlgItem(item)->GetWindowRect();
        ScreenToClient(place);
        return place;
    };
    const CRect above = placeOf(Mark), below = placeOf(Refusal);
    const int top = m_isAdvertisement ? above.bottom : above.top, bottom = m_isAdvertisement ? below.top : below.bottom;
    for (const int item : {Mark, Refusal}) GetDlgItem(item)->ShowWindow(m_isAdvertisement ? SW_SHOW : SW_HIDE);
    GetDlgItem(Text)->MoveWindow(above.left, top, above.Width(), bottom - top);
}

CString CESTemplate::AsSent(const CString& typed) const {
    return m_isAdvertisement ? m_before + typed + m_behind : typed;
}

// A refusal, too, means that nothing is stored yet. The server also finds longer titles, and tells a few templates at a time.
void CESTemplate::OnStored(const TrReply& reply) {
    if (!m_question.IsAnswer(reply)) return;
    const std::vector<TrRow> found = reply.Rows(tr3003::templates);
    const auto stored = std::ranges::find(found, Title(), [](const TrRow& row) { return row.Text(tr3003::row::title).Trim(); });
    constexpr NextBlock next{tr3003::replysNextKey, NextBlock::More::IfOne};
    if (stored == found.end() && !reply.Failed() && reply.HasMore(next))
        return m_blocks.Take(next, reply) ? AskForStored(reply.Text(next.key)) : Tell(listIsIncomplete);
    m_isLoaded = true;
    EnableControl(SaveButton, true);
    if (stored == found.end()) return SetText("");
    CString text = stored->Text(tr3003::row::text);
    text.Remove('\r');
    text.Replace("\n", "\r\n");
    m_key = stored->Text(tr3003::row::key);
    m_isAdvertisement = text.GetLength() >= m_before.GetLength() + m_behind.GetLength() &&
                        text.Left(m_before.GetLength()) == m_before && text.Right(m_behind.GetLength()) == m_behind;
    if (m_isAdvertisement) text = text.Mid(m_before.GetLength(), text.GetLength() - m_before.GetLength() - m_behind.GetLength());
    ShowAdvertisement();
    SetText(text);
    m_known = Typed();
}

void CESTemplate::Save() {
    if (!m_isLoaded) return;
    if (Typed().Trim().IsEmpty()) return Mention("템플릿의 내용을 입력 후 저장하세요");
    const CString text = AsSent(Typed());
    if (text.GetLength() > tr3004::text.width) {
        Mention(CString::Formatted("문자 내용이 너무 깁니다.\n%d Bytes까지 저장할 수 있습니다. (현재 %d Bytes)", tr3004::text.width,
                                   text.GetLength()));
        return;
    }
    TrRequest request(3004, tr3004::length, m_hWnd);
    request.Text(tr3004::companyId, m_user.companyId.Text()).Text(tr3004::userId, m_user.userId.Text()).Text(tr3004::key, m_key);
    request.Text(tr3004::action, m_key.IsEmpty() ? "1" : "2").Number(tr3004::kind, SentKind());
    request.Text(tr3004::title, Title()).Text(tr3004::text, text);
    const auto hear = [this, typed = Typed()](SaveEnd end, const SavedRequests& saved) {
        if (end != SaveEnd::Done) return;
        if (m_key.IsEmpty()) m_key = saved.front().answer.Text(tr3004::reply::key);
        m_known = typed;
        Mention("저장 완료");
    };
    m_saving.Send({request}, hear,
                  [userId = CString(m_user.userId.Text()), number = m_number, text] { SetBaseMsgTemplate(userId, number, text); });
}

bool CESTemplate::HasUnsaved() const {
    return Typed() != m_known;
}

}  // namespace settings
