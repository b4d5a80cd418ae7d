#include "telephony/lines/ExchangeBackend.h"

#include "platform/system/profile.h"
#include "platform/window/queue.h"
#include "store/paths.h"

#include <utility>

namespace {

constexpr UINT stayConnectedEvery = 3000;
constexpr DWORD longestLogin = 20'000;

// The exchange stands beside the company's server unless the settings say otherwise.
CString Setting(const char* key, const char* ofServer) {
    CString file;
    ESPATHGetMakeSystemFilePath(file, "AppCfg.ini");
    return GetPrivateProfileString("HOST", key, GetPrivateProfileString("HOST", ofServer, "", file), file);
}

}  // namespace

ExchangeBackend::ExchangeBackend(const CString& line, const CString& password, Told told)
    : m_line(line),
      m_password(password),
      m_told(std::move(told)),
      m_timer(SetTimer(nullptr, 0, stayConnectedEvery, [this](HWND, TimerId) { StayConnected(); })),
      m_socket(
          [this](std::string received) {
              std::span<char> records(received);
              while (!records.empty()) {
                  const std::span<char> record = TakeRecord(records);
                  const TaggedText event(CString(LineText({record.data(), record.size()})));
                  m_work.Tell([this, event] { Hear(event); });
              }
          },
          [this] { m_work.Tell([this] { Lose(); }); }) {
    Connect();
}

ExchangeBackend::~ExchangeBackend() {
    KillTimer(nullptr, m_timer);
    m_socket.Break();  // nobody waits until an exchange that is away would answer
    m_work.Stop();
    m_socket.Close();
}

void ExchangeBackend::Connect() {
    m_state = State::Connecting;
    m_begun = GetTickCount();
    const CString address = Setting("EXCHANGE_ADDRESS", "COMPANY_ADDRESS"), port = Setting("EXCHANGE_PORT", "MAIN_PORT");
    const std::string login =
        LineRecord(TaggedText().Set("do", "login").Set("line", m_line).Set("password", m_password).Text().Text());
    m_work.Start([=, this] {
        const bool isThere = m_socket.Connect(address, port) && m_socket.Send(login.data(), static_cast<int>(login.size()));
        if (!isThere) m_work.Tell([this] { m_state = State::Away; });
    });
}

void ExchangeBackend::StayConnected() {
    if (m_state == State::Connecting && GetTickCount() - m_begun > longestLogin) m_socket.Break();
    if (m_state == State::Away) Connect();
    if (m_state == State::Ready) m_socket.SendKeepAlive("POLL");  // also finds out when nobody is there any more
}

void ExchangeBackend::Hear(const TaggedText& event) {
    const CString state = event["state"];
    if (state == "ready") m_state = State::Ready;
    if (state == "locked") m_state = State::Locked;
    const Told told = m_told;  // whoever hears of it may end this line
    told(event);
}

void ExchangeBackend::Lose() {
    if (m_state != State::Locked) m_state = State::Away;
    const Told told = m_told;
    told(TaggedText().Set("state", "lost"));
}

bool ExchangeBackend::Ask(const TaggedText& request) {
    const std::string record = LineRecord(request.Text().Text());
    return IsConnected() && m_socket.Send(record.data(), static_cast<int>(record.size()));
}
