#pragma once

#include "outside/operator/answers.h"
#include "serverlink/RecordBuffer.h"

#include <list>

// The operator's directory and company server in one, for trying the client and for tests. Answers one request after the other.
class Server {
public:
    Server(const std::filesystem::path& company, const std::filesystem::path& installation);
    ~Server();

    // Port 0 takes a free one. Only this machine reaches the loopback address.
    bool Listen(const char* address, int port);
    int Port() const { return m_port; }
    RecordingServer& Recorder() { return m_telephones.Recorder(); }  // may listen too, until Run
    void Run();                                                      // until Stop, which any thread may call
    void Stop();

private:
    struct Client {
        int socket;
        RecordBuffer received{};
        std::string waiting;  // to be sent
        std::string address{};
        CString userId;         // who is logged in
        bool isStarter = true;  // whose records name nobody: it hears of nothing unasked
        CString line;           // where it is logged in at the exchange
        std::int64_t lastHeard = 0;
        bool asked = false;  // whether it is still there
        bool gone = false;
    };

    void Accept();
    void Receive(Client& client);
    void Answer(Client& client, std::string_view record);
    TrRecord ReplyTo(Exchange& exchange);
    bool SpeaksFor(Client& client, const CString& userId);
    void AnswerLine(Client& client, const TaggedText& request);
    void Leave(const Client& client);
    int Tell(const std::vector<Push>& pushes, const Client* except = nullptr);  // how many clients
    int TellCalls();
    void TellWhatIsDue();
    int Patience();
    void Send(Client& client, std::string_view bytes);
    void SendWaiting(Client& client);
    void KeepAlive(Client& client);
    void RunCommand();

    Company m_company;
    Installation m_installation;
    Telephones m_telephones{m_company};
    const AnswersByCode m_answers = AllAnswers();
    std::list<Client> m_clients;
    int m_listener = -1, m_commands = -1, m_stop = -1;
    int m_port = 0;
};

// Has the server at this port run a command, such as {"call", "01012345678"}; returns what it says to it.
std::string SendCommand(int port, const std::vector<std::string>& words);
