/*
 * Builds two hash maps over the customers when it is constructed, one by key and one by company
 * and number, so that lookups needn't walk the tables. A call is matched by its customer's key
 * first, and by its number only if that key is empty or unknown. The maps point into the company's
 * tables, so the index must not be used after customers were removed.
 */
#include "outside/operator/CustomerIndex.h"

#include "outside/operator/companyusers.h"

namespace {

std::string Plain(CString number) {
    return number.TrimLeft('0').Text();
}

std::string Place(const CString& companyId, const CString& number) {
    // The blank keeps company 1 with number 23 apart from company 12 with number 3.
    return Plain(companyId) + " " + Plain(number);
}

}  // namespace

CustomerIndex::CustomerIndex(Company& company) {
    const auto add = [&](const CString& number, const Entry& customer) {
        if (!number.IsEmpty()) m_byNumber.emplace(Place(OwnerOf(company, "customers", customer), number), &customer);
    };
    const auto& customers = company["customers"].entries;
    for (const Entry& customer : customers) m_byKey.emplace(Plain(customer.Text("key")), &customer);
    // emplace keeps the first entry of a place, so mobile numbers go before phones, and both
    // before further numbers.
    for (const char* column : {"mobile", "phone"})
        for (const Entry& customer : customers) add(customer.Text(column), customer);
    for (const Entry& further : company["customer-numbers"].entries)
        if (const auto customer = m_byKey.find(Plain(further.Text("customer"))); customer != m_byKey.end())
            add(further.Text("number"), *customer->second);
}

const Entry* CustomerIndex::WithNumber(const CString& number, const CString& companyId) const {
    const auto found = m_byNumber.find(Place(companyId, number));
    return number.IsEmpty() || found == m_byNumber.end() ? nullptr : found->second;
}

const Entry* CustomerIndex::Of(const Entry& call, const CString& companyId) const {
    const CString key = call.Text("customer");
    const auto known = m_byKey.find(Plain(key));
    if (!key.IsEmpty() && known != m_byKey.end()) return known->second;
    return WithNumber(call.Text("number"), companyId);
}
