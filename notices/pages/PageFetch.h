#pragma once

#include "uibase/requests/PendingReply.h"

// Brings the page of a notice, which comes in pieces.
class PageFetch {
public:
    PageFetch(CESBaseDlgEx& window, PendingReply::Input input) : m_window(window), m_question(window, input) {}

    void Begin(const CString& key);
    const std::string* Take(const TrReply& piece);  // the page, once all of it is there

private:
    CESBaseDlgEx& m_window;
    PendingReply m_question;
    std::string m_page;
};
