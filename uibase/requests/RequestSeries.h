#pragma once

#include "transactions/longlists.h"
#include "uibase/requests/PendingReply.h"

#include <deque>
#include <functional>
#include <memory>

enum class SeriesEnd { Done, Refused, Unanswered };

// Changes that a window sends one after the other, each when the one before has a good answer. A refusal ends them. Once begun they
// go on to the last one, whatever becomes of the window: its controls are held until then, or for 30 seconds.
//     RequestSeries m_saving{*this, &C::OnSaved};
//     void OnSaved(SeriesEnd end) {
//         if (end == SeriesEnd::Done) Tell("저장되었습니다.");
//         Load();  // what the server has now; keep what isn't saved yet
//     }
// The user has read by then what went wrong, over the main window if this one is closed. Who was told Unanswered hears once more
// when the answers come after all. A second function may hear each good answer, while Asked() gives its request.
class RequestSeries {
public:
    template <class Window>
    RequestSeries(Window& window, void (Window::*whenOver)(SeriesEnd end),
                  void (Window::*whenAnswered)(const TrReply& answer) = nullptr)
        : m_window(window), m_whenOver([&window, whenOver](SeriesEnd end) { (window.*whenOver)(end); }) {
        if (whenAnswered) m_whenAnswered = [&window, whenAnswered](const TrReply& answer) { (window.*whenAnswered)(answer); };
    }
    ~RequestSeries() { Leave(); }
    RequestSeries(const RequestSeries&) = delete;
    RequestSeries& operator=(const RequestSeries&) = delete;

    // False: the first one couldn't be sent. What must follow when all is done, also without the window, is whenDone: mostly that
    // the store learns of it.
    bool Ask(std::deque<TrRequest> requests, const CString& userId = "", std::function<void()> whenDone = nullptr);
    bool IsWaiting() const { return m_isWaiting; }
    bool IsUnfinished() const { return m_run != nullptr; }  // also after the 30 seconds: ask before the window closes
    TrRow Asked() const { return m_asked->Row(); }          // the last one
    void Leave();                                           // the window shows something else: they go on without it
    static void ForgetAll();                                // between tests: nobody is told of an answer any more

private:
    class Run;

    bool MayAsk();
    void HoldWindow(bool hold);

    CESBaseDlgEx& m_window;
    const CString m_opener = GetCurrentID();
    std::function<void(SeriesEnd)> m_whenOver;
    std::function<void(const TrReply&)> m_whenAnswered;
    std::shared_ptr<Run> m_run;
    std::optional<TrRequest> m_asked;
    bool m_isWaiting = false;
    Hold m_hold;
};
