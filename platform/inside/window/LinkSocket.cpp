/*
 * Carries requests and replies as single packets, a head of fixed size followed by the text.
 * Writing gathers both parts into one send, and reading spreads one packet over both, so the text
 * needs no length field: it is whatever follows the head. This relies on a socket that keeps
 * packet borders, as SOCK_SEQPACKET does.
 */
#include "platform/inside/window/LinkSocket.h"

#include <sys/socket.h>
#include <sys/uio.h>
#include <unistd.h>

#include <cerrno>
#include <cstring>
#include <utility>

namespace {

// Writer and reader share this limit: longer text is cut when sent, so it always fits the reader's
// buffer.
constexpr std::size_t longestText = 60000;

// Both programs must agree on this layout byte for byte. The fixed widths add up to 32 bytes with
// no gaps.
struct RequestHead {
    std::uint32_t kind, message;
    std::uint64_t window, wParam;
    std::int64_t lParam;
};

template <class Head>
bool WritePacket(int socket, Head head, const std::string& text) {
    iovec parts[] = {{&head, sizeof head}, {const_cast<char*>(text.data()), std::min(text.size(), longestText)}};
    msghdr packet{};
    packet.msg_iov = parts;
    packet.msg_iovlen = 2;
    // MSG_NOSIGNAL turns a closed other end into a plain failure; otherwise SIGPIPE could end the
    // program.
    return sendmsg(socket, &packet, MSG_NOSIGNAL) > 0;
}

template <class Head>
std::optional<std::string> ReadPacket(int socket, Head& head) {
    std::string text(longestText, '\0');
    iovec parts[] = {{&head, sizeof head}, {text.data(), text.size()}};
    msghdr packet{};
    packet.msg_iov = parts;
    packet.msg_iovlen = 2;
    ssize_t length;
    do length = recvmsg(socket, &packet, 0);
    while (length < 0 && errno == EINTR);
    // A closed connection gives 0 and an error gives -1, so both count as no packet. A request of
    // 37 bytes leaves 37 - 32 = 5 for the text.
    if (length < static_cast<ssize_t>(sizeof head)) return {};
    text.resize(static_cast<std::size_t>(length) - sizeof head);
    return text;
}

}  // namespace

LinkSocket::~LinkSocket() {
    if (m_handle >= 0) close(m_handle);
}

// The swap hands the old handle to other, whose destructor closes it.
LinkSocket& LinkSocket::operator=(LinkSocket&& other) noexcept {
    std::swap(m_handle, other.m_handle);
    return *this;
}

std::optional<std::uint32_t> LinkSocket::OwnProcess() const {
    ucred peer{};
    socklen_t length = sizeof peer;
    // The kernel supplies these credentials, so the other end cannot choose the user that is
    // compared here.
    if (getsockopt(m_handle, SOL_SOCKET, SO_PEERCRED, &peer, &length) != 0 || peer.uid != geteuid()) return {};
    return static_cast<std::uint32_t>(peer.pid);
}

bool LinkSocket::Write(const LinkRequest& request) const {
    const RequestHead head{static_cast<std::uint32_t>(request.kind), request.message, request.window, request.wParam,
                           request.lParam};
    return WritePacket(m_handle, head, request.text);
}

bool LinkSocket::Write(const LinkReply& reply) const {
    return WritePacket(m_handle, reply.result, reply.text);
}

std::optional<LinkRequest> LinkSocket::ReadRequest() const {
    RequestHead head{};
    auto text = ReadPacket(m_handle, head);
    if (!text) return {};
    return LinkRequest{.kind = static_cast<LinkRequest::Kind>(head.kind),
                       .message = head.message,
                       .window = head.window,
                       .wParam = head.wParam,
                       .lParam = head.lParam,
                       .text = std::move(*text)};
}

std::optional<LinkReply> LinkSocket::ReadReply() const {
    LinkReply reply;
    auto text = ReadPacket(m_handle, reply.result);
    if (!text) return {};
    reply.text = std::move(*text);
    return reply;
}
