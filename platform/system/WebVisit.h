#pragma once

#include "platform/text/CString.h"

#include <functional>
#include <memory>

class UnseenPage;

// A web site that the program itself uses, on pages that nobody sees. Scripts and cookies work as in a browser.
class WebVisit {
public:
    using Loaded = std::function<void(const CString& address)>;  // a page is there, or the browser's own page of an error
    explicit WebVisit(Loaded loaded);
    ~WebVisit();

    bool IsPossible() const { return m_page != nullptr; }  // false: nothing on this computer can show pages
    void Open(const CString& address);
    void Run(
        const CString& script, std::function<void(const CString& result)> done = [](const CString&) {});
    CString CookiesFor(const CString& address) const;  // as a request tells them

private:
    std::unique_ptr<UnseenPage> m_page;
};
