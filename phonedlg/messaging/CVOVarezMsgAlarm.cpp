#include "phonedlg/messaging/CVOVarezMsgAlarm.h"

#include "common/formatting.h"
#include "common/keys.h"
#include "phonedlg/messaging/chat/CVOVarezChatMsg.h"
#include "store/options/alerts.h"
#include "store/process.h"
#include "store/users.h"
#include "transactions/events.h"
#include "uibase/dialog/mainwindow.h"
#include "uibase/dialog/opendialogs.h"
#include "uibase/dialog/shown.h"

#include <algorithm>

namespace {

constexpr COLORREF grey = RGB(112, 120, 128);

std::vector<CVOVarezMsgAlarm*>& Open() {
    static std::vector<CVOVarezMsgAlarm*> open;
    return open;
}

AlertPlace PlaceWantedBy(const CString& userId) {
    switch (GetLetterPopupPosition(userId)) {
        case 1: return AlertPlace::MiddleBottom;
        case 2: return AlertPlace::LeftBottom;
        default: return AlertPlace::RightBottom;
    }
}

}  // namespace

CVOVarezMsgAlarm* CVOVarezMsgAlarm::Show(const TrReply& event) {
    const CString key = event.Text(tr0903::messageKey);
    const auto isSame = [&](const CVOVarezMsgAlarm* shown) { return SameKey(shown->m_event.Text(tr0903::messageKey), key); };
    return !key.IsEmpty() && std::ranges::any_of(Open(), isSame) ? nullptr : new CVOVarezMsgAlarm(event);
}

CVOVarezMsgAlarm::CVOVarezMsgAlarm(const TrReply& event)
    : AlertWindow(static_cast<const AlertFonts&>(*this)),
      m_event(event),
      m_answer(AlertButtonImages("answer_message")),
      m_list(AlertButtonImages("messages")),
      m_close(AlertButtonImages("close_message")) {
    Open().push_back(this);
    Begin('M');
    SetWindowText(Title());
    AddButton(Answer, m_answer);
    AddButton(List, m_list);
    AddCloseButton(Close, m_close);
    StayFor(GetLetterDelayTime(m_event.UserId()));
    ShowAt(PlaceWantedBy(m_event.UserId()));
}

void CVOVarezMsgAlarm::PostNcDestroy() {
    std::erase(Open(), this);
    delete this;
}

void CVOVarezMsgAlarm::CloseAll() {
    while (!Open().empty()) Open().back()->DestroyWindow();
}

CString CVOVarezMsgAlarm::Subject() const {
    return "수신번호 " + FormattedField(m_event.Text(tr0903::receiver), FieldPhoneNumber);
}

void CVOVarezMsgAlarm::DrawContent(CDC& dc, CRect place) const {
    const CString name = ShownName(m_event.Text(tr0903::senderName)), number = ShownNumber(m_event.Text(tr0903::sender));
    const CString when =
        FormattedField(m_event.Text(tr0903::date), FieldDate).Mid(2) + " " + FormattedField(m_event.Text(tr0903::time), FieldTime);
    const int top = place.top;
    place.top = DrawFitting(dc, name.IsEmpty() ? number : name + "  " + number, place, 11);
    const Selected font(dc, Font(9));
    dc.SetTextColor(grey);
    place.top += dc.DrawText(when, &place, DT_NOPREFIX);
    place.top = std::max(place.top, top) + alertlook::Scaled(3);
    dc.SetTextColor(palette::ink);
    dc.DrawText(m_event.Text(tr0903::text), &place, DT_WORDBREAK | DT_NOPREFIX);
}

void CVOVarezMsgAlarm::Press(int button) {
    if (button == List) {
        constexpr LPARAM received = 2;
        if (CWnd* main = GetMainFrame())
            main->SendMessage(WM_OPEN_FUNCTION, static_cast<WPARAM>(MainFunction::MessageLists), received);
        return;
    }
    if (button == Answer) OpenChat();
    DestroyWindow();
}

// The line that the message was written to, if it is one of the user's.
CString CVOVarezMsgAlarm::AnsweringLine() const {
    const CString line = m_event.Text(tr0903::userId);
    const std::vector<CString> users = AllUserIds();
    return std::ranges::find(users, line) == users.end() ? m_event.UserId() : line;
}

void CVOVarezMsgAlarm::OpenChat() const {
    const CString number = m_event.Text(tr0903::sender), line = AnsweringLine();
    for (CVOVarezChatMsg* chat : AllOpen<CVOVarezChatMsg>())
        if (chat->IsWith(line, number)) return ShowAgain(*chat);
    OpenDialog<CVOVarezChatMsg>(line, MessageRecipient{m_event.Text(tr0903::senderName), "", number});
}
