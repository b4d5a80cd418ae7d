/*
 * Sits as a ScriptedServer in front of the operator's server and passes records both ways. For a
 * request read from the client, the test's Answer may supply a reply, which goes straight back;
 * otherwise the request, possibly altered by it, goes on to the server, whose replies are sent to
 * the client by the callback of RecordSocket. Requests are kept under a mutex, because the tap's
 * thread adds them while a test may be reading them.
 */
#pragma once

#include "serverlink/RecordSocket.h"
#include "tests/support/OperatorServer.h"
#include "tests/support/ScriptedServer.h"
#include "transactions/TrRow.h"

#include <mutex>
#include <optional>
#include <utility>

// Stands between a user and the operator's server, and keeps what the user's windows ask.
class WireTap {
public:
    // It may change the request on its way. None: the server's own.
    using Answer = std::function<std::optional<std::string>(std::string& request)>;

    explicit WireTap(const OperatorServer& server, Answer answer = nullptr)
        : m_server(server), m_answer(std::move(answer)), m_tap([this](ScriptedServer::Connection& client) { Pass(client); }) {}

    // To what comes back as it went out.
    static std::string Refused(std::string request) { return request.replace(63, 6, "000404"); }

    const char* Port() const { return m_tap.Port(); }
    std::vector<std::string> Requests(const char* code) {
        const std::lock_guard lock(m_mutex);
        std::vector<std::string> requests;
        for (const std::string& record : m_records)
            if (record.size() >= trheader::size && TrRow(record).Text(trheader::code) == code) requests.push_back(record);
        return requests;
    }

private:
    void Pass(ScriptedServer::Connection& client) {
        RecordSocket server([&client](const std::string& records) { client.Send(records); }, [] {});
        server.Connect("127.0.0.1", m_server.Port());
        for (std::string record = client.ReceiveRecord(); !record.empty(); record = client.ReceiveRecord()) {
            const std::optional<std::string> answer = m_answer ? m_answer(record) : std::nullopt;
            if (answer)
                client.Send(*answer);
            else
                server.Send(record.data(), static_cast<int>(record.size()));
            // The request is kept after it has been answered or sent on, and with the changes that
            // m_answer made. A reply can therefore reach the client a moment before Requests lists
            // what it answers.
            const std::lock_guard lock(m_mutex);
            m_records.push_back(std::move(record));
        }
    }

    const OperatorServer& m_server;
    const Answer m_answer;
    std::mutex m_mutex;
    std::vector<std::string> m_records;
    // Declared last: its thread runs Pass, which uses the members above, so they have to exist
    // before it starts and outlive its join.
    ScriptedServer m_tap;
};
