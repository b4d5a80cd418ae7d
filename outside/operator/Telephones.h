#pragma once

#include "common/TaggedText.h"
#include "outside/exchange/Switchboard.h"
#include "outside/operator/Company.h"
#include "outside/recorder/RecordingServer.h"
#include "transactions/TrRecord.h"

#include <set>

// Records that go out unasked.
struct Push {
    CString userId;  // empty: to everyone
    TrRecord record;
};

// What the exchange tells whoever is logged in at a line.
struct LineNews {
    CString line;
    TaggedText text;
};

// The company's telephones: the exchange that connects them, the calls that the operator keeps of them, and whom it tells.
class Telephones {
public:
    explicit Telephones(Company& company);

    bool LogIn(const TaggedText& login);  // false: not with this password
    void LogOut(const CString& line);
    CString Do(const CString& line, const TaggedText& request);  // why it can't be done; empty: it is done

    // A call that only the line's own program can tell of: it isn't the exchange's.
    void Report(const TrRow& report);
    RecordingServer& Recorder() { return m_recorder; }

    // Somebody outside; without a line all of them are meant.
    void CallFromOutside(const CString& number, const CString& line);
    void AnswerWith(const CString& number, const CString& line);  // whichever of them is rung
    void HangUpWith(const CString& number, const CString& line);
    bool IsWaiting() const { return m_switchboard.RingsOutside(); }
    void Pass();  // time does: people outside answer

    // What the busy lamps show of a line
    CString State(const CString& line) const;
    CString Status(const CString& line) const;  // "00000" present; else '1' and why not
    void SetStatus(const CString& line, const CString& status);

    // Since the last time
    std::vector<LineNews> TakeNews();
    std::vector<Push> TakePushes();

private:
    std::vector<CString> Numbers(const CString& line) const;
    const Entry* FindLine(const CString& number, const CString& dialledBy = "") const;
    std::vector<const Entry*> UsersWithNumber(const CString& number) const;
    void KeepChanges();
    void TellLine(const CallSide& side);
    void Keep(CallSide side, const CString& happened = "");
    void KeepElsewhere(const CallSide& side);
    void TellAutomaticMessages(TrRecord& event, const CallSide& side) const;
    void TellLamp(const CString& line);
    TrRecord Event(int code, const CString& line) const;
    void Tell(const CString& line, const TrRecord& event);

    Company& m_company;
    Switchboard m_switchboard;
    RecordingServer m_recorder;
    std::map<CString, CString> m_furtherKeys;  // of calls to a user's further numbers: by the call's own key and his id
    std::map<CString, CallSide> m_reported;    // by line: calls that aren't the exchange's
    std::set<CString> m_loggedIn;
    std::map<CString, CString> m_status;
    std::vector<LineNews> m_news;
    std::vector<Push> m_pushes;
};
