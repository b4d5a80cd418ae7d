/*
 * Opens a non-blocking TCP socket that listens at an IPv4 address, and gives back through port the
 * one it really got; anything but a dotted address ends in -1.
 */
#include "outside/listener.h"

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cstdint>

int OpenListener(const char* address, int& port) {
    sockaddr_in local{};
    local.sin_family = AF_INET;
    local.sin_port = htons(static_cast<std::uint16_t>(port));
    if (inet_pton(AF_INET, address, &local.sin_addr) != 1) return -1;
    const int listener = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC | SOCK_NONBLOCK, 0), reuse = 1;
    setsockopt(listener, SOL_SOCKET, SO_REUSEADDR, &reuse, sizeof reuse);
    socklen_t size = sizeof local;
    if (bind(listener, reinterpret_cast<sockaddr*>(&local), size) != 0 || listen(listener, 64) != 0) {
        close(listener);
        return -1;
    }
    // Where port 0 was asked for, the system has chosen one by now, and only the bound socket
    // knows it.
    getsockname(listener, reinterpret_cast<sockaddr*>(&local), &size);
    port = ntohs(local.sin_port);
    return listener;
}
