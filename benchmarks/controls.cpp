/*
 * Kinds pairs a description of each skinned control with a function that makes its Qt counterpart.
 * Both sides walk that table by the same index, so control number i is of the same kind in both.
 * OpenOurs creates a dialog whose OnInitDialog puts the controls on the form's items, while OpenQt
 * takes its sizes from a third dialog, which Measure creates once and never shows.
 */
#include "benchmarks/measure.h"
#include "platform/window/application.h"
#include "platform/window/CDialog.h"
#include "tests/support/messages.h"
#include "uibase/dialog/CBranchviewMng.h"
#include "uibase/dialog/CClickpadMng.h"
#include "uibase/dialog/CDropselMng.h"
#include "uibase/dialog/CGlidebarMng.h"
#include "uibase/dialog/CPagerowMng.h"
#include "uibase/dialog/CTypefieldMng.h"
#include "uibase/dialog/DialogForm.h"

#include <QComboBox>
#include <QLineEdit>
#include <QPushButton>
#include <QSlider>
#include <QTabBar>
#include <QTreeWidget>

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

// One kind of control after the other, and the plain widget that does the same.
struct Kind {
    // Only a description: a control comes into being with each call of Create, so one entry serves
    // many controls and all rounds.
    FinishedControl ours;
    std::function<QWidget*(QWidget* parent)> qts;
};

// The first call builds the table and later ones return it, so the descriptions are not made anew
// for each control.
const std::vector<Kind>& Kinds() {
    static const std::vector<Kind> kinds = {
        {Becomes<CTypefieldMng>().With(EditSetControlFont, 9, "").With(EditSetWindowText, "some text", 1),
         [](QWidget* parent) { return new QLineEdit("some text", parent); }},
        {Becomes<CDropselMng>().With(ComboSetControlFont, 9, "").With(ComboAddString, "an item", "", "").With(ComboSetCurSel, 0),
         [](QWidget* parent) {
             auto* combo = new QComboBox(parent);
             // An editable combo box has a line edit inside, so there are two widgets to create
             // and paint.
             combo->setEditable(true);
             combo->addItem("an item");
             return combo;
         }},
        {Becomes<CESFlatButton>("a button"), [](QWidget* parent) { return new QPushButton("a button", parent); }},
        {Becomes<CPagerowMng>(BandTabs).With(TabSetControlFont, 9, "").With(TabInsertNormal, "a tab", 1),
         [](QWidget* parent) {
             auto* tabs = new QTabBar(parent);
             tabs->addTab("a tab");
             return tabs;
         }},
        {Becomes<CGlidebarMng>().With(SliderSetControlFont, 9, "").With(SliderSetTotalCount, 45),
         [](QWidget* parent) { return new QSlider(parent); }},
        {Becomes<CBranchviewMng>().With(TreeSetControlFont, 9, "").With(TreeInsertItemB, "an item", TVI_ROOT, TVI_LAST),
         [](QWidget* parent) {
             auto* tree = new QTreeWidget(parent);
             // The item adds itself to the tree given as its parent, and the tree deletes it.
             new QTreeWidgetItem(tree, {"an item"});
             return tree;
         }},
    };
    return kinds;
}

class SkinnedDialog : public CDialog {
public:
    using CDialog::CDialog;

protected:
    BOOL OnInitDialog() override {
        // With six kinds, control 6 is a text field again. The 200 controls do not divide evenly:
        // the first two kinds come 34 times, the others 33 times.
        for (int i = 0; i < columns * rows; ++i) m_controls.push_back(Kinds()[i % Kinds().size()].ours.Create(100 + i, this));
        return TRUE;
    }

private:
    // These keep the controls' owners for as long as the dialog lives. As members they are
    // destroyed before the CDialog base is.
    std::vector<std::unique_ptr<ControlOwner>> m_controls;
};

// The dialog is a local object, so taking it down belongs to the measured time, as it does in
// OpenQt.
void OpenOurs(const DialogTemplate& form) {
    SkinnedDialog dialog(form);
    dialog.Create();
    dialog.ShowWindow(SW_SHOW);
    DeliverAll();
}

// The dialog passed in must have been created from the same form, since every id from 100 to 299
// is looked up in it. Reading sizes from it spares this function from knowing the units the form
// counts in.
void OpenQt(const CDialog& measure) {
    QWidget dialog(nullptr, Qt::Dialog | Qt::FramelessWindowHint);
    dialog.resize(measure.GetClientRect().Width(), measure.GetClientRect().Height());
    for (int i = 0; i < columns * rows; ++i) {
        QWidget* control = Kinds()[i % Kinds().size()].qts(&dialog);
        const CRect place = measure.GetDlgItem(100 + i)->GetWindowRect();
        control->setGeometry(place.left, place.top, place.Width(), place.Height());
    }
    dialog.show();
    DeliverAll();
}

int Measure() {
    const DialogTemplate form = MakeForm();
    // A plain CDialog keeps the form's static items, which is enough for reading their rectangles.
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
