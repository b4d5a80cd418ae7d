#pragma once

#include "recordingapi/packets.h"

#include <functional>
#include <list>
#include <map>
#include <vector>

// A company's recording server: tells those who are logged in what happens on their extensions. It hears nothing of the exchange;
// its calls are made up by whoever tries the client.
class RecordingServer {
public:
    using KnowsUser = std::function<bool(const CString& extension, const CString& password)>;
    explicit RecordingServer(KnowsUser knowsUser) : m_knowsUser(std::move(knowsUser)) {}
    ~RecordingServer();

    bool Listen(const char* address, int port);  // 0 takes a free one
    int Port() const { return m_port; }
    std::vector<int> Sockets() const;  // that bring work for Serve
    void Serve();

    // "rings", "dials", "talks", "over", or "message" with its text. "breaks" ends the line's connections, but not its calls.
    void Happen(const CString& extension, const CString& what, const CString& number, const CString& text = "");

private:
    struct Client {
        int socket;
        std::string received{};
        CString extension{};  // empty: not logged in
        bool gone = false;
    };

    void Receive(Client& client);
    void Answer(Client& client, int type, std::string_view body);
    void Break(const CString& extension);
    RecServerEventBody StateOf(const CString& extension) const;
    static void Send(Client& client, int type, const RecServerEventBody& body);

    KnowsUser m_knowsUser;
    std::list<Client> m_clients;
    std::map<CString, RecChannelInfo> m_calls;  // by extension
    int m_listener = -1, m_port = 0, m_lastCall = 0;
};
