#pragma once

#include "store/recordcodes.h"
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
    LineProduct Product() const { return ProductIn(*this); }
    LineProduct SavedProduct() const { return ProductIn(m_saved); }

    void Write(TrWriter row, const CString& today) const;  // as tr9002 has it

private:
    static LineProduct ProductIn(const KeptRow& row) { return LineProduct{FixedText<1>(row.Text(tr9004::line::product)).bytes[0]}; }

    KeptRow m_saved;
};
