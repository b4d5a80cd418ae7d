#pragma once

#include "common/BackgroundWork.h"
#include "platform/export.h"
#include "serverlink/StreamSocket.h"

struct RecServerCommand;

// What the recording server tells, on the windows' thread. Each text is a name, then a TaggedText:
// "RINGEVENT|ISDIAL:0|...|CALLERID:01012345678|CALLNO:0|UNIQUEID:...". The results have STATUS:1, or STATUS:0 and why in MSG.
struct RecordingEvents {
    virtual void wzLoginResultEvent(const CString&) {}
    virtual void wzLogoutResultEvent(const CString&) {}  // also when the connection ends
    virtual void wzLineStateResultEvent(const CString&) {}
    virtual void wzRecordInfoResultEvent(const CString&) {}
    virtual void wzChannelRingEvent(const CString&) {}
    virtual void wzChannelListEvent(const CString&) {}  // connected
    virtual void wzChannelOutEvent(const CString&) {}   // over
    virtual void wzChannelMsgEvent(const CString&) {}

protected:
    ~RecordingEvents() = default;
};

// One extension's connection to the company's recording server, which reports its calls and recordings. Made and ended on the
// windows' thread; any thread may call the methods. They return 1 when the request was sent, 0 when not; what comes of it is an
// event.
class PELTA_EXPORT CTapewiseApiCtrl {
public:
    static constexpr const char* usualPort = "34001";

    explicit CTapewiseApiCtrl(RecordingEvents& events, const CString& port = usualPort);
    ~CTapewiseApiCtrl();

    // Connects first if need be, for which it waits up to two seconds.
    int wzLoginServer(const CString& userId, const CString& password, const CString& server, const CString& monitoring = "0");
    int wzLogoutServer(const CString& userId, const CString& password);  // stays connected
    int wzGetLineState(const CString& userId);
    int wzGetRecordInfo(const CString& userId);
    int wzSocketClose(int tellsOfIt);  // 1: by a wzLogoutResultEvent. Returns 0 when it is closing already.

private:
    using Event = void (RecordingEvents::*)(const CString& text);

    RecServerCommand Command(const CString& userId, const CString& password = "") const;
    int Ask(int type, std::string_view body, const CString& userId, Event refusal, const char* name);
    int Refuse(Event refusal, const char* name, const CString& why);
    int Send(int type, std::string_view body, const CString& userId);
    bool Connect(const CString& server);
    void Receive();
    std::string ReceivePacket();
    void Hear(const std::string& packet);
    void Tell(Event event, const CString& text);
    void OnClosed();

    RecordingEvents& m_events;
    const CString m_port;
    CString m_server;
    std::atomic<bool> m_isOpen = false;  // until its end has been told
    std::atomic<bool> m_tellsClose = true;
    BackgroundWork m_queue;
    StreamSocket m_socket;
};
