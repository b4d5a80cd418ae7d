#include "common/CommandRecord.h"
#include "platform/system/ChildProcess.h"
#include "platform/window/CWnd.h"
#include "tests/support/messages.h"
#include "tests/support/TemporaryFolder.h"

#include <gtest/gtest.h>

namespace {

namespace fs = std::filesystem;

// An installation whose libraries are broken, as an update that was ended midway may leave them.
class BrokenInstallation : public testing::Test {
protected:
    BrokenInstallation() {
        for (const char* program : {"Bootbay", "Enrolkit"}) fs::copy(fs::path(PROGRAMS) / program, folder.Path(program));
        for (const auto& entry : fs::directory_iterator(PROGRAMS))
            if (entry.path().extension() == ".so") folder.Write(entry.path().filename(), "junk");
        EXPECT_TRUE(fs::exists(folder.Path("libDesktop.so")));
    }

    TemporaryFolder folder;
    ChildProcess program;
};

TEST_F(BrokenInstallation, StillHasItsStarter) {
    ASSERT_TRUE(program.Start("Bootbay.exe", {}, folder.Path("").c_str()));
    EXPECT_TRUE(Until([&] { return FindWindow(starterWindowClass, nullptr) || !program.IsRunning(); }));
    EXPECT_TRUE(program.IsRunning());
    program.Terminate();
}

TEST_F(BrokenInstallation, StillRegistersTheChartControl) {
    fs::copy(CHART_CONTROL, folder.Path("MSCHRT20.ocx"));
    ASSERT_TRUE(program.Start("Enrolkit.exe", {}, folder.Path("").c_str()));
    EXPECT_EQ(program.Wait(), 0);
    EXPECT_EQ(folder.Read("registered"), "yes");
}

}  // namespace
