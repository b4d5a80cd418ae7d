/*
 * Shows a notice's web page in a topmost popup. OnInitDialog creates the view and starts the
 * fetch; OnPage feeds the 9013 replies to m_page and shows the page once m_page hands it back
 * whole. A click then opens the notice's link and closes the popup, while links inside the page
 * count only for a notice without a link of its own.
 */
#include "notices/pages/CESNoticeHtml.h"

#include "platform/system/shell.h"
#include "uibase/dialog/opendialogs.h"

namespace {

constexpr int step = 24;  // from one to the next, from the screen's corner on

const DialogForm& Form() {
    static const DialogForm form("POPUP 공지", 458, 378, {});
    return form;
}

}  // namespace

const MessageTable& CESNoticeHtml::Messages() const {
    using C = CESNoticeHtml;
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_SERVER_REPLY, 9013, &C::OnPage)
                                          .On(WM_WEBPAGE_CLICK, &C::OnClick)
                                          .On(WM_WEBPAGE_LINK, &C::OnLinkInPage);
    return table;
}

CESNoticeHtml::CESNoticeHtml(HtmlNotice notice) : CESBaseDlgEx(Form()), m_notice(std::move(notice)) {
    m_title = m_notice.title.IsEmpty() ? CString(Form().title) : m_notice.title;
}

BOOL CESNoticeHtml::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    // Popups step down diagonally: with two counted as open, this one goes to 1 + 24 * 2 = 49 on
    // both axes.
    const int place = 1 + step * static_cast<int>(AllOpen<CESNoticeHtml>().size());
    SetWindowPos(&wndTopMost, place, place, 0, 0, SWP_NOSIZE | SWP_NOACTIVATE);
    // Without a view there is nothing to show the page in, so nothing is fetched.
    if (m_view.Create(GetClientRect(), this, 1)) m_page.Begin(m_notice.key);
    return TRUE;
}

void CESNoticeHtml::OnPage(const TrReply& piece) {
    if (const std::string* page = m_page.Take(piece)) m_view.ShowFile(*page, m_notice.extension);
}

void CESNoticeHtml::OnClick() {
    if (m_notice.link.IsEmpty() || !IsWindowVisible()) return;
    CString link = m_notice.link;
    link.Replace(" ", "%20");
    OpenWebPage(link);
    CloseDialog();
}

LRESULT CESNoticeHtml::OnLinkInPage(WPARAM, LPARAM address) {
    if (m_notice.link.IsEmpty()) OpenWebPage(reinterpret_cast<const char*>(address));
    return TRUE;
}
