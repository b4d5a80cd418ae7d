#include "recordingapi/logs.h"
#include "recordingapi/packets.h"

namespace {

constexpr int overview = 2, everything = 3;

void Write(int level, const CString& name, const CString& value) {
    WRITE_LOG(Logs().packets, level, "%s[%s]", name.GetString(), value.GetString());
}

void Write(const CString& name, std::int32_t value) {
    Write(everything, name, CString::Formatted("%d", value));
}

void WriteCommand(int type, const RecServerCommand& command) {
    Write(everything, "[--->] UserId    ", command.userId.Text());
    if (type != CMD_LOGIN && type != CMD_LOGOUT) return;
    Write(everything, "[--->] UserPw    ", "****");
    Write(everything, "[--->] ClientIp  ", command.clientIp.Text());
    if (type == CMD_LOGIN) Write(everything, "[--->] MoniType  ", command.moniType.Text());
}

void WriteChannel(const CString& mark, const RecChannelInfo& channel) {
    Write(mark + "RecStatus  ", channel.recStatus);
    Write(everything, mark + "CallId     ", channel.callId.Text());
    Write(mark + "CallType   ", channel.callType);
    Write(everything, mark + "AnyNum     ", channel.anyNum.Text());
    Write(everything, mark + "TransFlag  ", channel.transFlag.Text());
    Write(everything, mark + "Reserved   ", channel.reserved.Text());
    Write(everything, mark + "RecStartDt ", channel.recStartDt.Text());
    Write(everything, mark + "RecStopDt  ", channel.recStopDt.Text());
    Write(everything, mark + "RecFileName", channel.recFileName.Text());
}

void WriteEvent(const RecServerEventBody& body) {
    Write(everything, "[--->] LineNo     ", body.lineNo.Text());
    Write("[--->] LineStatus ", body.lineStatus);
    Write("[--->] CallIdx    ", body.callIdx);
    Write(everything, "[--->] Result     ", body.result == 1 ? "SUCC" : "FAIL");
    if (body.result == 1) {
        WriteChannel("[-0->] ", body.channels[0]);
        WriteChannel("[-1->] ", body.channels[1]);
        return;
    }
    Write(everything, "[--->] LineNo     ", body.refusedLineNo.Text());
    Write(everything, "[--->] ErrCode    ", body.errCode.Text());
    Write(everything, "[--->] ErrData    ", body.errData.Text());
    Write(everything, "[--->] ReMark     ", body.reMark.Text());
}

}  // namespace

void LogPacket(std::string_view packet, const CString& server) {
    const auto head = ReadBody<RecServerPacket>(packet);
    const std::string_view body = packet.substr(sizeof head);
    const int type = head.Type();
    WRITE_LOG(Logs().packets, overview, "[HEAD] Type[%s] Kind[%d] Seq[%s] Length[%zu]", head.magic.Text().GetString(), type,
              head.sequence.Text().GetString(), body.size());
    WRITE_LOG(Logs().packets, overview, "[===>] [%s][%s]", GetPacketName(type).GetString(), server.GetString());
    if (body.empty()) return;
    if (type >= CMD_LOGIN && type <= CMD_GETRECORDINFO)
        WriteCommand(type, ReadBody<RecServerCommand>(body));
    else if (type >= EVT_LOGIN && type <= EVT_CHANNELOUT)
        WriteEvent(ReadBody<RecServerEventBody>(body));
    else if (type == EVT_SERVER_SOCKET_CLOSE)
        Write(overview, "[--->] AcceptCount", CString::Formatted("%d", ReadBody<std::int32_t>(body)));
    else if (type == EVT_CLIENT_SOCKET_CLOSE || type == EVT_SOCKET_ACCEPT)
        Write(overview, "[--->] RemoteIp   ", ReadBody<ZeroFilledText<20>>(body).Text());
    else
        Write(overview, "[--->] Default    ", "Default");
}
