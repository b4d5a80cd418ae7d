#include "platform/window/application.h"
#include "tests/support/TemporaryFolder.h"

#include <gtest/gtest.h>

#include <cstdlib>

// What the message bus's library keeps until the end is none of ours.
extern "C" const char* __lsan_default_suppressions() {
    return "leak:libdbus-1";
}

int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);
    const TemporaryFolder session;  // the user's other programs are not part of a test
    setenv("XDG_RUNTIME_DIR", session.Path("").c_str(), 1);
    return RunProgram(argc, argv, [](const ProgramArguments&) { return RUN_ALL_TESTS(); });
}
