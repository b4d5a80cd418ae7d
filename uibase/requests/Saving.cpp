#include "uibase/requests/Saving.h"

#include "store/process.h"
#include "store/users.h"
#include "uibase/messagebox/messages.h"
#include "uibase/messagebox/unsaved.h"
#include "uibase/requests/waittexts.h"

#include <set>
#include <utility>

namespace {

constexpr TimerId retryTimer = 2;
constexpr UINT retryEvery = 1000;
constexpr DWORD longestWait = 30'000;  // until the user is told that it goes on later

CString NameOf(const CWnd* window) {
    while (window && window->GetWindowText().IsEmpty()) window = window->GetParent();
    return window ? window->GetWindowText() : CString();
}

bool HasUnsaved(const CESBaseDlgEx& window) {
    return IsWindow(window.m_hWnd) && window.HasUnsaved();
}

}  // namespace

// Lives as long as an answer may come.
class Saving::Run : public std::enable_shared_from_this<Run> {
public:
    Run(Saving& saving, std::deque<TrRequest> requests, WhenOver whenOver, std::function<void()> whenDone)
        : m_saving(&saving),
          m_requests(std::move(requests)),
          m_ifTwice(saving.m_ifTwice),
          m_userId(saving.m_userId),
          m_windowName(NameOf(&saving.m_window)),
          m_explained(std::exchange(saving.m_explained, {})),
          m_whenOver(std::move(whenOver)),
          m_whenDone(std::move(whenDone)) {
        All().insert(this);
    }
    ~Run() { All().erase(this); }

    static std::set<Run*>& All() {
        static auto& runs = *new std::set<Run*>;  // those that still wait when the program ends go with it
        return runs;
    }

    bool Begin() {
        m_hold = m_saving->m_window.HoldInput(HoldReason::Saves);
        if (SendNext()) return true;
        Stop();
        return false;
    }
    bool IsHolding() const { return m_hold != nullptr; }
    void GoOnAlone() {
        m_saving = nullptr;
        if (m_hold) m_hold = HoldProgram();
    }
    void Stop() {
        m_saving = nullptr;
        m_question.KillTimer(retryTimer);
        m_question.Forget();
        m_hold = nullptr;
    }

private:
    bool SendNext();
    void OnAnswer(const TrReply* answer);
    void OnLost();
    void BeginAnew();
    void End(SaveEnd end, bool isUncertain, const CString& why = "");
    void TellOverMain(const CString& why) const;

    Saving* m_saving;  // none: the window has gone, or shows something else
    const std::deque<TrRequest> m_requests;
    const IfTwice m_ifTwice;
    const CString m_userId, m_windowName;
    const std::pair<int, CString> m_explained;
    const WhenOver m_whenOver;
    const std::function<void()> m_whenDone;
    QuietQuestion m_question;
    SavedRequests m_saved;
    std::shared_ptr<void> m_hold;  // of the window, or only of the program
    DWORD m_lostAt = 0;
    bool m_isSent = false;
    bool m_isLate = false;  // the user has been told
};

bool Saving::Run::SendNext() {
    m_isSent = m_question.Change(m_requests[m_saved.size()], m_userId,
                                 [run = shared_from_this()](const TrReply* answer) { run->OnAnswer(answer); });
    return m_isSent;
}

void Saving::Run::OnAnswer(const TrReply* answer) {
    if (!answer) return m_question.IsLost() ? OnLost() : End(SaveEnd::Late, true, waittexts::noAnswerToChange);
    const bool isHalfDone = m_ifTwice == Harmless && !m_saved.empty();  // a list may have been emptied, and not filled
    if (answer->Failed()) {
        const bool isExplained = !m_explained.second.IsEmpty() && answer->Result() == m_explained.first;
        return End(SaveEnd::Failed, isHalfDone, isExplained ? m_explained.second : answer->ErrorText());
    }
    m_saved.push_back({m_requests[m_saved.size()], *answer});
    if (m_saved.size() == m_requests.size()) return End(SaveEnd::Done, false);
    if (!m_hold) m_hold = HoldProgram();  // after a late answer
    SendNext();
}

void Saving::Run::OnLost() {
    if (m_ifTwice == Doubles)
        return End(SaveEnd::Failed, m_isSent, m_isSent ? waittexts::lostDuringChange : waittexts::noConnection);
    if (m_lostAt == 0) m_lostAt = GetTickCount();
    m_question.SetTimer(retryTimer, retryEvery, [run = shared_from_this()](HWND, TimerId) { run->BeginAnew(); });
    if (GetTickCount() - m_lostAt > longestWait) End(SaveEnd::Late, true, waittexts::goesOnLater);
}

void Saving::Run::BeginAnew() {
    m_question.KillTimer(retryTimer);
    m_saved.clear();
    SendNext();
}

// While the user reads what went wrong, the answer may come after all, or his window go.
void Saving::Run::End(SaveEnd end, bool isUncertain, const CString& why) {
    const std::shared_ptr<Run> self = shared_from_this();
    const std::shared_ptr<void> hold = std::exchange(m_hold, nullptr);  // until the window has heard
    if (end == SaveEnd::Late && std::exchange(m_isLate, true)) return;
    if (end == SaveEnd::Done && m_whenDone) m_whenDone();
    if (!m_saving) return TellOverMain(why);
    if (!why.IsEmpty()) m_saving->m_window.Tell(why);
    if (!m_saving) return;
    Saving& saving = *m_saving;
    if (end != SaveEnd::Late) m_saving = nullptr;
    saving.OnOver(end, isUncertain, [this, end] { m_whenOver(end, m_saved); });
}

void Saving::Run::TellOverMain(const CString& why) const {
    const CWnd* const main = GetMainFrame();
    if (!why.IsEmpty()) ShowMessage(0, "[" + m_windowName + "]\r\n" + why, main ? main->m_hWnd : nullptr, "", MB_OK);
}

Saving::Saving(CESBaseDlgEx& window, IfTwice ifTwice, const CString& userId)
    : m_window(window), m_ifTwice(ifTwice), m_userId(userId.IsEmpty() ? GetCurrentID() : userId) {}

void Saving::Look(const TrRequest& request, Record then, HoldReason reason, IfRefused ifRefused) {
    Look(
        request, {}, [then = std::move(then)](const std::vector<TrReply>& blocks) { then(blocks.front()); }, reason, ifRefused);
}

void Saving::Look(const TrRequest& request, const NextBlock& next, List then, HoldReason reason, IfRefused ifRefused) {
    m_looking = std::make_shared<Looking>(m_window.HoldInput(reason), m_followed && m_followed->isOvertaken);
    const auto hears = [this, then = std::move(then), reason, ifRefused](const std::vector<TrReply>* blocks, const CString& why) {
        const std::optional<TrReply> refusal = ifRefused == IsBlank ? m_look->Refusal() : std::nullopt;
        m_window.Handle([&] {
            const auto looking = m_looking, before = std::exchange(m_followed, looking);
            if (blocks)
                then(*blocks);
            else if (refusal)
                then({*refusal});
            else
                m_window.Tell(why);
            m_followed = before;
            if (m_looking != looking) return;  // it looks anew
            m_looking = nullptr;
            const bool isAllSaved = blocks && reason == HoldReason::Saves && !m_run && !HasUnsaved(m_window);
            if (isAllSaved) m_uncertain = nullptr;
        });
    };
    m_look.emplace().Ask(request, next, m_userId, hears);
}

bool Saving::Send(std::deque<TrRequest> requests, WhenOver whenOver, std::function<void()> whenDone) {
    if (requests.empty() || !MaySend()) return false;
    const auto run = std::make_shared<Run>(*this, std::move(requests), std::move(whenOver), std::move(whenDone));
    if (!run->Begin()) return m_window.Tell(waittexts::noConnection), false;
    if (m_run) std::exchange(m_run, nullptr)->Stop();  // only now: it may have an emptied list to fill
    m_run = run;
    m_uncertain = nullptr;
    return true;
}

// The answer to what was sent before may come, and the window go, while the user is asked or the server's data are read. What was
// to be sent then was made for what the window had before.
bool Saving::MaySend() {
    if (m_ifTwice == Harmless) return true;
    if (m_followed && m_followed->isOvertaken) {
        if (HasUnsaved(m_window)) m_window.Tell(waittexts::savedBefore);
        return false;
    }
    if (!m_uncertain) return true;
    const HWND window = m_window.m_hWnd;
    return ConfirmsLoss(m_window, waittexts::changesAgain) && IsWindow(window) && m_uncertain;
}

void Saving::OnOver(SaveEnd end, bool isUncertain, const std::function<void()>& tell) {
    if (end != SaveEnd::Late) m_run = nullptr;
    if (m_looking && m_uncertain && end == SaveEnd::Done) m_looking->isOvertaken = true;
    m_uncertain = isUncertain ? m_window.CountAsUnsaved() : nullptr;
    m_window.Handle([&] {
        const auto followed = std::exchange(m_followed, nullptr);  // what the window sends now follows this save
        tell();
        m_followed = followed;
    });
}

bool Saving::IsBusy() const {
    return m_looking || (m_run && m_run->IsHolding());
}

void Saving::Leave() {
    if (m_run) std::exchange(m_run, nullptr)->GoOnAlone();
    m_look.reset();
    m_looking = nullptr;
    m_uncertain = nullptr;
}

void Saving::ForgetAll() {
    const std::set<Run*> runs = Run::All();
    for (Run* run : runs) run->shared_from_this()->Stop();  // which may end it
}
