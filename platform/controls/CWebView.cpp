/*
 * Shows web pages in a child window. The page comes from a maker function exported by the web
 * library, and a WebSeat joins it to the window from Create until OnDestroy. Open, Post, ShowHtml
 * and ShowFile convert their input and hand the page a request through Ask; what happens in the
 * page goes back to the parent as messages that carry the control's id.
 */
#include "platform/controls/CWebView.h"

#include "platform/inside/text/qtext.h"
#include "platform/inside/web/weblibrary.h"
#include "platform/inside/web/WebSeat.h"
#include "platform/system/shell.h"

#include <QMimeDatabase>
#include <QStringDecoder>
#include <QUrl>

namespace {

bool IsUtf8(const std::string& text) {
    QStringDecoder decoder(QStringDecoder::Utf8, QStringDecoder::Flag::Stateless);
    // The decoder does its work only when its result becomes a QString, so this unused variable
    // must stay for hasError to mean anything. Stateless makes a character cut off at the end
    // count as an error too.
    [[maybe_unused]] const QString decoded = decoder(QByteArrayView(text.data(), static_cast<qsizetype>(text.size())));
    return !decoder.hasError();
}

MakeWebPage* PageMaker() {
    return WebLibrary() ? ExportOf<MakeWebPage>(WebLibrary(), "CreateWebPage") : nullptr;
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
    // Without the web library or its export, Create fails before any window is made.
    if (!PageMaker() || !CWnd::Create("", "", WS_CHILD | WS_VISIBLE | WS_TABSTOP, rect, parent, id)) return FALSE;
    const auto tell = [this, id](UINT message, const QString& text) {
        // The text lives only until SendMessage returns, so a parent that wants to keep it has to
        // copy it.
        const std::string told = Cp949FromQt(text);
        return GetParent()->SendMessage(message, id, reinterpret_cast<LPARAM>(told.c_str()));
    };
    m_seat = std::make_unique<WebSeat>(
        m_hWnd, PageMaker(),
        WebPageOwner{.onTitle = [tell](const QString& title) { tell(WM_WEBPAGE_TITLE, title); },
                     .keepsFrom = [tell](const QUrl& link) { return tell(WM_WEBPAGE_LINK, link.toString()) != 0; },
                     .opensWindow = [](const QUrl& link) { OpenWebPage(link.toEncoded()); }},
        [this, id] { GetParent()->PostMessage(WM_WEBPAGE_CLICK, id); });
    return TRUE;
}

// Before Create and after OnDestroy a request is dropped silently. The callers capture converted
// copies, so a request doesn't depend on their strings when it runs.
void CWebView::Ask(std::function<void(WebPage& page)> request) {
    if (m_seat) m_seat->Ask(std::move(request));
}

void CWebView::Open(const char* address) {
    Ask([url = QUrl(QtFromCp949(address))](WebPage& page) { page.Open(url); });
}

void CWebView::Post(const char* address, const std::string& form) {
    Ask(
        [url = QUrl(QtFromCp949(address)), body = QByteArray::fromStdString(form)](WebPage& page) { page.Post(url, body); });
}

void CWebView::ShowHtml(const char* html) {
    Ask([text = QtFromCp949(html)](WebPage& page) { page.ShowHtml(text); });
}

void CWebView::ShowFile(const std::string& file, const char* extension) {
    const QString name = "page." + QString::fromLatin1(extension);
    // The extension, given without its dot, decides the type, not the content: "html" becomes
    // "page.html" and then text/html.
    QByteArray type = QMimeDatabase().mimeTypeForFile(name, QMimeDatabase::MatchExtension).name().toLatin1();
    // Only text needs a charset. Plain ASCII passes as UTF-8, while the bytes B0 A1 can't be UTF-8
    // and give euc-kr.
    if (type.startsWith("text/")) type += IsUtf8(file) ? ";charset=utf-8" : ";charset=euc-kr";
    Ask([content = QByteArray::fromStdString(file), type](WebPage& page) { page.ShowFile(content, type); });
}

void CWebView::OnSetFocus() {
    // The focus may arrive while there is no seat, such as during CWnd::Create.
    if (m_seat) m_seat->TakeFocus();
}

void CWebView::OnKillFocus() {
    if (m_seat) m_seat->GiveFocus();
}

void CWebView::OnDestroy() {
    // The seat goes before the default handling of the window's end; from here on, requests and
    // focus changes find no seat and do nothing.
    m_seat.reset();
    Default();
}
