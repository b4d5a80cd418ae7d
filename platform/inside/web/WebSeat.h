#pragma once

#include "platform/inside/web/WebPage.h"
#include "platform/types.h"

#include <memory>
#include <vector>

// Keeps a web page where its window is: over the surface of the window's top level, shown and usable as the window is.
class WebSeat : public QObject {
public:
    WebSeat(HWND window, MakeWebPage* make, WebPageOwner owner, std::function<void()> clicked);

    void Ask(std::function<void(WebPage& page)> request);  // once the window is on the screen
    void TakeFocus();
    void GiveFocus();

protected:
    bool eventFilter(QObject* object, QEvent* event) override;

private:
    void Follow();
    void FollowSoon();
    void TellSoon(void (WebSeat::*tell)());
    void TellFocus();
    void TellClick() { m_clicked(); }
    bool IsPartOfPage(const QObject* object) const;
    bool IsUsable() const;

    HWND m_window;
    MakeWebPage* m_make;
    WebPageOwner m_owner;
    std::function<void()> m_clicked;
    std::unique_ptr<WebPage> m_page;
    std::vector<std::function<void(WebPage& page)>> m_waiting;
    unsigned m_stamp = 0;  // of the layout that it stands in
    bool m_isFollowDue = false;
    bool m_hasClick = false;  // which may still open one window
};
