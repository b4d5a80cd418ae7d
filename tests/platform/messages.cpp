/*
 * Checks the message queue, timers, mouse hooks and window teardown, with messages crossing
 * between threads and through Qt's own event loops. Most tests give a Listener a lambda that
 * counts what arrives, post or send to its window, and pump the queue until the counts are
 * reached. Workers hold only the window's handle, while the handler changes counters that belong
 * to the test. A sent message keeps its sender waiting for the answer, so the window's thread has
 * to go on handling messages while workers run.
 */
#include "platform/inside/window/seam.h"
#include "platform/window/CWinThread.h"
#include "tests/platform/Listener.h"

#include <gtest/gtest.h>
#include <QApplication>
#include <QEventLoop>

#include <algorithm>
#include <atomic>
#include <cstdlib>
#include <memory>
#include <thread>
#include <vector>

namespace {

// These lie in 0x8000 to 0xBFFF, the range left to applications, so a handler can tell them from
// system messages such as WM_TIMER.
constexpr UINT posted = 0x8001, sent = 0x8002, finished = 0x8003;
constexpr int threads = 10;

// PELTA_MESSAGES overrides the count of either build. Text that is not a number gives 0, and then
// each worker posts only its finished message.
int MessagesPerThread() {
    if (const char* wanted = std::getenv("PELTA_MESSAGES")) return std::atoi(wanted);
#if defined(__SANITIZE_ADDRESS__) || !defined(__OPTIMIZE__)
    return 5000;
#else
    return 100000;
#endif
}

// Looks at the condition before each wait, so a condition that already holds takes no message.
// GetMessage waits for the next one, so the condition must come true through a message being
// handled; a quit message ends the loop too.
void HandleUntil(const std::function<bool()>& done) {
    MSG message;
    while (!done() && GetMessage(&message)) RouteMessage(message);
}

// Each thread gets its own copy of work and of its number, because the function passed in may be a
// temporary that is gone while the threads still run. The caller must keep the returned vector,
// which owns the threads.
std::vector<std::unique_ptr<CWinThread>> StartThreads(const std::function<void(int thread)>& work) {
    std::vector<std::unique_ptr<CWinThread>> started;
    for (int thread = 0; thread < threads; ++thread) started.push_back(std::make_unique<CWinThread>([=] { work(thread); }));
    return started;
}

TEST(Threads, LoseNothingAndKeepTheirOrder) {
    Listener window;
    const int count = MessagesPerThread();
    // The next number expected from each thread, with posted and sent messages counted apart:
    // order is promised within a kind, but a sent message may overtake posted ones.
    int nextPosted[threads] = {}, nextSent[threads] = {}, running = threads, outOfOrder = 0, wrongAnswers = 0;
    window.hear = [&](UINT message, WPARAM thread, LPARAM number) -> LRESULT {
        if (message == finished) return --running;
        int& next = (message == posted ? nextPosted : nextSent)[thread];
        // The counter moves on even after a mismatch, so it ends as the number of messages
        // received. If 2 is lost from 0, 1, 2, 3, then 3 meets an expected 2 and is counted as out
        // of order.
        if (number != next++) ++outOfOrder;
        return number + 1;
    };
    const auto workers = StartThreads([&, handle = window.m_hWnd](int thread) {
        const auto sender = static_cast<WPARAM>(thread);
        for (int i = 0; i < count; ++i) {
            PostMessage(handle, posted, sender, i);
            if (SendMessage(handle, sent, sender, i) != i + 1) ++wrongAnswers;
        }
        // Posted last, so it queues behind all the posted messages of its thread. When the tenth
        // one is handled, nothing is left to come.
        PostMessage(handle, finished);
    });
    HandleUntil([&] { return running == 0; });
    EXPECT_EQ(outOfOrder, 0);
    EXPECT_EQ(wrongAnswers, 0);
    for (int thread = 0; thread < threads; ++thread) {
        EXPECT_EQ(nextPosted[thread], count);
        EXPECT_EQ(nextSent[thread], count);
    }
}

// The window destroys itself inside its 1000th message. From then on a send must return 0 instead
// of waiting, which ends each worker's loop, and a post must fail.
TEST(Threads, AreNotHeldByAWindowThatGoes) {
    auto window = std::make_unique<Listener>();
    int heard = 0;
    window->hear = [&](UINT, WPARAM, LPARAM) -> LRESULT {
        if (++heard == 1000) window->DestroyWindow();
        return 1;
    };
    // Atomic because the workers lower it themselves, while the main thread reads it as its loop
    // condition.
    std::atomic<int> running = threads;
    const auto workers = StartThreads([&, handle = window->m_hWnd](int) {
        while (SendMessage(handle, sent)) PostMessage(handle, posted);
        EXPECT_FALSE(PostMessage(handle, posted));
        --running;
        WakeQueue();
    });
    MSG message;
    while (running)
        if (PeekMessage(&message, nullptr, 0, 0, PM_REMOVE)) RouteMessage(message);
    EXPECT_EQ(heard, 1000);
}

// Join is called on the thread that owns the window, so it has to answer sent messages while it
// waits; otherwise each thread would wait for the other.
TEST(Threads, CanBeJoinedWhileTheySendToTheirJoiner) {
    Listener window;
    int heard = 0;
    window.hear = [&heard](UINT, WPARAM, LPARAM) { return ++heard; };
    CWinThread([handle = window.m_hWnd] {
        for (int i = 0; i < 100; ++i) SendMessage(handle, sent);
    }).Join();
    EXPECT_EQ(heard, 100);
}

// The window answers on its own thread, but the callbacks run on the sender's, and only once that
// thread looks for messages. So answers is still empty after three sends, and GetMessage then runs
// the callbacks.
TEST(Threads, AreToldTheAnswerOnTheirOwnTime) {
    Listener window;
    window.hear = [](UINT, WPARAM wParam, LPARAM) { return static_cast<LRESULT>(wParam * 2); };
    std::vector<LRESULT> answers;
    bool isOwnThread = true;
    CWinThread([&, handle = window.m_hWnd] {
        const ThreadId own = GetCurrentThreadId();
        for (WPARAM i = 0; i < 3; ++i)
            EXPECT_TRUE(SendMessageCallback(handle, sent, i, 0, [&](HWND, UINT, LRESULT result) {
                isOwnThread = isOwnThread && GetCurrentThreadId() == own;
                answers.push_back(result);
                // The third answer ends the GetMessage below, which returns false for a quit
                // message.
                if (answers.size() == 3) PostQuitMessage(0);
            }));
        EXPECT_TRUE(answers.empty());
        MSG message;
        EXPECT_FALSE(GetMessage(&message));
    }).Join();
    EXPECT_EQ(answers, (std::vector<LRESULT>{0, 2, 4}));
    EXPECT_TRUE(isOwnThread);
}

TEST(Queue, IsLookedThroughByWindowAndRange) {
    Listener first, second;
    first.PostMessage(0x8010, 1);
    second.PostMessage(0x8020, 2);
    first.PostMessage(0x8020, 3);
    PostQuitMessage(5);
    MSG message;
    EXPECT_FALSE(PeekMessage(&message, nullptr, 0x8030, 0x8040, PM_REMOVE));
    // PM_NOREMOVE leaves the message queued, so the same search finds it again, and only the
    // search after its removal comes back empty.
    ASSERT_TRUE(PeekMessage(&message, first.m_hWnd, 0x8020, 0x8020, PM_NOREMOVE));
    ASSERT_TRUE(PeekMessage(&message, first.m_hWnd, 0x8020, 0x8020, PM_REMOVE));
    EXPECT_EQ(message.wParam, 3U);
    EXPECT_FALSE(PeekMessage(&message, first.m_hWnd, 0x8020, 0x8020, PM_REMOVE));
    std::vector<WPARAM> rest;
    while (GetMessage(&message))
        if (message.message >= 0x8000) rest.push_back(message.wParam);
    EXPECT_EQ(rest, (std::vector<WPARAM>{1, 2}));
    EXPECT_EQ(message.wParam, 5U);
}

TEST(Queue, ForgetsAWindowThatGoes) {
    Listener kept;
    int heard = 0;
    kept.hear = [&heard](UINT, WPARAM, LPARAM) { return ++heard; };
    {
        Listener gone;
        gone.PostMessage(posted);
        gone.SetTimer(1, 10);
        kept.PostMessage(posted);
    }
    MSG message;
    ASSERT_TRUE(PeekMessage(&message, nullptr, 0x8000, 0xBFFF, PM_REMOVE));
    EXPECT_EQ(message.hwnd, kept.m_hWnd);
    EXPECT_FALSE(PeekMessage(&message, nullptr, 0x8000, 0xBFFF, PM_REMOVE));
}

TEST(Timers, TickForWindowsAndForThreads) {
    Listener window;
    std::vector<WPARAM> ticks;
    int called = 0, alone = 0;
    window.hear = [&](UINT, WPARAM timer, LPARAM) -> LRESULT {
        ticks.push_back(timer);
        window.KillTimer(timer);
        return 0;
    };
    window.SetTimer(1, 100000);
    // Setting a timer that exists replaces its interval, so 1 ticks after 20 ms and timer 2, at 10
    // ms, comes before it.
    window.SetTimer(1, 20);  // the same one anew
    window.SetTimer(2, 10);
    window.SetTimer(3, 10, [&](HWND from, TimerId timer) {
        EXPECT_EQ(from, window.m_hWnd);
        if (++called == 3) window.KillTimer(timer);
    });
    // Without a window the given id 0 is not used and a new one is returned. Each callback stops
    // its own timer, and the successful KillTimer adds 1 to alone.
    const TimerId first = SetTimer(nullptr, 0, 10, [&](HWND, TimerId timer) { alone += KillTimer(nullptr, timer); });
    const TimerId second = SetTimer(nullptr, 0, 10, [&](HWND, TimerId timer) { alone += KillTimer(nullptr, timer); });
    EXPECT_NE(first, second);
    HandleUntil([&] { return ticks.size() == 2 && called == 3 && alone == 2; });
    EXPECT_EQ(ticks, (std::vector<WPARAM>{2, 1}));
}

TEST(QtsOwnLoops, DeliverEverybodysMessages) {
    Listener window;
    QEventLoop loop;
    std::vector<UINT> heard;
    window.hear = [&](UINT message, WPARAM, LPARAM) -> LRESULT {
        heard.push_back(message);
        // Each step starts the next: two messages lead to finished, finished sets a timer, and its
        // tick ends the loop.
        if (heard.size() == 2) PostMessage(window.m_hWnd, finished);
        if (message == finished) window.SetTimer(1, 10);
        if (message == WM_TIMER) loop.quit();
        return 0;
    };
    window.PostMessage(posted);
    CWinThread worker([handle = window.m_hWnd] { SendMessage(handle, sent); });
    loop.exec();
    // The posted message and the worker's may arrive in either order, so the first two are sorted
    // before comparing.
    std::sort(heard.begin(), heard.begin() + 2);
    EXPECT_EQ(heard, (std::vector<UINT>{posted, sent, finished, WM_TIMER}));
}

TEST(QtsOwnLoops, FindWhatWasQueuedBeforeThem) {
    Listener window;
    int heard = 0;
    window.hear = [&](UINT, WPARAM, LPARAM) -> LRESULT {
        // The second message is handled inside the first one's loop and must return at once, or it
        // would begin a loop of its own.
        if (++heard > 1) return 0;
        QEventLoop loop;  // begins while a second message is waiting, and none comes after it
        const HWND handle = window.m_hWnd;
        while (heard < 2) loop.processEvents(QEventLoop::WaitForMoreEvents);
        EXPECT_TRUE(IsWindow(handle));
        return 0;
    };
    window.PostMessage(posted);
    window.PostMessage(posted);
    HandleUntil([&] { return heard == 2; });
}

TEST(MouseHook, SeesMessagesBeforeTheirWindows) {
    std::vector<int> asked;
    const HookId outer = SetMouseHook([&](const MSG&, int) { return asked.push_back(1), true; });
    HookId inner = 0;
    // The newer hook is asked first and removes itself while it runs. It lets a left press through
    // to the outer one, which keeps it, so the second press reaches the outer hook alone.
    inner = SetMouseHook([&](const MSG& message, int hitTest) {
        asked.push_back(hitTest);
        RemoveMouseHook(inner);
        return message.message == WM_RBUTTONDOWN;
    });
    MSG press{.hwnd = nullptr, .message = WM_LBUTTONDOWN, .wParam = 0, .lParam = 0, .time = 0, .pt = {}};
    EXPECT_TRUE(MouseHooksKeep(press, HTCAPTION));
    EXPECT_TRUE(MouseHooksKeep(press, HTCAPTION));
    EXPECT_EQ(asked, (std::vector<int>{HTCAPTION, 1, 1}));
    RemoveMouseHook(outer);
    EXPECT_FALSE(MouseHooksKeep(press, HTCAPTION));
}

TEST(Windows, AreFreedByAProgramThatOnlyPeeks) {
    MSG message;
    for (int i = 0; i < 2; ++i) {
        CWnd window;
        window.Create("", "", WS_POPUP | WS_VISIBLE, CRect(0, 0, 50, 50), nullptr, 0);
        window.DestroyWindow();
        // Takes a message off the queue without routing it, as a program that only peeks would.
        PeekMessage(&message, nullptr, 0, 0, PM_REMOVE);
    }
    while (PeekMessage(&message, nullptr, 0, 0, PM_REMOVE)) RouteMessage(message);
    EXPECT_TRUE(QApplication::topLevelWidgets().isEmpty());
}

}  // namespace
