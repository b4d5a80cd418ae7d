#include "platform/window/queue.h"
#include "recordingapi/eventtexts.h"
#include "recordingapi/logs.h"

namespace {

constexpr int connectSeconds = 2;
constexpr DWORD packetTime = 10000;  // milliseconds from its first byte to its last
constexpr const char* wrongUser = "사용자ID 오류";

bool IsUser(const CString& userId) {
    return userId.GetLength() >= 3;
}

CString WrongArguments(const CString& userId, const CString& password, const CString& server) {
    CString wrong;
    const auto add = [&](bool isWrong, const char* what) {
        if (isWrong) wrong += (wrong.IsEmpty() ? "" : ",") + CString(what);
    };
    add(!IsUser(userId), wrongUser);
    add(password.IsEmpty(), "사용자PW 오류");
    add(server.GetLength() < 7, "녹취서버 IP 오류");
    return wrong;
}

}  // namespace

CTapewiseApiCtrl::CTapewiseApiCtrl(RecordingEvents& events, const CString& port)
    : m_events(events), m_port(port), m_socket([this] { Receive(); }, [this] { m_queue.Tell([this] { OnClosed(); }); }) {}

CTapewiseApiCtrl::~CTapewiseApiCtrl() = default;

int CTapewiseApiCtrl::wzLoginServer(const CString& userId, const CString& password, const CString& server,
                                    const CString& monitoring) {
    Logs().KeepOut(password);
    WRITE_LOG(Logs().control, 1, "[CMD ] wzLoginServer - UserId[%s] RecSvrIp[%s] MoniType[%s]", userId.GetString(),
              server.GetString(), monitoring.GetString());
    const CString wrong = WrongArguments(userId, password, server);
    if (!wrong.IsEmpty()) return Refuse(&RecordingEvents::wzLoginResultEvent, "LOGINRESULT", wrong);
    if (!m_isOpen && !Connect(server)) return 0;
    RecServerCommand login = Command(userId, password);
    login.moniType = monitoring.IsEmpty() ? "0" : monitoring.Text();
    return Send(CMD_LOGIN, BytesOf(login), userId);
}

int CTapewiseApiCtrl::wzLogoutServer(const CString& userId, const CString& password) {
    const RecServerCommand logout = Command(userId, password);
    return Ask(CMD_LOGOUT, BytesOf(logout).substr(0, RecServerCommand::logoutLength), userId, &RecordingEvents::wzLogoutResultEvent,
               "LOGOUTRESULT");
}

int CTapewiseApiCtrl::wzGetLineState(const CString& userId) {
    const RecServerCommand request = Command(userId);
    return Ask(CMD_GETLINESTATE, BytesOf(request.userId), userId, &RecordingEvents::wzLineStateResultEvent, "LINESTATERESULT");
}

int CTapewiseApiCtrl::wzGetRecordInfo(const CString& userId) {
    const RecServerCommand request = Command(userId);
    return Ask(CMD_GETRECORDINFO, BytesOf(request.userId), userId, &RecordingEvents::wzRecordInfoResultEvent, "RECORDINFORESULT");
}

int CTapewiseApiCtrl::wzSocketClose(int tellsOfIt) {
    WRITE_LOG(Logs().control, 1, "[CMD ] wzSocketClose - EvtFlag[%d]", tellsOfIt);
    m_tellsClose = tellsOfIt == 1;
    if (!m_isOpen) return 1;
    const bool wasConnected = m_socket.IsConnected();
    m_socket.Break();
    return wasConnected;
}

RecServerCommand CTapewiseApiCtrl::Command(const CString& userId, const CString& password) const {
    RecServerCommand command;
    command.userId = userId.Text();
    command.userPw = password.Text();
    command.clientIp = m_socket.LocalAddress();
    return command;
}

int CTapewiseApiCtrl::Ask(int type, std::string_view body, const CString& userId, Event refusal, const char* name) {
    WRITE_LOG(Logs().control, 1, "[CMD ] %s UserId[%s]", GetPacketName(type).GetString(), userId.GetString());
    if (!IsUser(userId)) return Refuse(refusal, name, wrongUser);
    if (!m_isOpen) return Refuse(refusal, name, "로그인 상태가 아닙니다.");
    return Send(type, body, userId);
}

int CTapewiseApiCtrl::Refuse(Event refusal, const char* name, const CString& why) {
    Tell(refusal, CString(name) + "|STATUS:0|MSG:" + why);
    return 0;
}

int CTapewiseApiCtrl::Send(int type, std::string_view body, const CString& userId) {
    const std::string packet = MakePacket(type, body);
    const bool isSent = m_socket.Send(packet.data(), static_cast<int>(packet.size()));
    WRITE_LOG(Logs().control, 1, "[%s] %s UserId[%s]", isSent ? "SUCC" : "FAIL", GetPacketName(type).GetString(),
              userId.GetString());
    if (isSent)
        LogPacket(packet, m_server);
    else if (m_socket.IsConnected())
        m_socket.Break();  // its end is told
    return isSent;
}

bool CTapewiseApiCtrl::Connect(const CString& server) {
    m_server = server;
    m_isOpen = true;  // before it could end
    if (!m_socket.Connect(server, m_port, connectSeconds)) m_isOpen = false;
    WRITE_LOG(Logs().control, 1, "[%s] SocketCreate Ip[%s] Port[%s]", m_isOpen ? "SUCC" : "FAIL", server.GetString(),
              m_port.GetString());
    return m_isOpen;
}

void CTapewiseApiCtrl::Receive() {
    for (std::string packet; !(packet = ReceivePacket()).empty();) {
        if (packet.starts_with("WZR"))
            Hear(packet);
        else
            WRITE_LOG(Logs().link, 2, "[FAIL] 수신 데이타 Parser Error");
    }
}

// Nothing: the connection is over, or the server says what can't be.
std::string CTapewiseApiCtrl::ReceivePacket() {
    std::string packet(1, '\0');
    if (m_socket.Receive(packet) == 0) return "";
    const DWORD begun = GetTickCount();
    const auto complete = [&](std::size_t length) {
        std::size_t received = packet.size();
        packet.resize(length);
        while (received < length) {
            const DWORD passed = GetTickCount() - begun;
            const int left = static_cast<int>(packetTime - std::min(passed, packetTime));
            const std::size_t more = m_socket.Receive(std::span(packet).subspan(received), left);
            if (more == 0) return false;
            received += more;
        }
        return true;
    };
    if (!complete(sizeof(RecServerPacket))) return "";
    const std::size_t length = ReadBody<RecServerPacket>(packet).Length();
    const bool canBe = length >= sizeof(RecServerPacket) && length <= RecServerPacket::longest;
    if (!canBe) WRITE_LOG(Logs().link, 1, "[FAIL] Packet 길이 설정이 잘못 됨(<8192) nRecvLen[%zu]", length);
    return canBe && complete(length) ? packet : "";
}

void CTapewiseApiCtrl::Hear(const std::string& packet) {
    const std::string_view body = std::string_view(packet).substr(sizeof(RecServerPacket));
    if (body.empty()) return;
    LogPacket(packet, m_server);
    for (const auto& [event, text] : EventsOf(ReadBody<RecServerPacket>(packet).Type(), ReadBody<RecServerEventBody>(body)))
        Tell(event, text);
}

void CTapewiseApiCtrl::Tell(Event event, const CString& text) {
    WRITE_LOG(Logs().control, 1, "[EVT ] %s", text.GetString());
    if (event) m_queue.Tell([this, event, text] { (m_events.*event)(text); });
}

void CTapewiseApiCtrl::OnClosed() {
    m_socket.Close();
    m_isOpen = false;
    ZeroFilledText<20> server;
    server = m_server.Text();
    LogPacket(MakePacket(EVT_CLIENT_SOCKET_CLOSE, BytesOf(server)), m_server);
    if (m_tellsClose)
        Refuse(&RecordingEvents::wzLogoutResultEvent, "LOGOUTRESULT", "로그아웃-Socket Close," + m_server + "|CODE:-1");
}
