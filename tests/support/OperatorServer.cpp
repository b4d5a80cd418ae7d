/*
 * Runs the operator's server on a thread within the test, on a private copy of the example
 * company. Start and Stop frame each run; Change and Restart go through both, and the ports stay
 * the same, so clients can reconnect where they were.
 */
#include "tests/support/OperatorServer.h"

#include <cstdlib>
#include <fstream>
#include <stdexcept>

OperatorServer::OperatorServer(Office office) {
    const std::filesystem::path example(EXAMPLE_COMPANY);
    std::filesystem::copy_file(example, CompanyFile());
    if (office == Office::Large)
        std::ofstream(CompanyFile(), std::ios::app) << std::ifstream(example.parent_path() / "colleagues.txt").rdbuf();
    Start();
}

OperatorServer::~OperatorServer() {
    Stop();
}

void OperatorServer::Restart() {
    Stop();
    Start();
}

void OperatorServer::Change(const std::function<void(Company& company)>& change) {
    // Works on the file, not on the running server, which reads it again only when restarted.
    Company company(CompanyFile());
    change(company);
    company.Save();
    Restart();
}

void OperatorServer::Start() {
    m_server = std::make_unique<Server>(CompanyFile(), m_folder.Path("installation"));
    if (!m_server->Listen("127.0.0.1", m_port.Number())) throw std::runtime_error("no port for the operator's server");
    if (!m_server->Recorder().Listen("127.0.0.1", m_recorderPort.Number()))
        throw std::runtime_error("no port for the recording server");
    // Runs only after both ports listen, so clients can connect once Start returns.
    m_thread = std::thread([this] { m_server->Run(); });
}

void OperatorServer::Stop() {
    // Ends Run, so that the join returns; the server may be destroyed only after that.
    m_server->Stop();
    m_thread.join();
    m_server.reset();
}

int OperatorServer::Push(const std::vector<std::string>& words) {
    const std::string answer = SendCommand(m_server->Port(), words);
    if (!answer.starts_with("told ")) throw std::runtime_error(answer);
    // Skips the five characters of "told ", so "told 3" gives 3.
    return std::atoi(answer.c_str() + 5);
}

std::filesystem::path OperatorServer::InstallationFile(const std::string& group, const std::string& path) const {
    const std::filesystem::path file = std::filesystem::path(m_folder.Path("installation")) / group / path;
    // Creates the folders but not the file, so a caller can write to the path at once.
    std::filesystem::create_directories(file.parent_path());
    return file;
}
