#pragma once

#include "outside/operator/Server.h"
#include "tests/support/KeptPort.h"
#include "tests/support/TemporaryFolder.h"

#include <thread>

// The stand-in for the operator's server, on a free loopback port within the test, with a company of its own: the example one.
class OperatorServer {
public:
    enum class Office { Small, Large };  // with the colleagues and calls that ./run shows, too

    explicit OperatorServer(Office office = Office::Small);
    ~OperatorServer();

    const char* Port() const { return m_portText.c_str(); }
    std::string RecorderPort() const { return std::to_string(m_recorderPort.Number()); }  // the company's recording server
    void Restart();                                                                       // every client loses its connection
    void Change(const std::function<void(Company& company)>& change);                     // and starts again with that

    // As from a shell: Push({"call", "01012345678"}). Returns how many clients were told.
    int Push(const std::vector<std::string>& words);

    // What starters are brought up to date from: group, then the path as in an installation.
    std::filesystem::path InstallationFile(const std::string& group, const std::string& path) const;
    std::filesystem::path CompanyFile() const { return m_folder.Path("company.txt"); }

private:
    void Start();
    void Stop();

    TemporaryFolder m_folder;
    std::unique_ptr<Server> m_server;
    const KeptPort m_port, m_recorderPort;
    const std::string m_portText = std::to_string(m_port.Number());
    std::thread m_thread;
};
