#pragma once

#include <QString>
#include <QUrl>
#include <QWidget>

#include <functional>

// What the library that shows web pages offers the layer.

struct WebPageOwner {
    std::function<void(const QString& title)> onTitle;
    std::function<bool(const QUrl& link)> keepsFrom;  // true: the user isn't led there
};

class WebPage {
public:
    virtual ~WebPage() = default;
    virtual QWidget& Widget() = 0;
    virtual void Open(const QUrl& address) = 0;
    virtual void Post(const QUrl& address, const QByteArray& form) = 0;
    virtual void ShowHtml(const QString& html) = 0;
};

using MakeWebPage = WebPage*(QWidget* parent, const WebPageOwner& owner);
