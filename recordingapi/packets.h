#pragma once

#include "platform/text/codepage.h"
#include "platform/text/CString.h"

#include <algorithm>
#include <bit>
#include <cstddef>
#include <cstdint>
#include <cstring>
#include <string>
#include <string_view>

// What goes between us and the company's recording server: a head of decimal texts and a body of a fixed layout. Numbers stand as
// this machine keeps them.
static_assert(std::endian::native == std::endian::little);

// Text of a fixed width that ends with a zero byte and is filled up with them.
template <std::size_t width>
struct ZeroFilledText {
    char bytes[width] = {};

    ZeroFilledText& operator=(std::string_view text) {
        const std::string_view fitting = WholeCharacters(text, width - 1);
        std::fill(std::copy(fitting.begin(), fitting.end(), bytes), bytes + width, '\0');
        return *this;
    }
    CString Text() const { return CString(bytes, static_cast<int>(strnlen(bytes, width))); }
};

struct RecServerPacket {
    ZeroFilledText<4> magic;
    ZeroFilledText<5> type;
    ZeroFilledText<4> sequence;
    ZeroFilledText<7> length;  // with the body

    static constexpr std::size_t longest = 8192;
    int Type() const { return std::atoi(type.Text()); }
    std::size_t Length() const { return static_cast<std::size_t>(std::max(std::atoi(length.Text()), 0)); }
};
static_assert(sizeof(RecServerPacket) == 20);

enum RecServerPacketType {
    CMD_LOGIN = 2101,
    CMD_LOGOUT = 2102,
    CMD_GETLINESTATE = 2103,
    CMD_GETRECORDINFO = 2104,
    EVT_LOGIN = 2201,
    EVT_LOGOUT = 2202,
    EVT_GETLINESTATE = 2203,
    EVT_GETRECORDINFO = 2204,
    EVT_CHANNELRING = 2205,
    EVT_CHANNELLIST = 2206,
    EVT_CHANNELOUT = 2207,
    EVT_CHANNELMSG = 2208,
    EVT_SERVER_SOCKET_CLOSE = 2291,
    EVT_CLIENT_SOCKET_CLOSE = 2292,  // never sent: what we make of a connection's end
    EVT_SOCKET_ACCEPT = 2293,
};

struct RecServerCommand {  // the body of each request; most say less than all of it
    ZeroFilledText<20> userId;
    ZeroFilledText<20> userPw;
    ZeroFilledText<30> clientIp;
    ZeroFilledText<2> moniType;

    static constexpr std::size_t logoutLength = 70;
};
static_assert(sizeof(RecServerCommand) == 72);

struct RecChannelInfo {
    static constexpr int recording = 2, withoutRecording = 4;  // of recStatus
    static constexpr int cameIn = 1;                           // of callType

    std::int32_t recStatus = 0;
    ZeroFilledText<128> callId;
    std::int32_t callType = 0;
    ZeroFilledText<15> anyNum;
    ZeroFilledText<3> transFlag;
    ZeroFilledText<2> reserved;
    ZeroFilledText<20> recStartDt;
    ZeroFilledText<20> recStopDt;
    ZeroFilledText<100> recFileName;  // of a message: its text
};
static_assert(sizeof(RecChannelInfo) == 296 && offsetof(RecChannelInfo, recStartDt) == 156);

struct RecServerEventBody {
    static constexpr int isRecorded = 2;  // of lineStatus

    ZeroFilledText<20> lineNo;
    std::int32_t lineStatus = 0;
    std::int32_t callIdx = 0;  // which of the channels it is about
    std::int32_t result = 0;   // 1: success
    ZeroFilledText<20> refusedLineNo;
    ZeroFilledText<10> errCode;
    ZeroFilledText<100> errData;
    ZeroFilledText<102> reMark;
    RecChannelInfo channels[2];
};
static_assert(sizeof(RecServerEventBody) == 856 && offsetof(RecServerEventBody, channels) == 264);

std::string MakePacket(int type, std::string_view body);
CString GetPacketName(int type);  // "CMD_LOGIN:로그인 요청"; empty for one that we don't know

template <class Body>
std::string_view BytesOf(const Body& body) {
    return {reinterpret_cast<const char*>(&body), sizeof body};
}

// What a shorter body lacks is zero.
template <class Body>
Body ReadBody(std::string_view bytes) {
    Body body;
    std::memcpy(static_cast<void*>(&body), bytes.data(), std::min(bytes.size(), sizeof body));
    return body;
}
