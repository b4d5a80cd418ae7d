#pragma once

#include "common/RecentTexts.h"
#include "transactions/HeardCalls.h"

#include <vector>

class CESMainDlg;

// What the server tells unasked. Record and packet are the same, and gone when the listener returns.
struct ServerEvent {
    int code;  // trevent
    const char* packet;
    TrReply record;

    // Every line of the user has a connection of its own, and hears of its colleagues as well.
    bool IsFor(Field userId) const { return record.UserId() == record.Text(userId).Left(trheader::userId.width); }
};

// Who hears of it, in this order. The server may tell an event again. Who only shows how things stand hears that too; who opens,
// sends, saves or adds something hears each event once.
struct EventListener {
    enum class Hears { Everything, EachOnce } hears;
    std::vector<int> codes;
    void (*hear)(CESMainDlg& main, const ServerEvent& event);
    bool (*concerns)(const ServerEvent& event) = nullptr;  // none: every one
};
const std::vector<EventListener>& EventListeners();

class EventTeller {
public:
    explicit EventTeller(CESMainDlg& main);
    void Tell(const char* packet);

private:
    bool IsNew(const TrReply& event);

    CESMainDlg& m_main;
    HeardCalls m_calls;
    RecentTexts m_known{1000};
};
