#include "admin/organisation/OrganisationReader.h"

#include "transactions/merging.h"

void OrganisationReader::ReadDepartments(Then then, HoldReason reason) {
    TrRequest request(9100, tr9100::length, nullptr);
    request.Text(tr9100::companyId, m_companyId).Text(tr9100::most, "99999");
    const auto take = [this, then = std::move(then)](const std::vector<TrReply>& blocks) {
        using namespace tr9100::department;
        std::vector<Department> departments;
        for (const TrRow& row : AllRows(blocks, tr9100::departments))
            departments.push_back({.code = row.Number(code), .parent = row.Number(parent), .name = row.Text(name)});
        m_organisation.TakeDepartments(departments);
        then();
    };
    m_saving.Look(request, tr9100::next, take, reason);
}

void OrganisationReader::ReadMembers(std::deque<int> departments, Then then, HoldReason reason) {
    if (departments.empty()) return then();
    const int department = departments.front();
    departments.pop_front();
    TrRequest request(9104, tr9104::length, nullptr);
    request.Text(tr9104::companyId, m_companyId).Text(tr9104::department, std::to_string(department).c_str());
    const auto take = [this, department, departments, then = std::move(then), reason](const std::vector<TrReply>& blocks) {
        std::vector<KeptRow> members;
        for (const TrRow& row : AllRows(blocks, tr9104::members)) members.emplace_back(tr9104::members.rowLength, row);
        m_organisation.TakeMembers(department, members);
        ReadMembers(departments, then, reason);
    };
    m_saving.Look(request, tr9104::next, take, reason);
}
