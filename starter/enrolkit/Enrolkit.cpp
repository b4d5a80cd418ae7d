#include "common/paths.h"
#include "platform/system/dialogs.h"
#include "platform/system/library.h"
#include "platform/window/application.h"

namespace {

constexpr const char* chartControl = "MSCHRT20.ocx";

bool RegisterChartControl(const char* name) {
    const HMODULE control = LoadLibrary(GetProgramFolder() + name);
    const auto registerServer = ExportOf<int()>(control, "DllRegisterServer");
    const bool isRegistered = registerServer && registerServer() >= 0;
    FreeLibrary(control);
    return isRegistered;
}

}  // namespace

// Registers the chart control for the main program, and shows a window only when that fails.
int main(int argc, char** argv) {
    return RunProgram(argc, argv, [](const ProgramArguments&) {
        if (!RegisterChartControl(chartControl))
            MessageBox(nullptr, "MSCHRT20 Component 등록이 되지 않습니다", "OcxRegister", MB_ICONEXCLAMATION);
        return 0;
    });
}
