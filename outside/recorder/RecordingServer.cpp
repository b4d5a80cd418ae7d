#include "outside/recorder/RecordingServer.h"

#include "outside/listener.h"

#include <sys/socket.h>
#include <unistd.h>

#include <cerrno>
#include <ctime>

namespace {

std::string Now() {
    const std::time_t now = std::time(nullptr);
    std::tm local{};
    localtime_r(&now, &local);
    char text[16];
    return {text, std::strftime(text, sizeof text, "%Y%m%d%H%M%S", &local)};
}

void Refuse(RecServerEventBody& body, const char* code, std::string_view why) {
    body.result = 0;
    body.refusedLineNo = body.lineNo;
    body.errCode = code;
    body.errData = why;
}

}  // namespace

RecordingServer::~RecordingServer() {
    for (const int socket : Sockets()) close(socket);
}

bool RecordingServer::Listen(const char* address, int port) {
    m_listener = OpenListener(address, port);
    if (m_listener < 0) return false;
    m_port = port;
    return true;
}

std::vector<int> RecordingServer::Sockets() const {
    std::vector<int> sockets;
    if (m_port) sockets.push_back(m_listener);
    for (const Client& client : m_clients) sockets.push_back(client.socket);
    return sockets;
}

void RecordingServer::Serve() {
    const int socket = m_port ? accept4(m_listener, nullptr, nullptr, SOCK_CLOEXEC | SOCK_NONBLOCK) : -1;
    if (socket >= 0) m_clients.emplace_back(socket);
    for (Client& client : m_clients) {
        Receive(client);
        if (client.gone) close(client.socket);
    }
    std::erase_if(m_clients, [](const Client& client) { return client.gone; });
}

void RecordingServer::Receive(Client& client) {
    char bytes[RecServerPacket::longest];
    const ssize_t length = recv(client.socket, bytes, sizeof bytes, 0);
    if (length < 0 && (errno == EAGAIN || errno == EINTR)) return;
    if (length <= 0) {
        client.gone = true;
        return;
    }
    client.received.append(bytes, static_cast<std::size_t>(length));
    while (client.received.size() >= sizeof(RecServerPacket) && !client.gone) {
        const auto head = ReadBody<RecServerPacket>(client.received);
        const std::size_t whole = head.Length();
        client.gone = whole < sizeof head || whole > RecServerPacket::longest;
        if (client.gone || whole > client.received.size()) return;
        Answer(client, head.Type(), std::string_view(client.received).substr(sizeof head, whole - sizeof head));
        client.received.erase(0, whole);
    }
}

void RecordingServer::Answer(Client& client, int type, std::string_view body) {
    const auto command = ReadBody<RecServerCommand>(body);
    const CString user = command.userId.Text();
    RecServerEventBody answer = StateOf(user);
    if (type == CMD_LOGIN) {
        if (m_knowsUser(user, command.userPw.Text()))
            client.extension = user;
        else
            Refuse(answer, "12", "내선번호 또는 비밀번호가 틀립니다.");
    } else if (client.extension != user) {
        Refuse(answer, "13", "로그인하지 않은 내선번호입니다.");
    } else if (type == CMD_LOGOUT) {
        client.extension.Empty();
    }
    constexpr int fromRequestToResult = EVT_LOGIN - CMD_LOGIN;
    Send(client, type + fromRequestToResult, answer);
}

RecServerEventBody RecordingServer::StateOf(const CString& extension) const {
    RecServerEventBody state;
    state.result = 1;
    state.lineNo = extension.Text();
    for (RecChannelInfo& channel : state.channels) channel.recStatus = RecChannelInfo::withoutRecording;
    const auto call = m_calls.find(extension);
    if (call == m_calls.end()) return state;
    state.channels[0] = call->second;
    if (call->second.recStatus == RecChannelInfo::recording) state.lineStatus = RecServerEventBody::isRecorded;
    return state;
}

void RecordingServer::Happen(const CString& extension, const CString& what, const CString& number, const CString& text) {
    if (what == "breaks") return Break(extension);
    RecChannelInfo call = m_calls[extension];
    const bool isMessage = what == "message", begins = what == "rings" || what == "dials";
    if (begins || isMessage) {
        call = {};
        call.recStatus = RecChannelInfo::withoutRecording;
        call.callId = CString::Formatted("%lld.%d", static_cast<long long>(std::time(nullptr)), ++m_lastCall).Text();
        call.callType = what == "dials" ? 2 : RecChannelInfo::cameIn;
        call.anyNum = number.Text();
        call.recFileName = text.Text();
    }
    if (what == "talks") {
        call.recStatus = RecChannelInfo::recording;
        call.recStartDt = Now();
        call.recFileName = (extension + "-" + number + "_").Text() + Now() + ".wav";
    }
    if (!isMessage) m_calls[extension] = call;
    RecServerEventBody event = StateOf(extension);
    event.channels[0] = call;
    if (what == "over") m_calls.erase(extension);

    const int type = isMessage ? EVT_CHANNELMSG : begins ? EVT_CHANNELRING : what == "talks" ? EVT_CHANNELLIST : EVT_CHANNELOUT;
    for (Client& client : m_clients) {
        if (client.extension == extension) Send(client, type, event);
    }
}

void RecordingServer::Break(const CString& extension) {
    for (const Client& client : m_clients)
        if (client.extension == extension) shutdown(client.socket, SHUT_RDWR);
}

void RecordingServer::Send(Client& client, int type, const RecServerEventBody& body) {
    const std::string packet = MakePacket(type, BytesOf(body));
    client.gone = send(client.socket, packet.data(), packet.size(), MSG_NOSIGNAL) != static_cast<ssize_t>(packet.size());
}
