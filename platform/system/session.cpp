/*
 * Ties the program to the desktop session: it can start with it, hear of its end and keep the
 * display awake. For starting, an entry file in the autostart folder is the whole setting. The end
 * comes as a request from Qt or as a signal, and both reach the window as the same message.
 * Keeping awake goes both through a D-Bus service and through the X screen.
 */
#include "platform/system/session.h"

#include "platform/inside/system/configuration.h"
#include "platform/inside/window/x11screen.h"
#include "platform/system/paths.h"
#include "platform/system/wholefile.h"
#include "platform/window/CWnd.h"

#include <QDBusConnection>
#include <QDBusMessage>
#include <QDBusPendingCallWatcher>
#include <QDBusPendingReply>
#include <QGuiApplication>
#include <QSessionManager>
#include <QSocketNotifier>

#include <fcntl.h>
#include <unistd.h>
#include <xcb/screensaver.h>

#include <csignal>
#include <filesystem>
#include <optional>

namespace {

std::string EntryFile(const char* name) {
    return ConfigurationFolder() + "/autostart/" + name + ".desktop";
}

// As an Exec line wants it: in quotation marks, and then as any text of such a file.
std::string Quoted(const std::string& path) {
    // Two readers undo the escapes in turn: $ is written as \\$, which the file's text rules make
    // \$ and the quoting rules $. A backslash therefore takes four. A single % would begin a field
    // code, so it is doubled.
    std::string quoted = "\"";
    for (const char ch : path) {
        if (ch == '\\')
            quoted += "\\\\\\\\";
        else if (ch == '"' || ch == '`' || ch == '$')
            quoted += std::string("\\\\") + ch;
        else if (ch == '%')
            quoted += "%%";
        else
            quoted += ch;
    }
    return quoted + '"';
}

constexpr const char *service = "org.freedesktop.ScreenSaver", *path = "/org/freedesktop/ScreenSaver";

QDBusMessage Call(const char* method, const QVariantList& values) {
    QDBusMessage call = QDBusMessage::createMethodCall(service, path, service, method);
    call.setArguments(values);
    return call;
}

// The session's own service, which ends a wish with the program that had it.
class Wakefulness {
public:
    // A wish dropped before the service has answered sends nothing here; the handler in Ask sees
    // m_wished and releases then.
    void Wish(bool awake) {
        if (awake == m_wished) return;
        m_wished = awake;
        if (awake)
            Ask();
        else if (m_cookie)
            Release();
    }

private:
    void Ask() {
        const auto answer = QDBusConnection::sessionBus().asyncCall(Call("Inhibit", {"Pelta", "통화 대기"}));
        auto* watcher = new QDBusPendingCallWatcher(answer, qGuiApp);
        // The answer arrives later through the event loop, so this object must still exist by
        // then; the single instance is static. After an error m_cookie stays empty, and there is
        // nothing to release.
        QObject::connect(watcher, &QDBusPendingCallWatcher::finished, watcher, [this, watcher] {
            const QDBusPendingReply<uint> reply = *watcher;
            watcher->deleteLater();
            if (reply.isError()) return;
            m_cookie = reply.value();
            if (!m_wished) Release();  // meanwhile
        });
    }
    void Release() {
        // The service knows the wish by the number that Inhibit returned.
        QDBusConnection::sessionBus().asyncCall(Call("UnInhibit", {*m_cookie}));
        m_cookie.reset();
    }

    bool m_wished = false;
    std::optional<uint> m_cookie;
};

// Where no such service runs, the screen itself.
void SuspendScreenSaver(bool suspend) {
    xcb_connection_t* connection = ScreenConnection();
    if (!connection || !xcb_get_extension_data(connection, &xcb_screensaver_id)->present) return;
    xcb_screensaver_suspend(connection, suspend);
    // xcb only queues the request, and without a flush it could stay there.
    xcb_flush(connection);
}

int termination[2];  // a pipe: a signal's handler may do nothing else

void OnTermination(int) {
    // The byte's value doesn't matter, only that there is something to read. The pipe doesn't
    // block, so a full one can't hold up the handler.
    [[maybe_unused]] const auto written = write(termination[1], "", 1);
}

}  // namespace

BOOL StartsWithSession(const char* name) {
    return std::filesystem::exists(EntryFile(name));
}

BOOL StartWithSession(const char* name, const char* program) {
    std::error_code failure;
    std::filesystem::create_directories(std::filesystem::path(EntryFile(name)).parent_path(), failure);
    return ReplaceFile(EntryFile(name), std::string("[Desktop Entry]\nType=Application\nName=") + name +
                                            "\nExec=" + Quoted(DiskPath(program)) + "\nTerminal=false\n");
}

BOOL NoLongerStartWithSession(const char* name) {
    std::error_code failure;
    std::filesystem::remove(EntryFile(name), failure);
    // remove() reports no error for a file that isn't there, so a second call succeeds too.
    return !failure;
}

// Needs Qt's application object. A request from the session waits for the window's answer, and
// zero cancels the end; a signal only posts the message, and no answer is looked at.
void TellWhenSessionEnds(HWND window, UINT message) {
    QObject::connect(qGuiApp, &QGuiApplication::commitDataRequest, qGuiApp, [=](QSessionManager& session) {
        if (!IsWindow(window) || !session.allowsInteraction()) return;
        if (!SendMessage(window, message)) session.cancel();
        // Gives back the turn that allowsInteraction() took, so that other programs can ask their
        // users.
        session.release();
    });
    if (pipe2(termination, O_CLOEXEC | O_NONBLOCK)) return;
    const auto* notifier = new QSocketNotifier(termination[0], QSocketNotifier::Read, qGuiApp);
    // This runs in the event loop, where posting a message is possible, unlike in the handler.
    QObject::connect(notifier, &QSocketNotifier::activated, notifier, [=] {
        char byte;
        if (read(termination[0], &byte, 1) == 1) PostMessage(window, message);
    });
    // The former handler is known only once it has been replaced, so an ignored signal, as under
    // nohup, is then set back to ignored.
    for (const int signal : {SIGTERM, SIGHUP, SIGINT})
        if (std::signal(signal, OnTermination) == SIG_IGN) std::signal(signal, SIG_IGN);  // as whoever started us wants it
    std::signal(SIGPIPE, SIG_IGN);  // who read our output may have ended with the terminal
}

void KeepDisplayAwake(BOOL awake) {
    // Static, because the wish and its cookie must last from one call to the next.
    static Wakefulness wakefulness;
    wakefulness.Wish(awake);
    // Done each time, as the service's answer isn't known yet.
    SuspendScreenSaver(awake);
}
