#pragma once

#include "store/users.h"
#include "transactions/BlockKeys.h"
#include "transactions/TrReply.h"
#include "transactions/TrRequest.h"
#include "uibase/dialog/CESBaseDlgEx.h"
#include "uibase/requests/QuietQuestion.h"

#include <optional>

// What a window has asked the server and waits for. Its controls are held until the answer has come, or 30 seconds have passed; the
// user is told when there is no connection, no answer or a refusal. Asking anew forgets the question before.
//     void OnCalls(const TrReply& reply) {
//         if (!m_search.Accepts(reply)) return;
//         m_list.AddRows(reply.Rows(tr3005::calls));
//         if (reply.HasMore(tr3005::next)) m_search.AskForMore(tr3005::next, reply);
//     }
// Asked() tells what the answer is about, as the window may show something else by then.
class PendingReply {
public:
    enum class Input { Held, Free };  // free: for what comes while the user works on

    explicit PendingReply(CESBaseDlgEx& window, Input input = Input::Held) : m_window(window), m_input(input) {}
    PendingReply(const PendingReply&) = delete;
    PendingReply& operator=(const PendingReply&) = delete;

    // Over the connection of who opened the window, though another line may have been chosen since; or of a named user.
    bool Ask(const TrRequest& request, const CString& userId = "");
    // With all that the question had. False: the list can't be had whole, as the user has read by now.
    bool AskForMore(const NextBlock& next, const TrReply& reply);
    // For lists that grow as the user reads on: keeps where the next block begins, and asks for it at the end of the list.
    void KeepMore(const NextBlock& next, const TrReply& reply);
    bool HasMore() const { return m_more.has_value(); }
    void GoOn();
    void AwaitMore();  // the next block of the same answer follows unasked
    bool IsWaiting() const { return m_question.IsWaiting(); }
    void End();  // nobody wants the answer any more
    TrRow Asked() const { return m_request->Row(); }

    bool Awaits(const TrReply& reply) const;
    // False: the answer to a former question, or a refusal that the user has read by now.
    bool Accepts(const TrReply& reply);
    // False: the answer to a former question. What a refusal means is the caller's to say: perhaps that nothing is saved yet.
    bool IsAnswer(const TrReply& reply);

private:
    struct More {
        NextBlock next;
        TrReply reply;
    };

    bool Send();
    void OnAnswer(const TrReply* reply);
    void HoldWindow();

    CESBaseDlgEx& m_window;
    const CString m_opener = GetCurrentID();
    const Input m_input;
    std::optional<TrRequest> m_request;
    BlockKeys m_blocks;
    std::optional<More> m_more;
    CString m_userId;
    QuietQuestion m_question;
    Hold m_hold;
    std::shared_ptr<const char*> m_heard;  // the record that the window is hearing of now
};
