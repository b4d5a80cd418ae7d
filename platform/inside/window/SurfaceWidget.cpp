/*
 * Shows the picture of a top-level window as a Qt widget and passes back what happens to it on the
 * screen. Drawing reaches Touch, which gathers the changed region and posts a flush; the flush
 * cuts a translucent window to shape, shows the window if that is due and repaints the rest.
 * Moves, resizes and state changes meet in FollowSoon, which queues one job that reports the state
 * and then the place. Mouse, key and composition events go to the input queue. The widget keeps
 * only its window's handle and looks the window up again when it needs it, because handling a
 * message may destroy it.
 */
#include "platform/inside/window/SurfaceWidget.h"

#include "platform/inside/text/qtext.h"
#include "platform/inside/window/activation.h"
#include "platform/inside/window/input.h"
#include "platform/inside/window/painting.h"
#include "platform/inside/window/placement.h"
#include "platform/inside/window/Surface.h"
#include "platform/inside/window/systemmove.h"
#include "platform/inside/window/WindowTree.h"
#include "platform/inside/window/x11screen.h"
#include "platform/window/queue.h"

#include <QCoreApplication>
#include <QDialog>
#include <QGuiApplication>
#include <QInputMethod>
#include <QInputMethodEvent>
#include <QMouseEvent>
#include <QPainter>
#include <QTimer>
#include <QWindow>

#include <algorithm>
#include <ranges>

namespace {

constexpr int settleTime = 300;      // ms that the window manager gets to put a window where it was told to be
constexpr int activationTime = 500;  // ms that it gets to activate the window that was asked for
constexpr int patience = 30;         // ms that the windows get to draw themselves before they are shown half done
bool isFlushWaiting = false;
const auto flushEvent = static_cast<QEvent::Type>(QEvent::registerEventType());

Qt::WindowFlags FlagsFor(const Window& window) {
    if (window.floats) {
        // A notice stays for long: only the window manager keeps it before windows that come forward.
        const bool isNotice = (window.exStyle & (WS_EX_TOPMOST | WS_EX_TOOLWINDOW)) == WS_EX_TOPMOST;
        // Topmost without the tool window bit makes a notice; both bits together, or neither, make
        // a tooltip.
        const Qt::WindowFlags kind = isNotice ? Qt::Tool | Qt::WindowStaysOnTopHint : Qt::ToolTip;
        const Qt::WindowFlags flags = kind | Qt::FramelessWindowHint | Qt::WindowDoesNotAcceptFocus;
        return window.IsEnabled() ? flags : flags | Qt::WindowTransparentForInput;
    }
    Qt::WindowFlags flags = window.exStyle & WS_EX_TOOLWINDOW ? Qt::Tool : window.owner ? Qt::Dialog : Qt::Window;
    if (window.exStyle & WS_EX_TOPMOST) flags |= Qt::WindowStaysOnTopHint;
    // WS_CAPTION consists of two bits, WS_BORDER and WS_DLGFRAME, so the whole mask is compared: a
    // window with a border alone stays frameless.
    if ((window.style & WS_CAPTION) != WS_CAPTION) return flags | Qt::FramelessWindowHint;
    // CustomizeWindowHint switches the default decorations off, so a button appears only where its
    // style bit asks for it.
    flags |= Qt::CustomizeWindowHint | Qt::WindowTitleHint;
    if (window.style & WS_SYSMENU) flags |= Qt::WindowSystemMenuHint | Qt::WindowCloseButtonHint;
    if (window.style & WS_MINIMIZEBOX) flags |= Qt::WindowMinimizeButtonHint;
    if (window.style & WS_MAXIMIZEBOX) flags |= Qt::WindowMaximizeButtonHint;
    return flags;
}

// What of a picture can be seen at all.
QRegion SolidPart(const QImage& picture, int leastAlpha) {
    // Gathers the runs of seen pixels row by row from left to right, the sorted order that
    // setRects demands. With a least alpha of 128, a row of alphas 0, 255, 255, 0, 255 gives a run
    // at 1 of width 2 and one at 4 of width 1.
    std::vector<QRect> runs;
    for (int y = 0; y < picture.height(); ++y) {
        const auto* row = reinterpret_cast<const QRgb*>(picture.constScanLine(y));
        const auto isSeen = [&](int x) { return qAlpha(row[x]) >= leastAlpha; };
        for (int x = 0, start = 0; x < picture.width(); ++x) {
            if (x == 0 || !isSeen(x - 1)) start = x;
            if (isSeen(x) && (x + 1 == picture.width() || !isSeen(x + 1))) runs.emplace_back(start, y, x + 1 - start, 1);
        }
    }
    QRegion part;
    part.setRects(runs.data(), static_cast<int>(runs.size()));
    return part;
}

// Raises the active window again where our own order has it in front; window managers put a new window before it. A dialog brings
// along the window that it belongs to.
void KeepInFront(const Window* active, const Window* opened) {
    if (!active || !opened || opened->floats) return;
    // Owners are raised first, so that the dialog ends up above them; the owner that is null ends
    // the recursion.
    KeepInFront(active->owner, opened);
    const std::vector<Window*>& order = WindowTree::TopLevels();
    // The list has the topmost window first, so the smaller iterator is the one in front.
    const bool isInFront = std::ranges::find(order, active) < std::ranges::find(order, opened);
    if (isInFront && active->surface) active->surface->raise();
}

}  // namespace

std::shared_ptr<QImage> PictureOf(Window& top) {
    // At least one pixel each way, because a QImage without width or height is null and can't be
    // painted on.
    const QSize size(std::max(top.frame.Width(), 1), std::max(top.frame.Height(), 1));
    const auto format = top.IsTranslucent() ? QImage::Format_ARGB32_Premultiplied : QImage::Format_RGB32;
    const bool hasFormat = top.picture && top.picture->format() == format;
    if (hasFormat && top.picture->size() == size) return top.picture;
    auto picture = std::make_shared<QImage>(size, format);
    picture->fill(top.IsTranslucent() ? Qt::transparent : Qt::white);
    // After a change of size the old content stays at the top left. After a change of format the
    // picture starts empty.
    if (hasFormat) {
        QPainter painter(picture.get());
        // Copies the alpha values as they are instead of blending them with the fill.
        painter.setCompositionMode(QPainter::CompositionMode_Source);
        painter.drawImage(0, 0, *top.picture);
    }
    return top.picture = picture;
}

void ShowDrawn(HWND handle, const QRect& area) {
    const Window* window = WindowTree::Find(handle);
    // A window has no surface before its first showing; until then the drawing stays in the
    // picture alone.
    if (window && window->Top().surface) window->Top().surface->Touch(area);
}

QWidget* WidgetUnder(HWND handle) {
    const Window* window = WindowTree::Find(handle);
    return window ? window->Top().surface.get() : nullptr;
}

SurfaceWidget::SurfaceWidget(Window& window) : QWidget(nullptr, FlagsFor(window)), m_window(window.handle) {
    if (window.IsTranslucent()) setAttribute(Qt::WA_TranslucentBackground);
    setAttribute(Qt::WA_OpaquePaintEvent);
    setAttribute(Qt::WA_NoSystemBackground);
    // Without this, Qt reports moves only while a button is held.
    setMouseTracking(true);
    setFocusPolicy(Qt::StrongFocus);
    setWindowTitle(QtFromCp949(window.text));
    if (!window.icon.isNull()) setWindowIcon(window.icon);
    Shape(window.shape);
    setMinimumSize(window.smallest.cx, window.smallest.cy);
    // Place looks the window up by its handle, so it must be in the tree before its surface is
    // made.
    Place(window.frame);
    if (window.owner && window.owner->surface) {
        // windowHandle() is null until a native window exists, and winId() creates one on both
        // sides.
        winId();
        window.owner->surface->winId();
        windowHandle()->setTransientParent(window.owner->surface->windowHandle());
    }
}

void SurfaceWidget::LetGo(std::unique_ptr<SurfaceWidget> surface) {
    for (QDialog* dialog : surface->findChildren<QDialog*>(QString(), Qt::FindDirectChildrenOnly)) {
        dialog->reject();
        dialog->setParent(nullptr);  // it belongs to the function that waits for its answer
    }
    surface->Hide();
    // The event loop deletes it, because a handler of this very widget may still be running
    // further up the stack.
    surface.release()->deleteLater();
}

const Window* SurfaceWidget::Mine() const {
    return WindowTree::Find(m_window);
}

void SurfaceWidget::Show() {
    m_isShowDue = true;
    // A visible window changes its state at once; a hidden one waits for the flush, so that it
    // comes up drawn.
    if (isVisible()) return ShowNow();
    FlushSoon();
}

void SurfaceWidget::ShowNow() {
    // Cleared before anything else: a second call does nothing, and BringForward below, which
    // holds back while a showing is due, goes through.
    if (!std::exchange(m_isShowDue, false)) return;
    const Window* window = Mine();
    const bool activates = window == ActiveTopLevel();
    winId();
    windowHandle()->setProperty("_q_showWithoutActivating", !activates);  // the attribute counts only when it is created
    if (window->style & WS_MINIMIZE) return showMinimized();
    if (window->style & WS_MAXIMIZE) return showMaximized();
    if (isMinimized() || isMaximized())
        showNormal();
    else
        show();
    FollowOnceSettled();
    if (activates)
        BringForward();
    else
        KeepInFront(ActiveTopLevel(), Mine());
}

void SurfaceWidget::Hide() {
    // A showing that still waits for its flush is called off too.
    m_isShowDue = false;
    hide();
}

void SurfaceWidget::Place(const CRect& frame) {
    m_wanted = QtRect(frame);
    if (m_wanted == geometry()) return;
    m_sinceWanted.start();
    const Window* window = Mine();
    const bool isFixed = (window->style & WS_CAPTION) == WS_CAPTION && !(window->style & (WS_THICKFRAME | WS_MAXIMIZEBOX));
    // The fixed size has to change first, or the old one would hold setGeometry to its own
    // measure.
    if (isFixed) setFixedSize(m_wanted.size());
    setGeometry(m_wanted);
    if (isVisible()) FollowOnceSettled();
}

void SurfaceWidget::FollowOnceSettled() {
    // One millisecond past the limit, so that FollowPlace no longer passes the news over. A coarse
    // timer may fire 5% early, at about 286 ms, and would be ignored.
    QTimer::singleShot(settleTime + 1, Qt::PreciseTimer, this, [this] { FollowSoon(); });
}

void SurfaceWidget::StayOnTop(bool stays) {
    // setWindowFlags would hide the widget. This changes only what the widget remembers, so the
    // native window is told separately.
    overrideWindowFlags(windowFlags().setFlag(Qt::WindowStaysOnTopHint, stays));
    if (windowHandle()) windowHandle()->setFlag(Qt::WindowStaysOnTopHint, stays);
}

void SurfaceWidget::Shape(const std::optional<QRegion>& shape) {
    if (shape)
        setMask(*shape);
    else
        clearMask();
}

void SurfaceWidget::CutToPicture() {
    Window& window = *WindowTree::Find(m_window);
    m_isBlended = IsScreenBlending();
    // Where the screen blends, every pixel with some alpha stays. Where it can't, a pixel is
    // either there or not, and the cut lies at half: one of alpha 100 is kept in the first case
    // and dropped in the second.
    const QRegion part = SolidPart(*PictureOf(window), m_isBlended ? 1 : 128);
    Shape(window.shape ? part & *window.shape : part);
}

void SurfaceWidget::BringForward() {
    if (m_isShowDue) return;  // once it shows
    raise();
    activateWindow();
    m_sinceAsked.start();
}

bool SurfaceWidget::IsComingForward() const {
    return m_isShowDue || !m_sinceAsked.hasExpired(activationTime);
}

void SurfaceWidget::Touch(const QRect& area) {
    // Many small rectangles would make each further union dearer; their bounds cost only some
    // extra repainting.
    if (m_touched.rectCount() > 8) m_touched = m_touched.boundingRect();
    m_touched += area;
    FlushSoon();
}

void SurfaceWidget::FlushSoon() {
    // One event serves all touches up to the next Flush, which clears the flag.
    if (!std::exchange(m_isFlushDue, true)) QCoreApplication::postEvent(this, new QEvent(flushEvent));
}

void SurfaceWidget::Flush() {
    m_isFlushDue = false;
    m_sinceFlush.start();
    // The shape is cut before the showing, so that the window doesn't appear uncut first.
    if (!m_touched.isEmpty() && Mine()->IsTranslucent()) CutToPicture();
    ShowNow();
    // What paintEvent drew during the showing has already left m_touched, so only the rest is
    // repainted.
    if (!m_touched.isEmpty()) repaint(std::exchange(m_touched, {}));
}

void SurfaceWidget::FlushIfLate() {
    if (isVisible() && m_sinceFlush.hasExpired(patience)) Flush();
}

void SurfaceWidget::FlushDrawn() {
    // Each surface that waits starts its own timer; the first call flushes them all, and later
    // ones return here.
    if (!std::exchange(isFlushWaiting, false)) return;
    std::vector<HWND> due;  // the lowest first; showing one sends messages
    for (const Window* top : WindowTree::TopLevels() | std::views::reverse)
        if (top->surface && top->surface->m_isFlushDue) due.push_back(top->handle);
    // Handles and not pointers, because a flush may destroy a window that is still to come; Find
    // then gives null.
    for (HWND each : due)
        if (const Window* top = WindowTree::Find(each); top && top->surface) top->surface->Flush();
}

bool SurfaceWidget::event(QEvent* event) {
    if (event->type() == flushEvent) {
        // The event may arrive after the window has gone; it counts as handled.
        if (!Mine()) return true;
        // With no painting outstanding the picture is complete and goes out now. Otherwise the
        // windows get their time to paint, and the timer ends the wait if nobody calls FlushDrawn
        // earlier.
        if (!IsPaintingDue()) return Flush(), true;
        isFlushWaiting = true;
        QTimer::singleShot(patience, this, FlushDrawn);
        return true;
    }
    // Queued with the handle alone, so that it neither runs inside Qt's event handling nor depends
    // on this widget living on.
    if (event->type() == QEvent::WindowActivate) QueueNews([window = m_window] { SurfaceActivated(window); });
    return QWidget::event(event);
}

void SurfaceWidget::paintEvent(QPaintEvent* event) {
    Window* window = WindowTree::Find(m_window);
    if (!window) return;
    m_touched -= event->region();
    const auto picture = PictureOf(*window);
    QPainter painter(this);
    // Source mode puts the alpha into the widget as it is; blending would mix it with what was
    // there before.
    if (picture->hasAlphaChannel()) painter.setCompositionMode(QPainter::CompositionMode_Source);  // slower
    const QImage shown = m_isBlended ? *picture : picture->convertToFormat(QImage::Format_RGB32);
    for (const QRect& area : event->region()) painter.drawImage(area, shown, area);
}

void SurfaceWidget::FollowSoon() {
    // News that comes before the job has run is covered by it.
    if (std::exchange(m_isFollowDue, true)) return;
    QueueNews([handle = m_window] {
        // Asked again before each step, because reporting the state may destroy the window or its
        // surface.
        const auto surface = [=]() -> SurfaceWidget* {
            const Window* window = WindowTree::Find(handle);
            return window ? window->surface.get() : nullptr;
        };
        if (surface()) surface()->FollowState();
        if (surface()) surface()->FollowPlace();
    });
}

void SurfaceWidget::FollowState() {
    // Cleared before reporting, so that a change that the report itself causes is followed by a
    // new job.
    m_isFollowDue = false;
    if (m_isShowDue || !isVisible()) return;
    FollowSurfaceState(m_window, isMinimized() ? SIZE_MINIMIZED : isMaximized() ? SIZE_MAXIMIZED : SIZE_RESTORED);
}

void SurfaceWidget::FollowPlace() {
    // For the first 300 ms a place other than the wanted one is taken for old news.
    // FollowOnceSettled comes back at 301 ms and takes whatever place there is then.
    if (geometry() != m_wanted && m_sinceWanted.isValid() && m_sinceWanted.elapsed() < settleTime) return;
    // A different place still counts as the answer to our own request for up to 600 ms, so at 301
    // ms it isn't reported as a system move.
    const bool isOwnWish = m_sinceWanted.isValid() && m_sinceWanted.elapsed() < 2 * settleTime;
    // From here on, until the next Place, a move is somebody else's doing.
    m_sinceWanted.invalidate();
    if (!isVisible()) return;
    // While a window manager frames a window, the toolkit may hear of a place that it never had, and then of no other.
    const bool isThere = size() == m_wanted.size() && PlaceOfWindow(winId()) == m_wanted.topLeft();
    const CRect place = RectOf(isThere ? m_wanted : geometry());
    if (!isOwnWish && place != Mine()->frame) FollowSystemMove(m_window);
    FollowSurface(m_window, place);
}

void SurfaceWidget::moveEvent(QMoveEvent*) {
    FollowSoon();
}

void SurfaceWidget::resizeEvent(QResizeEvent*) {
    FollowSoon();
}

void SurfaceWidget::changeEvent(QEvent* event) {
    if (event->type() == QEvent::WindowStateChange) FollowSoon();
    QWidget::changeEvent(event);
}

void SurfaceWidget::closeEvent(QCloseEvent* event) {
    // Qt must not close the widget by itself: the window gets SC_CLOSE and decides. A disabled
    // one, such as the owner of a modal dialog, gets nothing.
    event->ignore();
    const Window* window = Mine();
    if (window && window->IsEnabled()) PostMessage(m_window, WM_SYSCOMMAND, SC_CLOSE);
}

void SurfaceWidget::mousePressEvent(QMouseEvent* event) {
    QueueMouse(m_window, *event, true);
}

void SurfaceWidget::mouseReleaseEvent(QMouseEvent* event) {
    QueueMouse(m_window, *event, false);
}

void SurfaceWidget::mouseMoveEvent(QMouseEvent* event) {
    QueueMouse(m_window, *event, false);
}

void SurfaceWidget::wheelEvent(QWheelEvent* event) {
    QueueWheel(m_window, *event);
}

void SurfaceWidget::leaveEvent(QEvent*) {
    QueueLeave();
}

void SurfaceWidget::keyPressEvent(QKeyEvent* event) {
    QueueKey(*event);
}

void SurfaceWidget::keyReleaseEvent(QKeyEvent* event) {
    QueueKey(*event);
}

void SurfaceWidget::inputMethodEvent(QInputMethodEvent* event) {
    QueueComposition(*event);
    event->accept();
}

void SurfaceWidget::ComposeAt(std::optional<QRect> caret) {
    m_caret = caret;
    setAttribute(Qt::WA_InputMethodEnabled, m_caret.has_value());
    // Makes the input method ask inputMethodQuery again, which answers from the caret just stored.
    QGuiApplication::inputMethod()->update(Qt::ImQueryAll);
}

QVariant SurfaceWidget::inputMethodQuery(Qt::InputMethodQuery query) const {
    if (query == Qt::ImEnabled) return m_caret.has_value();
    return query == Qt::ImCursorRectangle && m_caret ? QVariant(*m_caret) : QVariant();
}
