#pragma once

#include "stats/condition/StatsCondition.h"
#include "uibase/requests/PendingReply.h"

#include <memory>

struct NamedTarget {
    StatsTarget target;
    CString extension{};  // told beside the name where others have the same
};

// Something that a user can choose, with the texts of its row in the list.
struct ListedTarget : NamedTarget {
    std::vector<CString> texts;
};

// Where a list of targets comes from.
class TargetSource {
public:
    virtual ~TargetSource() = default;
    virtual void Load() = 0;
    virtual bool Take(const TrReply& reply) = 0;  // true: now all are there

    const std::vector<ListedTarget>& All() const { return m_targets; }

protected:
    std::vector<ListedTarget> m_targets;
};

// A kind of targets that are chosen from one list.
struct TargetList {
    DialogForm form;
    std::unique_ptr<TargetSource> (*makeSource)(CESBaseDlgEx& window);
};
const TargetList* TargetListOf(CountedBy by);  // none: they are chosen otherwise
const TargetList& ListOfLines();
