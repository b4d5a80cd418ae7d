#pragma once

#include "commondlg/messages/ListedMessage.h"
#include "commondlg/messages/messagekinds.h"
#include "uibase/dialog/CGlidebarMng.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/requests/RowRests.h"

// One list of messages, a page at a time, with its pager. Long texts and pictures follow the page.
class MessageList {
public:
    static constexpr int pageSize = 20;

    MessageList(CESBaseDlgEx& window, MessageTab tab, CGridworkMng& grid, CGlidebarMng& pages);

    void Show(bool show);
    bool AskForPage(TrRequest request);  // that its pager names
    void ToFirstPage() { SliderSetPageCount(m_pages, pageSize); }
    bool TakePage(const TrReply& reply);  // false: it isn't for this list
    void TakeRest(const TrReply& reply);

    const CString& Summary() const { return m_summary; }
    bool HasRow(int row) const { return row >= 0 && row < static_cast<int>(m_messages.size()); }
    std::vector<CString> ChosenKeys(bool onlyWaiting) const;

    // What needs a message's whole text is done as soon as it is there, unless another page comes first.
    using Action = std::function<void(const ListedMessage& message)>;
    void WithWhole(int row, Action action);

private:
    void ShowText(int row);

    CESBaseDlgEx& m_window;
    const MessageKind& m_kind;
    const int m_tab;
    CGridworkMng& m_grid;
    CGlidebarMng& m_pages;
    PendingReply m_question;
    RowRests m_rests;
    std::vector<ListedMessage> m_messages;
    CString m_summary;
    CString m_wantedKey;
    Action m_wanted;
};

// Asks for the text and the pictures of one message. Its answer names the asker again, as a window may have several lists.
TrRequest WholeMessageRequest(const CString& key, int asker, HWND replyTo);
