#include "platform/window/application.h"

#include <gtest/gtest.h>

int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);
    return RunProgram(argc, argv, [](const ProgramArguments&) { return RUN_ALL_TESTS(); });
}
