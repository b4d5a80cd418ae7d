#pragma once

#include "uibase/requests/PendingReply.h"

#include <map>

// Asks the server whose numbers these are, as many at a time as a request holds.
class CustomerNames {
public:
    explicit CustomerNames(CESBaseDlgEx& window) : m_window(window), m_question(window, PendingReply::Input::Free) {}

    void Ask(std::vector<CString> numbers);  // in place of the former ones
    bool Take(const TrReply& reply);         // true: there are new names
    CString Of(const CString& number) const;

private:
    void AskNext();

    CESBaseDlgEx& m_window;
    std::vector<CString> m_numbers;
    std::size_t m_asked = 0;
    std::map<CString, CString> m_names;
    PendingReply m_question;
};
