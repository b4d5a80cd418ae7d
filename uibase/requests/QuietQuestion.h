#pragma once

#include "platform/window/CWnd.h"
#include "transactions/TrReply.h"
#include "transactions/TrRequest.h"

#include <functional>
#include <optional>

// Asks the server for something that no window waits for. A function hears the answer, a refusal too; no answer (nullptr) when
// there is no connection or 30 seconds have passed. Requests are made with its handle. Asking anew forgets the question before.
class QuietQuestion : public CWnd {
public:
    using Listener = std::function<void(const TrReply* reply)>;

    explicit QuietQuestion(UINT longestWait = 30'000);

    // False: there is no connection; the function hears that too, once this call is over.
    bool Ask(TrRequest request, const CString& userId, Listener listener);
    // The same for what must not happen twice: an answer that comes after the 30 seconds is heard too, as a second one.
    bool Change(TrRequest request, const CString& userId, Listener listener);
    bool IsWaiting() const { return m_listener != nullptr; }
    void Forget();

protected:
    const MessageTable& Messages() const override;

private:
    void OnReply(const TrReply& reply);
    void Tell(const TrReply* reply);

    const UINT m_longestWait;
    Listener m_listener, m_lateListener;
    CString m_code, m_tag, m_userId;
    int m_count = 0;
};
