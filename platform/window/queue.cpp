#include "platform/window/queue.h"

#include "platform/inside/window/composition.h"
#include "platform/inside/window/MessageQueue.h"
#include "platform/inside/window/seam.h"

#include <unistd.h>

#include <algorithm>
#include <ctime>
#include <memory>
#include <utility>

namespace {

MSG Message(HWND window, UINT message, WPARAM wParam, LPARAM lParam) {
    return {.hwnd = window, .message = message, .wParam = wParam, .lParam = lParam, .time = GetTickCount(), .pt = {}};
}

struct Hook {
    HookId id;
    std::shared_ptr<MouseHook> sees;
};
thread_local std::vector<Hook> hooks;

}  // namespace

DWORD GetTickCount() {
    timespec now{};
    clock_gettime(CLOCK_MONOTONIC_COARSE, &now);
    return static_cast<DWORD>(now.tv_sec * 1000 + now.tv_nsec / 1000000);
}

ThreadId GetCurrentThreadId() {
    MessageQueue::Mine();  // from now on the thread can be posted to
    thread_local const auto id = static_cast<ThreadId>(gettid());
    return id;
}

// The windows' queue

void OpenWindowQueue() {
    MessageQueue::Mine().ServeWindows();
}

void CloseWindowQueue() {
    MessageQueue::Mine().Close();
}

void WakeQueue() {
    if (MessageQueue* queue = MessageQueue::OfWindows()) queue->Wake();
}

void ForgetWindow(HWND window) {
    if (MessageQueue* queue = MessageQueue::OfWindows()) queue->Forget(window);
}

// Sending

LRESULT SendMessage(HWND window, UINT message, WPARAM wParam, LPARAM lParam) {
    return IsRemoteWindow(window) ? SendRemote(window, message, wParam, lParam) : SendLocal(window, message, wParam, lParam);
}

LRESULT SendLocal(HWND window, UINT message, WPARAM wParam, LPARAM lParam) {
    MessageQueue& mine = MessageQueue::Mine();
    MessageQueue* windows = MessageQueue::OfWindows();
    if (&mine == windows) return CallWindow(window, message, wParam, lParam);
    if (!windows || !IsLocalWindow(window)) return 0;

    struct Answer {
        std::atomic<int> isThere = 0;
        LRESULT result = 0;
    };
    const auto answer = std::make_shared<Answer>();
    const bool isSent = windows->Call([=] {
        answer->result = CallWindow(window, message, wParam, lParam);
        answer->isThere = 1;
        answer->isThere.notify_one();
    });
    if (isSent) answer->isThere.wait(0);
    return answer->result;
}

BOOL SendMessageCallback(HWND window, UINT message, WPARAM wParam, LPARAM lParam, SendCallback answered) {
    MessageQueue* windows = MessageQueue::OfWindows();
    if (!windows || !IsLocalWindow(window)) return FALSE;
    const std::shared_ptr<MessageQueue> sender = MessageQueue::Of(GetCurrentThreadId());
    return windows->Call([=, answered = std::move(answered)]() mutable {
        const LRESULT result = CallWindow(window, message, wParam, lParam);
        sender->Call([=, answered = std::move(answered)] { answered(window, message, result); });
    });
}

// Posting

BOOL PostMessage(HWND window, UINT message, WPARAM wParam, LPARAM lParam) {
    if (!window) return MessageQueue::Mine().Post(Message(nullptr, message, wParam, lParam));
    if (IsLocalWindow(window)) return MessageQueue::OfWindows()->Post(Message(window, message, wParam, lParam));
    if (window != HWND_BROADCAST) return IsRemoteWindow(window) && PostRemote(window, message, wParam, lParam);

    for (const LocalWindow& each : LocalTopLevelWindows()) PostLocal(each.handle, message, wParam, lParam);
    BroadcastRemote(message, wParam, lParam);
    return TRUE;
}

bool PostLocal(HWND window, UINT message, WPARAM wParam, LPARAM lParam) {
    return IsLocalWindow(window) && MessageQueue::OfWindows()->Post(Message(window, message, wParam, lParam));
}

BOOL PostThreadMessage(ThreadId thread, UINT message, WPARAM wParam, LPARAM lParam) {
    const std::shared_ptr<MessageQueue> queue = MessageQueue::Of(thread);
    return queue && queue->Post(Message(nullptr, message, wParam, lParam));
}

void PostQuitMessage(int exitCode) {
    MessageQueue::Mine().Quit(exitCode);
}

// Fetching

BOOL GetMessage(MSG* message, HWND window, UINT first, UINT last) {
    MessageQueue& queue = MessageQueue::Mine();
    while (!queue.Fetch(message, {window, first, last}, true) && !queue.TakeQuit(message, true)) queue.Wait();
    return message->message != WM_QUIT;
}

BOOL PeekMessage(MSG* message, HWND window, UINT first, UINT last, UINT remove) {
    MessageQueue& queue = MessageQueue::Mine();
    const MessageQueue::Filter filter{window, first, last};
    const bool removes = remove & PM_REMOVE;
    if (queue.Fetch(message, filter, removes)) return TRUE;
    queue.LookAround();
    if (queue.Fetch(message, filter, removes)) return TRUE;
    return filter.AdmitsAll() && queue.TakeQuit(message, removes);
}

void TranslateMessage(const MSG* message) {
    if (message->message == WM_KEYDOWN) PostCharacters(message->hwnd, CharactersOfKey(*message), WM_CHAR);
    if (message->message == WM_SYSKEYDOWN) PostCharacters(message->hwnd, CharactersOfKey(*message), WM_SYSCHAR);
}

LRESULT DispatchMessage(const MSG* message) {
    if (message->message == WM_TIMER) {
        const TimerCallback callback = MessageQueue::Mine().timers.CallbackOf(message->hwnd, message->wParam);
        if (callback) return callback(message->hwnd, message->wParam), 0;
    }
    return message->hwnd ? CallWindow(message->hwnd, message->message, message->wParam, message->lParam) : 0;
}

// Timers

TimerId SetTimer(HWND window, TimerId timer, UINT milliseconds, TimerCallback callback) {
    static std::atomic<TimerId> lastWithoutWindow = 0x10000;
    if (window && !IsLocalWindow(window)) return 0;
    MessageQueue& queue = window ? *MessageQueue::OfWindows() : MessageQueue::Mine();
    if (!window) timer = ++lastWithoutWindow;
    queue.timers.Set(window, timer, milliseconds, std::move(callback));
    queue.Wake();
    return timer ? timer : TRUE;
}

BOOL KillTimer(HWND window, TimerId timer) {
    MessageQueue* queue = window ? MessageQueue::OfWindows() : &MessageQueue::Mine();
    return queue && queue->timers.Kill(window, timer);
}

// Mouse hooks

HookId SetMouseHook(MouseHook hook) {
    static std::atomic<HookId> last = 0;
    hooks.push_back({.id = ++last, .sees = std::make_shared<MouseHook>(std::move(hook))});
    return hooks.back().id;
}

void RemoveMouseHook(HookId id) {
    std::erase_if(hooks, [id](const Hook& hook) { return hook.id == id; });
}

bool MouseHooksKeep(const MSG& message, int hitTest) {
    const std::vector<Hook> asked = hooks;  // a hook may remove itself
    return std::any_of(asked.rbegin(), asked.rend(), [&](const Hook& hook) { return (*hook.sees)(message, hitTest); });
}
