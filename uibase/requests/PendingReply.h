#pragma once

#include "transactions/TrReply.h"
#include "transactions/TrRequest.h"
#include "uibase/dialog/CESBaseDlgEx.h"

#include <optional>

// What a window has asked the server and waits for. Its controls are held until the answer has come, or 30 seconds have passed; the
// user is told when there is no connection, no answer or a refusal. Asking anew forgets the question before.
//     void OnCalls(const TrReply& reply) {
//         if (!m_search.Accepts(reply)) return;
//         m_list.AddRows(reply.Rows(tr3005::calls));
//         if (reply.HasMore(tr3005::next)) m_search.AskForMore(tr3005::next, reply);
//     }
class PendingReply {
public:
    // Some records use the place of our mark (bytes 89 and 90) for something else in their reply: then only the transaction counts.
    enum class Mark { Compared, Unused };
    enum class Input { Held, Free };  // free: for what comes while the user works on

    explicit PendingReply(CESBaseDlgEx& window, Mark mark = Mark::Compared, Input input = Input::Held)
        : m_window(window), m_mark(mark), m_input(input) {}
    PendingReply(CESBaseDlgEx& window, Input input) : PendingReply(window, Mark::Compared, input) {}
    ~PendingReply() { End(); }
    PendingReply(const PendingReply&) = delete;
    PendingReply& operator=(const PendingReply&) = delete;

    bool Ask(const TrRequest& request, const CString& userId = GetCurrentID());  // over this user's connection
    bool AskForMore(const NextBlock& next, const TrReply& reply);    // with all that the question had
    void AwaitMore();                                                // the next block of the same answer follows unasked
    bool IsWaiting() const { return m_waits; }
    void End();  // nobody wants the answer any more

    // False: the answer to a former question, or a refusal that the user has read by now.
    bool Accepts(const TrReply& reply);
    // False: the answer to a former question. What a refusal means is the caller's to say: perhaps that nothing is saved yet.
    bool IsAnswer(const TrReply& reply);

private:
    bool Send();
    void OnTimeOut();
    TimerId Timer() const { return reinterpret_cast<TimerId>(this); }

    CESBaseDlgEx& m_window;
    Mark m_mark;
    Input m_input;
    std::optional<TrRequest> m_request;
    CString m_tag;  // as the reply brings it back
    CString m_userId;
    int m_count = 0;
    bool m_waits = false;
};
