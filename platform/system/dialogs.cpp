/*
 * Asks for files, folders and colours in Qt's dialogs and turns the answers into the program's own
 * paths and colours. Opening and saving share AskFile and differ only in the modes they pass.
 * Parents come from DialogParent, which also loads Qt's Korean texts before a dialog is built.
 */
#include "platform/inside/system/qtdialogs.h"
#include "platform/inside/text/qtext.h"
#include "platform/inside/window/Surface.h"
#include "platform/system/paths.h"
#include "platform/window/CWnd.h"

#include <QApplication>
#include <QColorDialog>
#include <QFileDialog>
#include <QLibraryInfo>
#include <QStandardPaths>
#include <QTranslator>

namespace {

// "Pictures (*.jpg)|*.jpg|All (*.*)|*.*|", as the toolkit has it; endings match in either letter case.
QStringList NameFilters(const CString& filter) {
    const QStringList parts = QtFromCp949(filter.Text()).split('|');
    QStringList filters;
    // Labels and patterns come in pairs. The example above splits into five parts, the last one
    // empty behind the final '|', and i + 1 < size() leaves that one out, so two filters result.
    for (qsizetype i = 0; i + 1 < parts.size(); i += 2) {
        QStringList patterns;
        for (const QString& pattern : parts[i + 1].split(';', Qt::SkipEmptyParts)) {
            if (pattern == "*.*")
                patterns << "*";
            else
                patterns << pattern.toLower() << pattern.toUpper();
        }
        // A pattern without letters, such as *.001, would otherwise stand there twice.
        patterns.removeDuplicates();
        // Qt takes the patterns from the brackets, so the label's own are cut off first: "Pictures
        // (*.jpg)" with *.jpg becomes "Pictures (*.jpg *.JPG)".
        filters << parts[i].section('(', 0, 0).trimmed() + " (" + patterns.join(' ') + ")";
    }
    return filters;
}

CString AskFile(CWnd* owner, const FileQuestion& question, QFileDialog::AcceptMode mode, QFileDialog::FileMode kind) {
    // Shared by opening and saving for as long as the program runs; only an accepted choice
    // changes it.
    static QString lastFolder = QStandardPaths::writableLocation(QStandardPaths::DocumentsLocation);
    QFileDialog dialog(DialogParent(owner), QtFromCp949(question.title.Text()), lastFolder);
    dialog.setAcceptMode(mode);
    dialog.setFileMode(kind);
    dialog.setOption(QFileDialog::HideNameFilterDetails);
    const QStringList filters = NameFilters(question.filter);
    dialog.setNameFilters(filters);
    // Counted from 1, so 2 picks filters[1]. A number outside the list leaves the dialog's own
    // choice.
    if (question.filterIndex >= 1 && question.filterIndex <= filters.size())
        dialog.selectNameFilter(filters[question.filterIndex - 1]);
    QString extension = QtFromCp949(question.defaultExtension.Text());
    // "*.txt", ".txt" and "txt" all end up as txt.
    dialog.setDefaultSuffix(extension.remove("*").remove("."));
    // A name with * in it is a pattern and no file, so it isn't suggested.
    if (!question.name.IsEmpty() && question.name.Find('*') < 0) dialog.selectFile(QtFromCp949(question.name.Text()));
    if (dialog.exec() != QDialog::Accepted || dialog.selectedFiles().isEmpty()) return {};
    lastFolder = dialog.directory().path();
    return PathText(dialog.selectedFiles().constFirst().toStdString());
}

// Tried once: the pointer is set before loading, so a missing translation isn't looked for again.
void SpeakKorean() {
    static QTranslator* texts = nullptr;
    if (texts) return;
    texts = new QTranslator(qApp);
    if (texts->load("qtbase_ko", QLibraryInfo::path(QLibraryInfo::TranslationsPath))) QApplication::installTranslator(texts);
}

}  // namespace

QWidget* DialogParent(HWND owner) {
    SpeakKorean();
    if (owner) return WidgetUnder(owner);
    return QApplication::activeWindow();
}

QWidget* DialogParent(const CWnd* owner) {
    return DialogParent(owner ? owner->m_hWnd : nullptr);
}

CString AskFileToOpen(CWnd* owner, const FileQuestion& question) {
    return AskFile(owner, question, QFileDialog::AcceptOpen, QFileDialog::ExistingFile);
}

CString AskFileToSave(CWnd* owner, const FileQuestion& question) {
    return AskFile(owner, question, QFileDialog::AcceptSave, QFileDialog::AnyFile);
}

CString AskFolder(CWnd* owner, const char* title, const char* start) {
    const QString folder =
        QFileDialog::getExistingDirectory(DialogParent(owner), QtFromCp949(title), QString::fromStdString(DiskPath(start)));
    return PathText(folder.toStdString());
}

bool AskColour(CWnd* owner, COLORREF& colour) {
    const QColor chosen =
        QColorDialog::getColor(QColor(GetRValue(colour), GetGValue(colour), GetBValue(colour)), DialogParent(owner));
    // An invalid colour is how Qt tells of a cancelled dialog.
    if (chosen.isValid()) colour = RGB(chosen.red(), chosen.green(), chosen.blue());
    return chosen.isValid();
}
