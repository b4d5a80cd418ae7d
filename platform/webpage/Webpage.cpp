#include "platform/inside/web/WebPage.h"

#include <QHostAddress>
#include <QNetworkCookie>
#include <QPointer>
#include <QWebEngineCookieStore>
#include <QWebEngineHttpRequest>
#include <QWebEnginePage>
#include <QWebEngineProfile>
#include <QWebEngineUrlRequestInterceptor>
#include <QWebEngineView>

#include <algorithm>

namespace {

// Shows no boxes, which would hold up the whole program for as long as a page likes.
class QuietPage : public QWebEnginePage {
public:
    using QWebEnginePage::QWebEnginePage;

protected:
    void javaScriptAlert(const QUrl&, const QString&) override {}
    bool javaScriptConfirm(const QUrl&, const QString&) override { return false; }
    bool javaScriptPrompt(const QUrl&, const QString&, const QString&, QString*) override { return false; }
};

// Keeps a page from what answers on this machine and in its office.
class PublicAddressesOnly : public QWebEngineUrlRequestInterceptor {
public:
    using QWebEngineUrlRequestInterceptor::QWebEngineUrlRequestInterceptor;
    void interceptRequest(QWebEngineUrlRequestInfo& request) override { request.block(IsNear(request.requestUrl().host())); }

private:
    static bool IsNear(QString host) {
        while (host.endsWith('.')) host.chop(1);  // a whole name may end with one
        QHostAddress address(host);
        if (address.isNull() && !host.isEmpty())  // a name; one without a dot is a machine's in this office
            return !host.contains('.') || host.endsWith(".localhost") || host.endsWith(".local");
        bool isOldForm = false;
        const quint32 oldForm = address.toIPv4Address(&isOldForm);
        if (isOldForm) address.setAddress(oldForm);
        const char* const nearby[] = {"0.0.0.0/8",     "10.0.0.0/8",     "100.64.0.0/10", "127.0.0.0/8", "169.254.0.0/16",
                                      "172.16.0.0/12", "192.168.0.0/16", "::/127",        "fc00::/7",    "fe80::/10"};
        return std::ranges::any_of(nearby, [&](const char* net) { return address.isInSubnet(QHostAddress::parseSubnet(net)); });
    }
};

// What a page opens in a window of its own goes to the browser, once it says which page that is.
class PageOutside : public QuietPage {
public:
    PageOutside(QObject* parent, const WebPageOwner& owner) : QuietPage(parent), m_owner(owner) {}

protected:
    bool acceptNavigationRequest(const QUrl& address, NavigationType, bool) override {
        if (address.scheme() == "about") return true;
        if (!m_owner.keepsFrom(address)) m_owner.opensWindow(address);
        deleteLater();
        return false;
    }

private:
    WebPageOwner m_owner;
};

class GuardedPage : public QuietPage {
public:
    GuardedPage(QObject* parent, const WebPageOwner& owner) : QuietPage(parent), m_owner(owner) {}

protected:
    bool acceptNavigationRequest(const QUrl& address, NavigationType type, bool isMainFrame) override {
        const bool isWeb = QStringList{"http", "https", "about", "data", "blob"}.contains(address.scheme());
        const bool isFollowed = isMainFrame && type == NavigationTypeLinkClicked && m_owner.takesClick();
        return isWeb && !(isFollowed && m_owner.keepsFrom(address));
    }
    QWebEnginePage* createWindow(WebWindowType) override { return m_owner.takesClick() ? new PageOutside(this, m_owner) : nullptr; }

private:
    WebPageOwner m_owner;
};

class EnginePage : public WebPage {
public:
    EnginePage(QWidget* parent, const WebPageOwner& owner) : m_view(new QWebEngineView(parent)) {
        m_view->setPage(new GuardedPage(m_view, owner));
        m_view->setContextMenuPolicy(Qt::NoContextMenu);
        QObject::connect(m_view, &QWebEngineView::titleChanged, m_view, owner.onTitle);
        m_view->setZoomFactor(owner.zoom);
    }
    ~EnginePage() override { delete m_view; }

    QWidget& Widget() override { return *m_view; }
    void Open(const QUrl& address) override { m_view->load(address); }
    void Post(const QUrl& address, const QByteArray& form) override {
        QWebEngineHttpRequest request(address, QWebEngineHttpRequest::Post);
        request.setHeader("Content-Type", "application/x-www-form-urlencoded");
        request.setPostData(form);
        m_view->load(request);
    }
    void ShowHtml(const QString& html) override { m_view->setHtml(html); }
    void ShowFile(const QByteArray& file, const QByteArray& type) override {
        m_view->page()->setUrlRequestInterceptor(&m_publicOnly);
        m_view->load(QUrl::fromEncoded("data:" + type + ";base64," + file.toBase64()));
    }

private:
    PublicAddressesOnly m_publicOnly;
    QPointer<QWebEngineView> m_view;  // goes with its parent at the latest
};

class VisitedPage : public QuietPage {
public:
    using QuietPage::QuietPage;

protected:
    bool acceptNavigationRequest(const QUrl& address, NavigationType, bool) override {
        return QStringList{"http", "https", "about"}.contains(address.scheme());
    }
    bool javaScriptConfirm(const QUrl&, const QString&) override { return true; }  // its visitor wants what it asked for
};

class EngineVisit : public UnseenPage {
public:
    explicit EngineVisit(const std::function<void(const QUrl& address)>& loaded) : m_page(&m_profile) {
        QObject::connect(&m_page, &QWebEnginePage::loadFinished, &m_page, [this, loaded] { loaded(m_page.url()); });
        QWebEngineCookieStore* const cookies = m_profile.cookieStore();
        QObject::connect(cookies, &QWebEngineCookieStore::cookieAdded, &m_page, [this](const QNetworkCookie& cookie) {
            Forget(cookie);
            m_cookies.append(cookie);
        });
        QObject::connect(cookies, &QWebEngineCookieStore::cookieRemoved, &m_page,
                         [this](const QNetworkCookie& cookie) { Forget(cookie); });
    }

    void Open(const QUrl& address) override { m_page.load(address); }
    void Run(const QString& script, const std::function<void(const QString& result)>& done) override {
        m_page.runJavaScript(script, [done](const QVariant& result) { done(result.toString()); });
    }
    QByteArray CookiesFor(const QUrl& address) const override {
        QByteArrayList told;
        for (const QNetworkCookie& cookie : m_cookies)
            if (IsFor(cookie, address)) told.append(cookie.toRawForm(QNetworkCookie::NameAndValueOnly));
        return told.join("; ");
    }

private:
    static bool IsFor(const QNetworkCookie& cookie, const QUrl& address) {
        const QString domain = cookie.domain();
        const bool isDomain = domain.startsWith('.') ? ('.' + address.host()).endsWith(domain) : address.host() == domain;
        return isDomain && address.path().startsWith(cookie.path()) && (!cookie.isSecure() || address.scheme() == "https");
    }
    void Forget(const QNetworkCookie& cookie) {
        m_cookies.removeIf([&](const QNetworkCookie& other) { return other.hasSameIdentifier(cookie); });
    }

    QWebEngineProfile m_profile;  // off the record
    QList<QNetworkCookie> m_cookies;
    VisitedPage m_page;
};

}  // namespace

extern "C" __attribute__((visibility("default"))) UnseenPage* CreateUnseenPage(
    const std::function<void(const QUrl& address)>& loaded) {
    return new EngineVisit(loaded);
}

extern "C" __attribute__((visibility("default"))) WebPage* CreateWebPage(QWidget* parent, const WebPageOwner& owner) {
    return new EnginePage(parent, owner);
}
