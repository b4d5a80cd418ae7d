#include "platform/window/application.h"
#include "tests/support/TemporaryFolder.h"

#include <gtest/gtest.h>

#include <cstdlib>

// The web engine frees objects by another size than it made them with. What threads keep of libraries that are loaded late is
// guessed, sometimes wrongly: the leak check then reads where nothing is.
extern "C" const char* __asan_default_options() {
    return "new_delete_type_mismatch=0:intercept_tls_get_addr=0";
}

// What these libraries keep until the end is none of ours.
extern "C" const char* __lsan_default_suppressions() {
    return "leak:libdbus-1\n"
           "leak:libGLX_mesa\n"
           "leak:libQt6WebEngineCore\n"
           "leak:libfontconfig\n"
           "leak:QRhiGles2InitParams::newFallbackSurface\n";
}

// Libraries stay loaded: what one has kept could not be told from a leak once it is gone.
extern "C" int dlclose(void*) noexcept {
    return 0;
}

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
