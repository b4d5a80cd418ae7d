#include "platform/controls/CWebView.h"

#include "platform/inside/text/qtext.h"
#include "platform/inside/web/WebSeat.h"
#include "platform/system/library.h"

#include <QUrl>

namespace {

MakeWebPage* PageMaker() {
    static MakeWebPage* const make = [] {
        const HMODULE library = LoadLibrary("Webpage.dll");
        return library ? ExportOf<MakeWebPage>(library, "CreateWebPage") : nullptr;
    }();
    return make;
}

}  // namespace

CWebView::CWebView() = default;
CWebView::~CWebView() = default;

const MessageTable& CWebView::Messages() const {
    static const MessageTable table = MessageTable()
                                          .On(WM_SETFOCUS, &CWebView::OnSetFocus)
                                          .On(WM_KILLFOCUS, &CWebView::OnKillFocus)
                                          .On(WM_DESTROY, &CWebView::OnDestroy);
    return table;
}

BOOL CWebView::Create(const RECT& rect, CWnd* parent, UINT id) {
    if (!PageMaker() || !CWnd::Create("", "", WS_CHILD | WS_VISIBLE | WS_TABSTOP, rect, parent, id)) return FALSE;
    const auto tell = [this, id](UINT message, const QString& text) {
        const std::string told = Cp949FromQt(text);
        return GetParent()->SendMessage(message, id, reinterpret_cast<LPARAM>(told.c_str()));
    };
    m_seat = std::make_unique<WebSeat>(
        m_hWnd, PageMaker(),
        WebPageOwner{.onTitle = [tell](const QString& title) { tell(WM_WEBPAGE_TITLE, title); },
                     .keepsFrom = [tell](const QUrl& link) { return tell(WM_WEBPAGE_LINK, link.toString()) != 0; }});
    return TRUE;
}

void CWebView::Open(const char* address) {
    m_seat->Ask([url = QUrl(QtFromCp949(address))](WebPage& page) { page.Open(url); });
}

void CWebView::Post(const char* address, const std::string& form) {
    m_seat->Ask(
        [url = QUrl(QtFromCp949(address)), body = QByteArray::fromStdString(form)](WebPage& page) { page.Post(url, body); });
}

void CWebView::ShowHtml(const char* html) {
    m_seat->Ask([text = QtFromCp949(html)](WebPage& page) { page.ShowHtml(text); });
}

void CWebView::OnSetFocus() {
    if (m_seat) m_seat->TakeFocus();
}

void CWebView::OnKillFocus() {
    if (m_seat) m_seat->GiveFocus();
}

void CWebView::OnDestroy() {
    m_seat.reset();
    Default();
}
