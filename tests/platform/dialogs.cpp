/*
 * Opens message boxes, file dialogs and colour dialogs and answers them through the Qt widgets
 * behind them, then checks what the clipboard exchanges with Qt. Each dialog call blocks until it
 * is answered, so a message is posted to a Listener beforehand and its handler acts once the
 * dialog's loop delivers it. Platform calls take and give CP949 text while Qt is compared in
 * Unicode, so strings are converted between the two.
 */
#include "platform/system/dialogs.h"

#include "platform/system/clipboard.h"
#include "platform/text/codepage.h"
#include "platform/window/CDialog.h"
#include "tests/platform/Listener.h"
#include "tests/support/TemporaryFolder.h"

#include <gtest/gtest.h>
#include <QApplication>
#include <QClipboard>
#include <QColorDialog>
#include <QComboBox>
#include <QFileDialog>
#include <QLineEdit>
#include <QMessageBox>
#include <QPushButton>

namespace {

constexpr UINT posted = 0x8001;

// Gives null unless a message box is the active modal widget, so callers may use the result only
// while one is open.
QMessageBox* OpenBox() {
    return qobject_cast<QMessageBox*>(QApplication::activeModalWidget());
}

TEST(MessageBoxes, AnswerWithTheButtonWhileMessagesAreDelivered) {
    Listener window;
    window.hear = [](UINT message, WPARAM, LPARAM) -> LRESULT {
        // Keeps other messages from reaching for a box that may not be open yet.
        if (message != posted) return 0;
        EXPECT_EQ(OpenBox()->text(), QString("저장할까요? <b>"));
        EXPECT_EQ(OpenBox()->defaultButton(), OpenBox()->button(QMessageBox::No));
        OpenBox()->button(QMessageBox::No)->click();
        return 0;
    };
    // The question expected above, in CP949 bytes. Its "<b>" must appear as plain text, not as
    // markup.
    const std::string text = "\xC0\xFA\xC0\xE5\xC7\xD2\xB1\xEE\xBF\xE4? <b>";
    window.PostMessage(posted);
    EXPECT_EQ(MessageBox(window.m_hWnd, text.c_str(), "", MB_YESNO | MB_DEFBUTTON2), IDNO);
}

TEST(MessageBoxes, CloseWhenTheProgramIsToEnd) {
    Listener window;
    window.hear = [](UINT, WPARAM, LPARAM) -> LRESULT {
        PostQuitMessage(3);
        return 0;
    };
    window.PostMessage(posted);
    MessageBox(window.m_hWnd, "?", "", MB_OKCANCEL);
    MSG message;
    // The quit message closes the box but must not be used up by it: the outer loop still has to
    // get it, with exit code 3.
    EXPECT_FALSE(GetMessage(&message));
    EXPECT_EQ(message.wParam, 3U);
}

TEST(MessageBoxes, CloseWithTheirOwner) {
    Listener window;
    window.ShowWindow(SW_SHOW);
    window.hear = [&](UINT, WPARAM, LPARAM) -> LRESULT { return window.DestroyWindow(); };
    window.PostMessage(posted);
    // A yes-no box has no Cancel button, yet losing its owner counts as IDCANCEL.
    EXPECT_EQ(MessageBox(window.m_hWnd, "?", "", MB_YESNO), IDCANCEL);
}

// Does something to the dialog that opens next, from a message that arrives while it is open.
template <class Dialog>
class UserOf {
public:
    explicit UserOf(std::function<void(Dialog&)> act) {
        m_window.hear = [act = std::move(act)](UINT, WPARAM, LPARAM) -> LRESULT {
            auto* dialog = qobject_cast<Dialog*>(QApplication::activeModalWidget());
            EXPECT_TRUE(dialog);
            if (dialog) act(*dialog);
            return 0;
        };
        // Posted at once, so the object has to be made before the call that opens the dialog and
        // has to live until that call returns.
        m_window.PostMessage(posted);
    }

private:
    Listener m_window;
};

TEST(FileDialogs, GiveTheChosenFile) {
    const TemporaryFolder folder;
    folder.Write("상담.XLS", "");
    // filterIndex counts from 1, so 2 selects the xls filter.
    const FileQuestion question{.title = "?",
                                .filter = "All Files (*.*)|*.*|xls Files (*.xls)|*.xls|",
                                .filterIndex = 2,
                                .name = "*.xls",
                                .defaultExtension = "xls"};
    {
        const UserOf<QFileDialog> user([&folder](QFileDialog& dialog) {
            EXPECT_EQ(dialog.findChild<QComboBox*>("fileTypeCombo")->currentText(), QString("xls Files"));
            dialog.findChild<QLineEdit*>("fileNameEdit")->setText(QString::fromStdString(folder.Path("통계")));
            // QFileDialog makes done() protected, so it is called through QDialog; being virtual,
            // it still runs the file dialog's own version.
            static_cast<QDialog&>(dialog).done(QDialog::Accepted);
        });
        // The name was typed without an extension, so ".xls" comes from defaultExtension.
        EXPECT_EQ(AskFileToSave(nullptr, question).Text(), Cp949FromUtf8(folder.Path("통계.xls")));
    }
    {
        const UserOf<QFileDialog> user([](QFileDialog& dialog) { dialog.reject(); });
        EXPECT_EQ(AskFileToOpen(nullptr, question), "");
    }
}

TEST(ColourDialog, ChangesTheColourOnlyWhenOneIsChosen) {
    COLORREF colour = RGB(255, 255, 255);
    {
        const UserOf<QColorDialog> user([](QColorDialog& dialog) { dialog.reject(); });
        EXPECT_FALSE(AskColour(nullptr, colour));
        EXPECT_EQ(colour, RGB(255, 255, 255));
    }
    const UserOf<QColorDialog> user([](QColorDialog& dialog) {
        dialog.setCurrentColor(QColor(1, 2, 3));
        dialog.accept();
    });
    EXPECT_TRUE(AskColour(nullptr, colour));
    EXPECT_EQ(colour, RGB(1, 2, 3));
}

TEST(Clipboard, SharesTextAndKeepsOwnFormats) {
    SetClipboardText(Cp949FromUtf8("상담\r\n메모").c_str());
    // Line ends are \n on Qt's side and become \r\n again when read back.
    EXPECT_EQ(QGuiApplication::clipboard()->text(), "상담\n메모");
    EXPECT_EQ(GetClipboardText().Text(), Cp949FromUtf8("상담\r\n메모"));

    const UINT format = RegisterClipboardFormat("ES_CF_DRAG_CODE");
    EXPECT_EQ(format, RegisterClipboardFormat("es_cf_drag_code"));
    EXPECT_FALSE(IsClipboardFormatAvailable(format));
    // The length is given because the data holds a zero byte, which must survive. Setting this
    // format also replaces the text from above, so CF_TEXT is gone.
    SetClipboardData(format, std::string("a\0b", 3));
    EXPECT_TRUE(IsClipboardFormatAvailable(format));
    EXPECT_FALSE(IsClipboardFormatAvailable(CF_TEXT));
    EXPECT_EQ(GetClipboardData(format), std::string("a\0b", 3));
}

}  // namespace
