#pragma once

#include <QString>
#include <QUrl>
#include <QWidget>

#include <functional>

// What the library that shows web pages offers the layer.

struct WebPageOwner {
    std::function<void(const QString& title)> onTitle;
    std::function<bool(const QUrl& link)> keepsFrom;  // true: the user isn't led there
    std::function<void(const QUrl& link)> opensWindow;
    std::function<bool()> takesClick = {};  // true: the user has clicked in the page, and nothing was opened for it yet
    double zoom = 1;
};

class WebPage {
public:
    virtual ~WebPage() = default;
    virtual QWidget& Widget() = 0;
    virtual void Open(const QUrl& address) = 0;
    virtual void Post(const QUrl& address, const QByteArray& form) = 0;
    virtual void ShowHtml(const QString& html) = 0;
    virtual void ShowFile(const QByteArray& file, const QByteArray& type) = 0;
};

using MakeWebPage = WebPage*(QWidget* parent, const WebPageOwner& owner);

// A page without a window, with cookies of its own.
class UnseenPage {
public:
    virtual ~UnseenPage() = default;
    virtual void Open(const QUrl& address) = 0;
    virtual void Run(const QString& script, const std::function<void(const QString& result)>& done) = 0;
    virtual QByteArray CookiesFor(const QUrl& address) const = 0;
};

using MakeUnseenPage = UnseenPage*(const std::function<void(const QUrl& address)>& loaded);
