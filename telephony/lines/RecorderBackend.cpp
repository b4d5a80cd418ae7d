#include "telephony/lines/RecorderBackend.h"

#include "platform/system/profile.h"
#include "platform/window/queue.h"
#include "store/options/recording.h"
#include "store/paths.h"
#include "store/process.h"
#include "transactions/calls.h"

namespace {

constexpr UINT stayConnectedEvery = 3000;
constexpr DWORD longestLogin = 10'000, longestBreak = 60'000;  // after it nobody knows of the calls any more

CString Port() {
    CString file;
    ESPATHGetMakeSystemFilePath(file, "AppCfg.ini");
    return GetPrivateProfileString("HOST", "RECORDER_PORT", CTapewiseApiCtrl::usualPort, file);
}

// Ids are longer than the key's field, and differ at their ends.
CString KeyOf(const CString& id) {
    return id.Right(tr1000::callKey.width);
}

}  // namespace

bool RecorderBackend::ReportsCallsOf(const CString& userId) {
    const RecordingLink link = RecordingServerLink();
    const bool tellsCalls = link == RecordingLink::Calls || link == RecordingLink::CallsAndRecordings;
    return RecordingKindOf(userId) == RecordingKind::Server && tellsCalls && !GetTapewiseServerIP().IsEmpty() &&
           !GetRecordExtension(userId).IsEmpty();
}

RecorderBackend::RecorderBackend(const CString& userId, const CString& password, Told told)
    : m_extension(GetRecordExtension(userId)),
      m_password(password),
      m_told(std::move(told)),
      m_timer(SetTimer(nullptr, 0, stayConnectedEvery, [this](HWND, TimerId) { StayConnected(); })),
      m_server(*this, Port()) {
    Connect();
}

RecorderBackend::~RecorderBackend() {
    KillTimer(nullptr, m_timer);
    if (IsConnected()) m_server.wzLogoutServer(m_extension, m_password);
    m_server.wzSocketClose(0);  // nobody waits until a server that is away would answer
    m_work.Stop();
}

void RecorderBackend::Connect() {
    m_state = State::Connecting;
    m_begun = GetTickCount();
    m_work.Start([this, address = GetTapewiseServerIP()] {
        if (!m_server.wzLoginServer(m_extension, m_password, address)) m_work.Tell([this] { m_state = State::Away; });
    });
}

void RecorderBackend::StayConnected() {
    const bool isSilent = m_state == State::Connecting && GetTickCount() - m_begun > longestLogin;
    if (isSilent) m_server.wzSocketClose(1);
    if (m_state == State::Away) Connect();
    if (m_state == State::Ready) m_server.wzGetLineState(m_extension);  // also finds out when nobody is there any more
    if (IsLongLost()) EndUnconfirmedCalls();
}

bool RecorderBackend::IsLongLost() const {
    return GetTickCount() - m_lost > longestBreak;
}

void RecorderBackend::wzLoginResultEvent(const CString& text) {
    const TaggedText result(text);
    const bool isIn = result["STATUS"] == "1";
    m_state = isIn ? State::Ready : State::Refused;
    if (!isIn)
        return Tell(TaggedText()
                        .Set("state", "refused")
                        .Set("why", "녹취서버에 로그인하지 못했습니다.\r\n" + result["MSG"] + "\r\n관리자에게 문의하세요."));
    m_server.wzGetRecordInfo(m_extension);  // confirms the calls that go on, before the line's state comes
    m_server.wzGetLineState(m_extension);
}

void RecorderBackend::wzLogoutResultEvent(const CString& text) {
    if (TaggedText(text)["STATUS"] == "1") return;
    if (m_state == State::Ready) m_lost = GetTickCount();
    if (m_state != State::Refused) m_state = State::Away;
    for (auto& [key, call] : m_calls) call.isConfirmed = false;
}

void RecorderBackend::wzLineStateResultEvent(const CString& text) {
    if (TaggedText(text)["STATUS"] == "1") EndUnconfirmedCalls();
}

void RecorderBackend::wzRecordInfoResultEvent(const CString& text) {
    const TaggedText info(text);
    const auto found = m_calls.find(KeyOf(info["UNIQUEID"]));
    if (found == m_calls.end()) return;
    Call& call = found->second;
    call.isConfirmed = true;
    if (info["RECFILENAME"].IsEmpty()) return;
    call.recording = info["RECFILENAME"];
    if (!call.talks) TellCall("talks", found->first);  // it was answered while the server was away
}

void RecorderBackend::wzChannelRingEvent(const CString& text) {
    const TaggedText call(text);
    TellCall(call["ISDIAL"] == "1" ? "dials" : "rings", call, "UNIQUEID", "CALLERID");
}

void RecorderBackend::wzChannelListEvent(const CString& text) {
    if (RecordingServerLink() == RecordingLink::CallsAndRecordings) m_server.wzGetRecordInfo(m_extension);
    TellCall("talks", TaggedText(text), "UNIQUEID1", "CALLER1ID");
}

void RecorderBackend::wzChannelOutEvent(const CString& text) {
    TellCall("over", TaggedText(text), "UNIQUEID", "CALLERID");
}

void RecorderBackend::TellCall(const char* state, const TaggedText& told, const char* id, const char* number) {
    const CString key = KeyOf(told[id]);
    Call& call = m_calls[key];
    call.number = told[number];
    call.wasCalled = told["ISDIAL"] != "1";
    call.isConfirmed = true;
    TellCall(state, key);
}

void RecorderBackend::TellCall(const char* state, const CString& key) {
    const bool isOver = CString(state) == "over";
    m_calls[key].talks = CString(state) == "talks";
    const Call call = m_calls[key];
    if (isOver) m_calls.erase(key);
    TaggedText event;
    event.Set("state", state).Set("key", key).Set("number", call.number).Set("called", call.wasCalled ? "1" : "0");
    if (!call.recording.IsEmpty()) event.Set("recording", call.recording);
    Tell(event);
}

// The server tells only of calls that it records, and not of those that ring.
void RecorderBackend::EndUnconfirmedCalls() {
    std::vector<CString> over;
    for (const auto& [key, call] : m_calls) {
        if (!call.isConfirmed && (IsLongLost() || call.talks)) over.push_back(key);
    }
    for (const CString& key : over) TellCall("over", key);
}

void RecorderBackend::Tell(const TaggedText& event) {
    const Told told = m_told;  // whoever hears of it may end this line
    told(event);
}
