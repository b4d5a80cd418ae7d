#include "admin/organisation/Organisation.h"

#include <algorithm>
#include <utility>

using tr9104::member::userKey;

namespace {

CString Compared(CString name) {
    return name.Trim().MakeUpper();
}

auto IsLine(const CString& key) {
    return [key](const KeptRow& member) { return member.Text(userKey) == key; };
}

}  // namespace

void Organisation::Add(Department added) {
    m_departments.push_back(std::move(added));
}

void Organisation::Move(int code, int parent) {
    const auto found = std::ranges::find(m_departments, code, &Department::code);
    if (found == m_departments.end()) return;
    Department moved = std::move(*found);
    m_departments.erase(found);
    moved.parent = parent;
    Add(std::move(moved));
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

bool Organisation::HasOthersBelow(int code) const {
    return std::ranges::find(m_departments, code, &Department::parent) != m_departments.end();
}

std::vector<const Department*> Organisation::InOrder() const {
    std::vector<const Department*> found;
    AddBelow(0, found);
    return found;
}

// One whose parent isn't known is shown as a sales branch.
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
