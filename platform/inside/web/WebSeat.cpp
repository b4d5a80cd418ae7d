/*
 * Keeps a web page's widget laid over a window and reports focus and clicks in it to that window's
 * side. Requests wait until the window has a widget to hold the page; Follow then makes the page
 * once, places it and runs them in order. An event filter on the whole application notices layout
 * changes by their stamp and has Follow run later. Focus and clicks are likewise queued, not
 * handled inside the event.
 */
#include "platform/inside/web/WebSeat.h"

#include "platform/inside/window/activation.h"
#include "platform/inside/window/input.h"
#include "platform/inside/window/painting.h"
#include "platform/inside/window/Surface.h"
#include "platform/inside/window/WindowTree.h"

#include <QCoreApplication>
#include <QMouseEvent>
#include <QPointer>

#include <utility>

WebSeat::WebSeat(HWND window, MakeWebPage* make, WebPageOwner owner, std::function<void()> clicked)
    : m_window(window), m_make(make), m_owner(std::move(owner)), m_clicked(std::move(clicked)) {
    // Answers true once per click: asking uses the click up.
    m_owner.takesClick = [this] { return std::exchange(m_hasClick, false); };
    // At 96 dpi the page keeps its size, at 144 it is shown at 1.5.
    m_owner.zoom = GetScreenDpi() / 96.0;
    QCoreApplication::instance()->installEventFilter(this);
}

// Runs the request before returning if the page can be placed, otherwise at a later Follow.
void WebSeat::Ask(std::function<void(WebPage& page)> request) {
    m_waiting.push_back(std::move(request));
    Follow();
}

void WebSeat::Follow() {
    // Noted even if there is nothing to place yet; otherwise each event would queue another try
    // until the window appears.
    m_stamp = layoutStamp;
    Window* const window = WindowTree::Find(m_window);
    QWidget* const surface = WidgetUnder(m_window);
    if (!window || !surface) return;
    if (!m_page) m_page.reset(m_make(surface, m_owner));
    const CSize size = window->client.Size();
    m_page->Widget().setGeometry(QRect(VisiblePartOf(*window).clientOrigin, QSize(size.cx, size.cy)));
    m_page->Widget().setVisible(window->IsShown());
    // The list is emptied first, so a request that asks for more doesn't change the list being
    // walked.
    for (const auto& request : std::exchange(m_waiting, {})) request(*m_page);
}

// Outside of any event: the first page in a window makes that window anew.
void WebSeat::FollowSoon() {
    // Many events before the queued call lead to one Follow.
    if (std::exchange(m_isFollowDue, true)) return;
    const auto follow = [this] {
        // Cleared first, so a change during Follow can queue the next one.
        m_isFollowDue = false;
        Follow();
    };
    // Qt drops the call if the seat is destroyed before it runs.
    QMetaObject::invokeMethod(this, follow, Qt::QueuedConnection);
}

void WebSeat::TakeFocus() {
    if (m_page && !m_page->Widget().hasFocus()) m_page->Widget().setFocus();
}

void WebSeat::GiveFocus() {
    if (QWidget* surface = WidgetUnder(m_window)) surface->setFocus();
}

// The engine is built without type information, which the sanitizer takes for damage.
__attribute__((no_sanitize("vptr"))) bool WebSeat::IsPartOfPage(const QObject* object) const {
    if (!m_page || !object->isWidgetType()) return false;
    const QWidget& page = m_page->Widget();
    return object == &page || page.isAncestorOf(static_cast<const QWidget*>(object));
}

// One disabled window among the parents is enough to block the page.
bool WebSeat::IsUsable() const {
    for (const Window* window = WindowTree::Find(m_window); window; window = window->parent)
        if (!window->IsEnabled()) return false;
    return true;
}

void WebSeat::TellSoon(void (WebSeat::*tell)()) {
    // The seat may be gone when its turn comes; the QPointer is null then.
    QueueNews([seat = QPointer<WebSeat>(this), tell] {
        if (seat) (seat->*tell)();
    });
}

void WebSeat::TellFocus() {
    Window* const window = WindowTree::Find(m_window);
    if (window && FocusedWindow() != window) FocusWindow(window);
}

bool WebSeat::eventFilter(QObject* object, QEvent* event) {
    // Checked for events of any object, before the kinds are sorted out.
    if (m_stamp != layoutStamp) FollowSoon();
    switch (event->type()) {
        case QEvent::MouseButtonPress:
        case QEvent::MouseButtonRelease:
        case QEvent::MouseButtonDblClick:
        case QEvent::Wheel:
        case QEvent::KeyPress:
        case QEvent::KeyRelease:
        case QEvent::FocusIn: break;
        default: return false;
    }
    if (!IsPartOfPage(object)) return false;
    const bool isFocus = event->type() == QEvent::FocusIn;
    // Input to a blocked page is swallowed, while a focus event passes on without being told.
    if (!IsUsable()) return !isFocus;
    const bool isPress = event->type() == QEvent::MouseButtonPress;
    const bool isClick = isPress && static_cast<QMouseEvent*>(event)->button() == Qt::LeftButton;
    const bool isEnter = event->type() == QEvent::KeyPress && static_cast<QKeyEvent*>(event)->key() == Qt::Key_Return;
    // Enter counts as the user's click for takesClick, but doesn't call TellClick.
    if (isClick || isEnter) m_hasClick = true;
    // A press tells it too, because a page that already has Qt's focus gets no FocusIn.
    if (isFocus || isPress) TellSoon(&WebSeat::TellFocus);
    if (isClick) TellSoon(&WebSeat::TellClick);
    return false;
}
