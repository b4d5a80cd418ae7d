#include "uibase/requests/RequestSeries.h"

#include "uibase/messagebox/messages.h"
#include "uibase/requests/QuietQuestion.h"
#include "uibase/requests/waittexts.h"

#include <set>
#include <utility>

namespace {

constexpr TimerId retryTimer = 2;
constexpr UINT retryEvery = 1000;

CString NameOf(const CWnd* window) {
    while (window && window->GetWindowText().IsEmpty()) window = window->GetParent();
    return window ? window->GetWindowText() : CString();
}

}  // namespace

// Lives as long as an answer may come.
class RequestSeries::Run : public std::enable_shared_from_this<Run> {
public:
    Run(RequestSeries& series, std::deque<TrRequest> requests, const CString& userId, std::function<void()> whenDone)
        : m_series(&series),
          m_requests(std::move(requests)),
          m_userId(userId),
          m_windowName(NameOf(&series.m_window)),
          m_whenDone(std::move(whenDone)) {
        UnderWay().insert(this);
    }
    ~Run() { UnderWay().erase(this); }

    // Those that still wait when the program ends go with it.
    static std::set<Run*>& UnderWay() {
        static auto& runs = *new std::set<Run*>;
        return runs;
    }

    bool Begin() {
        if (SendNext()) return true;
        Stop();
        return false;
    }
    void GoOnAlone() { m_series = nullptr; }
    void Stop() {
        m_question.KillTimer(retryTimer);
        m_question.Forget();
    }

private:
    bool SendNext();
    void OnAnswer(const TrReply* answer);
    void OnNoAnswer();
    void End(SeriesEnd end, const CString& why = "");
    void TellOverMain(const CString& why) const;

    RequestSeries* m_series;
    std::deque<TrRequest> m_requests;
    const CString m_userId, m_windowName;
    const std::function<void()> m_whenDone;
    QuietQuestion m_question;
    bool m_isSent = false;
    bool m_isLate = false;  // the user has been told
};

bool RequestSeries::Run::SendNext() {
    const TrRequest& next = m_requests.front();
    if (m_series) m_series->m_asked = next;
    m_isSent = m_question.Change(next, m_userId, [run = shared_from_this()](const TrReply* answer) { run->OnAnswer(answer); });
    return m_isSent;
}

void RequestSeries::Run::OnAnswer(const TrReply* answer) {
    if (!answer) return OnNoAnswer();
    if (answer->Failed()) return End(SeriesEnd::Refused, answer->ErrorText());
    m_requests.pop_front();
    if (m_series && m_series->m_whenAnswered) {
        const auto whenAnswered = m_series->m_whenAnswered;  // the window may close
        m_series->m_window.Handle([&] { whenAnswered(*answer); });
    }
    if (m_requests.empty())
        End(SeriesEnd::Done);
    else
        SendNext();
}

// What wasn't sent goes out once there is a connection again.
void RequestSeries::Run::OnNoAnswer() {
    if (!m_isSent)
        m_question.SetTimer(retryTimer, retryEvery, [run = shared_from_this()](HWND, TimerId) {
            run->m_question.KillTimer(retryTimer);
            run->SendNext();
        });
    if (!std::exchange(m_isLate, true)) End(SeriesEnd::Unanswered, waittexts::noAnswerToChange);
}

void RequestSeries::Run::End(SeriesEnd end, const CString& why) {
    if (end == SeriesEnd::Done && m_whenDone) m_whenDone();
    if (!m_series) return TellOverMain(why);
    if (m_series->IsWaiting()) m_series->HoldWindow(false);
    if (!why.IsEmpty()) m_series->m_window.Tell(why);
    if (!m_series) return;  // it was closed, or the last answer came after all, while the user read that
    CESBaseDlgEx& window = m_series->m_window;
    const auto whenOver = m_series->m_whenOver;
    if (end != SeriesEnd::Unanswered) std::exchange(m_series, nullptr)->m_run = nullptr;
    window.Handle([&] { whenOver(end); });
}

void RequestSeries::Run::TellOverMain(const CString& why) const {
    const CWnd* const main = GetMainFrame();
    if (!why.IsEmpty()) ShowMessage(0, "[" + m_windowName + "]\r\n" + why, main ? main->m_hWnd : nullptr, "", MB_OK);
}

bool RequestSeries::Ask(std::deque<TrRequest> requests, const CString& userId, std::function<void()> whenDone) {
    if (requests.empty() || !MayAsk()) return false;
    Leave();
    m_run = std::make_shared<Run>(*this, std::move(requests), userId.IsEmpty() ? m_opener : userId, std::move(whenDone));
    if (m_run->Begin()) return HoldWindow(true), true;
    m_run = nullptr;
    m_window.Tell(waittexts::noConnection);
    return false;
}

void RequestSeries::ForgetAll() {
    const std::set<Run*> runs = Run::UnderWay();
    for (Run* run : runs) run->shared_from_this()->Stop();  // which may end it
}

// Nothing more goes out of what the user sends again. The answer may come, and the window go, while he is asked.
bool RequestSeries::MayAsk() {
    if (!IsUnfinished() || IsWaiting()) return true;
    const HWND window = m_window.m_hWnd;
    if (!Confirms(m_window, waittexts::changesAgain) || !IsWindow(window)) return false;
    if (m_run) m_run->Stop();
    return true;
}

void RequestSeries::Leave() {
    if (m_run) std::exchange(m_run, nullptr)->GoOnAlone();
    if (IsWaiting()) HoldWindow(false);
}

void RequestSeries::HoldWindow(bool hold) {
    m_isWaiting = hold;
    m_hold = hold ? m_window.HoldInput(HoldReason::Saves) : nullptr;
}
