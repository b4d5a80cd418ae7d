// What the user does with the messages that the window lists.

#include "common/CMyPopup.h"
#include "common/sitesettings.h"
#include "commondlg/messages/CESLetterListDlg.h"
#include "commondlg/messages/CESResultCodeDlg.h"
#include "commondlg/messages/CESTemplate.h"
#include "commondlg/messages/letterlistform.h"
#include "platform/system/clipboard.h"
#include "platform/system/shell.h"
#include "store/records.h"
#include "transactions/messages.h"
#include "uibase/dialog/mainwindow.h"
#include "uibase/dialog/opendialogs.h"
#include "uibase/messagebox/messages.h"
#include "web/WebAddress.h"

#include <algorithm>

using namespace letterlist;

namespace {

constexpr const char* nothingToSend = "재발송할 문자를 선택하여 주세요";

MessageTab TabOf(WPARAM grid) {
    return static_cast<MessageTab>(std::ranges::find(grids, static_cast<int>(grid)) - std::begin(grids));
}

}  // namespace

void CESLetterListDlg::SendAgain() {
    if (m_tab == ReservedMessages) return Act(ReservedAction::SendNow, Shown().ChosenKeys(true), nothingToSend);
    const std::vector<CString> keys = Shown().ChosenKeys(false);
    if (keys.empty()) {
        Mention(nothingToSend);
        return;
    }
    const int count = static_cast<int>(keys.size());
    if (Confirms(*this, CString::Formatted("%d건을 재발송 처리 하시겠습니까?\r\n(즉시 발송처리 됩니다)", count)))
        Ask(SentMessages, ReservedAction::SendNow, keys);
}

void CESLetterListDlg::Cancel() {
    Act(ReservedAction::Cancel, Shown().ChosenKeys(true), "발송 취소할 문자를 선택하여 주세요");
}

void CESLetterListDlg::Act(ReservedAction action, const std::vector<CString>& keys, const char* nothingChosen) {
    if (keys.empty())
        Mention(nothingChosen);
    else
        Ask(ReservedMessages, action, keys);
}

void CESLetterListDlg::Ask(MessageTab list, ReservedAction action, const std::vector<CString>& keys) {
    TrRequest request(3017, tr3017::length, m_hWnd);
    request.Text(tr3017::userKey, m_user.userKey.Text()).Text(tr3017::companyId, m_user.companyId.Text());
    request.Number(tr3017::list, list + 1).Number(tr3017::action, static_cast<int>(action));
    for (const CString& key : keys) request.AddRow(tr3017::messages).Text(tr3017::messageKey, key);
    const auto hear = [this](SaveEnd end, const SavedRequests& saved) {
        if (end == SaveEnd::Done) OnActed(saved.front().answer);
    };
    if (action == ReservedAction::Edit)
        m_saving.Look(
            request, [this](const TrReply& reply) { OnActed(reply); }, HoldReason::Loads);
    else
        m_saving.Send({request}, hear);
}

void CESLetterListDlg::OnActed(const TrReply& reply) {
    if (reply.Number(tr3017::reply::list) == SentMessages + 1) {
        RefreshAfterChange();
        Mention("처리완료");
        return;
    }
    const int refused = reply.Number(tr3017::reply::refused), done = reply.Number(tr3017::reply::done);
    const auto action = static_cast<ReservedAction>(reply.Number(tr3017::reply::action));
    if (action != ReservedAction::Edit) return TellCounts(action, done, refused);
    if (refused)
        Mention("예약된 시간이 10분 이내이므로 내용편집을 할 수 없습니다.");
    else if (done)
        OpenEditor();
}

void CESLetterListDlg::TellCounts(ReservedAction action, int done, int refused) {
    const HWND window = m_hWnd;
    RefreshAfterChange();
    if (refused) {
        const char* why = action == ReservedAction::Cancel
                              ? "%d건은 미발송상태가 아니거나,\n예약시간이 현재기준 5분 이내로 취소처리에서 제외됩니다."
                              : "%d건은 미발송상태가 아니므로 재발송에서 제외됩니다.";
        CString text = why;
        text.Replace("%d", CString::Formatted("%d", refused));
        ShowMessage(1, text, window, "", MB_OK);
    }
    if (done && IsWindow(window)) ShowMessage(0, "처리완료", window, "", MB_OK);
}

void CESLetterListDlg::OnCellClick(WPARAM grid, LPARAM lParam) {
    const MessageTab tab = TabOf(grid);
    const GridCell cell = CellOf(lParam);
    const MessageKind& kind = MessageKinds()[tab];
    if (cell.column == kind.imageColumn)
        m_lists[tab].WithWhole(cell.row, [this](const ListedMessage& message) { ShowPicture(message); });
    if (cell.column == kind.editColumn)
        m_lists[tab].WithWhole(cell.row, [this](const ListedMessage& message) { AskToEdit(message); });
}

void CESLetterListDlg::OnDoubleClick(WPARAM grid, LPARAM lParam) {
    const MessageTab tab = TabOf(grid);
    const GridCell cell = CellOf(lParam);
    const MessageKind& kind = MessageKinds()[tab];
    if (tab == ReceivedMessages || cell.column == kind.choiceColumn || cell.column == kind.editColumn) return;
    m_lists[tab].WithWhole(cell.row, [this, tab](const ListedMessage& message) {
        WriteTo(message, tab, tab == ReservedMessages || !message.isFromMobile);
    });
}

void CESLetterListDlg::OnRightClick(WPARAM grid, LPARAM lParam) {
    enum Choice { Nothing, Write, Copy };
    const MessageTab tab = TabOf(grid);
    const int row = CellOf(lParam).row;
    if (!m_lists[tab].HasRow(row)) return;
    CMyPopup menu;
    menu.AppendItem(tab == ReceivedMessages ? "문자 답장하기" : "문자 재발송", Write);
    menu.AppendItem("문자 내용 복사하기", Copy);
    const CPoint pointer = GetCursorPos();
    const int chosen = menu.TrackPopup(pointer.x, pointer.y, this);
    if (chosen == Write) m_lists[tab].WithWhole(row, [this, tab](const ListedMessage& message) { WriteTo(message, tab, true); });
    if (chosen == Copy) m_lists[tab].WithWhole(row, [](const ListedMessage& message) { SetClipboardText(message.text); });
}

void CESLetterListDlg::AskToEdit(const ListedMessage& message) {
    if (!message.isWaiting) return;
    m_edited = message;
    Ask(ReservedMessages, ReservedAction::Edit, {message.key});
}

void CESLetterListDlg::OpenEditor() {
    OpenDialog<CESTemplate>(EditedMessage{.key = m_edited->key,
                                          .text = m_edited->text,
                                          .customerKey = m_edited->customerKey,
                                          .number = m_edited->recipient,
                                          .images = m_edited->images,
                                          .notifies = m_hWnd});
}

// A sent message is written to its recipient again, a received one is answered.
void CESLetterListDlg::WriteTo(const ListedMessage& message, MessageTab tab, bool withImages) {
    const bool isReply = tab == ReceivedMessages;
    MessageResendRow written;
    written.name = message.name;
    written.customerKey = message.customerKey;
    written.number = isReply ? message.sender : message.recipient;
    written.text = message.text;
    if (!isReply) {
        const std::size_t images = withImages ? message.images.size() : 0;
        written.imageCount = std::to_string(images).c_str();
        for (std::size_t i = 0; i < images; ++i) written.images[i] = message.images[i];
    }
    AskMainWindow(MainFunction::Message, &written);
}

void CESLetterListDlg::ShowPicture(const ListedMessage& message) {
    if (message.images.empty()) return;
    OpenWebPage(WebAddress(GetSiteSetting(SiteSetting::PicturePage)).With("path", "/DA" + message.images.front()));
}

void CESLetterListDlg::ShowCodes() {
    if (IsWindow(m_codes)) return ShowAgain(*CWnd::FromHandle(m_codes));
    CESResultCodeDlg* codes = OpenDialog<CESResultCodeDlg>();
    if (!codes) return;
    m_codes = codes->m_hWnd;
    const CRect place = GetWindowRect(), room = GetWorkArea(place.TopLeft()), size = codes->GetWindowRect();
    codes->SetWindowPos(nullptr, std::min(place.right, room.right - size.Width()), place.top + (place.Height() - size.Height()) / 2,
                        0, 0, SWP_NOSIZE | SWP_NOZORDER);
}

void CESLetterListDlg::RefreshAfterChange() {
    _tagESTemplate told;
    told.news = _tagESTemplate::pointsHaveChanged;
    AskMainWindow(MainFunction::MessagePoints, &told);
    AskForPage();
}

void CESLetterListDlg::OnDestroy() {
    if (IsWindow(m_codes)) CWnd::FromHandle(m_codes)->DestroyWindow();
    Default();
}
