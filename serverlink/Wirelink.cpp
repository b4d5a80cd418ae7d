/*
 * Keeps the connections by user id, with the one dispatcher they share, behind plain functions.
 * Those without an id take the current user's and call their counterparts. No lock guards the map,
 * so the calls must stay on one thread.
 */
#include "serverlink/Wirelink.h"

#include "platform/window/application.h"
#include "serverlink/CESSockMng.h"
#include "serverlink/Dispatcher.h"
#include "store/users.h"

#include <memory>

namespace {

std::unique_ptr<Dispatcher> dispatcher;
std::map<std::string, std::unique_ptr<CESSockMng>> connections;  // by user id

CESSockMng* Find(const char* id) {
    // The id becomes a std::string for the search, so it must not be null.
    const auto found = connections.find(id);
    return found == connections.end() ? nullptr : found->second.get();
}

// Connections are built with the dispatcher, so it exists before the first of them and goes after
// the last.
const LibraryHooks hooks([] { dispatcher = std::make_unique<Dispatcher>(); },
                         [] {
                             ServerDisConnectAll();
                             dispatcher.reset();
                         });

}  // namespace

int MTServerConnect(const char* id, HWND pushWindow, const char* address, const char* port) {
    auto connection = std::make_unique<CESSockMng>(id, pushWindow, *dispatcher);
    if (!connection->Connect(address, port)) return 0;
    // Entered only once connected: a failed attempt leaves an earlier connection of this user in
    // place, and a successful one replaces it.
    connections[id] = std::move(connection);
    return 1;
}

int MTServerSend(const char* id, char* record, int length) {
    CESSockMng* connection = Find(id);
    return connection && connection->SendPacket(record, length);
}

int MTServerDisConnect(const char* id) {
    // TellAskers needs the connection, so it comes before erase, which destroys it and returns 1,
    // or 0 for an unknown id.
    if (CESSockMng* connection = Find(id)) connection->TellAskers();
    return static_cast<int>(connections.erase(id));
}

int ServerIsConnected(const char* id) {
    const CESSockMng* connection = Find(id);
    return connection && connection->IsConnected();
}

int ServerConnect(HWND pushWindow, const char* address, const char* port) {
    return MTServerConnect(GetCurrentID(), pushWindow, address, port);
}

int ServerSend(char* record, int length) {
    return MTServerSend(GetCurrentID(), record, length);
}

int ServerDisConnect() {
    return MTServerDisConnect(GetCurrentID());
}

void ServerDisConnectAll() {
    for (const auto& [id, connection] : connections) connection->TellAskers();
    connections.clear();
}

void SetParentHwnd(HWND pushWindow) {
    for (const auto& [id, connection] : connections) connection->SetPushWindow(pushWindow);
}

int GetLocalIPAddress(CString* address) {
    if (connections.empty()) return 0;
    *address = connections.begin()->second->GetLocalIp();
    return 1;
}
