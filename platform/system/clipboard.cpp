/*
 * Carries text and registered formats to and from Qt's clipboard. Text goes in with \n as its line
 * end and comes out with \r\n, while bytes travel unchanged under a MIME type made from the
 * format's number.
 */
#include "platform/system/clipboard.h"

#include "platform/inside/text/qtext.h"
#include "platform/window/queue.h"

#include <QClipboard>
#include <QGuiApplication>
#include <QMimeData>

namespace {

// Format 49200 becomes application/x-pelta-49200. Writing, reading and asking must all build this
// same name.
QString KindOf(UINT format) {
    return QString("application/x-pelta-%1").arg(format);
}

const QMimeData* Content() {
    return QGuiApplication::clipboard()->mimeData();
}

}  // namespace

UINT RegisterClipboardFormat(const char* name) {
    return RegisterWindowMessage(name);  // names of both kinds share their numbers
}

void SetClipboardText(const char* text) {
    QGuiApplication::clipboard()->setText(QtFromCp949(text).replace("\r\n", "\n"));
}

CString GetClipboardText() {
    // Pairs shrink to \n first; otherwise a text that already holds \r\n would come out with
    // \r\r\n.
    return Cp949FromQt(QGuiApplication::clipboard()->text().replace("\r\n", "\n").replace("\n", "\r\n"));
}

bool IsClipboardFormatAvailable(UINT format) {
    const QMimeData* content = Content();
    return content && (format == CF_TEXT ? content->hasText() : content->hasFormat(KindOf(format)));
}

void SetClipboardData(UINT format, std::string bytes) {
    auto* content = new QMimeData;  // the clipboard's from now on
    content->setData(KindOf(format), QByteArray::fromStdString(bytes));
    QGuiApplication::clipboard()->setMimeData(content);
}

// An empty string is also the answer when the format isn't there.
std::string GetClipboardData(UINT format) {
    const QMimeData* content = Content();
    return content ? content->data(KindOf(format)).toStdString() : std::string();
}
