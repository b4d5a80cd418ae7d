#include "recordingapi/packets.h"

#include <utility>

std::string MakePacket(int type, std::string_view body) {
    RecServerPacket head;
    head.magic = "WZR";
    head.type = CString::Formatted("%04d", type).Text();
    head.sequence = "000";
    head.length = CString::Formatted("%06zu", sizeof head + body.size()).Text();
    return std::string(BytesOf(head)).append(body);
}

CString GetPacketName(int type) {
    constexpr std::pair<int, const char*> names[] = {
        {CMD_LOGIN, "CMD_LOGIN:로그인 요청"},
        {CMD_LOGOUT, "CMD_LOGOUT:로그아웃 요청"},
        {CMD_GETLINESTATE, "CMD_GETLINESTATE:회선상태 요청"},
        {CMD_GETRECORDINFO, "CMD_GETRECORDINFO:녹취정보 요청"},
        {EVT_LOGIN, "EVT_LOGIN:로그인 결과"},
        {EVT_LOGOUT, "EVT_LOGOUT:로그아웃 결과"},
        {EVT_GETLINESTATE, "EVT_GETLINESTATE:회선상태 결과"},
        {EVT_GETRECORDINFO, "EVT_GETRECORDINFO:녹취정보 결과"},
        {EVT_CHANNELRING, "EVT_CHANNELRING:Ring 이벤트"},
        {EVT_CHANNELLIST, "EVT_CHANNELLIST:List 이벤트"},
        {EVT_CHANNELOUT, "EVT_CHANNELOUT:Out 이벤트"},
        {EVT_CHANNELMSG, "EVT_CHANNELMSG:Message 이벤트"},
        {EVT_SERVER_SOCKET_CLOSE, "EVT_SERVER_SOCKET_CLOSE:Server Socket 종료"},
        {EVT_CLIENT_SOCKET_CLOSE, "EVT_CLIENT_SOCKET_CLOSE:Client Socket 종료"},
        {EVT_SOCKET_ACCEPT, "EVT_SOCKET_ACCEPT:Accept Socket ...."},
    };
    const auto found = std::ranges::find(names, type, &std::pair<int, const char*>::first);
    return found == std::end(names) ? "" : found->second;
}
