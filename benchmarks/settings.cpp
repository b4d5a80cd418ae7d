/*
 * Times the opening of the settings window against a tab widget built from stock Qt controls. The
 * Qt side takes the number and places of its controls from the two forms themselves and adds three
 * tables, so it keeps step when a form changes. Both sides tear their window down within the timed
 * call, and each round starts anew.
 */
#include "benchmarks/measure.h"
#include "platform/window/application.h"
#include "settings/options/advancedform.h"
#include "settings/options/basicform.h"
#include "settings/window/CESSetupMain.h"
#include "tests/support/LoggedInUser.h"
#include "uibase/dialog/opendialogs.h"

#include <QCheckBox>
#include <QLabel>
#include <QTableWidget>
#include <QTabWidget>

// The settings window with its five pages, from the request to the painted window, beside plain Qt pages with as many controls.

namespace {

constexpr int rounds = 30;

void OpenSettings() {
    CWnd* window = OpenDialog<CESSetupMain>();
    DeliverAll();
    window->DestroyWindow();
}

class PlainSettings : public QTabWidget {
public:
    PlainSettings() {
        resize(930, 760);
        AddForm(basicsettings::Form());
        AddForm(advancedsettings::Form());
        for (const int columns : {7, 5, 5}) addTab(new QTableWidget(12, columns), "계정관리");
    }

private:
    void AddForm(const DialogForm& form) {
        auto* page = new QWidget;
        bool isLabel = false;
        // The flag turns before it is used, so the first control becomes a label, the second a
        // check box, and so on in turn.
        for (const FormControl& control : form.controls) {
            isLabel = !isLabel;
            QWidget* widget = isLabel ? static_cast<QWidget*>(new QLabel("수신팝업", page)) : new QCheckBox("좌측상단", page);
            // Dialog units are quarters of a character's width and eighths of its height, here 7
            // by 13 pixels: x 40 and y 16 land at 70 and 26. Multiplying before dividing keeps the
            // rounding loss below one pixel.
            widget->setGeometry(control.x * 7 / 4, control.y * 13 / 8, control.cx * 7 / 4, control.cy * 13 / 8);
        }
        addTab(page, "기본설정");
    }
};

int Measure() {
    ESPATHSetExecPath(INSTALLATION);
    LoggedInUser user;
    const Comparison result = Compare(rounds, OpenSettings, [] {
        PlainSettings settings;
        settings.show();
        DeliverAll();
    });
    return Report("settings-open", result, 1, "Qt") ? 0 : 1;
}

}  // namespace

int main(int argc, char** argv) {
    return RunProgram(argc, argv, [](const ProgramArguments&) { return Measure(); });
}
