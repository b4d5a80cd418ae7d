#pragma once

#include "outside/operator/Company.h"

#include <unordered_map>

// Finds customers by their numbers, the first ones before further ones, while the company stays as it is.
class CustomerIndex {
public:
    explicit CustomerIndex(Company& company);

    const Entry* WithNumber(const CString& number, const CString& companyId) const;
    const Entry* Of(const Entry& call, const CString& companyId) const;  // though his number may be another by now

private:
    std::unordered_map<std::string, const Entry*> m_byKey;
    std::unordered_map<std::string, const Entry*> m_byNumber;  // behind the company's id
};
