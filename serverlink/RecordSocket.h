#pragma once

#include "serverlink/record.h"
#include "serverlink/StreamSocket.h"

// A connection to the operator's server that carries whole records. Answers the server's keep-alives itself.
class RecordSocket : public StreamSocket {
public:
    // On the receiving thread
    using Received = std::function<void(std::string records)>;  // whole ones, one behind the other; see TakeRecord

    RecordSocket(Received received, Lost lost)
        : StreamSocket([this] { Read(); }, std::move(lost)), m_received(std::move(received)) {}
    ~RecordSocket() { Close(); }

    bool SendKeepAlive(const char* kind);  // "POLL", or "POOK" in answer to one

private:
    void Read();

    Received m_received;
};
