#include "benchmarks/measure.h"
#include "platform/window/application.h"
#include "platform/window/CDialog.h"
#include "platform/window/seam.h"
#include "uibase/dialog/CDropselMng.h"
#include "uibase/dialog/CTypefieldMng.h"

#include <QComboBox>
#include <QLineEdit>

// A dialog of 200 skinned controls created, shown and painted, beside 200 plain Qt widgets.

namespace {

constexpr int columns = 8, rows = 25, width = 60, height = 14, gap = 3;

DialogTemplate MakeForm() {
    DialogTemplate form{.title = "Controls", .cx = columns * (width + gap), .cy = rows * (height + gap), .items = {}};
    for (int i = 0; i < columns * rows; ++i)
        form.items.push_back({.className = "Static",
                              .text = "",
                              .id = 100 + i,
                              .x = i % columns * (width + gap),
                              .y = i / columns * (height + gap),
                              .cx = width,
                              .cy = height,
                              .style = WS_TABSTOP});
    return form;
}

class SkinnedDialog : public CDialog {
public:
    using CDialog::CDialog;

protected:
    BOOL OnInitDialog() override {
        for (int i = 0; i < columns * rows / 2; ++i) {
            CTypefieldMng& field = m_fields[i];
            field.Create(100 + 2 * i, this);
            EditSetControlFont(field, 9, "");
            EditSetWindowText(field, "some text", 1);
            CDropselMng& combo = m_combos[i];
            combo.Create(101 + 2 * i, this);
            ComboSetControlFont(combo, 9, "");
            ComboAddString(combo, "an item", "", "");
            ComboSetCurSel(combo, 0);
        }
        return TRUE;
    }

private:
    CTypefieldMng m_fields[columns * rows / 2];
    CDropselMng m_combos[columns * rows / 2];
};

void DeliverAll() {
    MSG message;
    while (PeekMessage(&message, nullptr, 0, 0, PM_REMOVE)) RouteMessage(message);
}

void OpenOurs(const DialogTemplate& form) {
    SkinnedDialog dialog(form);
    dialog.Create();
    dialog.ShowWindow(SW_SHOW);
    DeliverAll();
}

void OpenQt(const CDialog& measure) {
    QWidget dialog(nullptr, Qt::Dialog | Qt::FramelessWindowHint);
    dialog.resize(measure.GetClientRect().Width(), measure.GetClientRect().Height());
    for (int i = 0; i < columns * rows; ++i) {
        QWidget* control;
        if (i % 2 == 0) {
            control = new QLineEdit("some text", &dialog);
        } else {
            auto* combo = new QComboBox(&dialog);
            combo->setEditable(true);
            combo->addItem("an item");
            control = combo;
        }
        const CRect place = measure.GetDlgItem(100 + i)->GetWindowRect();
        control->setGeometry(place.left, place.top, place.Width(), place.Height());
    }
    dialog.show();
    DeliverAll();
}

int Measure() {
    const DialogTemplate form = MakeForm();
    CDialog measure(form);
    measure.Create();
    return Report("controls-open",
                  Compare(
                      30, [&] { OpenOurs(form); }, [&] { OpenQt(measure); }),
                  1.5, "Qt")
               ? 0
               : 1;
}

}  // namespace

int main(int argc, char** argv) {
    return RunProgram(argc, argv, [](const ProgramArguments&) { return Measure(); });
}
