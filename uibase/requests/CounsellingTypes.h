#pragma once

#include "uibase/requests/PendingReply.h"

struct CounsellingType {
    CString sequence, code, name;
    bool isUsed = true;  // false: only older calls have it
};

// The company's counselling types, as a window has them fetched:
//     .On(WM_SERVER_REPLY, 6918, &C::OnTypes)
//     void OnTypes(const TrReply& reply) {
//         if (m_types.Take(reply)) ShowTypes();
//     }
class CounsellingTypes {
public:
    explicit CounsellingTypes(CESBaseDlgEx& window) : m_window(window), m_question(window, PendingReply::Input::Free) {}

    void Load();
    bool Take(const TrReply& reply);  // true: now all are there
    bool AreLoaded() const { return m_loaded; }

    const std::vector<CounsellingType>& All() const { return m_types; }
    CString Name(const CString& code) const;  // empty: there is none

private:
    CESBaseDlgEx& m_window;
    PendingReply m_question;
    std::vector<CounsellingType> m_types;
    bool m_loaded = false;
};
