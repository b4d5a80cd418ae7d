#include "phonedlg/messaging/chat/CVOVarezChatMsg.h"

#include "common/days.h"
#include "common/RowAt.h"
#include "phonedlg/messaging/CESFindCustomerDlg.h"
#include "phonedlg/messaging/chat/chatform.h"
#include "phonedlg/messaging/SenderNumbers.h"
#include "store/options/messages.h"
#include "store/users.h"
#include "transactions/messages.h"
#include "uibase/dialog/shown.h"

#include <algorithm>

using namespace chatform;

const MessageTable& CVOVarezChatMsg::Messages() const {
    using C = CVOVarezChatMsg;
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_PAINT, &C::OnPaint)
                                          .On(WM_BUTTON_CLICK, AddButton, &C::TakeTyped)
                                          .On(WM_EDIT_ENTER, Number, &C::TakeTyped)
                                          .On(WM_BUTTON_CLICK, SearchButton, &C::FindCustomer)
                                          .On(WM_GRID_CELLCLICK, Contacts, &C::OnContact)
                                          .On(WM_BUTTON_CLICK, OlderButton, &C::AskForOlder)
                                          .On(WM_SERVER_REPLY, 3034, &C::OnOlder)
                                          .On(WM_SERVER_REPLY, 3019, &C::OnRest)
                                          .On(WM_EDIT_CHANGE, Text, &C::OnText)
                                          .On(WM_BUTTON_CLICK, IsAdvertisement, &C::OnAdvertisement)
                                          .On(WM_BUTTON_CLICK, ClearTextButton, &C::ClearMessage)
                                          .On(WM_BUTTON_CLICK, TemplateButton, &C::FindTemplate)
                                          .On(WM_BUTTON_CLICK, AttachButton, &C::ChoosePictures)
                                          .On(WM_BUTTON_CLICK, RemovePicturesButton, &C::RemovePictures)
                                          .On(WM_BUTTON_CLICK, GroupButton, &C::WriteToMany)
                                          .On(WM_BUTTON_CLICK, SendButton, &C::Send);
    return table;
}

CVOVarezChatMsg::CVOVarezChatMsg(const CString& userId, MessageRecipient peer)
    : CESBaseDlgEx(Form(), nullptr, true),
      m_userId(WorkFor(userId)),
      m_peer(std::move(peer)),
      m_balloons(
          m_conversation, [this](const CChatMsgAry& message, std::size_t picture) { OpenPicture(message, picture); },
          [this](std::size_t message) { AskForRest(m_conversation[message]); }),
      m_editor(*this, {{Text, TextFrame, Counter, IsAdvertisement}, Pictures}, m_user, PictureKind::Message),
      m_received(m_user),
      m_points(*this, Points, m_user),
      m_run(m_user) {}

// Fills m_user before the other members are made with it.
CString CVOVarezChatMsg::WorkFor(const CString& userId) {
    m_user = UserWithId(userId);
    return userId;
}

BOOL CVOVarezChatMsg::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    m_balloons.ShowIn(Balloons, *this);
    m_editor.Begin();
    ListSenderNumbers(Control<CDropselMng>(Sender), m_userId, GetMsgLastSendNo(m_userId));
    m_points.Refresh();
    AskForContacts();
    TalkTo(m_peer);
    GetDlgItem(m_peer.number.IsEmpty() ? Number : Text)->SetFocus();
    return FALSE;
}

void CVOVarezChatMsg::OnPaint() {
    CPaintDC dc(this);
    m_editor.Text().Draw(dc);
}

void CVOVarezChatMsg::TalkTo(MessageRecipient peer) {
    const CString former = PlainNumber(m_peer.number);
    m_peer = std::move(peer);
    m_peer.number = PlainNumber(m_peer.number);
    if (m_peer.number != former) ChangeDraft(former);
    m_conversation.clear();
    m_balloons.Restart();
    m_before = WriteMoment(GetLocalTime());
    m_asksForOlder.End();
    ShowPeer();
    if (!m_peer.number.IsEmpty()) AskForOlder();
}

void CVOVarezChatMsg::ShowPeer() {
    PutText(Number, "");
    EnableControl(OlderButton, false);
    if (m_peer.number.IsEmpty()) return;
    const CString name = ShownName(m_peer.name), number = ShownNumber(m_peer.number);
    PutText(Peer, number + "  " + name);
    SetWindowText("채팅(" + (name.IsEmpty() ? number : name) + ")");
}

void CVOVarezChatMsg::TakeTyped() {
    const CString number = PlainNumber(TypedText(Number));
    if (number.IsEmpty()) return;
    const auto known = std::ranges::find(m_contacts, number, [](const MessageRecipient& each) { return PlainNumber(each.number); });
    TalkTo(known == m_contacts.end() ? MessageRecipient{"", "", number} : *known);
    GetDlgItem(Text)->SetFocus();
}

void CVOVarezChatMsg::FindCustomer() {
    CESFindCustomerDlg search(this);
    if (search.DoModal() == IDOK) TalkTo(search.Chosen());
}

void CVOVarezChatMsg::OnContact(GridCell cell) {
    if (const MessageRecipient* clicked = RowAt(m_contacts, cell.row)) TalkTo(*clicked);
}

void CVOVarezChatMsg::AskForContacts() {
    TrRequest request(3035, tr3035::length, m_asksForContacts.m_hWnd);
    request.Text(tr3035::companyId, m_user.companyId.Text()).Text(tr3035::userKey, m_user.userKey.Text());
    m_asksForContacts.Ask(request, m_userId, [this](const TrReply* reply) {
        if (!reply || reply->Failed()) return;
        using namespace tr3035::contact;
        const std::vector<TrRow> rows = reply->Rows(tr3035::reply::contacts);
        m_contacts.clear();
        for (const TrRow& row : rows) m_contacts.push_back({row.Text(name), row.Text(customerKey), row.Text(number)});
        CGridworkMng& list = Control<CGridworkMng>(Contacts);
        GridworkDeleteAllItem(list);
        list.AddRows(rows);
    });
}
