/*
 * Shows an icon in the notification area through Qt and reports clicks on it to a window. The
 * constructor connects the translation from Qt's activation reasons to mouse messages; Show and
 * ShowBalloon convert CP949 texts and hand them on.
 */
#include "platform/system/CNotifyIcon.h"

#include "platform/inside/paint/objects.h"
#include "platform/inside/text/qtext.h"
#include "platform/inside/window/seam.h"
#include "platform/window/CWnd.h"
#include "platform/window/queue.h"

#include <QApplication>
#include <QPixmap>
#include <QSystemTrayIcon>
#include <QWidget>

struct CNotifyIcon::Parts {
    QSystemTrayIcon icon;
};

CNotifyIcon::CNotifyIcon(HWND window, UINT id, UINT message) : m_parts(std::make_unique<Parts>()) {
    QObject::connect(&m_parts->icon, &QSystemTrayIcon::activated, [=](QSystemTrayIcon::ActivationReason reason) {
        // While a modal dialog is open, a click only brings it forward and posts nothing.
        if (QWidget* question = QApplication::activeModalWidget()) return question->activateWindow();
        MSG press;
        press.message = WM_LBUTTONDOWN;
        press.pt = GetCursorPos();
        MouseHooksKeep(press, 0);  // an open menu closes, as on a press anywhere
        // The closure holds copies of the window, id and message and doesn't use this object; the
        // connection ends with the icon.
        const auto tell = [=](UINT what) { PostMessage(window, message, id, static_cast<LPARAM>(what)); };
        if (reason == QSystemTrayIcon::Trigger) tell(WM_LBUTTONUP);
        if (reason == QSystemTrayIcon::DoubleClick) tell(WM_LBUTTONDBLCLK);
        if (reason == QSystemTrayIcon::Context) tell(WM_RBUTTONUP);
        if (reason == QSystemTrayIcon::MiddleClick) tell(WM_MBUTTONUP);
    });
}

CNotifyIcon::~CNotifyIcon() = default;

bool CNotifyIcon::HasArea() {
    return QSystemTrayIcon::isSystemTrayAvailable();
}

void CNotifyIcon::Show(const CBitmap& picture, const char* tip) {
    const auto* bitmap = ObjectOf<BitmapObject>(&picture);
    // Without a picture the former icon stays, while the tip still changes.
    if (bitmap && bitmap->picture) m_parts->icon.setIcon(QPixmap::fromImage(*bitmap->picture));
    m_parts->icon.setToolTip(QtFromCp949(tip));
    m_parts->icon.show();
}

void CNotifyIcon::ShowBalloon(const char* title, const char* text) {
    m_parts->icon.showMessage(QtFromCp949(title), QtFromCp949(text));
}
