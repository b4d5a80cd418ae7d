#pragma once

#include "platform/window/CWnd.h"
#include "transactions/TrReply.h"
#include "transactions/TrRequest.h"

#include <functional>

// A question to the server from its beginning to its end. A function hears the answer, a refusal too; no answer (nullptr) once 30
// seconds have passed or the connection is lost. Asking anew forgets the question before: while its answer may still come, the new
// one gets a window of its own to be answered to.
class QuietQuestion : public CWnd {
public:
    using Listener = std::function<void(const TrReply* reply)>;

    explicit QuietQuestion(UINT longestWait = 30'000);

    // False: there is no connection; the function hears that too, once this call is over.
    bool Ask(const TrRequest& request, const CString& userId, Listener listener);
    // The same for what must not happen twice: what becomes of it after the 30 seconds is heard too, as a second one.
    bool Change(const TrRequest& request, const CString& userId, Listener listener);
    bool ChangeAgain(const TrRequest& request, const CString& userId, Listener listener);  // an answer to either will do
    void AwaitMore(Listener listener);  // the next block of the answer follows unasked
    bool IsWaiting() const { return m_listener != nullptr; }
    bool IsLost() const { return m_isLost; }  // why there is no answer: the connection was lost, or there was none
    void Forget();

protected:
    const MessageTable& Messages() const override;

private:
    void Open();
    bool Send(TrRequest request, const CString& userId, Listener listener);
    void OnReply(const TrReply& reply);
    void OnClosed();
    void Tell(const TrReply* reply);

    const UINT m_longestWait;
    Listener m_listener, m_lateListener;
    int m_unanswered = 0;
    bool m_isLost = false;
};
