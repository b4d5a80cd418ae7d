#pragma once

#include <arpa/inet.h>
#include <sys/socket.h>

// Gives a socket a free loopback port, and tells where it is.
inline sockaddr_in BindToFreePort(int socket) {
    sockaddr_in address{};
    socklen_t size = sizeof address;
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    bind(socket, reinterpret_cast<sockaddr*>(&address), size);
    getsockname(socket, reinterpret_cast<sockaddr*>(&address), &size);
    return address;
}
