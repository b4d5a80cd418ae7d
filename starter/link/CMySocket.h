#pragma once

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
    enum class Patience { None, UntilServerIsThere };  // for some seconds

    explicit CMySocket(const StopSignal& stop, Patience patience = Patience::None) : m_stop(stop), m_patience(patience) {}
    ~CMySocket() { Close(); }
    CMySocket(const CMySocket&) = delete;
    CMySocket& operator=(const CMySocket&) = delete;

    void Connect(const CString& address, const CString& port);
    void Close();

    void Send(TrRequest request);
    const TrReply& Receive(int code, int alsoGood = 0);  // the answer to this transaction, until the next call
    const TrReply& Ask(TrRequest request, int alsoGood = 0);

private:
    static constexpr std::size_t longestRecord = 9999;  // files come in longer records than all else

    bool TryToConnect(const sockaddr_in& server);
    void SendBytes(const char* bytes, int length);
    void Fill();

    const StopSignal& m_stop;
    const Patience m_patience;
    int m_socket = -1;
    CString m_localAddress;
    RecordBuffer m_received{longestRecord};
    std::string m_record;
    std::optional<TrReply> m_reply;
};
