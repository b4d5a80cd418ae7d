#pragma once

#include "main/functions/Function.h"
#include "transactions/TrReply.h"
#include "uibase/dialog/CGridworkMng.h"

#include <deque>

// The main window's list of calls and messages, newest first.
class CallLog {
public:
    explicit CallLog(CGridworkMng& grid) : m_grid(grid) {}

    static GridForm Form();
    void TellCall(const TrReply& event);
    void AddMessage(const TrReply& event);
    void NameCustomer(const TrReply& card);

    const Caller& CallerAt(int row) const { return m_entries[static_cast<std::size_t>(row)].caller; }
    int Count() const { return static_cast<int>(m_entries.size()); }

private:
    enum Column { Kind, Time, Name, Number, Note, Line };
    struct Entry {
        CString callKey, line;
        Caller caller;
        bool isOutgoing = false, wasAnswered = false, isOver = false;
    };

    int Insert(Entry entry, const CString& time);
    void ScrollTo(int row);
    int FindOpenCall(const TrReply& event) const;
    void ShowPhase(int row);

    CGridworkMng& m_grid;
    std::deque<Entry> m_entries;  // as the grid's rows
};
