#include "platform/window/application.h"
#include "tests/support/TemporaryFolder.h"

#include <gtest/gtest.h>

#include <cstdlib>

int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);
    const TemporaryFolder session;  // the user's other programs and his desktop are not part of a test
    setenv("XDG_RUNTIME_DIR", session.Path("").c_str(), 1);
    setenv("XDG_DATA_HOME", session.Path("data").c_str(), 1);
    setenv("XDG_CONFIG_HOME", session.Path("configuration").c_str(), 1);
    setenv("DBUS_SESSION_BUS_ADDRESS", "disabled:", 1);
    setenv("QT_NO_XDG_DESKTOP_PORTAL", "1", 1);
    setenv("QTWEBENGINE_DISABLE_SANDBOX", "1", 1);  // web pages refuse root otherwise
    return RunProgram(argc, argv, [](const ProgramArguments&) { return RUN_ALL_TESTS(); });
}
