#pragma once

#include "platform/window/CWnd.h"

#include <atomic>
#include <condition_variable>
#include <deque>
#include <memory>
#include <mutex>
#include <set>
#include <span>
#include <string>

class CESSockMng;

constexpr UINT WM_SERVER_DISPATCH = 0x8152;

// Brings what the connections receive to the thread of the windows, in its order.
class Dispatcher : public CWnd {
public:
    Dispatcher();

    // A connection that is taken out delivers nothing more, not even what it has received already.
    void Add(CESSockMng& connection);
    void Remove(CESSockMng& connection);

    // On the receiving threads. While the windows are far behind, the receiver waits, and the server with it.
    void Put(CESSockMng& connection, std::string records);
    void PutLoss(CESSockMng& connection) { Put(connection, {}); }

protected:
    const MessageTable& Messages() const override;

private:
    struct Delivery {
        CESSockMng* connection;
        std::string records;
        std::span<char> rest;  // none from the start: the connection is lost
    };
    using Deliveries = std::deque<std::shared_ptr<Delivery>>;

    void OnDispatch();
    void CallWindow();

    Deliveries m_next;  // already on the thread of the windows

    std::mutex m_mutex;  // for the rest
    std::condition_variable m_room;
    std::set<const CESSockMng*> m_connections;
    Deliveries m_arrived;
    std::size_t m_arrivedBytes = 0;
    std::atomic<bool> m_called = false;
};
