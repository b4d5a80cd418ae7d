/*
 * Runs work on a second thread and brings its steps back to the window's thread. Tell queues a
 * step under the lock and posts one message for it; OnStep takes one step for each message, in the
 * order they were told.
 */
#include "common/BackgroundWork.h"

namespace {

constexpr UINT WM_STEP = WM_APP;

}  // namespace

const MessageTable& BackgroundWork::Messages() const {
    static const MessageTable table = MessageTable().On(WM_STEP, &BackgroundWork::OnStep);
    return table;
}

BackgroundWork::BackgroundWork() {
    CreateEx(0, "", "", WS_POPUP, CRect(), nullptr);
}

void BackgroundWork::Start(std::function<void()> work) {
    // Assigning to a thread that is still joinable would end the program, so the old one is joined
    // first. Only then may the stop signal be cleared for the new work.
    Stop();
    m_stop.Clear();
    m_thread = std::thread([work = std::move(work)] {
        // An exception that leaves a thread ends the program; Stopped is caught here as the
        // ordinary way out of stopped work.
        try {
            work();
        } catch (const Stopped&) {
        }
    });
}

void BackgroundWork::Stop() {
    m_stop.Set();
    // Joined before the steps are cleared, so that the old work can't add another afterwards. The
    // lock isn't held yet, since the work may need it in Tell to finish.
    if (m_thread.joinable()) m_thread.join();
    const std::lock_guard lock(m_mutex);
    m_steps.clear();
}

void BackgroundWork::Tell(Step step) {
    {
        const std::lock_guard lock(m_mutex);
        m_steps.push_back(std::move(step));
    }
    ::PostMessage(m_hWnd, WM_STEP);
}

void BackgroundWork::OnStep() {
    Step step;
    {
        const std::lock_guard lock(m_mutex);
        // Stop empties the queue but not the messages already posted, so one may arrive with no
        // step left.
        if (m_steps.empty()) return;
        step = std::move(m_steps.front());
        m_steps.pop_front();
    }
    // Runs outside the lock, so that a step may itself call Tell, Start or Stop.
    step();
}
