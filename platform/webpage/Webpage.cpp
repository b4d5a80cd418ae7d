#include "platform/inside/web/WebPage.h"

#include <QPointer>
#include <QWebEngineHttpRequest>
#include <QWebEnginePage>
#include <QWebEngineView>

namespace {

class GuardedPage : public QWebEnginePage {
public:
    GuardedPage(QObject* parent, const WebPageOwner& owner) : QWebEnginePage(parent), m_owner(owner) {}

protected:
    bool acceptNavigationRequest(const QUrl& address, NavigationType type, bool isMainFrame) override {
        const bool isWeb = QStringList{"http", "https", "about", "data", "blob"}.contains(address.scheme());
        return isWeb && !(isMainFrame && type == NavigationTypeLinkClicked && m_owner.keepsFrom(address));
    }
    QWebEnginePage* createWindow(WebWindowType) override { return this; }

private:
    WebPageOwner m_owner;
};

class EnginePage : public WebPage {
public:
    EnginePage(QWidget* parent, const WebPageOwner& owner) : m_view(new QWebEngineView(parent)) {
        m_view->setPage(new GuardedPage(m_view, owner));
        m_view->setContextMenuPolicy(Qt::NoContextMenu);
        QObject::connect(m_view, &QWebEngineView::titleChanged, m_view, owner.onTitle);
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

private:
    QPointer<QWebEngineView> m_view;  // goes with its parent at the latest
};

}  // namespace

extern "C" __attribute__((visibility("default"))) WebPage* CreateWebPage(QWidget* parent, const WebPageOwner& owner) {
    return new EnginePage(parent, owner);
}
