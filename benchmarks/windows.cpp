/*
 * Builds one template in dialog units and opens it in turns as our dialog and as a Qt widget. A
 * further dialog, created once and not shown here, turns the units into pixels for the Qt side, so
 * that both use the same places and sizes. The program ends with 0 when our median is no longer
 * than Qt's.
 */
#include "benchmarks/measure.h"
#include "platform/controls/standard.h"
#include "platform/window/application.h"
#include "platform/window/CDialog.h"
#include "tests/support/messages.h"

#include <QApplication>
#include <QCheckBox>
#include <QLabel>
#include <QLineEdit>
#include <QPushButton>

// A dialog of 60 controls opened, painted and closed, beside the same widgets in plain Qt.

namespace {

constexpr int rows = 15, rowHeight = 16, itemHeight = 13;
// Both arrays go by column, in dialog units. Each column ends five units before the next begins,
// as 65 + 75 = 140 does before 145, and the last ends at 265 in a form 270 wide.
constexpr int columns[] = {5, 65, 145, 215}, widths[] = {55, 75, 65, 50};

DialogTemplate MakeForm() {
    // The height comes to 15 * 16 + 10 = 250; the last row starts at 229 and ends at 242, so it
    // fits.
    DialogTemplate form{.title = "Sixty", .cx = 270, .cy = rows * rowHeight + 10, .items = {}};
    struct Kind {
        const char *className, *text;
        DWORD style;
    } const kinds[] = {{"Static", "Name:", 0},
                       {"Edit", "some text", WS_TABSTOP | WS_BORDER | ES_AUTOHSCROLL},
                       {"Button", "Choose", WS_TABSTOP | BS_AUTOCHECKBOX},
                       {"Button", "Apply", WS_TABSTOP}};
    // Goes row by row, an order OpenQt relies on. Ids run from 100 to 159 without a repeat: row 2,
    // column 3 gets 100 + 8 + 3 = 111.
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < 4; ++column)
            form.items.push_back({.className = kinds[column].className,
                                  .text = kinds[column].text,
                                  .id = 100 + row * 4 + column,
                                  .x = columns[column],
                                  .y = 5 + row * rowHeight,
                                  .cx = widths[column],
                                  .cy = itemHeight,
                                  .style = kinds[column].style});
    return form;
}

// The dialog goes out of scope at the end, so taking it down is part of the measured time.
void OpenOurs(const DialogTemplate& form) {
    CDialog dialog(form);
    dialog.Create();
    dialog.ShowWindow(SW_SHOW);
    DeliverAll();
}

void OpenQt(const DialogTemplate& form, const CDialog& measure) {
    const auto place = [&](const DialogItem& item) {
        const CRect rect = measure.MapDialogRect(CRect(CPoint(item.x, item.y), CSize(item.cx, item.cy)));
        return QRect(rect.left, rect.top, rect.Width(), rect.Height());
    };
    // Lives on the stack and owns the controls made below, which it deletes when it goes, again
    // within the measured time.
    QWidget dialog(nullptr, Qt::Dialog | Qt::FramelessWindowHint);
    dialog.setWindowTitle(form.title);
    dialog.resize(measure.GetClientRect().Width(), measure.GetClientRect().Height());
    for (std::size_t i = 0; i < form.items.size(); ++i) {
        const DialogItem& item = form.items[i];
        QWidget* control = nullptr;
        // The remainder gives back the column: item 6 is in column 2 and becomes a check box. A
        // change to the kinds or their order in MakeForm must be made here too.
        switch (i % 4) {
            case 0: control = new QLabel(item.text, &dialog); break;
            case 1: control = new QLineEdit(item.text, &dialog); break;
            case 2: control = new QCheckBox(item.text, &dialog); break;
            case 3: control = new QPushButton(item.text, &dialog); break;
        }
        control->setGeometry(place(item));
    }
    dialog.show();
    DeliverAll();
}

int Measure() {
    const DialogTemplate form = MakeForm();
    CDialog measure(form);
    // Created ahead of the rounds, so that its cost stays out of both times.
    measure.Create();
    const Comparison opened = Compare(
        200, [&] { OpenOurs(form); }, [&] { OpenQt(form, measure); });
    return Report("window-open", opened, 1, "Qt") ? 0 : 1;
}

}  // namespace

int main(int argc, char** argv) {
    return RunProgram(argc, argv, [](const ProgramArguments&) { return Measure(); });
}
