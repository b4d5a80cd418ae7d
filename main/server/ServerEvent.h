#pragma once

#include "common/RecentTexts.h"
#include "platform/window/queue.h"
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

// Who hears of it; those of one kind in this order. The server may tell an event again. Who only shows how things stand hears that
// too; who sends, saves or adds something hears each event once. Who hands an event on to others hears what the server has told,
// without what HeardCalls knows. Who opens a window for a call hears before these two, so that it covers none of theirs; he hears
// nothing of calls that have come and gone while the machine slept.
struct EventListener {
    enum class Hears { Everything, EachOnce, EachAsTold, OfCallsAtHand } hears;
    std::vector<int> codes;
    void (*hear)(CESMainDlg& main, const ServerEvent& event);
    bool (*concerns)(const ServerEvent& event) = nullptr;  // none: every one
};
const std::vector<EventListener>& EventListeners();

class EventTeller {
public:
    explicit EventTeller(CESMainDlg& main);
    ~EventTeller();
    void Tell(const char* packet);
    void ForgetLate();  // the connection is lost: nobody says what becomes of those calls

private:
    bool IsNew(const TrReply& event);
    void Tell(const std::string& record, EventListener::Hears hears);
    void TellLate();

    CESMainDlg& m_main;
    HeardCalls m_calls;
    RecentTexts m_known{1000};
    std::vector<std::string> m_late;  // whole records, until the next ones have come
    TimerId m_timer = 0;
};
