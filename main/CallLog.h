#pragma once

#include "transactions/TrReply.h"
#include "uibase/dialog/CGridworkMng.h"

#include <deque>

// The main window's list of calls and messages, newest first.
class CallLog {
public:
    explicit CallLog(CGridworkMng& grid) : m_grid(grid) {}

    static GridForm Form();
    // Where it stands in the list; -1: that call isn't there any more.
    int TellCall(const TrReply& event);
    int AddMessage(const TrReply& event);
    int NameCustomer(const TrReply& card);  // where the newest call stands

    CString Describe(int row) const;  // who it is, for a person
    int Count() const { return static_cast<int>(m_entries.size()); }

private:
    enum Column { Kind, Time, Name, Number, Note, Line };
    struct Entry {
        CString callKey, line, customerKey;
        bool isOutgoing = false, wasAnswered = false, isOver = false;
    };

    int Insert(Entry entry, const CString& number, const CString& time);
    void ScrollTo(int row);
    int FindOpenCall(const TrReply& event) const;
    void ShowPhase(int row);

    CGridworkMng& m_grid;
    std::deque<Entry> m_entries;  // as the grid's rows
};
