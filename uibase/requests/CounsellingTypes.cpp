#include "uibase/requests/CounsellingTypes.h"

#include "common/keys.h"
#include "store/process.h"
#include "transactions/counselling.h"

#include <algorithm>

void CounsellingTypes::Load() {
    m_types.clear();
    m_loaded = false;
    m_question.Ask(CounsellingTypesRequest(GetCompanyID(), m_window.m_hWnd));
}

bool CounsellingTypes::Take(const TrReply& reply) {
    if (!m_question.Accepts(reply)) return false;
    for (const TrRow& row : reply.Rows(tr6918::types)) {
        m_types.push_back({.sequence = row.Text(tr6918::type::sequence),
                           .code = row.Text(tr6918::type::code),
                           .name = row.Text(tr6918::type::name),
                           .isUsed = row.Text(tr6918::type::isUsed) != "0"});
    }
    if (reply.HasMore(tr6918::next)) {
        m_question.AskForMore(tr6918::next, reply);
        return false;
    }
    return m_loaded = true;
}

CString CounsellingTypes::Name(const CString& code) const {
    const auto found = std::ranges::find_if(m_types, HasKey(code), &CounsellingType::code);
    return found == m_types.end() ? CString() : found->name;
}
