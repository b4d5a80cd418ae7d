#pragma once

#include "platform/types.h"

#include <cstdint>
#include <optional>
#include <string>

// What one program asks of another over the local socket (private to the layer). A packet is the head, then the text.
struct LinkRequest {
    enum class Kind : std::uint32_t { Send, Post, Broadcast, Find, ReadText, IsWindow };

    Kind kind = Kind::IsWindow;
    std::uint32_t message = 0;
    std::uint64_t window = 0;
    std::uint64_t wParam = 0;
    std::int64_t lParam = 0;
    std::string text = {};

    static constexpr std::uint64_t hasClass = 1, hasText = 2;  // in wParam of Find

    // The desktop's thread answers these: it may take its time.
    bool IsForWindow() const { return kind == Kind::Send || kind == Kind::ReadText; }
};

struct LinkReply {
    std::int64_t result = 0;
    std::string text = {};
};

// A socket that closes itself.
class LinkSocket {
public:
    explicit LinkSocket(int handle = -1) : m_handle(handle) {}
    ~LinkSocket();
    LinkSocket(LinkSocket&& other) noexcept : m_handle(other.m_handle) { other.m_handle = -1; }
    LinkSocket& operator=(LinkSocket&& other) noexcept;

    int Handle() const { return m_handle; }
    bool IsOpen() const { return m_handle >= 0; }
    std::optional<std::uint32_t> OwnProcess() const;  // the program at the other end; none when it is another user's

    bool Write(const LinkRequest& request) const;
    bool Write(const LinkReply& reply) const;
    std::optional<LinkRequest> ReadRequest() const;
    std::optional<LinkReply> ReadReply() const;

private:
    int m_handle;
};
