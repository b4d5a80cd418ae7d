#include "tests/support/OperatorServer.h"

#include <cstdlib>
#include <stdexcept>

namespace {

std::filesystem::path NewFolder() {
    std::string name = (std::filesystem::temp_directory_path() / "operator-XXXXXX").string();
    if (!mkdtemp(name.data())) throw std::runtime_error("no folder for the operator's server");
    return name;
}

}  // namespace

OperatorServer::OperatorServer() : m_folder(NewFolder()) {
    std::filesystem::copy_file(EXAMPLE_COMPANY, CompanyFile());
    Start(0);
}

OperatorServer::~OperatorServer() {
    Stop();
    std::filesystem::remove_all(m_folder);
}

void OperatorServer::Restart() {
    const int port = m_server->Port();
    Stop();
    Start(port);
}

void OperatorServer::Start(int port) {
    m_server = std::make_unique<Server>(CompanyFile(), m_folder / "installation");
    if (!m_server->Listen("127.0.0.1", port)) throw std::runtime_error("no port for the operator's server");
    m_portText = std::to_string(m_server->Port());
    m_thread = std::thread([this] { m_server->Run(); });
}

void OperatorServer::Stop() {
    m_server->Stop();
    m_thread.join();
    m_server.reset();
}

int OperatorServer::Push(const std::vector<std::string>& words) {
    const std::string answer = SendCommand(m_server->Port(), words);
    if (!answer.starts_with("told ")) throw std::runtime_error(answer);
    return std::atoi(answer.c_str() + 5);
}

std::filesystem::path OperatorServer::InstallationFile(const std::string& group, const std::string& path) const {
    const std::filesystem::path file = m_folder / "installation" / group / path;
    std::filesystem::create_directories(file.parent_path());
    return file;
}
