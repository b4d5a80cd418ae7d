#pragma once

#include "transactions/KeptRow.h"
#include "transactions/lines.h"

// A line of a customer company as its record of tr9004, while the operator changes it.
class CompanyLine : public KeptRow {
public:
    explicit CompanyLine(const TrRow& row = TrRow(""));

    bool IsNew() const { return Text(tr9004::line::userKey).IsEmpty(); }
    bool IsChanged() const { return !(*this == m_saved); }
    void KeepAsSaved(const KeptRow& sent);   // with what the server has added
    void MergeWith(const CompanyLine& now);  // as the server has it; what the user has changed stays
    CString Saved(Field field) const { return m_saved.Text(field); }
    LineProduct Product() const { return Meaning(tr9004::line::product); }
    LineProduct SavedProduct() const { return m_saved.Meaning(tr9004::line::product); }
    bool WasOff() const { return m_saved.Meaning(tr9004::line::use) == Usage::Off; }
    RecordingKind Recording() const { return Meaning(tr9004::line::recordType); }
    RecordingLink Link() const { return Meaning(tr9004::line::recordLink); }

    void Write(TrWriter row, const CString& today) const;  // as tr9002 has it

private:
    KeptRow m_saved;
};
