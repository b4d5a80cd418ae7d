#pragma once

#include "transactions/TrRow.h"
#include "transactions/TrWriter.h"
#include "uibase/dialog/CESBaseDlgEx.h"

#include <vector>

// A control that shows a field of a reply, and from which a field of a request is filled. Without a width there is none.
struct RecordField {
    enum Kind { Text, Phone, BusinessNumber, Amount, Label, BusinessNumberLabel, DayLabel, Day, Tick, Code };

    int item;
    Kind kind;
    Field shown, sent{};
};

// The controls of a form that shows a record.
class RecordFields {
public:
    RecordFields(const CESBaseDlgEx& dialog, std::vector<RecordField> fields)
        : m_dialog(dialog), m_fields(std::move(fields)), m_saved(m_fields.size()) {}

    void Show(const TrRow& record);
    void ShowNew(const TrRow& now);  // where the user has changed nothing
    void Fill(TrWriter& request) const;
    bool IsChanged() const;  // by the user
    void KeepAsSaved();
    void KeepAsSaved(const TrRow& sent);  // what a request had, whatever the user has typed since
    CString TextOf(int item) const;     // as it is sent: numbers without dashes and commas, days as yyyymmdd, the code of a choice
    bool FormatNumber(int item) const;  // once the user has left it; false: it is none

private:
    bool IsChanged(std::size_t field) const { return Read(m_fields[field]) != m_saved[field]; }
    void ShowIn(const RecordField& field, const CString& text) const;
    CString Read(const RecordField& field) const;

    const CESBaseDlgEx& m_dialog;
    std::vector<RecordField> m_fields;
    std::vector<CString> m_saved;  // of each field
};
