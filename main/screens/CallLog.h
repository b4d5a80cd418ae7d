#pragma once

#include "transactions/CallEvent.h"
#include "transactions/TrReply.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/dialog/mainwindow.h"

#include <deque>

// The main window's list of calls and messages, newest first.
class CallLog {
public:
    explicit CallLog(CGridworkMng& grid) : m_grid(grid) {}

    static GridForm Form();
    void TellCall(const TrReply& event);
    void AddMessage(const TrReply& event);
    void AddEarlierCalls(const std::vector<TrRow>& calls);        // rows of tr3005
    void AddEarlierMessages(const std::vector<TrRow>& messages);  // rows of tr3024
    void NameCustomer(const TrReply& card);
    void ShowTimes();  // today's calls look different tomorrow

    CString NameOf(const CString& callKey) const;
    const Caller& CallerAt(int row) const { return m_entries[row].caller; }
    int Count() const { return static_cast<int>(m_entries.size()); }

private:
    enum Column { Kind, Time, Name, Number, Note, Line };
    struct Entry {
        CString when;  // YYYYMMDDhhmmss
        CString key;
        Caller caller;
        CString message;
        bool isMessage = false, isOutgoing = false, wasAnswered = false, isOver = false;
    };

    static Entry EarlierCall(const TrRow& call);
    int Insert(Entry entry);
    void Complete(int row, const Entry& call);
    void Remove(int row);  // -1: nothing
    void ScrollTo(int row);
    int FindCall(const CallEvent& event) const;
    int RowOf(const CString& key, bool isMessage = false) const;  // -1: it isn't there
    void ShowRow(int row);

    CGridworkMng& m_grid;
    CString m_shownDay;
    std::deque<Entry> m_entries;  // as the grid's rows
};
