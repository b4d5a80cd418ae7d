#pragma once

#include "common/Deadline.h"
#include "serverlink/RecordBuffer.h"
#include "transactions/TrReply.h"
#include "transactions/TrRequest.h"

#include <optional>

class StopSignal;
struct sockaddr_in;

// The starter's connection to a server of the operator. One worker thread asks and waits for the answers; the signal ends its
// waiting. What goes wrong is thrown as a StarterError.
class CMySocket {
public:
    // All that it takes to connect, and each answer, may take this long.
    explicit CMySocket(const StopSignal& stop, int milliseconds = 30000)
        : m_stop(stop), m_answerLimit(milliseconds), m_connecting(milliseconds) {}
    ~CMySocket() { Close(); }
    CMySocket(const CMySocket&) = delete;
    CMySocket& operator=(const CMySocket&) = delete;

    void Connect(const CString& address, const CString& port);
    void Close();
    bool WaitForServer();  // a moment, if it has said nothing yet and there is still time to connect again

    void Send(TrRequest request);
    const TrReply& Receive(int code, int alsoGood = 0);  // the answer to this transaction, until the next call
    const TrReply& Ask(TrRequest request, int alsoGood = 0);
    void Idle(int milliseconds);  // the server hears that we are still there

private:
    static constexpr std::size_t longestRecord = 9999;  // files come in longer records than all else

    bool TryToConnect(const sockaddr_in& server);
    void SendBytes(const char* bytes, int length);
    bool ReadRecord(const Deadline& deadline);  // the next one that isn't a keep-alive
    bool Fill(const Deadline& deadline);

    const StopSignal& m_stop;
    const int m_answerLimit;
    const Deadline m_connecting;
    bool m_hasHeard = false;
    int m_socket = -1;
    CString m_localAddress;
    RecordBuffer m_received{longestRecord};
    std::string m_record;
    std::optional<TrReply> m_reply;
};
