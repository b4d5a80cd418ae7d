#include "platform/window/application.h"

#include <gtest/gtest.h>

// What the message bus's library keeps until the end is none of ours.
extern "C" const char* __lsan_default_suppressions() {
    return "leak:libdbus-1";
}

int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);
    return RunProgram(argc, argv, [](const ProgramArguments&) { return RUN_ALL_TESTS(); });
}
