#pragma once

#include "platform/text/CString.h"

#include <set>

// Which notices the user has seen and which are still unread, kept in UserInfo.dat. They are known by their keys, which grow with
// time.
class KnownNotices {
public:
    KnownNotices();

    bool opensForNewOnly;                           // as the user has chosen
    const CString& Seen() const { return m_seen; }  // all up to this one have been read

    bool List(const CString& key);  // that there is such a notice; true: it is unread
    void Read(const CString& key);
    void Keep(bool isListComplete) const;  // false: there may be unread notices that weren't listed this time

private:
    bool m_marksUnread;
    CString m_seen, m_listed;
    std::set<CString> m_before, m_unread;
    CString m_newest;
};
