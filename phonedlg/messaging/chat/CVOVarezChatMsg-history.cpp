#include "common/keys.h"
#include "common/sitesettings.h"
#include "phonedlg/messaging/chat/chatform.h"
#include "phonedlg/messaging/chat/CVOVarezChatMsg.h"
#include "platform/system/shell.h"
#include "transactions/events.h"
#include "transactions/messages.h"
#include "web/WebAddress.h"

#include <algorithm>
#include <utility>

void CVOVarezChatMsg::AskForOlder() {
    TrRequest request(3034, tr3034::length, m_hWnd);
    request.Text(tr3034::companyId, m_user.companyId.Text()).Text(tr3034::userKey, m_user.userKey.Text());
    request.Text(tr3034::number, m_peer.number).Text(tr3034::before, m_before);
    m_asksForOlder.Ask(request, m_userId);
}

void CVOVarezChatMsg::OnOlder(const TrReply& reply) {
    if (!m_asksForOlder.Accepts(reply)) return;
    const std::vector<TrRow> rows = reply.Rows(tr3034::reply::messages);
    std::size_t added = 0;
    for (const TrRow& row : rows) {
        if (!HasArrived(row) || Knows(row.Text(tr3034::message::key))) continue;
        m_conversation.push_front(ReadChatMessage(row));
        ++added;
    }
    m_balloons.AddOlder(added);

    const CString before = rows.empty() ? m_before : rows.back().Text(tr3034::message::sentAt);
    const bool mayHaveOlder = before < m_before;
    m_before = before;
    EnableControl(chatform::OlderButton, mayHaveOlder);
    if (mayHaveOlder && added == 0) AskForOlder();  // the user sees nothing new yet
}

void CVOVarezChatMsg::AskForRest(CChatMsgAry& message) {
    if (std::exchange(message.isAskedFor, true)) return;
    TrRequest request(3019, tr3019::length, m_hWnd);
    request.Text(tr3019::userKey, m_user.userKey.Text()).Text(tr3019::companyId, m_user.companyId.Text());
    request.Text(tr3019::userId, m_userId).Text(tr3019::messageKey, CString(message.key).TrimLeft('0'));
    request.Send(m_userId);
}

void CVOVarezChatMsg::OnRest(const TrReply& reply) {
    if (reply.Failed()) return;
    const CString key = reply.Text(tr3019::reply::messageKey);
    Change(key, [&](CChatMsgAry& message) {
        message.text = reply.Text(tr3019::reply::text);
        message.pictures = ReadPictures(reply, tr3019::reply::imageCount, tr3019::reply::firstImage);
        message.hasMore = false;
        if (message.isOnWebOnly || message.pictures.empty()) return;
        m_received.Fetch(PictureKind::Message, message.pictures, [this, key](const MessagePictures& pictures, const CString&) {
            Change(key, [&](CChatMsgAry& fetched) { fetched.pictures = pictures; });
        });
    });
}

void CVOVarezChatMsg::TellMessage(const TrReply& event) {
    const CString key = event.Text(tr0903::messageKey), text = event.Text(tr0903::text);
    if (m_peer.number.IsEmpty() || !IsWith(event.Text(tr0903::userId), event.Text(tr0903::sender)) || Knows(key)) return;
    const bool isCut = text.GetLength() >= tr0903::text.width - 1;  // one byte is missing where half a Korean letter was cut off
    Add({.key = key,
         .isFromPeer = true,
         .sentAt = event.Text(tr0903::date) + event.Text(tr0903::time),
         .userName = m_user.name.Text(),
         .text = text,
         .hasMore = isCut});
}

void CVOVarezChatMsg::Add(CChatMsgAry message) {
    m_conversation.push_back(std::move(message));
    m_balloons.AddNewest();
}

bool CVOVarezChatMsg::Knows(const CString& key) const {
    return !key.IsEmpty() && std::ranges::any_of(m_conversation, HasKey(key), &CChatMsgAry::key);
}

void CVOVarezChatMsg::Change(const CString& key, const std::function<void(CChatMsgAry& message)>& change) {
    const auto message = std::ranges::find_if(m_conversation, HasKey(key), &CChatMsgAry::key);
    if (message == m_conversation.end()) return;  // of another conversation
    change(*message);
    m_balloons.Change(static_cast<std::size_t>(message - m_conversation.begin()));
}

void CVOVarezChatMsg::OpenPicture(const CChatMsgAry& message, std::size_t picture) const {
    const MessagePicture& opened = message.pictures[picture];
    if (!opened.file.IsEmpty()) {
        OpenFile(opened.file);
    } else if (message.isOnWebOnly) {
        OpenWebPage(WebAddress(GetSiteSetting(SiteSetting::PicturePage)).With("path", "/DA" + opened.address));
    }
}
