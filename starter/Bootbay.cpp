#include "starter/CESStarterApp.h"

int main(int argc, char** argv) {
    return RunProgram(argc, argv, [](const ProgramArguments& arguments) { return CESStarterApp(arguments).Run(); });
}
