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

// The departments of a company, and who works there. A line is in one department at most.
class Organisation {
public:
    void Clear() { m_departments.clear(); }
    bool IsEmpty() const { return m_departments.empty(); }

    void Add(Department added);       // behind the others of its parent
    void Move(int code, int parent);  // likewise, with all below it
    void Remove(int code);

    const Department* Find(int code) const;
    Department* Find(int code);
    const Department* WithName(const CString& name) const;  // whatever its case
    const Department* WithLine(const CString& userKey) const;
    bool HasOthersBelow(int code) const;

    std::vector<const Department*> InOrder() const;  // each before those below it
    int OrderOf(int code) const;                     // its place there, from 1

    void Put(const KeptRow& member, int department);  // in place of what is known of the line
    void RemoveLine(const CString& userKey);

private:
    void AddBelow(int parent, std::vector<const Department*>& found) const;

    std::deque<Department> m_departments;  // those of one parent in their order
};
