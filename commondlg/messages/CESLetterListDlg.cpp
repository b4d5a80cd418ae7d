#include "commondlg/messages/CESLetterListDlg.h"

#include "common/days.h"
#include "commondlg/lists/caption.h"
#include "commondlg/messages/letterlistform.h"
#include "transactions/messages.h"
#include "uibase/dialog/CPagerowMng.h"
#include "uibase/dialog/finished.h"
#include "uibase/dialog/mainwindow.h"

using namespace letterlist;

const MessageTable& CESLetterListDlg::Messages() const {
    using C = CESLetterListDlg;
    static const MessageTable table = [] {
        MessageTable rows = MessageTable::After(Table());
        rows.On(WM_TAB_SELCHANGE, Tabs, &C::OnTab)
            .On(WM_BUTTON_CLICK, &C::OnPeriodButton)
            .On(WM_COMBO_SELECT, &C::OnPeriodPicked)
            .On(WM_BUTTON_CLICK, SearchButton, &C::Search)
            .On(WM_EDIT_ENTER, &C::Search)
            .On(WM_PAGER_SELECT, static_cast<void (C::*)()>(&C::AskForPage))
            .On(WM_BUTTON_CLICK, ExportButton, &C::Export)
            .On(WM_EXPORT_DONE, &C::OnExportDone)
            .On(WM_BUTTON_CLICK, CloseButton, &C::CloseDialog)
            .On(WM_BUTTON_CLICK, SendAgainButton, &C::SendAgain)
            .On(WM_BUTTON_CLICK, CancelButton, &C::Cancel)
            .On(WM_BUTTON_CLICK, CodesButton, &C::ShowCodes)
            .On(WM_SERVER_REPLY, 3024, &C::OnPage)
            .On(WM_SERVER_REPLY, 3019, &C::OnRest)
            .On(WM_OPEN_FUNCTION, &C::RefreshAfterChange)
            .On(WM_GRID_CELLCLICK, &C::OnCellClick)
            .On(WM_GRID_DBLCLK, &C::OnDoubleClick)
            .On(WM_GRID_RCLICK, &C::OnRightClick)
            .On(WM_DESTROY, &C::OnDestroy);
        return rows;
    }();
    return table;
}

CESLetterListDlg::CESLetterListDlg(int firstTab)
    : CESBaseDlgEx(Form()), m_firstTab(firstTab >= 0 && firstTab < messageTabs ? firstTab : SentMessages) {
    m_caption = listCaption;
}

BOOL CESLetterListDlg::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    m_filters.emplace(*this, filters);
    const CString today = WriteDay(GetLocalTime());
    for (MessageSearch& search : m_searches) search.period = {today, today};
    for (const MessageTab tab : {SentMessages, ReservedMessages, ReceivedMessages})
        m_lists.emplace_back(*this, tab, Control<CGridworkMng>(grids[tab]), Control<CGlidebarMng>(pagers[tab]));
    m_filters->Show(MessageKinds()[m_tab], m_searches[m_tab]);

    const CPagerowMng& tabs = Control<CPagerowMng>(Tabs);
    for (const MessageKind& kind : MessageKinds()) TabInsertNormal(tabs, kind.name, 0);
    TabSetCurSel(tabs, static_cast<short>(m_firstTab));
    for (const MessageTab tab : {SentMessages, ReservedMessages, ReceivedMessages})
        if (!AskForPage(tab)) break;
    return TRUE;
}

void CESLetterListDlg::OnTab(WPARAM, LPARAM tab) {
    m_searches[m_tab] = m_filters->Read();
    m_tab = static_cast<MessageTab>(tab);
    for (int i = 0; i < messageTabs; ++i) m_lists[i].Show(i == m_tab);
    m_filters->Show(MessageKinds()[m_tab], m_searches[m_tab]);
    PutText(Summary, Shown().Summary());
    ShowSendAgainButton();
}

// The button stands beside the one that cancels, or in its place where nothing can be cancelled.
void CESLetterListDlg::ShowSendAgainButton() {
    CWnd &again = *GetDlgItem(SendAgainButton), &cancel = *GetDlgItem(CancelButton);
    cancel.ShowWindow(m_tab == ReservedMessages ? SW_SHOW : SW_HIDE);
    again.ShowWindow(m_tab == ReceivedMessages ? SW_HIDE : SW_SHOW);
    CRect place = again.GetWindowRect(), side = cancel.GetWindowRect();
    ScreenToClient(place);
    ScreenToClient(side);
    constexpr int gap = 4;
    const int right = m_tab == ReservedMessages ? side.left - gap : side.right;
    again.MoveWindow(right - place.Width(), place.top, place.Width(), place.Height());
}

void CESLetterListDlg::OnPeriodButton(WPARAM id, LPARAM) {
    m_filters->PeriodControls().Press(id);
}
void CESLetterListDlg::OnPeriodPicked(WPARAM id, LPARAM) {
    m_filters->PeriodControls().Pick(id);
}

void CESLetterListDlg::Search() {
    Shown().ToFirstPage();
    AskForPage();
}

void CESLetterListDlg::AskForPage() {
    m_searches[m_tab] = m_filters->Read();
    AskForPage(m_tab);
}

bool CESLetterListDlg::AskForPage(MessageTab tab) {
    return m_lists[tab].AskForPage(m_searches[tab].Request(MessageKinds()[tab], m_user, m_hWnd));
}

void CESLetterListDlg::Export() {
    const MessageKind& kind = MessageKinds()[m_tab];
    TrRequest search = m_filters->Read().Request(kind, m_user, m_hWnd);
    search.Number(tr3024::asker, exportAsker).Number(tr3024::pageSize, MessageList::pageSize);
    m_export.Begin({.page = tr3024::page,
                    .total = tr3024::reply::total,
                    .pageSize = MessageList::pageSize,
                    .rows = tr3024::reply::messages,
                    .key = tr3024::message::key,
                    .hasMore = tr3024::message::hasMore,
                    .columns = kind.columns(lookInSheet),
                    .wholeText = tr3019::reply::text,
                    .path = DownloadPath(kind.fileName + WriteMoment(GetLocalTime()))},
                   search);
}

void CESLetterListDlg::OnExportDone(WPARAM isWritten, LPARAM) {
    m_sheet.TellOutcome(isWritten);
}

void CESLetterListDlg::OnPage(const TrReply& reply) {
    m_export.TakePage(reply);
    for (MessageList& list : m_lists) list.TakePage(reply);
    PutText(Summary, Shown().Summary());
}

void CESLetterListDlg::OnRest(const TrReply& reply) {
    m_export.TakeRest(reply);
    for (MessageList& list : m_lists) list.TakeRest(reply);
}
