#include "recordingapi/eventtexts.h"

#include "common/TaggedText.h"

namespace {

struct Kind {
    int type;
    const char* name;
    void (RecordingEvents::*event)(const CString& text);
    bool tellsRefusals;
};

constexpr Kind kinds[] = {
    {EVT_LOGIN, "LOGINRESULT", &RecordingEvents::wzLoginResultEvent, true},
    {EVT_LOGOUT, "LOGOUTRESULT", &RecordingEvents::wzLogoutResultEvent, true},
    {EVT_GETLINESTATE, "LINESTATERESULT", &RecordingEvents::wzLineStateResultEvent, true},
    {EVT_GETRECORDINFO, "RECORDINFORESULT", &RecordingEvents::wzRecordInfoResultEvent, true},
    {EVT_CHANNELRING, "RINGEVENT", &RecordingEvents::wzChannelRingEvent, false},
    {EVT_CHANNELLIST, "CHANNELLIST", &RecordingEvents::wzChannelListEvent, false},
    {EVT_CHANNELOUT, "CHANNELOUT", &RecordingEvents::wzChannelOutEvent, false},
    {EVT_CHANNELMSG, "RECVSMS", &RecordingEvents::wzChannelMsgEvent, false},
};

CString Number(int number) {
    return CString::Formatted("%d", number);
}

CString IsDial(const RecChannelInfo& channel) {
    return Number(channel.callType != RecChannelInfo::cameIn);
}

CString RecordState(const RecServerEventBody& body) {
    return Number(body.lineStatus == RecServerEventBody::isRecorded);
}

TaggedText Refusal(const RecServerEventBody& body) {
    return TaggedText()
        .Set("STATUS", "0")
        .Set("MSG", body.errData.Text() + "," + body.reMark.Text())
        .Set("CODE", "-" + body.errCode.Text());
}

TaggedText Result(const RecServerEventBody& body) {
    const CString line = body.lineNo.Text();
    return TaggedText().Set("STATUS", "1").Set("EXTEN", line).Set("MSG", line);
}

TaggedText RecordInfo(const RecServerEventBody& body, int index) {
    const RecChannelInfo& channel = body.channels[index];
    return Result(body)
        .Set("RECSTATE", RecordState(body))
        .Set("CALLNO", Number(index))
        .Set("CALLTYPE", Number(channel.callType))
        .Set("CALLERID", channel.anyNum.Text())
        .Set("RECFILENAME", channel.recFileName.Text())
        .Set("UNIQUEID", channel.callId.Text());
}

std::vector<TaggedText> RecordInfos(const RecServerEventBody& body) {
    std::vector<TaggedText> infos;
    for (int i = 0; i < 2; ++i) {
        const int status = body.channels[i].recStatus;
        if (body.lineStatus == RecServerEventBody::isRecorded)
            infos.push_back(RecordInfo(body, status == RecChannelInfo::recording ? i : body.callIdx));
        else if (status != RecChannelInfo::withoutRecording)
            infos.push_back(RecordInfo(body, body.callIdx));
    }
    return infos;
}

TaggedText CallText(int type, const RecServerEventBody& body) {
    const RecChannelInfo& call = body.channels[body.callIdx];
    const CString line = body.lineNo.Text(), number = call.anyNum.Text(), id = call.callId.Text(), index = Number(body.callIdx);
    TaggedText text;
    switch (type) {
        case EVT_CHANNELRING:
            text.Set("ISDIAL", IsDial(call)).Set("CHANNEL", line).Set("RECHANNEL", "").Set("INEXTEN", line).Set("AGENT", line);
            return text.Set("ATXFER", "").Set("CALLERID", number).Set("CALLNO", index).Set("UNIQUEID", id);
        case EVT_CHANNELLIST:
            text.Set("CHANNEL1", line).Set("CHANNEL2", "").Set("CALLER1ID", number).Set("CALLER2ID", line).Set("INEXTEN", line);
            return text.Set("CALLNO", index).Set("UNIQUEID1", id).Set("UNIQUEID2", "").Set("ISDIAL", IsDial(call));
        case EVT_CHANNELOUT: {
            const CString cause = call.transFlag.Text();
            text.Set("CHANNEL", line).Set("RECHANNEL", "").Set("CALLNO", index).Set("UNIQUEID", id).Set("SRCUNIQUEID", "NONE");
            return text.Set("HCAUSE", cause.IsEmpty() ? "16" : cause).Set("ISDIAL", IsDial(call)).Set("CALLERID", number);
        }
        default: return text.Set("FROM", number).Set("MESSAGE", call.recFileName.Text()).Set("SMSTO", line);
    }
}

std::vector<TaggedText> TextsOf(int type, const RecServerEventBody& body) {
    if (body.result != 1) return {Refusal(body)};
    if (type == EVT_GETLINESTATE) return {Result(body).Set("RECSTATE", RecordState(body))};
    if (type < EVT_GETLINESTATE) return {Result(body)};
    if (body.callIdx < 0 || body.callIdx > 1) return {};  // there is no such channel
    return type == EVT_GETRECORDINFO ? RecordInfos(body) : std::vector{CallText(type, body)};
}

}  // namespace

std::vector<RecorderEvent> EventsOf(int type, const RecServerEventBody& body) {
    const auto kind = std::ranges::find(kinds, type, &Kind::type);
    if (kind == std::end(kinds)) return {};
    const bool isTold = body.result == 1 || kind->tellsRefusals;
    std::vector<RecorderEvent> events;
    for (const TaggedText& text : TextsOf(type, body))
        events.push_back({isTold ? kind->event : nullptr, CString(kind->name) + "|" + text.Text()});
    return events;
}
