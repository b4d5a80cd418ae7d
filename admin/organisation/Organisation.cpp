#include "admin/organisation/Organisation.h"

#include "common/keys.h"

#include <algorithm>
#include <utility>

using tr9104::member::userKey;

namespace {

CString Compared(CString name) {
    return name.Trim().MakeUpper();
}

auto IsLine(const CString& key) {
    return [key](const KeptRow& member) { return SameKey(member.Text(userKey), key); };
}

}  // namespace

void Organisation::Add(Department added) {
    m_departments.push_back(std::move(added));
}

bool Organisation::Move(int code, int parent) {
    const auto found = std::ranges::find(m_departments, code, &Department::code);
    if (found == m_departments.end() || (parent != 0 && !Find(parent))) return false;
    for (const Department* above = Find(parent); above; above = Find(above->parent))
        if (above->code == code) return false;
    Department moved = std::move(*found);
    m_departments.erase(found);
    moved.parent = parent;
    Add(std::move(moved));
    return true;
}

void Organisation::Remove(int code) {
    std::erase_if(m_departments, [=](const Department& each) { return each.code == code; });
}

const Department* Organisation::Find(int code) const {
    const auto found = std::ranges::find(m_departments, code, &Department::code);
    return found == m_departments.end() ? nullptr : &*found;
}

Department* Organisation::Find(int code) {
    return const_cast<Department*>(std::as_const(*this).Find(code));
}

const Department* Organisation::WithName(const CString& name) const {
    const auto found = std::ranges::find(m_departments, Compared(name), [](const Department& each) { return Compared(each.name); });
    return found == m_departments.end() ? nullptr : &*found;
}

const Department* Organisation::WithLine(const CString& key) const {
    const auto found =
        std::ranges::find_if(m_departments, [&](const Department& each) { return std::ranges::any_of(each.members, IsLine(key)); });
    return found == m_departments.end() ? nullptr : &*found;
}

const KeptRow* Organisation::MemberOf(int department, const CString& key) const {
    const Department* searched = Find(department);
    if (!searched) return nullptr;
    const auto found = std::ranges::find_if(searched->members, IsLine(key));
    return found == searched->members.end() ? nullptr : &*found;
}

bool Organisation::HasOthersBelow(int code) const {
    return std::ranges::find(m_departments, code, &Department::parent) != m_departments.end();
}

std::vector<const Department*> Organisation::InOrder() const {
    std::vector<const Department*> found;
    AddBelow(0, found);
    return found;
}

std::deque<int> Organisation::Codes() const {
    std::deque<int> codes;
    for (const Department* each : InOrder()) codes.push_back(each->code);
    return codes;
}

// A department whose parent isn't known is shown as a sales branch.
void Organisation::AddBelow(int parent, std::vector<const Department*>& found) const {
    for (const Department& each : m_departments) {
        if (each.parent != parent && (parent != 0 || Find(each.parent))) continue;
        if (found.size() >= m_departments.size()) return;
        found.push_back(&each);
        AddBelow(each.code, found);
    }
}

int Organisation::OrderOf(int code) const {
    const std::vector<const Department*> all = InOrder();
    return static_cast<int>(std::ranges::find(all, code, &Department::code) - all.begin()) + 1;
}

void Organisation::Put(const KeptRow& member, int department) {
    Department* to = Find(department);
    if (!to) return;
    const auto known = std::ranges::find_if(to->members, IsLine(member.Text(userKey)));
    if (known != to->members.end()) {
        *known = member;
        return;
    }
    RemoveLine(member.Text(userKey));
    to->members.push_back(member);
}

void Organisation::RemoveLine(const CString& key) {
    for (Department& each : m_departments) std::erase_if(each.members, IsLine(key));
}

bool Organisation::PutInPlaceOf(int department, const CString& key, const CString& targetKey) {
    if (!MemberOf(department, key) || !MemberOf(department, targetKey)) return false;
    std::vector<KeptRow>& members = Find(department)->members;
    const auto from = std::ranges::find_if(members, IsLine(key)), to = std::ranges::find_if(members, IsLine(targetKey));
    from < to ? std::rotate(from, from + 1, to + 1) : std::rotate(to, from, from + 1);
    return true;
}

void Organisation::TakeDepartments(const std::vector<Department>& read) {
    std::deque<Department> former = std::exchange(m_departments, {read.begin(), read.end()});
    for (Department& each : former)
        if (Department* kept = Find(each.code)) kept->members = std::move(each.members);
}

void Organisation::TakeMembers(int department, const std::vector<KeptRow>& read) {
    Department* to = Find(department);
    if (!to) return;
    to->members.clear();
    for (const KeptRow& member : read) Put(member, department);
}

int Organisation::HighestDuty() const {
    int highest = 0;
    for (const Department& department : m_departments)
        for (const KeptRow& member : department.members) highest = std::max(highest, member.Number(tr9104::member::duty));
    return highest;
}

std::vector<PlacedMember> Organisation::ExchangeDuties(int duty, int other) {
    std::vector<PlacedMember> changed;
    for (Department& department : m_departments)
        for (KeptRow& member : department.members) {
            const int former = member.Number(tr9104::member::duty);
            if (former != duty && former != other) continue;
            member.Set(tr9104::member::duty, CString::Formatted("%05d", former == duty ? other : duty));
            changed.push_back({member, department.code});
        }
    return changed;
}
