#include "main/startup.h"
#include "platform/window/application.h"

int main(int argc, char** argv) {
    return RunProgram(argc, argv, RunFrontdesk);
}
