/*
 * Runs the call records page as a program with one dialog.
 */
#include "platform/window/application.h"
#include "tests/grid/CallRecordsPage.h"

int main(int argc, char** argv) {
    return RunProgram(argc, argv, [](const ProgramArguments&) {
        CallRecordsPage page;
        return page.DoModal();
    });
}
