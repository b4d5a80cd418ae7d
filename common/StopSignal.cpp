#include "common/StopSignal.h"

#include <poll.h>
#include <sys/eventfd.h>
#include <unistd.h>

#include <cerrno>

StopSignal::StopSignal() : m_event(eventfd(0, EFD_CLOEXEC | EFD_NONBLOCK)) {}

StopSignal::~StopSignal() {
    close(m_event);
}

void StopSignal::Set() {
    m_isSet = true;
    eventfd_write(m_event, 1);
}

void StopSignal::Clear() {
    eventfd_t ignored;
    eventfd_read(m_event, &ignored);
    m_isSet = false;
}

void StopSignal::Check() const {
    if (m_isSet) throw Stopped();
}

void StopSignal::Wait(int milliseconds) const {
    WaitFor(-1, 0, milliseconds);
}

bool StopSignal::WaitFor(int socket, short events, int milliseconds) const {
    pollfd places[] = {{socket, events, 0}, {m_event, POLLIN, 0}};
    int ready;
    do ready = poll(places, 2, milliseconds);
    while (ready < 0 && errno == EINTR);
    Check();
    return ready > 0;
}
