/*
 * Passes what the connections receive to the thread of its own window. Put queues a delivery under
 * the lock and posts a message; OnDispatch moves what has arrived into m_next and hands it to the
 * connections record by record. m_next is used without the lock, so Remove must be called on the
 * window's thread.
 */
#include "serverlink/Dispatcher.h"

#include "serverlink/CESSockMng.h"

#include <algorithm>

namespace {

constexpr std::size_t mostArrivedBytes = 32 << 20;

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
    const auto isFromIt = [&](const auto& delivery) { return delivery->connection == &connection; };
    std::erase_if(m_next, isFromIt);
    std::lock_guard lock(m_mutex);
    std::erase_if(m_arrived, isFromIt);
    m_connections.erase(&connection);
    // Wakes a Put that waits for room; it finds its connection gone and returns.
    m_room.notify_all();
}

void Dispatcher::Put(CESSockMng& connection, std::string records) {
    const auto delivery = std::make_shared<Delivery>(&connection, std::move(records));
    // Set after the move, so that it points into the delivery's own text.
    delivery->rest = delivery->records;
    std::unique_lock lock(m_mutex);
    // The limit is checked before adding, so the last delivery may go beyond the 32 MB.
    m_room.wait(lock, [&] { return m_arrivedBytes < mostArrivedBytes || !m_connections.contains(&connection); });
    if (!m_connections.contains(&connection)) return;
    m_arrived.push_back(delivery);
    m_arrivedBytes += delivery->records.size();
    CallWindow();
}

void Dispatcher::OnDispatch() {
    {
        std::lock_guard lock(m_mutex);
        // Cleared under the lock that also guards Put: whatever is queued later posts a new
        // message.
        m_called = false;
        std::ranges::move(m_arrived, std::back_inserter(m_next));
        m_arrived.clear();
        m_arrivedBytes = 0;
        m_room.notify_all();
    }
    // Only what is here now, so that other messages get their turn.
    for (std::size_t count = m_next.size(); count > 0 && !m_next.empty();) {
        // Remove may then take the delivery out of m_next while the record still points into it;
        // this copy keeps it alive.
        const std::shared_ptr<Delivery> delivery = m_next.front();  // a handler may close its connection
        const std::span<char> record = delivery->rest.empty() ? delivery->rest : TakeRecord(delivery->rest);
        if (delivery->rest.empty()) {
            m_next.pop_front();
            --count;
        }
        if (!m_next.empty()) CallWindow();  // a handler may run a dialog, whose loop goes on from here
        // A delivery without bytes stands for the lost connection.
        if (record.empty())
            delivery->connection->NotifyState();
        else
            delivery->connection->DispatchPacket(record);
    }
}

void Dispatcher::CallWindow() {
    // The exchange gives the former value, so one message at most is under way until OnDispatch
    // clears the flag.
    if (!m_called.exchange(true)) PostMessage(WM_SERVER_DISPATCH);
}
