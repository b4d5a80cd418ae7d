/*
 * Checks what the program asks of the system: paths, named mutexes, shared memory, child programs,
 * libraries and worker threads. Files and scripts live in a temporary folder for each test, so
 * nothing depends on what is installed. Names of mutexes and shared memory last only as long as
 * their holders, so several tests end a scope or close a holder first and then look at what is
 * left.
 */
#include "platform/inside/system/SharedMemory.h"
#include "platform/system/ChildProcess.h"
#include "platform/system/CMutex.h"
#include "platform/system/library.h"
#include "platform/system/paths.h"
#include "platform/system/shell.h"
#include "platform/window/CWinThread.h"

#include "tests/support/TemporaryFolder.h"

#include <gtest/gtest.h>

#include <atomic>
#include <cstring>
#include <mutex>
#include <thread>

namespace {

TEST(Paths, LeadFromTheSystemsNamesToThisDisk) {
    const TemporaryFolder folder;
    for (const char* name : {"Image/btn_Close_hOver.bmp", "Bootbay", "libFormbench.so", "notes.exe"}) folder.Write(name, "");
    // Names match whatever their case and slashes. An .exe without a file of that name becomes the
    // bare name, while notes.exe exists and stays. A .dll becomes lib*.so even where nothing is
    // there yet, and a new file keeps its own spelling inside a folder that is found.
    const struct {
        const char *name, *disk;
    } cases[] = {
        {"image\\BTN_CLOSE_HOVER.BMP", "Image/btn_Close_hOver.bmp"},
        {"Bootbay.exe", "Bootbay"},
        {"FORMBENCH.DLL", "libFormbench.so"},
        {"notes.exe", "notes.exe"},
        {"Later\\Prefbay.dll", "Later/libPrefbay.so"},
        {"IMAGE/new.bmp", "Image/new.bmp"},
    };
    for (const auto& [name, disk] : cases) EXPECT_EQ(DiskPath(folder.Path(name)), folder.Path(disk)) << name;
}

TEST(Paths, ComeBackFromAnyName) {
    // The byte 0xFF is never valid in UTF-8, so such a name can't simply be converted to text; it
    // must still come back byte for byte.
    for (const std::string name : {"/home/\xEC\x83\x81\xEB\x8B\xB4/a", "/home/jos\xC3\xA9/\xF0\x9F\x93\x9E", "/tmp/\xFF\x1A|"}) {
        EXPECT_EQ(DiskPath(PathText(name).Text()), name);
    }
    EXPECT_EQ(PathText("/home/\xEC\x83\x81\xEB\x8B\xB4"), "/home/상담");
    EXPECT_GT(ModuleFile(reinterpret_cast<const void*>(&FolderOf)).Find("/libDesktop.so"), 0);
}

TEST(NamedMutex, TakesTurnsAndTellsOfOthers) {
    CMutex first("Bootbay.exe_상담/1");
    EXPECT_FALSE(first.AlreadyExisted());
    int shared = 0;
    {
        CMutex second("Bootbay.exe_상담/1");
        EXPECT_TRUE(second.AlreadyExisted());
        const auto count = [&shared](CMutex& mutex) {
            for (int i = 0; i < 2000; ++i) {
                // Locks twice on purpose: a thread that holds the mutex must get it again without
                // waiting for itself.
                const std::lock_guard lock(mutex), again(mutex);
                ++shared;
            }
        };
        // One thread uses another object of the same name and one shares the object with this
        // thread, so both ways of sharing must keep turns. The counter is a plain int: three times
        // 2000 gives 6000 only if no two threads add at once.
        std::thread other(count, std::ref(second)), sibling(count, std::ref(first));
        count(first);
        other.join();
        sibling.join();
    }
    EXPECT_EQ(shared, 6000);
    // The second object is gone, but the first still holds the name.
    EXPECT_TRUE(CMutex("Bootbay.exe_상담/1").AlreadyExisted());
}

TEST(NamedMutex, IsGoneWithItsLastHolder) {
    { CMutex mutex("Pelta-test"); }
    EXPECT_FALSE(CMutex("Pelta-test").AlreadyExisted());
}

TEST(SharedMemory, IsOneForAllWhoKnowItsName) {
    SharedMemory writer, reader;
    EXPECT_FALSE(reader.Open("ESCQ_RING"));
    ASSERT_TRUE(writer.Create("ESCQ_RING", 71700));
    ASSERT_TRUE(reader.Open("ESCQ_RING"));
    EXPECT_EQ(reader.Size(), 71700U);
    // The last of the 71700 bytes can be read, and new memory starts as zeros.
    EXPECT_EQ(reader.Data()[71699], 0);
    std::memcpy(writer.Data(), "DATA", 4);
    EXPECT_EQ(std::memcmp(reader.Data(), "DATA", 4), 0);
    // A name in use can't be created again, not even with another size.
    EXPECT_FALSE(SharedMemory().Create("ESCQ_RING", 10));
    writer.Close();
    reader.Close();
    EXPECT_FALSE(reader.Open("ESCQ_RING"));
}

class Programs : public testing::Test {
protected:
    void Install(const std::string& name, const std::string& script) const {
        // The script can be started as a program only because of its first line and the execute
        // permission set below.
        folder.Write(name, "#!/bin/sh\n" + script + "\n");
        std::filesystem::permissions(folder.Path(name), std::filesystem::perms::owner_all);
    }
    const TemporaryFolder folder;
};

TEST_F(Programs, GetTheirArgumentsUnread) {
    // Writes down the working folder and then each argument followed by a bar, so an empty last
    // argument shows as a second bar at the end.
    Install("Frontdesk", "pwd > out; printf '%s|' \"$@\" >> out; exit 7");
    ChildProcess program;
    ASSERT_TRUE(program.Start("Frontdesk.exe", {"a b", "$(touch evil); `x`", "상담", ""}, folder.Path("").c_str()));
    EXPECT_EQ(program.Wait(), 7);
    EXPECT_FALSE(program.IsRunning());
    EXPECT_EQ(folder.Read("out"),
              std::filesystem::canonical(folder.Path("")).string() + "\na b|$(touch evil); `x`|\xEC\x83\x81\xEB\x8B\xB4||");
}

TEST_F(Programs, AreWatchedAndEnded) {
    // With exec the sleep takes the place of the shell, so Terminate ends the sleep itself and
    // leaves no child of the shell behind.
    Install("Frontdesk", "exec sleep 600");
    ChildProcess program;
    EXPECT_FALSE(program.Start("Missing.exe", {}, folder.Path("").c_str()));
    ASSERT_TRUE(program.Start("Frontdesk.exe", {}, folder.Path("").c_str()));
    EXPECT_TRUE(program.IsRunning());
    program.Terminate();
    EXPECT_FALSE(program.IsRunning());
    // A program that was ended from outside has no exit code of its own and gives -1.
    EXPECT_EQ(program.Wait(), -1);
}

TEST_F(Programs, OpenPagesAndFilesForTheUser) {
    // Stands in for the desktop's opener and notes its argument. The text is written under another
    // name and then renamed, so a waiting test never reads half of it.
    Install("xdg-open",
            "printf '%s' \"$1\" > \"$(dirname \"$0\")/part\"; mv \"$(dirname \"$0\")/part\" \"$(dirname \"$0\")/opened\"");
    const std::string path = std::getenv("PATH");
    // The test's folder comes first in PATH, so its xdg-open is found before an installed one.
    setenv("PATH", (folder.Path("") + ":" + path).c_str(), 1);
    // Waits for the note, then removes it so that the next call can't take an old note for a new
    // one.
    const auto opened = [this] {
        while (!std::filesystem::exists(folder.Path("opened"))) std::this_thread::yield();
        const std::string text = folder.Read("opened");
        std::filesystem::remove(folder.Path("opened"));
        return text;
    };
    EXPECT_TRUE(OpenWebPage("https://example.com/?a=1&b=$(id)"));
    EXPECT_EQ(opened(), "https://example.com/?a=1&b=$(id)");
    EXPECT_TRUE(OpenWebPage("www.example.com"));
    EXPECT_EQ(opened(), "http://www.example.com");
    EXPECT_TRUE(OpenFile(folder.Path("XDG-open").c_str()));
    EXPECT_EQ(opened(), std::filesystem::canonical(folder.Path("xdg-open")));
    EXPECT_FALSE(OpenWebPage("file:///etc/passwd"));
    EXPECT_FALSE(OpenFile(folder.Path("missing").c_str()));
    // The environment belongs to the whole process, so later tests need the old PATH back.
    setenv("PATH", path.c_str(), 1);
}

TEST(Libraries, AreLoadedByTheNameThatTheSystemKnows) {
    const HMODULE desktop = LoadLibrary("Desktop.dll");
    ASSERT_TRUE(desktop);
    EXPECT_EQ(GetProcAddress(desktop, "missing"), nullptr);
    FreeLibrary(desktop);
    EXPECT_FALSE(LoadLibrary("Missing.dll"));
}

TEST(WorkerThread, HandlesWhatIsPostedInOrderAndEndsWhenDropped) {
    std::vector<WPARAM> seen;
    {
        CWinThread worker([&seen] {
            MSG message;
            while (GetMessage(&message)) seen.push_back(message.wParam);
        });
        for (WPARAM i = 0; i < 1000; ++i) EXPECT_TRUE(worker.PostThreadMessage(0x8257, i));
    }
    // The list needs no lock: it is read only after the scope has ended the worker, and all 1000
    // messages must have been handled by then.
    ASSERT_EQ(seen.size(), 1000U);
    for (WPARAM i = 0; i < 1000; ++i) EXPECT_EQ(seen[i], i);
}

TEST(WorkerThread, HasTimersOfItsOwn) {
    int ticks = 0;
    CWinThread([&ticks] {
        // Two ticks only count; the third stops the timer and ends the thread's loop, so Join
        // returns and exactly 3 are seen.
        const TimerId timer = SetTimer(nullptr, 0, 10, [&ticks](HWND, TimerId id) {
            if (++ticks < 3) return;
            KillTimer(nullptr, id);
            PostQuitMessage(0);
        });
        EXPECT_NE(timer, 0U);
        MSG message;
        while (GetMessage(&message)) DispatchMessage(&message);
    }).Join();
    EXPECT_EQ(ticks, 3);
}

}  // namespace
