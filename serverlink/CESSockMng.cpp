/*
 * Carries one user's requests to the server and brings replies and events to the windows.
 * SendPacket stamps a record and notes the asking window, whose handle travels in the record as
 * digits. The socket gives what it receives to the Dispatcher, which calls DispatchPacket for a
 * record and NotifyState for a lost connection. The paging keys and the list of askers link a
 * reply to the requests before and after it.
 */
#include "serverlink/CESSockMng.h"

#include "common/fields.h"
#include "platform/window/CWnd.h"
#include "serverlink/Dispatcher.h"
#include "serverlink/Wirelink.h"

#include <unistd.h>

#include <algorithm>
#include <utility>

namespace {

constexpr int usersTransaction = 2004;  // its next request gives back the key of its last reply, whatever the window wrote
constexpr Field pagingKey{trheader::size, 50};
constexpr WPARAM loginElsewhere = 99;
constexpr LPARAM connectionLost = 99;

std::string_view Bytes(std::string_view record, Field field) {
    return record.substr(static_cast<std::size_t>(field.offset), static_cast<std::size_t>(field.width));
}

int Number(std::string_view record, Field field) {
    return GetIntField(record.data() + field.offset, field.width);
}

// Copies at most the field's width; after a shorter text the rest of the field keeps what it had.
void Write(char* record, Field field, std::string_view text) {
    text.copy(record + field.offset, static_cast<std::size_t>(field.width));
}

// The handle comes out of a record, and its window may be gone by the time the reply is here.
bool IsOwnWindow(HWND window) {
    static const auto ownProcess = static_cast<DWORD>(getpid());
    return window && GetWindowProcessId(window) == ownProcess;
}

std::string Digits(HWND window) {
    std::string digits(trheader::replyTo.width, '0');
    SetDoubleField(digits.data(), static_cast<double>(reinterpret_cast<std::uintptr_t>(window)), trheader::replyTo.width, FALSE);
    return digits;
}

HWND WindowOf(std::string_view record) {
    const double handle = GetDoubleField(record.data() + trheader::replyTo.offset, trheader::replyTo.width);
    // A negative number becomes 0, no window, because converting it to an unsigned type would be
    // undefined.
    return reinterpret_cast<HWND>(static_cast<std::uintptr_t>(std::max(handle, 0.0)));
}

}  // namespace

CESSockMng::CESSockMng(const char* id, HWND pushWindow, Dispatcher& dispatcher)
    : m_userIdField(id),
      m_dispatcher(dispatcher),
      m_socket([this](std::string records) { m_dispatcher.Put(*this, std::move(records)); },
               [this] { m_dispatcher.PutLoss(*this); }) {
    // Fills the field with blanks or cuts a longer id, so that each stamp overwrites the whole
    // field.
    m_userIdField.resize(trheader::userId.width, ' ');
    SetPushWindow(pushWindow);
    m_dispatcher.Add(*this);
}

CESSockMng::~CESSockMng() {
    if (m_keepAliveTimer) KillTimer(nullptr, m_keepAliveTimer);
    // Remove comes before Close: it drops what still waits for this connection and releases a Put
    // that waits for room.
    m_dispatcher.Remove(*this);
    m_socket.Close();
}

bool CESSockMng::Connect(const char* address, const char* port) {
    if (!m_socket.Connect(address, port)) return false;
    m_localAddress = GetLocalIp();
    m_keepAliveTimer = SetTimer(nullptr, 0, 1000, [this](HWND, TimerId) { StayAlive(); });
    return true;
}

void CESSockMng::SetPushWindow(HWND window) {
    m_pushWindow = window;
    m_pushWindowDigits = Digits(window);
}

// Writes into the caller's own buffer. A record shorter than the head goes out unstamped, and no
// asker is noted for it.
bool CESSockMng::SendPacket(char* record, int length) {
    if (length >= trheader::size) {
        Write(record, trheader::userId, m_userIdField);
        Write(record, trheader::clientAddress, m_localAddress.Text());
        if (Number({record, trheader::size}, trheader::code) == usersTransaction) InsertPagingKey(record, length);
    }
    const bool isSent = m_socket.Send(record, length);
    // One entry for each request sent: a window with two requests out stands here twice.
    if (isSent && length >= trheader::size) m_askers.insert(WindowOf({record, trheader::size}));
    return isSent;
}

void CESSockMng::DispatchPacket(std::span<char> received) {
    if (received.size() < trheader::replyTo.offset + trheader::replyTo.width) return;
    std::string longEnough;  // for a reader of the whole head
    // A shorter record is copied and filled up with blanks, and the window then gets the copy.
    // Without it, reading the later head fields would run past the end.
    if (received.size() < trheader::size) longEnough.assign(received.begin(), received.end()).resize(trheader::size, ' ');
    char* const record = longEnough.empty() ? received.data() : longEnough.data();
    const std::string_view text(record, std::max<std::size_t>(received.size(), trheader::size));

    const int code = Number(text, trheader::code);
    const bool isGood = Number(text, trheader::result) == 0;  // a refusal has its error text where the key would stand
    if (code == usersTransaction && isGood && Bytes(text, trheader::more) != "0") KeepPagingKey(text);
    if (code == trevent::loginElsewhere) m_loginElsewhere = true;

    const bool isEvent = code >= trevent::first && code <= trevent::last;
    // An event answers no request. It goes to the push window, whose digits are put where a reply
    // names its asker, and it strikes nobody off the list.
    if (isEvent) Write(record, trheader::replyTo, m_pushWindowDigits);
    const HWND window = isEvent ? m_pushWindow : WindowOf(text);
    // Erasing by iterator removes one entry, so a window with a second request out stays listed.
    // It happens before the window is checked, so a closed one is struck off too.
    if (const auto asker = m_askers.find(window); !isEvent && asker != m_askers.end()) m_askers.erase(asker);
    if (!IsOwnWindow(window)) return;

    Write(record, trheader::userId, m_userIdField);
    ::SendMessage(window, WM_SERVER_REPLY, static_cast<WPARAM>(code), reinterpret_cast<LPARAM>(record));
}

void CESSockMng::NotifyState() {
    TellAskers();
    ::SendMessage(m_pushWindow, WM_SERVER_CLOSED, m_loginElsewhere ? loginElsewhere : 0, connectionLost);
}

void CESSockMng::TellAskers() {
    // The list is emptied first, so a second call tells nobody again.
    const std::multiset<HWND> askers = std::exchange(m_askers, {});
    // Jumping to the upper bound passes over repeats: for A, A, B each of the two windows is told
    // once. The messages are posted, so no handler runs inside this loop. NotifyState tells the
    // push window itself.
    for (auto asker = askers.begin(); asker != askers.end(); asker = askers.upper_bound(*asker))
        if (*asker != m_pushWindow && IsOwnWindow(*asker)) PostMessage(*asker, WM_SERVER_CLOSED, 0, connectionLost);
}

void CESSockMng::KeepPagingKey(std::string_view record) {
    std::string_view key = Bytes(record, pagingKey);
    // Cuts the blanks at the end. For a key of nothing but blanks the search gives npos, and
    // adding 1 makes the length 0.
    key = key.substr(0, key.find_last_not_of(' ') + 1);
    m_pagingKeys[std::string(Bytes(record, trheader::replyTo))] = key;
}

// A new search forgets where a former one was broken off.
void CESSockMng::InsertPagingKey(char* record, int length) {
    // Taken out of the map whether it is used or not: a key serves one request, and the next good
    // reply that has more brings another.
    const auto key = m_pagingKeys.extract(std::string(record + trheader::replyTo.offset, trheader::replyTo.width));
    const bool asksForMore = record[trheader::followUp.offset] == '1';
    // The width is limited to what the record holds: with 30 bytes behind the head, at most 30 of
    // the 50 are written.
    if (!key.empty() && asksForMore)
        Write(record, {pagingKey.offset, std::min(pagingKey.width, length - pagingKey.offset)}, key.mapped());
}

void CESSockMng::StayAlive() {
    // The timer runs on until the destructor, also after the connection is lost.
    if (!IsConnected()) return;
    if (m_keepAlive.HasGivenUp(m_socket.LastReceived()))
        m_socket.Break();
    else if (m_keepAlive.MustAsk(RecordSocket::Now(), m_socket.LastSent()))
        m_socket.SendKeepAlive("POLL");
}
