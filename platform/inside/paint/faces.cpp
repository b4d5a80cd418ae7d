/*
 * Chooses the font family for a requested face: the face itself if installed, otherwise a Korean
 * stand-by. The family list and both stand-bys are looked up once, so fonts installed later go
 * unnoticed.
 */
#include "platform/inside/paint/faces.h"

#include <QFontDatabase>
#include <QSet>

namespace {

const QSet<QString>& Families() {
    static const QSet<QString> families = [] {
        const QStringList all = QFontDatabase::families();
        return QSet<QString>(all.begin(), all.end());
    }();
    return families;
}

// Earlier names are preferred; a null string means that none is there.
QString FirstInstalled(std::initializer_list<const char*> wanted) {
    for (const char* family : wanted)
        if (Families().contains(QString::fromUtf8(family))) return QString::fromUtf8(family);
    return QString();
}

}  // namespace

QString InstalledFamily(const QString& face) {
    static const QString sans = FirstInstalled({"NanumBarunGothic", "나눔바른고딕", "NanumGothic", "나눔고딕", "Noto Sans CJK KR"});
    static const QString serif = FirstInstalled({"NanumMyeongjo", "나눔명조", "Noto Serif CJK KR"});
    // These two become the serif family even when they are installed.
    if (face == QString::fromUtf8("바탕") || face == QString::fromUtf8("궁서")) return serif.isEmpty() ? sans : serif;
    return !face.isEmpty() && Families().contains(face) ? face : sans;
}
