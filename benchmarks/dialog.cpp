/*
 * Times the repainting of an empty dialog of 600 by 400 against filling a picture of that size
 * with white and drawing it onto another.
 */
#include "benchmarks/measure.h"
#include "platform/window/application.h"
#include "uibase/dialog/CESBaseDlgEx.h"

#include <QImage>
#include <QPainter>

namespace {

class SampleDialog : public CESBaseDlgEx {
public:
    explicit SampleDialog(const DialogTemplate& form) : CESBaseDlgEx(form) { m_title = "Dialog"; }
};

int Measure() {
    const DialogTemplate form{.title = "Dialog", .cx = 100, .cy = 100, .items = {}};
    auto* dialog = new SampleDialog(form);
    dialog->Create();
    dialog->MoveWindow(0, 0, 600, 400);
    dialog->ShowWindow(SW_SHOW);

    // Both images are made before the clock runs and share one format, so drawing one onto the
    // other needs no conversion.
    QImage surface(600, 400, QImage::Format_RGB32), picture(600, 400, QImage::Format_RGB32);
    const auto fillAndBlit = [&] {
        picture.fill(Qt::white);
        QPainter(&surface).drawImage(0, 0, picture);
    };
    // The verdict is kept because the window must live through Compare but go before the return.
    const bool kept = Report("dialog-paint",
                             Compare(
                                 500, [&] { dialog->RedrawWindow(); }, fillAndBlit),
                             3, "Qt");
    dialog->DestroyWindow();
    return kept ? 0 : 1;
}

}  // namespace

int main(int argc, char** argv) {
    return RunProgram(argc, argv, [](const ProgramArguments&) { return Measure(); });
}
