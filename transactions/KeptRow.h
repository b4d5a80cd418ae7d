#pragma once

#include "transactions/TrRow.h"
#include "transactions/TrWriter.h"

#include <string>
#include <type_traits>

// A row of a reply that a window keeps, and changes.
class KeptRow {
public:
    explicit KeptRow(int length, const TrRow& source = TrRow("")) : m_record(source.Bytes({0, length})) {
        m_record.resize(static_cast<std::size_t>(length), ' ');
    }

    TrRow Row() const { return TrRow(m_record); }
    CString Text(Field field) const { return Row().Text(field); }
    int Number(Field field) const { return Row().Number(field); }
    template <class Known>
    Code<Known> Meaning(CodeField<Known> field) const {
        return Text(field);
    }
    void Set(Field field, const CString& text) { TrWriter(m_record.data(), static_cast<int>(m_record.size())).Text(field, text); }
    template <class Known>
    void Set(CodeField<Known> field, std::type_identity_t<Known> meaning) {
        Set(field, Code(meaning).Text());
    }
    bool operator==(const KeptRow& other) const = default;

private:
    std::string m_record;
};
