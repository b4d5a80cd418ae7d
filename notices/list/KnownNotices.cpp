#include "notices/list/KnownNotices.h"

#include "common/formatting.h"
#include "common/settings.h"

#include <algorithm>

namespace {

constexpr const char* section = "USERINFO";

CString Kept(const char* key) {
    const CString text = GetUserInfoDat(section, key);
    return text == "FALSE" ? CString() : text;
}

}  // namespace

KnownNotices::KnownNotices() : opensForNewOnly(Kept("NOTICE_NEW") == "YES"), m_marksUnread(opensForNewOnly) {
    m_seen = CString::Formatted("%08d%05d", std::atoi(Kept("NOTICE_DATE")), std::atoi(Kept("NOTICE_SEQ")));
    m_listed = std::max(m_seen, Kept("NOTICE_LISTED"));
    std::vector<CString> unread;
    SplitString(Kept("NOTICE_NOREAD"), ";", unread);
    for (CString& key : unread)
        if (!key.Trim().IsEmpty()) m_before.insert(key);
}

bool KnownNotices::List(const CString& key) {
    m_newest = std::max(m_newest, key);
    const bool isUnread = m_marksUnread && (m_before.contains(key) || m_listed < key);
    if (isUnread) m_unread.insert(key);
    return isUnread;
}

void KnownNotices::Read(const CString& key) {
    m_newest = std::max(m_newest, key);
    m_before.erase(key);
    m_unread.erase(key);
}

// Another window may have kept newer ones meanwhile.
void KnownNotices::Keep(bool isListComplete) const {
    const KnownNotices kept;
    const CString listed = std::max(kept.m_listed, m_newest);
    std::set<CString> unread = m_unread;
    if (!isListComplete) unread.insert(m_before.begin(), m_before.end());
    CString keys;
    for (const CString& key : unread) keys += key + ";";

    SetUserInfoDat(section, "NOTICE_NEW", opensForNewOnly ? "YES" : "NO");
    SetUserInfoDat(section, "NOTICE_LISTED", listed);
    SetUserInfoDat(section, "NOTICE_NOREAD", keys);
    if (!unread.empty()) return;
    SetUserInfoDat(section, "NOTICE_DATE", listed.Left(8));
    SetUserInfoDat(section, "NOTICE_SEQ", listed.Mid(8));
}
