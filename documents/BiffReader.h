#pragma once

#include "documents/BiffRecords.h"
#include "platform/text/CString.h"

// Goes through the records of a workbook from outside. What a record lacks reads as zeros and empty texts.
class BiffReader {
public:
    enum class Texts { Unicode, Bytes };  // the latter until Excel 95

    BiffReader(std::string_view records, Texts texts) : m_following(records), m_texts(texts) {}

    bool Next();
    Biff Kind() const { return m_kind; }
    std::size_t Left() const { return m_data.size(); }  // without the records in which this one goes on
    bool HasMore();                                     // or with them

    template <std::unsigned_integral Number>
    Number Take() {
        Number number = 0;
        for (std::size_t i = 0; i < sizeof number; ++i) number = static_cast<Number>(number | Number{TakeByte()} << 8 * i);
        return number;
    }
    CString TakeText(std::size_t length);
    void Skip(std::size_t bytes);

private:
    std::uint8_t TakeByte();
    void TakeRecord();

    std::string_view m_data, m_following;
    Texts m_texts;
    Biff m_kind{};
};
