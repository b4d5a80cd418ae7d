#include "serverlink/Dispatcher.h"

#include "serverlink/CESSockMng.h"

namespace {

constexpr std::size_t mostWaiting = 20000;

}  // namespace

Dispatcher::Dispatcher() {
    CreateEx(0, "Pelta Server Link", "", 0, CRect(), nullptr);
}

const MessageTable& Dispatcher::Messages() const {
    static const MessageTable table = MessageTable().On(WM_SERVER_DISPATCH, &Dispatcher::OnDispatch);
    return table;
}

void Dispatcher::Add(CESSockMng& connection) {
    std::lock_guard lock(m_mutex);
    m_connections.insert(&connection);
}

void Dispatcher::Remove(CESSockMng& connection) {
    std::lock_guard lock(m_mutex);
    m_connections.erase(&connection);
    std::erase_if(m_waiting, [&](const Delivery& delivery) { return delivery.connection == &connection; });
    m_room.notify_all();
}

void Dispatcher::Put(CESSockMng& connection, std::vector<std::string> records) {
    std::unique_lock lock(m_mutex);
    m_room.wait(lock, [&] { return m_waiting.size() < mostWaiting || !m_connections.contains(&connection); });
    if (!m_connections.contains(&connection)) return;
    for (std::string& record : records) m_waiting.push_back({&connection, std::move(record)});
    CallWindow();
}

void Dispatcher::OnDispatch() {
    std::size_t count = 0;
    {
        std::lock_guard lock(m_mutex);
        m_called = false;
        count = m_waiting.size();
    }
    // Only what is here already, so that other messages get their turn.
    for (Delivery next; count > 0 && TakeNext(next); --count) {
        next.record.empty() ? next.connection->NotifyState() : next.connection->DispatchPacket(next.record);
    }
}

bool Dispatcher::TakeNext(Delivery& next) {
    std::lock_guard lock(m_mutex);
    if (m_waiting.empty()) return false;
    next = std::move(m_waiting.front());
    m_waiting.pop_front();
    m_room.notify_all();
    if (!m_waiting.empty()) CallWindow();  // a handler may run a dialog, whose loop goes on from here
    return true;
}

void Dispatcher::CallWindow() {
    if (!m_called) m_called = PostMessage(WM_SERVER_DISPATCH);
}
