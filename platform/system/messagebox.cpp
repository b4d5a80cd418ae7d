/*
 * Builds a Qt message box from the bits of a type number and turns the clicked button back into an
 * ID. The low four bits choose the buttons, the next four the icon, and MB_DEFBUTTON2 the default
 * button. AfxMessageBox fills in owner, caption and icon and hands over to MessageBox.
 */
#include "platform/inside/system/qtdialogs.h"
#include "platform/inside/text/qtext.h"
#include "platform/window/CDialog.h"

#include <QMessageBox>
#include <QPushButton>

#include <utility>
#include <vector>

namespace {

using Button = QMessageBox::StandardButton;

constexpr std::pair<Button, int> answers[] = {{QMessageBox::Ok, IDOK},
                                              {QMessageBox::Cancel, IDCANCEL},
                                              {QMessageBox::Yes, IDYES},
                                              {QMessageBox::No, IDNO},
                                              {QMessageBox::Retry, IDRETRY}};

// The order counts: MessageBox takes the second entry as the one that MB_DEFBUTTON2 means. Button
// bits without a case give a lone OK.
std::vector<Button> ButtonsOf(UINT type) {
    switch (type & 0x0F) {
        case MB_OKCANCEL: return {QMessageBox::Ok, QMessageBox::Cancel};
        case MB_YESNOCANCEL: return {QMessageBox::Yes, QMessageBox::No, QMessageBox::Cancel};
        case MB_YESNO: return {QMessageBox::Yes, QMessageBox::No};
        case MB_RETRYCANCEL: return {QMessageBox::Retry, QMessageBox::Cancel};
        default: return {QMessageBox::Ok};
    }
}

QMessageBox::Icon IconOf(UINT type) {
    switch (type & 0xF0) {
        case MB_ICONERROR: return QMessageBox::Critical;
        case MB_ICONQUESTION: return QMessageBox::Question;
        case MB_ICONEXCLAMATION: return QMessageBox::Warning;
        case MB_ICONINFORMATION: return QMessageBox::Information;
        default: return QMessageBox::NoIcon;
    }
}

}  // namespace

int MessageBox(HWND owner, const char* text, const char* caption, UINT type) {
    QMessageBox box(IconOf(type), QtFromCp949(caption), QtFromCp949(text), QMessageBox::NoButton, DialogParent(owner));
    // Keeps Qt from reading tags in the text as markup.
    box.setTextFormat(Qt::PlainText);
    const std::vector<Button> buttons = ButtonsOf(type);
    // The empty icon replaces the one that a desktop style may put on a standard button.
    for (const Button button : buttons) box.addButton(button)->setIcon(QIcon());
    // MB_YESNO | MB_DEFBUTTON2 makes No the default. A lone OK stays the default whatever that bit
    // says, as there is no index 1.
    box.setDefaultButton(buttons[(type & MB_DEFBUTTON2) && buttons.size() > 1 ? 1 : 0]);
    box.exec();
    for (const auto& [button, answer] : answers)
        if (box.clickedButton() && box.standardButton(box.clickedButton()) == button) return answer;
    // No clicked button counts as a cancel, even in a box that shows no Cancel.
    return IDCANCEL;
}

int AfxMessageBox(const char* text, UINT type) {
    const CWnd* active = CWnd::GetActiveWindow();
    // A type without icon bits gets the exclamation mark: MB_YESNO, 0x04, becomes 0x34.
    return MessageBox(active ? active->m_hWnd : nullptr, text, "Pelta", type & 0xF0 ? type : type | MB_ICONEXCLAMATION);
}
