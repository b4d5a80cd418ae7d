#pragma once

#include "platform/inside/window/LinkSocket.h"
#include "platform/system/NamedFile.h"

#include <thread>
#include <vector>

// Answers the user's other programs (private to the layer): has a number of its own, and a socket by that number.
class LinkServer {
public:
    LinkServer();
    ~LinkServer();

    DWORD Number() const { return m_number; }

    static std::string PathOf(DWORD number);
    static std::vector<DWORD> OtherPrograms();

private:
    void Listen();
    void Serve();
    static void Answer(LinkSocket asker);

    DWORD m_number = 0;
    NamedFile m_claim;
    LinkSocket m_listener, m_stop;
    std::thread m_thread;
};
