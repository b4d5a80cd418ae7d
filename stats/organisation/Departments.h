#pragma once

#include "stats/organisation/GroupTree.h"
#include "uibase/requests/PendingReply.h"

// The departments by which a company's calls are counted, as a window has them fetched:
//     .On(WM_SERVER_REPLY, 6911, &C::OnDepartments)    with    if (m_departments.Take(reply)) m_tree.Show(m_departments.Company(),
//     m_departments.All());
class Departments {
public:
    explicit Departments(CESBaseDlgEx& window) : m_window(window), m_question(window) {}

    void Load();
    bool Take(const TrReply& reply);  // true: now all are there
    TreeGroup Company() const { return {.id = "", .family = "00", .place = "000", .name = m_company}; }
    const std::vector<TreeGroup>& All() const { return m_departments; }

private:
    CESBaseDlgEx& m_window;
    PendingReply m_question;
    CString m_company;
    std::vector<TreeGroup> m_departments;
};

inline bool IsCompany(const TreeGroup& group) {
    return group.family == "00";
}
