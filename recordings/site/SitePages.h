#pragma once

#include "platform/text/CString.h"

#include <vector>

// The pages of the telecom's site that a user's recordings are fetched from.
class SitePages {
public:
    SitePages();

    const CString& Login() const { return m_base; }
    CString List(const CString& extension) const;
    CString Download(const CString& file, const CString& extension) const;

    bool IsOwn(const CString& address) const;  // the password is for no other
    bool IsLogin(const CString& address) const;
    bool IsAfterLogin(const CString& address) const;
    bool IsList(const CString& address) const;

    // What is done on them
    static CString TypeLogin(const CString& user, const CString& password);
    static const char* const readList;
    static const char* const deleteAll;
    std::vector<CString> TakeList(const CString& told);  // the names of the recordings

private:
    bool Is(const CString& address, const char* page) const;

    const CString m_base;
    CString m_prefix, m_proxy;  // which downloads have to tell
};
