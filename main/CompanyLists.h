#pragma once

#include "store/Ledgerbase.h"
#include "transactions/TrReply.h"

#include <map>

// What the store is filled with after each login. The replies go to the given window.
class CompanyLists {
public:
    explicit CompanyLists(const CWnd& window) : m_window(window) {}

    void Load(const std::vector<CString>& userIds);
    void KeepGroups(const TrReply& reply);          // 2001
    void KeepRefusedNumbers(const TrReply& reply);  // 3030

private:
    void AskForGroups(const CString& userId, const TrReply* former = nullptr);
    void AskForRefusedNumbers(const TrReply* former = nullptr);

    const CWnd& m_window;
    std::map<std::string, std::vector<_ESGroupMng>> m_groups;  // by user id, until their last block has come
};
