/*
 * Holds the one set of shared drawing objects of the process, reads the colours at its start and
 * empties the stores at its end.
 */
#include "drawing/gdi/CPaintkitApp.h"

#include "platform/window/application.h"

namespace {

void Start() {
    CPaintkitApp::App().colours.Read();
}

void End() {
    CPaintkitApp& app = CPaintkitApp::App();
    // The thread goes first, since cells it is drawing may use fonts that are cleared below.
    app.drawThread.Stop();
    app.pens.Clear();
    app.fonts.Clear();
    app.brushes.Clear();
    app.bitmaps.Clear();
}

const LibraryHooks hooks(Start, End);

}  // namespace

CPaintkitApp& CPaintkitApp::App() {
    static CPaintkitApp app;
    return app;
}
