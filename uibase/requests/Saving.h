#pragma once

#include "uibase/dialog/CESBaseDlgEx.h"
#include "uibase/requests/WholeList.h"

#include <deque>

// Late: there is no answer yet. The save goes on, and the window hears again.
enum class SaveEnd { Done, Failed, Late };

struct SavedRequest {
    TrRequest request;
    TrReply answer;
};
using SavedRequests = std::vector<SavedRequest>;

// A window's save, from the look at what the server has now to its end. The window's controls are held meanwhile, and it closes
// only afterwards, as the program does. The user is told what goes wrong.
//     void Save() {
//         m_saving.Look(ListRequest(), tr3021::next, [this](const std::vector<TrReply>& now) {
//             m_saving.Send({Merged(now)}, [this, sent = Typed()](SaveEnd end, const SavedRequests& saved) {
//                 if (end == SaveEnd::Done) m_saved = sent;  // the user may have gone on since
//             });
//         });
//     }
// A save goes on when its window has gone or shows something else.
class Saving {
public:
    // What it does if the server gets it twice. After a lost connection what is harmless begins anew by itself; of anything else
    // nobody knows whether it was done, so the user is asked before it is sent again.
    enum IfTwice { Harmless, Doubles };
    enum IfRefused { Tells, IsBlank };  // blank: who has saved nothing yet gets no record, but a refusal
    using Record = std::function<void(const TrReply& now)>;
    using List = std::function<void(const std::vector<TrReply>& blocks)>;
    using WhenOver = std::function<void(SaveEnd end, const SavedRequests& saved)>;  // saved: those with a good answer

    // Over the connection of who opened the window, or of a named user.
    Saving(CESBaseDlgEx& window, IfTwice ifTwice, const CString& userId = "");
    ~Saving() { Leave(); }
    Saving(const Saving&) = delete;
    Saving& operator=(const Saving&) = delete;

    // Nothing follows when it can't be read. A look that only loads keeps no window open.
    void Look(const TrRequest& request, Record then, HoldReason reason = HoldReason::Saves, IfRefused ifRefused = Tells);
    void Look(const TrRequest& request, const NextBlock& next, List then, HoldReason reason = HoldReason::Saves,
              IfRefused ifRefused = Tells);
    // One after the other, each when the one before has a good answer. False: nothing went out, and nobody will hear. What must
    // follow also without the window is whenDone: mostly that the store learns of it.
    bool Send(std::deque<TrRequest> requests, WhenOver whenOver, std::function<void()> whenDone = nullptr);
    // What the user reads in place of the server's text if the next one is refused with this result.
    void ExplainRefusal(int result, const CString& text) { m_explained = {result, text}; }
    bool IsBusy() const;
    bool IsUncertain() const { return m_uncertain != nullptr; }  // nobody knows how the last one has ended
    void Leave();                                                // the window shows something else now

    static void ForgetAll();  // between tests: nobody is told of an answer any more

private:
    class Run;
    struct Looking {
        Hold hold;
        bool isOvertaken = false;  // by the late answer to what was uncertain when it began
    };

    bool MaySend();
    void OnOver(SaveEnd end, bool isUncertain, const std::function<void()>& tell);

    CESBaseDlgEx& m_window;
    const IfTwice m_ifTwice;
    const CString m_userId;
    std::pair<int, CString> m_explained;
    std::optional<WholeList> m_look;      // a new one each time: no answer to a former question counts
    std::shared_ptr<Looking> m_looking;   // until what follows it has returned
    std::shared_ptr<Looking> m_followed;  // while that runs
    std::shared_ptr<Run> m_run;
    Hold m_uncertain;
};
