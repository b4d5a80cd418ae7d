#pragma once

#include "transactions/KeptRow.h"
#include "transactions/organisation.h"

#include <deque>

// A department, or a sales branch: one that belongs to no other.
struct Department {
    int code = 0, parent = 0;
    CString name;
    std::vector<KeptRow> members{};  // in their order, as rows of tr9104
};

struct PlacedMember {
    KeptRow member;
    int department = 0;
};

// The departments of a company, and who works there. A line is in one department at most.
class Organisation {
public:
    void Clear() { m_departments.clear(); }
    bool IsEmpty() const { return m_departments.empty(); }

    void Add(Department added);       // behind the others of its parent
    bool Move(int code, int parent);  // with all below it, behind the others there; false: one is gone, or below the other
    void Remove(int code);

    const Department* Find(int code) const;
    Department* Find(int code);
    const Department* WithName(const CString& name) const;  // whatever its case
    const Department* WithLine(const CString& userKey) const;
    const KeptRow* MemberOf(int department, const CString& userKey) const;
    bool HasOthersBelow(int code) const;

    std::vector<const Department*> InOrder() const;  // each before those below it
    std::deque<int> Codes() const;                   // in the same order
    int OrderOf(int code) const;                     // its place there, from 1

    void Put(const KeptRow& member, int department);  // in place of what is known of the line
    void RemoveLine(const CString& userKey);
    bool PutInPlaceOf(int department, const CString& userKey, const CString& targetKey);  // false: one of them is gone

    // As the server has them now. What isn't read anew stays: who works in a department, or what other departments there are.
    void TakeDepartments(const std::vector<Department>& read);
    void TakeMembers(int department, const std::vector<KeptRow>& read);

    int HighestDuty() const;                                        // that a member has
    std::vector<PlacedMember> ExchangeDuties(int duty, int other);  // whose duty is another one now

private:
    void AddBelow(int parent, std::vector<const Department*>& found) const;

    std::deque<Department> m_departments;  // those of one parent in their order
};
